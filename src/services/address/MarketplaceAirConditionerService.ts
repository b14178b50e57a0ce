/*
 * Supplies the form that asks for an installation address with its rule, the message for it and
 * the flag that shows it, the last read from the cart.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';

/** The question where an air conditioner is to be fitted. */
export class MarketplaceAirConditionerService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;

  readonly rules = 'required';

  get messages(): Record<string, string> {
    return {
      required: this.gTranslationService.translate(
        'Checkout.address.validation.messages.otherAirConditionerDeliveryAddress',
      ),
    };
  }

  /**
   * Without a legacy cart or its embedded data this is false, so the form stays hidden until the
   * cart asks for it.
   */
  get isFormVisible(): boolean {
    return Boolean(this.gMarketPlaceCartService.legacyCart?._embedded?.displayInstallationAddress);
  }
}
