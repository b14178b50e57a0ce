const SHARED_KEYS = {
  // Of payments.
  HIDE_PAYMENT_INFO: 'hide_payment_info',
  SHOW_PROFORMA_LINK: 'show_proforma_link',
  /** A value of `PaymentMethodCode`. */
  PAYMENT_TYPE: 'payment_type',
  /** A placed order is paid with the card form instead of a redirect. */
  CARDPAYMENT: 'cardpayment',
  BLOCK_PURCHASE_BY_PRIVATE: 'block_purchase_by_private',
  NOTIFICATION_BY_PKOL: 'notification_by_pkol',
  SYNERISE_NAME: 'synerise_name',
  /** No invoice address can be given. */
  HIDE_INVOICE: 'hide_invoice',
  PAYMENT_NAME: 'payment_name',
  TEACHER_CARD_INFO: 'teacher_card_info',
  /** A value of `DirectBlikFlag`. */
  DIRECTBLIK: 'directblik',
  /** Ids of the banks that may be suggested. */
  BANKS_WHITE_LIST: 'banks_white_list',
  CONFIRMATION_TEXT: 'confirmation_text',
  EXCLUDED_ON_MOBILE_APP: 'excluded_on_mobile_app',
  /** The platform is asked whether the payment goes with the cart's warranties. */
  BLOCKED_FOR_INSTALLMENT_WARRANTY: 'blocked_for_installment_warranty',

  // Of transports.
  DO_NOT_OVERRIDE_DEFAULT_ADDRESS: 'do_not_override_default_address',
  SHOW_REALIZE_POS: 'show_realize_pos',
  TRANSPORT_TEXT: 'transport_text',
  CHECK_POST_CODE_ADDRESS: 'check_post_code_address',
  CHECK_POST_CODE_ADDRESS_2_0: 'check_post_code_address_2_0',
  TRANSPORT_NAME: 'transport_name',
  CALENDAR_FOR_REFUND: 'calendar_for_refund',
  PDF_REFUND_FORM: 'pdf_refund_form',
  SHOW_QX_BOX: 'show_qx_box',
  NAME_PS: 'name_ps',
  DESCRIPTION_PS: 'description_ps',
  POSTCODE_REQUIRED: 'postcode_required',
} as const;

/** The keys of the payments and transports of the retailer's own cart. */
export const FrontParameterKeys = {
  ...SHARED_KEYS,
  BLOCK_PURCHASE_BY_COMPANY: 'block_purchase_by_company',
  ONLY_PRIVATE: 'only_private',
  SHOW_QR_CODE: 'show_qr_code',
  IS_APPLE_PAY_ON_SITE: 'is_apple_pay_on_site',
  IS_GOOGLE_PAY_ON_SITE: 'is_google_pay_on_site',
  IS_GOOGLE_PAY_TEST_ENVIRONMENT_ENABLED: 'is_google_pay_test_environment_enabled',
  GOOGLE_PAY_MERCHANT_ID: 'google_pay_merchant_id',
  GOOGLE_PAY_GATEWAY: 'google_pay_gateway',
  GOOGLE_PAY_GATEWAY_MERCHANT_ID: 'google_pay_gateway_merchant_id',
  GOOGLE_PAY_ALLOWED_AUTH_METHODS: 'google_pay_allowed_auth_methods',
  GOOGLE_PAY_ALLOWED_CARD_NETWORKS: 'google_pay_allowed_card_networks',
  /** A pro-forma invoice can be asked for. */
  SEND_PROFORMA: 'send_proforma',
} as const;

/** The keys of the payments and transports of the multi-seller checkout. */
export const MarketplaceFrontParameterKeys = {
  ...SHARED_KEYS,
  /** The instalment application's link is made after the order is placed. */
  MPS: 'mps',
  /** Ids of the key payments that this payment stands for. */
  CONNECTED_KEY_PAYMENTS: 'connected_key_payments',
  IS_P24: 'is_p24',
  OFFLINE_PAYMENT: 'offline_payment',
  CUSTOM_DETAILS_MODAL: 'custom_details_modal',
  IS_INSTALMENT: 'is_instalment',
  /** The platform is asked whether the chosen delivery day can be kept. */
  VERIFY_CALENDAR_DAY: 'verify_calendar_day',

  BLOCK_DIFFERENT_ADDRESSES: 'block_different_addresses',
  DELIVERY_ADDITIONAL_TEXT: 'delivery_additional_text',
  OZG_ENCOURAGEMENT_MANY_PRODUCTS: 'ozg_encouragement_many_products',
  MINIMAL_STOCK_FOR_ENCOURAGEMENT: 'minimal_stock_for_encouragement',
} as const;

type Parametrised = { readonly front_parameters?: object | null } | null | undefined;

/** Empty where it isn't set. */
export function frontParameter(record: Parametrised, key: string): string {
  return String((record?.front_parameters as Record<string, unknown> | undefined)?.[key] ?? '');
}

/** True for a number other than 0. */
export function hasFrontFlag(record: Parametrised, key: string): boolean {
  return Boolean(Number(frontParameter(record, key)));
}

/** For a parameter that is switched on by the word, in any letter case. */
export function isFrontParameterTrue(record: Parametrised, key: string): boolean {
  return frontParameter(record, key).toLowerCase() === 'true';
}

/** The numbers of a parameter like "3, 14,15". */
export function frontParameterIds(record: Parametrised, key: string): number[] {
  const entries = frontParameter(record, key).split(',');
  return entries.filter((entry) => entry.trim()).map(Number);
}

/** A value of `PaymentMethodCode`, or empty. */
export function paymentTypeOf(payment: Parametrised): string {
  return frontParameter(payment, SHARED_KEYS.PAYMENT_TYPE);
}

export function isExcludedOnMobileApp(payment: Parametrised): boolean {
  return Number(frontParameter(payment, SHARED_KEYS.EXCLUDED_ON_MOBILE_APP)) === 1;
}
