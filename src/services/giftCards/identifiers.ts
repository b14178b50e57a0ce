/*
 * Keys for the gift card repository and service in the container; the imports are types only, so
 * using a key doesn't load the classes.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerGiftCardRepository } from './CustomerGiftCardRepository';
import type { CustomerGiftCardService } from './CustomerGiftCardService';

export const GiftCards = {
  CustomerGiftCardRepository: createServiceIdentifier<CustomerGiftCardRepository>(
    'GiftCard:CustomerGiftCardRepository',
  ),
  CustomerGiftCardService: createServiceIdentifier<CustomerGiftCardService>('GiftCard:CustomerGiftCardService'),
};
