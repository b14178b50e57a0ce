/*
 * Joins the three single-cart carrier modals into one map modal. The chosen transport is read from
 * `TransportService`, and the modals are handed to the base class by carrier kind.
 */
import { inject } from '@/framework/ioc';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { Points } from '../identifiers';
import { CommonMapModalService } from '../modals/CommonMapModalService';
import type { PickupDeliveryModalService } from './PickupDeliveryModalService';
import type { PosDPDPickupModalService } from './PosDPDPickupModalService';
import type { PosInpostModalService } from './PosInpostModalService';

/** The carriers' modal of a checkout that has the own cart only. */
export class PosCommonMapModalService extends CommonMapModalService {
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Points.PosInpostModalService) readonly gInpostModal!: PosInpostModalService;
  @inject(Points.PosDPDPickupModalService) readonly gDpdModal!: PosDPDPickupModalService;
  @inject(Points.PickupDeliveryModalService) readonly gDeliveryModal!: PickupDeliveryModalService;

  /**
   * Read anew on each access, so a change of transport shows without any copy to update.
   */
  get selectedMethodCode(): string | null {
    return this.gTransportService.selectedMethodCode;
  }

  protected get modals() {
    // The keys are the carrier kinds, and each must hold the modal whose own `kind` is the same.
    return { inpost: this.gInpostModal, dpd: this.gDpdModal, pickupPoint: this.gDeliveryModal };
  }
}
