/*
 * Gives the customer's repository and service the typed keys under which the container binds them
 * and other classes inject them.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerRepository } from './CustomerRepository';
import type { CustomerService } from './CustomerService';

export const Customer = {
  CustomerRepository: createServiceIdentifier<CustomerRepository>('Customer:CustomerRepository'),
  CustomerService: createServiceIdentifier<CustomerService>('Customer:CustomerService'),
};
