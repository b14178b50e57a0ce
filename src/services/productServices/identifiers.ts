import { createServiceIdentifier } from '@/framework/ioc';
import type { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import type { AccountPlusOfferService } from './AccountPlusOfferService';
import type { CheckoutProductServicesModalService } from './CheckoutProductServicesModalService';
import type { HighlightedServicesService } from './HighlightedServicesService';
import type { LineServicesService } from './LineServicesService';
import type { ScreenProtectionServicesProvider } from './contract/records';
import type { ServicesRepository } from './ServicesRepository';
import type { ServicesService } from './ServicesService';
import type { ServicesV2Service } from './ServicesV2Service';

/**
 * `ServicesService` is bound in two places, by `productServicesLoader` and by `bindPageServices`,
 * so the container that resolves the key decides whose choice is read. The three drawer keys share
 * the type `ModalVisibilityService`, and only the identifier tells them apart.
 */
export const ProductServices = {
  AccountPlusOfferService: createServiceIdentifier<AccountPlusOfferService>('TKZ0026M01:AccountPlusOfferService'),
  CartServicesDrawerService: createServiceIdentifier<ModalVisibilityService>('TKZ0026M01:CartSErvicesDrawerService'),
  CheckoutPostalCodeDrawerService: createServiceIdentifier<ModalVisibilityService>(
    'TKZ0026M01:CheckoutPostalCodeDrawerService',
  ),
  CheckoutProductServicesModalService: createServiceIdentifier<CheckoutProductServicesModalService>(
    'TKZ0026M01:CheckoutProductServicesModalService',
  ),
  /** Only inside a product page. */
  HighlightedServicesService: createServiceIdentifier<HighlightedServicesService>(
    'TKZ0026M01:HighlightedServicesService',
  ),
  LineServicesService: createServiceIdentifier<LineServicesService>('TKZ0026M01:LineServicesService'),
  RemoveAddedServiceDrawerService: createServiceIdentifier<ModalVisibilityService>(
    'TKZ0026M01:RemoveAddedServiceDrawerService',
  ),
  /** For a listing that offers foils; the phone's has none. */
  ScreenProtectionServicesService: createServiceIdentifier<ScreenProtectionServicesProvider>(
    'TKZ0026A00:ScreenProtectionServicesService',
  ),
  ServicesRepository: createServiceIdentifier<ServicesRepository>('Product:ServicesRepository'),
  /** Inside a product page that page's own; anywhere else the cart's. */
  ServicesService: createServiceIdentifier<ServicesService>('Product:ServicesService'),
  /** Only inside a product page. */
  ServicesV2Service: createServiceIdentifier<ServicesV2Service>('TKZ0026A00:ServicesV2Service'),
};
