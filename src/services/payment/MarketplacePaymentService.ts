/*
 * Keeps the state of the checkout's payment step: which payments and banks can be chosen, and
 * which are chosen. Reads fill the state, and a guard for each kind of load drops answers that a
 * newer load has overtaken. Writes go to the platform first, then the cart is refreshed, and only
 * then does the state follow, because the cart decides what is really held. The bank list is
 * shared by the main and the additional payment, so code that looks up a bank must first load the
 * list of the right payment. Failures are logged and turned into null or false.
 */
import { nextTick } from 'vue';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Busy } from '@/framework/utils/requests/Busy';
import { Latest } from '@/framework/utils/requests/Latest';
import { AdditionalPaymentDrawerOpenEvent, MarketplaceCartsLoadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { SessionKey } from '@/services/customer/sessionKeys';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { ApplePayAvailabilityEvent } from '@/services/orderPayment/events';
import { bankIconOf } from './banks';
import {
  frontParameterIds,
  isExcludedOnMobileApp,
  MarketplaceFrontParameterKeys,
  paymentTypeOf,
} from './contract/frontParameters';
import { Payment } from './identifiers';
import type { MarketplacePaymentRepository } from './MarketplacePaymentRepository';
import { MarketplacePaymentTypes } from './contract/paymentCodes';
import type {
  BestBankOffer,
  KeyPayment,
  MarketplacePayment,
  PaymentBank,
  PaymentCompatibility,
  PaymentRadioBlockItem,
  SuggestedBank,
} from './contract/records';
import { tileOf } from './tileOf';

/** What belongs to one checkout. */
const initialChoice = () => ({
  isBusy: false,
  /** Until the payments were asked for the first time. */
  isLoading: true,
  /** The last load of the payments failed. */
  isError: false,
  isSuggestLoading: false,
  isBanksLoading: false,
  isPaymentCompatibilityBusy: false,
  payments: [] as MarketplacePayment[],
  keyPayments: [] as KeyPayment[],
  selectedPaymentId: null as number | null,
  /** Of the payment whose banks were asked for last. */
  banks: [] as PaymentBank[],
  selectedBank: null as PaymentBank | null,
  /** Picked for the additional payment, and not sent yet. */
  bankToSet: null as PaymentBank | null,
  suggestedBank: null as SuggestedBank | null,
  banksModalVisible: false,
  bestBankOffer: null as BestBankOffer | null,
  additionalPaymentId: null as number | null,
  additionalBank: null as PaymentBank | null,
  isPaymentInvalid: false,
  isBankPaymentError: false,
  isPaymentError: false,
  isAdditionalPaymentInvalid: false,
  hasAdditionalPaymentError: false,
});

/**
 * How the whole order is paid: the main payment with its bank, and the additional one for the sellers' carts when
 * the main one can't pay them. Nothing here fails; a write answers whether it was done.
 */
export class MarketplacePaymentService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Payment.MarketplacePaymentRepository) readonly gRepository!: MarketplacePaymentRepository;

  /**
   * isApplePayAvailable stands outside initialChoice, so resetState, which assigns only that
   * function's fields, leaves it as the last event set it.
   */
  @Serializable('Cart:MarketplacePaymentService.state')
  readonly state = { ...initialChoice(), isApplePayAvailable: false };

  /**
   * Holds promises rather than lists, so callers that ask while a request is under way share it.
   * Failed ones are taken out by banksOf, all of them by resetState.
   */
  private readonly fBanksByPayment = new Map<number, Promise<PaymentBank[]>>();
  /** The payment whose banks were asked for last, so that a retry asks for the same. */
  private fWantedBanks: number | null = null;
  private readonly fBusy = new Busy((isBusy) => (this.state.isBusy = isBusy));
  /**
   * One guard for each kind of load: a new request for banks must not discard payments that are
   * still on their way.
   */
  private readonly fPaymentLoads = new Latest();
  private readonly fBankLoads = new Latest();
  private readonly fSuggestionLoads = new Latest();
  private readonly fOfferLoads = new Latest();

  /**
   * Looked up on each read, so it is null while the payments aren't loaded, and also when the
   * chosen id belongs to a payment that loadPayments filtered out.
   */
  get selectedPayment(): MarketplacePayment | null {
    return this.findPaymentById(this.state.selectedPaymentId);
  }

  get mainPayment(): MarketplacePayment | null {
    return this.selectedPayment;
  }

  get additionalPayment(): MarketplacePayment | null {
    return this.findPaymentById(this.state.additionalPaymentId);
  }

  /** The bank that was just picked for the sellers' payment, else the one that it has. */
  get sellersBank(): PaymentBank | null {
    return this.state.bankToSet ?? this.state.additionalBank;
  }

  /**
   * False until the main payment is found in the loaded list, even if its id is known already.
   */
  get needAdditionalPayment(): boolean {
    return this.hasSellerCarts && this.mainPayment !== null && !this.mainPayment.available_on_marketplace;
  }

  get applePayPayment(): MarketplacePayment | null {
    return this.state.payments.find((payment) => paymentTypeOf(payment) === MarketplacePaymentTypes.APPLE_PAY) ?? null;
  }

  /** The key payments that this cart can't be paid with. */
  get keyPaymentsToShow(): KeyPayment[] {
    const { keyPayments, payments, isApplePayAvailable } = this.state;
    // Where Apple Pay is unavailable its key payment is shown although the cart offers it. If the
    // cart offers 7 (Apple Pay) and 3, with no connected ids, key payments 7, 3 and 9 leave 9 when
    // it is available, and 7 and 9 when it isn't.
    const unusableId = isApplePayAvailable ? null : this.applePayPayment?.payment_id;
    return keyPayments.filter(
      ({ id, name }) =>
        name !== 'Google Pay' && (id === unusableId || !payments.some((payment) => standsFor(payment, id))),
    );
  }

  findPaymentById(id: number | null | undefined): MarketplacePayment | null {
    return this.state.payments.find(({ payment_id }) => payment_id === id) ?? null;
  }

  /** The sellers' bank, if it goes with this payment: one that was picked for another may not. */
  sellersBankFor(paymentId: number): PaymentBank | null {
    const { bankToSet, additionalBank, additionalPaymentId, isBanksLoading } = this.state;
    // state.banks doesn't say whose banks it holds; fWantedBanks does, but only once the load has
    // ended.
    const hasItsBanks = !isBanksLoading && this.fWantedBanks === paymentId;
    // The fresh pick goes before the bank already set. With 5 picked, 2 set and a list of 2 and 3,
    // the answer is 2. If neither is listed, the bank already set still counts for the payment it
    // was set with.
    const offered = [bankToSet, additionalBank].find((bank) => hasItsBanks && bank && this.findBank(bank.id));
    return offered ?? (paymentId === additionalPaymentId ? additionalBank : null);
  }

  /** Without what the application doesn't offer. After a failure the earlier ones stay. */
  async loadPayments(): Promise<void> {
    const isLatest = this.fPaymentLoads.begin();
    const payments = await this.attempt('loadPayments', 'Cannot load payments', () => this.gRepository.getPayments());
    // An overtaken load leaves isLoading and isError alone as well, since the newer one will set
    // them.
    if (!isLatest()) return;
    this.state.isLoading = false;
    // Only a failure gives null. An empty list is truthy, so a cart without payments is not an
    // error.
    this.state.isError = !payments;
    if (!payments) return;
    this.state.payments = payments.filter(
      (one) => !this.isPaymentExcludeOnMobileApp(one) && !this.isGooglePayPayment(one),
    );
  }

  async loadKeyPayments(): Promise<void> {
    await this.attempt('loadKeyPayments', 'Cannot load key payments', async () => {
      // Assigned inside the attempt, so a failure keeps the earlier key payments.
      this.state.keyPayments = await this.gRepository.getKeyPayments();
    });
  }

  /** Without a payment the selected one is sent again, with the bank. */
  async setPayment(payment: MarketplacePayment | null, bankId: number | null = null): Promise<boolean> {
    // With no payment given and none selected, the id stays null and is sent as such.
    const id = payment?.payment_id ?? this.state.selectedPaymentId;
    Object.assign(this.state, { isPaymentInvalid: false, isBankPaymentError: false });
    // A function, because send asks only after refreshing the cart. It counts on takeHeldPayment
    // to bring selectedPaymentId in line with the loaded carts; without a bankId only the payment
    // is compared.
    const isHeld = () => this.state.selectedPaymentId === id && (!bankId || this.heldBankId === bankId);
    return this.write('setPayment', async () => {
      await this.send(this.gRepository.setPayment(id, bankId), isHeld);
      const cart = this.gMarketPlaceCartService;
      // Both must be finished before the lines below: needAdditionalPayment reads the refreshed
      // carts and findBank the new bank list. The load is forced because the list may still be
      // another payment's.
      await Promise.all([cart.refresh(), id && payment?.banks_available && this.loadPaymentBanks(id, true)]);
      if (id) this.state.selectedPaymentId = id;
      // A bank that isn't in the loaded list clears the selection. The default comes after this,
      // so a bank that was found here wins over it.
      if (bankId) this.selectBank(this.findBank(bankId));
      if (payment?.banks_available) this.setDefaultBankForFastTransfer(payment, MarketplacePaymentTypes.FAST_TRANSFER);
      // The additional payment survives only if the new main payment still needs one and the cart
      // still holds one.
      if (!this.needAdditionalPayment || !cart.state.marketplacePayment) this.forgetAdditionalPayment();
      // The tile that asks for the additional payment has to be drawn first.
      await nextTick();
      if (this.needAdditionalPayment) this.gEvents.publish(AdditionalPaymentDrawerOpenEvent);
      // Names and ids are read from the refreshed cart, so storing them any earlier would keep
      // those of the previous payment.
      this.gUserStorage.set(CartStorageKey.PAYMENT_NAMES, cart.paymentNames, { ofCustomer: true });
      this.gUserStorage.set(CartStorageKey.PAYMENT_IDS, cart.paymentIds, { ofCustomer: true });
    });
  }

  /** The bank is the one that was just picked, or the one that the payment had. */
  setAdditionalPayment(paymentId: number, bankId: number | null = null): Promise<boolean> {
    const isHeld = () => this.heldForSellers?.payment_id === paymentId && (!bankId || this.heldBankId === bankId);
    return this.write('setAdditionalPayment', async () => {
      await this.send(this.gRepository.setAdditionalPayment(paymentId, bankId), isHeld);
      await this.gMarketPlaceCartService.refresh();
      const { bankToSet, additionalBank } = this.state;
      this.state.additionalPaymentId = paymentId;
      // Without a bankId neither candidate matches and the bank becomes null. With 5 picked and 2
      // set before, a bankId of 2 keeps the earlier bank.
      this.state.additionalBank = [bankToSet, additionalBank].find((bank) => bank?.id === bankId) ?? null;
    });
  }

  /** Takes over the payment that the platform holds for the sellers' carts, as after a restart or from another phone. */
  async restoreAdditionalPayment(): Promise<void> {
    const held = this.heldForSellers;
    // additionalPayment is null while its id isn't among the loaded payments, so in that case the
    // held one is taken over again.
    if (!held || held.payment_id === this.additionalPayment?.payment_id) return;
    this.forgetAdditionalPayment();
    // Has to come before checkBanks, which finds the payment to load banks for through this id
    // when an additional payment is needed.
    this.state.additionalPaymentId = held.payment_id;
    await this.checkBanks();
  }

  /** What the platform holds is what is chosen. */
  @OnEvent(MarketplaceCartsLoadedEvent)
  takeHeldPayment(): void {
    // If there is an own cart, its payment alone counts: when it has none the selection becomes
    // null, and the general payment isn't consulted.
    const { legacy_cart: own, payment } = this.gMarketPlaceCartService.state;
    this.setSelectedPaymentId((own ? own._embedded?.payment?.id : payment?.payment_id) ?? null);
  }

  setSelectedPaymentId(id: number | null): void {
    this.state.selectedPaymentId = id;
  }

  clearSelectedPayment(): void {
    this.state.selectedPaymentId = null;
  }

  /** Unless forced, banks that are there stay. The platform is asked once for a payment. */
  async loadPaymentBanks(paymentId?: number | null, force = false): Promise<void> {
    // Force gets past a list that is already filled, not past the cache in banksOf: a payment
    // whose banks have arrived isn't requested again before resetState.
    if (this.state.banks.length > 0 && !force) return;
    // The given payment goes first, then the last one asked for, which makes a call without
    // arguments a retry, then the one that the cart's situation points to.
    const id = paymentId ?? this.fWantedBanks ?? this.paymentIdForBanks;
    this.fWantedBanks = id;
    const isLatest = this.fBankLoads.begin();
    this.state.isBanksLoading = true;
    // Without any payment the list is emptied with no request.
    const banks = id
      ? await this.attempt('getPaymentBanks', 'Cannot get banks for payment', () => this.banksOf(id))
      : [];
    // The newer load has set isBanksLoading for itself, so an overtaken one must not switch it
    // off.
    if (!isLatest()) return;
    this.state.isBanksLoading = false;
    // Another payment's banks must not pass for this one's.
    this.state.banks = banks ?? [];
  }

  /** Takes over the bank that the platform holds for the cart. */
  async checkBanks(): Promise<void> {
    const bankId = this.heldBankId;
    if (!bankId) return;
    // Loaded before the lookup, because findBank sees only state.banks. If the load fails the list
    // is empty and the lookup gives null.
    await this.loadPaymentBanks(this.paymentIdForBanks, true);
    // The sellers' bank is overwritten with the held one, while a main bank that is already
    // selected stays.
    if (this.needAdditionalPayment) this.state.additionalBank = this.findBank(bankId);
    else if (!this.state.selectedBank) this.selectBank(this.findBank(bankId));
  }

  chooseBank(bank: PaymentBank | null): void {
    this.state.bankToSet = bank;
  }

  async loadSuggestedBank(): Promise<void> {
    const isLatest = this.fSuggestionLoads.begin();
    this.state.isSuggestLoading = true;
    await this.attempt('loadSuggestedBank', 'Cannot load suggested bank', async () => {
      const bank = await this.gRepository.getSuggestedBank();
      // On failure this line isn't reached, so the earlier suggestion stays.
      if (isLatest()) this.state.suggestedBank = bank;
    });
    if (isLatest()) this.state.isSuggestLoading = false;
  }

  /**
   * Fills selectedBank, not suggestedBank, and through selectBank may store it for the session
   * too. A missing id becomes 0.
   */
  setSuggestedBank({ bank_id: id = 0, name = '' }: Partial<SuggestedBank>, image = ''): void {
    this.selectBank({ id, name, image });
  }

  async saveSuggestedBank(bankId: number): Promise<boolean> {
    // The request resolves without a value, so true is put in its place; otherwise a success would
    // look like the null of a failure.
    const save = () => this.gRepository.setPaymentBank(bankId).then(() => true);
    return (await this.attempt('saveSuggestedBank', 'Cannot save suggested bank', save)) ?? false;
  }

  /** A payment of the type that the platform has bound to a bank shows that bank without a choice. */
  setDefaultBankForFastTransfer(payment: MarketplacePayment, type: string): void {
    const { bank_id, bank_name } = payment;
    // A bank that is already selected is never replaced here, so the order of calls in setPayment
    // decides which one wins.
    if (!bank_id || this.state.selectedBank || paymentTypeOf(payment) !== type) return;
    this.setSuggestedBank({ bank_id, name: bank_name ?? '' }, this.getBankIconFromFrontParams(payment, bank_id));
  }

  getBankIconFromFrontParams(payment: MarketplacePayment | null, bankId: number): string {
    return bankIconOf(payment, bankId);
  }

  restoreSelectedBankFromStorage(): void {
    try {
      // Reads the storage only while no bank is selected. A missing entry parses to null; text
      // that isn't JSON throws, is logged and leaves the state as it was.
      this.state.selectedBank ??= JSON.parse(
        sessionStorage.getItem(SessionKey.SELECTED_BANK) ?? 'null',
      ) as PaymentBank | null;
    } catch (error) {
      this.warn('loadSelectedBankFromStorage', 'Cannot load bank from storage', error);
    }
  }

  async loadBestBankOfferForPayment(payment: MarketplacePayment | null | undefined): Promise<void> {
    const isLatest = this.fOfferLoads.begin();
    // Without a payment nothing is requested and the offer becomes null. The load has begun all
    // the same, so the answer for an earlier payment is dropped.
    const load = async () => payment && this.gRepository.loadBestBankOfferForPayment(payment.payment_id);
    const offer = await this.attempt('loadBestBankOfferForPayment', 'Cannot load best bank offer for payment', load);
    // Unlike the list of payments, the old offer doesn't survive a failure: it could belong to
    // another payment.
    if (isLatest()) this.state.bestBankOffer = offer ?? null;
  }

  async checkAdvancePayment(): Promise<string> {
    const check = () => this.gRepository.checkAdvancePayment();
    return (await this.attempt('checkAdvancePayment', 'Cannot check advance payment', check)) ?? '';
  }

  /** Null when the payment goes with the cart's warranties, and when that can't be found out. */
  async checkPaymentCompatibility(): Promise<PaymentCompatibility | null> {
    this.state.isPaymentCompatibilityBusy = true;
    const check = () => this.gRepository.checkPaymentCompatibility();
    const conflict = await this.attempt('checkPaymentCompatibility', 'Cannot check payment compatibility', check);
    // Reached after a failure too, because attempt has caught it.
    this.state.isPaymentCompatibilityBusy = false;
    return conflict;
  }

  /** Whether the cart's delivery day can be kept with the payment. */
  async checkPaymentCalendarAvailability(paymentId: number): Promise<boolean> {
    const check = () => this.gRepository.getPaymentCalendarAvailability(paymentId);
    // A check that failed counts as unavailable, the opposite of checkPaymentCompatibility, where
    // a failure reads as no conflict.
    return (
      (await this.attempt('checkPaymentCalendarAvailability', 'Cannot load cart calendar availability.', check)) ??
      false
    );
  }

  getRadioBlockPaymentData(payment: MarketplacePayment): PaymentRadioBlockItem {
    return tileOf(payment);
  }

  isPaymentExcludeOnMobileApp(payment: MarketplacePayment): boolean {
    return isExcludedOnMobileApp(payment);
  }

  isGooglePayPayment(payment: MarketplacePayment): boolean {
    return paymentTypeOf(payment) === MarketplacePaymentTypes.GOOGLE_PAY;
  }

  setApplePayAvailable(isAvailable: boolean): void {
    this.state.isApplePayAvailable = isAvailable;
  }

  @OnEvent(ApplePayAvailabilityEvent)
  onApplePayAvailabilityEvent({ isAvailable }: ApplePayAvailabilityEvent): void {
    this.setApplePayAvailable(isAvailable);
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    // Cancelled first, so that answers still on their way can't fill the next checkout with this
    // one's data.
    for (const loads of [this.fPaymentLoads, this.fBankLoads, this.fSuggestionLoads, this.fOfferLoads]) loads.cancel();
    this.fBanksByPayment.clear();
    this.fWantedBanks = null;
    // initialChoice builds new arrays on each call, so no list is shared between checkouts. The
    // state object itself stays the same, and isLoading is true again.
    Object.assign(this.state, initialChoice());
    // Otherwise restoreSelectedBankFromStorage would bring back the bank of the finished checkout.
    this.storeBank(null);
  }

  private get hasSellerCarts(): boolean {
    return this.gMarketPlaceCartService.state.carts.length > 0;
  }

  private get heldForSellers(): MarketplacePayment | null {
    return this.gMarketPlaceCartService.state.marketplacePayment;
  }

  /**
   * With sellers' carts the bank comes from the payment held for them, otherwise from the own
   * cart's payment. Neither falls back to the other.
   */
  private get heldBankId(): number | null | undefined {
    const { legacy_cart: ownCart } = this.gMarketPlaceCartService.state;
    return this.hasSellerCarts ? this.heldForSellers?.bank_id : ownCart?._embedded?.payment?._embedded?.bank?.id;
  }

  private get paymentIdForBanks(): number | null {
    return this.needAdditionalPayment ? this.state.additionalPaymentId : this.state.selectedPaymentId;
  }

  private banksOf(paymentId: number): Promise<PaymentBank[]> {
    let banks = this.fBanksByPayment.get(paymentId);
    if (!banks) {
      banks = this.gRepository.getPaymentBanks(paymentId);
      // Stored before it settles, so a second caller joins the same request.
      this.fBanksByPayment.set(paymentId, banks);
      // Only forgets the failed request so that a retry can send a new one. The caller still gets
      // the rejection, from the promise returned below.
      banks.catch(() => this.fBanksByPayment.delete(paymentId));
    }
    return banks;
  }

  private findBank(bankId: number): PaymentBank | null {
    return this.state.banks.find(({ id }) => id === bankId) ?? null;
  }

  private selectBank(bank: PaymentBank | null): void {
    this.state.selectedBank = bank;
    // Remembered across reloads only for a logged-in customer whose cart has no sellers' part;
    // otherwise an earlier stored bank is left untouched.
    if (this.gCustomerService.isLoggedIn && !this.hasSellerCarts) this.storeBank(bank);
  }

  private storeBank(bank: PaymentBank | null): void {
    try {
      if (bank) sessionStorage.setItem(SessionKey.SELECTED_BANK, JSON.stringify(bank));
      else sessionStorage.removeItem(SessionKey.SELECTED_BANK);
    } catch (error) {
      this.warn('saveSelectedBankToStorage', 'Cannot save bank to storage', error);
    }
  }

  private forgetAdditionalPayment(): void {
    Object.assign(this.state, { additionalPaymentId: null, additionalBank: null, bankToSet: null });
  }

  /** What failed may have been done, and only its answer lost: the cart knows. */
  private async send(request: Promise<void>, isHeld: () => boolean): Promise<void> {
    try {
      await request;
    } catch (error) {
      await this.gMarketPlaceCartService.refresh();
      // If setting payment 12 fails but the refreshed cart holds 12, the write goes on as done; if
      // it holds 7, or the cart couldn't be loaded, the first error is thrown on and write answers
      // false.
      if (this.gMarketPlaceCartService.state.isError || !isHeld()) throw error;
    }
  }

  private async write(operation: string, work: () => Promise<void>): Promise<boolean> {
    // The attempt runs inside the busy span, so a failure arrives there as null rather than as a
    // rejection, and becomes false below.
    const send = () => this.attempt(operation, 'Cannot set payment', () => work().then(() => true));
    return (await this.fBusy.during(send)) ?? false;
  }

  /** Null after a failure, which is logged. */
  private async attempt<T>(operation: string, message: string, work: () => Promise<T>): Promise<T | null> {
    try {
      // The await matters: returning the bare promise would let its rejection slip past this
      // catch.
      return await work();
    } catch (error) {
      this.warn(operation, message, error);
      return null;
    }
  }

  private warn(operation: string, message: string, error: unknown): void {
    this.gLogger.warn(`MarketplacePaymentService.${operation}`, message, error);
  }
}

/**
 * A payment can stand for several key payments: one with id 4 and the connected ids 9 and 11
 * covers 4, 9 and 11, and keyPaymentsToShow leaves those out.
 */
function standsFor(payment: MarketplacePayment, keyPaymentId: number): boolean {
  const connected = frontParameterIds(payment, MarketplaceFrontParameterKeys.CONNECTED_KEY_PAYMENTS);
  return payment.payment_id === keyPaymentId || connected.includes(keyPaymentId);
}
