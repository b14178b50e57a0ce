/*
 * Ties each promotion key to the class that implements it. Unlike the module with the keys, this
 * one imports the classes as values, so importing it loads all of them.
 */
import type { Container } from '@/framework/ioc';
import { AvailablePromoService } from './AvailablePromoService';
import { CartGratisService } from './CartGratisService';
import { CartGratisV3Service } from './CartGratisV3Service';
import { CartSuggestedPromotionsService } from './CartSuggestedPromotionsService';
import { CheckoutPromoCodesService } from './CheckoutPromoCodesService';
import { Promotions } from './identifiers';
import { PromoCodeRepository } from './PromoCodeRepository';
import { PromotionsToChooseRepository } from './PromotionsToChooseRepository';
import { PromotionsToChooseService } from './PromotionsToChooseService';

/**
 * Run this before any promotion service is requested from the container. A service added to the
 * keys needs a binding here too, as the key alone names no class.
 */
export function promotionsLoader(container: Container): void {
  container.bind(Promotions.AvailablePromoService, AvailablePromoService);
  container.bind(Promotions.CartGratisService, CartGratisService);
  container.bind(Promotions.CartGratisV3Service, CartGratisV3Service);
  container.bind(Promotions.CartSuggestedPromotionsService, CartSuggestedPromotionsService);
  container.bind(Promotions.CheckoutPromoCodesService, CheckoutPromoCodesService);
  container.bind(Promotions.PromoCodeRepository, PromoCodeRepository);
  container.bind(Promotions.PromotionsToChooseRepository, PromotionsToChooseRepository);
  container.bind(Promotions.PromotionsToChooseService, PromotionsToChooseService);
}
