/*
 * Keeps one record for each transport code, with its two lists of points and the chosen point, and
 * saves a choice to the cart. Which record counts is decided by selectedMethodCode; reads go
 * through recordOf, and changes go through write, which puts a new record in place of the old.
 * Full loads and loads around a place are guarded apart, so both lists can be filled side by side.
 * After a save, PickupPointSetEvent tells the rest of the shop.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { Latest } from '@/framework/utils/requests/Latest';
import { PickupPointSetEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { getDevicePosition } from '@/services/common/lookups/getDevicePosition';
import { TransportGroupChangedEvent } from '@/services/delivery/contract/events';
import { Delivery } from '@/services/delivery/identifiers';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import type { TransportService } from '@/services/delivery/TransportService';
import { Points } from '../identifiers';
import { nearestTo } from '../pointShapes';
import { AROUND_DEVICE, PointsService } from '../PointsService';
import type { DeliveryPickupPoint } from '../contract/records';
import type { DeliveryRepository } from './DeliveryRepository';

interface DeliveryRecord {
  methodCode: string;
  /** Around the place that the map shows. */
  points: readonly DeliveryPickupPoint[];
  allPoints: readonly DeliveryPickupPoint[];
  selectedPoint: DeliveryPickupPoint | null;
}

/**
 * A function, so that each reset starts from a new object and a new deliveries array.
 */
const defaults = () => ({
  isLoading: false,
  isBusy: false,
  deliveries: [] as DeliveryRecord[],
  /** The transport code that a pickup modal is open for. */
  activePickupContext: null as string | null,
});

/** The points of the other carriers, kept apart by transport, and the own cart's choice among them. */
export class DeliveryService extends PointsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Points.DeliveryRepository) readonly gDeliveryRepository!: DeliveryRepository;

  @Serializable('Marketplace.DeliveryService.state') state = defaults();

  get isMarketPlaceActive(): boolean {
    return this.gMarketPlaceCartService.isMarketPlaceActive;
  }

  /**
   * An open pickup modal comes before the chosen transport, and that before the cart's. With a
   * modal open for one carrier while the cart holds another, loads and choices go to the modal's
   * carrier.
   */
  get selectedMethodCode(): string | null {
    return (
      this.state.activePickupContext ??
      this.gTransportService.selectedMethodCode ??
      this.cart.transport?.type.code ??
      null
    );
  }

  get currentDeliveryState(): DeliveryRecord {
    return this.recordOf(this.selectedMethodCode ?? '');
  }

  get points(): readonly DeliveryPickupPoint[] {
    return this.currentDeliveryState.points;
  }

  /**
   * With the marketplace active the cart's point wins and the record only fills the gap. Otherwise
   * the record alone counts.
   */
  get selectedPoint(): DeliveryPickupPoint | null {
    return (this.isMarketPlaceActive ? this.pointInCart : null) ?? this.currentDeliveryState.selectedPoint;
  }

  /**
   * True when a choice is kept here but the marketplace's legacy cart has no point, which is the
   * case that setPointFromState can settle.
   */
  get shouldSetPointFromState(): boolean {
    return this.currentDeliveryState.selectedPoint !== null && !this.pointInCart;
  }

  /** A failure reaches the caller. */
  loadPoints(): Promise<void> {
    return this.load('loadPoints', this.fAllLoads, 'allPoints');
  }

  /** The place is written "52.2, 21.0". A failure reaches the caller. */
  loadPointsForLocation(location: string, radius: number): Promise<void> {
    return this.load('loadPointsForLocation', this.fNearLoads, 'points', location, radius);
  }

  /**
   * Searches allPoints, which loadPoints fills. The load around the device goes into points, for
   * the map. Null also stands for a failure unless rethrow is set.
   */
  async findNearest(rethrow = false, loadAround = false): Promise<DeliveryPickupPoint | null> {
    // Taken before the wait for the device and asked after it: if it no longer holds, the load
    // around the device is skipped.
    const isWanted = this.fNearLoads.current();
    try {
      const device = await getDevicePosition();
      if (loadAround && isWanted())
        await this.loadPointsForLocation(`${device.latitude}, ${device.longitude}`, AROUND_DEVICE);
      return nearestTo(device, this.currentDeliveryState.allPoints);
    } catch (error) {
      if (rethrow) throw error;
      return null;
    }
  }

  /** A refusal reaches the caller; the cart keeps the point that it had. */
  async setPoint({ id }: DeliveryPickupPoint): Promise<void> {
    const request = () => this.gDeliveryRepository.setDeliveryPoint(id);
    try {
      // The record keeps the point as the answer gives it, not the one that was passed in.
      await this.fBusy.during(() => this.latest(this.fSaves, request, (saved) => this.setSelectedPoint(saved)));
    } catch (error) {
      this.gLogger.error('DeliveryService:setPoint', 'Cannot set point', error);
      // Without a point in the record, shouldSetPointFromState is false, so a refused choice isn't
      // offered for saving again.
      this.clearSelectedPoint();
      throw error;
    }
    // Not reached after a refusal, since the catch throws.
    this.gEvents.publish(PickupPointSetEvent);
  }

  async setPointFromState(): Promise<void> {
    const { selectedPoint } = this.currentDeliveryState;
    if (selectedPoint) await this.setPoint(selectedPoint);
  }

  setSelectedPoint(selectedPoint: DeliveryPickupPoint | null): void {
    this.write(this.selectedMethodCode, { selectedPoint });
  }

  clearSelectedPoint(): void {
    this.setSelectedPoint(null);
  }

  /** Takes the cart's point only when it is this transport's. */
  setSelectedPointFromCart(): void {
    // A matching transport without a point clears the record's choice. When neither side has a
    // code, undefined and null differ and nothing is written.
    const { transport, deliveryPickupPoint = null } = this.cart;
    if (transport?.type.code === this.selectedMethodCode) this.setSelectedPoint(deliveryPickupPoint);
  }

  /**
   * Unlike setSelectedPointFromCart, this reads the legacy cart and compares no transport. An
   * empty cart clears the choice.
   */
  setPointFromCart(): void {
    this.setSelectedPoint(this.pointInCart);
  }

  setBusyState(isBusy: boolean): void {
    this.state.isBusy = isBusy;
  }

  @OnEvent(TransportGroupChangedEvent)
  onTransportGroupChanged(): void {
    // From here selectedMethodCode follows the chosen transport again. The records of all
    // transports stay.
    this.state.activePickupContext = null;
  }

  @OnCheckoutEnd()
  resetState(): void {
    // Cancelled before the state is replaced, so that a late answer doesn't fill the new one.
    this.cancelLoads();
    this.fSaves.cancel();
    this.state = defaults();
  }

  private get pointInCart(): DeliveryPickupPoint | null {
    return this.gMarketPlaceCartService.state.legacy_cart?._embedded?.deliveryPickupPoint ?? null;
  }

  private async load(tag: string, loads: Latest, list: 'points' | 'allPoints', place?: string, radius?: number) {
    // Read once, before the request: if the customer changes transport meanwhile, the answer still
    // goes into the record that it was asked for.
    const code = this.selectedMethodCode;
    if (!code) return;
    const request = () => this.gDeliveryRepository.getPointsInLocation(code, place, radius);
    try {
      await this.fLoading.during(() => this.latest(loads, request, (points) => this.write(code, { [list]: points })));
    } catch (error) {
      this.gLogger.warn(`DeliveryService:${tag}`, 'Failed to load points', error);
      throw error;
    }
  }

  /**
   * The blank record isn't stored. It enters the state only when write merges a change into it.
   */
  private recordOf(methodCode: string): DeliveryRecord {
    const record = this.state.deliveries.find((other) => other.methodCode === methodCode);
    return record ?? { methodCode, points: [], allPoints: [], selectedPoint: null };
  }

  /**
   * Fields that the change leaves out are kept, and the record moves to the end. From records A
   * and B, writing new points to A gives B, A, and A still has its selectedPoint.
   */
  private write(methodCode: string | null, change: Partial<DeliveryRecord>): void {
    if (!methodCode) return;
    const others = this.state.deliveries.filter((other) => other.methodCode !== methodCode);
    this.state.deliveries = [...others, { ...this.recordOf(methodCode), ...change }];
  }
}
