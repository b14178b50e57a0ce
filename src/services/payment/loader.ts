/*
 * Ties each key of Payment to the class that serves it, so that the container can supply the
 * payment services. The classes are imported here as values, whereas identifiers.ts knows only
 * their types; the run-time dependency on all of them therefore sits in this one place.
 */
import type { Container } from '@/framework/ioc';
import { CartGiftCardRepository } from './giftCards/CartGiftCardRepository';
import { CartGiftCardService } from './giftCards/CartGiftCardService';
import { GiftCardService } from './giftCards/GiftCardService';
import { Payment } from './identifiers';
import { MarketplacePaymentRepository } from './MarketplacePaymentRepository';
import { MarketplacePaymentService } from './MarketplacePaymentService';
import { PaymentChoiceService } from './PaymentChoiceService';
import { PaymentConflictService } from './PaymentConflictService';
import { PaymentRepository } from './PaymentRepository';
import { PaymentService } from './PaymentService';
import { TeacherVoucherRepository } from './teacherVoucher/TeacherVoucherRepository';
import { TeacherVoucherService } from './teacherVoucher/TeacherVoucherService';

/**
 * Has to run on a container before a payment service is asked of it. A new key in Payment needs a
 * line here too, as the type argument of a key doesn't bind anything by itself.
 */
export function paymentLoader(container: Container): void {
  container.bind(Payment.CartGiftCardRepository, CartGiftCardRepository);
  container.bind(Payment.CartGiftCardService, CartGiftCardService);
  container.bind(Payment.GiftCardService, GiftCardService);
  container.bind(Payment.MarketplacePaymentRepository, MarketplacePaymentRepository);
  container.bind(Payment.MarketplacePaymentService, MarketplacePaymentService);
  container.bind(Payment.PaymentChoiceService, PaymentChoiceService);
  container.bind(Payment.PaymentConflictService, PaymentConflictService);
  container.bind(Payment.PaymentRepository, PaymentRepository);
  container.bind(Payment.PaymentService, PaymentService);
  container.bind(Payment.TeacherVoucherRepository, TeacherVoucherRepository);
  container.bind(Payment.TeacherVoucherService, TeacherVoucherService);
}
