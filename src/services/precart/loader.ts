import type { Container } from '@/framework/ioc';
import { Precart } from './identifiers';
import { PrecartService } from './PrecartService';
import { PrecartWarrantiesService } from './PrecartWarrantiesService';

export function precartLoader(container: Container): void {
  container.bind(Precart.PrecartWarrantiesService, PrecartWarrantiesService);
  container.bind(Precart.PrecartService, PrecartService);
}
