import type { Offer } from '@/services/product/records';

/** The pre-cart has opened. */
export class PrecartOpenEvent {}

/** A cart line asks for the drawer with its product's accessories. */
export class OpenAccessoriesDrawerEvent {
  offer!: Offer;
}

// For analytics.

export class AddAccessoryToCartTrackingEvent {
  offer!: Offer;
  index?: number;
  contextList!: string;
}

export class RemoveAccessoryFromCartTrackingEvent {
  offer!: Offer;
  context!: string;
}
