import { inject } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';

/** Until there is a map of the stores, whoever looks for one learns how to reach the shop. */
export class PendingFindShopModalService {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  show(): void {
    void this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.ACCOUNT_CONTACT);
  }
}
