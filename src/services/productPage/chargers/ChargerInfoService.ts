/*
 * Reads charger facts from an offer's attributes and gathers them into one record, keeping no
 * state between calls. The yes/no facts come from exact comparison, and the power limits are
 * passed on as text.
 */
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import type { ChargerValues } from '../records';
import { EChargerAttributeNames as Name, EContainsChargerValues, EHasPowerDeliveryValues } from './chargerAttributes';

/** What an offer says about its charger. Whatever isn't exactly "Tak" is a no. */
export class ChargerInfoService {
  getChargerValues(offer: Offer): ChargerValues {
    return {
      isChargerIncluded: this.isChargerIncluded(offer),
      isPowerDelivery: this.isPowerDelivery(offer),
      minPower: this.chargerMinValueAttribute(offer),
      maxPower: this.chargerMaxValueAttribute(offer),
    };
  }

  /**
   * An offer that lacks the attribute gives false, the same as one that says no.
   */
  isChargerIncluded(offer: Offer): boolean {
    return getOfferAttribute(offer, Name.INCLUDES_CHARGER_ATTRIBUTE_NAME) === EContainsChargerValues.YES;
  }

  isPowerDelivery(offer: Offer): boolean {
    return getOfferAttribute(offer, Name.POWER_DELIVERY_ATTRIBUTE_NAME) === EHasPowerDeliveryValues.YES;
  }

  /**
   * The text isn't parsed or checked. A missing attribute becomes an empty string, so callers
   * don't meet undefined, but must allow for it before doing arithmetic.
   */
  chargerMinValueAttribute(offer: Offer): string {
    return getOfferAttribute(offer, Name.MIN_POWER_ATTRIBUTE_NAME) ?? '';
  }

  chargerMaxValueAttribute(offer: Offer): string {
    return getOfferAttribute(offer, Name.MAX_POWER_ATTRIBUTE_NAME) ?? '';
  }
}
