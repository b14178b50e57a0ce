import { isEqual } from '@/framework/utils/objects/isEqual';
import type { VirtualPageViewEvent } from '@/services/navigation/events';
import type { MainTabsService } from '@/services/navigation/MainTabsService';

/** Zones ask for the page in front again, and pages of others lie on top of it: neither is a new page. */
export class ShownPages {
  private fLast: object = {};

  isNew({ viewName, viewParams }: VirtualPageViewEvent, tabs: MainTabsService): boolean {
    const view = { viewName, viewParams };
    const isShown = tabs.getViewStackForActiveTab()?.currentViewName === viewName;
    if (!isShown || isEqual(view, this.fLast)) return false;
    this.fLast = view;
    return true;
  }
}
