import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { getDevicePosition } from '@/services/common/lookups/getDevicePosition';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import { Points } from '../identifiers';
import { AROUND_DEVICE, PointsService } from '../PointsService';
import type { PosRepository } from '../PosRepository';
import type { Coordinates, InpostPoint } from '../contract/records';
import { takesPayment } from './takesPayment';

const defaults = () => ({
  isLoading: false,
  isBusy: false,
  /** Around the place that the map shows. */
  points: [] as readonly InpostPoint[],
  allPoints: [] as readonly InpostPoint[],
  /** Saved in this checkout. It comes back when the customer returns to lockers from another transport. */
  selectedPoint: null as InpostPoint | null,
  /** The customer chose to change a phone prefix that lockers can't write to. */
  isInvalidPrefix: false,
});

/** The parcel lockers, and the own cart's choice among them. Failures reach the caller. */
export class PosInpostService extends PointsService {
  @inject(Points.PosRepository) readonly gPosRepository!: PosRepository;

  @Reactive() state = defaults();

  get selectedPoint(): InpostPoint | null {
    return this.state.selectedPoint ?? this.cart.deliveryInpost ?? null;
  }

  async loadPoints(): Promise<void> {
    const request = () => this.gPosRepository.getInpostPOS();
    await this.fLoading.during(() => this.latest(this.fAllLoads, request, (all) => (this.state.allPoints = all)));
  }

  async findForCurrentMapPosition(latitude: number, longitude: number, radius: number): Promise<void> {
    const request = () => this.gPosRepository.getPOSInpostInRadius(latitude, longitude, radius);
    await this.fLoading.during(() => this.latest(this.fNearLoads, request, (near) => (this.state.points = near)));
  }

  async findNearest(): Promise<void> {
    const isWanted = this.fNearLoads.current();
    try {
      const { latitude, longitude } = await this.fLoading.during(getDevicePosition);
      if (isWanted()) await this.findForCurrentMapPosition(latitude, longitude, AROUND_DEVICE);
    } catch (error) {
      this.gLogger.warn('PosAvailabilityForm::handleClickGeolocate', 'Cannot get geolocation', error);
      throw error;
    }
  }

  /** Null for a place that can't be found. */
  async findLocation(text: string): Promise<Coordinates | null> {
    try {
      return await this.fBusy.during(() => this.gPosRepository.getLocation(text));
    } catch (error) {
      this.gLogger.error('PosInpostService cannot get location ', error);
      return null;
    }
  }

  async setPoint(locker: InpostPoint): Promise<void> {
    const request = () => this.gPosRepository.setInpostPOS(locker.id);
    await this.fBusy.during(() => this.latest(this.fSaves, request, () => (this.state.selectedPoint = locker)));
  }

  isPaymentAvailable(locker: InpostPoint): boolean {
    return takesPayment(locker);
  }

  setInvalidPrefixFlag(isInvalid: boolean): void {
    this.state.isInvalidPrefix = isInvalid;
  }

  clearPoints(): void {
    this.fNearLoads.cancel();
    this.state.points = [];
  }

  clearSelectedPoint(): void {
    this.fSaves.cancel();
    this.state.selectedPoint = null;
  }

  /** The list of all lockers is nobody's, and long: it stays. */
  @OnCheckoutEnd()
  resetState(): void {
    this.clearPoints();
    this.clearSelectedPoint();
    this.setInvalidPrefixFlag(false);
  }
}
