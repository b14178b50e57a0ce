import { Capacitor } from '@capacitor/core';
import { isNotSent } from '@/api/ApiError';
import { ConnectSocketEvent } from '@/api/events';
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import { AppStateChangeEvent } from '@/framework/events/appEvents';
import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { sleep } from '@/framework/utils/time/sleep';
import { AppHarvesterEvents, AppHarvesterLocations } from '@/services/analytics/harvester/appHarvesterEvents';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import type { HarvesterEventKind } from '@/services/analytics/harvester/records';
import type { PaymentChangeAvailabilityService } from '@/services/order/change/PaymentChangeAvailabilityService';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import {
  MarketplaceConfirmationReadyEvent,
  OrderMadeEvent,
  PlacedOrderLeftEvent,
} from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import {
  BlikErrorCode,
  BlikErrorKind,
  blikErrorKindOf,
  BlikLimits,
  BlikStatus,
} from '@/services/payment/contract/blikCodes';
import { EPaymentStatus, EPaymentType } from '@/services/payment/contract/checkoutEnums';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { UI } from '@/services/ui/identifiers';
import type { TPayService } from '../cards/TPayService';
import { BlikWSResponseEvent, BlikWSTimeoutEvent } from '../events';
import { OrderPayment } from '../identifiers';
import type { MarketplacePaymentManagerService, PaymentEntry } from '../MarketplacePaymentManagerService';
import type { PaymentProvider } from '../providers/PaymentProvider';
import { tellNotSent } from '../tellNotSent';
import { blikErrorText } from './blikErrorText';
import { WSConnectionService } from './WSConnectionService';

const LOCATION = AppHarvesterLocations.CART_PAYMENT_CONFIRMATION;
/** How long the platform has for its last word once the wait is over. */
const LAST_WORD = 15_000;
/** How often the platform is asked while there is no channel. */
const ASKING_INTERVAL = 5000;
/** How long the channel stays open after that, since the bank may still say yes. */
const AFTERMATH = 180_000;

/** One code on its way. It ends once; what arrives for it later counts only when it is a success. */
interface Attempt {
  readonly provider: PaymentProvider;
  readonly orderHash: string;
  readonly startTime: number;
  /** The code was sent, and nobody has said what became of it. It may be paid, so it isn't sent again. */
  isUnanswered?: boolean;
}

/** Pays a placed order with a BLIK code. The code is held in memory only, until its attempt ends. */
export class BlikWSService extends WSConnectionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.PaymentChangeAvailabilityService)
  readonly gPaymentChangeAvailabilityService!: PaymentChangeAvailabilityService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(OrderPayment.TPayService) readonly gTPayService!: TPayService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /** The customer is asked to confirm in the bank's application. */
  readonly confirmationVisibilityState = new FirstShowVisibility();

  @Reactive() private fState = {
    blikCode: null as string | null,
    errorCode: null as string | null,
    errorsCounter: 0,
    /** An attempt is under way. */
    isBusy: false,
    /** Of a checkout with a BLIK of each operator: the one that the customer has turned to. */
    paymentId: null as number | null,
  };

  private fAttempt: Attempt | null = null;
  /** Whose result the channel tells, also once its attempt has ended. */
  private fLastProvider?: PaymentProvider;
  private fCountedHash: string | null = null;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get getWebsocketUrl(): string | null {
    return this.gPaymentConfig.websocket?.baseUrl || null;
  }

  get blikPayment(): PaymentEntry | null {
    const all = this.gMarketplacePaymentManagerService.payments.filter(
      ({ provider }) => provider.code === EPaymentType.BLIK,
    );
    return all.find(({ provider }) => provider.id === this.fState.paymentId) ?? all[0] ?? null;
  }

  get isCodeValid(): boolean {
    return this.fState.blikCode?.length === 6;
  }

  get errorMessageKey(): string {
    return blikErrorText(this.fState.errorCode);
  }

  /** The bank has said neither yes nor no. */
  isUnconfirmed(provider: PaymentProvider): boolean {
    const isSilent = blikErrorKindOf(this.fState.errorCode) === BlikErrorKind.LONG_TIMEOUT;
    return isSilent && provider === this.blikPayment?.provider;
  }

  get reachedErrorLimit(): boolean {
    return this.fState.errorsCounter >= BlikLimits.MAX_ERRORS;
  }

  get isIOS(): boolean {
    return Capacitor.getPlatform() === 'ios';
  }

  setBlikCode(text: string, provider?: PaymentProvider | null): void {
    if (this.fAttempt) return;
    if (provider && provider !== this.blikPayment?.provider) {
      Object.assign(this.fState, { paymentId: provider.id, errorCode: null });
    }
    this.fState.blikCode = text.replace(/\D/g, '');
  }

  /** Begins the payment's transaction with the held code, in the order of steps that its operator wants. */
  async payWithCode(): Promise<void> {
    const attempt = this.beginAttempt();
    if (!attempt) return;
    const { provider, orderHash } = attempt;
    if (!provider.isP24) void this.initConnection(provider.order!.order_number);
    await this.generateBlikPayment();
    if (provider.isNotSent) this.withdraw(attempt);
    else if (provider.isP24 && this.fAttempt === attempt) await this.initConnection(orderHash);
  }

  /** Hands TPay a code typed for an order that is placed already. Fails when TPay surely hasn't got it. */
  async sendBlikCode(uniqueHash: string): Promise<void> {
    const attempt = this.beginAttempt();
    if (!attempt) return;
    attempt.isUnanswered = true;
    const answer = await this.gTPayService
      .setBlikPayment(uniqueHash, this.fState.blikCode!)
      .catch(async (error: unknown) => {
        if (!isNotDone(error)) return null;
        if (isNotSent(error)) return this.withdraw(attempt);
        if (await this.isSettled(attempt)) return null;
        if (this.fAttempt === attempt) this.endAttempt();
        throw error;
      });
    attempt.isUnanswered = !answer;
    const { error_code: errorCode, status, result } = answer ?? {};
    this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_SET_BLIK_PAYMENT, { errorCode, status, result });
    // Here "success" may mean no more than that the code was taken, and a lost answer as much: the platform is asked.
    const isTaken = !answer || status === BlikStatus.SUCCESS;
    this.settle(attempt, isTaken ? BlikStatus.PENDING : status, errorCode);
    if (this.fAttempt !== attempt) return;
    // TPay has the code now; it isn't sent a second time.
    this.fState.blikCode = null;
    const { provider, orderHash } = attempt;
    await this.initConnection(provider.order!.order_number);
    if (!isTaken) return;
    const manager = this.gMarketplacePaymentManagerService;
    if (await manager.checkIfPaymentSuccess(orderHash, provider).catch(() => false)) this.closeSuccess(provider);
  }

  /** Opens the channel. Without one the attempt still ends, when its time is up. */
  async initConnection(key: string): Promise<void> {
    const attempt = this.fAttempt;
    const url = this.getWebsocketUrl;
    try {
      if (!url) throw new Error('The payment configuration has no address for it');
      await this.gEvents.trigger(ConnectSocketEvent, { url });
      if (this.fAttempt === attempt) this.emitSocket(key);
      else if (!this.fAttempt) this.disconnect();
    } catch (error) {
      this.gLogger.warn('BlikWSService:initConnection', 'Cannot open the status channel', error);
    }
  }

  async generateBlikPayment(): Promise<void> {
    const attempt = this.fAttempt;
    if (!attempt) return;
    const { provider } = attempt;
    attempt.isUnanswered = true;
    const answer = await provider.generatePayment(attempt.orderHash, {
      ...this.gMarketplacePaymentManagerService.basePaymentData,
      blik_payment_data: { blikToken: this.fState.blikCode },
    });
    attempt.isUnanswered = !answer && provider.isAnswerLost;
    const { data, error_code: errorCode } = answer ?? {};
    const result = { status: data?.status, errorCode, dataError: data?.error, dataErrors: data?.errors };
    this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_PAYMENT_GENERATED, { result });
    const isRefused = !answer && !attempt.isUnanswered && !provider.isNotSent;
    if (isRefused && (await this.isSettled(attempt))) return;
    // The bank may have the code all the same. Then the channel tells, or the platform when the time is up.
    if (!attempt.isUnanswered && !provider.isNotSent)
      this.settle(attempt, answer ? data?.status : BlikStatus.ERROR, errorCode);
  }

  @OnEvent(BlikWSResponseEvent)
  onPaymentBlikResponse({ status, error_code: errorCode }: BlikWSResponseEvent): void {
    this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_WS_RESPONSE, {
      status,
      errorCode,
      hasBlikPayment: !!this.blikPayment,
    });
    if (this.fAttempt) this.settle(this.fAttempt, status, errorCode);
    else if (status === BlikStatus.SUCCESS) this.closeSuccess(this.fLastProvider);
  }

  /** The end of every wait. The platform is asked first, since the customer may have paid unheard. */
  @OnEvent(BlikWSTimeoutEvent)
  async onPaymentBlikTimeout(): Promise<void> {
    const attempt = this.fAttempt;
    if (!attempt) return this.disconnect();
    const { provider, orderHash } = attempt;
    const { status, isP24 } = provider;
    const hasBlikCode = this.isCodeValid;
    const facts = { status, hasBlikPayment: true, isP24, hasOrder: Boolean(provider.order), hasBlikCode };
    this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_WS_TIMEOUT, facts);
    // A request that hangs doesn't keep the customer waiting either.
    const limit = setTimeout(() => this.settle(attempt, BlikStatus.ERROR, BlikErrorCode.LONG_TIMEOUT), LAST_WORD);
    try {
      if (await this.gMarketplacePaymentManagerService.checkIfPaymentSuccess(orderHash, provider)) {
        this.settle(attempt, BlikStatus.SUCCESS);
      } else if (!isP24 && hasBlikCode && !attempt.isUnanswered && this.fAttempt === attempt) {
        await this.generateBlikPayment();
      }
    } catch (error) {
      this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_WS_TIMEOUT_CATCH, { error });
    }
    clearTimeout(limit);
    this.settle(attempt, BlikStatus.ERROR, BlikErrorCode.LONG_TIMEOUT);
  }

  closeSuccess(provider = this.blikPayment?.provider): void {
    if (!provider) return;
    if (!this.fAttempt || this.fAttempt.provider === provider) {
      this.endAttempt();
      Object.assign(this.fState, { errorCode: null, blikCode: null });
    }
    this.gMarketplaceConfirmationService.markPaid(provider);
    this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_CLOSED_WITH_SUCCESS, { status: provider.status });
  }

  /** Counts once for each attempt, unless nobody knows whether that one has failed. */
  closeFailure(code: string): void {
    if (!this.fAttempt) return;
    const { provider, isUnanswered } = this.fAttempt;
    const isLate = code === BlikErrorCode.LONG_TIMEOUT;
    this.endAttempt(isLate);
    this.fState.blikCode = null;
    if (provider.isSuccess) return;
    if (isLate && isUnanswered) {
      this.fState.errorCode = code;
      provider.isInDoubt = true;
      return;
    }
    this.fState.errorsCounter += 1;
    this.fState.errorCode = this.reachedErrorLimit ? BlikErrorCode.ERROR_LIMIT : code;
    provider.setStatus(EPaymentStatus.FAILURE);
    const { blikChangeablePaymentErrorCodes } = this.gPaymentChangeAvailabilityService;
    provider.isRefused = !isLate && blikChangeablePaymentErrorCodes.includes(this.fState.errorCode);
    const { errorsCounter, errorCode } = this.fState;
    this.report(AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_CLOSED_WITH_ERROR, {
      errorsCounter,
      errorCode,
      status: provider.status,
    });
  }

  /** iOS stops timers while the customer is in the bank's application, so there the wall clock counts. */
  @OnEvent(AppStateChangeEvent)
  initBlikProcessingTimeout(appState?: AppStateChangeEvent): void {
    if (!this.isIOS || appState?.isActive === false || !this.fAttempt) return;
    const { startTime } = this.fAttempt;
    const rest = BlikLimits.TIMEOUT - (Date.now() - startTime);
    this.gHarvesterService.sendEvent({
      eventType: AppHarvesterEvents.CART_PAYMENT_CONFIRMATION_BLIK_APP_STATE_CHANGE,
      location: LOCATION,
      data: { platform: 'ios', event: appState, blikProcessingStartTime: startTime, blikProcessingRestTime: rest },
    });
    this.timeout(Math.max(rest, 0));
  }

  @OnEvent(OrderMadeEvent)
  onAfterMakeOrder(): void {
    this.endAttempt();
    this.fLastProvider = undefined;
    Object.assign(this.fState, { errorsCounter: 0, errorCode: null, paymentId: null });
  }

  @OnEvent(MarketplaceConfirmationReadyEvent)
  onMarketplaceConfirmationReady(): void {
    // The platform may know before the channel tells, which may have closed while the customer was at the bank.
    if (this.fAttempt?.provider.isPaid) return this.closeSuccess(this.fAttempt.provider);
    if (this.fAttempt?.provider.isCancelled) this.endAttempt();
    const { orderHash } = this.gMarketplaceConfirmationService;
    if (orderHash !== this.fCountedHash) this.onAfterMakeOrder();
    this.fCountedHash = orderHash;
    const provider = this.blikPayment?.provider;
    // Of a payment that is still open it stays: with it the customer is offered another one.
    const isOther = provider?.id !== this.fLastProvider?.id && !this.reachedErrorLimit;
    if (!provider || provider.isPaid || isOther) this.fState.errorCode = null;
    if (!provider || this.gMarketplacePaymentManagerService.hasAllPaymentsFinished) this.fState.blikCode = null;
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.onAfterMakeOrder();
    this.fCountedHash = null;
    this.fState.blikCode = null;
  }

  /** Null when there is nothing to pay, or nothing to pay with, or a code is on its way already. */
  private beginAttempt(): Attempt | null {
    const provider = this.blikPayment?.provider;
    const { orderHash } = this.gMarketplaceConfirmationService;
    if (this.fAttempt || !this.isCodeValid || this.reachedErrorLimit) return null;
    if (!orderHash || !provider?.order?.order_number || provider.isSuccess) return null;
    this.disconnect();
    this.fLastProvider = provider;
    this.fAttempt = { provider, orderHash, startTime: Date.now() };
    Object.assign(this.fState, { isBusy: true, errorCode: null });
    provider.setStatus(EPaymentStatus.PENDING);
    provider.isRefused = false;
    this.confirmationVisibilityState.show();
    this.timeout(BlikLimits.TIMEOUT);
    this.initBlikProcessingTimeout();
    void this.askWithoutChannel(this.fAttempt);
    return this.fAttempt;
  }

  /** Many a company's network and private DNS let no channel through. Then the platform is asked instead. */
  private async askWithoutChannel(attempt: Attempt): Promise<void> {
    const { orderHash, provider } = attempt;
    for (;;) {
      await sleep(ASKING_INTERVAL);
      if (this.fAttempt !== attempt) return;
      if (this.isConnected) continue;
      const isPaid = await this.gMarketplacePaymentManagerService
        .checkIfPaymentSuccess(orderHash, provider)
        .catch(() => false);
      // The customer may be at another order by now.
      if (orderHash !== this.gMarketplaceConfirmationService.orderHash) return;
      if (isPaid) return this.settle(attempt, BlikStatus.SUCCESS);
    }
  }

  /** Only "success" is paid; what is neither that nor a failure keeps the attempt waiting. */
  private settle(attempt: Attempt, status?: string, errorCode?: string | number | null): void {
    if (status === BlikStatus.SUCCESS) return this.closeSuccess(attempt.provider);
    if (this.fAttempt !== attempt) return;
    if (errorCode) this.closeFailure(String(errorCode));
    else if (status === BlikStatus.ERROR) this.closeFailure(BlikErrorCode.BLIK_ERROR);
    else if (status === BlikStatus.LIMIT_EXCEEDED) this.closeFailure(BlikErrorCode.ERROR_LIMIT);
  }

  /** A code is refused too where nothing is left to pay: then it isn't the code's fault. */
  private async isSettled(attempt: Attempt): Promise<boolean> {
    const isSettled = await attempt.provider.isSettledAfterAll();
    if (isSettled && this.fAttempt === attempt) this.endAttempt();
    return isSettled;
  }

  /** The code is still good, and stays in its field. */
  private withdraw(attempt: Attempt): null {
    if (this.fAttempt === attempt) {
      this.endAttempt();
      tellNotSent(this);
    }
    return null;
  }

  private endAttempt(listensOn = false): void {
    this.fAttempt = null;
    this.fState.isBusy = false;
    this.confirmationVisibilityState.hide();
    if (listensOn) this.timeout(AFTERMATH);
    else this.disconnect();
  }

  private report(eventType: HarvesterEventKind, data: Record<string, unknown>): void {
    const orderNumber = this.blikPayment?.provider.order?.order_number;
    const { orderHash } = this.gMarketplaceConfirmationService;
    this.gHarvesterService.sendEvent({ eventType, location: LOCATION, data: { orderNumber, orderHash, ...data } });
  }
}
