import { inject } from '@/framework/ioc';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { AppLinks } from './AppLinks';
import type { DeepLinkingService } from './DeepLinkingService';
import { Links } from './identifiers';
import type { DeepLinkOptions, Opening } from './records';

/** "zuntqx://open/https%3A%2F%2F…" wraps any other link. */
const CUSTOM_SCHEMA_URL = /^zuntqx:\/\/([^/?#]*)\/?(.*)/;

/** The home page and the application's own scheme. */
export class InternalLinks extends AppLinks {
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;

  protected override findOpening(url: URL, { openDirectly, isRepeated }: DeepLinkOptions): Opening | null {
    const schemaUrl = CUSTOM_SCHEMA_URL.exec(url.href);
    if (schemaUrl) return this.findSchemaOpening(schemaUrl[1], schemaUrl[2], isRepeated);
    if (url.pathname !== '/' || this.gRouteResolverService.isExternalUrl(url.href)) return null;
    return () => (openDirectly ? this.activeStack.push(ViewName.HOME) : this.openInTab(TabNames.TAB_HOME));
  }

  private findSchemaOpening(host: string, rest: string, isRepeated?: boolean): Opening | null {
    switch (host) {
      case 'home':
        return () => this.openInTab(TabNames.TAB_HOME);
      case 'open':
        return () => this.gDeepLinkingService.handleUrl(decodeURIComponent(rest), { isRepeated });
      default:
        return null;
    }
  }
}
