/*
 * Holds the keys under which the promotion services and repositories are registered in the
 * container and fetched from it. Each key carries the type of its service, so a lookup by key is
 * typed without a cast. The classes are imported as types only, which vanish at compile time, so
 * using a key doesn't load the service behind it.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { AvailablePromoService } from './AvailablePromoService';
import type { CartGratisService } from './CartGratisService';
import type { CartGratisV3Service } from './CartGratisV3Service';
import type { CartSuggestedPromotionsService } from './CartSuggestedPromotionsService';
import type { CheckoutPromoCodesService } from './CheckoutPromoCodesService';
import type { PromoCodeRepository } from './PromoCodeRepository';
import type { PromotionsToChooseRepository } from './PromotionsToChooseRepository';
import type { PromotionsToChooseService } from './PromotionsToChooseService';

/**
 * The text of a key can differ from its property name, as with the V3 gift service, so refer to
 * the property and don't retype the text.
 */
export const Promotions = {
  AvailablePromoService: createServiceIdentifier<AvailablePromoService>('Checkout:AvailablePromoService'),
  CartGratisService: createServiceIdentifier<CartGratisService>('TKZ0026M01:CartGratisService'),
  CartGratisV3Service: createServiceIdentifier<CartGratisV3Service>('TKZ0026M01:ExtCartGratisV3Service'),
  CartSuggestedPromotionsService: createServiceIdentifier<CartSuggestedPromotionsService>(
    'TKZ0026M01:CartSuggestedPromotionsService',
  ),
  CheckoutPromoCodesService: createServiceIdentifier<CheckoutPromoCodesService>('TKZ0026M01:CheckoutPromoCodesService'),
  PromoCodeRepository: createServiceIdentifier<PromoCodeRepository>('Checkout:PromoCodeRepository'),
  PromotionsToChooseRepository: createServiceIdentifier<PromotionsToChooseRepository>(
    'Checkout:PromotionsToChooseRepository',
  ),
  PromotionsToChooseService: createServiceIdentifier<PromotionsToChooseService>('Checkout:PromotionsToChooseService'),
};
