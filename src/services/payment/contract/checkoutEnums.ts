// The values that the steps of the checkout share.

/** Why the payment step can't be left. */
export enum PaymentStepError {
  BANK_NOT_SELECTED = 'bank_not_selected',
  PAYMENT_NOT_SELECTED = 'payment_not_selected',
  ADDITIONAL_PAYMENT_NOT_SELECTED = 'additional_payment_not_selected',
  GIFT_CARD_PAYMENT_NOT_SELECTED = 'gift_card_payment_not_selected',
}

/** Why the order can't be placed; the common one means that it is being placed already. */
export enum SummaryError {
  COMMON_ERROR = 'common_error',
  SPLIT_PAYMENT_ERROR = 'split_payment_error',
  BLIK_ERROR = 'blik_error',
  SHIPMENT_DATE_ERROR = 'shipment_date_error',
}

export enum EAddressType {
  MAIN = 'main',
  BILLING = 'billing',
  BILLING_RECIPIENT = 'billing_recipient',
  SHIPPING = 'shipping',
  INSTALLATION_SITE = 'installation_site',
}

/** The kinds of provider that pay a placed order. */
export enum EPaymentType {
  BANK = 'bank',
  CARD = 'card',
  BANK_WIRE = 'bankwire',
  BLIK = 'blik',
  CASH_ON_DELIVERY = 'cash_on_delivery',
  CARD_ON_DELIVERY = 'card_on_delivery',
  INPOST_POINT = 'inpost_point',
  SHOP = 'shop',
  INSTALLMENT = 'installment',
  LEASING = 'leasing',
  APPLE_PAY = 'apple_pay',
  GOOGLE_PAY = 'google_pay',
  PAY_PO = 'pay_po',
}

/** The panels of the confirmation. */
export enum EOrderView {
  REDIRECT = 'redirect',
  CONFIRMATION = 'confirmation',
  PAYMENT = 'payment',
  STATUS = 'status',
}

export enum EPaymentStatus {
  PENDING = 'PENDING',
  SUCCESS = 'SUCCESS',
  FAILURE = 'FAILURE',
}

export enum EClientType {
  COMPANY = 'company',
  PERSON = 'person',
}

/** Of help articles; the last viewed ones are stored under their tag. */
export enum ESearchTag {
  POPULAR = 'POPULARNE',
  LAST_VIEWED = 'lastViewedArticles',
}

/** The codes of the transports that end in a store. */
export enum ShopPickupCode {
  SHOP_PICKUP = 'Odbior',
  OZG = 'ozg',
}

export enum CartShareMessageKey {
  SHARE_SUCCESS = 'tkz.cart.share_success',
  SHARE_FAIL = 'tkz.cart.share_fail',
}

/** How the adding of a shared cart ended. */
export enum CartShareResult {
  SHARE_PARTIAL_SUCCESS = 'SHARE_PARTIAL_SUCCESS',
  SHARE_SUCCESS = 'SHARE_SUCCESS',
  SHARE_FAIL = 'SHARE_FAIL',
  SHARE_SERVICES_SUCCESS = 'SHARE_SERVICES_SUCCESS',
}
