import { SessionRefusedEvent } from '@/api/events';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { ComplaintUtilsService } from '@/services/complaints/ComplaintUtilsService';
import { Complaints } from '@/services/complaints/identifiers';
import { STEP_VIEWS } from '@/services/complaints/contract/stepViews';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { isPlacedOrderOpen } from '@/services/navigation/placedOrderViews';
import { TabNames } from '@/services/navigation/tabs';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { LoginSettledEvent } from '../events';
import { Login } from '../identifiers';
import type { LoginModalService } from '../LoginModalService';

interface Place {
  customerId: number | null;
  tab: TabNames;
  pages: { name: string; params: object }[];
}

/** Tabs whose pages are a customer's own, and go with the session. */
const TABS_OF_CUSTOMER = [TabNames.TAB_CART, TabNames.TAB_ACCOUNT];
const TIME_TO_READ = 10_000;

/** Whoever is logged out against their will hears it, and gets the login and then the place where they were. */
export class LostPlaceService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @injectLater('ComplaintsEntry', Complaints.ComplaintUtilsService)
  readonly gComplaintUtilsService!: Later<ComplaintUtilsService>;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @injectLater('Login', Login.LoginModalService) readonly gLoginModalService!: Later<LoginModalService>;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  private fPlace: Place | null = null;
  /** By the time the session is refused, the profile is gone. */
  private fCustomerId: number | null = null;

  /** Ahead of `CustomerLeftEvent`, which closes the pages. */
  @OnEvent(SessionRefusedEvent)
  rememberPlace(): void {
    const tab = this.gMainTabsService.state.activeTab;
    const pages = this.gMainTabsService.getViewStackForActiveTab()?.viewsParams ?? [];
    const isOfCustomer = tab && TABS_OF_CUSTOMER.includes(tab) && !isPlacedOrderOpen(this.gViewStackController);
    this.fPlace = isOfCustomer
      ? {
          customerId: this.fCustomerId,
          tab,
          pages: pages.map(({ viewName, ...params }) => ({ name: viewName, params })),
        }
      : null;
  }

  @OnEvent(CustomerLeftEvent)
  async onCustomerLeft({ isSessionLost }: CustomerLeftEvent): Promise<void> {
    if (!isSessionLost) this.fPlace = null;
    // Nothing gets in the way of a payment.
    if (!isSessionLost || isPlacedOrderOpen(this.gViewStackController)) return;
    this.gSnackbarService.info({
      message: this.gTranslationService.translate('Layout.SessionLost'),
      link: this.gTranslationService.translate('Layout.SessionLost.Login'),
      linkAction: () => void this.showLogin(),
      timeout: TIME_TO_READ,
      explainsErrors: true,
    });
    // The account has a login of its own.
    if (this.fPlace?.tab === TabNames.TAB_CART) await this.showLogin();
  }

  @OnEvent(LoginSettledEvent)
  async returnToPlace(): Promise<void> {
    const place = this.fPlace;
    this.fPlace = null;
    const { activeTab } = this.gMainTabsService.state;
    const stack = this.gMainTabsService.getViewStackForActiveTab();
    // Who has gone on since then isn't called back, and nobody is led to the pages of another.
    if (!place || place.tab !== activeTab || place.customerId !== this.gCustomerService.userId) return;
    if (stack?.size() !== 1) return;
    const pages = place.pages.filter(({ name }) => !STEP_VIEWS.includes(name));
    if (pages.length > 1) await stack.setPages(pages, { animated: false });
    // On the first step nothing was answered yet.
    if (place.pages.some(({ name }) => STEP_VIEWS.indexOf(name) > 0)) await this.resumeComplaint();
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  rememberCustomer({ profile }: CustomerAfterLoadUserProfileEvent): void {
    this.fCustomerId = profile?.id ?? this.fCustomerId;
  }

  /** Its steps can't load by themselves. Where that fails, the list offers it again. */
  private async resumeComplaint(): Promise<void> {
    const complaints = await this.gComplaintUtilsService.get();
    if (!(await complaints.resumeComplaint())) await complaints.openComplaintsListView();
  }

  private async showLogin(): Promise<void> {
    (await this.gLoginModalService.get()).show();
  }
}
