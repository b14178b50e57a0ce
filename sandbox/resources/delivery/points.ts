/*
 * Answers where an order can be collected and which towns, postcodes and streets exist. The map
 * routes choose a set of places and a way to turn a place into records, then leave filtering,
 * distances and paging to one shared search. Routes that choose a store or a point change the
 * basket of the call and then touch it. The postcode routes work mostly on the fixed table of
 * towns.
 */
import { type Call, fail, found, type Routes } from '../../http';
import { basketOf, RETAILER } from '../../model/cart/basket';
import { touch } from '../../model/cart/cart';
import { isDeliveryDay } from '../../model/delivery/delivery';
import { kilometresBetween, locate } from '../../model/delivery/places';
import { placesOf, TOWNS } from '../../model/delivery/postcodes';
import { fold } from '../../model/text';
import {
  choosePoint,
  chooseStore,
  isTooLargeForQXBox,
  offersQXBoxes,
  storesFor,
} from '../../model/delivery/transports';
import { TRANSPORTS } from '../../model/delivery/transportTable';
import { seedPoints, STREETS } from '../../seed/places';
import { flag, number, optional, text, whole } from '../../shapes';
import {
  dpdRecord,
  lockerRecord,
  pickupPointRecord,
  posForCart,
  posRecord,
  rememberedPoints,
  warehouseRecord,
} from '../../views/point';
import type { Address, Place, Point } from '../../world';

/** Kilometres around a position when a request names none. */
const AROUND = 15;

/** Stores, lockers and the other carriers' points, and how a typed place or a position finds them. */
export function points({ get, post, put }: Routes): void {
  get('pos/list', (call) =>
    search(call, Object.values(call.world.stores), (store) => [posRecord(store, false, call.viewer.origin)]),
  );
  get('pos/list/:search{search_nearest_by_cart|search_nearest}', (call) => storesForCart(call));
  get('pos/list/cart/town/:town', (call) =>
    storesForCart(call).filter(({ city }) => fold(city) === fold(call.params.town)),
  );
  get('carts/pos/products-availability', (call) => storesForCart(call));
  get('pos/1', ({ world }) => warehouseRecord(world));
  get('pos/:id{\\d+}', ({ world, params, viewer }) => posRecord(found(world.stores, params.id), false, viewer.origin));
  get('freedays/check', (call) => ({
    is_free_day: !isDeliveryDay(Date.parse(`${call.filter({ date: text }).date}T11:00:00Z`) || fail(400, 'No date')),
  }));
  post('carts/deliveries/pos/statuses', (call) => {
    const basket = basketOf(call);
    const { id, qxBoxCode } = call.body({ id: number, qxBoxCode: optional(text) });
    chooseStore(basket, id, qxBoxCode);
    touch(basket);
  });

  get('transports/inpost', (call) => search(call, pointsOf(call, 'inpost'), (point) => [lockerRecord(point)]));
  get('transports/points/dpd_pudo', (call) => {
    // Any other partner, or none, selects the carrier's own points.
    const kind = call.filter({ partner: optional(text) }).partner === 'Żabka' ? 'zabka' : 'dpd';
    return search(call, pointsOf(call, kind), (point) => [dpdRecord(point)]);
  });
  get('transports/points/orlen_pickup_point', (call) =>
    search(call, pointsOf(call, 'orlen'), (point) => [pickupPointRecord(point)]),
  );
  get('transports/points/:type/cities', (call) => ({
    cities: [...new Set(pointsOf(call, pickupOf(call.params.type)).map(({ address }) => address.city))],
  }));
  post('carts/deliveries/:carrier{inpost|dpd|points}/statuses', (call) => {
    const basket = basketOf(call);
    const point = choosePoint(basket, RETAILER, call.body({ id: text }).id);
    touch(basket);
    return point.kind === 'inpost' ? lockerRecord(point) : pickupPointRecord(point);
  });

  get('remembered-pickup-points/customer-remembered-pickup-points', (call) => {
    const points = rememberedPoints(call.world, call.customer, pickupOf(call.filter({ type: optional(text) }).type));
    const fitsBoxes = !isTooLargeForQXBox(basketOf(call));
    // Points shown as a QXBox are dropped when the basket is too large for one; the others stay
    // whatever its size.
    return { points: points.filter(({ place_configuration: place }) => fitsBoxes || !place.display_as_qxbox) };
  });

  /** For trying a map with as many lockers as a country has. */
  put('/_sandbox/lockers', (call) => {
    const lockers = seedPoints(call.body({ count: whole(0, 50_000) }).count, ['inpost']);
    const others = Object.values(call.world.points).filter(({ kind }) => kind !== 'inpost');
    // Only the lockers are replaced. They come last, so a new locker would win over another
    // carrier's point with the same code; a count of 0 removes all lockers.
    call.world.points = Object.fromEntries([...others, ...lockers].map((point) => [point.code, point]));
  });

  get('geocoder/localize/:text', ({ world, params }) => {
    const { latitude, longitude } = locate(world, params.text) ?? fail(404, 'There is no such place');
    return { latitude, longitude };
  });
}

/** The dictionaries of towns and postcodes, beside the towns of a postcode that forms ask for. */
export function postcodes({ get }: Routes): void {
  // Both sides are folded before they are compared, so differences that fold removes do not
  // matter. An empty phrase is a prefix of every name and returns all towns.
  const beginningWith = (typed: string) => TOWNS.filter(({ name }) => fold(name).startsWith(fold(typed.trim())));
  const record = ({ postcode, name }: (typeof TOWNS)[number]) => ({ code: postcode, city: name });

  get('postcode/pl/city-names', (call) =>
    beginningWith(call.filter({ city: text }).city).map(({ name, province }) => ({
      name,
      district: province,
      display_name: `${name}, ${province}`,
    })),
  );
  get('postcode/pl/suggestions', (call) => beginningWith(call.filter({ phrase: text }).phrase).map(record));
  get('postcode/pl/streets', (call) =>
    placesOf(call.filter({ postcode: text }).postcode).length > 0 ? STREETS.map((name) => ({ name })) : [],
  );
  get('postcode/get_cities_with_postcode/:city', ({ params }) => beginningWith(params.city).map(record));
  get('postcode/get_province/:postcode', ({ params }) =>
    TOWNS.filter(({ name }) => name === placesOf(params.postcode)[0]).map(({ province }) => ({ name: province })),
  );
  get('postcode/poland', (call) => {
    const { postcode } = call.filter({ postcode: optional(text) });
    // The beginning of a postcode is enough here. Without one, the towns come from the addresses
    // of pickup points, so a town can appear once for each of its points.
    if (postcode) return TOWNS.filter((town) => town.postcode.startsWith(postcode)).map(record);
    return search(call, Object.values(call.world.points), ({ address }) => [
      { code: address.postcode, city: address.city },
    ]);
  });
}

/** Guests and empty carts get all stores; a cart whose transport has QXBoxes gets these too. */
function storesForCart(call: Call) {
  const basket = basketOf(call);
  const hasQXBoxes = offersQXBoxes(basket);
  // A store with a QXBox yields two records, the store and then its box, if the basket's transport
  // offers boxes. Three stores, one of them with a box, then give four records.
  return search(call, storesFor(basket, call.filter({ only_ozg: optional(flag) }).only_ozg), (store) =>
    (store.qx_box && hasQXBoxes ? [false, true] : [false]).map((asQXBox) => posForCart(basket, store, asQXBox)),
  );
}

function pickupOf(type: string | undefined) {
  // An unknown or missing type gives undefined, and pointsOf then finds nothing rather than
  // failing.
  return TRANSPORTS.find((transport) => transport.type === type)?.pickup;
}

function pointsOf({ world }: Call, kind: Point['kind'] | 'store' | undefined): Point[] {
  return Object.values(world.points).filter((point) => point.kind === kind);
}

/** Around an address or a position, the nearest first; else those of a city, or all. An unknown place has none. */
function search<P extends Place & { address: Address }, R extends object>(
  call: Call,
  places: P[],
  records: (place: P) => R[],
): R[] {
  const [someText, someNumber] = [optional(text), optional(number)];
  const { address, city, latitude, longitude, distance } = call.filter({
    address: someText,
    city: someText,
    latitude: someNumber,
    longitude: someNumber,
    distance: someNumber,
  });
  // An address takes precedence over a position. The position is joined into text such as
  // "52.2,21" so that locate handles both forms.
  const wanted = address ?? (latitude === undefined ? undefined : `${latitude},${longitude}`);
  // An empty address counts as none, so the city filter applies. Records on this path carry no
  // distance.
  if (!wanted) return call.page(places.filter((it) => !city || fold(it.address.city) === fold(city)).flatMap(records));

  const from = locate(call.world, wanted);
  // A place that cannot be located leaves the list empty instead of falling back to all places.
  // The limit is inclusive, and a requested distance of 0 is kept, since only a missing one is
  // replaced by the default.
  const near = (from ? places.map((place) => ({ place, away: kilometresBetween(from, place) })) : [])
    .filter(({ away }) => away <= (distance ?? AROUND))
    .sort((a, b) => a.away - b.away);
  return call.page(
    near.flatMap(({ place, away }) => records(place).map((it) => ({ ...it, distance: Math.round(away * 100) / 100 }))),
  );
}
