import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { RouteBeforeEnterEvent } from '@/framework/navigation/events';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { MenuNode } from '@/services/menu/records';
import { Content } from './identifiers';

export interface Breadcrumb {
  name: string;
  url: string;
  /** The page that the customer is on. */
  isActive?: boolean;
}

export enum BreadcrumbListType {
  LINK_MENU = 1,
  STATIC_LIST_PAGE = 5,
}

type PlatformCrumb = { text: string; path: string };

/** Bound by a host whose platform keeps the ways to product lists. */
export interface BreadcrumbRepository {
  getProductListBreadcrumb(
    request: Record<string, number | null | undefined>,
  ): Promise<PlatformCrumb | PlatformCrumb[]>;
}

/** The way to the page on screen. A product page has one of its own. */
export class BreadcrumbsService {
  @injectOptional(Content.BreadcrumbRepository) readonly gBreadcrumbRepository!: BreadcrumbRepository | null;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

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
    this.fState.breadcrumbs = sources.map((source) => this.resolveCrumb(source));
  }

  addBreadcrumb(source: Breadcrumb | MenuNode): void {
    this.fState.breadcrumbs.push(this.resolveCrumb(source));
  }

  clearBreadcrumbs(): void {
    this.fState.breadcrumbs = [];
  }

  /** Where a router leads through the pages, a route brings its own way. */
  @OnEvent(RouteBeforeEnterEvent)
  setDefaultBreadcrumbs({ route }: RouteBeforeEnterEvent): void {
    this.setBreadcrumbs(route.breadcrumbs ?? []);
  }

  /** Adds the way to a product list, where a repository knows it. */
  async loadProductListBreadcrumb(
    listId: number,
    listMenuItemId: number | null,
    type: BreadcrumbListType,
  ): Promise<void> {
    if (!this.gBreadcrumbRepository) return;
    const request =
      type === BreadcrumbListType.STATIC_LIST_PAGE
        ? { product_list_menu_item_id: null, product_list_id: listId }
        : { menu_item_id: listId, product_list_menu_item_id: listMenuItemId };
    try {
      const crumbs = [await this.gBreadcrumbRepository.getProductListBreadcrumb(request)].flat();
      for (const crumb of crumbs)
        this.addBreadcrumb({ name: crumb.text, url: crumb.path, isActive: crumb === crumbs.at(-1) });
    } catch (error) {
      this.addBreadcrumb({
        name: this.gTranslationService.translate('Product.CustomList.DefaultName'),
        url: '',
        isActive: true,
      });
      this.gLogger.warn('BreadcrumbsService:loadProductListBreadcrumb', error);
    }
  }

  resolveCrumb(source: Breadcrumb | MenuNode): Breadcrumb {
    return 'id' in source ? this.convertMenuItem(source) : source;
  }

  convertMenuItem({ name, link }: MenuNode): Breadcrumb {
    return { name, url: link || '#' };
  }
}
