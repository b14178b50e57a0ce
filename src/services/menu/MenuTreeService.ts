import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { getMainCategory } from '@/services/product/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { Menu } from './identifiers';
import type { MenuRepository } from './MenuRepository';
import type { MenuNode } from './records';

/** The category path of the listing or product shown, for breadcrumbs and analytics. */
export class MenuTreeService {
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  /** From the department down. */
  @Serializable('Content:MenuTreeService.state') private fState = { tree: [] as MenuNode[] };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  async loadDataForProductListCategoryId(id: number): Promise<void> {
    this.fState.tree = await this.gMenuRepository.getCategoryPath(id);
  }

  /** For the product page: the path of the offer's main category, which an offer without categories lacks. */
  async loadDataForOffer(offer: Offer | null): Promise<void> {
    const category = getMainCategory(offer);
    this.fState.tree = category ? await this.gMenuRepository.getCategoryPath(category.id) : [];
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
