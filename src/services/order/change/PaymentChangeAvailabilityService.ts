import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { BlikErrorCode } from '@/services/payment/contract/blikCodes';
import { Order } from '../identifiers';
import type { PaymentChangeRepository } from './PaymentChangeRepository';
import type { PaymentChangeConfig } from './records';

/**
 * Asks whether an order may get another payment. Nothing here throws. The screens ask once, so each question is sent again
 * when it fails; one that stays unanswered means no.
 */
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

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  private readonly fConfigs = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { isConfigLoading: isLoading, isConfigError: isError }),
  );

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  loadConfig(hash: string): Promise<void> {
    this.fState.config = null;
    return this.fConfigs.load(
      'PaymentChangeAvailabilityService:loadConfig',
      () => repeatIfLost(() => this.gPaymentChangeRepository.getConfig(hash)),
      (config) => (this.fState.config = config),
      { message: 'Cannot load configuration' },
    );
  }

  /** Whether the order's kind of payment can be changed at all. */
  checkPaymentChangeByStrategyOnly(hash: string): Promise<void> {
    this.fState.isPaymentChangeAvailableByStrategyOnly = false;
    return this.fRequests.load(
      'PaymentChangeAvailabilityService:checkPaymentChangeByStrategyOnly',
      () => repeatIfLost(() => this.gPaymentChangeRepository.checkPaymentChangeAvailabilityByStrategyOnly(hash)),
      (answer) => (this.fState.isPaymentChangeAvailableByStrategyOnly = answer.is_available),
    );
  }

  /** Whether the order can be given another payment now. */
  async check(hash?: string | null): Promise<void> {
    const name = 'PaymentChangeAvailabilityService:check';
    if (!hash) return this.gLogger.warn(name, 'Order hash is not provided');
    this.fState.isAvailable = false;
    await this.fRequests.load(
      name,
      () => repeatIfLost(() => this.gPaymentChangeRepository.checkAvailability(hash)),
      (answer) => (this.fState.isAvailable = answer.is_eligible),
    );
  }

  /** Has the platform open the order for a change. */
  async updateAvailability(hash: string): Promise<void> {
    await this.fRequests.write(
      'PaymentChangeAvailabilityService:updateAvailability',
      () => this.gPaymentChangeRepository.updatePaymentChangeAvailable(hash),
      { onError: () => (this.fState.isError = true) },
    );
  }
}
