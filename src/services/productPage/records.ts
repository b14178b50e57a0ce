import type { Money, Offer } from '@/services/product/records';
import type { ProductMenuView } from './ProductMenuView';

export interface ProductMenuEntry {
  title: string;
  /** Heads the open view in place of the title, also when it is empty. */
  subtitle?: string;
  navigationView: ProductMenuView;
  /** Not in the bar under the header; the page opens it from elsewhere. */
  hideInNavigation?: boolean;
  isVisible: boolean;
  isDrawerView: boolean;
  hideArrow?: boolean;
}

export interface AccessoriesGroup {
  id: number;
  product_id: number;
  name: string;
  type: string;
  _embedded?: { accessories?: { elements?: Offer[] } };
}

export interface AccessoriesTab {
  productId: number;
  name: string;
  type: string;
  groupId: number;
}

/** A group with its products' identifiers, or with their offers. */
export interface NamedAccessories<T = number> {
  name: string;
  accessories: readonly T[];
}

export interface ProductSet {
  id: number;
  /** The set as a product of its own. */
  main_offer: Offer;
  /** What it holds. */
  offers: Offer[];
}

export interface ChargerValues {
  isChargerIncluded: boolean;
  isPowerDelivery: boolean;
  /** Watts, as the platform writes them: a number, nothing, or "Brak danych". */
  minPower: string;
  maxPower: string;
}

export interface ProductCalendarTransportGroup {
  elements: { id: number; code: string }[];
}

export interface ProductCalendarDay {
  /** "2026-03-16". */
  day: string;
  day_of_week: string;
  month: string;
  disabled: boolean;
  /** In calendar 0 one day of a joined weekend has the flag; in the others both have it. */
  calendar_id: number;
  join_weekend_days?: boolean;
  day_class?: string | null;
  postscript?: string | null;
  internal_price?: Money | null;
  /** What the day costs without the loyalty programme. */
  loyalty_program_crossed_price?: number | null;
}

interface GiftCardChoice {
  label: string;
  is_default?: boolean;
}

/** Of the older gift cards. The label is the amount in whole złoty. */
export interface GiftCardAmountVariant extends GiftCardChoice {
  variants: GiftCardTypeVariant[];
}

export interface GiftCardTypeVariant extends GiftCardChoice {
  offer: Offer;
  variants: GiftCardPatternVariant[];
}

export interface GiftCardPatternVariant extends GiftCardChoice {
  offer: Offer;
  image?: string;
  extra_data?: { card_type_erp_id?: string; preview_image?: string };
}

/** Of the newer gift cards. Amounts are whole złoty. */
export interface GiftCardInfo {
  price_collection: GiftCardPriceEntry[];
  setting_collection: GiftCardSetting[];
}

export interface GiftCardPriceEntry {
  price: number;
  default?: boolean;
}

export interface GiftCardSetting {
  code: string;
  value?: number | string | null;
}

export interface AccessoriesZoneCategory {
  category: string;
  products: { erpId: string | number; html?: string; seenProduct?: unknown }[];
}

/** An index of the shop's stock system; a product that stands for several has a list. */
export type ProductIndex = string | number | (string | number)[];

/** What a product's page is opened with. Of the three identifiers `erpId` goes first, then `productId`. */
export type ProductShowParams = {
  productId?: number;
  erpId?: ProductIndex;
  preIndex?: ProductIndex;
  /** What the opener calls the product; the page doesn't read it. */
  productName?: string;
  /** The fragment of the link that led here. */
  anchor?: string;
  openReviews?: boolean;
  /** "Back" leads to the search of this stack. */
  viewStackName?: string;
};
