import type { Offer } from '@/services/product/records';

class OfferEvent {
  offer?: Partial<Offer>;
}

/** The cart shows what was added. */
export class AfterAddToCartEvent extends OfferEvent {}

/** The offer can't be had together with what is in the cart. */
export class CartConflictEvent extends OfferEvent {
  code!: string;
}

export class CartServiceErrorEvent {
  error!: unknown;
  customMessage: string | null = null;
}

export class AccountPlusStillActiveEvent {}

export class CartItemRemovingEvent {}

export class CartItemRemovedEvent {}

export class CartOffersTrackingEvent {
  offers!: Offer[];
  eventType = 'add_to_cart';
}

/** By a link with its products, or by its hash. */
export class SharedCartAcceptedEvent {
  products: Offer[] = [];
  hash = '';
}
