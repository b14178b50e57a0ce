/*
 * Answers the same questions for every kind of point: what it is called, where it stands, whether
 * two are the same, and how it is shown. The kinds are told apart by the fields they have, such as
 * `lat`, `code` or `address_city`, so a field added to a record can change the branch it takes.
 * Identity builds up from `idOf` to `keyOf` to `isSamePoint`, and positions go through
 * `coordinatesOf`. The functions at the end convert between carrier records and from a seller's
 * record. All return new values and leave their input alone.
 */
import { capitalizeWords } from '@/framework/utils/text/capitalizeWords';
import type { SellerTransportPoint } from '@/services/delivery/contract/records';
import type {
  AnyPoint,
  CarrierPoint,
  Coordinates,
  DeliveryPickupPoint,
  DpdPoint,
  InpostPoint,
  LatLng,
  PointData,
  PointOfSale,
} from './contract/records';

// Every carrier describes its points in a record of its own. What is asked of any point is answered here.

export function isQXBox(point: AnyPoint | null | undefined): boolean {
  // The null check has to come first, since `in` throws on null or undefined.
  return Boolean(point && 'qx_box_data' in point && point.qx_box_data?.display_as_qxbox);
}

/** What the point is saved by. A store and its QXBox share it. */
export function idOf(point: AnyPoint): string {
  // `String` makes numeric and text ids comparable: 101 and "101" both give "101".
  return String('id' in point ? point.id : point.code);
}

/** Tells a point from every other of its list. */
export function keyOf(point: AnyPoint): string {
  // Store 101 gives "101" and its QXBox "101:qxbox", so the two can be in one list without
  // clashing.
  return isQXBox(point) ? `${idOf(point)}:qxbox` : idOf(point);
}

export function isSamePoint(a: AnyPoint | null | undefined, b: AnyPoint | null | undefined): boolean {
  // Two missing points are not the same point. The key doesn't name the carrier, so compare points
  // of one carrier only.
  return Boolean(a && b && keyOf(a) === keyOf(b));
}

/** A QXBox stands at an address of its own. */
export function coordinatesOf(point: AnyPoint): Coordinates {
  // `Number` is needed because some records, such as those from `pickupPointOf`, hold their
  // position as text.
  if ('lat' in point) return { latitude: Number(point.lat), longitude: Number(point.lng) };
  const place = isQXBox(point) ? (point as PointOfSale).qx_box_data?.qx_box_address : point;
  // A missing position becomes 0, 0 instead of NaN, so a caller that needs a real place must check
  // for it.
  return { latitude: Number(place?.latitude ?? 0), longitude: Number(place?.longitude ?? 0) };
}

export function latLngOf({ latitude, longitude }: Coordinates): LatLng {
  return { lat: latitude, lng: longitude };
}

/** As the platform takes a position in place of an address. */
export function addressOf({ latitude, longitude }: Coordinates): string {
  return `${latitude},${longitude}`;
}

/** The first of those that are as near. */
export function nearestTo<P extends AnyPoint>(place: Coordinates, points: readonly P[]): P | null {
  const gap = (point: P) => {
    const { latitude, longitude } = coordinatesOf(point);
    // A squared gap in degrees, not a distance: 0.3 and 0.4 degrees off give 0.25. The root is
    // left out because it would not change the order.
    return (latitude - place.latitude) ** 2 + (longitude - place.longitude) ** 2;
  };
  // An empty list gives the initial null.
  return points.reduce<P | null>((best, point) => (best && gap(best) <= gap(point) ? best : point), null);
}

/** Some carriers leave the hyphen out. */
export function formatPostcode(text: string | null | undefined): string {
  if (!text) return '';
  // "32020" becomes "32-020", and "32-020" stays. Only the hyphen is looked for, so the digits are
  // not checked.
  return text.includes('-') ? text : `${text.slice(0, 2)}-${text.slice(2)}`;
}

export function pointDataOf(point: CarrierPoint): PointData {
  const common = { ...coordinatesOf(point), opening_hours: point.opening_hours ?? '' };
  // This branch must come first: these records have no `code`, so the code below would take them
  // for InPost points. The id shown is the point's name.
  if ('address_city' in point) {
    return {
      ...common,
      id: point.name,
      post_code: point.address_postcode,
      number: point.address_house_number ?? '',
      town: point.address_city,
      street: capitalizeWords(point.address_street),
      description: point.additional_data?.Location ?? '',
    };
  }
  // What is left is a DPD point, known by its `code`, or an InPost point, which may have `number`
  // and `town` in place of `house_number` and `city`.
  const isDpd = 'code' in point;
  return {
    ...common,
    id: idOf(point),
    post_code: formatPostcode(isDpd ? point.zipcode : point.post_code),
    number: point.house_number ?? (isDpd ? '' : (point.number ?? '')),
    town: isDpd ? point.city : (point.town ?? point.city),
    street: point.street,
    description: (isDpd ? point.location_hint : point.description) ?? '',
  };
}

/**
 * Hours in `additional_data` win over the point's own, because that is where `pickupPointOf` puts
 * them. Hours and location hint therefore survive a conversion there and back.
 */
export function dpdPointOf(point: DeliveryPickupPoint): DpdPoint {
  return {
    code: point.id,
    type: 0,
    opening_hours: point.additional_data?.opening_hours ?? point.opening_hours ?? '',
    active: true,
    available_services: [],
    location_hint: point.additional_data?.location_hint ?? '',
    city: point.address_city,
    ...latLngOf(coordinatesOf(point)),
    street: point.address_street,
    house_number: point.address_house_number ?? '',
    zipcode: point.address_postcode,
    distance: point.distance ?? 0,
  };
}

/**
 * The code serves as both id and name, so `pointDataOf` shows the same id before and after the
 * conversion. The position turns into text, as this record holds it.
 */
export function pickupPointOf(point: DpdPoint): DeliveryPickupPoint {
  return {
    id: point.code,
    name: point.code,
    address_city: point.city,
    address_street: point.street,
    address_house_number: null,
    address_postcode: point.zipcode,
    address_country: '',
    latitude: String(point.lat),
    longitude: String(point.lng),
    opening_hours: null,
    additional_data: { opening_hours: point.opening_hours, location_hint: point.location_hint },
  };
}

/**
 * Fields are picked by name instead of spread, so nothing else of the seller's record gets into
 * the point.
 */
export function sellerInpostPoint(point: SellerTransportPoint): InpostPoint {
  const { id, description, latitude, longitude, post_code, payment_type, street, opening_hours } = point;
  const same = { id, description, latitude, longitude, post_code, payment_type, street, opening_hours };
  return { ...same, number: point.house_number, town: point.city, payment_available: Boolean(point.payment_available) };
}

/**
 * The position has to be stored as `lat` and `lng`, since `coordinatesOf` knows a DPD point by
 * them.
 */
export function sellerDpdPoint(point: SellerTransportPoint): DpdPoint {
  const { city, street, house_number, opening_hours } = point;
  const same = { city, street, house_number, opening_hours, ...latLngOf(point) };
  const renamed = { code: point.id, location_hint: point.description, zipcode: point.post_code };
  return { ...same, ...renamed, type: 0, active: true, available_services: [] };
}

/**
 * The description goes to `Location`, from where `pointDataOf` reads it back.
 */
export function sellerPickupPoint(point: SellerTransportPoint): DeliveryPickupPoint {
  return {
    id: point.id,
    name: point.name,
    address_country: '',
    address_city: point.city,
    address_street: point.street,
    address_house_number: point.house_number,
    address_postcode: point.post_code,
    latitude: String(point.latitude),
    longitude: String(point.longitude),
    opening_hours: point.opening_hours,
    additional_data: { District: point.city, Location: point.description },
  };
}
