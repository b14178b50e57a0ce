/*
 * Holds the points of one network at a time and the customer's choice, and converts that choice
 * between the cart's form and DPD's. Calls that take a zabka flag go through useNetwork first,
 * which empties the lists when the network changes. The full list comes with an index by city,
 * while findNearest picks from the list around the map. Saving keeps the answer in the cart's form
 * and then publishes PickupPointSetEvent; a new transport group or the end of checkout drops the
 * choice.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { PickupPointSetEvent } from '@/services/cart/contract/events';
import { getDevicePosition } from '@/services/common/lookups/getDevicePosition';
import { TransportGroupChangedEvent } from '@/services/delivery/contract/events';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import { Points } from '../identifiers';
import { dpdPointOf, nearestTo, pickupPointOf } from '../pointShapes';
import { AROUND_DEVICE, PointsService } from '../PointsService';
import type { DeliveryPickupPoint, DpdPoint } from '../contract/records';
import type { DpdRepository } from './DpdRepository';

type PointsByCity = Readonly<Record<string, Record<string, DpdPoint>>>;

/**
 * A function, so that each reset gets new lists and a new index.
 */
const defaults = () => ({
  isLoading: false,
  isBusy: false,
  /** Which of the two networks the lists hold. */
  isZabka: false,
  /** Around the place that the map shows. */
  points: [] as readonly DpdPoint[],
  allPoints: [] as readonly DpdPoint[],
  /** By the city's name in lower case, then by code. */
  citiesPoints: {} as PointsByCity,
  selectedPoint: null as DeliveryPickupPoint | null,
  loadedCities: [] as string[],
  loadedCitiesPoints: [] as readonly DpdPoint[],
});

/** DPD's points or the Żabka shops, one network at a time, and the own cart's choice among them. */
export class DpdService extends PointsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Points.DpdRepository) readonly gDpdRepository!: DpdRepository;

  @Serializable('Checkout.DpdService.state') state = defaults();
  /**
   * A guard of its own, so loading one city's points doesn't compete with the full list or the
   * map's.
   */
  private readonly fCityLoads = new Latest();

  /**
   * The choice saved here comes before the cart's. Both are in the cart's form, so either is
   * converted on reading.
   */
  get selectedPoint(): DpdPoint | null {
    return this.transformDeliveryPickupPointToDpdPoint(this.state.selectedPoint ?? this.deliveryPickupPoint);
  }

  get deliveryPickupPoint(): DeliveryPickupPoint | null {
    return this.cart.deliveryPickupPoint ?? null;
  }

  /**
   * In lower case, as byCity writes its keys, and empty until loadPoints has succeeded.
   */
  get cities(): string[] {
    return Object.keys(this.state.citiesPoints);
  }

  /** The lists of the other network go. */
  useNetwork(isZabka: boolean): void {
    // For the same network the lists stay and running loads go on.
    if (this.state.isZabka === isZabka) return;
    this.clearAllPoints();
    // An answer still under way belongs to the network being left and mustn't land in the emptied
    // lists.
    this.cancelLoads();
    Object.assign(this.state, { isZabka, points: [] });
  }

  /** A failure reaches the caller. */
  async loadPoints(zabka = false): Promise<void> {
    // Has to come before the request, because a change of network cancels loads, and would cancel
    // this one too.
    this.useNetwork(zabka);
    const request = () => this.gDpdRepository.getDeliveryPoints(zabka);
    const keep = (allPoints: readonly DpdPoint[]) =>
      Object.assign(this.state, { allPoints, citiesPoints: byCity(allPoints) });
    await this.fLoading.during(() => this.latest(this.fAllLoads, request, keep));
  }

  /** A failure leaves the list as it was, and reaches the caller. */
  async findForCurrentMapPosition(latitude: number, longitude: number, radius: number, zabka = false): Promise<void> {
    this.useNetwork(zabka);
    const request = () => this.gDpdRepository.getPOSInRadius(latitude, longitude, radius, zabka);
    try {
      await this.latest(this.fNearLoads, request, (near) => (this.state.points = near));
    } catch (error) {
      this.gLogger.error('PosDpdService cannot get points in radius ', error);
      throw error;
    }
  }

  /** The point of the list that is nearest to the device. */
  async findNearest(rethrow = false, searchFirst = false): Promise<DpdPoint | null> {
    const isWanted = this.fNearLoads.current();
    try {
      const device = await getDevicePosition();
      if (searchFirst && isWanted()) {
        // Passing the current network keeps useNetwork from switching and emptying the lists.
        await this.findForCurrentMapPosition(device.latitude, device.longitude, AROUND_DEVICE, this.state.isZabka);
      }
      // Read after the search, so its points count. Without searchFirst this is whatever the map
      // loaded last.
      return nearestTo(device, this.state.points);
    } catch (error) {
      if (rethrow) throw error;
      return null;
    }
  }

  /**
   * The answer goes to the caller alone: neither the lists nor the network change.
   */
  findInLocation(address: string, distance: number): Promise<readonly DpdPoint[]> {
    return this.fBusy.during(() => this.gDpdRepository.getPOSInLocation(address, distance));
  }

  /**
   * A failure is only logged, and the cities loaded earlier stay.
   */
  async loadDpdCities(): Promise<void> {
    try {
      this.state.loadedCities = (await this.fLoading.during(() => this.gDpdRepository.getDpdCities())).cities;
    } catch (error) {
      this.gLogger.warn('PosDpdService:loadDpdCities', 'failed to load dpd cities', error);
    }
  }

  /**
   * A failure is only logged, and loadedCitiesPoints keeps what it held.
   */
  async loadDpdCitiesPoint(city: string): Promise<void> {
    try {
      const request = () => this.gDpdRepository.getDpdPoints(city);
      const keep = (points: readonly DpdPoint[]) => (this.state.loadedCitiesPoints = points);
      await this.fLoading.during(() => this.latest(this.fCityLoads, request, keep));
    } catch (error) {
      this.gLogger.warn('PosDpdService:loadDpdCitiesPoint', 'failed to load dpd points for city', error);
    }
  }

  /** A refusal reaches the caller; the cart keeps the point that it had. */
  async setPoint({ code }: DpdPoint): Promise<void> {
    const request = () => this.gDpdRepository.setDeliveryPoint(code);
    // Assigned from the answer, so a refusal leaves the earlier choice in place and the event
    // below unpublished.
    await this.fBusy.during(() => this.latest(this.fSaves, request, (saved) => (this.state.selectedPoint = saved)));
    this.gEvents.publish(PickupPointSetEvent);
  }

  transformDeliveryPickupPointToDpdPoint(point: DeliveryPickupPoint | null): DpdPoint | null {
    return point && dpdPointOf(point);
  }

  transformDpdPointToDeliveryPickupPoint(point: DpdPoint): DeliveryPickupPoint {
    return pickupPointOf(point);
  }

  /** The cart loses its point with its transport. */
  @OnEvent(TransportGroupChangedEvent)
  clearSelectedPoint(): void {
    // Without this, a save still under way could bring back the choice that is being cleared.
    this.fSaves.cancel();
    this.state.selectedPoint = null;
  }

  clearAllPoints(): void {
    this.fAllLoads.cancel();
    Object.assign(this.state, { allPoints: [], citiesPoints: {} });
  }

  @OnCheckoutEnd()
  resetState(): void {
    // Loads and saves stop before the state is replaced, so that none of them writes into the new
    // one.
    this.cancelLoads();
    this.fSaves.cancel();
    this.state = defaults();
  }
}

/**
 * "Łódź" and "ŁÓDŹ" both go under "łódź". Within a city, a later point with the same code replaces
 * the earlier one.
 */
function byCity(points: readonly DpdPoint[]): PointsByCity {
  // No prototype, so a name such as "constructor" finds no inherited value and gets a record of
  // its own.
  const cities: Record<string, Record<string, DpdPoint>> = Object.create(null);
  for (const point of points) (cities[point.city.toLowerCase()] ??= {})[point.code] = point;
  return Object.freeze(cities);
}
