import type { CartServiceType, ServiceGroupType, ServicePlace } from '@/services/cart/contract/constants';
import type { Offer } from '@/services/product/records';
import type { WarrantyTerms } from '@/services/warranties/contract/records';

/** A service of the first generation: an offer of its own. Its `id` is what the cart is sent. */
export interface ServiceRecordV1 extends Offer {
  /** For members of loyalty plus. */
  club_price?: number | null;
  /** Before a promotion. */
  price_original_gross?: number;
  /** In the cart's list of standalone services. */
  priceGross?: number;
  quantity?: number;
  should_be_disabled?: boolean;
}

/** A service of the second generation. Prices are whole grosze. */
export interface ServiceRecordV2 {
  id: number;
  name: string;
  type: CartServiceType;
  /** A first-generation service with the same index is the same service. */
  erp_index: string;
  price_gross: number;
  /** The offers that it can be bought with. */
  related_offer_ids?: number[];
  data?: {
    front_parameters?: ServiceFrontParameters;
    promotions?: ServicePromotion[];
    /** "always": the platform adds it by itself, and it can't be taken off. */
    auto_add?: string | null;
    warranty?: Partial<WarrantyTerms>;
  };
  /** Where some answers keep the front parameters. */
  frontParameters?: { front_parameter?: ServiceFrontParameters };
}

export interface ServiceFrontParameters {
  highlighted?: boolean;
  /** HTML. */
  long_description?: string;
  /** HTML. */
  short_description?: string;
  icon?: string;
  group_type?: ServiceGroupType;
  /** Comes before the place that follows from the type. */
  front_group?: ServicePlace;
  gtm_event_code?: string;
}

export interface ServicePromotion {
  /** The offer with which the service has these prices. */
  related_offer_id?: number;
  original_price?: number | null;
  discount_price?: number | null;
  club_price?: number | null;
  /** What a member would pay with the related offer. */
  available_club_price?: number | null;
}

/** What the displays of a second-generation price are given. */
export interface ServicePrices {
  priceGross: number;
  promotions?: ServicePromotion | null;
}

/** Of these services an offer takes one at most. */
export interface ServiceConfigurationGroup {
  name: string;
  service_ids: number[];
}

export interface ServicesV2Response {
  configuration_groups: ServiceConfigurationGroup[] | null;
  advantages: unknown;
  services: ServiceRecordV2[];
}

export interface CartServicesV1Response {
  /** Sold without a product. */
  independents: ServiceRecordV1[];
  /** By the product id of a cart line. */
  products: Record<number, { additionals: ServiceRecordV1[] }>;
}

/** First-generation services by the name of their group. */
export type GroupedServices = Record<string, ServiceRecordV1[]>;

export interface ServiceSelectionParams {
  /** The offer that the service is chosen for. */
  contextOfferId?: number;
  /** On a listing, where no page knows the groups. */
  productId?: number;
  allowOnlyOneFromGroup?: boolean;
  listName?: string;
}

/** What a listing knows of a product's foils. */
export interface ScreenProtectionServicesProvider {
  getScreenProtectionServices(productId: number): { screenProtectionServicesV2: ServiceRecordV2[] } | null | undefined;
}
