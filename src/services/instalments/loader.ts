import type { Container } from '@/framework/ioc';
import { Instalments } from './identifiers';
import { InstalmentRepository } from './InstalmentRepository';
import { InstalmentService } from './InstalmentService';
import { LeasingRepository } from './LeasingRepository';
import { LeasingService } from './LeasingService';

export function instalmentsLoader(container: Container): void {
  container.bind(Instalments.InstalmentRepository, InstalmentRepository);
  container.bind(Instalments.InstalmentService, InstalmentService);
  container.bind(Instalments.LeasingRepository, LeasingRepository);
  container.bind(Instalments.LeasingService, LeasingService);
}
