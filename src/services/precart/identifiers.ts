import { createServiceIdentifier } from '@/framework/ioc';
import type { PrecartService } from './PrecartService';
import type { PrecartWarrantiesService } from './PrecartWarrantiesService';

export const Precart = {
  PrecartService: createServiceIdentifier<PrecartService>('Cart:PrecartService'),
  PrecartWarrantiesService: createServiceIdentifier<PrecartWarrantiesService>('Cart:PrecartWarrantiesService'),
};
