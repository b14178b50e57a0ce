import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import type { CmsPage } from '@/services/content/records';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** A modal with a text that the shop's editors keep. */
export abstract class ContentModalService extends ModalVisibilityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Content.CMSService) readonly gCMSService!: CMSService;

  @Reactive() override state = { isVisible: false, isLoading: false, isError: false, cms: null as CmsPage | null };

  /** Of the text, in the place "shop". */
  protected abstract readonly zone: string;
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.state, flags));

  get isCMSLoading(): boolean {
    return this.state.isLoading;
  }

  get cms(): CmsPage | null {
    return this.state.cms;
  }

  /** A text that is there stays. */
  async fetchCMSContent(): Promise<void> {
    if (this.state.cms) return;
    const ask = () => this.gCMSService.getCmsContent({ place: 'shop', zone: this.zone });
    await this.fRequests.share('fetchCMSContent', ask, (page) => (this.state.cms = page));
  }
}

/** How companies reach their advisers. */
export class AccountContactBusinessModalService extends ContentModalService {
  protected override readonly zone = 'app_account_contact_business';
}

/** Telephone numbers and addresses. */
export class AccountContactDataModalService extends ContentModalService {
  protected override readonly zone = 'account_contact_mobile';
}

/** The contact point that the Digital Services Act wants. */
export class AccountContactDSAModalService extends ContentModalService {
  protected override readonly zone = 'contact_regarding_digital_services_act';
}
