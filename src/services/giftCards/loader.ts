/*
 * Binds the gift card classes to their identifiers, which has to happen before
 * `CustomerGiftCardService` is asked for from the same container.
 */
import type { Container } from '@/framework/ioc';
import { CustomerGiftCardRepository } from './CustomerGiftCardRepository';
import { CustomerGiftCardService } from './CustomerGiftCardService';
import { GiftCards } from './identifiers';

export function giftCardsLoader(container: Container): void {
  container.bind(GiftCards.CustomerGiftCardRepository, CustomerGiftCardRepository);
  container.bind(GiftCards.CustomerGiftCardService, CustomerGiftCardService);
}
