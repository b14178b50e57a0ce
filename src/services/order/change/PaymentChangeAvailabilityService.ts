import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { BlikErrorCode } from '@/services/payment/blikCodes';
import { Order } from '../identifiers';
import type { PaymentChangeRepository } from './PaymentChangeRepository';
import type { PaymentChangeConfig } from './records';

/** Asks whether an order may get another payment. Nothing here throws, and an unanswered question means no. */
export class PaymentChangeAvailabilityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Order.PaymentChangeRepository) readonly gPaymentChangeRepository!: PaymentChangeRepository;

  /** After these failures of BLIK another payment is offered. */
  readonly blikChangeablePaymentErrorCodes: string[] = [
    BlikErrorCode.DECLINED,
    BlikErrorCode.NO_FUNDS,
    BlikErrorCode.LONG_TIMEOUT,
    BlikErrorCode.ERROR_LIMIT,
  ];

  @Reactive() private fState = {
    isLoading: false,
    isConfigLoading: false,
    isError: false,
    isConfigError: false,
    isAvailable: false,
    isPaymentChangeAvailableByStrategyOnly: false,
    config: null as PaymentChangeConfig | null,
  };

  private readonly fChecks = new Latest();
  private readonly fStrategyChecks = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  async loadConfig(hash: string): Promise<void> {
    Object.assign(this.fState, { isConfigError: false, isConfigLoading: true, config: null });
    try {
      this.fState.config = await this.gPaymentChangeRepository.getConfig(hash);
    } catch (error) {
      this.fState.isConfigError = true;
      this.gLogger.warn('PaymentChangeAvailabilityService:loadConfig', 'Cannot load configuration', error);
    } finally {
      this.fState.isConfigLoading = false;
    }
  }

  /** Whether the order's kind of payment can be changed at all. */
  checkPaymentChangeByStrategyOnly(hash: string): Promise<void> {
    const isLatest = this.fStrategyChecks.begin();
    this.fState.isPaymentChangeAvailableByStrategyOnly = false;
    return this.ask('checkPaymentChangeByStrategyOnly', async () => {
      const answer = await this.gPaymentChangeRepository.checkPaymentChangeAvailabilityByStrategyOnly(hash);
      if (isLatest()) this.fState.isPaymentChangeAvailableByStrategyOnly = answer.is_available;
    });
  }

  /** Whether the order can be given another payment now. */
  async check(hash?: string | null): Promise<void> {
    if (!hash) return this.gLogger.warn('PaymentChangeAvailabilityService:check', 'Order hash is not provided');
    const isLatest = this.fChecks.begin();
    this.fState.isAvailable = false;
    await this.ask('check', async () => {
      const answer = await this.gPaymentChangeRepository.checkAvailability(hash);
      if (isLatest()) this.fState.isAvailable = answer.is_eligible;
    });
  }

  /** Has the platform open the order for a change. */
  updateAvailability(hash: string): Promise<void> {
    return this.ask('updateAvailability', () => this.gPaymentChangeRepository.updatePaymentChangeAvailable(hash));
  }

  private async ask(operation: string, request: () => Promise<void>): Promise<void> {
    Object.assign(this.fState, { isError: false, isLoading: true });
    try {
      await request();
    } catch (error) {
      this.fState.isError = true;
      this.gLogger.warn(`PaymentChangeAvailabilityService:${operation}`, 'The request failed', error);
    } finally {
      this.fState.isLoading = false;
    }
  }
}
