import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { UAInteractionEvent } from '@/services/analytics/events';
import { AppHarvesterEvents } from '@/services/analytics/harvester/appHarvesterEvents';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { Analytics } from '@/services/analytics/identifiers';
import type { CartService } from '@/services/cart/CartService';
import { AvailabilityGroupLabel } from '@/services/cart/contract/constants';
import { AddToCartTrackingEvent, CartErrorMessageEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { plainReasonOf, reasonOf } from '@/services/cart/refusals/refusals';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import type { CustomerRepository } from '@/services/customer/CustomerRepository';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';

const { AVAILABLE, AVAILABLE_IN_SHOPS, UNAVAILABLE } = AvailabilityGroupLabel;
const ORDER: string[] = [AVAILABLE, AVAILABLE_IN_SHOPS, UNAVAILABLE];

// prettier-ignore
const BLOCKS: OfferBlocks = [
  'ID', 'PRODUCT_ID', 'CATEGORIES', 'EMBLEMS', 'IS_SZS_AVAILABLE', 'IS_OUTLET', 'NAME', 'GALLERY', 'PRICE',
  'PROMOTION_PRICES_SALES_CHANNEL', 'SALES_PANEL_PRICE', 'OPINIONS', 'AVAILABILITY', 'PICKUP_DATE', 'OZG',
  'UNIT_USE_PRICE_WEB', 'UNIT_USE_CLUB_PRICE_WEB', 'UNIT_CLUB_PRICE_APP', 'UNIT_PRICE_WEB', 'UNIT_PRICE_APP',
  'UNIT_CLUB_PRICE_WEB', 'SWITCHES', 'MARKETPLACE_SELLERS',
  ['ATTRIBUTES_SYSTEM', { originalName: ['erp_id', 'pre_index', 'producer', 'points', 'GSPREMIA'] }],
];

/** The screens from which something is bought again. */
const ORDER_VIEWS: (string | undefined)[] = [ViewName.ACCOUNT_ORDERS, ViewName.ACCOUNT_ORDER];

export interface AvailabilityGroup {
  /** Also its heading. */
  name: string;
  offers: Offer[];
}

/** The products of an earlier order, by what can be done to get them today, and those that go into the cart. */
export class BuyAgainService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Customer.CustomerRepository) readonly gCustomerRepository!: CustomerRepository;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @OfCustomer() @Reactive() private fState = {
    /** The selection is on its way into the cart. */
    isLoading: false,
    /** The products are being loaded. */
    isBusy: false,
    /** They couldn't be. */
    isLoadFailed: false,
    offers: [] as readonly Offer[],
    /** The products that go into the cart, by id. */
    selectedProductData: [] as number[],
    /** Nothing was selected when the customer went on. */
    isAddToCartError: false,
    /** The cart took nothing. */
    isBuyAgainError: false,
    /** Nobody knows whether it did. */
    isOutcomeUnknown: false,
  };
  /** Which availabilities belong to each group; the same for all customers. */
  @Reactive() private fMapping = { buyAgainData: {} as Record<string, number[]>, isBuyAgainEnabled: false };

  private readonly fMappings = new Requests(this);
  private readonly fLoads = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { isBusy: isLoading, isLoadFailed: isError }),
  );
  private readonly fAdding = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isBuyAgainEnabled(): boolean {
    return this.fMapping.isBuyAgainEnabled;
  }

  /** Without empty ones; groups that the application doesn't know come first. */
  get availabilityGroups(): AvailabilityGroup[] {
    return Object.entries(this.fMapping.buyAgainData)
      .map(([name, ids]) => ({
        name,
        offers: this.fState.offers.filter(({ availability }) => availability && ids.includes(Number(availability.id))),
      }))
      .filter(({ offers }) => offers.length > 0)
      .sort((a, b) => ORDER.indexOf(a.name) - ORDER.indexOf(b.name));
  }

  get availableOffers(): Offer[] {
    return this.groupOf(AVAILABLE);
  }

  get selectedOffers(): Offer[] {
    return this.availableOffers.filter(({ product_id: id }) => this.fState.selectedProductData.includes(id));
  }

  get isAllSelected(): boolean {
    return this.selectedOffers.length === this.availableOffers.length;
  }

  /** What the list doesn't offer, as the key of a text; empty when all can be bought. */
  get alertContent(): string {
    const isAnyAvailable = this.availableOffers.length > 0;
    const isAnyInShops = this.groupOf(AVAILABLE_IN_SHOPS).length > 0;
    if (!isAnyAvailable && !isAnyInShops) return 'Customer.buyAgain.drawer.alertNotAvailable';
    const isAnyLacking = isAnyInShops || this.groupOf(UNAVAILABLE).length > 0;
    return isAnyLacking ? 'Customer.buyAgain.drawer.alertNotEveryAvailable' : '';
  }

  /** From the control panel's values, which the caller has loaded. */
  loadBuyAgainMobileSetting(): void {
    const value = this.gControlPanelService.getValueSync(ControlPanelKeys.ENABLE_BUY_AGAIN_MOBILE);
    this.fMapping.isBuyAgainEnabled = value === '1';
  }

  loadBuyAgainData(): Promise<void> {
    return this.fMappings.share(
      'BuyAgainService:loadBuyAgainData',
      () => this.gCustomerRepository.loadBuyAgainData<Record<string, number[]>>(),
      (mapping) => (this.fMapping.buyAgainData = mapping),
      { message: 'Cannot load buy again data' },
    );
  }

  /** All that can be bought is selected. Nothing stays of the order before. */
  async loadProducts(productIds: number[]): Promise<void> {
    Object.assign(this.fState, {
      offers: [],
      selectedProductData: [],
      isAddToCartError: false,
      isBuyAgainError: false,
    });
    await this.fLoads.load(
      'BuyAgainService:loadProducts',
      async () => {
        const { PRODUCT_ID } = ProductIdentifierType;
        const load = this.gProductGQLRepository.getProductOffersByProduct(PRODUCT_ID, productIds, BLOCKS);
        // It may have failed when the menu was opened.
        const isMapped = Object.keys(this.fMapping.buyAgainData).length > 0;
        const [offers] = await Promise.all([load, isMapped || this.loadBuyAgainData()]);
        if (Object.keys(this.fMapping.buyAgainData).length === 0) throw new Error('There is no availability mapping');
        return offers;
      },
      (offers) => {
        this.fState.offers = Object.freeze(offers);
        this.selectAll();
      },
      { message: 'BuyAgainDrawer: Cannot load drawer' },
    );
  }

  /** Today's prices for the products that are shown; the selection stays. Fails when they can't be had. */
  async renewProducts(): Promise<void> {
    const { offers } = this.fState;
    const ids = offers.map(({ product_id: id }) => id);
    if (ids.length === 0) return;
    const renewed = await this.gProductGQLRepository.getProductOffersByProduct(
      ProductIdentifierType.PRODUCT_ID,
      ids,
      BLOCKS,
    );
    if (this.fState.offers === offers) this.fState.offers = Object.freeze(renewed);
  }

  setSelectedProductId(id: number): void {
    if (!this.fState.selectedProductData.includes(id)) this.fState.selectedProductData.push(id);
    this.fState.isAddToCartError = false;
  }

  unsetSelectedProductId(id: number): void {
    this.fState.selectedProductData = this.fState.selectedProductData.filter((selected) => selected !== id);
  }

  selectAll(): void {
    this.clearSelectedProduct();
    for (const { product_id: id } of this.availableOffers) this.setSelectedProductId(id);
  }

  clearSelectedProduct(): void {
    this.fState.selectedProductData = [];
  }

  setAddToCartError(isError: boolean): void {
    this.fState.isAddToCartError = isError;
  }

  /** True when the cart has taken something, and shows it. Else the customer has been told why not. */
  async mobileAppAddToCart(orderNumber: string): Promise<boolean> {
    Object.assign(this.fState, { isBuyAgainError: false, isOutcomeUnknown: false });
    let isAdded = false;
    let before: number | null = null;
    const outcome = await this.fAdding.settle(
      'BuyAgainService:addToCart',
      async () => {
        const cart = await this.gCartService.get();
        before = countOf(cart);
        const ids = this.selectedOffers.map(({ product_id: id }) => id);
        const result = await cart.addToCartByIds(ids, false);
        isAdded = !cart.tellOfFailure(result);
        if (isAdded) await cart.refresh();
      },
      {
        level: 'error',
        message: 'Cannot add the products to the cart',
        isDone: async () => {
          const cart = await this.gCartService.get();
          await cart.refresh();
          const now = countOf(cart);
          if (before === null || now === null) throw new Error('The cart is unknown');
          return (isAdded = now > before);
        },
        onError: (error) => {
          const message = plainReasonOf(error, this.gTranslationService);
          this.gEvents.publish(CartErrorMessageEvent, { message, errorCode: reasonOf(error), orderNumber });
        },
      },
    );
    const isDone = outcome === Outcome.DONE;
    Object.assign(this.fState, { isBuyAgainError: !isDone, isOutcomeUnknown: outcome === Outcome.UNKNOWN });
    return isDone && isAdded;
  }

  sendCloseDrawerEvent(): void {
    const eventaction = 'Ponów zamówienie - drawer | Zamknij';
    this.gEvents.publish(UAInteractionEvent, { eventaction, eventcategory: 'MojeKonto' });
  }

  /** One that only stores had went into the cart from the sheet of stores, above a screen of orders. */
  @OnEvent(AddToCartTrackingEvent)
  onAddToCartButtonClicked({ product: { offer, label } }: AddToCartTrackingEvent): void {
    if (!ORDER_VIEWS.includes(this.gMainTabsService.getViewStackForActiveTab()?.currentViewName)) return;
    const erpId = getOfferAttribute(offer, 'erp_id');
    this.gHarvesterService.sendEvent({
      eventType: AppHarvesterEvents.ORDER_BUY_AGAIN_ADD_TO_CART_BY_AVAILABILITY_MODAL,
      location: 'Konto klienta - kup ponownie',
      data: { button: label, productId: offer.product_id, erpId: Number(erpId) },
    });
    this.gUserStorage.set('Order:BuyAgainProductsIds', offer.product_id, { ofCustomer: true });
    this.gUserStorage.set('Order:BuyAgainErpIds', erpId, { ofCustomer: true });
  }

  private groupOf(name: string): Offer[] {
    return this.availabilityGroups.find((group) => group.name === name)?.offers ?? [];
  }
}

/** Null while nobody knows what is in the cart. */
function countOf({ gCurrentCart: current }: CartService): number | null {
  return current.isKnown && !current.state.isError ? current.itemsCount : null;
}
