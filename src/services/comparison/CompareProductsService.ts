/*
 * Holds a copy of the comparison list and changes it after the platform has accepted the change.
 * Adding and removing go through `write`, which marks the service busy, then through
 * `setProducts`, and end in an event that makes `CompareGroupsService` load its groups again.
 * Whole lists come in through `load`, where the newest request wins.
 */
import { isRefusal } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { CompareErrorCode } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import type { CompareProductsRepository } from './CompareProductsRepository';
import {
  AddToCompareEvent,
  AddToCompareFailedEvent,
  CompareProductsClearedEvent,
  RemoveFromCompareEvent,
} from './events';
import { Comparison } from './identifiers';
import { loadComparedOffers } from './loadComparedOffers';

const HISTORY_KEY = 'CompareHistory';
const ADD_MEASURE = 'APP_ADD_TO_COMPARE';

/** The products put aside to compare, as one list: what the scales on every tile show. */
export class CompareProductsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Comparison.CompareProductsRepository) readonly gCompareProductsRepository!: CompareProductsRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @OfCustomer()
  @Serializable('Customer:CompareProductsService.state')
  private readonly fState = {
    products: [] as Offer[],
    isLoading: false,
    isBusy: false,
    /** `loadProductsWithGQL` has run. */
    isReady: false,
    /** One switch for all grids. */
    showDifferences: false,
    /** Why the platform refused the last add, as its code; the error drawer is open while there is one. */
    errorMessage: '',
  };

  /**
   * Shared by the plain load and the one with given ids, so whichever was begun last fills the
   * list.
   */
  private readonly fLoads = new Latest();
  private readonly fOwner = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * Goes by product, so another offer of the same product counts as being on the list.
   */
  isProductOnUserComparelist({ product_id: productId }: Pick<Offer, 'product_id'>): boolean {
    return this.fState.products.some((offer) => offer.product_id === productId);
  }

  /** At the start and after a login, which doesn't wait for it. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onProfileLoaded(): void {
    // The promise can be dropped, because `load` turns a failed request into an empty list.
    void this.loadProducts();
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    void this.loadProducts();
  }

  /** Never fails; a list that can't be had counts as empty. */
  loadProducts(): Promise<void> {
    return this.load(this.gCompareProductsRepository.getProductsList());
  }

  async loadProductsWithGQL(productIds: number[]): Promise<void> {
    if (this.fState.isReady) return;
    // Set before the wait, so a second call returns at once even while the first is running, and
    // its ids are not used. A failure doesn't reset it.
    this.fState.isReady = true;
    await this.load(loadComparedOffers(this.gProductGQLRepository, productIds));
  }

  /** A refusal ends in `errorMessage`; after any other failure nobody knows, and this fails. Does nothing while busy. */
  async addProduct(offer: Offer, showSnackbar = true): Promise<void> {
    // Has to stand before the call of `write`: building its argument already sends the request.
    if (this.fState.isBusy) return;
    try {
      await this.write(this.gCompareProductsRepository.addProduct(offer.product_id), async () => {
        // The product is taken out before it is put at the end, so it can't be listed twice:
        // adding A to A, B gives B, A.
        this.setProducts([...this.productsWithout(offer), offer]);
        // Comes after the list has changed, so listeners already find the product on it.
        await this.tell(AddToCompareEvent, { ...productOf(offer), showSnackbar });
      });
    } catch (error) {
      // Sent for a refusal and for an unknown outcome alike, before the two part ways below.
      await this.tell(AddToCompareFailedEvent, {});
      this.gLogger.warn('CompareProductsService:AddProduct', 'Cannot add product to compare', error);
      // After a refusal the promise resolves, so a caller has to look at `errorMessage` to learn
      // that nothing was added.
      if (!isRefusal(error)) throw error;
      const { message } = (error.data ?? {}) as { message?: string };
      // A refusal that brings no message gets the general code, so that there is still something
      // to show.
      this.fState.errorMessage = message || CompareErrorCode.UKNOWNN_EXCEPTION;
    }
  }

  async removeProduct(offer: Offer): Promise<void> {
    try {
      await this.write(this.gCompareProductsRepository.removeProduct(offer.product_id), async () => {
        this.setProducts(this.productsWithout(offer));
        await this.tell(RemoveFromCompareEvent, productOf(offer));
      });
    } catch (error) {
      // Unlike in `addProduct`, a refusal is passed on to the caller like any other failure.
      this.gLogger.warn('CompareProductsService:removeProduct', 'Cannot remove product from compare', error);
      throw error;
    }
  }

  async toggleProduct(offer: Offer): Promise<void> {
    if (this.isProductOnUserComparelist(offer)) return this.removeProduct(offer);
    this.gUserTimingService.startMeasure(ADD_MEASURE);
    // The measured time includes the listeners' work, since `addProduct` waits for them. Removing
    // isn't measured.
    await this.addProduct(offer);
    this.gUserTimingService.stopMeasure(ADD_MEASURE);
  }

  async removeProducts(): Promise<void> {
    await this.write(this.gCompareProductsRepository.removeProducts(), async () => {
      this.setProducts([]);
      // Not waited for, in contrast to `tell`. A failure of the request skips this and reaches the
      // caller.
      this.gEvents.publish(CompareProductsClearedEvent);
    });
  }

  clearErrorMessage(): void {
    this.fState.errorMessage = '';
  }

  toggleDifferences(isShown: boolean): void {
    this.fState.showDifferences = isShown;
  }

  resetDifferences(): void {
    this.toggleDifferences(false);
  }

  saveToHistory(label: string, url: string, route: unknown): void {
    // There is one key, so a new entry takes the place of the last one.
    this.gUserStorage.set(HISTORY_KEY, { label, url, route }, { ofCustomer: true });
  }

  /**
   * Takes a request that is already on its way. The list held so far stays visible until the
   * answer is there.
   */
  private async load(request: Promise<Offer[]>): Promise<void> {
    const isLatest = this.fLoads.begin();
    this.fState.isLoading = true;
    const products = await request.catch(() => []);
    // List and flag change together, and an overtaken load touches neither: `isLoading` stays true
    // until the newest one has ended.
    if (isLatest()) Object.assign(this.fState, { products, isLoading: false });
  }

  /**
   * Runs `apply` after the platform has agreed; when `request` fails, `apply` is skipped and the
   * error goes to the caller.
   */
  private async write(request: Promise<unknown>, apply: () => Promise<void>): Promise<void> {
    const isOwnerHere = this.fOwner.current();
    // A new attempt also takes away the message of the last refusal.
    Object.assign(this.fState, { isBusy: true, errorMessage: '' });
    try {
      await request;
      if (isOwnerHere()) await apply();
    } finally {
      // Covers `apply` too, so the service stays busy until the listeners that `tell` waits for
      // are done, and is freed after a failure as well.
      this.fState.isBusy = false;
    }
  }

  /**
   * Shows the change at once. If a load is running, a new one overtakes it, and the list may be
   * replaced once more by that answer.
   */
  private setProducts(products: Offer[]): void {
    this.fState.products = products;
    // The load that is under way may not know of the change.
    if (this.fState.isLoading) void this.loadProducts();
  }

  private productsWithout({ product_id: productId }: Offer): Offer[] {
    return this.fState.products.filter((offer) => offer.product_id !== productId);
  }

  /** Waits for the groups to follow. A listener's failure, which the bus logs, doesn't undo the change. */
  private async tell<T extends object>(type: new () => T, payload: Partial<T>): Promise<void> {
    await this.gEvents.trigger(type, payload).catch(() => undefined);
  }
}

/**
 * The part that the events for adding and removing have in common.
 */
function productOf(offer: Offer) {
  return { productId: offer.product_id, productSKU: getOfferItemId(offer) };
}
