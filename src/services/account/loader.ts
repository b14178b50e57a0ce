import type { Container } from '@/framework/ioc';
import { CustomerAddressRepository } from './CustomerAddressRepository';
import { CustomerAddressService } from './CustomerAddressService';
import { FAQRepository } from './FAQRepository';
import { FAQService } from './FAQService';
import { Account } from './identifiers';
import { PendingComplaintUtilsService } from './PendingComplaintUtilsService';

export function accountLoader(container: Container): void {
  container.bind(Account.CustomerAddressRepository, CustomerAddressRepository);
  container.bind(Account.CustomerAddressService, CustomerAddressService);
  container.bind(Account.FAQRepository, FAQRepository);
  container.bind(Account.FAQService, FAQService);
  container.bind(Account.ComplaintUtilsService, PendingComplaintUtilsService);
}
