import { Reactive } from '@/framework/state/stateProperties';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** The contact centre's form for a return to a seller. It is always the same one. */
export class ReturnsSellerFormModalService extends ModalVisibilityService {
  @Reactive() override state = { isVisible: false, isLoading: false, isError: false, formId: 175 };

  async fetchFormId(): Promise<void> {}
}
