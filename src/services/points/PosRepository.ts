/*
 * Asks the platform for stores and parcel lockers by place, cart or town, and saves the point
 * chosen for a delivery. Most lists go through getList of the base class, which asks for one large
 * page, turns an object of points into an array and freezes it. Searches differ in the filter they
 * build, and the two flags of the cart searches are written by one helper. Saving a delivery's
 * point is repeated if its answer is lost.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { shopDate } from '@/services/common/shopTime';
import { PointsRepository } from './PointsRepository';
import type { Coordinates, InpostPoint, PointOfSale } from './contract/records';

type Stores = Promise<readonly PointOfSale[]>;
type Lockers = Promise<readonly InpostPoint[]>;

/** Kilometres that take in the whole country. */
export const EVERYWHERE = 1000;

const STORES = '/pos/list';
const STORES_FOR_CART = '/pos/list/search_nearest_by_cart';
const LOCKERS = '/transports/inpost';

/** Stores, parcel lockers and the geocoder. Every refusal fails, so that none passes for an empty list or a saved point. */
export class PosRepository extends PointsRepository {
  getPOS(): Stores {
    // The list is asked for with caching on, unlike the searches below, whose filters change with
    // the place.
    return this.getList(STORES, undefined, { cache: true }, ApiErrorType.CUSTOMER);
  }

  getPOSById(id: number | string): Promise<PointOfSale> {
    return this.get(`/pos/${pathSegment(id)}`, {}, ApiErrorType.CUSTOMER);
  }

  getPOSInRadius(latitude: number, longitude: number, distance: number): Stores {
    // The base class gets no distance here, so it writes the position as two text fields, and the
    // distance is added beside them.
    return this.getList(STORES, { ...this.around(latitude, longitude), distance: String(distance) });
  }

  getPOSByAddress(address: string, distance: number): Stores {
    return this.getList(STORES, { address, distance: String(distance) });
  }

  getPOSByTown(town: string): Stores {
    return this.get(`${STORES}/cart/town/${pathSegment(town)}`);
  }

  getPOSInCart(onlyOzg = false, visibleInCart = false): Stores {
    return this.getList(STORES_FOR_CART, { distance: EVERYWHERE, ...switches(onlyOzg, visibleInCart) });
  }

  getPOSInCartV2(onlyOzg = false, visibleInCart = false, transportId?: number | null, distance = '1000'): Stores {
    // With the defaults only the distance of '1000' has a value. A null transport becomes
    // undefined, so it doesn't go out as a null filter.
    const filter = { distance, ...switches(onlyOzg, visibleInCart), transport_id: transportId ?? undefined };
    return this.getList(`${STORES}/search_nearest`, filter, { version: 'v2' });
  }

  getPOSInLocationInCart(filter: { address: string; only_ozg?: 1 }, distance: number): Stores {
    return this.getList(STORES_FOR_CART, { ...filter, distance: String(distance) });
  }

  getProductsAvailabilityInPos(): Promise<unknown> {
    return this.get('/carts/pos/products-availability');
  }

  /** The date is written "2026-03-16"; without one it is today's in the shop. */
  checkIsFreeDay(transportTypeCode = 'pos', date = shopDate().toLocaleDateString('sv')) {
    const filter = { date, transport_type_code: transportTypeCode };
    return this.get<{ is_free_day: boolean }>({ url: '/freedays/check', query: { filter } }, {}, ApiErrorType.CART);
  }

  setPOS(id: number | string, qxBoxCode?: string): Promise<void> {
    // An empty box code becomes undefined and drops out of the JSON body.
    const body = { id: String(id), qxBoxCode: qxBoxCode || undefined };
    // The body is built once, outside the repeated call, so a second try names the same point.
    return repeatIfLost(() => this.post('/carts/deliveries/pos/statuses', body));
  }

  setPosSelected(id: number | string): Promise<void> {
    return this.post('/pos/selected', { id });
  }

  async uploadPosFile({ filename, resource, pos_id }: { filename: string; resource: string; pos_id: number }) {
    return (await this.gOndrelApiService.post('/pos/upload', { filename, resource, pos_id })).isOk;
  }

  getInpostPOS(): Lockers {
    return this.getList(LOCKERS);
  }

  async getInpostCities(): Promise<unknown> {
    // Keeps the answer in the shape it came in, where getList would make an array of it.
    return Object.freeze(await this.getWhole('/transports/points/paczkomat/cities'));
  }

  getInpostPoints(city: string): Lockers {
    return this.getList(LOCKERS, { city });
  }

  getPOSInpostInRadius(latitude: number, longitude: number, distance?: number): Lockers {
    // An explicit undefined overrides the large page of the base class, so without a distance the
    // number of lockers is left to the platform. With a distance of 15 the context is empty and
    // the large page stays. A distance of 0 counts as none.
    const context = distance ? {} : { paginationLimit: undefined };
    return this.getList(LOCKERS, this.around(latitude, longitude, distance), context);
  }

  getPOSInpostInLocation(address: string, distance: number): Lockers {
    return this.getList(LOCKERS, { address, distance: String(distance) });
  }

  setInpostPOS(id: string): Promise<void> {
    return repeatIfLost(() => this.post('/carts/deliveries/inpost/statuses', { id: String(id) }));
  }

  getLocation(text: string): Promise<Coordinates> {
    return this.get(`geocoder/localize/${pathSegment(text)}`);
  }
}

function switches(onlyOzg: boolean, visibleInCart: boolean) {
  // A switch that is off is undefined and not 0, so it sets no condition.
  return { only_ozg: onlyOzg ? 1 : undefined, visible_in_cart: visibleInCart ? 1 : undefined };
}
