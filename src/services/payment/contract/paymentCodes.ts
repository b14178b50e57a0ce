// The values by which the platform names payments. They are compared exactly as written.

const SHARED_KINDS = {
  APPLE_PAY: 'apple_pay',
  BLIK: 'blik',
  CASH_ON_DELIVERY: 'cash_on_delivery',
  CARD: 'card',
  CARD_ON_DELIVERY: 'card_on_delivery',
  FAST_TRANSFER: 'fast_transfer',
  GOOGLE_PAY: 'google_pay',
  INSTALMENTS: 'instalments',
  IN_STORE: 'in-store',
  LEASING: 'leasing',
  ODBIOR: 'odbior',
  P24_MP: 'przelewy24_marketplace',
  PAYPO: 'paypo',
  WIRE_TRANSFER: 'wire_transfer',
} as const;

/** The kinds that the multi-seller payment step tells apart. */
export const MarketplacePaymentTypes = {
  ...SHARED_KINDS,
  VISA_MOBILE: 'visa_mobile',
  TEACHER_CARD: 'teacher_card',
  GIFT_CARD: 'gift_card',
} as const;

/** The kinds and integrations that the placing and paying of an order tell apart. */
export const PaymentCodes = {
  ...SHARED_KINDS,
  AKART: 'akart',
  DOCDATA: 'docdata',
  DOTPAY: 'dotpay',
  INSTALLMENT_OFFLINE: 'installment_offline',
  KLARNA_HPP: 'klarna_hpp',
  MPS: 'mps',
  P24_GPAY: 'p24_gpay',
  PAYPAL: 'paypal',
  PAYU_CARD_BLIK: 'payu_card_blik',
  PAYSERA: 'paysera',
  POBRANIE: 'pobranie',
  POS: 'pos_payment',
  PRZELEW: 'przelew',
  PRZELEWY24: 'przelewy24',
  PRZELEWY24_APPLE_PAY: 'przelewy24_apple_pay',
  PRZELEWY24_BLIK: 'przelewy24blik',
  SANTANDER_SOAP: 'santandersoap',
  TEACHER_VOUCHER: 'teacher_voucher',
  TPAY: 'tpay',
  P24: 'p24',
  TRUSTPAY: 'trustpay',
} as const;

/** Every kind that a `payment_type` or a placed order's integration may name. */
export const PaymentMethodCode = { ...PaymentCodes, ...MarketplacePaymentTypes } as const;
export type PaymentMethodCode = (typeof PaymentMethodCode)[keyof typeof PaymentMethodCode];

/** A method's `type.code`; "akart" is the gift cards' method. */
export enum PaymentTypeCode {
  TPAY = 'tpay',
  PAYPO = 'paypo',
  PAYPO30 = 'PayPo_3.09',
  TRANSFER = 'przelew',
  CASH = 'pobranie',
  AKART = 'akart',
  PRZELEWY24 = 'przelewy24rest',
}

/** The `type.code` of instalments and leasing. */
export enum InstalmentProviderCode {
  CREDITAGRICOLE = 'creditagricole',
  ALIOR = 'alior',
  MILLENNIUM = 'millennium',
  SANTANDERSOAP = 'santandersoap',
  SANTANDER = 'santander',
  ONLINE = 'installment_offline',
  PKOLEASING = 'pko_leasing_v2',
  LEASELINK = 'lease_link_v2',
  PEKAO_OLD = 'PEKAO_INSTALMENT',
  PEKAO = 'pekao_instalment',
  MPS = 'mps',
}

const LEASING_PROVIDERS: readonly string[] = [InstalmentProviderCode.PKOLEASING, InstalmentProviderCode.LEASELINK];

export function isInstalmentBank(typeCode: string | undefined): boolean {
  return Object.values(InstalmentProviderCode).some((code) => code === typeCode && !LEASING_PROVIDERS.includes(code));
}

export enum PaymentNameCode {
  WIRE_TRANSFER = 'przelew',
  TEACHER_CARD = 'BONIT',
  PAYPO = 'paypo',
  MPS = 'mps',
  TPAY = 'tpay',
}

/** Who takes the card of a placed order. */
export enum PaymentIntegration {
  TPAY = 'tpay',
  P24 = 'przelewy24',
}

/** "GOGLE" is the platform's spelling. */
export enum PaymentStrategy {
  ONLY_APPLE_PAY = 'ONLY_APPLE_PAY',
  ONLY_GOGLE_PAY = 'ONLY_GOGLE_PAY',
  ONLY_MOBILE_VISIBLE = 'ONLY_MOBILE_VISIBLE',
  ONLY_PRIVATE = 'ONLY_PRIVATE',
  ONLY_FOR_COMPANIES = 'ONLY_FOR_COMPANIES',
  MARKETPLACE_PAYMENT = 'MARKETPLACE_PAYMENT',
  ON_SITE_PAYMENT = 'ON_SITE_PAYMENT',
  SPLIT_PAYMENT = 'SPLIT_PAYMENT',
}

export enum CardBrand {
  VISA = 'visa',
  MASTERCARD = 'mastercard',
}

const BRANDS_BY_FIRST_DIGIT: Partial<Record<string, CardBrand>> = {
  2: CardBrand.MASTERCARD,
  4: CardBrand.VISA,
  5: CardBrand.MASTERCARD,
};

export function cardBrandFromNumber(cardNumber: string): CardBrand | '' {
  return BRANDS_BY_FIRST_DIGIT[cardNumber.charAt(0)] ?? '';
}

export enum TeacherVoucherPaymentType {
  VOUCHER_FOR_TEACHER_LAPTOP = 'voucher_for_teacher_laptop',
  TEACHER_VOUCHER = 'teacher_voucher',
  TEACHER_CARD = 'teacher_card',
}

/** Spelt as the platform spells them. */
export enum TeacherVoucherPaymentStatus {
  VOUCHER_VERYFICATION = 'VOUCHER_VERYFICATION',
  SMS_VERYFICATION = 'SMS_VERYFICATION',
  COMPLETED = 'COMPLETED',
}

export enum TeacherVoucherErrorType {
  CODE_ERROR = 'CODE_ERROR',
  SMS_ERROR = 'SMS_ERROR',
  MAX_TRIES_EXCEEDED = 'MAX_TRIES_EXCEEDED',
}

export enum TeacherVoucherStorageKey {
  TEACHER_VOUCHER_CODE = 'teacherVoucherCode',
  NUMBER_OF_CONFIRM_REQUESTS = 'teacherVoucherNumberOfConfirmRequests',
  REDEEMED_ORDERS = 'teacherVoucherRedeemedOrders',
}

/** While it holds a value, the customer is owed a word about their return from the instalment application. */
export const STORAGE_INSTALMENT_REDIRECT_TIME_KEY = 'Instalment:RedirectTime';

export enum OrderPaymentStatusCode {
  WAITING_FOR_PAYMENT = 'waiting_for_payment',
  PAID = 'paid',
  CANCELLED = 'cancelled',
}

export enum OrderFrontendStatus {
  FRONTED_PAYMENT_HANDLING = 'frontend_payment_handling',
  FRONTEND_REALIZED = 'frontend_realized',
  FRONTEND_CANCELED_OR_NOT_REALIZED = 'frontend_canceled_or_not_relized',
  FRONTEND_ON_THE_WAY = 'frontend_on_the_way',
}

/** The name of the payment on delivery at a parcel locker. */
export const PAYMENT_IN_LOCKER = 'Płatność w paczkomacie';

/** The `payment_type` of a pickup point that takes payment. */
export enum InpostPointPaymentText {
  PAYMENT_AVAILABLE = 'Płatność kartą płatniczą w PaczkoPunkcie, a także internetowo aplikacją InPost Mobile oraz PayByLink',
  PAYMENT_MOBILE = 'Płatność internetowa aplikacją InPost Mobile oraz PayByLink',
  PAYMENT_CARD_AVAILABLE = 'Płatność kartą w Paczkomacie',
}
