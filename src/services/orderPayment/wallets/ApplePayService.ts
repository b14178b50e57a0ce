/*
 * Runs an Apple Pay payment from the native sheet to the platform and keeps its outcome in one
 * reactive state. checkApplePayAvailability fills in whether the wallet can be used; makePayment
 * then resets the outcome, lets charge get a token and send it, and closes the sheet with the
 * result. Errors from charge end as a failure in the state and are not thrown to the caller, so
 * callers must read the state.
 */
import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { ApplePayAvailabilityEvent } from '../events';
import { OrderPayment } from '../identifiers';
import type { OrderPaymentRepository } from '../OrderPaymentRepository';
import type { PaymentTransaction } from '../contract/records';
import { TkzApplePay } from './walletPlugins';

/** Pays a placed order with the wallet of an iPhone. */
export class ApplePayService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(OrderPayment.OrderPaymentRepository) readonly gOrderPaymentRepository!: OrderPaymentRepository;

  readonly applePayNetworks: readonly string[] = ['visa', 'masterCard', 'electron', 'maestro', 'vPay'];
  readonly applePayCapabilities: readonly string[] = ['capability3DS'];

  @Reactive() private fState = {
    isAvailable: false,
    isPending: false,
    isError: false,
    /** Nobody knows yet whether the last payment was made: the bank has yet to decide, or the answer was lost. */
    isUndecided: false,
    status: null as 'success' | 'failure' | null,
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * An empty string in the configuration falls back to PL too, as `||` is used and not `??`.
   */
  get countryCode(): string {
    return this.gAppService.getConfig().native?.ios?.applePay?.countryCode || 'PL';
  }

  get currencyCode(): string {
    return this.gAppService.getConfig().native?.ios?.applePay?.currencyCode || 'PLN';
  }

  /**
   * Off iOS it returns at once, so isAvailable keeps its initial false and no event goes out. The
   * event is published only after the plugin has answered.
   */
  async checkApplePayAvailability(): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios') return;
    try {
      const { canMakePayments: isAvailable } = await TkzApplePay.canMakePayments(this.networks);
      this.fState.isAvailable = isAvailable;
      this.gEvents.publish(ApplePayAvailabilityEvent, { isAvailable });
    } catch (error) {
      this.fState.isAvailable = false;
      this.gLogger.warn('ApplePayService::checkApplePayAvailability', 'Cannot check apple pay availability', error);
    }
  }

  /** The total is in grosze. `state.status` tells how it went; a call during another does nothing. */
  async makePayment({ orderHash, totalPayment }: { orderHash: string; totalPayment: number }): Promise<void> {
    // The flag is checked and set before the first await, so a second call can't slip in between.
    if (this.fState.isPending) return;
    Object.assign(this.fState, { isPending: true, isError: false, isUndecided: false, status: null });
    let status: 'success' | 'failure' = 'success';
    try {
      await this.charge(orderHash, totalPayment);
    } catch (error) {
      status = 'failure';
      this.gLogger.warn('ApplePayService::makePayment', 'Cannot make apple pay payment', error);
    }
    // A sheet that doesn't close changes nothing about the money.
    TkzApplePay.completeLastPayment({ status }).catch((error: unknown) => {
      this.gLogger.warn('ApplePayService::makePayment', 'Cannot close the sheet', error);
    });
    // isUndecided is left alone here, because charge has just set it. A status of success together
    // with isUndecided means that the money isn't certain yet.
    Object.assign(this.fState, { isPending: false, isError: status === 'failure', status });
  }

  /**
   * The availability check and the payment request share these lists, so the phone is asked about
   * the same cards that are later offered. The plugin gets copies, not the service's own arrays.
   */
  private get networks() {
    return { usingNetworks: [...this.applePayNetworks], capabilities: [...this.applePayCapabilities] };
  }

  /**
   * Returns normally when the payment was accepted or is still undecided, and throws when it
   * failed; makePayment turns that into the status.
   */
  private async charge(orderHash: string, total: number): Promise<void> {
    const label = this.gTranslationService.translate('Order.PaymentApplePay.OrderLabel');
    // The sheet takes whole units: a total of 12345 grosze becomes 123.45, and a NaN becomes 0.
    const { token } = await TkzApplePay.makeRequest({
      countryCode: this.countryCode,
      currencyCode: this.currencyCode,
      ...this.networks,
      summaryItems: [{ label, amount: total / 100 || 0, type: 'final' }],
    });
    // Without payment data it stops before the platform is asked, so no transaction is begun.
    if (!token?.paymentData) throw new Error('Cannot get apple pay payment token');
    const body = { apple_pay_payment_data: btoa(token.paymentData) };
    // An error that surely means "not done" is thrown on as a failure. Any other may hide a
    // payment that was made, so it is replaced by a pending answer, which passes the check below
    // and sets isUndecided.
    const answer = await this.gOrderPaymentRepository.generatePaymentForOrderHash(orderHash, body).catch((error) => {
      if (isNotDone(error)) throw error;
      this.gLogger.warn('ApplePayService::makePayment', 'The answer to a payment was lost', error);
      // The sheet knows no third outcome, and would ask for the money once more after a failure.
      return { data: { status: 'pending' } } as PaymentTransaction;
    });
    const { error_code, data } = answer;
    // Any one of the three signs is enough for a refusal; an empty errors list is not one.
    if (error_code || data?.errors?.length || data?.status === 'error') throw new Error('The payment was refused');
    this.fState.isUndecided = data?.status === 'pending';
  }
}
