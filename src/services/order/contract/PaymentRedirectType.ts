import { ViewName } from '@/services/navigation/viewNames';
import { InstalmentProviderCode, PaymentStrategy, PaymentTypeCode } from '@/services/payment/contract/paymentCodes';
import { isDirectBlikPayment } from './placedPayments';
import type { OrderRecord } from './records';

/** The kind of screen that pays an order. */
export enum PaymentRedirectType {
  REDIRECT = 'redirect',
  CARD = 'card',
  INSTALLMENT = 'installment',
  LEASING = 'leasing',
  APPLE_PAY = 'apple_pay',
  GOOGLE_PAY = 'google_pay',
  DIRECT_BLIK = 'direct_blik',
  NONE = 'none',
}

export const PAYMENT_VIEWS: Record<PaymentRedirectType, ViewName> = {
  redirect: ViewName.ORDER_PAYMENT_REDIRECT,
  card: ViewName.ORDER_PAYMENT_CARD,
  installment: ViewName.ORDER_PAYMENT_INSTALLMENT,
  leasing: ViewName.ORDER_PAYMENT_LEASING,
  apple_pay: ViewName.ORDER_PAYMENT_APPLE_PAY,
  google_pay: ViewName.ORDER_PAYMENT_GOOGLE_PAY,
  direct_blik: ViewName.ORDER_PAYMENT_DIRECT_BLIK,
  none: ViewName.CART_CONFIRMATION,
};

export function paymentRedirectTypeOf(payment: OrderRecord['payment'] | undefined): PaymentRedirectType {
  if (payment?.strategies?.includes(PaymentStrategy.ONLY_APPLE_PAY)) return PaymentRedirectType.APPLE_PAY;
  if (payment?.strategies?.includes(PaymentStrategy.ONLY_GOGLE_PAY)) return PaymentRedirectType.GOOGLE_PAY;
  if (isDirectBlikPayment(payment)) return PaymentRedirectType.DIRECT_BLIK;
  switch (payment?.type.code) {
    case PaymentTypeCode.TPAY:
    case PaymentTypeCode.PAYPO:
    case PaymentTypeCode.PAYPO30:
      return payment?.front_parameters?.cardpayment ? PaymentRedirectType.CARD : PaymentRedirectType.REDIRECT;
    case PaymentTypeCode.PRZELEWY24:
      return PaymentRedirectType.REDIRECT;
    case InstalmentProviderCode.SANTANDERSOAP:
    case InstalmentProviderCode.MILLENNIUM:
      return PaymentRedirectType.INSTALLMENT;
    case InstalmentProviderCode.PKOLEASING:
      return PaymentRedirectType.LEASING;
    default:
      return PaymentRedirectType.NONE;
  }
}
