/*
 * Makes the keys for the repository and the service of the discount codes. Type-only imports keep
 * both classes out of whatever imports a key.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerPromotionsRepository } from './CustomerPromotionsRepository';
import type { CustomerPromotionsService } from './CustomerPromotionsService';

export const Coupons = {
  CustomerPromotionsRepository: createServiceIdentifier<CustomerPromotionsRepository>(
    'Customer:CustomerPromotionsRepository',
  ),
  CustomerPromotionsService: createServiceIdentifier<CustomerPromotionsService>('Customer:CustomerPromotionsService'),
};
