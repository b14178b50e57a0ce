import { inject } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';

/** Until there is a chat, whoever asks for it gets the other ways to reach the shop. */
export class PendingInteliwiseService {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  async loadAndOpenWidget(): Promise<void> {
    await this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.ACCOUNT_CONTACT);
  }
}
