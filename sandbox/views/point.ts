/*
 * Describes pickup places, from lockers and carriers' points to the retailer's stores, in the
 * shape that each reader expects. The carrier functions map the same point to different field
 * names and spellings. A store's record grows in layers: the plain store, its warehouse, the box
 * if it has one, and for a cart the stock of the cart's goods. Points a customer used before are
 * looked up again in the world, so their addresses are current.
 */
import { type Basket, linesOf, RETAILER } from '../model/cart/basket';
import { piecesAt } from '../model/catalogue/stock';
import { hasAllLines, qxBoxCodeOf } from '../model/delivery/transports';
import type { Customer, Place, Point, Store, World } from '../world';
import { storeRecord } from './store';

// Each carrier describes its points in its own words.

const CARD_PAYMENT = 'Płatność kartą w Paczkomacie';

export function lockerRecord({ code, address, description, latitude, longitude, hours, cash_on_delivery }: Point) {
  return {
    id: code,
    town: address.city,
    street: address.street,
    number: address.house,
    post_code: address.postcode,
    description,
    latitude,
    longitude,
    payment_type: cash_on_delivery ? CARD_PAYMENT : 'Brak obsługi płatności',
    payment_available: cash_on_delivery,
    opening_hours: hours,
  };
}

/**
 * The postcode loses its dash here: "02-001" becomes "02001".
 */
export function dpdRecord({ code, address, description, latitude, longitude, hours }: Point) {
  return {
    code,
    type: 1,
    opening_hours: hours,
    active: true,
    available_services: [],
    location_hint: description,
    city: address.city,
    street: address.street,
    house_number: address.house,
    zipcode: address.postcode.replace('-', ''),
    lat: latitude,
    lng: longitude,
  };
}

/** Of any other carrier; the cart keeps DPD's points like this too. */
export function pickupPointRecord({ code, kind, address, description, latitude, longitude, hours }: Point) {
  // Orlen's points shout the street without its prefix, so "ul. Polna" becomes "POLNA", and keep
  // the dash in the postcode. The others keep the street and lose the dash.
  const isOrlen = kind === 'orlen';
  return {
    id: code,
    name: code,
    address_city: address.city,
    address_street: isOrlen ? address.street.replace('ul. ', '').toUpperCase() : address.street,
    address_house_number: address.house,
    address_postcode: isOrlen ? address.postcode : address.postcode.replace('-', ''),
    address_country: 'PL',
    latitude: String(latitude),
    longitude: String(longitude),
    opening_hours: hours,
    additional_data: isOrlen
      ? { Location: description, District: address.city }
      : { location_hint: description, opening_hours: hours },
  };
}

/**
 * Starts from the locker's record and renames two members, so a change to that record shows up
 * here too.
 */
export function sellerPointRecord(point: Point) {
  const { town, number, ...same } = lockerRecord(point);
  return { ...same, name: point.code, city: town, house_number: number };
}

/** A store, or the QXBox that stands at it: a second entry with the same id. */
export function posRecord(store: Store, asQXBox: boolean, origin: string) {
  const { address } = store;
  // Boxes at stores with an even id stand indoors. These get a description and the store's opening
  // hours, while the outdoor ones have null for both.
  const isIndoor = store.id % 2 === 0;
  const record = {
    ...storeRecord(store),
    ...warehouseOf(store),
    code: `S${store.id}`,
    location_description: store.name.split(', ')[1],
  };
  // A store without a box never gets qx_box_data, whatever asQXBox says. That argument sets a flag
  // in the record and changes nothing else.
  if (!store.qx_box) return record;
  const box = {
    display_as_qxbox: asQXBox,
    qx_box_code: qxBoxCodeOf(store),
    description: isIndoor ? 'w sklepie, przy kasach' : null,
    photo: `${origin}/media/transports/qxbox-photo.svg`,
    qx_box_address: {
      ...qxBoxPlace(store),
      street: address.street,
      house_number: address.house,
      postcode: address.postcode,
      town: address.city,
      phone: '223001010',
    },
    qx_box_open_hours: isIndoor ? record.open_hours : null,
    qx_box_front_parameters: { indoor_parcel_locker: isIndoor },
  };
  return { ...record, qx_box_data: box };
}

/** Where the store keeps its goods, by which the platform counts stocks. */
export function warehouseOf({ id, address }: Store) {
  // Store 12 has the warehouse 5012, whose name starts with "M12".
  return { warehouse_id: 5000 + id, warehouse: `M${id} ${address.city}` };
}

/** The store as above, with what it has of the cart. */
export function posForCart(basket: Basket, store: Store, asQXBox: boolean) {
  // Lines of other sellers are left out, as the store's stock concerns the retailer's goods.
  const variants = linesOf(basket, RETAILER).map(({ offer }) => ({
    product_id: offer.product_id,
    stock: piecesAt(basket.world, offer, store.id),
  }));
  // Possible_exposition turns true as soon as one line has exactly one piece left in this store.
  return {
    ...posRecord(store, asQXBox, basket.viewer.origin),
    products_availability: hasAllLines(basket, store),
    possible_exposition: variants.some(({ stock }) => stock === 1),
    availability_variants: variants,
  };
}

export function rememberedPoints(world: World, customer: Customer | null, kind: 'store' | Point['kind'] | undefined) {
  // No customer, or one without remembered points, gives an empty list. Stores are keyed by number
  // and points by their code, so a store's code is converted first.
  return (customer?.pickup_points ?? []).flatMap(({ point: code, qx_box }) => {
    const place: Store | Point | undefined = kind === 'store' ? world.stores[Number(code)] : world.points[code];
    // Skips places that are gone from the world and points of another kind. Stores carry no kind
    // and pass once found.
    if (!place || ('kind' in place && place.kind !== kind)) return [];
    const { address, latitude: lat, longitude: lng } = place;
    // The name of the house number's field depends on the kind, and the computed key below puts it
    // in.
    const house = kind === 'store' || kind === 'inpost' ? 'house_nr' : 'house_no';
    return {
      pickup_point_id: code,
      integration_code: kind === 'store' ? (qx_box ? 'qx_box' : 'pos') : kind,
      details: {
        town: address.city,
        street: address.street.replace('ul. ', ''),
        [house]: address.house,
        post_code: address.postcode,
        lat,
        lng,
      },
      place_configuration: { display_as_qxbox: Boolean(qx_box), qxBoxCode: qx_box ? `QX${code}` : undefined },
    };
  });
}

/** Some steps from the store's door. */
function qxBoxPlace({ latitude, longitude }: Store): Place {
  // A little to the south and east, so the box and its store don't share one spot on a map: 52.23
  // and 21.01 become 52.2296 and 21.0112. Rounding to four places removes floating-point
  // remainders.
  return { latitude: Number((latitude - 0.0004).toFixed(4)), longitude: Number((longitude + 0.0012).toFixed(4)) };
}

/** The store with the id 1, which no customer visits: it stands for the retailer as a company. */
export function warehouseRecord({ sellers }: World) {
  // The company's details come from the retailer's entry among the sellers; the address is fixed
  // here.
  const { company, nip, email, phone } = sellers[RETAILER];
  const address = { street: 'Magazynowa', house_number: '1', postcode: '02-001', city: 'Warszawa' };
  return { id: 1, name: 'Magazyn centralny', company, nip, krs: '0000100200', email, phone, ...address };
}
