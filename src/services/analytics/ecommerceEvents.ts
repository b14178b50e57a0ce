// What goes into the cart and out of it, and the steps of the checkout.
import type { CartElement, CartServiceRow, CartSubItem } from '@/services/cart/records';
import type { Offer } from '@/services/product/records';
import type { ServiceRecordV1, ServiceRecordV2 } from '@/services/productServices/records';
import type { WarrantyOfferV1, WarrantyOptionV2 } from '@/services/warranties/records';

type ProductId = number | string | null;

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

/** Services that go into the cart together with their offer. */
export class AddServicesToCartTrackingEvent {
  selectedServicesIds!: (number | string)[];
  selectedServicesV2!: ServiceRecordV2[];
  offer!: Offer;
  allServices!: (ServiceRecordV1 | ServiceRecordV2)[];
  servicesSource?: ReadonlyMap<string, string>;
}

class WarrantyAdded<Warranty> {
  warranty!: Warranty;
  listValue!: string;
  mainProdIdMobile?: ProductId;
}

export class AddWarrantyToCartTrackingEvent extends WarrantyAdded<WarrantyOfferV1> {}

export class AddWarrantyV2ToCartTrackingEvent extends WarrantyAdded<WarrantyOptionV2> {
  groupName!: string;
  isForSet?: boolean;
}

interface ServiceAdded<Service> {
  service: Service;
  list: string;
  productOfferName?: string;
  quantity: number;
  id?: ProductId;
  mainProductId?: ProductId;
  index?: number;
  [listField: string]: unknown;
}

export class AddServiceToCartTrackingEvent {
  data!: ServiceAdded<ServiceRecordV1>;
}

export class AddServiceV2ToCartTrackingEvent {
  data!: ServiceAdded<ServiceRecordV2>;
}

export class AddAccessoryToCartTrackingEvent {
  offer!: Offer;
  index?: number;
  contextList!: string;
}

export class AddSetToCartTrackingEvent {
  /** The set's main offer. */
  productSet!: Offer;
  offer!: Offer;
}

export class AddAccountPlusServiceToCartTrackingEvent {
  offer!: Offer;
  quantity = 1;
  listName!: string;
}

export class RemoveFromCartTrackingEvent {
  cartElement!: CartElement;
}

export class CartQuantityDecreaseTrackingEvent {
  /** How many pieces fewer. */
  amount!: number;
  cartElement!: CartElement;
}

export class RemoveAccessoryFromCartTrackingEvent {
  offer!: Offer;
  context!: string;
}

class ExtraRemoved {
  mainProductId?: ProductId;
  quantity = 1;
}

export class RemoveServiceFromCartTrackingEvent extends ExtraRemoved {
  service!: ServiceRecordV1 | CartSubItem;
}

export class RemoveServiceV2FromCartTrackingEvent extends ExtraRemoved {
  service!: ServiceRecordV2 | CartServiceRow;
}

export class RemoveWarrantyFromCartTrackingEvent extends ExtraRemoved {
  warranty!: CartSubItem;
}

export class RemoveWarrantyV2FromCartTrackingEvent extends ExtraRemoved {
  /** Of the warranty's group. */
  name!: string;
  warranty!: WarrantyOptionV2 | CartServiceRow;
  listName?: string;
}

/** A view of the checkout is shown. */
export class CheckoutStepTrackingEvent {
  cartType = 'MAIN_CART';
  mobileStep?: number;
}

/** The customer goes on from the transport step. */
export class ShippingInfoTrackingEvent {}

/** The customer goes on from the payment step. */
export class PaymentInfoTrackingEvent {}

/** What the tag parameters say of the cart or the order may have changed. */
export class UpdateGTPDataEvent {}

/** Once for each order of a checkout, when its confirmation has loaded. */
export class MarketplacePurchaseEvent {
  order!: object;
  email?: string | null;
  phone?: string | null;
}
