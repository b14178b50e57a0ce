import { inject } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';

/** Until there is a drawer that asks for stars, whoever wants to rate comes to the page for suggestions. */
export class PendingRateAppService {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** Of the form for suggestions. */
  readonly state: { formId: number | null } = { formId: null };

  setRateAppDrawerOpen(): void {
    void this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.RATE_APP_WHAT_CAN_WE_IMPROVE);
  }
}
