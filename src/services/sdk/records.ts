import type { Offer } from '@/services/product/records';
import type { DynamicZoneType } from './zones/zoneIds';

export type ErpId = string | number;

/** A product as page scripts name it. */
export interface SDKProductItem {
  erpId: ErpId;
  hasAddToCartBtn?: boolean;
  /** The script's own. */
  params?: Record<string, unknown>;
  html?: string;
  installmentEmblem?: string;
}

export type SDKOffer = Offer & {
  sdkParams: Omit<SDKProductItem, 'erpId' | 'installmentEmblem'> & { erpId: string };
  installmentEmblem: string;
  hasAddToCartBtn: boolean;
};

export interface ProductsMatrixItem extends SDKProductItem {
  products?: SDKProductItem[];
}

export interface ZoneCategory {
  category: string;
  products: SDKProductItem[];
}

export interface ZoneAnalytics {
  list?: string;
  /** Goes before `list` in the application. */
  mobilelist?: string;
  /** Of the last viewed products, in their drawer. */
  modalList?: string;
  name?: string;
  creative?: string;
  position?: string;
}

/** A named place on a screen, and what a page script has put there. */
export interface Zone<Data = unknown> {
  zoneName: string;
  /** Tells several zones of one name apart. */
  id: string;
  /** Null until it is filled. */
  context: DynamicZoneType | null;
  data: Data | null;
  title: string | null;
  subtitle: string | null;
  description: string | null;
  moreButton: string | null;
  categories: unknown[] | null;
  /** In a listing, the offer that it follows, from 0. */
  index: number | null;
  image: string | null;
  imageLink: { app?: string } | null;
  /** Items per page by the screen's least width. */
  carouselOptions: Record<string, number> | null;
  analytics: ZoneAnalytics;
  showUnavailableProducts?: boolean;
  showAddToCartCheckboxButton?: boolean;
  redirectUrl?: string;
  link?: string;
  onReady?: () => unknown;
  /** Works the data out anew. */
  callback?: () => Data | null;
}

export interface SDKCartItem {
  erpId: ErpId;
  quantity?: number;
  payment_type?: number;
  transport_type?: string;
  ozg?: unknown;
  gift_card_custom_price?: number;
  gift_card_message?: string;
  cartIndex?: number;
  list?: string;
  index?: number;
}

export interface SDKCartOptions {
  /** Of the store to collect from. */
  posCode?: string;
  /** Of a payment group. */
  paymentId?: number | string;
}

/** An `href` decides; `name` and `id` serve without one. */
export interface SDKViewTarget {
  name?: string;
  id?: number | string;
  href?: string;
  openInCurrentView?: boolean;
}

/** The window events that page scripts listen to. Those without a sender here are the web shop's. */
export const SDKEventName = {
  CART_ADD_ITEM: 'Cart:AddItem',
  LISTING_OFFER_VISIBLE: 'Listing:OfferVisible',
  PRODUCT_SHOW_DESCRIPTION_VISIBLE: 'ProductShow:DescriptionVisible',
  ZONE_BEFORE_READY_EVENT: 'Zone:BeforeReady',
  ZONE_AFTER_READY_EVENT: 'Zone:AfterReady',
  COMPLAINT_PRODUCT_CHECKED: 'Complaint:ProductChecked',
  COMMON_COMPARE_READY: 'Common:CompareReady',
  PRECART_OPEN: 'Precart:Open',
  CART_CC_OPEN_VIEW: 'CommandCentre:OpenView',
  CART_CHECKOUT_LOADED: 'Cart:CheckoutLoaded',
  KORVO_PAGE_VISITED: 'Korvo:PageVisited',
} as const;
