/*
 * Holds the state of the buyback programme and keeps a saved valuation for each device type. A
 * valuation lives in two places: its quote id in the user storage, and its data in `valuations`,
 * loaded by that id. Saving sends the current quote and swaps the stored id, loading turns the id
 * into data, and forgetting clears both. What happens in the cart decides when the quote is sent
 * again and when it is removed. Requests run through `attempt`, which notes failures in the state
 * instead of throwing, apart from the one sent when an item is added to the cart.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { CartItemAddedEvent } from '@/services/cart/contract/events';
import type { CartElement } from '@/services/cart/contract/records';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { Buyback } from './identifiers';
import {
  type RepurchaseAnswers,
  type RepurchaseDevice,
  RepurchaseDeviceType,
  RepurchaseDeviceTypeByItemGroup,
  type RepurchaseHighestPriceEntry,
  type RepurchasePricePayload,
  type RepurchaseQuestion,
  type RepurchaseStep,
  type RepurchaseSummary,
  type RepurchaseValuationData,
  VALUATION_STORAGE_KEY,
} from './records';
import type { RepurchaseRepository } from './RepurchaseRepository';

/** An operation that is given no device type does nothing. */
export type MaybeDeviceType = RepurchaseDeviceType | null | undefined;
type ByDeviceType<T> = Record<RepurchaseDeviceType, T | null>;
interface CartProduct {
  productId: number;
  index: number;
}

const { SMARTPHONE, LAPTOP } = RepurchaseDeviceType;
export const DEVICE_TYPES = [SMARTPHONE, LAPTOP];

export const noOption = () => ({ label: '', value: '' });

/** The base of `RepurchaseService`: its state, and the saved valuations, one for each device type. Nothing here fails. */
export abstract class RepurchaseValuations {
  @inject(Buyback.RepurchaseRepository) readonly gRepurchaseRepository!: RepurchaseRepository;
  @inject(Korvo.UserStorage) readonly gFrontUserStorage!: UserStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  @Serializable('RepurchaseService.state') protected fState = {
    isLoading: false,
    isError: false,
    isDrawerOpen: false,
    currentStep: null as RepurchaseStep | null,
    /** The step may be left by the footer. */
    isFormReady: false,
    devices: null as RepurchaseDevice[] | null,
    groupIdForDevices: null as string | null,
    questions: null as RepurchaseQuestion[] | null,
    questionsState: {} as Record<number, { isVisible: boolean; isOpened: boolean }>,
    form: { device: { brand: noOption(), model: noOption() }, questions: {} as RepurchaseAnswers },
    pricePayload: { modelId: null, answers: [] } as RepurchasePricePayload,
    summaries: { [SMARTPHONE]: null, [LAPTOP]: null } as ByDeviceType<RepurchaseSummary>,
    /** The last price that was asked for didn't come, so the summary's isn't for these answers. */
    isPriceMissing: false,
    valuations: { [SMARTPHONE]: null, [LAPTOP]: null } as ByDeviceType<RepurchaseValuationData>,
    highestPrice: [] as RepurchaseHighestPriceEntry[],
    phoneProductsInCart: [] as CartProduct[],
    laptopProductsInCart: [] as CartProduct[],
  };

  /**
   * Mirrors into the state whether requests are running; this covers those made through `attempt`.
   */
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  /**
   * The live state, not a copy; `Readonly` guards its top level alone, and that just in the types.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  getFoxwayGroupId(offer: Partial<Offer> | null | undefined): string | null {
    return getOfferAttribute(offer as Offer | null, 'FoxwayItemGroup');
  }

  /**
   * Group 1 gives the smartphone, and 12, 54, 64 and 66 give the laptop; another group, or none,
   * gives null.
   */
  getDeviceTypeByFoxwayGroupId(groupId: string | null | undefined): RepurchaseDeviceType | null {
    return RepurchaseDeviceTypeByItemGroup.get(groupId ?? '') ?? null;
  }

  getValuationDataByDeviceType(type: MaybeDeviceType): RepurchaseValuationData | null {
    return type ? this.fState.valuations[type] : null;
  }

  getSummaryDataByDeviceType(type: MaybeDeviceType): RepurchaseSummary | null {
    return type ? this.fState.summaries[type] : null;
  }

  /**
   * Null without a summary, empty for a price that is no quote; saving refuses both.
   */
  getPriceQuoteIdByDeviceType(type: MaybeDeviceType): string | null {
    return this.getSummaryDataByDeviceType(type)?.priceQuoteId ?? null;
  }

  setPriceQuoteIdByDeviceType(type: MaybeDeviceType, priceQuoteId: string): void {
    const summary = this.getSummaryDataByDeviceType(type);
    if (summary) summary.priceQuoteId = priceQuoteId;
  }

  getValuationIdFromStorageByDeviceType(type: MaybeDeviceType): string | null {
    return type ? this.gFrontUserStorage.get<string>(storageKey(type)) : null;
  }

  /** Makes the saved quote the type's current one. */
  loadValuationIdByDeviceType(type: MaybeDeviceType): void {
    if (!type) return;
    const model = { id: 0, manufacturerId: 0, itemGroupId: 0, pictureUrl: '' };
    const priceQuoteId = this.getValuationIdFromStorageByDeviceType(type) ?? '';
    // The zeros and blanks hold the place of a model and price that aren't known here. The whole
    // summary is replaced, so a questionnaire's price would be lost.
    this.fState.summaries[type] = { model, priceQuoteId, price: 0 };
  }

  /**
   * Without a quote id, or with an empty one, the stored id stays.
   */
  saveValuationIdByDeviceType(type: MaybeDeviceType, priceQuoteId = this.getPriceQuoteIdByDeviceType(type)): void {
    if (type && priceQuoteId) this.gFrontUserStorage.set(storageKey(type), priceQuoteId, { ofCustomer: true });
  }

  removeValuationIdByDeviceType(type: MaybeDeviceType): void {
    if (type) this.gFrontUserStorage.remove(storageKey(type));
  }

  /** Says whether the current quote was saved; if not, the valuation from before still holds. */
  async saveBuybackValuationByDeviceType(type: MaybeDeviceType): Promise<boolean> {
    // Read before the request, since new answers can empty the summary's id while it runs. The id
    // that gets stored is then the one that was sent.
    const priceQuoteId = this.getPriceQuoteIdByDeviceType(type);
    if (!type || !priceQuoteId) return false;
    return this.attempt('saveBuybackValuationByDeviceType', 'Cannot save valuation.', async () => {
      await repeatIfLost(() => this.gRepurchaseRepository.saveBuybackValuation(priceQuoteId));
      // The valuation from before must not pass for this one, should this one fail to load.
      this.forgetValuation(type);
      // Has to follow `forgetValuation`, which also removes the stored id and would take the new
      // one with it. A failed request reaches neither line, so the old id and data stay.
      this.saveValuationIdByDeviceType(type, priceQuoteId);
    });
  }

  async loadBuybackValuationByDeviceType(type: MaybeDeviceType): Promise<void> {
    if (!type) return;
    this.fState.isError = false;
    // With the drawer open the summary belongs to the questionnaire, and its price and quote must
    // not give way to the stored id.
    if (!this.fState.isDrawerOpen) this.loadValuationIdByDeviceType(type);
    const priceQuoteId = this.getValuationIdFromStorageByDeviceType(type);
    if (!priceQuoteId) return;
    await this.attempt('loadBuybackValuationByDeviceType', 'Cannot get valuation.', async () => {
      const valuation = await this.gRepurchaseRepository.loadBuybackValuation(priceQuoteId);
      // The id is looked up again because the valuation may have been replaced or forgotten during
      // the request; late data would then belong to an id that is no longer stored.
      if (priceQuoteId === this.getValuationIdFromStorageByDeviceType(type)) this.fState.valuations[type] = valuation;
    });
  }

  /** The phone forgets it whatever the platform says, and so never sends it with a cart again. */
  async removeBuybackValuationByDeviceType(type: MaybeDeviceType): Promise<void> {
    if (!type) return;
    // Read before forgetting, which erases it.
    const priceQuoteId = this.getValuationIdFromStorageByDeviceType(type) ?? '';
    this.forgetValuation(type);
    await this.attempt('removeBuybackValuationByDeviceType', 'Cannot remove valuation.', () =>
      this.gRepurchaseRepository.removeBuybackValuation(priceQuoteId),
    );
  }

  async loadBuybackValuations(): Promise<void> {
    await Promise.all(DEVICE_TYPES.map((type) => this.loadBuybackValuationByDeviceType(type)));
  }

  async removeBuybackValuations(): Promise<void> {
    await Promise.all(DEVICE_TYPES.map((type) => this.removeBuybackValuationByDeviceType(type)));
  }

  /** Ties the saved valuation to the cart that an offer of its device type has just gone into. */
  @OnEvent(CartItemAddedEvent)
  async saveValuationByDeviceTypeIfNeeded({ offer }: { offer?: Partial<Offer> | null }): Promise<void> {
    // An unknown group gives no type, and no type gives no id, so the method ends at the check
    // below.
    const type = this.getDeviceTypeByFoxwayGroupId(this.getFoxwayGroupId(offer));
    const priceQuoteId = this.getValuationIdFromStorageByDeviceType(type);
    if (!priceQuoteId) return;
    // Goes past `attempt`, so a failure is logged but doesn't set `isError`. The stored id stays,
    // and a later product of the same kind sends it again.
    await this.gRepurchaseRepository.saveBuybackValuation(priceQuoteId).catch((error: unknown) => {
      this.gLogger.warn('RepurchaseService:saveValuationByDeviceTypeIfNeeded', 'Cannot save valuation.', error);
    });
  }

  /**
   * An `index` of -1, the usual result of a search without a match, rules the product out, as does
   * an offer without a product id or a group.
   */
  isProductValidForRepurchase(offer: Offer | null | undefined, index: number, groupId: string | null): boolean {
    return Boolean(offer?.product_id && groupId) && index !== -1;
  }

  /** Notes the cart's product, and says whether a valuation goes with it. */
  isProductEligibleForRepurchase(offer: Offer, index: number): boolean {
    const groupId = this.getFoxwayGroupId(offer);
    if (!this.isProductValidForRepurchase(offer, index, groupId)) return false;
    const type = this.getDeviceTypeByFoxwayGroupId(groupId);
    this.setProductToRepurchase({ productId: offer.product_id, index }, type === SMARTPHONE);
    // Asks for loaded data, so a stored id whose valuation hasn't been loaded yet doesn't count.
    return this.getValuationDataByDeviceType(type) !== null;
  }

  setProductToRepurchase(product: CartProduct, isPhone: boolean): void {
    if (isPhone) this.setPhoneProducts(product);
    else this.setLaptopProducts(product);
  }

  setPhoneProducts(product: CartProduct): void {
    this.fState.phoneProductsInCart = including(this.fState.phoneProductsInCart, product);
  }

  setLaptopProducts(product: CartProduct): void {
    this.fState.laptopProductsInCart = including(this.fState.laptopProductsInCart, product);
  }

  /** A valuation goes with the last product of its device type. */
  async removePhoneProduct(productId: number): Promise<void> {
    // With products 7 and 9 noted, removing 7 keeps the valuation and removing 9 drops it. An
    // empty list counts even if this product was not noted before.
    this.fState.phoneProductsInCart = without(this.fState.phoneProductsInCart, productId);
    if (this.fState.phoneProductsInCart.length === 0) await this.removeBuybackValuationByDeviceType(SMARTPHONE);
  }

  async removeLaptopProduct(productId: number): Promise<void> {
    this.fState.laptopProductsInCart = without(this.fState.laptopProductsInCart, productId);
    if (this.fState.laptopProductsInCart.length === 0) await this.removeBuybackValuationByDeviceType(LAPTOP);
  }

  /** Forgets the noted products that have left the cart. */
  async removeRepurchaseCartProducts(cartItems: CartElement[]): Promise<void> {
    const inCart = new Set(cartItems.map(({ cart_item }) => cart_item._embedded.offer.product_id));
    const gone = (products: CartProduct[]) =>
      products.map(({ productId }) => productId).filter((id) => !inCart.has(id));
    // Each call trims its list before its first wait, so the calls don't undo each other: with
    // phones 7 and 9 both gone, the first call leaves 9, the second leaves none and removes the
    // valuation once. A list with nothing gone makes no call, so an already empty one doesn't cost
    // a valuation.
    await Promise.all([
      ...gone(this.fState.phoneProductsInCart).map((id) => this.removePhoneProduct(id)),
      ...gone(this.fState.laptopProductsInCart).map((id) => this.removeLaptopProduct(id)),
    ]);
  }

  /**
   * Clears the id and the data together, so that data can't outlive its id. The platform isn't
   * told.
   */
  protected forgetValuation(type: RepurchaseDeviceType): void {
    this.removeValuationIdByDeviceType(type);
    this.fState.valuations[type] = null;
  }

  /** Says whether the work went through. Only a failure that still `matters` shows in the state. */
  protected attempt(operation: string, message: string, work: () => Promise<void>, matters = () => true) {
    return this.fRequests.write(`RepurchaseService:${operation}`, work, {
      message,
      // `matters` is asked at the moment of failure, so an overtaken price load stays silent.
      // `||=` keeps an error that is already set.
      onError: () => (this.fState.isError ||= matters()),
    });
  }
}

/**
 * For a smartphone this gives `repurchaseValuationId-smartfon`. A changed key would leave ids that
 * are already stored out of reach.
 */
function storageKey(type: RepurchaseDeviceType): string {
  return `${VALUATION_STORAGE_KEY}-${type}`;
}

/**
 * Returns the same list for a product already noted, so a product id stands in it once and keeps
 * its first `index`.
 */
function including(products: CartProduct[], product: CartProduct): CartProduct[] {
  return products.some(({ productId }) => productId === product.productId) ? products : [...products, product];
}

function without(products: CartProduct[], productId: number): CartProduct[] {
  return products.filter((product) => product.productId !== productId);
}
