/*
 * Base for modals whose form number comes from a setting of the control panel. A subclass supplies
 * the key; fetchFormId reads its value, turns it into a number and puts it into the reactive state
 * that the modal shows. The request helper writes its flags into the same state.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** A modal with a form of the contact centre. Which one it is the shop's staff decide. */
export abstract class FormModalService extends ModalVisibilityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  @Reactive() override state = { isVisible: false, isLoading: false, isError: false, formId: null as number | null };

  /** Of the value that names the form. */
  protected abstract readonly controlPanelKey: string;
  /**
   * Assigning into the existing object leaves isVisible and formId alone unless the flags name
   * them.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.state, flags));

  fetchFormId(): Promise<void> {
    const ask = async () => {
      const id = Number(await this.gControlPanelService.getValue(this.controlPanelKey));
      // A missing value, an empty text, 0 and a text that isn't a number all end here, since
      // Number gives 0 or NaN for them; "303" passes as 303.
      if (!id) throw new Error(`${this.controlPanelKey} names no form`);
      return id;
    };
    return this.fRequests.load('fetchFormId', ask, (id) => (this.state.formId = id));
  }
}
