export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** Coordinates as the map writes them. */
export interface LatLng {
  lat: number;
  lng: number;
}

export interface OpenHours {
  /** 0 is Sunday. */
  week_day: number;
  /** "9:00" */
  open_hour_from: string;
  open_hour_to: string;
}

/** Some answers give the entries as the values of an object. */
export type WeekHours = OpenHours[] | Record<string, OpenHours>;

export interface OpeningHoursRow {
  /** The key of the text for a day, or for a run of days. */
  day: string;
  hours: string;
}

export interface QXBoxData {
  /** This entry is the store's QXBox, not the store. */
  display_as_qxbox?: boolean;
  qx_box_code?: string;
  description?: string | null;
  photo?: string | null;
  qx_box_address?: {
    street?: string;
    house_number?: string;
    apartment_number?: string | null;
    postcode?: string;
    town?: string;
    phone?: string | null;
    latitude?: number;
    longitude?: number;
  };
  qx_box_open_hours?: WeekHours | null;
  qx_box_front_parameters?: { indoor_parcel_locker?: boolean };
}

/** A store. The QXBox that stands at it is a second entry with the same `id`. */
export interface PointOfSale extends Coordinates {
  id: number;
  code?: string;
  /** The name and the address, in parts that ", " separates. */
  name: string;
  street: string;
  house_number?: string;
  postcode: string;
  city: string;
  phone?: string;
  /** Where it keeps its goods. */
  warehouse_id?: number;
  warehouse?: string;
  location_description?: string | null;
  // Who runs the store, for one that fulfils an order.
  company?: string;
  apartment_number?: string;
  nip?: string;
  krs?: string;
  bdo?: string;
  email?: string;
  /** Kilometres from the searched place. */
  distance?: number;
  open_hours?: WeekHours | null;
  qx_box_data?: QXBoxData | null;

  // What the store has of a product, or of the cart's products.
  products_availability?: boolean;
  /** The piece may be the one on display. */
  possible_exposition?: boolean;
  /** "ozg" when it can be picked up within an hour. */
  availability_type?: string | null;
  /** The store can send it to the customer. */
  szs_transport_status?: boolean;
  button_label?: string | null;
  /** When it would be there if ordered now. */
  pos_delivery_day_label?: string | null;
  availability_variants?: { product_id?: number; stock: number }[];
}

export interface InpostPoint extends Coordinates {
  id: string;
  town: string;
  /** In the cart's record, in place of `town`. */
  city?: string;
  street: string;
  number?: string;
  /** In the cart's record, in place of `number`. */
  house_number?: string;
  /** With or without its hyphen. */
  post_code: string;
  description?: string;
  payment_type?: string;
  payment_available?: boolean;
  opening_hours?: string;
  distance?: number;
}

/** A DPD point or a Żabka. */
export interface DpdPoint extends LatLng {
  code: string;
  type: number;
  opening_hours?: string;
  active: boolean;
  available_services: unknown[];
  location_hint?: string;
  city: string;
  street: string;
  house_number?: string;
  /** With or without its hyphen. */
  zipcode: string;
  distance?: number;
}

/** A point of any other carrier, and the form in which the cart keeps a DPD point. */
export interface DeliveryPickupPoint {
  id: string;
  name: string;
  address_city: string;
  address_street: string;
  address_house_number?: string | null;
  address_postcode: string;
  address_country: string;
  latitude: string;
  longitude: string;
  opening_hours?: string | null;
  additional_data?: { opening_hours?: string; location_hint?: string; Location?: string; District?: string };
  distance?: number;
}

export type CarrierPoint = InpostPoint | DpdPoint | DeliveryPickupPoint;

export type AnyPoint = PointOfSale | CarrierPoint;

/** A point of any carrier, in one shape. */
export interface PointData extends Coordinates {
  id: string;
  post_code: string;
  number: string;
  town: string;
  street: string;
  description: string;
  opening_hours: string;
}

/** A remembered point, as the search field offers it. */
export interface RememberedPointHint extends Partial<Coordinates> {
  id: string | number;
  integration_code?: string;
  street: string;
  number: string;
  apartment_number?: string;
  post_code: string;
  town: string;
  description?: string;
  qx_box_data?: QXBoxData;
}

export type PointsTab = 'MAP' | 'LIST';

/** What the map shows after a move. */
export interface MapViewData {
  zoom: number;
  center: LatLng;
  /** Whole kilometres from a corner to the centre. */
  radius: number;
}

/** A typed town or postcode, or a position. */
export type SearchPlace = string | Coordinates;

export interface NearbyStoresRequest extends Partial<Coordinates> {
  productId: number;
  address?: string;
  limit?: number;
  posAvailableMinLimit?: number;
  posSZSAvailableMinLimit?: number;
  distance?: number;
  minStock?: number;
  paginationLimit?: number;
  /** Only stores that hand out within an hour. */
  isOzg?: boolean;
  withRealStock?: unknown;
  only_available?: boolean;
}
