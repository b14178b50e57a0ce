import type { CartServiceRow, ServicePromotionPrice } from '@/services/cart/contract/records';
import { getLowestPriceIfDiffering } from '@/services/product/offer/OfferViewHelpers';
import type { ServicePrices, ServicePromotion, ServiceRecordV1, ServiceRecordV2 } from './contract/records';
import { type AnyService, isServiceV1 } from './serviceRules';

/** What a service's price shows, in whole grosze. */
export interface ServicePriceLines {
  /** Crossed out when `plus` or `discount` stands beside it. */
  price: number;
  discount: number | null;
  plus: number | null;
  /** What the customer would pay as a member. */
  plusHint: number | null;
}

/**
 * The promotion that holds with the offer. A cart's answer lists those of all its offers, so one that
 * names another offer never counts.
 */
export function promotionFor(service: Pick<ServiceRecordV2, 'data'>, offerId?: number): ServicePromotion | null {
  const promotions = service.data?.promotions ?? [];
  if (offerId === undefined) return promotions[0] ?? null;
  return (
    promotions.find(({ related_offer_id: id }) => id === offerId) ??
    promotions.find(({ related_offer_id: id }) => !id) ??
    null
  );
}

/** The cart's own promotion comes first, once the service is in it. */
export function pricesOf(service: ServiceRecordV2, offerId?: number, row?: CartServiceRow | null): ServicePrices {
  return { priceGross: service.price_gross, promotions: row?.promotions ?? promotionFor(service, offerId) };
}

export function clubPriceOf(promotion: ServicePromotion | null | undefined, offerId?: number): number | null {
  const available = offerId && offerId === promotion?.related_offer_id ? promotion.available_club_price : null;
  return available ?? promotion?.club_price ?? null;
}

/** What members pay for the service with the offer; null when it is no less than for others. */
export function plusPriceOf(service: AnyService, offerId?: number): number | null {
  return (isServiceV1(service) ? service.club_price : clubPriceOf(promotionFor(service, offerId), offerId)) || null;
}

export function priceLinesV2(
  { priceGross, promotions }: ServicePrices,
  options: { hasPlus: boolean; offerId?: number; isFromCartItem?: boolean; quantity?: number },
): ServicePriceLines {
  const club = clubPriceOf(promotions, options.offerId);
  const lines = {
    price: (options.isFromCartItem && promotions?.original_price) || priceGross,
    discount: promotions?.discount_price || null,
    plus: options.hasPlus ? club : null,
    plusHint: (!options.hasPlus && club) || null,
  };
  return forPieces(lines, options.quantity);
}

export function priceLinesV1(
  service: Pick<ServiceRecordV1, 'product_id' | 'price_gross' | 'price_original_gross'>,
  promotions: ServicePromotionPrice[],
  { quantity = 1, isFromCartItem = false } = {},
): ServicePriceLines {
  const own = promotions.filter(({ product_id }) => Number(product_id) === service.product_id);
  const plus = own.find((promotion) => promotion.eligible_for_plus_account)?.promotion_price ?? null;
  const discount = own.find((promotion) => !promotion.eligible_for_plus_account)?.promotion_price || null;
  const original = isFromCartItem && (plus !== null || discount) ? service.price_original_gross : undefined;
  return forPieces({ price: original ?? service.price_gross ?? 0, discount, plus, plusHint: null }, quantity);
}

/** For "from …": null while all cost the same. */
export function lowestPriceOf(services: AnyService[]): number | null {
  return getLowestPriceIfDiffering(services.map(({ price_gross }) => price_gross ?? 0));
}

function forPieces({ price, discount, plus, plusHint }: ServicePriceLines, quantity?: number): ServicePriceLines {
  const pieces = quantity || 1;
  const times = (amount: number | null) => amount && amount * pieces;
  return { price: price * pieces, discount: times(discount), plus: times(plus), plusHint: times(plusHint) };
}
