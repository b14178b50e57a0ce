import type { Offer } from '@/services/product/records';
import type { UIAlertType } from '@/services/ui/enums';
import type { CartReloadReason, CartType } from './constants';
import type { CartElement, CartIndex } from './records';

export class CartLoadedEvent {
  cartType?: CartType;
  loadServices?: boolean;
}

/** The cart was read again, after a change or for another step. */
export class CartReloadedEvent {
  /** Only a total reload names it. */
  type?: CartReloadReason;
}

/** Everybody who heard of the reload has finished. */
export class CartReloadFinishedEvent {}

export class CartLoadFailedEvent {}

/** A step of the checkout was loaded. */
export class MarketplaceCartsLoadedEvent {}

export class CartAlertsLoadedEvent {}

export class AddedToCartEvent {
  offer!: Pick<Offer, 'id'> & Partial<Offer>;
}

/** The cart of a web host has taken an offer. */
export class CartItemAddedEvent {
  offer?: Partial<Offer>;
  quantity = 1;
  total = 1;
}

/** Something that the customer did with the cart was refused, or nobody knows whether it was done. */
export class CartErrorMessageEvent {
  /** Translated; may hold links. Empty when the screen tells of it in another way. */
  message!: string;
  isUnanswered?: boolean;
  errorCode?: string;
  /** The order that was to be bought again. */
  orderNumber?: string;
}

/** One more alert for the cart's alert blocks. */
export class CartAdditionalAlertEvent {
  /** HTML. */
  message!: string;
  type!: UIAlertType;
  cartId?: CartIndex;
}

/** After a login both the remembered and the current cart hold items. */
export class CartMergeRequiredEvent {
  isCheckout = false;
}

/** A line asks to be removed; the confirmation answers. */
export class ProductRemoveRequestEvent {
  hash!: string;
  cartElement!: CartElement;
  /** Only a seller's line has one. */
  cartIndex?: CartIndex;
  isGratis = false;
  isPromotion = false;
  isAccountPlus = false;
}

export class MiniCartReloadedEvent {}

export class MiniCartErrorEvent {
  error!: unknown;
}

export class OpenDeliveryCalendarEvent {
  /** The save is told by a snackbar, and doesn't reload the step. */
  showSnackbar?: boolean;
}

/** A pickup point was saved in the cart. */
export class PickupPointSetEvent {}

/** The sellers' carts need a payment of their own. */
export class AdditionalPaymentDrawerOpenEvent {}

export class WarrantyDrawerOpenEvent {
  cartElement!: CartElement;
  offerId!: number;
  offer!: Offer;
}

/** The chosen parcel box can't take everything that is in the cart. */
export class QXBoxModalOpenEvent {}

export class BlikSubmitEvent {}

// For analytics.

export class AddToCartTrackingEvent {
  product!: { offer: Offer; productIndex?: number; amount: number; context?: string; label?: string; list?: string };
  /** The line whose quantity went up. */
  cartElement?: CartElement;
}

/** "Buy again", and a shared cart. */
export class AddMultipleItemsToCartTrackingEvent {
  selectedProducts!: Offer[];
  list!: string;
}

export class RemoveFromCartTrackingEvent {
  cartElement!: CartElement;
}

export class CartQuantityDecreaseTrackingEvent {
  /** How many pieces fewer. */
  amount!: number;
  cartElement!: CartElement;
}
