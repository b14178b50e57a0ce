/*
 * Binds the product services that are needed outside a product page. `ServicesV2Service` and
 * `HighlightedServicesService` are left to `bindPageServices`, which binds them in a page's own
 * container.
 */
import type { Container } from '@/framework/ioc';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import { AccountPlusOfferService } from './AccountPlusOfferService';
import { CheckoutProductServicesModalService } from './CheckoutProductServicesModalService';
import { ProductServices } from './identifiers';
import { LineServicesService } from './LineServicesService';
import { ServicesRepository } from './ServicesRepository';
import { ServicesService } from './ServicesService';

export function productServicesLoader(container: Container): void {
  container.bind(ProductServices.ServicesRepository, ServicesRepository);
  // This instance holds the cart's services; a page's container binds the same key again, which
  // keeps ticks on that page out of this one.
  container.bind(ProductServices.ServicesService, ServicesService);
  container.bind(ProductServices.CheckoutProductServicesModalService, CheckoutProductServicesModalService);
  container.bind(ProductServices.LineServicesService, LineServicesService);
  container.bind(ProductServices.AccountPlusOfferService, AccountPlusOfferService);
  // One class serves three drawers, each under its own key.
  container.bind(ProductServices.CartServicesDrawerService, ModalVisibilityService);
  container.bind(ProductServices.CheckoutPostalCodeDrawerService, ModalVisibilityService);
  container.bind(ProductServices.RemoveAddedServiceDrawerService, ModalVisibilityService);
}
