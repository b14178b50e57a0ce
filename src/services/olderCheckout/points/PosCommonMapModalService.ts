import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { inject } from '@/framework/ioc';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { CommonMapModalService } from '@/services/points/modals/CommonMapModalService';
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

  protected get modals() {
    return { inpost: this.gInpostModal, dpd: this.gDpdModal, pickupPoint: this.gDeliveryModal };
  }
}
