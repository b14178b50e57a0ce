import type { Offer } from '@/services/product/records';

/** A product page has asked for its offer by the product's identifier; page scripts read it from `ProductShowService.current`. */
export class ProductShowLoadedEvent {}

/** A link led to the product's film: the gallery opens it. */
export class DeepLinkProductVideoOpenEvent {
  productId = 0;
}

/** Closes the view of the product's menu that is open. */
export class CloseViewEvent {}

// For analytics.

export class AddSetToCartTrackingEvent {
  /** The set's main offer. */
  productSet!: Offer;
  offer!: Offer;
}

export class SetImpressionEvent {
  set!: object;
  setOffer!: Offer;
  mainOffer!: Offer;
}
