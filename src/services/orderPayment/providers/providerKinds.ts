import { isP24Payment } from '@/services/order/contract/placedPayments';
import type { PlacedOrderPayment } from '@/services/order/contract/records';
import { EPaymentType } from '@/services/payment/contract/checkoutEnums';
import {
  frontParameter,
  MarketplaceFrontParameterKeys,
  paymentTypeOf,
} from '@/services/payment/contract/frontParameters';
import { PaymentCodes } from '@/services/payment/contract/paymentCodes';

/** What the kinds of payment differ in. */
export interface ProviderKind {
  code: EPaymentType | typeof UNKNOWN_PAYMENT;
  /** It is paid on a page in the in-app browser. */
  isRedirect?: boolean;
  /** As the first payment it has the confirmation ask for paying. */
  usePaymentView?: boolean;
  /** The application has nothing to collect. */
  isSettledElsewhere?: boolean;
  isCashOnDelivery?: boolean;
  /** An adviser arranges it with the customer. */
  isWithAdviser?: boolean;
  /** It is applied for at a bank, which then takes its time to decide. */
  isApplication?: boolean;
  showErrorPaymentAlert?: boolean;
  /** Its result comes only some time after its page has closed. */
  shouldUsePollingStatus?: boolean;
}

export const UNKNOWN_PAYMENT = 'unknown';

const IN_PERSON = { isSettledElsewhere: true, isCashOnDelivery: true };

export const ProviderKinds = {
  BankwirePaymentProvider: { code: EPaymentType.BANK_WIRE, isSettledElsewhere: true },
  CashOnDeliveryPaymentProvider: { code: EPaymentType.CASH_ON_DELIVERY, ...IN_PERSON },
  CardOnDeliveryPaymentProvider: { code: EPaymentType.CARD_ON_DELIVERY, ...IN_PERSON },
  InpostPointPaymentProvider: { code: EPaymentType.INPOST_POINT, ...IN_PERSON },
  ShopPaymentProvider: { code: EPaymentType.SHOP, ...IN_PERSON },
  AdviserPaymentProvider: { code: EPaymentType.SHOP, ...IN_PERSON, isWithAdviser: true },
  BlikPaymentProvider: { code: EPaymentType.BLIK },
  InstallmentPaymentProvider: { code: EPaymentType.INSTALLMENT, usePaymentView: true, isApplication: true },
  LeasingPaymentProvider: { code: EPaymentType.LEASING, usePaymentView: true, isApplication: true },
  CardPaymentProvider: { code: EPaymentType.CARD, usePaymentView: true },
  ApplePayPaymentProvider: { code: EPaymentType.APPLE_PAY, usePaymentView: true, showErrorPaymentAlert: true },
  GooglePayPaymentProvider: { code: EPaymentType.GOOGLE_PAY, usePaymentView: true },
  BankPaymentProvider: { code: EPaymentType.BANK, isRedirect: true },
  P24ApplePayPaymentProvider: { code: EPaymentType.BANK, isRedirect: true, shouldUsePollingStatus: true },
  PayPoPaymentProvider: { code: EPaymentType.PAY_PO, isRedirect: true },
  /** A kind that is newer than this application: it can't be paid here, and stays on screen as unpaid. */
  UnknownPaymentProvider: { code: UNKNOWN_PAYMENT, usePaymentView: true },
} satisfies Record<string, ProviderKind>;

const BY_PAYMENT_TYPE: Record<string, ProviderKind | undefined> = {
  wire_transfer: ProviderKinds.BankwirePaymentProvider,
  inpost: ProviderKinds.InpostPointPaymentProvider,
  shop: ProviderKinds.ShopPaymentProvider,
  'in-store': ProviderKinds.ShopPaymentProvider,
  installment_offline: ProviderKinds.ShopPaymentProvider,
  instalments: ProviderKinds.InstallmentPaymentProvider,
  leasing: ProviderKinds.LeasingPaymentProvider,
  cash_on_delivery: ProviderKinds.CashOnDeliveryPaymentProvider,
  card_on_delivery: ProviderKinds.CardOnDeliveryPaymentProvider,
  card: ProviderKinds.CardPaymentProvider,
  apple_pay: ProviderKinds.ApplePayPaymentProvider,
  google_pay: ProviderKinds.GooglePayPaymentProvider,
  blik: ProviderKinds.BlikPaymentProvider,
  paypo: ProviderKinds.PayPoPaymentProvider,
  visa_mobile: ProviderKinds.BankPaymentProvider,
  fast_transfer: ProviderKinds.BankPaymentProvider,
  p24_gpay: ProviderKinds.BankPaymentProvider,
};

type Payment = Pick<PlacedOrderPayment, 'front_parameters' | 'payment_integration' | 'payment_type'>;

/** Of a placed order's payment, and of a cart's. */
export function providerKindOf(payment: Payment): ProviderKind {
  const type = paymentTypeOf(payment);
  const isOffline = frontParameter(payment, MarketplaceFrontParameterKeys.OFFLINE_PAYMENT) === '1';
  if (type === PaymentCodes.LEASING && isOffline) return ProviderKinds.AdviserPaymentProvider;
  if (type === PaymentCodes.APPLE_PAY && isP24Payment(payment)) return ProviderKinds.P24ApplePayPaymentProvider;
  const { BankPaymentProvider, UnknownPaymentProvider } = ProviderKinds;
  return BY_PAYMENT_TYPE[type] ?? (payment.payment_type === 'online' ? BankPaymentProvider : UnknownPaymentProvider);
}
