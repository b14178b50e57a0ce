/*
 * Binds the address book and the questions, each a service with its repository, to their keys in
 * the given container; devices and passwords have a loader of their own.
 */
import type { Container } from '@/framework/ioc';
import { CustomerAddressRepository } from './CustomerAddressRepository';
import { CustomerAddressService } from './CustomerAddressService';
import { FAQRepository } from './FAQRepository';
import { FAQService } from './FAQService';
import { Account } from './identifiers';

export function accountLoader(container: Container): void {
  container.bind(Account.CustomerAddressRepository, CustomerAddressRepository);
  container.bind(Account.CustomerAddressService, CustomerAddressService);
  container.bind(Account.FAQRepository, FAQRepository);
  container.bind(Account.FAQService, FAQService);
}
