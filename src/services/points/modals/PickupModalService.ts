/*
 * Drives a modal in which one carrier's point is searched, highlighted and saved. The subclass's
 * kind picks an entry of CARRIER_KINDS, and the source it returns supplies the service, the lists
 * and the loading calls. Opening takes the cart's point into the modal's state; highlighting
 * changes only that state, and the cart is written through setPoint. Subclasses can override the
 * transport code, the saved point and the saving, and the remaining methods follow, since they go
 * through these members.
 */
import { inject } from '@/framework/ioc';
import { Delivery } from '@/services/delivery/identifiers';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import { TransportTypeCode } from '@/services/delivery/contract/transportCodes';
import type { TransportService } from '@/services/delivery/TransportService';
import type { DeliveryService } from '../carriers/DeliveryService';
import type { DpdService } from '../carriers/DpdService';
import type { PosInpostService } from '../carriers/PosInpostService';
import { Points } from '../identifiers';
import { idOf, pointDataOf } from '../pointShapes';
import type { Coordinates, RememberedPointHint } from '../contract/records';
import { CARRIER_KINDS, type CarrierKind, type CarrierPoints, type PointSource } from './carrierKinds';
import { PointModalState } from './PointModalState';

/** The modal of one carrier's points, which saves into the own cart. Failed loads and saves reach the caller. */
export abstract class PickupModalService<K extends CarrierKind> extends PointModalState<CarrierPoints[K]> {
  @inject(Points.PosInpostService) readonly gPosInpostService!: PosInpostService;
  @inject(Points.DpdService) readonly gDPDService!: DpdService;
  @inject(Points.DeliveryService) readonly gDeliveryService!: DeliveryService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;

  /**
   * Typed by K, so a subclass can't name a kind that differs from its point type.
   */
  protected abstract readonly kind: K;

  /** Of the transport that a point is chosen for. */
  get transportCode(): string | null {
    return this.gTransportService.selectedMethodCode;
  }

  get isZabka(): boolean {
    return this.transportCode === TransportTypeCode.ZABKA;
  }

  /** The point that the cart has. */
  get selectedPoint(): CarrierPoints[K] | null {
    return this.source.service.selectedPoint;
  }

  /** Around the place that the map shows. */
  get points(): readonly CarrierPoints[K][] {
    return this.source.lists.points;
  }

  get allPoints(): readonly CarrierPoints[K][] {
    return this.source.lists.allPoints;
  }

  get isBusy(): boolean {
    return this.source.service.state.isBusy;
  }

  override show(): void {
    // Preparation comes before the cart's point is read; sources that need none leave it out.
    this.source.prepare?.();
    const saved = this.selectedPoint;
    // Null is passed on too and clears an older highlight. All state is filled before
    // super.show(), so that the modal doesn't open on the previous content.
    this.setSelectedPoint(saved);
    if (saved) this.setSearchModelFrom(saved);
    super.show();
  }

  /**
   * The override exists to carry the decorator, which ties the reset of the modal's state to the
   * end of checkout.
   */
  @OnCheckoutEnd()
  override hide(): void {
    super.hide();
  }

  setSearchModelFrom(point: CarrierPoints[K]): void {
    const { post_code, town } = pointDataOf(point);
    this.setSelectedSearchModel(`${post_code} ${town}`);
  }

  loadPoints(): Promise<void> {
    return this.source.loadAll();
  }

  /** Where the search text is; null when it is empty or nowhere. One geocoder serves all carriers. */
  async findLocation(): Promise<Coordinates | null> {
    // " Kraków " and "kraków" ask for the same text, and a blank field never reaches the geocoder.
    const text = this.state.searchModel.trim().toLowerCase();
    return text ? this.gPosInpostService.findLocation(text) : null;
  }

  findForCurrentMapPosition(latitude: number, longitude: number, radius: number): Promise<void> {
    return this.source.loadAround({ latitude, longitude }, radius);
  }

  handleMapViewChange(latitude: number, longitude: number, radius: number): Promise<void> {
    return this.findForCurrentMapPosition(latitude, longitude, radius);
  }

  /** Lists the points around the device. */
  async findNearest(): Promise<void> {
    await this.source.loadAroundDevice();
  }

  async findNearestForPoint(point: Partial<Coordinates> | null, radius: number): Promise<void> {
    // Null, or a point lacking a coordinate, loads nothing and still resolves.
    if (point?.latitude && point.longitude)
      await this.findForCurrentMapPosition(point.latitude, point.longitude, radius);
  }

  /** Highlights the remembered point; false when the carrier doesn't list it. */
  findAndSelectPoint(remembered: Pick<RememberedPointHint, 'id'> | null): boolean {
    // The remembered id is made a string first, so that 17 matches "17".
    const isIt = (point: CarrierPoints[K]) => idOf(point) === String(remembered?.id);
    // The carrier's full list is tried first; the points around the map help when that list lacks
    // the point. If neither has it, the present highlight stays.
    const point = this.allPoints.find(isIt) ?? this.points.find(isIt);
    if (point) this.setSelectedPoint(point);
    return point !== undefined;
  }

  setPoint(point: CarrierPoints[K]): Promise<void> {
    return this.source.service.setPoint(point);
  }

  /** Saves the highlighted point, if there is one. */
  async saveSelectedPoint(): Promise<void> {
    // Calls this.setPoint rather than the service, so that a subclass which saves into another
    // cart is respected. The modal stays open afterwards; closing is left to the caller.
    if (this.state.selectedPoint) await this.setPoint(this.state.selectedPoint);
  }

  clearSelectedPoints(): void {
    this.source.service.clearSelectedPoint();
  }

  openPrefixDrawer(): void {
    // Assigns the comparison, so for carriers other than InPost the call leaves the drawer closed.
    this.state.isPrefixDrawerVisible = this.kind === 'inpost';
  }

  closePrefixDrawer(): void {
    this.state.isPrefixDrawerVisible = false;
  }

  private get source(): PointSource<CarrierPoints[K]> {
    // Looked up on each access with the modal itself as argument, so an entry can take the modal's
    // present state, such as its transport code, into account.
    return CARRIER_KINDS[this.kind](this);
  }
}
