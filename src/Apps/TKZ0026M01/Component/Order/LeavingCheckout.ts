import { BaseComponent, inject } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';

/** The base of what offers the way from a placed order back to the shop. */
export abstract class LeavingCheckout extends BaseComponent {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  get cartStack() {
    return this.gViewStackController.get('cart');
  }

  /** The checkout is gone when the customer opens the cart again. */
  async handleGoToHome() {
    await this.gViewStackController.get('home').popTo(0, { animated: false });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_HOME, false);
    await this.cartStack.setRoot(ViewName.CART);
  }
}
