import { AvailabilityName } from '@/services/product/offerValues';
import { hasAvailability } from '@/services/product/OfferViewHelpers';
import type { Offer } from '@/services/product/records';

interface OfferBoxKind {
  hasPrices?: boolean;
  hasEnergyClass?: boolean;
  /** Says how long the delivery takes. */
  hasAvailabilityText?: boolean;
  footer: 'cart' | 'store' | 'gratis' | 'unavailable';
}

/** The boxes of the customer's own lists. */
export const OFFER_BOXES = {
  OfferAvailableBox: { hasPrices: true, hasEnergyClass: true, footer: 'cart' },
  OfferAvailableTPO: { hasPrices: true, hasEnergyClass: true, hasAvailabilityText: true, footer: 'cart' },
  OfferEcodeBox: { hasPrices: true, footer: 'cart' },
  OfferGiftCard: { footer: 'cart' },
  OfferGratis: { footer: 'gratis' },
  OfferShopOnlyBox: { hasPrices: true, hasEnergyClass: true, footer: 'store' },
  OfferUnavailableBox: { footer: 'unavailable' },
} satisfies Record<string, OfferBoxKind>;

export type OfferBoxKindName = keyof typeof OFFER_BOXES;

// prettier-ignore
const LAST_SEEN_BOXES: [OfferBoxKindName, (keyof typeof AvailabilityName)[]][] = [
  ['OfferAvailableBox', ['AVAILABLE', 'PREORDER']],
  ['OfferEcodeBox', ['E_CODE', 'E_CODE_VAT', 'E_CODE_VAT_0']],
  ['OfferAvailableTPO', [
    'AVAILABLE_2_4_DAYS', 'AVAILABLE_2_5_DAYS', 'AVAILABLE_5_7_DAYS', 'AVAILABLE_7_14_DAYS', 'AVAILABLE_14_21_DAYS',
    'MARKETPLACE_SHIPPING_IN_1_DAY', 'MARKETPLACE_SHIPPING_IN_2_DAYS', 'MARKETPLACE_SHIPPING_IN_3_DAYS',
    'MARKETPLACE_SHIPPING_IN_4_DAYS', 'MARKETPLACE_SHIPPING_IN_5_DAYS', 'MARKETPLACE_SHIPPING_IN_6_10_DAYS',
    'MARKETPLACE_SHIPPING_IN_11_20_DAYS', 'MARKETPLACE_SHIPPING_IN_21_30_DAYS', 'MARKETPLACE_SHIPPING_IN_30_DAYS',
  ]],
  ['OfferShopOnlyBox', ['SHOP_ONLY']],
  ['OfferGiftCard', ['GIFT_CARD', 'GIFT_CARD_ECARD_OLD', 'GIFT_CARD_NEW', 'GIFT_ECARD_NEW', 'NEW_GIFT_CARD']],
  ['OfferGratis', ['GRATIS']],
];

export function kindOfBox(name: OfferBoxKindName): OfferBoxKind {
  return OFFER_BOXES[name];
}

/** Unlike a listing, this list sells nothing whose availability it doesn't know. */
export function lastSeenBoxOf(offer: Offer): OfferBoxKindName {
  const row = LAST_SEEN_BOXES.find(([, keys]) => hasAvailability(offer, ...keys.map((key) => AvailabilityName[key])));
  return row?.[0] ?? 'OfferUnavailableBox';
}
