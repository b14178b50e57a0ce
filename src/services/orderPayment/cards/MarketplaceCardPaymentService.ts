import { isNotSent } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { UpdateGTPDataEvent } from '@/services/checkout/contract/events';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import { MarketplaceConfirmationReadyEvent, PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import { EPaymentType } from '@/services/payment/contract/checkoutEnums';
import { PaymentIntegration } from '@/services/payment/contract/paymentCodes';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { UI } from '@/services/ui/identifiers';
import { P24CardPaymentFailedEvent, P24CardPaymentSucceededEvent } from '../events';
import { OrderPayment } from '../identifiers';
import type { MarketplacePaymentManagerService } from '../MarketplacePaymentManagerService';
import type { PaymentProvider } from '../providers/PaymentProvider';
import type { CardFormValues } from '../contract/records';
import { tellNotSent, tellUnreachable } from '../tellNotSent';
import type { UnopenedPageService } from '../UnopenedPageService';
import type { CustomerCardsService } from './CustomerCardsService';
import type { P24CardPaymentService } from './P24CardPaymentService';
import type { TPayService } from './TPayService';

const defaults = () => ({
  cardToRemove: null as string | null,
  cardToPay: null as string | null,
  errorCounter: 0,
  /** The operator couldn't be reached, which counts against no card. */
  isUnreachable: false,
  /** A payment is being begun. */
  isBusy: false,
  /** Of a checkout with a card of each operator: the one whose panel the customer has turned to. */
  integration: null as PaymentIntegration | null,
});

/** Card payments on the confirmation, for both operators: the chosen card, the failures and the drawers. */
export class MarketplaceCardPaymentService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(OrderPayment.CustomerCardsService) readonly gCustomerCardsService!: CustomerCardsService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(OrderPayment.P24CardPaymentService) readonly gP24CardPaymentService!: P24CardPaymentService;
  @inject(OrderPayment.TPayService) readonly gTPayService!: TPayService;
  @inject(OrderPayment.UnopenedPageService) readonly gUnopenedPageService!: UnopenedPageService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  readonly removeCardConfirmationVisibilityState = FirstShowVisibility.immediate();
  readonly addCardVisibilityState = FirstShowVisibility.immediate();

  @Reactive() private fState = defaults();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get provider(): PaymentProvider | null {
    const providers = this.gMarketplacePaymentManagerService.payments.map(({ provider }) => provider);
    return providers.find((one) => one.code === EPaymentType.CARD && this.isActive(integrationOf(one))) ?? null;
  }

  get orderHash(): string | null {
    return this.provider?.uniqueHash ?? null;
  }

  get isError(): boolean {
    return this.gTPayService.state.isError;
  }

  /** Whether the state, and an open drawer, belong to this operator's panel. */
  isActive(integration: PaymentIntegration): boolean {
    return (this.fState.integration ?? integration) === integration;
  }

  turnTo(integration: PaymentIntegration): void {
    if (!this.isActive(integration))
      Object.assign(this.fState, { cardToPay: null, errorCounter: 0, isUnreachable: false });
    this.fState.integration = integration;
  }

  setCardToPay(hash: string | null): void {
    this.fState.cardToPay = hash;
  }

  incrementErrorCounter(): void {
    this.fState.errorCounter += 1;
  }

  /** Pays with `cardToPay`. A call during another does nothing. */
  async pay(integration: PaymentIntegration): Promise<void> {
    if (this.fState.isBusy) return;
    this.gEvents.publish(UpdateGTPDataEvent);
    this.turnTo(integration);
    if (await this.openWaitingPage()) return;
    const { orderHash } = this;
    const { cardToPay } = this.fState;
    if (!orderHash || !cardToPay) return this.incrementErrorCounter();
    this.provider!.isRefused = false;
    this.fState.isBusy = true;
    try {
      if (integration === PaymentIntegration.TPAY) await this.payThroughTPay(orderHash, cardToPay);
      else await this.gP24CardPaymentService.generateAndVerifyPayment(cardToPay);
    } catch (error) {
      // The operator's service has logged it.
      const { isUnreachable } = this.gP24CardPaymentService.state;
      await this.fail(isNotSent(error), isUnreachable && integration === PaymentIntegration.P24);
    } finally {
      this.fState.isBusy = false;
    }
  }

  /** With a card typed into the application's own fields. One that can't be registered pays nothing. */
  async payWithNewCard(form: CardFormValues, save: boolean): Promise<void> {
    if (this.fState.isBusy || this.gTPayService.state.isBusy) return;
    this.turnTo(PaymentIntegration.TPAY);
    if (await this.openWaitingPage()) return;
    this.setCardToPay(await this.gTPayService.registerCard(form, save));
    if (this.gTPayService.state.isNotSent) return this.fail(true);
    if (this.gTPayService.state.isUnreachable) return this.tellUnreachable();
    await this.pay(PaymentIntegration.TPAY);
  }

  confirmRemoveCard(hash: string): void {
    this.fState.cardToRemove = hash;
    this.removeCardConfirmationVisibilityState.show();
  }

  /** False when the card is still there; the question then stays open. */
  async removeCard(integration: PaymentIntegration): Promise<boolean> {
    const hash = this.fState.cardToRemove;
    if (!hash || !(await this.gCustomerCardsService.removePaymentCard(hash, integration))) return false;
    this.removeCardConfirmationVisibilityState.hide();
    if (integration === PaymentIntegration.TPAY) this.gTPayService.filterUserCardsAfterRemove(hash);
    else this.gP24CardPaymentService.removeCardFromCardsState(hash);
    if (this.fState.cardToPay === hash) this.fState.cardToPay = null;
    this.fState.cardToRemove = null;
    return true;
  }

  /** The operator's script says so; the card counts as paid once the platform does too. */
  @OnEvent(P24CardPaymentSucceededEvent)
  async onP24CardPaymentSucceeded({ hash }: P24CardPaymentSucceededEvent): Promise<void> {
    const p24 = this.gP24CardPaymentService;
    const provider = p24.cardProvider;
    this.addCardVisibilityState.hide();
    const isPaid = await p24.checkPaymentStatus(hash).catch(() => false);
    if (!provider || hash !== this.gMarketplaceConfirmationService.orderHash) return p24.setProcessing(false);
    if (!isPaid) return p24.startPaymentStatusListener();
    this.gMarketplaceConfirmationService.markPaid(provider);
    p24.setProcessing(false);
  }

  @OnEvent(P24CardPaymentFailedEvent)
  onP24CardPaymentFailed({ isNotSent: wasNotSent, isUnreachable }: P24CardPaymentFailedEvent): void {
    this.turnTo(PaymentIntegration.P24);
    // For a card that couldn't be registered nothing was begun, so there is nothing to ask about.
    if (isUnreachable && !this.gP24CardPaymentService.state.isUnreachable) this.tellUnreachable();
    else void this.fail(wasNotSent, isUnreachable);
  }

  @OnEvent(MarketplaceConfirmationReadyEvent)
  onMarketplaceConfirmationReady({ isInBackground }: MarketplaceConfirmationReadyEvent): void {
    if (!isInBackground) this.resetState();
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    Object.assign(this.fState, defaults(), { isBusy: this.fState.isBusy });
    this.addCardVisibilityState.hide();
    this.removeCardConfirmationVisibilityState.hide();
  }

  /** Only what the card was tried for counts against it. */
  private async fail(wasNotSent: boolean, isUnreachable = false): Promise<void> {
    const { provider } = this;
    if (wasNotSent) tellNotSent(this);
    // What is paid already, or cancelled, is refused as well.
    else if (await provider?.isSettledAfterAll()) this.addCardVisibilityState.hide();
    else if (isUnreachable) this.tellUnreachable();
    else {
      this.incrementErrorCounter();
      if (provider) provider.isRefused = true;
    }
  }

  private tellUnreachable(): void {
    this.fState.isUnreachable = true;
    tellUnreachable(this);
  }

  /** The bank waits for the customer's word about this payment, so no other begins. */
  private async openWaitingPage(): Promise<boolean> {
    this.fState.isBusy = true;
    try {
      return await this.gUnopenedPageService.open(this.provider ?? undefined);
    } finally {
      this.fState.isBusy = false;
    }
  }

  private async payThroughTPay(orderHash: string, cardHash: string): Promise<void> {
    const { provider } = this;
    await this.gTPayService.processCardPayment(orderHash, cardHash);
    if (this.gTPayService.state.isNotSent) return this.fail(true);
    const address = this.gTPayService.state.link?.url;
    if (this.isError) return this.fail(false);
    this.addCardVisibilityState.hide();
    if (address)
      await this.gMarketplacePaymentManagerService.handleRedirect(address, { provider: provider ?? undefined });
    else if (provider && !provider.isPaid) await this.gMarketplacePaymentManagerService.askForResult(provider);
  }
}

export function integrationOf(provider: PaymentProvider): PaymentIntegration {
  return provider.isP24 ? PaymentIntegration.P24 : PaymentIntegration.TPAY;
}
