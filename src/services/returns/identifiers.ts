import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerReturnsRepository } from './CustomerReturnsRepository';
import type { CustomerReturnsService } from './CustomerReturnsService';
import type { ReturnsService } from './ReturnsService';

export const Returns = {
  CustomerReturnsRepository: createServiceIdentifier<CustomerReturnsRepository>('Customer:CustomerReturnsRepository'),
  CustomerReturnsService: createServiceIdentifier<CustomerReturnsService>('TKZ0026M01:CustomerReturnsService'),
  /** What links and orders need. It comes without the rest, in the chunk "ReturnsEntry". */
  ReturnsService: createServiceIdentifier<ReturnsService>('TKZ0026M01:ReturnsService'),
};
