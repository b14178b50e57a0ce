import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { Content } from '@/services/content/identifiers';
import type { ImageService } from '@/services/content/ImageService';
import { Links } from '@/services/links/identifiers';
import { RouteType, type ResolvedRoute } from '@/services/links/records';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { Menu } from './identifiers';
import type { MenuRepository } from './MenuRepository';
import type { MenuNode } from './records';

/** As many as a phone shows at once. */
const SEEN_AT_FIRST = 8;
const HIDING_CLASSES = ['is-menuItemHidden', 'is-globalHidden'];

/** The category tree, and how its categories are shown. */
export class MainMenuService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Content.ImageService) readonly gImageService!: ImageService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  @Serializable('TKZ0026M01:MainMenuService.state')
  private fState = {
    /** The last load has ended, with or without success. */
    isReady: false,
    /** A list with the root. */
    categories: [] as readonly MenuNode[],
    /** The menus that the customer has opened, the outermost first. */
    currentTree: [] as MenuNode[],
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  async initLoadMenu(): Promise<void> {
    if (this.fState.categories.length === 0) await this.loadMenu();
  }

  /** After a failure the customer keeps the tree that was there. */
  async loadMenu(): Promise<void> {
    this.fState.isReady = false;
    try {
      // Frozen, so that nothing of the big tree is made reactive.
      this.fState.categories = deepFreeze(await this.gMenuRepository.getCategoryTree());
    } catch (error) {
      this.gLogger.warn('MainMenuService:loadMenu', 'Cannot load menu', error);
    } finally {
      this.fState.isReady = true;
    }
  }

  addCurrentItem(item: MenuNode): void {
    this.fState.currentTree.push(item);
  }

  removeLastCurrentItem(): void {
    this.fState.currentTree.pop();
  }

  getCategoryName(item: MenuNode): string {
    return attributeOf(item, 'name_displayed_in_tree') || item.name;
  }

  /** In the icon font; empty for a category whose icon is a picture. */
  getCategoryIconName(item: MenuNode): string {
    const icon = item.icon ?? '';
    return /\.(svg|png|jpg)$/.test(icon) ? '' : icon.replace('a-icon wf ', '');
  }

  getCategoryIconUrl(item: MenuNode): string {
    const picture = attributeOf(item, 'icon_next_to_main_category');
    return this.gImageService.transform(picture, 'filemanager_original', { useHack: true }) ?? '';
  }

  isHidden(item: MenuNode): boolean {
    const classes = attributeOf(item, 'class')?.split(' ') ?? [];
    return HIDING_CLASSES.some((name) => classes.includes(name)) && !classes.includes('visible-on-app');
  }

  async checkCategoryIsLP(item: MenuNode): Promise<boolean> {
    return (await this.routerInfo(item))?.type === RouteType.PAGE;
  }

  /** Looks up in idle time where those seen first lead, so that a tap needn't wait for it. */
  async expectRoutes(items: readonly MenuNode[]): Promise<void> {
    await whenIdle();
    for (const { link } of items.slice(0, SEEN_AT_FIRST)) if (link) void this.gRouteResolverService.expectRoute(link);
  }

  routerInfo(item: MenuNode): Promise<ResolvedRoute | null> {
    return this.routerInfoByLink(item.link);
  }

  async routerInfoByLink(link: string): Promise<ResolvedRoute | null> {
    return link ? this.gRouteResolverService.resolveRoute(link) : null;
  }

  getCategoryById(id: number): Promise<MenuNode | null> {
    return this.gMenuRepository.getCategoryById(id);
  }

  /** Of the categories with the link the uppermost; null before the tree is loaded. */
  getCategoryByLink(link: string, nodes = this.fState.categories[0]?.children ?? []): MenuNode | null {
    if (!link) return null;
    for (const node of nodes) {
      const found = node.link === link ? node : this.getCategoryByLink(link, node.children ?? []);
      if (found) return found;
    }
    return null;
  }
}

function attributeOf({ attributes }: MenuNode, code: string): string | undefined {
  return attributes?.find((attribute) => attribute.code === code)?.value;
}
