/*
 * Keeps one wish list record together with the offers fetched for it, and derives paging from the
 * record. Reads take a slice of the record's product ids, turn them into offers through a shared
 * batch, and merge the answer into the state, unless the state was reset meanwhile. Writes are
 * handed to an update strategy, which reports back through this service's setters. The record and
 * the offers are separate: setting a new record doesn't load or drop offers.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Batch } from '@/framework/utils/requests/Batch';
import { Latest } from '@/framework/utils/requests/Latest';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { WishListClearEvent } from './events';
import { WishList } from './identifiers';
import { createPlaceholder, isSameId, type WishListContext, type WishListId, type WishListRecord } from './records';
import type { WishListUpdateStrategy } from './WishListUpdateStrategy';

// prettier-ignore
const OFFER_BLOCKS: OfferBlocks = [
  'BASE', 'GALLERY', 'CATEGORIES', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'MENU_ITEM_ATTRIBUTES', 'OPINIONS',
  'PRODUCT_ID', 'AVAILABILITY', 'IS_SZS_AVAILABLE', 'MARKETPLACE_SELLERS', 'EMBLEMS', 'HOT_DEALS', 'FLAGS',
  'PREVIEW_INFO', 'SWITCHES',
  ['ATTRIBUTES_SYSTEM', { originalName: [
    'marketplace_product', 'erp_id', 'producer', 'energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global',
    'karta towarowa', 'in_product_set_item', 'outlet_description',
  ] }],
];

/**
 * A function, so that each list and each reset gets its own object and arrays.
 */
const defaultState = () => ({
  isBusy: false,
  /** The last write failed. */
  isError: false,
  itemsPerPage: 10,
  currentPage: 1,
  isInitialLoaded: false,
  offers: [] as Offer[],
  wishList: createPlaceholder(),
});

/** One wish list. Its writes never fail: they say whether they were made, and set `isError` when they weren't. */
export class WishListService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  /**
   * Optional, because the strategy is bound only once the chunk of the configured kind is loaded.
   */
  @injectOptional(WishList.WishListUpdateStrategy) readonly gUpdateStrategy!: WishListUpdateStrategy | null;

  /** Null until it is read. */
  @Reactive() isMarketplaceEnabled: boolean | null = null;

  /**
   * resetState swaps the whole object, so read through `state` each time and don't hold on to an
   * earlier one.
   */
  @Reactive() private fState = defaultState();
  private readonly fOfferLoads = new Latest();
  private readonly fProducts = new Batch((productIds: number[]) => this.requestProducts(productIds));
  private fUpdateStrategy?: WishListUpdateStrategy;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get wishListId(): WishListId {
    return this.fState.wishList.id;
  }

  get offers(): Offer[] {
    return this.fState.offers;
  }

  get isEmpty(): boolean {
    return this.fState.wishList.itemsCount === 0;
  }

  get itemsPerPage(): number {
    return this.fState.itemsPerPage;
  }

  /**
   * 21 items at 10 a page make 3 pages. An empty list has 0, which also keeps canLoadMore false on
   * page 1.
   */
  get totalPages(): number {
    return Math.ceil(this.fState.wishList.itemsCount / this.itemsPerPage);
  }

  get canLoadMore(): boolean {
    return this.fState.currentPage < this.totalPages;
  }

  get currentPageProductsIds(): WishListId[] {
    return this.getProductsIdsForPage(this.fState.currentPage);
  }

  /**
   * The list's own strategy comes first, then the injected one, which is kept from then on. With
   * neither, reading this logs and throws.
   */
  get updateStrategy(): WishListUpdateStrategy {
    const strategy = this.fUpdateStrategy ?? this.gUpdateStrategy;
    if (!strategy) {
      this.gLogger.error('WishListService:updateStrategy', 'No update strategy found');
      throw new Error('WishListService:updateStrategy - No update strategy found');
    }
    this.setUpdateStrategy(strategy);
    return strategy;
  }

  /**
   * The link goes both ways: the strategy writes its answers to the one service it holds. A
   * strategy instance must therefore not be shared between lists, or the answers would go to the
   * list that was set last.
   */
  setUpdateStrategy(strategy: WishListUpdateStrategy): void {
    strategy.setWishListService(this);
    this.fUpdateStrategy = strategy;
  }

  /**
   * Pages count from 1: page 2 at 10 a page is slice(10, 20). A page past the end gives an empty
   * array.
   */
  getProductsIdsForPage(page: number): WishListId[] {
    return this.fState.wishList.items.slice((page - 1) * this.itemsPerPage, page * this.itemsPerPage);
  }

  hasItem(productId: WishListId): boolean {
    return this.fState.wishList.items.some((item) => isSameId(item, productId));
  }

  /** A silent write leaves `isBusy` off. */
  add(offer: Offer, context?: WishListContext, silent = false): Promise<boolean> {
    return this.updateStrategy.add(offer, context, silent);
  }

  remove(offer: Offer, silent = false): Promise<boolean> {
    return this.updateStrategy.remove(offer, silent);
  }

  clear(): Promise<boolean> {
    return this.updateStrategy.clear();
  }

  /** True when the offer was added. */
  async toggle(offer: Offer): Promise<boolean> {
    // False covers a removal, a removal that failed and an add that failed; `isError` tells the
    // failures apart.
    if (!this.hasItem(offer.product_id)) return this.add(offer);
    await this.remove(offer);
    return false;
  }

  /** Without the products of marketplace sellers, unless these are known to be switched on. */
  async loadProductsData(productIds: readonly WishListId[]): Promise<Offer[]> {
    // The batch is keyed by number, as is the map that requestProducts returns.
    const offers = await Promise.all(productIds.map((id) => this.fProducts.get(Number(id))));
    // Products without an offer are dropped, so a page can come out short: 10 ids with 2 unknown
    // give at most 8 offers.
    return offers
      .filter((offer) => offer !== undefined)
      .filter((offer) => this.isMarketplaceEnabled || getOfferAttribute(offer, 'marketplace_product') !== 'Tak');
  }

  async loadIsWishlistMarketplaceEnabled(): Promise<void> {
    // "Off" may have been a failure.
    if (this.isMarketplaceEnabled) return;
    this.setIsBusy(true);
    this.isMarketplaceEnabled = await this.gControlPanelService.getBooleanValue(
      ControlPanelKeys.WISH_LIST_MARKETPLACE_ENABLED,
    );
    this.setIsBusy(false);
  }

  async loadOffers(page: number): Promise<void> {
    // Only loadProductsSliced, starting from 0, turns this on again.
    this.fState.isInitialLoaded = false;
    await this.loadInto('loadOffers', this.getProductsIdsForPage(page), (offers) => ({ offers, currentPage: page }));
  }

  async loadMoreProducts(): Promise<void> {
    if (!this.canLoadMore) return;
    // The new page number is stored only with its offers, so after a failure the same page is
    // asked for again. Two calls at once both ask for that page, and followedBy keeps its offers
    // from appearing twice.
    const currentPage = this.fState.currentPage + 1;
    await this.loadInto('loadMoreProducts', this.getProductsIdsForPage(currentPage), (offers) => ({
      offers: this.followedBy(offers),
      currentPage,
    }));
  }

  /**
   * `end` is exclusive, and `currentPage` stays as it is. Once the slice from 0 has arrived, later
   * slices leave `isInitialLoaded` on.
   */
  async loadProductsSliced(start: number, end: number): Promise<void> {
    await this.loadInto('loadProductsSliced', this.fState.wishList.items.slice(start, end), (offers) => ({
      offers: this.followedBy(offers),
      isInitialLoaded: this.fState.isInitialLoaded || start === 0,
    }));
  }

  /**
   * Replace the record, don't change it in place: the manager compares record identity to notice
   * that a list changed while its own load was under way.
   */
  setWishList(record: WishListRecord): void {
    this.fState.wishList = record;
  }

  setIsBusy(isBusy: boolean): void {
    this.fState.isBusy = isBusy;
  }

  setIsError(isError: boolean): void {
    this.fState.isError = isError;
  }

  setOffers(offers: Offer[]): void {
    this.fState.offers = offers;
  }

  /**
   * Takes the offer's id, not the product's, and touches only the loaded offers. The strategy
   * updates the record's items separately.
   */
  removeOffer(offerId: Offer['id']): void {
    this.setOffers(this.offers.filter(({ id }) => id !== offerId));
  }

  /**
   * Cancelling comes first, so that a load still under way can't put its offers into the fresh
   * state. The strategy and `isMarketplaceEnabled` survive a reset.
   */
  resetState(): void {
    this.fOfferLoads.cancel();
    this.fState = defaultState();
  }

  /**
   * Waiting writes are cancelled before the reset, or a late answer would bring the former
   * customer's list back. The field is read directly because the getter would throw for a list
   * without a strategy.
   */
  clearAfterLogout(): void {
    this.fUpdateStrategy?.cancel();
    this.gEvents.publish(WishListClearEvent);
    this.resetState();
  }

  private async requestProducts(productIds: number[]): Promise<Map<number, Offer>> {
    const offers = await this.gProductGQLRepository.getProductOffersByProduct(
      ProductIdentifierType.PRODUCT_ID,
      productIds,
      OFFER_BLOCKS,
      undefined,
      { description: 'Load products from wish list' },
    );
    // A product without an offer has no entry; of two offers for one product the later one stays.
    return new Map(offers.map((offer) => [offer.product_id, offer]));
  }

  /**
   * An offer that comes again moves to its new place with its new data: ids 1, 2, 3 followed by 2,
   * 4 give 1, 3, 2, 4.
   */
  private followedBy(more: Offer[]): Offer[] {
    return [...this.offers.filter(({ id }) => !more.some((offer) => offer.id === id)), ...more];
  }

  /**
   * `changes` is a function so that it runs when the answer is there, and merges with the offers
   * held at that moment, not those from the start of the load.
   */
  private async loadInto(
    operation: string,
    productIds: WishListId[],
    changes: (offers: Offer[]) => Partial<typeof this.fState>,
  ): Promise<void> {
    if (this.fState.wishList.items.length === 0) return this.setOffers([]);
    // Taken before the first wait, so that a reset during the request is noticed.
    const isWanted = this.fOfferLoads.current();
    this.setIsBusy(true);
    try {
      const offers = await this.loadProductsData(productIds);
      // An item may have been removed from the list during the request; without the filter its
      // offer would reappear.
      if (isWanted()) Object.assign(this.fState, changes(offers.filter((offer) => this.hasItem(offer.product_id))));
    } catch (error) {
      // `isError` speaks of writes only, so a failed load is just logged, and offers and page stay
      // as they were.
      this.gLogger.warn(`WishListService:${operation}`, 'Could not load offers', error);
    }
    this.setIsBusy(false);
  }
}
