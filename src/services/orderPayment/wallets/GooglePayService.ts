import { Capacitor } from '@capacitor/core';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Order } from '@/services/order/identifiers';
import type { OrderService } from '@/services/order/OrderService';
import { OrderPayment } from '../identifiers';
import type { OrderPaymentRepository } from '../OrderPaymentRepository';
import { TkzGooglePay, type GooglePayAnswer, type GooglePayToken } from './walletPlugins';

/**
 * Pays a placed order with the wallet of an Android phone. The plugin hands over the wallet's token, the platform
 * makes a transaction of it, and the plugin completes that one and tells how it went.
 */
export class GooglePayService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.OrderPaymentRepository) readonly gOrderPaymentRepository!: OrderPaymentRepository;

  /** The answer to the last payment's transaction was lost, so that nobody knows yet whether it was made. */
  isUndecided = false;

  @Reactive() private fTransaction: { orderHash: string; resolve: (answer: GooglePayAnswer) => void } | null = null;

  /** The wallet's plugin is in no package: the owner adds it, and the phone may lack it. */
  get isSupported(): boolean {
    return Capacitor.getPlatform() === 'android' && Capacitor.isPluginAvailable('TkzGooglePay');
  }

  /** The wallet is paying, maybe for a screen that was left. */
  get isPending(): boolean {
    return this.fTransaction !== null;
  }

  @OnEvent(FrontReadyEvent)
  async handleFrontReadyEvent(): Promise<void> {
    if (!this.isSupported) return;
    await TkzGooglePay.addListener('google-pay-token', (token) => void this.handleTokenEvent(token));
    await TkzGooglePay.addListener('google-pay-payment', (answer) => this.handlePaymentResponse(answer));
  }

  /** Pays the order that the order service holds. */
  requestPayment(): Promise<boolean> {
    const { order } = this.gOrderService.state;
    return this.payOrder(order?.to_pay, order?.unique_hash);
  }

  /** True when it is paid. The amount is in grosze. */
  async payOrder(amount: number | undefined, orderHash: string | undefined): Promise<boolean> {
    if (!this.isSupported) {
      this.sendLogCompabilityError();
      return false;
    }
    try {
      if (!amount) throw new Error('Missing total price for payment!');
      if (!orderHash) throw new Error('Missing order hash!');
      const { success, errorType, errorMessage } = await this.requestNativePayment(amount, orderHash);
      if (!success) throw new Error(`Native error, errorType: ${errorType}, errorMessage: ${errorMessage}`);
      return true;
    } catch (error) {
      this.gLogger.error('GooglePayService::requestPayment', 'Error requesting payment for Google Pay order', error);
      return false;
    }
  }

  /** The plugin's events name no order, so a second request during the first is refused. */
  requestNativePayment(amount: number, orderHash: string): Promise<GooglePayAnswer> {
    if (this.fTransaction) return Promise.resolve({ success: false, errorType: 'BUSY' });
    return new Promise((resolve) => {
      this.fTransaction = { orderHash, resolve };
      this.isUndecided = false;
      TkzGooglePay.requestPayment({ totalPrice: amount }).catch((error: Error) => this.giveUp(error));
    });
  }

  async handleTokenEvent({ token, version }: GooglePayToken): Promise<void> {
    if (!this.isSupported) return this.sendLogCompabilityError();
    if (!this.fTransaction) return;
    const { orderHash } = this.fTransaction;
    try {
      await this.gOrderPaymentRepository.createGooglePayPaymanet(token, orderHash);
      const transactionToken = await this.gOrderPaymentRepository
        .generateGooglePayPaymentToken(version, orderHash)
        .catch((error: unknown) => {
          this.isUndecided = !isNotDone(error);
          throw error;
        });
      if (!transactionToken) throw new Error('transactionToken is null');
      await TkzGooglePay.onTransactionRegistered({ token: transactionToken });
    } catch (error) {
      this.gLogger.error('GooglePayService::handleTokenEvent', 'Error generating payment for Google Pay order:', error);
      await TkzGooglePay.cancelTransaction().catch((failure: Error) => this.giveUp(failure));
    }
  }

  handlePaymentResponse(answer: GooglePayAnswer): void {
    if (!this.isSupported) return this.sendLogCompabilityError();
    this.fTransaction?.resolve(answer);
    this.fTransaction = null;
  }

  sendLogCompabilityError(): void {
    this.gLogger.error('GooglePayService::requestPayment', 'Google Pay is only supported on Android platform.');
  }

  /** A plugin that refuses a call sends no answer. */
  private giveUp({ message }: Error): void {
    this.fTransaction?.resolve({ success: false, errorType: 'PLUGIN', errorMessage: message });
    this.fTransaction = null;
  }
}
