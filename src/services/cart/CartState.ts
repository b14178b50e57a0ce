import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { TransportCode } from '@/services/delivery/contract/transportCodes';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import type { PosAvailabilityDrawerService } from '@/services/points/availability/PosAvailabilityDrawerService';
import { Points } from '@/services/points/identifiers';
import type { PosService } from '@/services/points/stores/PosService';
import type { CheckoutProductServicesModalService } from '@/services/productServices/CheckoutProductServicesModalService';
import { ProductServices } from '@/services/productServices/identifiers';
import { WishList } from '@/services/wishList/identifiers';
import type { WishListManagerService } from '@/services/wishList/WishListManagerService';
import * as lines from './contract/cartLines';
import type { CartLocation } from './contract/constants';
import type { CurrentCart } from './CurrentCart';
import { Cart } from './identifiers';
import type { MarketPlaceCartService } from './MarketPlaceCartService';
import type {
  CartAlert,
  CartElement,
  CartServiceRow,
  CartSubItem,
  CartSummaryData,
  GroupedItems,
  SetItem,
} from './contract/records';

/** Picked up or sent by e-mail. */
const WITHOUT_ADDRESS: string[] = [
  TransportCode.PICK_UP_IN_STORE_1H,
  TransportCode.PICK_UP_IN_STORE_PAYMENT_ONLINE,
  TransportCode.PICK_UP_IN_STORE,
  TransportCode.INPOST,
  TransportCode.DPD_PICKUP,
  TransportCode.ORLEN_POINT,
  TransportCode.ZABKA,
  TransportCode.GIFTCARD,
  TransportCode.E_CODE,
];

const NO_ERRORS = {
  isSummaryConfirmError: false,
  isSummaryConfirmBlackListError: false,
  isSummaryConfirmCartLimitationError: false,
  isSummaryConfirmCartMissingConsentsError: false,
};

/** Asked for once before the cart has its services. */
const initialState = (cart: { gCurrentCart?: CurrentCart }) => ({
  get isBusy(): boolean {
    return cart.gCurrentCart?.isBusy ?? false;
  },
  /** The retailer's own cart, as the last step had it. It is replaced whole, never changed. */
  get summary(): CartSummaryData | null {
    return cart.gCurrentCart?.state.legacy_cart ?? null;
  },
  get alerts(): CartAlert[] {
    return cart.gCurrentCart?.state.alerts ?? [];
  },
  isLoadCartLoading: false,
  isReloadCartLoading: false,
  isSummaryOutdated: false,
  isError: false,
  ...NO_ERRORS,
  isSummaryConfirmLoading: false,
  canSplitCart: false,
  splitProducts: null as GroupedItems | null,
  /** Items of a shared cart were added since the last reload. */
  shared: false,
  isServicesCompatibilityBusy: false,
  isUnfulfilledQXBoxDrawer: false,
  isPKOLCompatibilityDrawer: false,
  consentsError: false,
  /** The lines that the last add made, and the products of its set. */
  itemHash: null as string[] | null,
  separatedItems: [] as SetItem[],
});

type State = ReturnType<typeof initialState>;

/** The first layer of `CartService`: what it holds, and what can be read from that. */
export abstract class CartState {
  @inject(Cart.CurrentCart) readonly gCurrentCart!: CurrentCart;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(WishList.WishListManagerService) readonly gWishListManagerService!: WishListManagerService;
  @injectLater('Payment', Payment.PaymentService) readonly gPaymentService!: Later<PaymentService>;
  @injectLater('Points', Points.PosService) readonly gPosService!: Later<PosService>;
  @injectLater('Points', Points.PosAvailabilityDrawerService)
  readonly gPosAvailabilityDrawerService!: Later<PosAvailabilityDrawerService>;
  @injectLater('ProductServices', ProductServices.CheckoutProductServicesModalService)
  readonly gProductServicesModalService!: Later<CheckoutProductServicesModalService>;

  readonly isMarketPlaceActive = true;

  @Serializable('Cart:CartService.state') protected fState = initialState(this);

  get state(): Readonly<State> {
    return this.fState;
  }

  get currentLocation(): CartLocation {
    return this.gCurrentCart.location;
  }

  /** Of the whole cart, the sellers' lines included. */
  get count(): number {
    return this.gCurrentCart.itemsCount;
  }

  get isEmptyCart(): boolean {
    return this.gMarketPlaceCartService.isEmpty;
  }

  get items(): CartElement[] {
    return lines.elementsOf(this.fState.summary);
  }

  get visibleElements(): CartElement[] {
    return this.items.filter(lines.isVisibleElement);
  }

  get isOnlyOneProductInCart(): boolean {
    return this.fState.summary?.items_quantity === 1;
  }

  /** Services of the first generation that stand alone. */
  get additionalServices(): CartElement[] {
    return this.items.filter(
      (line) => line.type === 'subset' && ['SMS', 'APPLE'].includes(lines.offerOf(line).internal_code ?? ''),
    );
  }

  /** Services and warranties alike. */
  get subItemsWarranties(): CartServiceRow[] {
    return lines.servicesOf(this.fState.summary);
  }

  get servicesV2InCart(): CartServiceRow[] {
    return this.servicesV2Only ?? [];
  }

  get servicesV2Only(): CartServiceRow[] | null {
    return this.embedded.services?.filter((service) => !lines.isWarranty(service)) ?? null;
  }

  get warrantiesV1(): CartSubItem[] {
    const subItems = this.items.flatMap((line) => line.sub_items ?? []);
    return subItems.filter((item) => item._embedded?.offer?.service_type === 'WARRANTY');
  }

  get warrantiesV2(): CartServiceRow[] | null {
    return this.embedded.services?.filter(lines.isWarranty) ?? null;
  }

  get productSetItemsSeparated(): SetItem[] {
    return lines.setItemsOf(this.items);
  }

  get setWarranties() {
    return lines.withSetItems(this.subItemsWarranties, this.productSetItemsSeparated);
  }

  /** Of the line whose services are being chosen. */
  get cartItemSubItems(): CartSubItem[] | undefined {
    const productId = this.gProductServicesModalService.current?.offer?.product_id;
    return this.visibleElements.find((line) => lines.offerOf(line).product_id === productId)?.sub_items;
  }

  /** All of them but a protective foil. */
  get addedServicesHash(): string[] {
    return (this.cartItemSubItems ?? [])
      .filter((item) => item._embedded?.offer?.internal_code?.toLowerCase() !== 'pf')
      .map(({ hash }) => hash);
  }

  get servicesPromotions() {
    return this.fState.summary?.promotion_services_prices ?? null;
  }

  get hasPromoCode(): boolean {
    const hasAction = this.items.some((line) => line.cart_item.applied_promo_actions?.length);
    return hasAction || Boolean(this.fState.summary?.promo_codes?.length);
  }

  get isNoSurcharge(): boolean {
    return this.fState.summary?.remaining_cart_total === 0;
  }

  get checkPlusAccountInCart(): boolean {
    const info = this.embedded.account_plus_info;
    return Boolean(info?.account_plus_subscription_in_cart || info?.operator_entered_account_plus_data);
  }

  get digitalDistributionItems(): CartElement[] {
    return this.items.filter(lines.isDigital);
  }

  get physicalProductItems(): CartElement[] {
    return this.items.filter((line) => !lines.isDigital(line));
  }

  get hasOnlyDigitalItemsInCart(): boolean {
    return this.items.length > 0 && this.items.every(lines.isDigital);
  }

  get isDigitalDistributionAndPhysicalProduct(): boolean {
    return this.digitalDistributionItems.length > 0 && this.physicalProductItems.length > 0;
  }

  get isOnlyDigitalDistributionAndPhysicalProduct(): boolean {
    return this.isDigitalDistributionAndPhysicalProduct && !this.checkPlusAccountInCart;
  }

  get isOnlyPlusAccountAndPhysicalProduct(): boolean {
    return this.isPlusAccountWithGoods && this.digitalDistributionItems.length === 1;
  }

  get isPlusAccountDigitalDistributionAndPhysicalProduct(): boolean {
    return this.isPlusAccountWithGoods && this.digitalDistributionItems.length > 1;
  }

  /** Also while no transport is chosen. */
  get availableTransportAddress(): boolean {
    return !this.hasOnlyDigitalItemsInCart && !WITHOUT_ADDRESS.includes(this.embedded.transport?.code ?? '');
  }

  /** Picked up in a store and paid online. */
  get isPWS(): boolean {
    return this.embedded.transport?.code === TransportCode.PICK_UP_IN_STORE_PAYMENT_ONLINE;
  }

  get realizePos() {
    return this.isPWS ? null : (this.embedded.realizePos ?? null);
  }

  get isUnfulfilledQXBox(): boolean {
    return this.fState.isUnfulfilledQXBoxDrawer && Boolean(this.gPosService.current?.checkIfPointIsProperQXBox());
  }

  get isOnlyPrivateOrder(): boolean {
    return this.embedded.only_private_order === true;
  }

  get isCompany(): boolean {
    const address = this.embedded.accountAddress;
    return address?.address_type === 'company' && Boolean(address.nip);
  }

  get isSplitPayment(): boolean {
    return Boolean(this.embedded.splitPayment?.potential_split_payment) && this.isCompany;
  }

  /** The offer whose availability in stores is being looked at. */
  get currentOffer() {
    return this.gPosAvailabilityDrawerService.current?.state.currentOffer ?? null;
  }

  get wishList() {
    return this.gWishListManagerService.getDefaultWishListForProducts();
  }

  get canAddToWishList(): boolean {
    return this.currentOffer !== null && !this.wishList?.hasItem(this.currentOffer.product_id);
  }

  getItemHashByProductId(productId: number): string | null {
    return this.items.find((line) => line.cart_item.product_id === productId)?.cart_item.hash ?? null;
  }

  /** A service's price in a promotion that is open to everybody. */
  getDiscountPrice(productId?: number | null): number | null {
    const promotion = this.servicesPromotions?.find(
      (it) => Number(it.product_id) === productId && !it.eligible_for_plus_account,
    );
    return promotion?.promotion_price ?? null;
  }

  isSplitPaymentEnabled(paymentGroupId: number): boolean {
    if (!this.isSplitPayment) return true;
    const group = this.gPaymentService.current?.state.paymentGroups.find(({ id }) => id === paymentGroupId);
    return group?.payment?.some((method) => method.strategies?.includes('SPLIT_PAYMENT')) ?? false;
  }

  /** The cart is busy until the work has ended, whatever begins and ends inside it. */
  whileBusy<T>(work: () => Promise<T>): Promise<T> {
    return this.gCurrentCart.whileBusy(work);
  }

  setIsBusy(isBusy: boolean): void {
    this.gCurrentCart.holdBusy(isBusy);
  }

  /** For the services that load the cart, and route its errors, on this one's behalf. */
  patchState(members: Partial<Omit<State, 'isBusy' | 'summary' | 'alerts'>>): void {
    Object.assign(this.fState, members);
  }

  setConsentsError(consentsError: boolean): void {
    this.patchState({ consentsError });
  }

  setUnfulfilledQXBoxDrawer(isUnfulfilledQXBoxDrawer: boolean): void {
    this.patchState({ isUnfulfilledQXBoxDrawer });
  }

  checkUnfulfilledQXBox(): void {
    this.setUnfulfilledQXBoxDrawer(
      this.isPWS && Boolean(this.embedded.excludes?.block_purchase_with_unfulfilled_qx_box),
    );
  }

  setPKOLCompatibilityDrawer(isPKOLCompatibilityDrawer: boolean): void {
    this.patchState({ isPKOLCompatibilityDrawer });
  }

  setSummaryConfirmErrorState(isSummaryConfirmError: boolean): void {
    this.patchState({ isSummaryConfirmError });
  }

  resetErrorsInState(): void {
    this.patchState(NO_ERRORS);
  }

  resetState(): void {
    this.fState = initialState(this);
    this.gCurrentCart.takeOwnCart(null, false);
    this.gCurrentCart.holdBusy(false);
  }

  private get embedded() {
    return this.fState.summary?._embedded ?? {};
  }

  private get isPlusAccountWithGoods(): boolean {
    return this.checkPlusAccountInCart && this.isDigitalDistributionAndPhysicalProduct;
  }
}
