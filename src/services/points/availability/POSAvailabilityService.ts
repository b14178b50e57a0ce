/*
 * Finds the stores that have a product and keeps them in a state for the screens. Both loads turn
 * a place into a request, choose a repository method by whether it has an address, and may put the
 * stores with the product first. They then pass through one private loader, which writes the
 * flags, the stores or an empty list. A reset cancels what is under way and clears the result, but
 * leaves the typed quantity and the modal as they are.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Points } from '../identifiers';
import type { NearbyStoresRequest, PointOfSale, SearchPlace } from '../contract/records';
import type { ProductPosRepository } from './ProductPosRepository';

/**
 * The product and the place are left out, so limits, which are spread last, can't replace them.
 */
type Limits = Omit<NearbyStoresRequest, 'productId' | 'address' | 'latitude' | 'longitude'>;

/** The stores in which a product can be had. No load fails: `state.isError` tells it from a search without stores. */
export class POSAvailabilityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Points.ProductPosRepository) readonly gProductPosRepository!: ProductPosRepository;

  @OfCustomer() @Serializable('Product:POSAvailabilityService.state') readonly state = {
    isLoading: false,
    isError: false,
    points: [] as readonly PointOfSale[],
    isAvailabilityModalVisible: false,
    /** How many pieces a store must have, as it was typed. */
    productStock: '1',
  };

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.state, flags));

  get quantity(): number | null {
    // Reads the leading digits, so '3 pcs' gives 3. An empty text gives NaN and '0' gives 0, and
    // both become null, which means no demand.
    return Number.parseInt(this.state.productStock, 10) || null;
  }

  /** With `sort` the stores that have the product come first. */
  loadPoints(productId: number, place: SearchPlace, limits: Limits = {}, sort = true): Promise<void> {
    return this.load('loadPoints', async () => {
      const stores = await this.checkAvailability({ productId, ...placeOf(place), ...limits });
      return sort ? firstThose(stores, (store) => store.products_availability) : stores;
    });
  }

  loadPointsWithTime(productId: number, place: SearchPlace, distance = 50, onlyAvailable?: boolean): Promise<void> {
    return this.load('loadPointsWithTime', async () => {
      const request = { productId, ...placeOf(place), distance, only_available: onlyAvailable };
      const stores = await this.checkAvailabilityWithTime(request);
      // With onlyAvailable the order of the answer is kept. Otherwise the first variant's stock
      // decides, and a store without variants counts as 0.
      return onlyAvailable ? stores : firstThose(stores, (store) => (store.availability_variants?.[0]?.stock ?? 0) > 0);
    });
  }

  checkAvailability(request: NearbyStoresRequest): Promise<PointOfSale[]> {
    const repository = this.gProductPosRepository;
    // Compared with undefined, so an empty address still searches by city and not by missing
    // coordinates.
    return request.address === undefined ? repository.getPosByCoordinates(request) : repository.getPosByCity(request);
  }

  checkAvailabilityWithTime(request: NearbyStoresRequest): Promise<PointOfSale[]> {
    const repository = this.gProductPosRepository;
    return request.address === undefined
      ? repository.getPosByCoordinates(request)
      : repository.getPosByCityName(request);
  }

  reset(): void {
    this.fRequests.cancel();
    Object.assign(this.state, { isError: false, points: [] });
  }

  setModalState(isVisible: boolean): void {
    this.state.isAvailabilityModalVisible = isVisible;
  }

  setProductStock(text: string): void {
    this.state.productStock = text;
  }

  private load(operation: string, search: () => Promise<PointOfSale[]>): Promise<void> {
    // Both loads share the key 'load', since they fill the same list. The array is frozen here, so
    // nobody may sort or extend it in place.
    return this.fRequests.load('load', search, (stores) => (this.state.points = Object.freeze(stores)), {
      tag: `Product:POSAvailabilityService.${operation}()`,
      message: 'Cannot load points',
      // The stores of an earlier search must not stay beside the error of this one.
      onError: () => (this.state.points = []),
    });
  }
}

function placeOf(place: SearchPlace): Partial<NearbyStoresRequest> {
  // Only the two coordinates are taken over, so nothing else that the place carries gets into the
  // request.
  return typeof place === 'string' ? { address: place } : { latitude: place.latitude, longitude: place.longitude };
}

function firstThose(stores: PointOfSale[], isFirst: (store: PointOfSale) => unknown): PointOfSale[] {
  // Keeps the order within both groups: if only B and C of A, B, C have the product, the result is
  // B, C, A. The test runs twice for a store, so it must not change anything.
  return [...stores.filter(isFirst), ...stores.filter((store) => !isFirst(store))];
}
