import { ApiErrorType } from '@/api/ApiError';
import { elementDestinationHeaders } from '@/api/elementDestination';
import type { ApiPath, ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Cached } from '@/framework/storage/Cached';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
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

  /** Every tree that the platform has. */
  @Cached('Content:MenuRepository.getAllCategories')
  getAllCategories(): Promise<readonly MenuNode[]> {
    return this.getTrees(undefined);
  }

  getCategoryTreeWithFilters(filter: object, noCache = false): Promise<readonly MenuNode[]> {
    return this.getTrees(filter, { cache: false, noCache });
  }

  /** The categories that the staff connected with this one. */
  @Cached('Content:MenuRepository.getCategorySubmenu')
  getCategorySubmenu(id: number): Promise<MenuNode[]> {
    return this.getList(`/categories/connected/${id}`, { cache: true });
  }

  /** The menus of every combination of these places and zones, each under the first where it stands. */
  async getMultipleMenusForPlaceAndZone(requests: { place: string; zone: string }[]) {
    if (requests.length === 0) return [];
    const places = [...new Set(requests.map(({ place }) => place))];
    const menus = await this.getTrees({ places, zones: [...new Set(requests.map(({ zone }) => zone))] });
    return menus.map((menu) => ({
      place: menu.places?.[0]?.code ?? '',
      zone: menu.places?.[0]?.zones?.[0]?.code ?? '',
      menu,
    }));
  }

  /** The first menu that stands there, with as many levels as wanted. */
  @Cached('Content:MenuRepository.getMenuForPlaceAndZone')
  async getMenuForPlaceAndZone(place: string, zone: string, level?: number): Promise<MenuNode | null> {
    const [menu = null] = await this.getTrees({ places: [place], zones: [zone], level });
    return menu;
  }

  @Cached('Content:MenuRepository.getMenuLandingPageForPlaceAndZone')
  async getMenuLandingPageForPlaceAndZone(address: {
    place: string;
    zone: string;
    menu_item?: number;
  }): Promise<MenuNode | null> {
    const url = '/categories/menu-items/landing-pages/trees';
    const filter = {
      places: [address.place],
      zones: [address.zone],
      menu_items: address.menu_item && [address.menu_item],
    };
    const [tree] = await this.getList({ url, query: { filter } }, { cache: true });
    return tree ? deepFreeze(tree) : null;
  }

  async getMenuForLandingPage(id: number): Promise<readonly MenuNode[]> {
    return (await this.get<MenuNode>(`/categories/menu-items/landing-pages/${id}`)).children ?? [];
  }

  /** Narrowed to a producer where one is chosen; with several chosen, nothing is similar. */
  async getSimilarCategories(id: number, producers: (number | string)[] = []): Promise<MenuNode[]> {
    if (producers.length > 1) return [];
    if (producers.length === 0) return this.getList(`/categories/${id}/similar-categories`);
    return this.getList({ url: `/categories/${id}/similar-categories-producer`, query: { filter: { producers } } });
  }

  getCategoryRecommendations(id: number): Promise<MenuNode[]> {
    return this.getList(`/categories/${id}/recommendation`);
  }

  /** From the department down to the category itself. */
  getCategoryPath(id: number): Promise<MenuNode[]> {
    return this.getList(`/categories/children/${id}/path`);
  }

  /** The category with all below it; null when it can't be had. */
  async getCategoryById(id: number, options: { level?: number; withSibling?: number } = {}): Promise<MenuNode | null> {
    const filter = { withChildren: 1, level: options.level || -1, withSibling: options.withSibling ?? 0 };
    try {
      const [category = null] = await this.getList({ url: `/categories/children/${id}`, query: { filter } });
      return category;
    } catch (error) {
      this.gLogger.warn('MenuRepository.getCategoryById', 'Cannot get category by ID', error);
      return null;
    }
  }

  private async getTrees(filter: object | undefined, context?: ApiRequestContext): Promise<readonly MenuNode[]> {
    const headers = elementDestinationHeaders(this.gAppService.getConfig());
    const request = { url: '/categories/tree', query: { filter } };
    return deepFreeze(await this.getList(request, { cache: true, ...context, headers }));
  }

  /** The platform may send null where there is nothing. */
  private async getList(path: ApiPath, context?: ApiRequestContext): Promise<MenuNode[]> {
    return (await this.get<MenuNode[] | null>(path, context)) ?? [];
  }
}
