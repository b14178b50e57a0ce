import { Api } from '@/api/identifiers';
import type { MercureSubscriberService } from '@/api/live/MercureSubscriberService';
import type { AppService } from '@/framework/app/AppService';
import { AppStateChangeEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Latest } from '@/framework/utils/requests/Latest';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { OrderStatusMessageEvent } from '@/services/order/contract/events';

/** A customer who is back on the home tab by then keeps the connection. */
const GRACE = 2000;

/** Hears, while the customer is on the home tab, that an order has moved on. */
export class OrderStatusService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Api.MercureSubscriberService) readonly gMercureSubscriberService!: MercureSubscriberService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  private readonly fOpenings = new Latest();
  private fPendingClose?: ReturnType<typeof setTimeout>;
  /** Or about to be. */
  private fIsOpen = false;

  async initOrderStatusConnection(): Promise<void> {
    const isWanted = this.fOpenings.begin();
    if (!(await this.isMercureOrderStatusEnabled()) || !isWanted()) return;
    try {
      const { profile } = this.gCustomerService.state;
      const topic = profile?.mercure_topics?.order_statuses;
      if (!topic) throw new Error('Customer not logged or mercure topic not available.');
      const { orderStatus } = this.gAppService.getConfig().mercure;
      this.fIsOpen = true;
      await this.gMercureSubscriberService.initConnection<unknown>({
        config: orderStatus && { ...orderStatus, token: profile.mercure_token },
        topic,
        onMessage: (payload) => this.gEvents.publish(OrderStatusMessageEvent, { payload }),
      });
    } catch (error) {
      if (isWanted()) this.fIsOpen = false;
      this.gLogger.warn('OrderStatusService:initOrderStatusConnection', error);
    }
  }

  async isMercureOrderStatusEnabled(): Promise<boolean> {
    return (await this.gControlPanelService.getValue(ControlPanelKeys.ORDER_STATUS_MERCURE_ENABLED)) === '1';
  }

  setCloseConnectionTimeout(): void {
    this.clearCloseConnectionTimeout();
    this.fPendingClose = setTimeout(() => this.close(), GRACE);
  }

  clearCloseConnectionTimeout(): void {
    clearTimeout(this.fPendingClose);
  }

  @OnEvent(AppStateChangeEvent)
  onAppStateChange({ isActive }: AppStateChangeEvent): void {
    if (!isActive) this.close();
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.close();
  }

  @OnEvent(ResumeApplicationEvent)
  onResume(): void {
    this.openAtHome();
  }

  /** The application starts on the home tab, before it knows its customer. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onProfileLoaded(): void {
    this.openAtHome();
  }

  @OnEvent(RootViewTabChangedEvent)
  onTabChanged({ newTab }: RootViewTabChangedEvent): void {
    if (newTab === TabNames.TAB_HOME) this.openAtHome();
    else this.setCloseConnectionTimeout();
  }

  /** Nobody waits for it: a hub that doesn't answer must not hold up a tab or a login. */
  private openAtHome(): void {
    if (this.gMainTabsService.state.activeTab !== TabNames.TAB_HOME) return;
    this.clearCloseConnectionTimeout();
    if (this.fIsOpen || !this.gCustomerService.isLoggedIn) return;
    void this.initOrderStatusConnection();
  }

  private close(): void {
    this.clearCloseConnectionTimeout();
    this.fOpenings.cancel();
    if (this.fIsOpen) this.gMercureSubscriberService.closeConnection();
    this.fIsOpen = false;
  }
}
