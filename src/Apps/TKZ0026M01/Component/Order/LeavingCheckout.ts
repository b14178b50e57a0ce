import { BaseComponent, inject } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';

/** The base of what offers the way from a placed order back to the shop. */
export abstract class LeavingCheckout extends BaseComponent {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  get cartStack() {
    return this.gViewStackController.get('cart');
  }

  /** With its tab the customer leaves the placed order too. */
  async handleGoToHome() {
    await this.gViewStackController.get('home').popTo(0, { animated: false });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_HOME, false);
  }
}
