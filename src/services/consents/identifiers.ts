/*
 * Gives each consents service the key by which the container knows it. The classes are imported as
 * types only, which vanish at run time; so the services can import `Consents` from here without a
 * circle of modules. An ordinary import would close that circle.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { ConsentsRepository } from './ConsentsRepository';
import type { ConsentsService } from './ConsentsService';
import type { CustomerConsentsRepository } from './CustomerConsentsRepository';
import type { CustomerConsentsService } from './CustomerConsentsService';
import type { DisplayedConsentsService } from './DisplayedConsentsService';

export const Consents = {
  ConsentsRepository: createServiceIdentifier<ConsentsRepository>('Content:ConsentsRepository'),
  ConsentsService: createServiceIdentifier<ConsentsService>('Content:ConsentsService'),
  CustomerConsentsRepository: createServiceIdentifier<CustomerConsentsRepository>(
    'Customer:CustomerConsentsRepository',
  ),
  CustomerConsentsService: createServiceIdentifier<CustomerConsentsService>('Customer:CustomerConsentsService'),
  DisplayedConsentsService: createServiceIdentifier<DisplayedConsentsService>('Content:DisplayedConsentsService'),
};
