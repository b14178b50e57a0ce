import { LongAbsenceEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { afterPaint } from '@/framework/utils/time/afterPaint';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { offerOf } from '@/services/cart/contract/cartLines';
import type { CartElement } from '@/services/cart/contract/records';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Product } from '@/services/product/identifiers';
import { isGiftCard, isPriceHidden } from '@/services/product/offer/productStates';
import { getCartPrice } from '@/services/product/prices/PriceDisplayHelpers';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer } from '@/services/product/records';
import type { AccessoriesService } from '@/services/productPage/accessories/AccessoriesService';
import { ProductPage } from '@/services/productPage/identifiers';
import { Search } from '@/services/search/identifiers';
import type { SearchService } from '@/services/search/SearchService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantyOfferEntry } from '@/services/warranties/contract/records';
import type { WarrantiesGroupsService } from '@/services/warranties/WarrantiesGroupsService';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';
import { PrecartOpenEvent } from './events';
import { Precart } from './identifiers';
import type { PrecartWarrantiesService, WarrantiesChoice } from './PrecartWarrantiesService';

export const PrecartComponentKind = { modal: 'Modal', drawer: 'UIDrawer' } as const;
export type PrecartComponentKind = (typeof PrecartComponentKind)[keyof typeof PrecartComponentKind];

/** By view name. */
const PrecartGtmListName: Record<string, string> = {
  'Product:Details': 'Produkt',
  'Product:Show': 'KartaProduktu',
  'Product:List': 'KategoriaListing',
  'Cart:Index': 'Koszyk',
  'Account:Wishlist': 'schowek',
  'Account:Comparison': 'produkty-porównanie',
  'Account:ComparisonDetails': 'produkty-porównanie',
  'Product:Comparison': 'produkty-porównanie',
};

/** What is shown after an offer went into the cart. It opens and closes at once; the cart is read behind it. */
export class PrecartService {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Precart.PrecartWarrantiesService) readonly gPrecartWarrantiesService!: PrecartWarrantiesService;
  @inject(Warranties.WarrantiesService) readonly gWarrantiesService!: WarrantiesService;
  @inject(Warranties.WarrantiesGroupsService) readonly gWarrantiesGroupsService!: WarrantiesGroupsService;
  @inject(Product.ProductListAdditionalService) readonly gAdditionalService!: ProductListAdditionalService;
  @inject(ProductPage.AccessoriesService) readonly gAccessoriesService!: AccessoriesService;
  @inject(Search.SearchService) readonly gSearchService!: SearchService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  @OfCustomer() @Reactive() private fState = {
    component: PrecartComponentKind.drawer as PrecartComponentKind,
    isOpen: false,
    addedItem: null as Offer | null,
    /** The names of the services that went into the cart with it. */
    addedServices: [] as string[],
    /** What the cart says may still be from before the add. */
    isCartOutdated: false,
  };

  private fViewStack: ViewStackInstance | null = null;
  private readonly fReading = new Busy((isReading) => (this.fState.isCartOutdated = isReading));
  /** The reading of the cart that follows the add. Never fails. */
  private fRefresh: Promise<void> = Promise.resolve();
  private fSending: Promise<void> | null = null;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get hasAccessories(): boolean {
    const { accessories, groups, isError, isGroupLoading, isAccessoriesLoading } = this.gAccessoriesService.state;
    // A group that failed to load can be asked for again, and the others are still there.
    return accessories.length > 0 || isGroupLoading || isAccessoriesLoading || (isError && groups.length > 0);
  }

  get hasWarrantyV2(): boolean {
    return this.warrantiesFor(this.fState.addedItem).length > 0;
  }

  /** Of the first generation. */
  get hasWarranty(): boolean {
    return this.gWarrantiesGroupsService.listedGroups.length > 0;
  }

  get hasWarranties(): boolean {
    return this.hasWarranty || this.hasWarrantyV2;
  }

  /** It is sent only as the pre-cart is left, so the cart's total doesn't hold it yet. */
  get hasChosenWarranty(): boolean {
    const { addedItem } = this.fState;
    const choice = addedItem && this.choiceFor(addedItem);
    return Boolean(choice && (choice.chosen.length > 0 || choice.chosenV1));
  }

  /** The stack of the tab that the customer is in. */
  get viewStackFrom(): ViewStackInstance | null {
    return this.fViewStack ?? this.gMainTabsService.getViewStackForActiveTab();
  }

  /** Where the added offer is in the cart, once that has been read. */
  lineOf(offer: Offer): CartElement | undefined {
    if (this.fState.isCartOutdated || this.gMarketPlaceCartService.state.isError) return undefined;
    if (!this.gCartService.isMarketplaceSeller(offer))
      return this.gCartService.items.find((line) => offerOf(line).id === offer.id);
    const seller = String(this.gCartService.getDefaultSeller(offer)?.identifier);
    const lines = this.gMarketPlaceCartService.getCartElementsByIndex(seller);
    return lines.find(({ cart_item }) => cart_item.product_id === offer.product_id);
  }

  /** What the added offer was shown for, where the cart asks for more by now; else 0. */
  priceBeforeRise(offer: Offer): number {
    if (isGiftCard(offer) || isPriceHidden(offer)) return 0;
    const shown = getCartPrice(offer, this.gCustomerService.isPlusActive);
    return (this.lineOf(offer)?.cart_item.price_gross ?? 0) > shown ? shown : 0;
  }

  /** They are still on their way, and not known to be none. */
  awaitsWarrantiesOf(offer: Offer | null): boolean {
    const { isLoading, currentOffer } = this.gWarrantiesService.state;
    if (!offer || !isLoading || currentOffer?.product_id !== offer.product_id) return false;
    const { has_warranties: hasWarranties } = this.gAdditionalService.withAdditionals(offer);
    return hasWarranties !== false && !this.gCartService.isMarketplaceSeller(offer);
  }

  /** An entry for the product, or for each item of its set. A seller's offer takes none of the retailer's. */
  warrantiesFor(offer: Offer | null): WarrantyOfferEntry[] {
    if (!offer || this.gCartService.isMarketplaceSeller(offer)) return [];
    const warranties = this.gWarrantiesService;
    if (!warranties.holdsWarrantiesOf(offer)) return [];
    // Some are for companies only.
    return warranties
      .getFilteredWarranties()
      .filter(({ productOffer }) => warranties.allAvailablePayments(productOffer?.id).some((it) => it.services.length));
  }

  /** The offer's warranties and accessories are the caller's to load. They may come later: `makeRoom` is for then. */
  openPrecart(offer: Offer, services: string[] = []): void {
    this.fState.addedItem = offer;
    this.fState.addedServices = services;
    this.fState.component = PrecartComponentKind.drawer;
    this.makeRoom(offer);
    this.fState.isOpen = true;
    this.fSending = null;
    this.fRefresh = this.fReading.during(() => this.refreshCart());
    void this.fRefresh.then(() => {
      // The page behind would go on selling it for the old price.
      if (this.priceBeforeRise(offer) > 0) this.gEvents.publish(LongAbsenceEvent);
    });
    this.gEvents.publish(PrecartOpenEvent, {});
  }

  /** What there is to offer beside the added offer, or will be in a moment, needs the full page. */
  makeRoom(offer: Offer): void {
    if (this.fState.addedItem?.id !== offer.id) return;
    const hasSteps = this.hasWarranties || this.awaitsWarrantiesOf(offer) || this.hasAccessories;
    if (hasSteps) this.fState.component = PrecartComponentKind.modal;
  }

  /** What `skipPrecart` sends; to be asked for when the offer is added, of the warranties of its page. */
  choiceFor(offer: Offer, warranties = this.gWarrantiesService): WarrantiesChoice {
    return this.gPrecartWarrantiesService.choiceFor(offer, warranties);
  }

  /** For an add after which it stays shut: the warranties chosen on the product's page still follow the offer. */
  async skipPrecart(choice: WarrantiesChoice | null): Promise<void> {
    const sending = choice && this.gPrecartWarrantiesService.addWarrantiesToCart(choice, Promise.resolve());
    // This choice names no product, so it would go with the next add too.
    this.gWarrantiesGroupsService.resetSelectedWarranty();
    await sending;
  }

  /** For whoever has gone on before the offer was in the cart: a word, in place of a page over what they do now. */
  confirmBriefly(): void {
    this.gSnackbarService.success({ message: this.gTranslationService.translate('PreCart.addedToCart') });
  }

  /** Only hides it; `leave` also sends what was chosen. */
  closePrecart(): void {
    this.fState.isOpen = false;
    this.fState.addedItem = null;
    this.gAccessoriesService.endLoad();
  }

  /** Closes at once, and completes when the chosen warranties have been sent. Never fails. */
  async leave(): Promise<void> {
    if (!this.fState.isOpen) return;
    const sending = this.sendWarranties();
    this.gWarrantiesService.resetChoices();
    this.closePrecart();
    this.gWarrantiesGroupsService.resetSelectedWarranty();
    await sending;
  }

  /** The cart's page appears with the chosen warranties on it. */
  async goToCart(): Promise<void> {
    this.gUserTimingService.startMeasure('APP_MOVE_PRECART_TO_CART_STEP', { items_quantity: this.gCartService.count });
    await this.sendWarranties();
    // The customer may have closed it meanwhile.
    if (!this.fState.isOpen) return;
    await this.leave();
    if (this.isCartInFront) return;
    await this.gMainTabsService.getViewStackForTab(TabNames.TAB_CART)?.popTo(0, { animated: false });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_CART, false);
  }

  async goToProductShowWithOffer({ product_id: productId, name: productName }: Offer): Promise<void> {
    const stack = this.viewStackFrom;
    if (!stack) return;
    void this.leave();
    await stack.push(ViewName.PRODUCT_SHOW, { productId, productName });
  }

  /** Empty for a view that analytics has no list for. */
  getGTMListName(viewName = this.viewStackFrom?.currentViewName ?? ''): string {
    if (viewName === ViewName.PRODUCT_LIST && this.gSearchService.state.isResultsPage) return 'Search Results';
    return PrecartGtmListName[viewName] ?? '';
  }

  @OnEvent(RootViewTabChangedEvent)
  onRootViewTabChanged({ newTab }: RootViewTabChangedEvent): void {
    this.fViewStack = this.gMainTabsService.getViewStackForTab(newTab) ?? this.fViewStack;
  }

  private get isCartInFront(): boolean {
    return this.gMainTabsService.getViewStackForActiveTab()?.currentViewName === ViewName.CART;
  }

  /** Once for each opening. */
  private async sendWarranties(): Promise<void> {
    const { addedItem } = this.fState;
    if (!addedItem) return;
    this.fSending ??= this.gPrecartWarrantiesService.addWarrantiesToCart(this.choiceFor(addedItem), this.fRefresh);
    await this.fSending;
  }

  private async refreshCart(): Promise<void> {
    // The answer redraws the cart's page, which the opening shouldn't have to share a frame with.
    await afterPaint();
    try {
      // Only the cart's own page needs more than the lines: its alerts, and to hear of the change.
      if (this.isCartInFront) await this.gCartService.refresh();
      else await this.gCartService.setSummary();
    } catch (error) {
      this.gLogger.warn('PrecartService:refreshCart', 'Cannot load cart content.', error);
    }
  }
}
