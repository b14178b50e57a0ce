import type { CartServiceRow, CartSubItem } from '@/services/cart/contract/records';
import type { Offer } from '@/services/product/records';
import type { ServiceRecordV1, ServiceRecordV2, ServiceSelectionParams } from './records';

type ProductId = number | string | null;

/** What can be bought with the products in the cart is known anew. */
export class CartServicesLoadedEvent {}

/** A service was ticked on a product page. */
export class ServiceV2SelectedEvent {
  service!: ServiceRecordV2;
  params!: ServiceSelectionParams;
}

export class ServiceV2UnselectedEvent {
  service!: ServiceRecordV2;
  params!: ServiceSelectionParams;
}

/** The button in the description of a cart line's service was pressed: its tile acts as if tapped. */
export class AddServiceEvent {
  serviceId!: number;
}

/** The same for a service of the first generation. */
export class AddServiceV1Event {
  serviceId!: number;
}

// For analytics. Positions in lists count from 1.

/** Services that go into the cart together with their offer. */
export class AddServicesToCartTrackingEvent {
  selectedServicesIds!: (number | string)[];
  selectedServicesV2!: ServiceRecordV2[];
  offer!: Offer;
  allServices!: (ServiceRecordV1 | ServiceRecordV2)[];
  servicesSource?: ReadonlyMap<string, string>;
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

export class AddAccountPlusServiceToCartTrackingEvent {
  offer!: Offer;
  quantity = 1;
  listName!: string;
}

class ServiceRemoved<Service> {
  service!: Service;
  mainProductId?: ProductId;
  quantity = 1;
}

export class RemoveServiceFromCartTrackingEvent extends ServiceRemoved<ServiceRecordV1 | CartSubItem> {}

export class RemoveServiceV2FromCartTrackingEvent extends ServiceRemoved<ServiceRecordV2 | CartServiceRow> {}

class ServiceInList<Service> {
  service!: Service;
  offer!: Offer;
  index!: number;
  list!: string;
}

class ServiceShown<Service> extends ServiceInList<Service> {
  /** Told of once in a run. */
  addToBlockList = false;
}

export class ServiceImpressionEvent extends ServiceShown<ServiceRecordV1> {}

export class ServiceClickEvent extends ServiceInList<ServiceRecordV1> {}

export class ServiceV2ImpressionEvent extends ServiceShown<ServiceRecordV2> {}

export class ServiceV2ClickEvent extends ServiceInList<ServiceRecordV2> {}
