// Offers, services and warranties that the customer is shown or chooses.
import type { Offer } from '@/services/product/records';
import type { ServiceRecordV1, ServiceRecordV2 } from '@/services/productServices/records';
import type { WarrantyOfferV1, WarrantyOptionV2 } from '@/services/warranties/records';

/**
 * Nothing here sets the fields: the `!` only quiets the compiler, so whoever publishes an event
 * must supply them.
 */
class InList {
  offer!: Offer;
  index!: number;
  list!: string;
}

class OfferInList extends InList {
  /**
   * Static members are inherited, so `OfferImpressionEvent` and `OfferClickEvent` carry the mark
   * as well. It stands here and not on `InList`, so suggestions and services go without it.
   */
  static readonly isKept = true;
  /** The advertising slot that showed it. */
  creative_slot?: string;
}

/**
 * Empty, yet needed: events are told apart by their class, and the same fields serve an impression
 * and a click.
 */
export class OfferImpressionEvent extends OfferInList {}

export class OfferClickEvent extends OfferInList {}

export class SearchSuggestionImpressionEvent extends InList {}

export class SearchSuggestionClickEvent extends InList {}

export class ProductViewTrackingEvent {
  offer!: Offer;
}

export class SetImpressionEvent {
  set!: object;
  setOffer!: Offer;
  mainOffer!: Offer;
}

/**
 * The type parameter exists for the compiler only; at run time just the class tells the two
 * generations of services apart.
 */
class ServiceInList<Service> extends InList {
  service!: Service;
}

export class ServiceImpressionEvent extends ServiceInList<ServiceRecordV1> {}

export class ServiceClickEvent extends ServiceInList<ServiceRecordV1> {}

export class ServiceV2ImpressionEvent extends ServiceInList<ServiceRecordV2> {}

export class ServiceV2ClickEvent extends ServiceInList<ServiceRecordV2> {}

class WarrantyChosen<Warranty> {
  warranty!: Warranty;
  list!: string;
  /** "Płatność miesięczna" or "Płatność jednorazowa". */
  variant!: string;
}

export class WarrantyClickEvent extends WarrantyChosen<WarrantyOfferV1> {}

export class WarrantyV2ClickEvent extends WarrantyChosen<WarrantyOptionV2> {
  /** Of the warranty's group. */
  name!: string;
}

class WarrantyShown<Warranty> {
  warranty!: Warranty;
  /**
   * May be missing or null, so a listener has to manage without the product.
   */
  offer?: Offer | null;
  isInstallment!: boolean;
}

export class WarrantyImpressionEvent extends WarrantyShown<WarrantyOfferV1> {
  list!: string;
}

export class WarrantyV2ImpressionEvent extends WarrantyShown<WarrantyOptionV2> {
  groupName!: string;
  context?: string;
  listName?: string;
}
