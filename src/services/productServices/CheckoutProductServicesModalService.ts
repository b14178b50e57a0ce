import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive } from '@/framework/state/stateProperties';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { Offer } from '@/services/product/records';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** Knows which cart line's services are shown. */
export class CheckoutProductServicesModalService extends ModalVisibilityService {
  @Reactive() offer: Offer | null = null;

  @OnEvent(CustomerLeftEvent)
  forgetOffer(): void {
    this.offer = null;
  }
}
