import { isNotSent } from '@/api/ApiError';
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { Events } from '@/framework/events/Events';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { MarketplaceOrderService } from '@/services/order/confirmation/MarketplaceOrderService';
import { Order } from '@/services/order/identifiers';
import { EPaymentType } from '@/services/payment/contract/checkoutEnums';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentRepository } from '@/services/payment/PaymentRepository';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { P24CardFormStartedEvent, P24CardPaymentFailedEvent, P24CardPaymentSucceededEvent } from '../events';
import { OrderPayment } from '../identifiers';
import type { MarketplacePaymentManagerService } from '../MarketplacePaymentManagerService';
import type { PaymentProvider } from '../providers/PaymentProvider';
import type { SavedCard } from '../contract/records';
import { md5 } from './md5';
import type { P24Repository } from './P24Repository';
import {
  frameLook,
  injectP24Script,
  isOperatorOrigin,
  P24_HANDLER_READY,
  P24Ids,
  removeP24Script,
  signSession,
  type P24Globals,
  type P24Message,
  type P24Tokenizer,
} from './p24Scripts';

const STATUS_INTERVAL = 3000;
const STATUS_LIMIT = 180_000;
const TAG = 'P24CardPaymentService';

const operator = globalThis as P24Globals;

const defaults = () => ({
  isInitialized: false,
  isLoading: true,
  /** The verification has succeeded, and the order is yet to show as paid. */
  isProcessing: false,
  /** A card from the frame is being registered and paid with. */
  isPaymentPending: false,
  temporaryButtonDisabled: true,
  permanentButtonDisabled: true,
  sessionId: null as string | null,
  orderHash: null as string | null,
  paymentId: null as number | null,
  cards: [] as SavedCard[],
  /** The operator's verification is on screen. */
  p24ModalVisible: false,
  isIframeLoaded: false,
  /** The verification of the last transaction didn't come, and it alone charges the card. */
  isUnreachable: false,
});

/** Pays by card through Przelewy24, whose frame takes the card: the application never sees it. */
export class P24CardPaymentService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Order.MarketplaceOrderService) readonly gMarketplaceOrderService!: MarketplaceOrderService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(OrderPayment.P24Repository) readonly gP24Repository!: P24Repository;
  @inject(Payment.PaymentRepository) readonly gPaymentRepository!: PaymentRepository;

  P24Instance: P24Tokenizer | null = null;

  @Serializable('Order.P24CardPaymentService.state')
  private fState = defaults();

  private fStatusInterval?: ReturnType<typeof setInterval>;
  private fStatusLimit?: ReturnType<typeof setTimeout>;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get cardProvider(): PaymentProvider | undefined {
    const { payments } = this.gMarketplacePaymentManagerService;
    return payments.find(({ provider }) => provider.code === EPaymentType.CARD && provider.isP24)?.provider;
  }

  get widgetConfiguration(): object {
    return frameLook({
      card: this.gTranslationService.translate('Order.PaymentCard.Number'),
      exp: this.gTranslationService.translate('Order.PaymentCard.Expire'),
      cvv: this.gTranslationService.translate('Order.PaymentCard.Cvv'),
    });
  }

  getConfig() {
    return this.gPaymentConfig.p24CardPayment;
  }

  createSessionId({ number, hash }: { number: string; hash: string }): void {
    this.fState.sessionId = md5(JSON.stringify({ number, hash }));
  }

  /** Fails when the operator's script or the payment's configuration can't be had. */
  async initialize(paymentId: number, orderHash: string): Promise<void> {
    const { sessionId, cards, isUnreachable } = this.fState;
    Object.assign(this.fState, defaults(), { sessionId, cards, paymentId, orderHash, isUnreachable });
    this.P24Instance = null;
    try {
      const script = this.getConfig().scripts.tokenization;
      if (!script || !sessionId) throw new Error('There is no script, or no session');
      const [entries] = await Promise.all([
        this.gPaymentRepository.getPaymentConfig(paymentId),
        operator.Przelewy24CardTokenization ?? injectP24Script(script, P24Ids.TOKENIZATION_SCRIPT),
      ]);
      if (!entries) throw new Error('The payment has no configuration');
      const setting = (name: string) => entries.find((entry) => entry.config_name === name)?.config_value ?? '';
      const merchantId = Number(setting('P24MerchantId'));
      const signature = await signSession(merchantId, sessionId, setting('P24CrcKey'));
      this.P24Instance = new operator.Przelewy24CardTokenization!(merchantId, sessionId, signature);
      document.addEventListener(P24_HANDLER_READY, this.fStartVerification);
      window.addEventListener('message', this.fReceive);
      this.fState.isInitialized = true;
    } catch (error) {
      this.gLogger.warn(`${TAG}: P24CardTokenization failed to initialize`, 'Cannot set up the card form', error);
      throw error;
    } finally {
      this.fState.isLoading = false;
    }
  }

  async loadUserSavedCards(): Promise<void> {
    const state = this.fState;
    state.cards = await this.gP24Repository.loadUserSavedCards();
  }

  removeCardFromCardsState(hash: string): void {
    this.fState.cards = this.fState.cards.filter((card) => card.hash !== hash);
  }

  generateForm({ id = `#${P24Ids.FORM}`, options = {} }: { id?: string; options?: object } = {}): void {
    this.P24Instance?.render('form', id, options);
  }

  /**
   * Begins the transaction, and loads the operator's verification of it, which tells how it went. After a lost answer
   * only the platform can.
   */
  async generateAndVerifyPayment(cardHash: string): Promise<void> {
    const { orderHash, paymentId } = this.fState;
    Object.assign(this.fState, { isLoading: true, isUnreachable: false });
    try {
      if (!cardHash || !orderHash || !paymentId) throw new Error('There is no card, or nothing to pay');
      // A card that was just typed comes here by itself. What the bank said of the one before is over.
      if (this.cardProvider) this.cardProvider.isRefused = false;
      const body = { card_hash: cardHash };
      const begin = this.gMarketplaceOrderService.generatePayment(orderHash, paymentId, body);
      const transaction = await begin.catch((error: unknown) => {
        if (isNotDone(error)) throw error;
        this.gLogger.warn(`${TAG}: The answer to a payment was lost`, 'Asks the platform', error);
        return null;
      });
      if (!transaction) return await this.gMarketplacePaymentManagerService.askForResult(this.cardProvider);
      const { data } = transaction;
      if (!data?.token) throw new Error('The transaction has no token');
      const script = `${this.getConfig().scripts.verify}/${encodeURIComponent(data.token)}?scope=block`;
      await injectP24Script(script, P24Ids.VERIFY_SCRIPT).catch((error: unknown) => {
        this.fState.isUnreachable = true;
        removeP24Script(P24Ids.VERIFY_SCRIPT);
        throw error;
      });
    } catch (cause) {
      this.gLogger.error(`${TAG}: Failed to generate and verify payment`, 'Cannot pay by card', cause);
      throw new Error('Failed to generate and verify payment', { cause });
    } finally {
      this.fState.isLoading = false;
    }
  }

  async checkPaymentStatus(orderHash: string): Promise<boolean> {
    const provider = this.cardProvider;
    return provider ? this.gMarketplacePaymentManagerService.checkIfPaymentSuccess(orderHash, provider) : false;
  }

  /** Asks the platform until the card shows as paid or the time is up. A check that runs is left alone. */
  startPaymentStatusListener(): void {
    if (this.fStatusInterval !== undefined) return;
    const interval = setInterval(async () => {
      const isPaid = await this.checkPaymentStatus(this.fState.orderHash ?? '').catch(() => false);
      if (isPaid && this.fStatusInterval === interval) this.onSuccessfulCallback();
    }, STATUS_INTERVAL);
    this.fStatusInterval = interval;
    this.fStatusLimit = setTimeout(() => this.onStatusLimit(), STATUS_LIMIT);
  }

  clearCheckStatusListeners(): void {
    clearInterval(this.fStatusInterval);
    clearTimeout(this.fStatusLimit);
    this.fStatusInterval = undefined;
  }

  setOrderHash(hash: string | null): void {
    this.fState.orderHash = hash;
  }

  setProcessing(isProcessing: boolean): void {
    this.fState.isProcessing = isProcessing;
  }

  setP24ModalVisible(isVisible: boolean): void {
    this.fState.p24ModalVisible = isVisible;
  }

  setIsIframeLoaded(isLoaded: boolean): void {
    this.fState.isIframeLoaded = isLoaded;
  }

  /** Takes away what a verification left in the page. */
  @OnDispose()
  resetDocument(): void {
    removeP24Script(P24Ids.VERIFY_SCRIPT);
    window.removeEventListener('message', this.fReceive);
    document.removeEventListener(P24_HANDLER_READY, this.fStartVerification);
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.resetDocument();
    this.clearCheckStatusListeners();
    this.P24Instance = null;
    this.fState = defaults();
  }

  private readonly fReceive = ({ origin, data }: MessageEvent<P24Message | null>): void => {
    if (data?.p24 && isOperatorOrigin(origin, this.getConfig().domain)) this.handleEvents(data);
  };

  private readonly fStartVerification = (): void => {
    // One that comes after it was given up would charge the card while the customer pays in another way.
    if (this.fState.isUnreachable || document.currentScript?.isConnected === false) return;
    operator.Przelewy24CardWhileLabelHandler?.config({
      P24TargetElementId: P24Ids.VERIFICATION,
      P24CardWhiteLabelStartEventCallback: () => {
        Object.assign(this.fState, { isIframeLoaded: false, p24ModalVisible: true });
        this.gEvents.publish(P24CardFormStartedEvent);
      },
      P24NeedInteractionEventCallback: () => this.setIsIframeLoaded(true),
      P24DontNeedInteractionEventCallback: () => this.setIsIframeLoaded(true),
      P24ScriptFailedEventCallback: () => this.onErrorCallback(),
      P24ScriptSuccessfulEndsEventCallback: () => this.onSuccessfulCallback(),
    });
    operator.Przelewy24CardWhileLabelHandler?.main();
  };

  private handleEvents({ type, buttons, status, data }: P24Message): void {
    switch (type) {
      case 'loading':
        this.fState.isLoading = true;
        break;
      case 'ready':
        if (status === undefined) break;
        if (buttons?.includes('permanent')) this.fState.permanentButtonDisabled = !status;
        if (buttons?.includes('temporary')) this.fState.temporaryButtonDisabled = !status;
        break;
      case 'start':
        Object.assign(this.fState, { isLoading: false, p24ModalVisible: false });
        break;
      case 'success':
        void this.handlePayment(data ?? {});
        break;
      case 'remove_iframe':
        break;
      default:
        this.gLogger.error(`${TAG}: Payment failed`, `The frame reports "${type}"`);
        this.fState.isLoading = false;
        if (type === 'fail') this.onErrorCallback(!navigator.onLine);
    }
  }

  private async handlePayment({ mask, tokenization, refId, cardType }: NonNullable<P24Message['data']>): Promise<void> {
    const { isPaymentPending, p24ModalVisible, isProcessing, cards } = this.fState;
    if (!mask || !tokenization || !refId || !cardType || isPaymentPending || p24ModalVisible || isProcessing) return;
    const isSaved = cards.some((card) => card.masked_number === mask && card.type === cardType);
    const card = { number: mask, save: tokenization === 'permanent' && !isSaved, card_cipher: refId, type: cardType };
    this.fState.isPaymentPending = true;
    let isRegistered = false;
    try {
      const { hash } = await this.gP24Repository.registerCardPayment(card);
      isRegistered = true;
      await this.generateAndVerifyPayment(hash);
    } catch (error) {
      this.gLogger.error(`${TAG}: Failed to register card payment`, 'Cannot pay with a new card', error);
      const isUnreachable = isRegistered ? this.fState.isUnreachable : !isNotDone(error);
      this.onErrorCallback(isNotSent(error), isUnreachable);
    } finally {
      this.fState.isPaymentPending = false;
    }
  }

  private onSuccessfulCallback(): void {
    this.clearCheckStatusListeners();
    Object.assign(this.fState, { isIframeLoaded: false, isProcessing: true, p24ModalVisible: false });
    this.gEvents.publish(P24CardPaymentSucceededEvent, { hash: this.fState.orderHash ?? '' });
  }

  private onErrorCallback(wasNotSent = false, isUnreachable = false): void {
    this.endVerification();
    this.gEvents.publish(P24CardPaymentFailedEvent, { isNotSent: wasNotSent, isUnreachable });
  }

  /** The customer may have confirmed the payment in the bank's application, so it hasn't failed. */
  private onStatusLimit(): void {
    const provider = this.cardProvider;
    if (provider) provider.isInDoubt = true;
    this.endVerification();
  }

  private endVerification(): void {
    this.clearCheckStatusListeners();
    Object.assign(this.fState, { isLoading: false, isProcessing: false, p24ModalVisible: false });
  }
}
