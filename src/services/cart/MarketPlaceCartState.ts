/*
 * Derives what the checkout asks about a cart from one shared object, the state of the injected
 * current cart, and works it out again at each read. Two kinds of cart stand side by side in it:
 * the retailer's `legacy_cart`, whose lines come as they are, and the sellers' `carts`, whose
 * items are first turned into lines of the same shape with the offers known by product number.
 * Names, payments and deliveries are then gathered from both, the retailer's first. Nothing here
 * assigns to the state, so a change made there shows at the next read.
 */
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CartAddressData } from '@/services/address/contract/records';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { hasFrontFlag, paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { PaymentCodes } from '@/services/payment/contract/paymentCodes';
import { Points } from '@/services/points/identifiers';
import type { PosService } from '@/services/points/stores/PosService';
import type { Offer } from '@/services/product/records';
import * as lines from './contract/cartLines';
import { giftCardsUsed, mainPaymentOf, ownPaymentOf, totalsOf } from './lines/cartTotals';
import {
  CartAddressType,
  type CartLocation,
  IS_MARKETPLACE_ACTIVE,
  MarketplaceCartConstants,
} from './contract/constants';
import { type DeliveryOption, deliveryTileOf } from './lines/deliveryTile';
import type { CurrentCart } from './CurrentCart';
import { Cart } from './identifiers';
import type {
  CartElement,
  CartIndex,
  CartSummaryData,
  SellerCart,
  SellerCartItem,
  TeacherVoucherData,
} from './contract/records';

/** The whole worth of a teacher's voucher; a smaller amount gets a word of explanation. */
const FULL_TEACHER_VOUCHER = 250_000;
/** Their day is agreed by telephone. */
const SPECIAL_SERVICES = ['457445', '478540'];

/** The first layer of `MarketPlaceCartService`: what can be read from the current cart. */
export abstract class MarketPlaceCartState {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.CurrentCart) readonly gCurrentCart!: CurrentCart;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  /**
   * This service and the one for points are read through `current?.`: as long as there is no
   * instance, `transports` is null and `isQXBox` is false.
   */
  @injectLater('Delivery', Delivery.MarketplaceTransportService)
  readonly gMarketplaceTransportService!: Later<MarketplaceTransportService>;
  @injectLater('Points', Points.PosService) readonly gPosService!: Later<PosService>;

  readonly isMarketPlaceActive = IS_MARKETPLACE_ACTIVE;

  /**
   * The same object as `fState`, not a copy. `Readonly` covers just its top level: the type still
   * lets a caller change the arrays and records inside.
   */
  get state(): Readonly<CurrentCart['state']> {
    return this.fState;
  }

  protected get fState(): CurrentCart['state'] {
    return this.gCurrentCart.state;
  }

  // ── Where the customer is ──

  get currentView(): string {
    return this.gCartStepperService.currentView;
  }

  /**
   * The stepper has to be ready before the router is asked. Until then the name is empty, so
   * `isFirstCartStep` is false even on the cart's own page.
   */
  get currentRoute(): string {
    return this.gCartStepperService.isReady ? this.gRouter.currentRoute.name : '';
  }

  get isFirstCartStep(): boolean {
    return this.currentRoute === 'Checkout:Cart';
  }

  getLocation(): CartLocation {
    return this.gCurrentCart.location;
  }

  /**
   * Without a step there is nothing to compare and the answer is false. With 'payment' given while
   * the cart's location is 'transport', it is true.
   */
  isStepValidatorError(step?: CartLocation | null): boolean {
    return Boolean(step) && step !== this.getLocation();
  }

  // ── Carts and lines ──

  get isEmpty(): boolean {
    // Asks for the state's own `summary`, which is another record than the `summary` getter below:
    // that one returns the retailer's cart. The lines aren't counted here.
    return !this.fState.summary;
  }

  get isMarketPlaceCartEmpty(): boolean {
    return this.carts.length === 0;
  }

  get itemsCount(): number {
    return this.gCurrentCart.itemsCount;
  }

  get carts(): SellerCart[] {
    return this.fState.carts;
  }

  get cartItems(): SellerCartItem[] {
    return this.carts.flatMap(({ items }) => items);
  }

  /** The sellers' own offers, as their lines have them. */
  get marketplaceCartsItems(): (Offer & { quantity: number; cart_index?: CartIndex })[] {
    const elements = this.carts.flatMap((cart) => this.transformCartToCartElements(cart));
    // A line exists even for an item whose offer hasn't come, with a made-up name and an id of 0.
    // Looking the product up among the loaded offers drops those lines.
    return elements
      .filter(({ cart_item: item }) => this.productOffer(item.product_id))
      .map((line) => ({ ...lines.offerOf(line), quantity: line.quantity, cart_index: line.cart_index }));
  }

  get extractMarketplaceSellers() {
    return this.carts.map(({ seller }) => seller.id);
  }

  get legacyCart(): CartSummaryData | null {
    return this.fState.legacy_cart;
  }

  /** The retailer's cart under the name that the cart service has for it. */
  get summary(): CartSummaryData | null {
    return this.legacyCart;
  }

  get legacyCartElements(): CartElement[] {
    return lines.elementsOf(this.legacyCart);
  }

  get legacyCartProductIds(): number[] {
    return this.legacyCartElements.map((line) => line.cart_item.product_id);
  }

  get legacyCartServices() {
    return lines.servicesOf(this.legacyCart);
  }

  get legacyCartSetItemsSeparated() {
    return lines.setItemsOf(this.legacyCartElements);
  }

  /**
   * A warranty stays only if its `parentHash` is the `hash` of an item of a set, and takes that
   * item's offer and product name. Warranties of single products fall out.
   */
  get legacyCartSetWarranties() {
    return lines.withSetItems(this.legacyCartServices.filter(lines.isWarranty), this.legacyCartSetItemsSeparated);
  }

  get cartVersion(): number | null {
    return this.legacyCart?.version ?? null;
  }

  get promoCodes(): string[] {
    return (this.legacyCart?.promo_codes ?? []).map(({ code }) => code);
  }

  get isTpoOffer(): boolean {
    return this.legacyCartElements.some((line) => this.isTpo(lines.offerOf(line).availability?.name));
  }

  isTpo(availabilityName?: string): boolean {
    return lines.isAwaited(availabilityName);
  }

  /**
   * The index is compared strictly: the text '1' doesn't find a cart numbered 1. What isn't found
   * gives null, which the methods built on this one pass on as null or an empty list.
   */
  getCartByIndex(cartIndex?: CartIndex | null): SellerCart | null {
    return this.carts.find((cart) => cart.cart_index === cartIndex) ?? null;
  }

  getCartItemByIndex(cartIndex: CartIndex, itemKey: string): SellerCartItem | null {
    return this.getCartByIndex(cartIndex)?.items.find((item) => item.item_key === itemKey) ?? null;
  }

  /** "legacy" is the retailer's cart. */
  getCartElementsByIndex(cartIndex: CartIndex): CartElement[] {
    // Has to come before the search, because the retailer's cart isn't among `carts`. The word is
    // 'legacy'; `MarketplaceCartConstants.LEGACY_CART` has another value and would be looked for
    // among the sellers.
    if (cartIndex === 'legacy') return this.legacyCartElements;
    const cart = this.getCartByIndex(cartIndex);
    return cart ? this.transformCartToCartElements(cart) : [];
  }

  /**
   * The texts go in as functions, which keeps translation out of the line helpers. `nameOf` is
   * called just for an item without a loaded offer; when `sendingIn` gives null, the line's offer
   * has no availability.
   */
  transformCartToCartElements(cart: SellerCart): CartElement[] {
    return lines.toCartElements(cart, this.fState.offers, {
      nameOf: (id) => this.gTranslationService.translate('Cart.line.unknownProduct', { id }),
      sendingIn: (days) => this.generateShippingTimeNote(days),
    });
  }

  getProductsFromCartElements(elements: CartElement[]): Offer[] {
    return elements.filter(({ type }) => type === 'item').flatMap((line) => lines.offerOf(line) ?? []);
  }

  /** Counted from 1, the retailer's lines first. */
  getProductIndexByItemKey(itemKey: string): number | null {
    // Searches the sellers' items only, so the key of a retailer's line gives null. With 2
    // retailer's lines, the second seller's item has index 1 and the result is 2 + 1 + 1 = 4.
    const index = this.cartItems.findIndex((item) => item.item_key === itemKey);
    return index < 0 ? null : this.legacyCartElements.length + index + 1;
  }

  getLegacyCartServices(type?: string) {
    return this.legacyCartServices.filter((service) => !type || service.type === type);
  }

  hasSpecialServices(): boolean {
    return this.legacyCartServices.some(({ erp_id: id = '' }) => SPECIAL_SERVICES.includes(id));
  }

  checkIfCartElementIsAccountPlus(element: CartElement): boolean {
    return lines.isAccountPlus(element);
  }

  checkIfCartHasAccountPlusProducts(): boolean {
    return this.legacyCartElements.some(lines.isAccountPlus);
  }

  // ── Offers and sellers ──

  get notLoadedOffersIds(): number[] {
    return this.notLoaded(this.cartItems.map(({ item_id: id }) => Number(id)));
  }

  get notLoadedLegacyOffersIds(): number[] {
    return this.notLoaded(this.legacyCartProductIds);
  }

  /**
   * Each of the two lists is free of duplicates in itself, but a product that is missing in both
   * comes twice, the retailer's first.
   */
  get productIdsToLoad(): number[] {
    return [...this.notLoadedLegacyOffersIds, ...this.notLoadedOffersIds];
  }

  productOffer(productId: number | string): Offer | null {
    return this.fState.offers[Number(productId)] ?? null;
  }

  /**
   * If several sellers have the product, the first cart that holds it gives the name. An empty
   * name counts as none and falls back to the retailer's.
   */
  findSellerByProductId(productId: number | string): string {
    return this.cartWith(productId)?.seller.name || this.retailer.name || '';
  }

  getSellerFromOffer(offer: Partial<Offer>): string {
    return firstSellerOf(offer)?.name || this.retailer.name || '';
  }

  /**
   * Falls back in steps: the offer's first seller, the retailer's configured id, then '0'. An
   * offer without the marketplace switch skips the first step even if it lists sellers.
   */
  getSellerIdFromOffer(offer: Partial<Offer>): string {
    return firstSellerOf(offer)?.identifier || this.retailer.id || MarketplaceCartConstants.RETAILER_ID;
  }

  // ── Delivery and addresses ──

  get transports() {
    return this.gMarketplaceTransportService.current?.state.transports ?? null;
  }

  get mpTransports() {
    return this.carts.flatMap(({ transport }) => transport ?? []);
  }

  /**
   * The retailer's delivery first, then the sellers' in the order of their carts. Carts without
   * one leave no gap, so a position doesn't tell which cart a name belongs to.
   */
  get transportNames(): string[] | null {
    return present([this.embedded.transport?.display_name, ...this.mpTransports.map(({ name }) => name)]);
  }

  get transportIds(): number[] | null {
    return present([this.embedded.transport?.id, ...this.mpTransports.map(({ id }) => id)]);
  }

  get deliveryPickupPoint() {
    return this.embedded.deliveryPickupPoint ?? null;
  }

  get isQXBox(): boolean {
    const point = this.gPosService.current?.selectedPoint;
    return Boolean(point && 'qx_box_data' in point && point.qx_box_data?.display_as_qxbox);
  }

  get postCodeDrawerOpen(): boolean {
    return this.fState.postCodeDrawerOpen;
  }

  /** A translation key. */
  get posSelectButtonText(): string {
    return this.fState.isShipmentDateRequired ? 'Checkout.pos.modal.map.selectAndSave' : 'Checkout.pos.modal.map.set';
  }

  get transportAddress(): CartAddressData | null {
    return this.addressOf(CartAddressType.SHIPPING);
  }

  get accountAddress(): CartAddressData | null {
    return this.addressOf(CartAddressType.MAIN);
  }

  /**
   * An address without a country, or no address at all, counts as Polish. Case doesn't matter:
   * 'PL' and 'pl' are the same.
   */
  get isCountryPl(): boolean {
    return (this.accountAddress?.country || 'pl').toLowerCase() === 'pl';
  }

  /**
   * The shipping address goes first. The main address helps out only if it is Polish: with a main
   * address in 'DE' and no shipping postcode the result is null.
   */
  get postcode(): string | null {
    return this.transportAddress?.postcode || (this.isCountryPl && this.accountAddress?.postcode) || null;
  }

  findClientEmail(): string | null {
    return this.accountAddress?.email || null;
  }

  getTransportNameByProductId(productId: number | string): string | null {
    return this.cartWith(productId)?.transport?.name ?? null;
  }

  getRadioBlockItemData(option: DeliveryOption, cartIndex?: CartIndex | null) {
    return deliveryTileOf(option, this.generateShippingTimeNote(this.getCartByIndex(cartIndex)?.lead_time_to_ship));
  }

  /**
   * Zero days gives null just as a missing number does, so no note promises a delivery in 0 days.
   * The number is passed twice: for the choice of wording and as the text's parameter.
   */
  generateShippingTimeNote(days?: number | null): string | null {
    return days
      ? this.gTranslationService.translateChoice('Checkout.cart.transport.shippingTime', days, { days })
      : null;
  }

  // ── Money ──

  get cartTotalSummary() {
    return totalsOf(this.fState);
  }

  get legacyCartTotalWithoutTransport(): number {
    return this.fState.summary?.legacy_products_and_services_total ?? 0;
  }

  get legacyCartTotalWithTransport(): number {
    return this.fState.summary?.legacy_total ?? 0;
  }

  /** The cards' balance; `giftCardsTotalValue` is what they pay. */
  get giftCardsTotal(): number {
    return this.summary?.gift_cards_total ?? 0;
  }

  get giftCardsTotalValue(): number {
    return giftCardsUsed(this.summary);
  }

  /**
   * A balance of 200 of which 150 is used gives true; when both are equal, or there are no cards,
   * it is false.
   */
  get giftCardNotFullyUsed(): boolean {
    return this.giftCardsTotal > this.giftCardsTotalValue;
  }

  /**
   * The sellers share one payment, so its name is repeated for each of their carts: with two
   * sellers the list has the retailer's payment and then the same name twice.
   */
  get paymentNames(): string[] | null {
    return present([this.embedded.payment?.display_name, ...this.carts.map(() => this.fState.payment?.name)]);
  }

  get paymentIds(): number[] | null {
    return present([this.embedded.payment?.id, ...this.carts.map(() => this.fState.payment?.payment_id)]);
  }

  get hasLegacyCartMPSPayment(): boolean {
    return this.embedded.payment?.type?.code === PaymentCodes.MPS;
  }

  get isInstalmentsPayment(): boolean {
    return hasFrontFlag(this.embedded.payment, 'is_instalment');
  }

  get isLeasingPayment(): boolean {
    return paymentTypeOf(this.embedded.payment) === PaymentCodes.LEASING;
  }

  /**
   * A getter in spite of its name: it is read without parentheses, like the two others here that
   * begin with `get`.
   */
  get getMainPaymentMethodData() {
    return mainPaymentOf(this.fState);
  }

  get getLegacyCartPaymentMethodData() {
    return ownPaymentOf(this.fState);
  }

  get getTeacherVoucher(): TeacherVoucherData | null {
    // A missing amount and zero both mean no voucher. With 200 000 the additional text is there;
    // with exactly 250 000 it is undefined.
    const amount = this.legacyCart?.voucher_for_teacher;
    if (!amount) return null;
    const texts = this.gTranslationService;
    return {
      name: texts.translate('Summary.teacherVoucher.name'),
      amount,
      remainingAmount: this.legacyCart?.remaining_cart_total,
      summaryText: texts.translate('Summary.teacherVoucher.summaryText'),
      additionalText:
        amount < FULL_TEACHER_VOUCHER ? texts.translate('Summary.teacherVoucher.additionalText') : undefined,
      icon: '/korvo-assets/images/teacher-card-icon.png',
    };
  }

  /**
   * The two sides are tested differently: the main payment only has to exist, while the retailer's
   * own needs a name too.
   */
  hasBothPaymentMethods(): boolean {
    return Boolean(this.getMainPaymentMethodData && this.getLegacyCartPaymentMethodData?.name);
  }

  formatMpsOrderNumber(orderNumber: string | number): string {
    return `${orderNumber}-01`;
  }

  capitalize(text: string): string {
    return text.charAt(0).toUpperCase() + text.slice(1);
  }

  /**
   * The empty object lets the getters for delivery and payment read on without asking whether
   * there is a cart.
   */
  protected get embedded() {
    return this.legacyCart?._embedded ?? {};
  }

  protected get retailer() {
    return this.gAppService.getConfig().seller;
  }

  /**
   * Takes each number once, in the order of its first appearance: [5, 5, 7] with the offer of 7
   * loaded gives [5].
   */
  protected notLoaded(productIds: number[]): number[] {
    return [...new Set(productIds)].filter((id) => !this.fState.offers[id]);
  }

  /**
   * Both sides become numbers, because an item's id and the one asked for may each be a text: '12'
   * finds 12.
   */
  private cartWith(productId: number | string): SellerCart | undefined {
    return this.carts.find(({ items }) => items.some((item) => Number(item.item_id) === Number(productId)));
  }

  private addressOf(type: CartAddressType): CartAddressData | null {
    return this.fState.addresses.find((address) => address.address_type === type) ?? null;
  }
}

function firstSellerOf(offer: Partial<Offer>) {
  return offer.switches?.marketplace ? offer.marketplace_sellers?.[0] : undefined;
}

function present<T>(values: (T | null | undefined)[]): T[] | null {
  // Drops empty texts and zeros along with null and undefined. An empty result becomes null, and
  // `updateDeliveryInLocalStorage` relies on that to tell that there is no delivery.
  const set = values.filter((value): value is T => Boolean(value));
  return set.length > 0 ? set : null;
}
