import { Reactive } from '@/framework/state/stateProperties';
import type { MenuNode } from '@/services/menu/records';

export interface Breadcrumb {
  name: string;
  url: string;
  /** The page that the customer is on. */
  isActive?: boolean;
}

/** The way to the page on screen. A product page has one of its own. */
export class BreadcrumbsService {
  @Reactive() private fState = {
    breadcrumbs: [] as Breadcrumb[],
    /** A phone has room for the last ones only. */
    settings: { maxItemsOnMobile: 2 },
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Categories are taken as they come from the menu. */
  setBreadcrumbs(sources: readonly (Breadcrumb | MenuNode)[]): void {
    this.fState.breadcrumbs = sources.map(resolveCrumb);
  }

  addBreadcrumb(source: Breadcrumb | MenuNode): void {
    this.fState.breadcrumbs.push(resolveCrumb(source));
  }

  clearBreadcrumbs(): void {
    this.fState.breadcrumbs = [];
  }
}

function resolveCrumb(source: Breadcrumb | MenuNode): Breadcrumb {
  return 'id' in source ? { name: source.name, url: source.link || '#' } : source;
}
