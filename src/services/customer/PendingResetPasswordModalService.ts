import { inject } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';

/** Until passwords can be changed, a reset link leads to the screen for forgotten ones. */
export class PendingResetPasswordModalService {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** The token lets its owner set a new password, so it isn't handed to the view. */
  async openModal(_token: string): Promise<void> {
    await this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.ACCOUNT_FORGOT_PASSWORD);
  }
}
