import { inject } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';

/** The game is for customers who are logged in; until somebody can be, it begins with the account. */
export class PendingLotteryService {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  readonly isLotteryEnabled: boolean = false;

  async openEnterGame(): Promise<void> {
    await this.gMainTabsService.setActiveTab(TabNames.TAB_ACCOUNT);
  }

  openRewards(): Promise<void> {
    return this.openEnterGame();
  }
}
