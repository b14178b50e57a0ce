import { Reactive } from '@/framework/state/stateProperties';
import type { PaymentGroup } from '@/services/payment/contract/records';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** Shows the description of one payment. */
export class PaymentMethodModalService extends ModalVisibilityService {
  @Reactive() override state = { isVisible: false, paymentGroup: null as PaymentGroup | null };

  setPaymentGroup(group: PaymentGroup): void {
    this.state.paymentGroup = group;
  }
}
