import type { Container } from '@/framework/ioc';
import { OrderPayment } from '../identifiers';
import { CustomerCardsRepository } from './CustomerCardsRepository';
import { CustomerCardsService } from './CustomerCardsService';

/** The chunk "CustomerCards": the account shows saved cards without the rest of paying. */
export function customerCardsLoader(container: Container): void {
  container.bind(OrderPayment.CustomerCardsRepository, CustomerCardsRepository);
  container.bind(OrderPayment.CustomerCardsService, CustomerCardsService);
}
