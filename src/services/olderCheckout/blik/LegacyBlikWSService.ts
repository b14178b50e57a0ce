import { ConnectSocketEvent } from '@/api/events';
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { ViewName } from '@/services/navigation/viewNames';
import { OrderMadeEvent, PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import type { OrderService } from '@/services/order/OrderService';
import type { OrderRecord } from '@/services/order/contract/records';
import { blikErrorText } from '@/services/orderPayment/blik/blikErrorText';
import { WSConnectionService } from '@/services/orderPayment/blik/WSConnectionService';
import type { TPayService } from '@/services/orderPayment/cards/TPayService';
import {
  BlikActionsSubmittedEvent,
  BlikPaymentSubmitEvent,
  BlikWSResponseEvent,
  BlikWSTimeoutEvent,
} from '@/services/orderPayment/events';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { OrderPaymentService } from '@/services/orderPayment/OrderPaymentService';
import { BlikErrorCode, BlikLimits, BlikStatus, BlikStorageKey } from '@/services/payment/contract/blikCodes';

const defaults = () => ({
  /** As typed, without its space. */
  blikCode: null as string | null,
  isCodeValid: false,
  /** Of the current order. */
  errorsCounter: 0,
  /** Of the last attempt. */
  errorCode: null as string | null,
  paymentStatus: null as string | null,
  /** The customer is asked to confirm in the bank's application. */
  isConfirmationModalVisible: false,
  isRenewalModalVisible: false,
  isCancelDrawerVisible: false,
  /** The channel has stayed silent. */
  timeoutReached: false,
});

/**
 * Pays the one order that the order service holds with a BLIK code, and asks for another after a failure. A host binds
 * it in place of `BlikWSService`, whose components show it too: side by side both would answer to the same events.
 */
export class LegacyBlikWSService extends WSConnectionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.OrderPaymentService) readonly gOrderPaymentService!: OrderPaymentService;
  @inject(OrderPayment.TPayService) readonly gTPayService!: TPayService;

  @Reactive() private fState = defaults();

  /** There is one order at a time, and no tile of another payment beside it. */
  readonly blikPayment = null;
  readonly confirmationVisibilityState = this.visibilityOf('isConfirmationModalVisible');

  /** Handed over by the form for the next attempt, and held in memory only. */
  private fCode: string | null = null;
  /** Nobody has said what became of the last code. The bank may have it, so it doesn't count as refused. */
  private fIsAnswerLost = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get order(): OrderRecord | null {
    return this.gOrderService.state.order;
  }

  get getWebsocketUrl(): string | null {
    return this.gPaymentConfig.websocket?.baseUrl || null;
  }

  get isCodeValid(): boolean {
    return this.fState.isCodeValid;
  }

  get errorMessageKey(): string {
    return blikErrorText(this.errorLimitExceeded ? BlikErrorCode.ERROR_LIMIT : this.fState.errorCode);
  }

  get hasErrors(): boolean {
    return this.fState.errorsCounter > 0;
  }

  get errorLimitExceeded(): boolean {
    return this.fState.errorsCounter >= BlikLimits.MAX_ERRORS;
  }

  get hasPaymentErrors(): boolean {
    return Boolean(this.fState.errorCode);
  }

  setBlikCode(text: string): void {
    this.fState.blikCode = text.replace(/\D/g, '');
    this.setCodeValid(this.fState.blikCode.length === 6);
  }

  setCodeValid(isValid: boolean): void {
    this.fState.isCodeValid = isValid;
  }

  setErrorsCounter(count: number): void {
    this.fState.errorsCounter = count;
  }

  setCodeToStorage(code: string | null): void {
    this.fCode = code;
  }

  getCodeFromStorage(): string | null {
    return this.fCode;
  }

  removeCodeFromStorage(): void {
    this.setCodeValid(false);
    this.setCodeToStorage(null);
  }

  setBlikPaymentStatusToStorage(status: string): void {
    this.gUserStorage.set(BlikStorageKey.BLIK_STATUS, status, { ofCustomer: true });
  }

  removeBlikPaymentStatusFromStorage(): void {
    this.gUserStorage.remove(BlikStorageKey.BLIK_STATUS);
  }

  /** Begins an attempt with the code of the form that is open; a second tap doesn't send the code again. */
  @OnEvent(BlikPaymentSubmitEvent)
  async handleSubmitBlikEvent(): Promise<void> {
    if (this.fState.isConfirmationModalVisible) return;
    Object.assign(this.fState, { isRenewalModalVisible: false, isConfirmationModalVisible: true });
    Object.assign(this.fState, { timeoutReached: false, errorCode: null, paymentStatus: null });
    this.fIsAnswerLost = false;
    await this.gEvents.trigger(BlikActionsSubmittedEvent);
    this.fState.blikCode = this.getCodeFromStorage();
    await this.generatePayment();
  }

  /** The first code goes with the order's transaction, every other one to TPay. */
  async generatePayment(): Promise<void> {
    const { blikCode, timeoutReached } = this.fState;
    if (!this.order) return this.openRenewalModal();
    if (!timeoutReached && this.hasErrors && blikCode) return this.checkTPayBlikPayment();

    const { unique_hash: hash, payment } = this.order;
    const body = { blik_payment_data: { blikToken: blikCode ?? '' }, payment_id: payment.id };
    await this.gOrderPaymentService.generatePaymentForOrderHash(hash, body);
    const { payment: answer, isAnswerLost } = this.gOrderPaymentService.state;
    if (isAnswerLost) return this.waitUnheard();
    this.judge(answer?.data?.status, errorOf(answer?.data?.status, answer?.error_code, !answer));
  }

  checkPaymentStatus(): Promise<void> {
    return this.generatePayment();
  }

  async checkTPayBlikPayment(): Promise<void> {
    const { order } = this;
    const { blikCode } = this.fState;
    if (!order || !blikCode) return;
    const answer = await this.gTPayService.setBlikPayment(order.unique_hash, blikCode).catch((error: unknown) => {
      this.gLogger.warn('LegacyBlikWSService.checkTPayBlikPayment', 'Cannot send the code', error);
      this.fIsAnswerLost = !isNotDone(error);
      return null;
    });
    if (this.fIsAnswerLost) return this.waitUnheard();
    // TPay's "success" may mean no more than that the code was taken; whether it is paid, the channel tells.
    const status = answer?.status === BlikStatus.SUCCESS ? BlikStatus.PENDING : answer?.status;
    this.judge(status, errorOf(answer?.status, answer?.error_code, !answer));
  }

  /** Decides by what is known of the payment: it is paid, it is waited for, or another code is needed. */
  checkPageStatus(): void {
    this.fState.blikCode = null;
    if (this.fState.paymentStatus === BlikStatus.SUCCESS) this.statusSuccess();
    else if (this.hasPaymentErrors || !this.getWebsocketUrl) this.statusErrors();
    else if (this.fState.timeoutReached) {
      this.setDataStatus(BlikStatus.PENDING);
      this.setCustomErrorForPayment(BlikErrorCode.LONG_TIMEOUT);
      this.statusErrors();
    } else void this.statusConnectWebsocket();
    this.removeCodeFromStorage();
  }

  setCustomErrorForPayment(code: string | null): void {
    this.fState.errorCode = code;
  }

  setDataStatus(status: string | null): void {
    this.fState.paymentStatus = status;
  }

  /** The time runs also when the channel can't be opened. */
  async statusConnectWebsocket(): Promise<void> {
    this.timeout(BlikLimits.TIMEOUT);
    await this.gEvents.trigger(ConnectSocketEvent, { url: this.getWebsocketUrl! }).catch((error: unknown) => {
      this.gLogger.warn('LegacyBlikWSService', 'Cannot open the status channel', error);
    });
    if (this.order && this.fState.isConfirmationModalVisible) this.emitSocket(this.order.number);
  }

  statusErrors(): void {
    if (!this.fIsAnswerLost) this.setErrorsCounter(this.fState.errorsCounter + 1);
    if (this.errorLimitExceeded) this.statusExceeded();
    else this.openRenewalModal();
  }

  statusExceeded(): void {
    this.leaveFor(ViewName.ORDER_PAYMENT_ERROR);
  }

  statusSuccess(): void {
    this.setBlikPaymentStatusToStorage(BlikStatus.SUCCESS);
    this.leaveFor(ViewName.ORDER_PAYMENT_SUCCESS);
  }

  openRenewalModal(): void {
    Object.assign(this.fState, { isConfirmationModalVisible: false, isRenewalModalVisible: true });
  }

  cancelPayment(): void {
    this.fState.isCancelDrawerVisible = true;
  }

  closeCancelDrawer(): void {
    this.fState.isCancelDrawerVisible = false;
  }

  confirmCancel(): void {
    this.gOrderPaymentService.setRedirectModalState(false);
    this.leaveFor(ViewName.ORDER_PAYMENT_ERROR);
  }

  @OnEvent(BlikWSResponseEvent)
  handleBlikWSResponse({ status, error_code }: BlikWSResponseEvent): void {
    const error = errorOf(status, error_code);
    if (status === BlikStatus.SUCCESS || error) this.judge(status, error);
  }

  /** The platform has the last word. */
  @OnEvent(BlikWSTimeoutEvent)
  async handleBlikWSTimeout(): Promise<void> {
    if (!this.fState.isConfirmationModalVisible) return;
    this.fState.timeoutReached = true;
    await this.generatePayment();
  }

  /** The code that is typed already pays the new order. */
  @OnEvent(OrderMadeEvent)
  onMakeOrder(): void {
    Object.assign(this.fState, { errorsCounter: 0, errorCode: null, paymentStatus: null });
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.disconnect();
    this.fCode = null;
    this.fState = defaults();
  }

  /**
   * A success counts whenever it comes, anything else only for the attempt that waits for it. The channel and a request
   * can answer side by side: what was paid stays paid.
   */
  private judge(status: string | null | undefined, error: string | null): void {
    const { isConfirmationModalVisible, paymentStatus } = this.fState;
    if (paymentStatus === BlikStatus.SUCCESS) return;
    if (status !== BlikStatus.SUCCESS && !isConfirmationModalVisible) return;
    this.setDataStatus(status ?? null);
    this.setCustomErrorForPayment(error);
    this.checkPageStatus();
  }

  /** The channel may still tell, and the platform is asked when the time is up. */
  private waitUnheard(): void {
    this.fIsAnswerLost = true;
    this.judge(BlikStatus.PENDING, null);
  }

  private leaveFor(view: ViewName): void {
    this.disconnect();
    Object.assign(this.fState, {
      isConfirmationModalVisible: false,
      isRenewalModalVisible: false,
      isCancelDrawerVisible: false,
    });
    void this.gOrderService.showAboveCart(view);
  }

  private visibilityOf(flag: 'isConfirmationModalVisible') {
    const isVisible = () => this.fState[flag];
    return {
      get isVisible() {
        return isVisible();
      },
    };
  }
}

/** Null while there is still hope. */
function errorOf(status?: string | null, code?: string | number | null, hasFailed = false): string | null {
  if (status === BlikStatus.SUCCESS) return null;
  if (code) return String(code);
  if (status === BlikStatus.LIMIT_EXCEEDED) return BlikErrorCode.ERROR_LIMIT;
  if (status === BlikStatus.ERROR) return BlikErrorCode.BLIK_ERROR;
  return hasFailed ? 'payment_failed' : null;
}
