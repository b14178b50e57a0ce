import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { encodeBase64Unicode } from '@/framework/utils/text/base64';
import { UAInteractionEvent } from '@/services/analytics/events';
import { AppHarvesterEvents } from '@/services/analytics/harvester/appHarvesterEvents';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { describeInstalment } from '@/services/instalments/describeInstalment';
import { Instalments } from '@/services/instalments/identifiers';
import type { InstalmentService } from '@/services/instalments/InstalmentService';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { OrderService } from '@/services/order/OrderService';
import { PaymentRedirectType } from '@/services/order/contract/PaymentRedirectType';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { BlikPaymentSubmitEvent } from './events';
import { OrderPayment } from './identifiers';
import type { MarketplacePaymentManagerService } from './MarketplacePaymentManagerService';
import type { OrderPaymentRepository } from './OrderPaymentRepository';
import { PaymentAddress } from './paymentAddress';
import { PaymentBrowser, type EndedPage } from './PaymentBrowser';
import type { PaymentTransaction } from './contract/records';

/** The sheets of the screens that a payment page ends. */
const CLOSED_BY_PAYMENT = {
  showRedirectModal: false,
  showErrorModal: false,
  showPendingModal: false,
  showLeasingModal: false,
  showLeasingRedirectModal: false,
  showInstallmentModal: false,
  showInstallmentRedirectModal: false,
};

const defaults = () => ({
  isLoading: false,
  isError: false,
  payment: null as PaymentTransaction | null,
  /** The answer to the last `generatePaymentForOrderHash` was lost: it may have been done all the same. */
  isAnswerLost: false,
  ...CLOSED_BY_PAYMENT,
  showAddCardModal: false,
  showRemoveCardModal: false,
  showApplePayModal: false,
  showGooglePayModal: false,
});

/** Pays one order at a time, on screens of their own: after a change of payment, and for the retailer's cart alone. */
export class OrderPaymentService extends PaymentBrowser {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Instalments.InstalmentService) readonly gInstalmentService!: InstalmentService;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(OrderPayment.OrderPaymentRepository) readonly gOrderPaymentRepository!: OrderPaymentRepository;

  /** Go with every transaction of `generatePaymentForOrderHash`. */
  readonly additionalPaymentFields = {};

  readonly setRedirectModalState = this.setterOf('showRedirectModal');
  readonly setErrorModalState = this.setterOf('showErrorModal');
  readonly setPendingModalState = this.setterOf('showPendingModal');
  readonly setLeasingModalState = this.setterOf('showLeasingModal');
  readonly setLeasingRedirectModalState = this.setterOf('showLeasingRedirectModal');
  readonly setInstallmentModalState = this.setterOf('showInstallmentModal');
  readonly setInstallmentRedirectModalState = this.setterOf('showInstallmentRedirectModal');
  readonly setAddCardModalState = this.setterOf('showAddCardModal');
  readonly setRemoveCardModalState = this.setterOf('showRemoveCardModal');
  readonly setApplePayModalState = this.setterOf('showApplePayModal');
  readonly setGooglePayModalState = this.setterOf('showGooglePayModal');

  @Reactive() private fState = defaults();

  /** The screen behind the last payment's page, on its way. */
  private fPending?: Promise<void>;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** After a failure `state.payment` is null, so that nobody judges by an earlier transaction. */
  async generatePaymentForOrderHash(hash: string, fields: object): Promise<void> {
    Object.assign(this.fState, { isLoading: true, payment: null, isAnswerLost: false });
    this.gLogger.info('Order:OrderPayment', 'Creating payment...');
    try {
      const body = { ...fields, ...this.additionalPaymentFields };
      this.fState.payment = await this.gOrderPaymentRepository.generatePaymentForOrderHash(hash, body);
      this.gLogger.info('Order:OrderPayment', `Saving payment with id ${this.fState.payment.transaction_id}`);
      this.savePayment();
    } catch (error) {
      this.fState.isAnswerLost = !isNotDone(error);
      this.gLogger.error('OrderPaymentService.generatePaymentForOrder', 'Cannot create payment', error);
    } finally {
      this.fState.isLoading = false;
    }
  }

  savePayment(): void {
    this.gUserStorage.set(OrderStorageKey.PAYMENT, this.fState.payment, { ofCustomer: true });
  }

  /** Begins the order's transaction, and opens its page where the order is paid on one. */
  makePayment(hash: string, extra: object = {}): Promise<void> {
    return this.attempt('makePayment', 'Cannot make payment', async () => {
      const body = { ...this.basePaymentData, ...extra };
      this.fState.payment = await this.gOrderPaymentRepository.generatePaymentForOrderHash(hash, body);
      const type = this.gOrderService.paymentRedirectType;
      if (type !== PaymentRedirectType.REDIRECT && type !== PaymentRedirectType.LEASING) return;
      const address = this.fState.payment._embedded?.payment;
      if (!address) throw new Error('The transaction has no page');
      await this.openBrowserForPayment(address, hash);
    });
  }

  makeInstallmentPayment(order: { unique_hash: string }, extra: object): Promise<void> {
    return this.attempt('makeInstallmentPayment', 'Cannot make installment payment', () =>
      this.openBrowserForPayment(this.createInstallmentLink(order, extra), order.unique_hash),
    );
  }

  /** Keeps the instalments that the customer has chosen, and reports them. */
  submitInstalmentChoice(): void {
    this.gInstalmentService.saveInstalment();
    this.gHarvesterService.sendEvent({
      eventType: AppHarvesterEvents.INSTALMENTS_MINI_FORM_SUBMIT,
      location: 'CheckoutInstallmentsFinal:MiniForm',
      data: { selectetInstalment: describeInstalment(this.gInstalmentService) },
    });
  }

  /** The shop's page that hands the application to the chosen bank. */
  createInstallmentLink({ unique_hash }: { unique_hash: string }, extra: object): string {
    const provider = this.gInstalmentService.state.selectedBank?.provider_code ?? '';
    const request = { hash: unique_hash, provider, data: { ...this.basePaymentData, ...extra } };
    const hash = encodeURIComponent(encodeBase64Unicode(JSON.stringify(request)));
    this.gHarvesterService.sendEvent({
      eventType: AppHarvesterEvents.ORDER_MAKE_INSTALLMENT_PAYMENT,
      location: 'Aplikacja mobilna - utworzenie linku do płatności',
      data: { baseUrl: this.paymentBaseUrl, hash },
    });
    return `${this.paymentBaseUrl.replace(/\/$/, '')}/_mobile/order/instalment/submit/${hash}`;
  }

  /** The page pays the order with the given hash of its own. */
  async openBrowserForPayment(address: string, uniqueHash: string): Promise<void> {
    this.closeModals();
    if (!(await this.openPage(address, { uniqueHash }))) return;
    this.fPending = this.gOrderService.showAboveCart(ViewName.ORDER_PAYMENT_PENDING);
    this.gHarvesterService.sendEvent({
      eventType: AppHarvesterEvents.ORDER_OPEN_BROWSER_FOR_PAYMENT,
      location: 'Aplikacja mobilna - Redirect do bramki płatności',
      data: { url: address },
    });
    await this.fPending;
  }

  /**
   * With the given panel, else with the one that the payments ask for. A confirmation that is in front already, behind
   * the drawer that changes a payment, loads what has changed: a page isn't told when it takes the place of its like.
   */
  async showConfirmation(viewType?: EOrderView): Promise<void> {
    const confirmation = this.gMarketplaceConfirmationService;
    if (viewType) confirmation.setViewType(viewType);
    if (this.cartStack.getCurrentViewParams().viewName === ViewName.CART_CONFIRMATION) {
      await confirmation.loadFinishedOrders({ loader: true, blockedSetViewType: Boolean(viewType) });
    } else {
      await this.gOrderService.showAboveCart(ViewName.CART_CONFIRMATION, viewType && { isChangePaymentFlow: true });
    }
  }

  closeModals(): void {
    Object.assign(this.fState, CLOSED_BY_PAYMENT);
  }

  sendPaymentCardEvent(label: string): void {
    const interaction = { eventaction: 'Bezpieczna płatność kartą', eventcategory: 'Koszyk', eventlabel: label };
    this.gEvents.publish(UAInteractionEvent, interaction);
  }

  /** The screen for a direct BLIK pays with the code that was typed before the order. */
  @OnEvent(BlikPaymentSubmitEvent)
  onBlikPaymentSubmit(): Promise<void> {
    return this.gOrderService.loadViewByPayment();
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.fState = defaults();
  }

  protected override async handlePageEnd(verdict: PaymentAddress, page: EndedPage): Promise<void> {
    // Of a page that ends at once, the result would come to lie below it.
    await this.fPending?.catch(() => undefined);
    this.closeModals();
    // The platform may hear of the payment after the customer does, and mustn't ask for it once more.
    if (verdict === PaymentAddress.SUCCESS) {
      await this.showConfirmation(EOrderView.CONFIRMATION);
      void this.gMarketplacePaymentManagerService.awaitWord(page.paidOrder);
    } else if (page.isMaybePaid) {
      await this.showConfirmation(EOrderView.STATUS);
      await this.gMarketplacePaymentManagerService.askForResult(undefined, page.paidOrder);
    } else if (verdict === PaymentAddress.ERROR) await this.gOrderService.showAboveCart(ViewName.ORDER_PAYMENT_ERROR);
    else this.setPendingModalState(true);
  }

  private get cartStack(): ViewStackInstance {
    return this.gViewStackController.get('cart');
  }

  private setterOf(flag: keyof ReturnType<typeof defaults> & `show${string}`): (isShown: boolean) => void {
    return (isShown) => (this.fState[flag] = isShown);
  }

  private async attempt(operation: string, failure: string, work: () => Promise<void>): Promise<void> {
    if (this.fState.isLoading) return;
    Object.assign(this.fState, { isLoading: true, isError: false });
    try {
      await work();
    } catch (error) {
      this.fState.isError = true;
      this.gLogger.warn(`TKZ0026M01:OrderPaymentService::${operation}`, failure, error);
    } finally {
      this.fState.isLoading = false;
    }
  }
}
