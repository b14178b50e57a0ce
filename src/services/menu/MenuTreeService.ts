import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { getMainCategory } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { Menu } from './identifiers';
import type { MenuRepository } from './MenuRepository';
import type { MenuNode } from './records';

/** The category path of the listing or product shown, for breadcrumbs and analytics. */
export class MenuTreeService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  /** From the department down. */
  @Serializable('Content:MenuTreeService.state') private fState = { tree: [] as MenuNode[] };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** A screen that keeps its own path says so each time it comes to the front. */
  setPath(path: readonly MenuNode[]): void {
    this.fState.tree = [...path];
  }

  async loadDataForProductListCategoryId(id: number): Promise<void> {
    this.fState.tree = await this.gMenuRepository.getCategoryPath(id);
  }

  /** For the product page that shows the offer. */
  async loadData(offer: Offer | null): Promise<void> {
    this.fState.tree = await this.getCurrentTree(offer);
  }

  /** The path of the offer's main category, which an offer without categories lacks. */
  async getCurrentTree(offer: Offer | null): Promise<MenuNode[]> {
    const category = getMainCategory(offer);
    return category ? this.gMenuRepository.getCategoryPath(category.id) : [];
  }

  /** Empty when it can't be had. */
  async getCategoryPath(id: number): Promise<MenuNode[]> {
    try {
      return await this.gMenuRepository.getCategoryPath(id);
    } catch (error) {
      this.gLogger.warn('MenuTreeService.getCategoryPath', 'Cannot get category path', error);
      return [];
    }
  }

  getTop(): MenuNode | undefined {
    return this.fState.tree.at(0);
  }

  getActive(): MenuNode | undefined {
    return this.fState.tree.at(-1);
  }

  getPreLast(): MenuNode | undefined {
    return this.fState.tree.at(-2);
  }

  /** What stands for the listing among its neighbours: its parent, if that isn't a whole department. */
  getConditionalPreLast(): MenuNode | undefined {
    return this.fState.tree.length > 2 ? this.getPreLast() : this.getActive();
  }
}
