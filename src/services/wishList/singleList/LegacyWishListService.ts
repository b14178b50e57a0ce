/*
 * Keeps one list in the phone's storage and, for a logged-in customer, a second one on the
 * platform. A load reads both, stores their union on the phone and sends the platform what it
 * lacks. Later changes go to the platform first and then to the phone, so a refusal leaves the
 * phone's list as it was. Operations run inside `work`, which keeps `isLoading` and turns errors
 * into warnings, so callers see a resolved promise even after a failure. The page loads also share
 * `isBusy`, which lets one run at a time.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { Product } from '@/services/product/identifiers';
import type { ProductRepository } from '@/services/product/ProductRepository';
import type { Offer } from '@/services/product/records';
import { WishListAddEvent, WishListClearEvent, WishListReadyEvent } from '../events';
import { WishList } from '../identifiers';
import type { WishListApiRepository } from './WishListApiRepository';
import type { WishListStorageRepository } from './WishListStorageRepository';

/**
 * Serves three ends: the storage key on the phone, a guest's `wishListId`, and the name of a list
 * newly created on the platform. Another value would leave the stored lists behind.
 */
const STORAGE_KEY = 'Customer.WishList.products';
/**
 * The limit for each read. With 1000 from the phone and 1000 from the platform, a merged list can
 * still reach 2000.
 */
const MOST_ITEMS = 1000;

/** The older design: one list on the phone, which each load merges into the customer's list on the platform. */
export class LegacyWishListService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  @inject(Product.ProductRepository) readonly gProductRepository!: ProductRepository;
  @inject(WishList.WishListApiRepository) readonly gWishListApiRepository!: WishListApiRepository;
  @inject(WishList.WishListStorageRepository) readonly gWishListStorageRepository!: WishListStorageRepository;

  /**
   * Compared with the whole route name, unlike `Checkout`, which `loadList` finds anywhere in it.
   */
  readonly loadBlackList = ['Order:OrderCancel'];

  /**
   * `products` mirrors the phone's list and `remoteProducts` the platform's. `remoteOffersCount`
   * is set by `getRemoteProducts`, not by a load of the list.
   */
  @Serializable('Customer:WishListService.state')
  private readonly fState = {
    isBusy: false,
    isLoading: true,
    currentPage: 1,
    remoteOffersCount: 0,
    itemsPerPage: 6,
    products: [] as number[],
    remoteProducts: [] as number[],
    offers: [] as Offer[],
    /** A guest's is the key of the list on the phone. */
    wishListId: null as string | null,
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLoggedIn(): boolean {
    return this.gCustomerService.isLoggedIn;
  }

  get totalPages(): number {
    // Seven products at six per page make two pages; an empty list has none.
    return Math.ceil(this.fState.products.length / this.fState.itemsPerPage);
  }

  get totalPagesRemote(): number {
    // Counts the offers that were found, so it can be lower than the length of `remoteProducts`
    // suggests.
    return Math.ceil(this.fState.remoteOffersCount / this.fState.itemsPerPage);
  }

  isProductOnWishList(productId: number): boolean {
    return this.fState.products.includes(productId);
  }

  isProductOnRemoteWishList(productId: number): boolean {
    return this.fState.remoteProducts.includes(productId);
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onProfileLoaded(): Promise<void> {
    return this.loadList();
  }

  /**
   * Does nothing on the excluded routes unless `force` is set; the profile event loads without it.
   */
  async loadList(force = false): Promise<void> {
    const route = this.gRouter.currentRoute.name;
    if (!force && (this.loadBlackList.includes(route) || route.includes('Checkout'))) return;
    // Emptied before the requests, so after a failed load no product counts as being on the
    // platform's list.
    Object.assign(this.fState, { isBusy: false, remoteProducts: [] });
    await this.work('loadList', async () => {
      const { gWishListApiRepository: api, gWishListStorageRepository: storage, isLoggedIn } = this;
      const wishListId = isLoggedIn ? await this.findRemoteList() : STORAGE_KEY;
      const remoteProducts = isLoggedIn ? await api.getWishListItems(wishListId, 0, MOST_ITEMS) : [];
      // The customer may have come or gone during the requests. Stopping before the storage is
      // written keeps the products of one state out of the other's list; no ready event follows.
      if (isLoggedIn !== this.isLoggedIn) return;
      const local = storage.getWishListItems(STORAGE_KEY, 0, MOST_ITEMS);
      // The phone's products come first and duplicates fall out: `[9018]` merged with `[9001,
      // 9018]` gives `[9018, 9001]`.
      const products = storage.setWishListItems([...local, ...remoteProducts], STORAGE_KEY);
      Object.assign(this.fState, { wishListId, remoteProducts, products });
      for (const productId of isLoggedIn ? local.filter((item) => !remoteProducts.includes(item)) : []) {
        // Not awaited, so the ready event doesn't wait for these requests, and one that fails is
        // logged without stopping the rest. `remoteProducts` takes them in with the next load.
        api.add(productId, wishListId).catch((error: unknown) => this.warn('loadList', error));
      }
      this.gEvents.publish(WishListReadyEvent);
    });
  }

  add(offer: Offer): Promise<void> {
    const { product_id: productId } = offer;
    return this.work('add', async () => {
      // A product that the platform already has isn't sent again, but still goes into the phone's
      // list.
      if (this.remoteId && !this.isProductOnRemoteWishList(productId)) {
        await this.gWishListApiRepository.add(productId, this.remoteId);
        this.fState.remoteProducts.push(productId);
      }
      this.fState.products = this.gWishListStorageRepository.add(productId, STORAGE_KEY);
      this.gEvents.publish(WishListAddEvent, { offer });
    });
  }

  remove(productId: number): Promise<void> {
    return this.work('remove', async () => {
      // Has to go from both lists. Left on the platform, the product would come back with the next
      // merge.
      if (this.remoteId) {
        await this.gWishListApiRepository.remove(productId, this.remoteId);
        this.fState.remoteProducts = this.fState.remoteProducts.filter((item) => item !== productId);
        // The count may still be 0 when no page of the platform's list was loaded, hence the lower
        // bound.
        this.fState.remoteOffersCount = Math.max(0, this.fState.remoteOffersCount - 1);
      }
      this.fState.products = this.gWishListStorageRepository.remove(productId, STORAGE_KEY);
    });
  }

  clear(): Promise<void> {
    return this.work('clear', async () => {
      // Awaited before `forget`, so a refusal by the platform leaves the phone's list standing.
      if (this.remoteId) await this.gWishListApiRepository.clear(this.remoteId);
      this.forget();
    });
  }

  async getProducts(page: number): Promise<void> {
    await this.showPage('getProducts', page, (offset, limit) => {
      const productIds = this.gWishListStorageRepository.getWishListItems(STORAGE_KEY, offset, limit);
      return this.gProductRepository.getProductOffersByIds(productIds);
    });
  }

  /** All are loaded, since only those that the shop still has count for the pages. */
  async getRemoteProducts(page: number): Promise<void> {
    await this.showPage('getRemoteProducts', page, async (offset, limit) => {
      const productIds = this.fState.remoteProducts;
      // Takes the old page away before the request, so it stays empty if that fails.
      this.fState.offers = [];
      const found = await this.gProductRepository.getProductOffersByIds(productIds, {
        itemsPerPage: MOST_ITEMS,
        page: 1,
      });
      // Brings the offers into the order of the list and leaves out products without one. If 9002
      // of `[9001, 9002, 9003]` isn't found, the other two remain and the count is 2.
      const offers = productIds.flatMap((id) => found.find(({ product_id }) => product_id === id) ?? []);
      this.fState.remoteOffersCount = offers.length;
      return offers.slice(offset, offset + limit);
    });
  }

  @OnEvent(CustomerLeftEvent)
  clearAfterLogout(): void {
    // Nothing is sent to the platform here, so the customer's list there survives the logout.
    this.fState.wishListId = null;
    this.forget();
  }

  /**
   * Null for a guest, and also for a customer whose first load hasn't finished, while `wishListId`
   * is still the phone's key. Changes then touch just the phone, and the next load merges them.
   */
  private get remoteId(): string | null {
    return this.isLoggedIn && this.fState.wishListId !== STORAGE_KEY ? this.fState.wishListId : null;
  }

  private async findRemoteList(): Promise<string> {
    const lists = await this.gWishListApiRepository.getWishLists();
    const list = lists.find((each) => each.default) ?? lists.at(0);
    // The default list wins, then the first one. A new list is created when the platform returns
    // none.
    return String(list?.id ?? (await this.gWishListApiRepository.createWishList(STORAGE_KEY)));
  }

  private forget(): void {
    this.gWishListStorageRepository.clear(STORAGE_KEY);
    Object.assign(this.fState, { products: [], offers: [], remoteProducts: [], remoteOffersCount: 0 });
    this.gEvents.publish(WishListClearEvent);
  }

  private async showPage(operation: string, page: number, load: (offset: number, limit: number) => Promise<Offer[]>) {
    // A call during another page load is dropped without an error.
    if (this.fState.isBusy) return;
    const { itemsPerPage } = this.fState;
    this.fState.isBusy = true;
    await this.work(operation, async () => {
      // Page 2 at six per page starts at offset 6. `currentPage` moves together with the offers,
      // so a failed load leaves it where it was.
      Object.assign(this.fState, { offers: await load((page - 1) * itemsPerPage, itemsPerPage), currentPage: page });
    });
    // Reached after a failure too, because `work` catches the error; otherwise paging would stay
    // blocked.
    this.fState.isBusy = false;
  }

  private async work(operation: string, run: () => Promise<void>): Promise<void> {
    this.fState.isLoading = true;
    await run().catch((error: unknown) => this.warn(operation, error));
    this.fState.isLoading = false;
  }

  private warn(operation: string, error: unknown): void {
    this.gLogger.warn(`WishListService:${operation}`, error);
  }
}
