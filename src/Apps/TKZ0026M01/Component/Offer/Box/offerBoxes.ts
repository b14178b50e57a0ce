import { AvailabilityName } from '@/services/product/offer/offerValues';
import { hasAvailability } from '@/services/product/offer/OfferViewHelpers';
import type { Offer } from '@/services/product/records';
import { InputPatterns } from '@/services/ui/shopOptions';

interface OfferBoxKind {
  hasPrices?: boolean;
  hasEnergyClass?: boolean;
  /** The platform's words on when it comes, as markup. */
  noteOf?: (offer: Offer) => string | null | undefined;
  footer: 'cart' | 'store' | 'gratis' | 'unavailable' | 'none';
}

const deliveryNote = (offer: Offer) => offer.availability?.display_name;
const preorderNote = (offer: Offer) => deliveryNote(offer)?.replace(InputPatterns.dateDDMMYYYY, '<strong>$&</strong>');

/** The boxes of the customer's own lists. */
export const OFFER_BOXES = {
  OfferAvailableBox: { hasPrices: true, hasEnergyClass: true, footer: 'cart' },
  OfferAvailablePreorderBox: { hasPrices: true, hasEnergyClass: true, noteOf: preorderNote, footer: 'cart' },
  OfferAvailableTPO: { hasPrices: true, hasEnergyClass: true, noteOf: deliveryNote, footer: 'cart' },
  OfferEcodeBox: { hasPrices: true, footer: 'cart' },
  OfferGiftCard: { footer: 'cart' },
  OfferGratis: { footer: 'gratis' },
  OfferPreview: { hasPrices: true, hasEnergyClass: true, noteOf: (offer) => offer.preview_info, footer: 'none' },
  OfferShopOnlyBox: { hasPrices: true, hasEnergyClass: true, footer: 'store' },
  OfferUnavailableBox: { footer: 'unavailable' },
} satisfies Record<string, OfferBoxKind>;

export type OfferBoxKindName = keyof typeof OFFER_BOXES;

// prettier-ignore
const BOXES_BY_AVAILABILITY: [OfferBoxKindName, (keyof typeof AvailabilityName)[]][] = [
  ['OfferAvailableBox', ['AVAILABLE']],
  ['OfferAvailablePreorderBox', ['PREORDER']],
  ['OfferEcodeBox', ['E_CODE', 'E_CODE_VAT', 'E_CODE_VAT_0']],
  ['OfferAvailableTPO', [
    'AVAILABLE_2_4_DAYS', 'AVAILABLE_2_5_DAYS', 'AVAILABLE_5_7_DAYS', 'AVAILABLE_7_14_DAYS', 'AVAILABLE_14_21_DAYS',
    'MARKETPLACE_SHIPPING_IN_1_DAY', 'MARKETPLACE_SHIPPING_IN_2_DAYS', 'MARKETPLACE_SHIPPING_IN_3_DAYS',
    'MARKETPLACE_SHIPPING_IN_4_DAYS', 'MARKETPLACE_SHIPPING_IN_5_DAYS', 'MARKETPLACE_SHIPPING_IN_6_10_DAYS',
    'MARKETPLACE_SHIPPING_IN_11_20_DAYS', 'MARKETPLACE_SHIPPING_IN_21_30_DAYS', 'MARKETPLACE_SHIPPING_IN_30_DAYS',
  ]],
  ['OfferShopOnlyBox', ['SHOP_ONLY']],
  ['OfferGiftCard', ['GIFT_CARD', 'GIFT_CARD_ECARD_OLD', 'GIFT_CARD_NEW', 'GIFT_ECARD_NEW']],
  ['OfferGratis', ['GRATIS']],
];

/** Not for sale now, but later: the customer can be told when. */
export function isAwaited(offer: Offer): boolean {
  const { MARKETPLACE_UNAVAILABLE, UNAVAILABLE, UNAVAILABLE_PREORDER } = AvailabilityName;
  return (
    Boolean(offer.preview_info) || hasAvailability(offer, UNAVAILABLE, UNAVAILABLE_PREORDER, MARKETPLACE_UNAVAILABLE)
  );
}

export function kindOfBox(name: OfferBoxKindName): OfferBoxKind {
  return OFFER_BOXES[name];
}

/** Unlike a listing, these lists sell nothing whose availability they don't know. */
export function boxByAvailability(offer: Offer): OfferBoxKindName {
  const row = BOXES_BY_AVAILABILITY.find(([, keys]) =>
    hasAvailability(offer, ...keys.map((key) => AvailabilityName[key])),
  );
  return row?.[0] ?? 'OfferUnavailableBox';
}

export function lastSeenBoxOf(offer: Offer): OfferBoxKindName {
  if (hasAvailability(offer, AvailabilityName.PREORDER)) return 'OfferAvailableBox';
  return hasAvailability(offer, AvailabilityName.NEW_GIFT_CARD) ? 'OfferGiftCard' : boxByAvailability(offer);
}

export function wishListBoxOf(offer: Offer): OfferBoxKindName {
  if (offer.preview_info) return 'OfferPreview';
  return hasAvailability(offer, AvailabilityName.E_CODE_MARKETPLACE) ? 'OfferEcodeBox' : boxByAvailability(offer);
}
