import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { AppLinks } from './AppLinks';
import type { Opening } from './records';

/** Every address of the help centre leads to its first page, until the others exist. */
export class PendingHelpCenterLinks extends AppLinks {
  protected override findOpening({ href, pathname }: URL): Opening | null {
    if (this.gRouteResolverService.isExternalUrl(href) || !pathname.startsWith('/centrum-pomocy')) return null;
    return () => this.openInTab(TabNames.TAB_ACCOUNT, [{ name: ViewName.HELP_CENTER }]);
  }
}
