import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { PaymentIntegration } from '@/services/payment/paymentCodes';
import { OrderPayment } from '../identifiers';
import type { CustomerCardsRepository } from './CustomerCardsRepository';

/** The cards that operators keep for the customer. */
export class CustomerCardsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(OrderPayment.CustomerCardsRepository) readonly gCustomerCardsRepository!: CustomerCardsRepository;

  /** False when the card is still there. */
  async removePaymentCard(hash: string, integration = PaymentIntegration.TPAY): Promise<boolean> {
    try {
      await this.gCustomerCardsRepository.removeCard(hash, integration);
      return true;
    } catch (error) {
      this.gLogger.warn('CustomerCardsService.removePaymentCard', 'Cannot remove card', error);
      return false;
    }
  }
}
