/*
 * Feeds the shared map modal with the transport chosen in TransportService and with one modal
 * service for each kind of point. Remembered points are loaded for that transport and offered as
 * hints, and a picked point is passed on to the modal data that the base class provides.
 */
import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { inject } from '@/framework/ioc';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { CommonMapModalService } from '@/services/points/modals/CommonMapModalService';
import { carrierHints } from '@/services/points/modals/rememberedHints';
import type { CarrierPoint, RememberedPointHint } from '@/services/points/contract/records';
import type { PickupDeliveryModalService } from './PickupDeliveryModalService';
import type { PosDPDPickupModalService } from './PosDPDPickupModalService';
import type { PosInpostModalService } from './PosInpostModalService';

/** The carriers' modal of a checkout that has the own cart only. */
export class PosCommonMapModalService extends CommonMapModalService {
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(OlderCheckout.PosInpostModalService) readonly gInpostModal!: PosInpostModalService;
  @inject(OlderCheckout.PosDPDPickupModalService) readonly gDpdModal!: PosDPDPickupModalService;
  @inject(OlderCheckout.PickupDeliveryModalService) readonly gDeliveryModal!: PickupDeliveryModalService;

  get selectedMethodCode(): string | null {
    return this.gTransportService.selectedMethodCode;
  }

  /**
   * The transport's code doubles as the type by which hints are filtered and requested.
   */
  get transportType(): string | null {
    return this.selectedMethodCode;
  }

  get rememberedHints(): RememberedPointHint[] {
    return carrierHints(this.transportType, this.gTransportService.state.rememberedPickupPoints);
  }

  /** Asks only while none are held. */
  async loadRememberedHints(): Promise<void> {
    const { state } = this.gTransportService;
    // Points already held are kept whatever transport they were loaded for, so a change of
    // transport has to clear them first, as CartTransportService.changeTo does. Without a chosen
    // transport there is no type to ask with.
    if (state.rememberedPickupPoints.length > 0 || !this.transportType) return;
    await this.gTransportService.loadRememberedPickupPoints({ type: this.transportType, useVersionV2: true });
  }

  /** A refusal reaches the caller. */
  async setPoint(point: CarrierPoint): Promise<void> {
    await this.data.setPoint(point);
  }

  /**
   * Each key equals the kind declared by the service behind it.
   */
  protected get modals() {
    return { inpost: this.gInpostModal, dpd: this.gDpdModal, pickupPoint: this.gDeliveryModal };
  }
}
