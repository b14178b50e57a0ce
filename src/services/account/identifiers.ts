import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerAddressRepository } from './CustomerAddressRepository';
import type { CustomerAddressService } from './CustomerAddressService';
import type { FAQRepository } from './FAQRepository';
import type { FAQService } from './FAQService';
import type { PendingComplaintUtilsService } from './PendingComplaintUtilsService';

export const Account = {
  ComplaintUtilsService: createServiceIdentifier<PendingComplaintUtilsService>('TKZ0026M01:ComplaintUtilsService'),
  CustomerAddressRepository: createServiceIdentifier<CustomerAddressRepository>('Customer:CustomerAddressRepository'),
  CustomerAddressService: createServiceIdentifier<CustomerAddressService>('Customer:CustomerAddressService'),
  FAQRepository: createServiceIdentifier<FAQRepository>('FAQ:FAQRepository'),
  FAQService: createServiceIdentifier<FAQService>('FAQ:FAQService'),
};
