/*
 * Describes what analytics are told when a warranty is added to the cart, removed, clicked or
 * shown. Generic base classes hold the fields that both generations share, and the exported
 * subclasses fix the type of the warranty and add fields of their own. Fields marked with `!` get
 * no value here and the compiler doesn't check them, so whoever creates an event has to fill them
 * in.
 */
import type { CartServiceRow, CartSubItem } from '@/services/cart/contract/records';
import type { Offer } from '@/services/product/records';
import type { WarrantyOfferV1, WarrantyOptionV2 } from './records';

// For analytics.

type ProductId = number | string | null;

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

class WarrantyRemoved<Warranty> {
  warranty!: Warranty;
  mainProductId?: ProductId;
  quantity = 1;
}

export class RemoveWarrantyFromCartTrackingEvent extends WarrantyRemoved<CartSubItem> {}

/**
 * The warranty comes in one of two forms: an offered option has `id` and `price`, a cart row has
 * `serviceId` and `priceGross`, so a reader must tell them apart first.
 */
export class RemoveWarrantyV2FromCartTrackingEvent extends WarrantyRemoved<WarrantyOptionV2 | CartServiceRow> {
  /** Of the warranty's group. */
  name!: string;
  listName?: string;
}

class WarrantyChosen<Warranty> {
  warranty!: Warranty;
  list!: string;
  /** "Płatność miesięczna" or "Płatność jednorazowa". */
  variant!: string;
}

export class WarrantyClickEvent extends WarrantyChosen<WarrantyOfferV1> {}

export class WarrantyV2ClickEvent extends WarrantyChosen<WarrantyOptionV2> {
  /** Of what the warranty protects. */
  productCode!: string;
  /** Of the warranty's group. */
  name!: string;
}

class WarrantyShown<Warranty> {
  warranty!: Warranty;
  offer?: Offer | null;
  isInstallment!: boolean;
}

export class WarrantyImpressionEvent extends WarrantyShown<WarrantyOfferV1> {
  list!: string;
}

export class WarrantyV2ImpressionEvent extends WarrantyShown<WarrantyOptionV2> {
  /** Of what the warranty protects. */
  productCode!: string;
  groupName!: string;
  context?: string;
  listName?: string;
}
