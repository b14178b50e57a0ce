import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { getDevicePosition } from '@/services/common/lookups/getDevicePosition';
import type { AdServerService } from '@/services/content/AdServerService';
import { Content } from '@/services/content/identifiers';
import type { AdServerEntry } from '@/services/content/records';
import { Delivery } from '@/services/delivery/identifiers';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import { isOneHourPickup, PosListContext } from '@/services/delivery/contract/transportCodes';
import type { TransportService } from '@/services/delivery/TransportService';
import { Points } from '../identifiers';
import { addressOf, coordinatesOf, isQXBox, isSamePoint } from '../pointShapes';
import { PointsService } from '../PointsService';
import { EVERYWHERE, type PosRepository } from '../PosRepository';
import type { Coordinates, OpeningHoursRow, PointOfSale, WeekHours } from '../contract/records';
import { isTooLateToday, openingRows } from './openingHours';

type Stores = readonly PointOfSale[];

const defaults = () => ({
  isLoading: false,
  isBusy: false,
  /** The stores of a map. */
  points: [] as Stores,
  /** The stores of a list: those near the searched place. */
  listPoints: [] as Stores,
  nearest: [] as Stores,
  selectedPoint: null as PointOfSale | null,
  /** Stands at the chosen store. The lists above are of wherever the customer looks. */
  storeQXBox: null as PointOfSale | null,
  /** Saved, or loaded by its id, last. */
  selectedPos: null as PointOfSale | null,
  /** The last save was refused. */
  setPosError: false,
  /** The store of a one-hour pickup hands out nothing more today. */
  isShopClosed: false,
  topCarouselBanners: [] as AdServerEntry[],
  topSingleBanner: [] as AdServerEntry[],
});

/** The retailer's stores and their QXBoxes as places to pick up from, and the own cart's choice among them. */
export class PosService extends PointsService {
  @inject(Korvo.TranslationService) readonly gTranslations!: TranslationService;
  @inject(Content.AdServerService) readonly gAdserverService!: AdServerService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Points.PosRepository) readonly gPosRepository!: PosRepository;

  @Serializable('Checkout.PosService.state') state = defaults();

  /** A QXBox counts only while the transport has QXBoxes. */
  get selectedPoint(): PointOfSale | null {
    const point = this.state.selectedPoint ?? this.deliveryPos;
    return isQXBox(point) && !this.checkIfPointIsProperQXBox(point) ? null : point;
  }

  get deliveryPos(): PointOfSale | null {
    return this.cart.deliveryPos ?? null;
  }

  checkIfPointIsProperQXBox(point: PointOfSale | null = this.deliveryPos): boolean {
    return isQXBox(point) && this.gTransportService.isQXBoxesTransport;
  }

  setPointToState(point: PointOfSale | null): void {
    this.state.selectedPoint = point;
  }

  /** Saves the store in the own cart. A refusal reaches the caller, and the selection stays. */
  async setPoint(point: PointOfSale): Promise<void> {
    const request = () =>
      this.gPosRepository.setPOS(point.id, isQXBox(point) ? point.qx_box_data?.qx_box_code : undefined);
    const keep = () => Object.assign(this.state, { selectedPos: point, selectedPoint: point, setPosError: false });
    try {
      await this.fBusy.during(() => this.latest(this.fSaves, request, keep));
    } catch (error) {
      this.state.setPosError = true;
      throw error;
    }
  }

  clearSelectedPoint(): void {
    Object.assign(this.state, { selectedPoint: null, selectedPos: null });
  }

  /** The stores for a map, unless it has some. */
  async loadPoints(context: string | null = null, onlyOzg = false, force = false): Promise<void> {
    if (this.state.points.length > 0 && !force) return;
    try {
      await this.loadMapStores(() =>
        context === PosListContext.CART ? this.gPosRepository.getPOSInCart(onlyOzg) : this.gPosRepository.getPOS(),
      );
    } catch (error) {
      this.state.points = [];
      this.gLogger.warn('PosService.loadPoints', 'Cannot load points', error);
    }
  }

  /** All stores for a map, the nearest to the address first. A failure reaches the caller. */
  loadAllPoints(address?: string): Promise<void> {
    return this.loadMapStores(() =>
      address ? this.gPosRepository.getPOSByAddress(address, EVERYWHERE) : this.gPosRepository.getPOS(),
    );
  }

  /** Loads the stores that can take the cart. */
  loadAllPointsInCart(address: string, onlyOzg = false): Promise<void> {
    return this.loadMapStores(() => this.searchForCart(address, EVERYWHERE, onlyOzg));
  }

  /** The stores for a list. With `reselect`, for those around the chosen store, its record is renewed. */
  async findInLocation(address: string, distance: number, onlyOzg = false, reselect = false): Promise<Stores> {
    const keep = (stores: Stores) => {
      this.state.listPoints = stores;
      const fresher = reselect && stores.find((point) => isSamePoint(point, this.state.selectedPoint));
      if (fresher) this.state.selectedPoint = fresher;
      if (reselect) this.state.storeQXBox = stores.find((point) => this.isQXBoxAtSelected(point)) ?? null;
    };
    const search = () => this.latest(this.fNearLoads, () => this.searchForCart(address, distance, onlyOzg), keep);
    return (await this.attempt(search, 'PosService cannot get points in location ')) ?? [];
  }

  /** Loads the stores around a place. A failure reaches the caller, who has to tell it from a place without stores. */
  async listAround(place: Coordinates, distance: number): Promise<void> {
    const search = () => this.findInLocationNearest(distance, place);
    await this.latest(this.fNearLoads, search, (stores) => (this.state.listPoints = stores));
  }

  /** The stores around the device, for a list. Fails when there is none, or no position. */
  async findNearest(distance: number): Promise<Stores> {
    const search = async () => {
      const stores = await this.findInLocationNearest(distance, null, false);
      if (stores.length === 0) throw new Error('No pick up points found near your location');
      return stores;
    };
    const keep = (stores: Stores) => (this.state.listPoints = stores);
    try {
      return await this.fLoading.during(() => this.latest(this.fNearLoads, search, keep));
    } catch (error) {
      this.gLogger.warn('PosAvailabilityForm::handleClickGeolocate', 'Cannot get geolocation', error);
      throw error;
    }
  }

  /** Around the position, or else the device. A failure reaches the caller. */
  findInLocationNearest(distance: number, position: Coordinates | null = null, markBusy = true): Promise<Stores> {
    const search = async () => this.searchForCart(addressOf(position ?? (await getDevicePosition())), distance);
    return markBusy ? this.fBusy.during(search) : search();
  }

  async findInRadius(centre: Coordinates, distance: number, limit?: number, filter?: (store: PointOfSale) => boolean) {
    const search = () => this.gPosRepository.getPOSInRadius(centre.latitude, centre.longitude, distance);
    const stores = await this.attempt(search, 'PosService cannot get points in radius ');
    if (!stores) return [];
    this.state.nearest = (filter ? stores.filter(filter) : stores).slice(0, limit);
    return this.state.nearest;
  }

  async findByTown(town: string): Promise<Stores> {
    const search = () => this.gPosRepository.getPOSByTown(town);
    return (await this.attempt(search, 'PosService:findByTown', 'Cannot get POS by town')) ?? [];
  }

  async findByAddress(address: string, distance: number): Promise<Stores> {
    const search = () => this.gPosRepository.getPOSByAddress(address, distance);
    return (await this.attempt(search, 'PosService cannot get points by address ')) ?? [];
  }

  /** Null for a place that can't be found. */
  async findLocationCoords(text: string): Promise<Coordinates | null> {
    if (!text.trim()) return null;
    try {
      return await this.gPosRepository.getLocation(text);
    } catch (error) {
      this.gLogger.warn('PosService.findLocationCoords', 'Cannot load location coords', error);
      return null;
    }
  }

  async getPosById(id: number): Promise<PointOfSale | null> {
    const request = () => this.gPosRepository.getPOSById(id);
    const store = await this.attempt(request, 'PosService:getPosById', `Cannot get POS with id: ${id}`);
    if (store) this.state.selectedPos = store;
    return store;
  }

  getProductsAvailability(): Promise<unknown> {
    const request = () => this.gPosRepository.getProductsAvailabilityInPos();
    return this.attempt(request, 'PosService:getProductsAvailability', 'Cannot load products in pos availability');
  }

  async loadTopBanners(storeId: number): Promise<void> {
    const bannersIn = async (zone: string) =>
      this.getPosBanner(await this.gAdserverService.getAdserverList({ place: 'pos', zone }), storeId);
    try {
      const [topCarouselBanners, topSingleBanner] = await Promise.all(['carousel', 'boxAside'].map(bannersIn));
      Object.assign(this.state, { topCarouselBanners, topSingleBanner });
    } catch (error) {
      this.gLogger.warn('PosService.loadTopBanners', 'Cannot load pos banners', error);
    }
  }

  getPosBanner(banners: AdServerEntry[], storeId: number): AdServerEntry[] {
    return banners.filter(({ pos_ids }) => pos_ids?.includes(storeId));
  }

  formatHours(week: WeekHours | null | undefined, prefix = 'Checkout.pos.modal.map.popup.day.'): OpeningHoursRow[] {
    return openingRows(week, prefix, this.gTranslations.translate(`${prefix}closed`));
  }

  pointCoords(point: PointOfSale): Coordinates {
    return coordinatesOf(point);
  }

  isOzg(transportCode: string | null | undefined): boolean {
    return isOneHourPickup(transportCode);
  }

  isShopClosed(week: WeekHours): boolean {
    return isTooLateToday(week);
  }

  async checkIfShopIsClosed(): Promise<void> {
    const week = this.selectedPoint?.open_hours;
    this.changeShopAvailabilityStatus(week ? this.isShopClosed(week) || (await this.isFreeDay()) : false);
  }

  changeShopAvailabilityStatus(isClosed: boolean): void {
    this.state.isShopClosed = isClosed;
  }

  clearPoints(): void {
    this.cancelLoads();
    Object.assign(this.state, { points: [], listPoints: [] });
  }

  @OnCheckoutEnd()
  resetState(): void {
    this.cancelLoads();
    this.fSaves.cancel();
    this.state = defaults();
  }

  private isQXBoxAtSelected(point: PointOfSale): boolean {
    return isQXBox(point) && point.id === this.selectedPoint?.id;
  }

  private searchForCart(address: string, distance: number, onlyOzg = false): Promise<Stores> {
    return this.gPosRepository.getPOSInLocationInCart({ address, only_ozg: onlyOzg ? 1 : undefined }, distance);
  }

  /** A store without a position can't stand on a map. */
  private async loadMapStores(request: () => Promise<Stores>): Promise<void> {
    const keep = (stores: Stores) =>
      (this.state.points = Object.freeze(stores.filter(({ latitude, longitude }) => latitude && longitude)));
    await this.fLoading.during(() => this.latest(this.fAllLoads, request, keep));
  }

  private async isFreeDay(): Promise<boolean> {
    try {
      return (await this.fLoading.during(() => this.gPosRepository.checkIsFreeDay())).is_free_day;
    } catch (error) {
      this.gLogger.warn('ExtPosService.loadPoints', 'Cannot get free day info', error);
      return false;
    }
  }

  /** Null, and a line in the log, for a request that fails. */
  private async attempt<T>(request: () => Promise<T>, tag: string, ...message: string[]): Promise<T | null> {
    try {
      return await this.fBusy.during(request);
    } catch (error) {
      this.gLogger.error(tag, ...message, error);
      return null;
    }
  }
}
