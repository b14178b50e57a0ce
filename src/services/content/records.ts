import type { OndrelGQLScope } from '@/api/responseScopes';

/** The areas of the shop for which editors keep texts. */
export type CmsPlace =
  | 'shop'
  | 'panel'
  | 'main'
  | 'homepage'
  | 'listing'
  | 'product'
  | 'producer_listing'
  | 'category'
  | 'cart'
  | 'account'
  | 'newsletter'
  | 'lp'
  | 'flyer'
  | 'marketplace'
  | 'dictionary'
  | 'lookbook'
  | 'blog'
  | 'register'
  | 'login'
  | 'checkoutAddress'
  | 'system'
  | 'wishlist'
  | 'manuals'
  | 'return'
  | 'search'
  | 'complaints'
  | 'profile'
  | 'guides'
  | 'thank-you-page'
  | 'pos';

/** The zone names one text within the place. */
export interface CmsAddress {
  place: CmsPlace;
  zone: string;
}

export type CmsContentType = 'full' | 'simple';

export interface CmsRequest extends CmsAddress {
  /**
   * "simple" comes from the resource that answers faster and with less; "full" without this. Anything else is a type of
   * page, which narrows the texts too.
   */
  type?: CmsContentType | (string & {}) | number;
  /** Trims the page to the fields of this scope. */
  scope?: OndrelGQLScope;
  /** Further places and zones to look in. */
  places?: CmsPlace[];
  zones?: string[];
  /** These narrow the texts to those for a menu entry, a category, an offer, a product, a short link or a store. */
  widgetMenuItemId?: number;
  product_category?: number;
  category_ids?: number[];
  offerId?: number;
  pimProductId?: number;
  shortlinksConnection?: string;
  posId?: number;
  sort?: string;
}

export interface CmsPageRequest {
  id: number | string;
  noRaw?: boolean;
  posId?: number;
  scope?: OndrelGQLScope;
}

export interface CmsPage {
  id?: number;
  name?: string;
  /** HTML. */
  content?: string;
  /** Why there is no content. */
  message?: string;
  places?: { code: string; zones: { code: string }[] }[];
  type?: { name: string };
  widget_configuration?: Record<string, unknown>[];
}

/** How much of each announcement a list holds: "simple" leaves out the content. */
export type AdServerEndpointType = 'list' | 'simple' | 'very_simple';

export interface AdServerRequest extends CmsAddress {
  endpointType?: AdServerEndpointType;
  /** Asks for what is meant for this application alone. */
  addDestinationHeader?: boolean;
  zones?: string[];
  /** These narrow the announcements to those for categories, an offer, a store or a producer. */
  menuItems?: number[];
  categoryId?: number;
  offerId?: number;
  posId?: number;
  producer?: string;
  limit?: number;
}

/** An announcement: a banner, or a block of a page, in the place and zone where it is shown. */
export interface AdServerEntry {
  id: number;
  name: string;
  link?: string;
  order: number;
  /** HTML. */
  content?: string;
  campaign_title?: string;
  /** The stores that it is meant for. */
  pos_ids?: number[];
  /** Under these analytics knows it. */
  gtm_name?: string;
  gtm_position?: string;
  /** The second editor describes its pictures in `editor_widget_configuration`. */
  editor_version?: number;
  widget_configuration?: {
    name?: string;
    height?: string;
    src?: string;
    alt?: string;
    /** A picture for each smallest window width. */
    rwd?: { width: number | string; src: string }[];
  }[];
  editor_widget_configuration?: {
    imageUrl?: string;
    altText?: string;
    linkUrl?: string;
    responsiveUrls?: { width: number | string; imageUrl: string }[];
  }[];
}
