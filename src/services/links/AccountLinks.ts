import { inject } from '@/framework/ioc';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { AppLinks } from './AppLinks';
import type { DeepLinkOptions, Opening } from './records';

const ORDER_LIST = '/profile/order/list';

/** The customer's orders, returns and gift cards. */
export class AccountLinks extends AppLinks {
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  protected override findOpening({ href, pathname }: URL, { openDirectly }: DeepLinkOptions): Opening | null {
    if (this.gRouteResolverService.isExternalUrl(href)) return null;
    const lastPart = pathname.split('/').at(-1);
    const inAccount = (name: ViewName, params?: Record<string, unknown>) => () =>
      this.openInTab(TabNames.TAB_ACCOUNT, [{ name, params }]);
    // Without a login the account offers one.
    const ofCustomer = (name: ViewName) =>
      this.gCustomerService.isLoggedIn ? inAccount(name) : () => this.openInTab(TabNames.TAB_ACCOUNT);

    if (pathname.startsWith('/profile/order/') && pathname !== ORDER_LIST) {
      const params = { orderNumber: lastPart };
      if (openDirectly) return () => this.activeStack.push(ViewName.ACCOUNT_ORDER, params);
      return inAccount(ViewName.ACCOUNT_ORDER, params);
    }
    if (pathname.startsWith('/status-zamowienia/')) {
      return inAccount(ViewName.ACCOUNT_TRACKING_ORDER, { hash: lastPart });
    }
    switch (pathname) {
      case '/profile':
      case '/login':
        return () => (openDirectly ? this.activeStack.push(ViewName.ACCOUNT) : this.openInTab(TabNames.TAB_ACCOUNT));
      case ORDER_LIST:
        return inAccount(ViewName.ACCOUNT_ORDERS);
      case '/profile/returns/list':
        return ofCustomer(ViewName.ACCOUNT_RETURNS);
      case '/profile/cards':
        return ofCustomer(ViewName.ACCOUNT_GIFT_CARDS);
      default:
        return null;
    }
  }
}
