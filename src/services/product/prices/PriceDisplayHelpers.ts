import { getOfferAttribute } from '../offer/OfferHelpers';
import { DiscountType } from '../offer/offerValues';
import type { ActionPrice, DiscountInfo, Offer } from '../records';

/** What an offer costs, in grosze; 0 stands for a price that it doesn't have. */
export interface OfferPrices {
  /** What the customer pays, with `code` where there is one. */
  main: number;
  /** The promotion code that gives the main price; empty when it needs none. */
  code: string;
  /** The main price is a promotion's, not the regular one. */
  isWithCode: boolean;
  /** That promotion is for the application's customers only. */
  isAppCode: boolean;
  isHotDealSoldOut: boolean;
  /** Before the code, or else before the discount. */
  old: number;
  /** For members of the loyalty plus programme. */
  plus: number;
  outOfSet: number;
  isOutlet: boolean;
  /** An outlet or renewed piece, which is compared with the new product and not with its own past. */
  isRelated: boolean;
}

/** The one rule for the price that an offer shows, on every screen. */
export function getShownPrice(offer: Offer): number {
  return getCodePrice(offer) || offer.price_gross || 0;
}

/** What the cart will ask for one piece: a code counts only once the customer uses it there. */
export function getCartPrice(offer: Offer, isMember: boolean): number {
  return (isMember && getPlusPrice(offer)) || offer.price_gross || 0;
}

export function getOfferPrices(offer: Offer): OfferPrices {
  const isWithCode = getCodePrice(offer) > 0;
  const isOutlet = Boolean(offer.is_outlet || getOfferAttribute(offer, 'outlet_description'));
  const action = getActionPrice(offer);
  const main = getShownPrice(offer);
  const plus = getPlusPrice(offer);
  return {
    main,
    code: (isWithCode && (action?.code_price?.amount ? action : offer.app_prices)?.code) || '',
    isWithCode,
    isAppCode: isWithCode && (Boolean(offer.app_prices) || isAppOnlyPromoPrice(offer)),
    isHotDealSoldOut: isHotDealSoldOut(offer),
    old: (isWithCode ? offer.price_gross : offer.discount?.old_price?.amount) ?? 0,
    // Members don't get it with the code, so that may be cheaper still.
    plus: offer.price_gross && plus >= offer.price_gross ? 0 : plus,
    outOfSet: offer.salesPanelPrice ?? 0,
    isOutlet,
    isRelated: isOutlet || Boolean(offer.is_renewed),
  };
}

/** The application's promotion with a code, also one that is sold out. */
export function getActionPrice(offer: Offer): ActionPrice | null {
  return offer.promotionPricesSalesChannel?.app?._for_action_price ?? null;
}

export function isHotDealSoldOut(offer: Offer): boolean {
  return getActionPrice(offer)?.hot_deal?.remaining_quantity === 0;
}

/** The application's customers have a promotion that others don't have. */
export function isAppOnlyPromoPrice({ promotionPricesSalesChannel: channels }: Offer): boolean {
  return Boolean(channels?.app?._for_action_price && !channels.web?._for_action_price);
}

/** The web shop has a price with a code, and pieces are left at that price. */
export function hasActiveCodePrice({ promotionPricesSalesChannel: channels }: Offer): boolean {
  const promotion = channels?.web?._for_action_price;
  return Boolean(promotion?.code_price?.amount) && promotion?.hot_deal?.remaining_quantity !== 0;
}

/** By how much a promotion says that the offer is cheaper. */
export function getDiscountAmount(offer: Offer): number {
  const amountIn = (entries?: DiscountInfo[]) =>
    entries?.find(({ info_type: type }) => type === DiscountType.TOTAL_VALUE_DISCOUNT)?.value ?? 0;
  const ofCode = isHotDealSoldOut(offer) ? 0 : amountIn(getActionPrice(offer)?._discount_info);
  return ofCode || amountIn(offer.promotionPricesSalesChannel?.app?._sales_panel_price?._discount_info);
}

/** The lowest price of the 30 days before a reduction; 0 where nothing is reduced and it would repeat the price. */
export function getLowestPrice(offer: Offer): number {
  const lowest = getOfferAttribute(offer, 'outlet_description') ? 0 : (offer.omnibus_price_app ?? 0);
  const { main, old } = getOfferPrices(offer);
  return lowest === main && !old && !getDiscountAmount(offer) ? 0 : lowest;
}

/** What has been on sale for less than 30 days has no lowest price of 30 days, only one since it came. */
export function isRecentlyListed(offer: Offer, now = Date.now()): boolean {
  const firstShown = Date.parse(getOfferAttribute(offer, 'first_show_date') ?? '');
  return Math.round((now - firstShown) / 86_400_000) < 30;
}

function getPlusPrice(offer: Offer): number {
  return offer._embedded?.promoPrice?.club_price ?? 0;
}

/** 0 without a promotion that still has pieces. */
export function getCodePrice(offer: Offer): number {
  if (isHotDealSoldOut(offer)) return 0;
  return getActionPrice(offer)?.code_price?.amount || offer.app_prices?.price || 0;
}
