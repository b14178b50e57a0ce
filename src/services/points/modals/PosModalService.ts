import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import type { RememberedPickupPoint } from '@/services/delivery/contract/records';
import { TransportCode, TransportTypeCode } from '@/services/delivery/contract/transportCodes';
import type { TransportService } from '@/services/delivery/TransportService';
import { Points } from '../identifiers';
import { coordinatesOf, idOf, isQXBox, isSamePoint, latLngOf } from '../pointShapes';
import type { Coordinates, LatLng, PointOfSale, RememberedPointHint } from '../contract/records';
import type { PosService } from '../stores/PosService';
import { PointModalState } from './PointModalState';
import { storeHints } from './rememberedHints';

type Stores = readonly PointOfSale[];

export interface StoreSearch {
  hasLocation: boolean;
  location?: Coordinates;
}

/** Kilometres within which stores are listed around a place, and around the device. */
export const StoreRadius = { PLACE: 7, DEVICE: 50 } as const;

/** The modal in which a store or its QXBox is chosen: the map has all that can take the cart, the list the near ones. */
export class PosModalService extends PointModalState<PointOfSale> {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Delivery.MarketplaceTransportService) readonly gMarketplaceTransportService!: MarketplaceTransportService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Points.PosService) readonly gExtPosService!: PosService;

  /** Kept here, since the store finder fills the store service's list with stores of its own. */
  @Reactive() private fStoresForCart: Stores = [];

  get allPoints(): Stores {
    return this.fStoresForCart.length > 0 ? this.fStoresForCart : this.gExtPosService.state.points;
  }

  /** Whether the map's stores were loaded for the cart as it is. */
  get hasStoresForCart(): boolean {
    return this.fStoresForCart.length > 0;
  }

  /** The near stores, or else all. The near ones are asked for without the one-hour filter, so it is applied here. */
  get points(): Stores {
    const isOnMap = (store: PointOfSale) => this.fStoresForCart.some((other) => isSamePoint(other, store));
    const { listPoints } = this.gExtPosService.state;
    const near = this.isOzg ? listPoints.filter(isOnMap) : listPoints;
    return near.length > 0 ? near : this.fStoresForCart;
  }

  get rememberedPoints(): RememberedPickupPoint[] {
    return this.gTransportService.state.rememberedPickupPoints;
  }

  get mappedRememberedPoints(): RememberedPointHint[] {
    return storeHints(this.rememberedPoints);
  }

  get transportCode(): string | null {
    return this.gMarketplaceTransportService.transportCode;
  }

  get isOzg(): boolean {
    return this.transportCode === TransportCode.PICK_UP_IN_STORE_1H;
  }

  get isBusy(): boolean {
    return this.gExtPosService.state.isBusy;
  }

  /** Of the own cart. */
  get selectedPointInCart(): PointOfSale | null {
    return this.gExtPosService.selectedPoint;
  }

  get accountAddress() {
    return this.gMarketplaceTransportService.legacyCart?._embedded?.accountAddress ?? null;
  }

  getAccountPostcode(): string | null {
    return this.accountAddress?.postcode || null;
  }

  override show(): void {
    const saved = this.selectedPointInCart;
    this.setSelectedPoint(saved);
    if (saved) this.setSearchModelFrom(saved);
    else this.setSelectedSearchModel(this.getAccountPostcode() ?? '');
    super.show();
  }

  setSearchModelFrom({ postcode, city }: PointOfSale): void {
    this.setSelectedSearchModel(`${postcode} ${city}`);
  }

  /** Asks only while none are held. */
  async loadRememberedHints(): Promise<void> {
    if (this.rememberedPoints.length > 0 || !this.transportCode) return;
    await this.gTransportService.loadRememberedPickupPoints({ type: TransportTypeCode.POS, useVersionV2: true });
  }

  /** An address that the platform can't place leaves the stores that the map has. A failure reaches the caller. */
  async loadAndPreserveAllPoints(address: string, onlyOzg = this.isOzg): Promise<void> {
    await this.gExtPosService.loadAllPointsInCart(address, onlyOzg);
    const { points } = this.gExtPosService.state;
    if (points.length > 0) this.fStoresForCart = points;
  }

  async applyListDistanceFilter({ lat, lng }: LatLng, distance: number = StoreRadius.PLACE): Promise<void> {
    await this.gExtPosService.listAround({ latitude: lat, longitude: lng }, distance);
  }

  async handleMapViewChange(): Promise<void> {
    const postcode = this.getAccountPostcode();
    if (postcode) await this.loadAndPreserveAllPoints(postcode);
  }

  /** Loads the map's stores for the typed place, and finds where that is. */
  async loadPointsWithLocation(text: string): Promise<StoreSearch> {
    if (!text.trim()) return { hasLocation: false };
    const [location] = await Promise.all([
      this.findLocationCoords(text.toLowerCase()),
      this.loadAndPreserveAllPoints(text),
    ]);
    return location ? { hasLocation: true, location } : { hasLocation: false };
  }

  /** Finds the place that the text names, and lists the stores around it. */
  async loadPoints(text: string): Promise<StoreSearch> {
    const search = await this.loadPointsWithLocation(text);
    if (search.location) await this.applyListDistanceFilter(latLngOf(search.location));
    return search;
  }

  findLocationCoords(text: string): Promise<Coordinates | null> {
    return this.gExtPosService.findLocationCoords(text);
  }

  /** Lists the stores around the device and answers the nearest that the modal offers. Fails when there is none. */
  async handleGeolocate(): Promise<PointOfSale> {
    const near = await this.gExtPosService.findNearest(StoreRadius.DEVICE);
    const first = near.find((store) => this.points.some((offered) => isSamePoint(offered, store)));
    if (!first) throw new Error('No store near the device can take the cart');
    return first;
  }

  /** Finds the store nearest to the customer, and writes it into the search field. Never fails. */
  async findNearest(): Promise<{ success: boolean; firstPoint?: PointOfSale }> {
    const firstPoint = await this.handleGeolocate().catch(() => null);
    if (!firstPoint) return { success: false };
    this.setSearchModelFrom(firstPoint);
    return { success: true, firstPoint };
  }

  /** Lists the stores around the remembered one and answers it, or its QXBox. Fails when it can't take the cart. */
  async handleRememberedPointSelect(remembered: Pick<RememberedPointHint, 'id' | 'qx_box_data'>): Promise<PointOfSale> {
    const entries = this.allPoints.filter(({ id }) => id === remembered.id);
    const wasQXBox = Boolean(remembered.qx_box_data?.display_as_qxbox);
    const store = entries.find((entry) => isQXBox(entry) === wasQXBox) ?? entries[0];
    if (!store) {
      const error = new Error('No pos to select found');
      const tag = 'MarketplacePosModalService::handleRememberedPointSelect';
      this.gLogger.error(tag, 'Error selecting remembered point', error);
      throw error;
    }
    await this.applyListDistanceFilter(latLngOf(coordinatesOf(store)));
    return store;
  }

  /** Whether the cart that the modal is open for has the point already. */
  isSaved(point: PointOfSale): boolean {
    const transports = this.gMarketplaceTransportService;
    const { cartIndex } = transports.activePickupContext;
    if (cartIndex) return transports.getSelectedPointFromCart(cartIndex)?.id === idOf(point);
    return isSamePoint(transports.getSavedPoints(null).store, point);
  }

  /** Saves into the cart that the modal is open for. A refusal reaches the caller. */
  setPoint(point: PointOfSale, pointId = idOf(point)): Promise<void> {
    const transports = this.gMarketplaceTransportService;
    const { cartIndex } = transports.activePickupContext;
    if (cartIndex) return transports.setSellerPoint(cartIndex, pointId);
    return transports.save(
      () => this.gExtPosService.setPoint(point),
      () => this.isSaved(point),
    );
  }

  /** Saves, and closes only then. */
  async handlePointSelect(point: PointOfSale, pointId?: string): Promise<void> {
    await this.setPoint(point, pointId);
    this.hide();
  }

  clearPoints(): void {
    this.gExtPosService.clearPoints();
    this.fStoresForCart = [];
  }

  handleClear(): void {
    this.clearPoints();
  }

  @OnCheckoutEnd()
  resetState(): void {
    this.hide();
    this.fStoresForCart = [];
  }
}
