import { markRaw } from 'vue';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { sleep } from '@/framework/utils/time/sleep';
import { until } from '@/framework/utils/time/until';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { paymentPageOf } from '@/services/order/contract/placedPayments';
import { MarketplaceConfirmationReadyEvent, OrderMadeEvent } from '@/services/order/contract/events';
import type { PlacedOrderPayment } from '@/services/order/contract/records';
import { EOrderView, EPaymentStatus, EPaymentType } from '@/services/payment/contract/checkoutEnums';
import { paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { OrderPaymentStatusCode } from '@/services/payment/contract/paymentCodes';
import { PaymentAddress } from './paymentAddress';
import { PaymentBrowser, type EndedPage, type PageUse } from './PaymentBrowser';
import { BankwirePaymentProvider } from './providers/BankwirePaymentProvider';
import { CHECKING, CHECKING_INTERVAL, PaymentProvider } from './providers/PaymentProvider';
import { providerKindOf, UNKNOWN_PAYMENT, type ProviderKind } from './providers/providerKinds';

export interface PaymentEntry {
  readonly provider: PaymentProvider;
}

const defaults = () => ({
  isLoading: true,
  payments: [] as PaymentEntry[],
  isInstallmentSubmitted: false,
  /** The customer is back from the payment's page, and the platform is being asked how it went. */
  isResultAwaited: false,
  /** The page has told of success, and the platform has yet to hear of it. Until then nobody pays again. */
  isWordAwaited: false,
});

/** The payments of the confirmed checkout, and the way to their pages. */
export class MarketplacePaymentManagerService extends PaymentBrowser {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @Reactive() private fState = defaults();

  /** One for each payment whose word is awaited. */
  private readonly fWaits = new Set<object>();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get payments(): PaymentEntry[] {
    return this.fState.payments;
  }

  get totalPayments(): number {
    return this.payments.length;
  }

  get isSinglePayment(): boolean {
    return this.totalPayments === 1;
  }

  get hasOpenVoucher(): boolean {
    return this.payments.some(({ provider }) => provider.voucherOrder);
  }

  get firstPayment(): PaymentEntry | undefined {
    return this.payments[0];
  }

  get isFirstPaymentPending(): boolean {
    const first = this.firstPayment?.provider;
    return this.totalPayments > 1 && !first?.isSuccess && first?.status === EPaymentStatus.PENDING;
  }

  get hasStatusForPayments(): boolean {
    return this.payments.every(({ provider }) => provider.status !== EPaymentStatus.PENDING || provider.isSuccess);
  }

  get hasAllPaymentsFinished(): boolean {
    return this.payments.every(({ provider }) => provider.isSuccess);
  }

  /** What the customer has still to pay in the application. */
  get openPayments(): PaymentEntry[] {
    return this.payments.filter(({ provider }) => !provider.isSuccess && !provider.isCancelled);
  }

  get hasNothingOpen(): boolean {
    return this.openPayments.length === 0;
  }

  get isAllCancelled(): boolean {
    return this.totalPayments > 0 && this.payments.every(({ provider }) => provider.isCancelled);
  }

  get paymentsCode(): ProviderKind['code'][] {
    return this.payments.map(({ provider }) => provider.code);
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(MarketplaceConfirmationReadyEvent)
  updateTabBar(): void {
    this.gMainTabsService.hideConfirmationBarWhile(() => this.fState.isLoading || !this.hasNothingOpen);
  }

  getPaymentByCode(code: EPaymentType): PaymentEntry | undefined {
    return this.payments.find(({ provider }) => provider.code === code);
  }

  /** A payment that is known already keeps its provider, and so its tile keeps what was typed there. */
  preparePayments(payments: PlacedOrderPayment[], keepsRefusals = false): void {
    this.fState.payments = payments.map((payment) => {
      const known = this.payments.find(({ provider }) => isSamePayment(provider.configuration, payment));
      if (!known) return this.createPaymentInstance(payment);
      known.provider.setPayment(payment);
      const status = this.mapPaymentStatusCode(payment);
      if (!keepsRefusals || status !== EPaymentStatus.PENDING) known.provider.setStatus(status);
      return known;
    });
    this.fState.isLoading = false;
  }

  createPaymentInstance(payment: PlacedOrderPayment): PaymentEntry {
    const provider = this.getPaymentProvider(payment);
    provider.setStatus(this.mapPaymentStatusCode(payment));
    return { provider };
  }

  getPaymentProvider(payment: PlacedOrderPayment): PaymentProvider {
    const { code } = providerKindOf(payment);
    if (code === UNKNOWN_PAYMENT) {
      const message = `Payment provider not found for ${paymentTypeOf(payment)}`;
      this.gLogger.warn('MarketplacePaymentManagerService:preparePayments', message);
    }
    const provider = this.gContainer.resolve(
      code === EPaymentType.BANK_WIRE ? BankwirePaymentProvider : PaymentProvider,
    );
    provider.setPayment(payment);
    return markRaw(provider);
  }

  mapPaymentStatusCode({ payment_status_code: code, to_pay }: PlacedOrderPayment): EPaymentStatus {
    if (code === OrderPaymentStatusCode.CANCELLED) return EPaymentStatus.FAILURE;
    const isSettled = code !== OrderPaymentStatusCode.WAITING_FOR_PAYMENT && to_pay === 0;
    return isSettled ? EPaymentStatus.SUCCESS : EPaymentStatus.PENDING;
  }

  /** Begins the payment's transaction and shows its page. False when there is no page to show. */
  async processRedirectPayment(orderHash: string, { provider }: PaymentEntry, data: object = {}): Promise<boolean> {
    if (provider.showRedirectLoader) return true;
    provider.setRedirectLoader(true);
    try {
      if (await this.gUnopenedPageService.open(provider, data)) return true;
      const address = paymentPageOf(await provider.generatePayment(orderHash, { ...this.basePaymentData, ...data }));
      // Nobody can have paid on a page that never came, but maybe on an earlier one.
      if (!address) return await provider.isSettledAfterAll();
      await this.openPage(address, { provider, request: data });
      return true;
    } finally {
      provider.setRedirectLoader(false);
    }
  }

  async handleRedirect(address: string, use?: PageUse): Promise<void> {
    await this.openPage(address, use);
  }

  /**
   * After a payment that had no page for the customer, or whose answer was lost: the platform knows how it went. While
   * it doesn't, the payment stays in doubt. Without a provider it is that of the given order, else the first that is open.
   */
  async askForResult(provider?: PaymentProvider, paidOrder?: string): Promise<void> {
    const confirmation = this.gMarketplaceConfirmationService;
    const { orderHash } = confirmation;
    if (provider) provider.isInDoubt = true;
    await confirmation.loadFinishedOrders({ loader: false });
    // A confirmation that has just opened loads by itself, maybe only once there is a network again, and a change of
    // payment comes with another provider.
    if (!provider) await until(() => !confirmation.state.isLoading && this.totalPayments > 0);
    if (orderHash !== confirmation.orderHash) return;
    const asked = provider ?? this.openPaymentsOf(paidOrder)[0]?.provider;
    if (!asked || asked.isPaid || asked.isCancelled) return;
    void asked.clearUp();
    // The panel with its tile, whichever was shown before.
    confirmation.setViewType(confirmation.getConfirmationPageType());
  }

  /**
   * After a page that has told of success, of which the platform may hear later: asks on for a minute. Nobody pays
   * anything meanwhile, and later what was paid there only with a warning. That is the payment of the given order, else
   * any that is open.
   */
  async awaitWord(paidOrder?: string): Promise<void> {
    const confirmation = this.gMarketplaceConfirmationService;
    const { orderHash } = confirmation;
    const isHeard = () => this.totalPayments > 0 && this.openPaymentsOf(paidOrder).length === 0;
    this.fWaits.add(isHeard);
    this.fState.isWordAwaited = true;
    if (!this.isSinglePayment) confirmation.setViewType(confirmation.getConfirmationPageType());
    const end = Date.now() + CHECKING;
    // A confirmation that has just opened loads by itself, and may hear first.
    const heard = until(isHeard);
    while (!isHeard() && Date.now() < end) {
      await Promise.race([heard, sleep(CHECKING_INTERVAL)]);
      if (orderHash !== confirmation.orderHash) return;
      if (!isHeard()) await confirmation.refresh({ loader: false });
    }
    this.fWaits.delete(isHeard);
    this.fState.isWordAwaited = this.fWaits.size > 0;
    // Of instalments that were applied for here, the tile says so, however long the bank takes.
    const isApplied = ({ code }: PaymentProvider) =>
      code === EPaymentType.INSTALLMENT && this.fState.isInstallmentSubmitted;
    for (const { provider } of this.openPaymentsOf(paidOrder)) if (!isApplied(provider)) provider.isInDoubt = true;
    const panel = confirmation.getConfirmationPageType();
    // The confirmation of a single payment goes on waiting, unless it has the payment's own form, as for a BLIK code.
    if (this.isSinglePayment && panel !== EOrderView.CONFIRMATION) return;
    confirmation.setViewType(panel);
  }

  /** Asks the platform, and fails when it doesn't answer. */
  checkIfPaymentSuccess(orderHash: string, provider: PaymentProvider): Promise<boolean> {
    return provider.checkIfPaid(orderHash);
  }

  setInstallmentSubmitted(): void {
    this.fState.isInstallmentSubmitted = true;
  }

  resetInstallmentSubmitted(): void {
    this.fState.isInstallmentSubmitted = false;
  }

  resetState(): void {
    this.fWaits.clear();
    Object.assign(this.fState, defaults());
  }

  /** The address chooses the panel. Whether anything is shown as paid is for the platform to say. */
  protected override async handlePageEnd(
    verdict: PaymentAddress,
    { paidOrder, isMaybePaid }: EndedPage,
  ): Promise<void> {
    const confirmation = this.gMarketplaceConfirmationService;
    const { orderHash } = confirmation;
    const isSuccess = verdict === PaymentAddress.SUCCESS;
    // Of a page that was closed nobody knows whether the bank has the application, so it can be made again.
    if (!isSuccess) this.resetInstallmentSubmitted();
    const left = isMaybePaid && this.openPaymentsOf(paidOrder)[0]?.provider;
    if (left && !left.isApplication) return this.askForResult(left);
    if (this.totalPayments > 1) {
      const wasOpen = this.openPayments;
      await confirmation.loadFinishedOrders();
      // The customer may have opened another order meanwhile, for which nobody has paid here.
      if (orderHash !== confirmation.orderHash) return;
      const isLate = this.payments.some(({ provider }) => provider.shouldUsePollingStatus && !provider.isSuccess);
      if (isLate) confirmation.startPaymentStatusPolling();
      else if (isSuccess) void this.awaitWord(paidOrder);
      // Whoever has applied there waits for the bank, which only the status tells them.
      else if (!this.hasNothingOpen && wasOpen.every(({ provider }) => provider.isApplication))
        confirmation.setViewType(EOrderView.STATUS);
      return;
    }
    confirmation.setViewType(isSuccess ? EOrderView.CONFIRMATION : EOrderView.STATUS);
    this.fState.isResultAwaited = true;
    await confirmation.loadFinishedOrders({ blockedSetViewType: true });
    if (orderHash !== confirmation.orderHash) return;
    this.fState.isResultAwaited = false;
    if (isSuccess) void this.awaitWord(paidOrder);
  }

  /** By the order, since a change of payment comes with another provider. All that are open where none pays it. */
  private openPaymentsOf(paidOrder?: string): PaymentEntry[] {
    const isAsked = ({ provider }: PaymentEntry) => provider.paysOrder(paidOrder);
    return this.payments.some(isAsked) ? this.openPayments.filter(isAsked) : this.openPayments;
  }
}

function isSamePayment(one: PlacedOrderPayment, other: PlacedOrderPayment): boolean {
  return one.payment_id === other.payment_id && isEqual(one.order_ids, other.order_ids);
}
