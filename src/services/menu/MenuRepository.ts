import { ApiErrorType } from '@/api/ApiError';
import { elementDestinationHeaders } from '@/api/elementDestination';
import type { ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Cached } from '@/framework/storage/Cached';
import { deepFreeze } from '@/framework/utils/deepFreeze';
import { KeptForOffline } from '@/services/content/KeptForOffline';
import type { MenuNode } from './records';

/** The platform's number for pages that are categories. */
const CATEGORY_PAGES = 3;

/** The category tree and the shop's other menus. */
export class MenuRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly errorType = ApiErrorType.MENU;

  /** A list with the root. */
  @KeptForOffline('Content:MenuRepository.getCategoryTree')
  @Cached('Content:MenuRepository.getCategoryTree')
  async getCategoryTree(): Promise<readonly MenuNode[]> {
    const filter = { type: CATEGORY_PAGES, main_category: true };
    return this.getTrees(filter, { description: 'Product category tree' });
  }

  /** The first menu that stands there, with as many levels as wanted. */
  @Cached('Content:MenuRepository.getMenuForPlaceAndZone')
  async getMenuForPlaceAndZone(place: string, zone: string, level?: number): Promise<MenuNode | null> {
    const [menu = null] = await this.getTrees({ places: [place], zones: [zone], level });
    return menu;
  }

  @Cached('Content:MenuRepository.getMenuLandingPageForPlaceAndZone')
  async getMenuLandingPageForPlaceAndZone(address: { place: string; zone: string }): Promise<MenuNode | null> {
    const url = '/categories/menu-items/landing-pages/trees';
    const filter = { places: [address.place], zones: [address.zone] };
    const [tree] = await this.get<MenuNode[]>({ url, query: { filter } }, { cache: true });
    return tree ? deepFreeze(tree) : null;
  }

  /** From the department down to the category itself. */
  getCategoryPath(id: number): Promise<MenuNode[]> {
    return this.get(`/categories/children/${id}/path`);
  }

  /** The category with all below it; null when it can't be had. */
  async getCategoryById(id: number): Promise<MenuNode | null> {
    const filter = { withChildren: 1, level: -1, withSibling: 0 };
    try {
      const [category = null] = await this.get<MenuNode[]>({ url: `/categories/children/${id}`, query: { filter } });
      return category;
    } catch (error) {
      this.gLogger.warn('MenuRepository.getCategoryById', 'Cannot get category by ID', error);
      return null;
    }
  }

  private async getTrees(filter: object, context?: ApiRequestContext): Promise<readonly MenuNode[]> {
    const headers = elementDestinationHeaders(this.gAppService.getConfig());
    const request = { url: '/categories/tree', query: { filter } };
    return deepFreeze(await this.get<MenuNode[]>(request, { cache: true, ...context, headers }));
  }
}
