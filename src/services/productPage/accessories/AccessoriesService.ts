/*
 * Keeps the accessories shown for one product in a single state object, and loads them by one of
 * two routes. `loadAccessories` picks between a list of groups, whose first group it then opens,
 * and a plain list; `loadAccessoriesGroups` fetches groups of identifiers, whose offers
 * `loadAccessoriesByProductIdGQL` fetches one group at a time. Both routes end in `show`, which
 * alone fills the visible `accessories` after a load. Each load takes a token from a `Latest` and
 * checks it after waiting, so an overtaken answer doesn't change what is shown. Failures are
 * logged and, if still current, flagged in `isError`.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import { Product, ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer } from '@/services/product/records';
import { ProductPage } from '../identifiers';
import type { AccessoriesGroup, AccessoriesTab, NamedAccessories } from '../records';
import type { AccessoriesRepository } from './AccessoriesRepository';

type PosId = number | string | null;

// prettier-ignore
const OFFER_BLOCKS: OfferBlocks = [
  'BASE', 'GALLERY', ['CATEGORIES', { code: ['show_energy_class_icon'] }], 'AVAILABILITY', 'PRICE',
  'PROMOTION_PRICES_SALES_CHANNEL', 'HOT_DEALS', 'OPINIONS', 'OZG', 'PICKUP_DATE',
  ['ATTRIBUTES_SYSTEM', { originalName: [
    'display_name', 'brand', 'additional_text', 'points', 'GSPREMIA', 'producer', 'product_group', 'pre_index',
    'erp_id', 'energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global', 'karta towarowa',
  ] }],
];

/**
 * A function rather than a constant, so that each reset gets new arrays and records and nothing
 * written for one product turns up in the next one's state.
 */
const noProduct = () => ({
  isLoading: false,
  isAccessoriesLoading: false,
  isGroupLoading: false,
  /** What was asked for last couldn't be had. */
  isError: false,
  /** The accessories shown now. */
  accessories: [] as readonly Offer[],

  // Groups that come with their offers, for the product's page and the cart
  groups: [] as readonly AccessoriesGroup[],
  list: [] as AccessoriesTab[],
  selectedAccessoriesGroup: null as AccessoriesGroup | null,
  groupedAccessories: {} as Record<string, readonly Offer[]>,

  // Groups of identifiers, for what is offered after an addition to the cart
  groupedAccessoriesIds: [] as NamedAccessories[],
  loadedAccessoriesGroups: [] as string[],
  currentAccessoryGroup: '',
  loadedAccessoriesCache: [] as NamedAccessories<Offer>[],
  productId: null as number | null,
});

/**
 * The accessories of the product that was asked about last. No load fails, and none lands after a
 * later one or after `clearStateData`. A group that was shown once costs no second request.
 */
export class AccessoriesService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(ProductPage.AccessoriesRepository) readonly gAccessoriesRepository!: AccessoriesRepository;

  readonly offerBlocks = OFFER_BLOCKS;

  @Serializable('Product:AccessoriesService.state') private fState = noProduct();

  /**
   * Three separate trackers, because the loads nest: `loadAccessories` waits for the group list,
   * which waits for a group's offers. With one shared tracker the inner `begin` would make the
   * outer load outdated, and its `isLoading` would never be lowered.
   */
  private readonly fProductLoads = new Latest();
  private readonly fGroupListLoads = new Latest();
  private readonly fOfferLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  async loadAccessories(offer: Pick<Offer, 'product_id' | 'has_accessory' | 'has_accessory_group'>): Promise<void> {
    this.clearStateData();
    // Must come after `clearStateData`, which cancels this tracker too; a token taken earlier
    // would already be outdated.
    const isLatest = this.fProductLoads.begin();
    this.fState.isLoading = true;
    const additionals = this.gProductListAdditionalService.getAdditionals(offer.product_id);
    // A flag on the offer or in the additional data is enough. Groups win when both kinds are
    // present, and with neither no request is made and the lists stay empty.
    if (offer.has_accessory_group || additionals?.has_accessory_group) {
      await this.loadListWithFirstGroupProductAccessories(offer.product_id);
    } else if (offer.has_accessory || additionals?.has_accessory) {
      await this.loadAccessoriesByProductId(offer.product_id);
    }
    // Needs no `finally`, since the loads awaited above catch their own request failures.
    if (isLatest()) this.fState.isLoading = false;
  }

  /** For the view that has called `loadAccessories`, when it is left: nobody waits for what is still on its way. */
  endLoad(): void {
    // Clearing also cancels the trackers. A load that has finished is left alone, so its
    // accessories remain.
    if (this.fState.isLoading) this.clearStateData();
  }

  async loadListWithFirstGroupProductAccessories(productId: number, posId?: PosId): Promise<void> {
    const isLatest = this.fGroupListLoads.begin();
    this.fState.isGroupLoading = true;
    try {
      const groups = deepFreeze(await this.gAccessoriesRepository.getGroupedProductAccessories(productId, posId));
      // Leaves `isGroupLoading` as it is, because it now belongs to the newer load or was reset by
      // `clearStateData`.
      if (!isLatest()) return;
      this.fState.groups = groups;
      this.fState.list = groups.map(({ id, name, type, product_id }) => ({
        productId: product_id,
        name,
        type,
        groupId: id,
      }));
      // With a first group, `show` takes over `isGroupLoading` and lowers it at the end. Without
      // one nothing else would, so it is lowered here.
      if (groups[0]) await this.setAndLoadAccessoriesGroup(groups[0]);
      else this.fState.isGroupLoading = false;
    } catch (error) {
      if (isLatest()) Object.assign(this.fState, { isGroupLoading: false, isError: true });
      this.gLogger.warn('AccessoriesService', 'Cannot load grouped accessories', error);
    }
  }

  async setAndLoadAccessoriesGroup(group: AccessoriesGroup): Promise<void> {
    this.setSelectedCategoryAccessoriesGroup(group);
    await this.loadAccessoriesForGroup(group);
  }

  setSelectedCategoryAccessoriesGroup(group: AccessoriesGroup): void {
    this.fState.selectedAccessoriesGroup = group;
  }

  async loadAccessoriesForGroup(group: AccessoriesGroup, posId?: PosId): Promise<void> {
    // Holding the record itself matters: `clearStateData` puts a new one in the state, so an
    // answer that arrives afterwards is written to the discarded record and not to the next
    // product's.
    const known = this.fState.groupedAccessories;
    const embedded = group._embedded?.accessories?.elements;
    // Offers that came with the group spare a request, but don't replace a list already held under
    // that name. An empty embedded list isn't stored, so the group is still asked for.
    if (embedded?.length) known[group.name] ??= embedded;
    await this.show('isGroupLoading', `Cannot get group for accessories ${group.id}`, known[group.name], async () => {
      const offers = await this.gAccessoriesRepository.getAccessoriesForGroup(group.product_id, group.id, posId);
      // Stored even if another group has been chosen meanwhile, so going back to this one needs no
      // request. An empty answer counts as known too.
      return (known[group.name] = deepFreeze(offers));
    });
  }

  /** Leaves the state alone; a failure gives an empty list. */
  async getAccessoriesByProductId(productId: number, limit?: number): Promise<{ offer: Offer }[]> {
    try {
      return await this.gAccessoriesRepository.getProductAccessories({ productId, paginationLimit: limit });
    } catch (error) {
      this.gLogger.warn('AccessoriesService', `Cannot get accessories ${productId}`, error);
      return [];
    }
  }

  /**
   * Nothing is kept for reuse, so each call sends a request. Without a limit the repository's
   * default of 20 applies.
   */
  async loadAccessoriesByProductId(productId: number, limit?: number): Promise<void> {
    await this.show('isAccessoriesLoading', 'Cannot load accessories', undefined, async () => {
      const entries = await this.gAccessoriesRepository.getProductAccessories({ productId, paginationLimit: limit });
      return deepFreeze(entries.map(({ offer }) => offer));
    });
  }

  /** The groups' names and products; `loadAccessoriesByProductIdGQL` then shows one. */
  async loadAccessoriesGroups(productId: number, posId?: PosId): Promise<void> {
    // Shares its tracker with `loadAccessories`, so whichever of the two starts later makes the
    // other outdated.
    const isLatest = this.fProductLoads.begin();
    this.fState.isLoading = true;
    try {
      const groups = await this.gAccessoriesRepository.getGroupedAccessoriesIds(productId, posId);
      if (!isLatest()) return;
      // Has to run before `productId` is overwritten below. Reloading the same product keeps the
      // offers already fetched. The array is replaced, not emptied, so a group load still under
      // way adds to the old one.
      if (productId !== this.fState.productId) this.fState.loadedAccessoriesCache = [];
      this.fState.groupedAccessoriesIds = groups;
      this.fState.loadedAccessoriesGroups = groups.map(({ name }) => name);
      // Groups named "Cases" and "Cables" give the names in that order and make "Cases" current.
      this.fState.currentAccessoryGroup = groups[0]?.name ?? '';
      this.fState.productId = productId;
    } catch (error) {
      if (isLatest()) this.fState.isError = true;
      this.gLogger.warn('AccessoriesService', 'Cannot load accessories groups ids', error);
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  /** Makes the group the current one, by default the first, and shows it. */
  async loadAccessoriesByProductIdGQL(name = this.fState.loadedAccessoriesGroups[0] ?? ''): Promise<void> {
    // Taken before the request for the same reason as in `loadAccessoriesForGroup`: a late answer
    // must go into the array of the product it was asked for.
    const cache = this.fState.loadedAccessoriesCache;
    // The check is needed because the cache lookup gives an empty list both for a group never
    // fetched and for one fetched without offers. `show` would take that list as known and send no
    // request.
    const known = this.isAccessoriesFetched(name) ? this.loadAccessoriesFormInternalCache(name) : undefined;
    this.fState.currentAccessoryGroup = name;
    await this.show('isGroupLoading', 'Cannot load accessories', known, async () => {
      const accessories = deepFreeze(await this.loadOffers(this.getAccessoriesIdsByGroup(name)));
      // Reached only when the request succeeds, so a failed group is asked for again next time.
      cache.push({ name, accessories });
      return accessories;
    });
  }

  getAccessoriesIdsByGroup(groupName: string): readonly number[] {
    return this.fState.groupedAccessoriesIds.find(({ name }) => name === groupName)?.accessories ?? [];
  }

  loadOffers(productIds: readonly number[]): Promise<Offer[]> {
    return this.gProductGQLRepository.getProductOffersByProduct(
      ProductIdentifierType.PRODUCT_ID,
      productIds,
      OFFER_BLOCKS,
    );
  }

  isAccessoriesFetched(groupName: string): boolean {
    return this.fState.loadedAccessoriesCache.some(({ name }) => name === groupName);
  }

  loadAccessoriesFormInternalCache(groupName: string): readonly Offer[] {
    return this.fState.loadedAccessoriesCache.find(({ name }) => name === groupName)?.accessories ?? [];
  }

  /**
   * Cancelling makes the outstanding tokens outdated, so those loads no longer lower their own
   * flags; the fresh values do it for them. Merging keeps the same state object.
   */
  clearStateData(): void {
    for (const loads of [this.fProductLoads, this.fGroupListLoads, this.fOfferLoads]) loads.cancel();
    Object.assign(this.fState, noProduct());
  }

  /** After a failure nothing is shown, so that no group's offers stand under another one's tab. */
  private async show(
    flag: 'isGroupLoading' | 'isAccessoriesLoading',
    failure: string,
    known: readonly Offer[] | undefined,
    request: () => Promise<readonly Offer[]>,
  ): Promise<void> {
    // Taken even when the offers are known, so that a slower request for another group can't
    // replace them later.
    const isLatest = this.fOfferLoads.begin();
    // Both flags are lowered first because an overtaken load won't lower its own. If a plain list
    // is loading when a group is opened, `isAccessoriesLoading` goes false here and
    // `isGroupLoading` goes true. A known empty list is truthy, so it raises no flag.
    Object.assign(this.fState, { isGroupLoading: false, isAccessoriesLoading: false, isError: false, [flag]: !known });
    try {
      const accessories = known ?? (await request());
      if (isLatest()) this.fState.accessories = accessories;
    } catch (error) {
      if (isLatest()) Object.assign(this.fState, { accessories: [], isError: true });
      this.gLogger.warn('AccessoriesService', failure, error);
    } finally {
      if (isLatest()) this.fState[flag] = false;
    }
  }
}
