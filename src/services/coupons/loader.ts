/*
 * Ties the coupon keys to their classes. Both are needed, since the service has the repository
 * injected by its key.
 */
import type { Container } from '@/framework/ioc';
import { CustomerPromotionsRepository } from './CustomerPromotionsRepository';
import { CustomerPromotionsService } from './CustomerPromotionsService';
import { Coupons } from './identifiers';

export function couponsLoader(container: Container): void {
  container.bind(Coupons.CustomerPromotionsRepository, CustomerPromotionsRepository);
  container.bind(Coupons.CustomerPromotionsService, CustomerPromotionsService);
}
