import { createServiceIdentifier } from '@/framework/ioc';
import type { InstalmentRepository } from './InstalmentRepository';
import type { InstalmentService } from './InstalmentService';
import type { LeasingRepository } from './LeasingRepository';
import type { LeasingService } from './LeasingService';

export const Instalments = {
  InstalmentRepository: createServiceIdentifier<InstalmentRepository>('Product:InstalmentRepository'),
  InstalmentService: createServiceIdentifier<InstalmentService>('Product:InstalmentService'),
  LeasingRepository: createServiceIdentifier<LeasingRepository>('TKZ0026A00:LeasingRepository'),
  LeasingService: createServiceIdentifier<LeasingService>('TKZ0026A00:LeasingService'),
};
