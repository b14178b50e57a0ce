/*
 * Keeps groups of compared products beside the offers loaded for them, the two being joined by
 * category name. A subclass hands `load` a request for groups, and `setGroups` stores the answer
 * and throws out offers that no longer fit it. `loadProductsWithGQL` then fetches the offers of
 * one group, so the groups have to be there before it is called. An answer that a later load has
 * overtaken is ignored.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { ProductGQL } from '@/services/product/identifiers';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import type { CompareProductsRepository } from './CompareProductsRepository';
import { Comparison } from './identifiers';
import { loadComparedOffers } from './loadComparedOffers';
import type { CompareGroup, CompareGroupsAnswer } from './records';

/** Groups of products with their offers, and the one that is shown. A group goes by its first product's category. */
export abstract class CompareGroups {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Comparison.CompareProductsRepository) readonly gCompareProductsRepository!: CompareProductsRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @Reactive() protected readonly fState = {
    /** Null before the first load and after one that failed. */
    groups: null as CompareGroupsAnswer | null,
    loadedProductsInGroups: [] as { categoryName: string; offers: Offer[] }[],
    isLoading: false,
    isProductLoading: false,
    activeCategory: '',
  };

  /**
   * Groups and offers are counted apart, so a new load of the one doesn't make the other's answer
   * stale.
   */
  private readonly fGroupLoads = new Latest();
  private readonly fOfferLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get groups(): CompareGroup[] {
    return this.fState.groups?.groups ?? [];
  }

  get activeGroup(): CompareGroup | null {
    return this.getCompareGroupByCategoryName(this.fState.activeCategory);
  }

  get activeOffers(): Offer[] {
    return this.getLoadedOffersByCategoryName(this.fState.activeCategory);
  }

  /**
   * A group without items has no category name, so no name finds it. Of two groups with the same
   * name the first is taken.
   */
  getCompareGroupByCategoryName(name: string): CompareGroup | null {
    return this.groups.find((group) => this.getCategoryNameByGroup(group) === name) ?? null;
  }

  getLoadedOffersByCategoryName(name: string): Offer[] {
    return this.entryOf(name)?.offers ?? [];
  }

  getCategoryNameByGroup(group?: CompareGroup | null): string | undefined {
    return group?.items[0]?.category;
  }

  getProductIds(group: CompareGroup): string {
    return productIdsOf(group).join(',');
  }

  /**
   * Gives the whole group that holds the product, not the single item.
   */
  getSimpleItemByProductIdFromCompareGroups(productId: number): CompareGroup | null {
    return this.groups.find((group) => productIdsOf(group).includes(productId)) ?? null;
  }

  setActiveCategory(name: string): void {
    this.fState.activeCategory = name;
  }

  setActiveCategoryBasedOnGroup(group: CompareGroup): void {
    this.setActiveCategory(this.getCategoryNameByGroup(group) ?? '');
  }

  /**
   * Touches the loaded offers alone; the group keeps its item until new groups are set. If those
   * still hold three items where two offers are left, `setGroups` drops the entry, and the offers
   * have to be loaded again.
   */
  removeProductFromCategory(name: string, { product_id: productId }: Offer): void {
    const entry = this.entryOf(name);
    if (entry) entry.offers = entry.offers.filter((offer) => offer.product_id !== productId);
  }

  /** The offers of a group, unless they are there. Never fails: the group is then without offers. */
  async loadProductsWithGQL(categoryName: string, reset = false): Promise<void> {
    // Begun even when there turns out to be nothing to load: switching to a group that is already
    // loaded thus also overtakes the load of the one before.
    const isLatest = this.fOfferLoads.begin();
    if (reset) this.fState.loadedProductsInGroups = [];
    const group = this.entryOf(categoryName) ? null : this.getCompareGroupByCategoryName(categoryName);
    // Set to false here as well, because a load that was overtaken no longer clears the flag
    // itself.
    this.fState.isProductLoading = group !== null;
    if (!group) return;
    try {
      const offers = await loadComparedOffers(this.gProductGQLRepository, productIdsOf(group));
      if (isLatest()) this.fState.loadedProductsInGroups.push({ categoryName, offers });
    } catch (error) {
      this.gLogger.warn('CompareGroupsService:loadProductsWithGQL', 'Cannot load products', error);
    }
    if (isLatest()) this.fState.isProductLoading = false;
  }

  /** Today's prices for what is shown; the other groups are loaded when they are. Fails when they can't be had. */
  async renewOffers(): Promise<void> {
    const { activeCategory: categoryName } = this.fState;
    const held = this.activeOffers;
    const ids = held.map(({ product_id: id }) => id);
    const offers = await loadComparedOffers(this.gProductGQLRepository, ids);
    // The arrays are compared by identity, so offers that were replaced or filtered in the
    // meantime, or another active category, make this answer void. Without loaded offers the
    // getter gives a new empty array each time, and nothing is stored.
    if (this.activeOffers === held) this.fState.loadedProductsInGroups = [{ categoryName, offers }];
  }

  protected async load(request: Promise<CompareGroupsAnswer>, operation: string, failure: string): Promise<void> {
    const isLatest = this.fGroupLoads.begin();
    this.fState.isLoading = true;
    // A failure becomes null and is stored like an answer, which also clears the loaded offers.
    const groups = await request.catch((error: unknown) => {
      this.gLogger.warn(`CompareGroupsService:${operation}`, failure, error);
      return null;
    });
    // An overtaken load leaves `isLoading` as it is, since the later one is still running or
    // `forget` has reset it.
    if (!isLatest()) return;
    this.setGroups(groups);
    this.fState.isLoading = false;
  }

  /** Offers that were loaded stay only where they are all that their group now holds. */
  protected setGroups(groups: CompareGroupsAnswer | null): void {
    // Has to come first: the lookup by category below reads the new groups.
    this.fState.groups = groups;
    this.fState.loadedProductsInGroups = this.fState.loadedProductsInGroups.flatMap(({ categoryName, offers }) => {
      const group = this.getCompareGroupByCategoryName(categoryName);
      const kept = offers.filter(({ product_id: id }) => group && productIdsOf(group).includes(id));
      // Offers 11, 12 and 13 for a group that now holds 11 and 12 leave two of two, and the entry
      // stays. If the group holds 11, 12 and 14, two of three are kept and the entry goes, so that
      // the next load fetches them all. For a group that is gone, 0 is compared with undefined,
      // and the entry goes too.
      return kept.length === group?.items.length ? { categoryName, offers: kept } : [];
    });
  }

  /**
   * The loads are cancelled before the state is emptied, so a late answer can't fill it again.
   * They won't clear their flags after that, which is why both are reset here.
   */
  protected forget(): void {
    this.fGroupLoads.cancel();
    this.fOfferLoads.cancel();
    this.setGroups(null);
    Object.assign(this.fState, { isLoading: false, isProductLoading: false });
  }

  private entryOf(name: string) {
    return this.fState.loadedProductsInGroups.find(({ categoryName }) => categoryName === name);
  }
}

/**
 * Asks for no more than `items`, so it serves saved comparisons as well as groups.
 */
export function productIdsOf({ items }: { items: { product_id: number }[] }): number[] {
  return items.map(({ product_id: id }) => id);
}
