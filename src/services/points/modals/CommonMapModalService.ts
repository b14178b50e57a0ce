/*
 * Presents the modals of several carriers as one. A subclass supplies the transport code and one
 * modal per carrier kind; the code gives the kind, and the kind gives the modal that the
 * highlighted point and the drawer calls go to. The titles follow the same kind, with Żabka set
 * apart. Nothing derived is stored here, so a change of the code switches modal and words
 * together.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { pointKindOf, PosOpenHours, TransportTypeCode } from '@/services/delivery/contract/transportCodes';
import { takesPayment } from '../carriers/takesPayment';
import { formatPostcode, idOf, pointDataOf } from '../pointShapes';
import type { CarrierPoint, PointData } from '../contract/records';
import type { CarrierKind } from './carrierKinds';
import type { PickupModalService } from './PickupModalService';

/**
 * Translation keys by carrier kind, plus a set for Żabka, which has its own words but shares DPD's
 * modal.
 */
const TITLES = {
  inpost: {
    modal: 'Checkout.Delivery.PosInpost.Title',
    details: 'Checkout.Delivery.PosInpost.SelectedInpostPoint',
    completed: 'Checkout.Delivery.PosInpost.Map.POS',
  },
  zabka: {
    modal: 'Checkout.Delivery.PosZabka.Title',
    details: 'Checkout.Delivery.PosZabka.SelectedZabkaPickup',
    completed: 'Checkout.Delivery.PosZabka.Completed.Title',
  },
  dpd: {
    modal: 'Checkout.Delivery.PosDpd.Title',
    details: 'Checkout.Delivery.PosInpost.SelectedDpdPickup',
    completed: 'Checkout.Delivery.PosDpd.Completed.Title',
  },
  pickupPoint: {
    modal: 'Checkout.Delivery.orlen_pickup_point.Title',
    details: 'Checkout.Delivery.orlen_pickup_point.SelectedPoint',
    completed: 'Checkout.Delivery.orlen_pickup_point.Completed.Title',
  },
};

/** Tells the one modal for all carriers whose points it shows now, and in which words. */
export abstract class CommonMapModalService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  abstract readonly selectedMethodCode: string | null;

  /**
   * The mapped type demands a modal for each kind, so a kind added to CarrierKind stops subclasses
   * from compiling until they supply one.
   */
  protected abstract readonly modals: { [K in CarrierKind]: PickupModalService<K> };

  get isInpost(): boolean {
    return this.kind === 'inpost';
  }

  /** Żabka is one of DPD's networks. */
  get isDpdPudo(): boolean {
    // Asks pointKindOf directly, because the private kind falls back to 'dpd' and would make a
    // store's code count as DPD too.
    return pointKindOf(this.selectedMethodCode) === 'dpd';
  }

  get isZabka(): boolean {
    return this.selectedMethodCode === TransportTypeCode.ZABKA;
  }

  get isDeliveryPickupPoint(): boolean {
    return this.kind === 'pickupPoint';
  }

  get data(): PickupModalService<CarrierKind> {
    return this.modals[this.kind];
  }

  /** The highlighted one. */
  get point(): CarrierPoint | null {
    return this.data.state.selectedPoint;
  }

  get title(): string {
    return this.gTranslationService.translate(this.titles.modal);
  }

  get detailsTitle(): string {
    return this.gTranslationService.translate(this.titles.details);
  }

  get transportCompletedTitle(): string {
    const title = this.gTranslationService.translate(this.titles.completed);
    // With point A12 highlighted, Żabka's title ends in "(A12)". Other carriers, and Żabka with
    // nothing highlighted, get the bare title.
    return this.isZabka && this.point ? `${title} (${idOf(this.point)})` : title;
  }

  get isPrefixDrawerVisible(): boolean {
    return this.data.state.isPrefixDrawerVisible;
  }

  openPrefixDrawer(): void {
    this.data.openPrefixDrawer();
  }

  closePrefixDrawer(): void {
    this.data.closePrefixDrawer();
  }

  openingHours({ opening_hours: hours }: Pick<PointData, 'opening_hours'>): string {
    // Ordinary hours pass through untranslated. For round-the-clock points InPost's phrase keeps
    // the hours behind it, while the other carriers' phrase replaces them.
    if (hours !== PosOpenHours.ROUND_THE_CLOCK) return hours;
    return this.isInpost
      ? `${this.gTranslationService.translate('Checkout.Delivery.PosInpost.InpostOpenedRoundTheClock')} ${hours}`
      : this.gTranslationService.translate('Checkout.Delivery.Pos.OpenedRoundTheClock');
  }

  /**
   * The overloads keep nullness: a caller that has a point gets data without a null check.
   */
  pointData(point: CarrierPoint): PointData;
  pointData(point: CarrierPoint | null): PointData | null;
  pointData(point: CarrierPoint | null): PointData | null {
    return point && pointDataOf(point);
  }

  isPaymentAvailable(point: CarrierPoint): boolean {
    return takesPayment(point);
  }

  formatPostcode(text: string | null | undefined): string {
    return formatPostcode(text);
  }

  private get kind(): CarrierKind {
    const kind = pointKindOf(this.selectedMethodCode);
    // Any other kind, a store's included, becomes 'dpd', so that the lookups of modal and titles
    // have an entry to find.
    return kind === 'inpost' || kind === 'pickupPoint' ? kind : 'dpd';
  }

  private get titles() {
    // Żabka has to be tested before the kind, which would give it DPD's titles.
    return TITLES[this.isZabka ? 'zabka' : this.kind];
  }
}
