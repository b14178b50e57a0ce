import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { PaymentIntegration } from '@/services/payment/contract/paymentCodes';
import { OrderPayment } from '../identifiers';
import type { SavedPaymentCard } from '../contract/records';
import type { CustomerCardsRepository } from './CustomerCardsRepository';

/** The cards that operators keep for the customer. */
export class CustomerCardsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(OrderPayment.CustomerCardsRepository) readonly gCustomerCardsRepository!: CustomerCardsRepository;

  @OfCustomer() @Reactive() private readonly fState = {
    /** Null before the first load. */
    cardList: null as SavedPaymentCard[] | null,
    /** How the last removal ended. */
    isCardRemoved: false,
  };

  private readonly fRequests = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Never fails; after a failure the list stays as it was. */
  getCustomerCards(): Promise<void> {
    return this.fRequests.load(
      'getCustomerCards',
      () => this.gCustomerCardsRepository.getCards(),
      (cards) => (this.fState.cardList = cards),
    );
  }

  /** False when the card is still there. */
  async removePaymentCard(hash: string, integration = PaymentIntegration.TPAY): Promise<boolean> {
    const remove = () => this.gCustomerCardsRepository.removeCard(hash, integration);
    const isRemoved = await this.fRequests.write('removePaymentCard', remove, {
      message: 'Cannot remove card',
      isDone: async () => (await this.gCustomerCardsRepository.getCards()).every((card) => card.hash !== hash),
    });
    this.fState.isCardRemoved = isRemoved;
    return isRemoved;
  }
}
