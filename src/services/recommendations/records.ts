import type { Offer } from '@/services/product/records';
import type { ErpId, SDKProductItem, ZoneCategory } from '@/services/sdk/records';

export interface LastViewedRecord {
  products?: { product_ids?: number[] };
  offers?: Offer[];
}

export interface LastSeenZoneSection {
  headline?: string;
  headlineTag?: string;
  type?: string;
  products?: { erpId: ErpId; attributes?: unknown[] }[];
}

export const LastSeenOfferVariant = { MAIN_OFFER: 'main-offer', SLIDE: 'slide' } as const;

export interface ZonePromotion {
  id: number | string;
  title: string;
  label?: string;
  url: string;
  image?: string;
}

export interface BoughtProduct {
  mainProduct: ErpId;
  items?: ZoneCategory[];
}

/** What a campaign suggests under one line of the cart. */
export interface CartAlertEntry {
  erpId: ErpId;
  html?: string;
  gtmProductsList?: string;
  autoOpen?: boolean;
  products?: SDKProductItem[];
}

export interface PromotedService {
  offerId: number | string;
  name?: string;
  /** In grosze. */
  price?: number;
  serviceHeaderText?: string;
  serviceDetailsText?: string;
}

export interface PromotedProduct {
  productId: number | string;
  name?: string;
  image?: string;
  services?: PromotedService[];
}

/** What a campaign offers before the customer leaves the cart: `skuData`, or in its older form one thing. */
export interface CartDrawerData {
  html1?: string;
  html2?: string;
  header1?: string;
  header2?: string;
  skuData?: PromotedProduct[];
  productIndex?: string;
  serviceIndex?: string;
  productId?: number | string;
  gtm?: Record<string, string | undefined>;
}
