import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { getActionPrice, getOfferPrices } from '@/services/product/prices/PriceDisplayHelpers';
import type { Offer } from '@/services/product/records';
import { offerOf } from '../contract/cartLines';
import type { CartElement } from '../contract/records';

/** The prices that stand beside a line's own, each for one piece; 0 is one that isn't shown. */
export interface EarlierLinePrices {
  withoutPlus: number;
  old: number;
  /** The old price is only that without the code, and so isn't crossed out. */
  isBeforeCode: boolean;
  /** Of the last 30 days. */
  lowest: number;
}

interface Known {
  isPlusPriceActive: boolean;
  /** Also 0 is an answer: the offer then has no lowest price to show. */
  lowest?: number | null;
  /** Asked for separately where the offer has none. */
  forcedLowest?: number;
}

export function earlierPricesOf(element: CartElement, known: Known): EarlierLinePrices {
  const item = element.cart_item;
  const isBeforeCode = item.applied_promo_actions?.some((action) => action.is_price_before_code) ?? false;
  const none = { withoutPlus: 0, old: 0, isBeforeCode, lowest: 0 };
  if (item.system_data?.elements?.discount_only_from_gratis_subitem?.data) return none;

  const original = item.price_original_gross ?? 0;
  // A code may be better than the plus price: the line then tells of the code.
  if (known.isPlusPriceActive && original && !isBeforeCode) return { ...none, withoutPlus: original };
  const old = item.discount?.amount ? item.price_gross + item.discount.amount : original;
  if (old <= item.price_gross || getOfferAttribute(offerOf(element), 'outlet_description')) return none;
  return { ...none, old, lowest: known.lowest ?? Math.min(known.forcedLowest || old, old) };
}

/** What a line is offered with a code, each amount for one piece. */
export interface OfferedCode {
  code: string;
  price: number;
  /** A date and time, as the platform writes them. */
  end: string;
}

/** The code and its price as the product's tile and page have shown them; null without one. */
export function offeredCodeOf({ promotion_app_prices: inApp, ...offer }: Offer): OfferedCode | null {
  const priced = { ...offer, app_prices: offer.app_prices ?? inApp };
  const { code, main: price } = getOfferPrices(priced);
  return code ? { code, price, end: priced.app_prices?.end_date || getActionPrice(offer)?.date_to || '' } : null;
}
