/*
 * Binds the customer's classes to the container: the repository and the service under their keys,
 * the cache cleaner under its own class.
 */
import type { Container } from '@/framework/ioc';
import { CustomerCacheCleaner } from './CustomerCacheCleaner';
import { CustomerRepository } from './CustomerRepository';
import { CustomerService } from './CustomerService';
import { Customer } from './identifiers';

export function customerLoader(container: Container): void {
  container.bind(CustomerCacheCleaner);
  container.bind(Customer.CustomerRepository, CustomerRepository);
  container.bind(Customer.CustomerService, CustomerService);
}
