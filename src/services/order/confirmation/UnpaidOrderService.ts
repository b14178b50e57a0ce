import { nullFor } from '@/api/answers';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Requests } from '@/framework/utils/requests/Requests';
import { sleep } from '@/framework/utils/time/sleep';
import { until } from '@/framework/utils/time/until';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { MarketplacePaymentManagerService } from '@/services/orderPayment/MarketplacePaymentManagerService';
import type { OrderPaymentService } from '@/services/orderPayment/OrderPaymentService';
import { CHECKING, CHECKING_INTERVAL } from '@/services/orderPayment/providers/PaymentProvider';
import { providerKindOf } from '@/services/orderPayment/providers/providerKinds';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { OrderPaymentStatusCode } from '@/services/payment/contract/paymentCodes';
import { Payment } from '@/services/payment/identifiers';
import type { TeacherVoucherService } from '@/services/payment/teacherVoucher/TeacherVoucherService';
import { MarketplaceConfirmationReadyEvent } from '../contract/events';
import { Order } from '../identifiers';
import type { FinishedOrders, KeptCheckout, UnpaidCheckout } from '../contract/records';
import { OrderStorageKey } from '../contract/storageKeys';
import type { MarketplaceConfirmationService } from './MarketplaceConfirmationService';
import type { MarketplaceOrderRepository } from './MarketplaceOrderRepository';
import { isPaid, orderNumbersOf } from '../contract/placedPayments';

/**
 * Keeps placed orders that wait for their payment within reach, also after the application was ended: a guest has no
 * list of orders, and whoever finds an empty cart in place of a payment buys again.
 */
export class UnpaidOrderService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.MarketplaceOrderRepository) readonly gMarketplaceOrderRepository!: MarketplaceOrderRepository;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(OrderPayment.OrderPaymentService) readonly gOrderPaymentService!: OrderPaymentService;
  @inject(Payment.TeacherVoucherService) readonly gTeacherVoucherService!: TeacherVoucherService;

  @OfCustomer() @Reactive() private fState = {
    /** As the cart shows them. */
    checkouts: [] as UnpaidCheckout[],
    /** What the customer is asked about after a start. It stays while its drawer closes. */
    offered: null as UnpaidCheckout | null,
    isOfferOpen: false,
    /** The hashes of those whose confirmation was open in this run, the latest last. */
    seen: [] as string[],
    /** Of those that turned out to be settled: the bank's application may lead back to them later. */
    settled: [] as string[],
  };

  private readonly fRequests = new Requests(this);
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Until the platform says that nothing is left to pay. */
  keep(hash: string): void {
    this.fState.seen.push(hash);
    // Its confirmation answers the question, which stays over links.
    if (this.fState.offered?.hash === hash) this.fState.isOfferOpen = false;
    // The customer of another window would find it.
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return;
    this.store([{ hash }, ...this.kept.filter((checkout) => checkout.hash !== hash)]);
  }

  /** The page of an order's payment has opened. After a restart the bank's way back tells only the checkout. */
  noteBegun(hash: string, paidOrder?: string): void {
    this.store(this.kept.map((checkout) => (checkout.hash === hash ? { ...checkout, paidOrder } : checkout)));
    // What the bank said before is over, also of a payment whose place another has taken since.
    for (const { provider } of this.gMarketplacePaymentManagerService.payments)
      if (provider.paysOrder(paidOrder)) provider.isRefused = false;
  }

  /** Asks the platform which are still to be paid, and forgets the others. */
  load(): Promise<void> {
    return this.fRequests.load(
      'load',
      () => this.readKept(),
      (checkouts) => (this.fState.checkouts = checkouts.filter((checkout) => !checkout.isPaid)),
    );
  }

  /** Once after a start, for whoever comes from their bank to an application that has been ended meanwhile. */
  offer(isWanted = () => true): Promise<void> {
    const asked = this.kept.filter(({ wasOffered }) => !wasOffered).map(({ hash }) => hash);
    const isNews = ({ hash, isTransfer }: UnpaidCheckout) =>
      asked.includes(hash) && !isTransfer && !this.fState.seen.includes(hash);
    return this.fRequests.load(
      'offer',
      () => this.readKept(),
      (checkouts) => {
        if (!isWanted()) return;
        const offered = checkouts.find(isNews) ?? null;
        this.fState.offered = offered;
        // The cart names what is still to be paid by itself.
        const isNamed = this.gMainTabsService.state.activeTab === TabNames.TAB_CART && !offered?.isPaid;
        this.fState.isOfferOpen = offered !== null && !isNamed;
      },
    );
  }

  /** For whoever is back from their bank while they are asked: the platform may hear of the payment a little later. */
  async renewOffer(): Promise<void> {
    const end = Date.now() + CHECKING;
    while (this.fState.isOfferOpen && !this.fState.offered?.isPaid && Date.now() < end) {
      // They may answer meanwhile, and aren't asked again.
      await this.offer(() => this.fState.isOfferOpen);
      await sleep(CHECKING_INTERVAL);
    }
  }

  /** The cart still shows the order. */
  closeOffer(): void {
    this.fState.isOfferOpen = false;
    this.store(this.kept.map((checkout) => ({ ...checkout, wasOffered: true })));
  }

  /**
   * Begins with how the payment stands, since one that was made may be on its way. Where the bank has refused it, the
   * customer pays at once.
   */
  async open({ hash, isPaid, isTransfer, awaitsVoucher }: UnpaidCheckout): Promise<void> {
    this.fState.isOfferOpen = false;
    const view = isPaid || isTransfer ? EOrderView.CONFIRMATION : EOrderView.STATUS;
    if (view === EOrderView.STATUS && !awaitsVoucher && this.isRefused(hash)) await this.showConfirmation(hash);
    else await this.showConfirmation(hash, awaitsVoucher ? EOrderView.PAYMENT : view);
  }

  /** From the bank, which may tell the customer of success before it tells the platform. */
  async comeBack(hash: string, view: EOrderView): Promise<void> {
    const paidOrder = this.kept.find((checkout) => checkout.hash === hash)?.paidOrder;
    await this.showConfirmation(hash, view);
    if (view === EOrderView.CONFIRMATION) void this.awaitWord(hash, paidOrder);
  }

  /** Without a view the payments choose it. */
  async showConfirmation(hash: string, view?: EOrderView): Promise<void> {
    this.gMarketplaceConfirmationService.setOrderHash(hash);
    await this.gMainTabsService.setActiveTab(TabNames.TAB_CART, false);
    await this.gOrderPaymentService.showConfirmation(view);
  }

  @OnEvent(MarketplaceConfirmationReadyEvent)
  forgetSettled(): void {
    const { orderHash } = this.gMarketplaceConfirmationService;
    const { payments } = this.gMarketplacePaymentManagerService;
    if (orderHash && payments.every(({ provider }) => provider.isPaid || provider.isCancelled)) this.forget(orderHash);
  }

  /** Of several payments it may be unknown which was made. */
  private async awaitWord(hash: string, paidOrder?: string): Promise<void> {
    const manager = this.gMarketplacePaymentManagerService;
    const isLeft = () => this.gMarketplaceConfirmationService.orderHash !== hash;
    await until(() => manager.totalPayments > 0 || isLeft());
    if ((manager.isSinglePayment || paidOrder) && !isLeft()) await manager.awaitWord(paidOrder);
  }

  /** Known as long as no other order has been opened. */
  private isRefused(hash: string): boolean {
    const { openPayments } = this.gMarketplacePaymentManagerService;
    const isHeld = hash === this.gMarketplaceConfirmationService.orderHash && openPayments.length > 0;
    return isHeld && openPayments.every(({ provider }) => provider.isRefused && !provider.isInDoubt);
  }

  private get kept(): KeptCheckout[] {
    return this.gUserStorage.get(OrderStorageKey.UNPAID) ?? [];
  }

  private store(checkouts: KeptCheckout[]): void {
    if (checkouts.length === 0) this.gUserStorage.remove(OrderStorageKey.UNPAID);
    else this.gUserStorage.set(OrderStorageKey.UNPAID, checkouts, { isBegun: true });
  }

  private forget(hash: string): void {
    this.fState.settled.push(hash);
    this.store(this.kept.filter((checkout) => checkout.hash !== hash));
    this.fState.checkouts = this.fState.checkouts.filter((checkout) => checkout.hash !== hash);
  }

  /** Those to be paid, and those that turn out to be paid. */
  private async readKept(): Promise<UnpaidCheckout[]> {
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return [];
    const checkouts = await Promise.all(this.kept.map(({ hash }) => this.read(hash)));
    return checkouts.filter((checkout) => checkout !== null);
  }

  private async read(hash: string): Promise<UnpaidCheckout | null> {
    const finished = await this.gMarketplaceOrderRepository.loadFinishedOrders(hash).catch(nullFor(404));
    const checkout = finished && describe(hash, finished, this.gTeacherVoucherService);
    if (!checkout || checkout.isPaid) this.forget(hash);
    return checkout && (await this.isBeingCancelled(checkout)) ? null : checkout;
  }

  /**
   * Nobody is to pay for an order that they have cancelled. It stays kept: the shop may refuse, and what is due for the
   * checkout's other orders is known only afterwards. In the application no guest can cancel, but after a start the
   * profile may come later than the question.
   */
  private async isBeingCancelled({ isPaid: isSettled, numbers }: UnpaidCheckout): Promise<boolean> {
    const { isLoggedIn, state } = this.gCustomerService;
    if (isSettled || !(isLoggedIn || state.isUnknown)) return false;
    const ask = (number: string) => this.gMarketplaceOrderRepository.isBeingCancelled(number).catch(() => false);
    return (await Promise.all(numbers.map(ask))).includes(true);
  }
}

/** Null when nobody waits for money: the orders were cancelled, or are paid when they are handed over. */
function describe(
  hash: string,
  { orders, payments }: FinishedOrders,
  vouchers: TeacherVoucherService,
): UnpaidCheckout | null {
  const awaitsVoucher = payments.some((payment) => vouchers.findOrderToRedeem(payment, orders));
  const open = payments.filter(
    (payment) =>
      !awaitsVoucher &&
      payment.payment_status_code === OrderPaymentStatusCode.WAITING_FOR_PAYMENT &&
      !isPaid(payment) &&
      !providerKindOf(payment).isCashOnDelivery,
  );
  const isAllPaid = !awaitsVoucher && payments.every(isPaid);
  if (open.length === 0 && !isAllPaid && !awaitsVoucher) return null;
  return {
    hash,
    awaitsVoucher,
    numbers: orderNumbersOf(open, orders),
    toPay: open.reduce((sum, { to_pay }) => sum + to_pay, 0),
    isPaid: isAllPaid,
    isTransfer: open.length > 0 && open.every((payment) => providerKindOf(payment).isSettledElsewhere),
    isApplication: open.some((payment) => providerKindOf(payment).isApplication),
  };
}
