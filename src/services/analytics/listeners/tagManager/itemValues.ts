/*
 * Turns offers and services into the texts and numbers that report fields hold: prices, variants,
 * availability and categories. Prices pass through `formatPrice`, which takes grosze. The
 * functions differ in what stands for a missing value, be it '0.00', null or an empty text, so one
 * can't replace another unnoticed.
 */
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { AvailabilityName } from '@/services/product/offer/offerValues';
import type { Offer } from '@/services/product/records';

// What reports call an offer's price, kind and availability.

export const MONTHLY = 'Płatność miesięczna';
export const ONE_TIME = 'Płatność jednorazowa';
export const WARRANTY = 'Ubezpieczenie';
export const SERVICE = 'Usługi';

/**
 * Searched from the top, and the first list with the name wins. TPO is gathered by the keys of
 * `AvailabilityName`, not by their values, so a new key such as AVAILABLE_ with a digit after it
 * joins by itself, while plain AVAILABLE does not match.
 */
const AVAILABILITIES: Record<string, string[]> = {
  dostepny: [
    AvailabilityName.AVAILABLE,
    AvailabilityName.E_CODE,
    AvailabilityName.E_CODE_VAT,
    AvailabilityName.E_CODE_VAT_0,
    AvailabilityName.GIFT_CARD,
    AvailabilityName.NEW_GIFT_CARD,
    AvailabilityName.GRATIS,
    AvailabilityName.ACCOUNT_PLUS,
  ],
  'wybrane sklepy': [AvailabilityName.SHOP_ONLY],
  brak: [
    AvailabilityName.UNAVAILABLE,
    AvailabilityName.UNAVAILABLE_PREORDER,
    AvailabilityName.OUTLET_UNAVAILABLE,
    AvailabilityName.ARCHIVAL,
  ],
  przedsprzedaż: [AvailabilityName.PREORDER],
  TPO: Object.entries(AvailabilityName)
    .filter(([key]) => /^AVAILABLE_\d|^MARKETPLACE_SHIPPING_/.test(key))
    .map(([, name]) => name),
};

/** Grosze as złoty with two decimals. */
export function formatPrice(amount?: number | string | null): string {
  // Null, empty text and text that is no number all become '0.00'. A fraction of a grosz is cut
  // off, not rounded: 12999.7 gives '129.99'.
  return (Math.trunc(Number(amount) || 0) / 100).toFixed(2);
}

export function formatPriceAsFloat(amount?: number | string | null): number {
  return Number(formatPrice(amount));
}

/** Null where there is no such price. */
export function getClubPrice(amount?: number | string | null): string | null {
  // Zero counts as no price here, unlike in `formatPrice`.
  return Number(amount) ? formatPrice(amount) : null;
}

export function getPriceWithCode(offer: Offer): number | null {
  return offer.promotionPricesSalesChannel?.web?._for_action_price?.code_price?.amount ?? null;
}

/**
 * A price with a code goes first. Otherwise the discount is taken off the old price: 20000 less
 * 5000 gives '150.00'. Without an old price the result is null.
 */
export function getDiscountedPrice(offer: Offer): string | null {
  const withCode = getPriceWithCode(offer);
  if (withCode) return formatPrice(withCode);
  const { old_price: old, value } = offer.discount ?? {};
  return old?.amount ? formatPrice(old.amount - (value?.amount ?? 0)) : null;
}

export function getDimension80(offer: Offer): number | null {
  // `Number(null)` is 0, so the last step turns a missing price back into null; 4990 becomes 49.9.
  return Number(getClubPrice(offer._embedded?.promoPrice?.club_price)) || null;
}

export function getDimension81(offer: Offer): 'y' | 'n' {
  return offer.app_prices ? 'y' : 'n';
}

/** Of an offer, or of a service of the first generation. */
export function getProductVariant(offer: Offer): string {
  if (offer.service_type !== 'WARRANTY') return offer.is_product_set ? 'zestaw' : 'produkt';
  // Only the attribute's first value counts, and a warranty without the attribute is a one-time
  // payment.
  const isMonthly = offer.system_attributes?.find(({ name }) => name === 'czy_platnosc_ratalna')?.values[0] === 'Tak';
  return isMonthly ? MONTHLY : ONE_TIME;
}

export function getServiceV2Variant(service: { type?: string; warranty?: { payment_type?: string } | null }): string {
  if (service.type?.toUpperCase() !== 'WARRANTY') return 'produkt';
  return service.warranty?.payment_type === 'installment' ? MONTHLY : ONE_TIME;
}

export function getCDAvailability(offer: Offer): string {
  const name = offer.availability?.name ?? '';
  // A name that stands in no list gives an empty text.
  return Object.keys(AVAILABILITIES).find((text) => AVAILABILITIES[text].includes(name)) ?? '';
}

/** Of the category above the product's own. */
export function getItemCategory2({ categories }: Offer): string {
  // The product's own category comes first and the department last. Of four entries this takes the
  // third, of three the second. Of two, `at(-2)` would be the product's own, hence the index 1; a
  // single entry gives an empty text.
  return (categories && categories.length > 2 ? categories.at(-2)?.name : categories?.[1]?.name) ?? '';
}

/** From the department down to the product's own category. */
export function getCategoriesPath({ categories }: Offer): string {
  // `map` makes a new array, so `reverse` leaves the offer's own order alone.
  return (categories ?? [])
    .map(({ name }) => name)
    .reverse()
    .join('|');
}

/** A service or warranty is named with the product that it goes with. */
export function nameWith(name: string | undefined, offer: Offer | null | undefined): string {
  return `${name ?? ''} | ${getOfferItemId(offer)}`;
}

export function numberAttribute(offer: Offer, code: string): number | null {
  // An attribute of 0 is reported as null too, like one that is missing or no number.
  return Number(getOfferAttribute(offer, code)) || null;
}
