import { createServiceIdentifier } from '@/framework/ioc';
import type { CartGiftCardRepository } from './giftCards/CartGiftCardRepository';
import type { CartGiftCardService } from './giftCards/CartGiftCardService';
import type { GiftCardService } from './giftCards/GiftCardService';
import type { MarketplacePaymentRepository } from './MarketplacePaymentRepository';
import type { MarketplacePaymentService } from './MarketplacePaymentService';
import type { PaymentChoiceService } from './PaymentChoiceService';
import type { PaymentConflictService } from './PaymentConflictService';
import type { PaymentRepository } from './PaymentRepository';
import type { PaymentService } from './PaymentService';
import type { TeacherVoucherRepository } from './teacherVoucher/TeacherVoucherRepository';
import type { TeacherVoucherService } from './teacherVoucher/TeacherVoucherService';

/**
 * The type argument tells users what a key yields. The prefixes of the strings vary and don't
 * follow the folders, so a string can't be derived from its property's name: PaymentService has
 * "Checkout:", but MarketplacePaymentService has "Cart:".
 */
export const Payment = {
  CartGiftCardRepository: createServiceIdentifier<CartGiftCardRepository>('GiftCard:CartGiftCardRepository'),
  CartGiftCardService: createServiceIdentifier<CartGiftCardService>('GiftCard:CartGiftCardService'),
  GiftCardService: createServiceIdentifier<GiftCardService>('TKZ0026M01:GiftCardService'),
  MarketplacePaymentRepository: createServiceIdentifier<MarketplacePaymentRepository>(
    'Cart:MarketplacePaymentRepository',
  ),
  MarketplacePaymentService: createServiceIdentifier<MarketplacePaymentService>('Cart:MarketplacePaymentService'),
  PaymentChoiceService: createServiceIdentifier<PaymentChoiceService>('TKZ0026M01:PaymentChoiceService'),
  PaymentConflictService: createServiceIdentifier<PaymentConflictService>('TKZ0026M01:PaymentConflictService'),
  PaymentRepository: createServiceIdentifier<PaymentRepository>('Checkout:PaymentRepository'),
  PaymentService: createServiceIdentifier<PaymentService>('Checkout:PaymentService'),
  TeacherVoucherRepository: createServiceIdentifier<TeacherVoucherRepository>('Cart:TeacherVoucherRepository'),
  TeacherVoucherService: createServiceIdentifier<TeacherVoucherService>('Cart:TeacherVoucherService'),
};
