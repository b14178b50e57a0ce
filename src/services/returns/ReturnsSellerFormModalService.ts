import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** The contact centre's form for a return to a seller. It is always the same one, and closes with the page below it. */
export class ReturnsSellerFormModalService extends ModalVisibilityService {
  @OfCustomer() @Reactive() override state = { isVisible: false, isLoading: false, isError: false, formId: 175 };

  async fetchFormId(): Promise<void> {}
}
