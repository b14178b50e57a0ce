/** The shop's switches and limits, all texts. Screens bring the ones they read. */
export const controlValues: Record<string, string> = {
  // Unset, this and the limit of transport addresses would mean that every address book is full.
  billing_address_limit: '20',
  // From so many hours before its end on, a coupon warns of it.
  coupon_warning_threshold_hours: '48',
  // The codes of first-generation services that each tab of a product's services lists.
  courier_services_list: 'hod,tpsp',
  // The payments with which a warranty may clash.
  blocked_payment_for_installment_warranty: '11,12,22',
  biometric_login_enabled: '1',
  // How the numbers of receipts and invoices look that customers may add.
  document_types_regexes: JSON.stringify([
    { code: 'receipt', regex: '^S[0-9]{3,4}/[0-9]{12}$', isEnabled: true },
    { code: 'invoice', regex: '^S[0-9]{3,4}/F/[0-9]{13}$', isEnabled: true },
  ]),
  enable_buy_again_mobile: '1',
  enable_double_optin_registration: '0',
  faq_category_id: '701',
  file_validation_total_files: '5',
  // In złoty.
  gift_card_maximum_amount: '500',
  gift_card_minimum_amount: '20',
  // "1" shows the best offers in place of the small banners.
  homepage_best_offers: '0',
  // How the numbers look that a complaint can begin with.
  invoice_regex: '^(S[0-9]{3,4}/(F|SP)/[0-9]{13}|FS/[0-9]{4}/[0-9]{8,14})$',
  receipt_regex: '^S[0-9]{3,4}/[0-9]{12}$',
  online_order_regex: '^[0-9]{11}$',
  // "1" offers the instalments that the older checkout has a form for.
  instalment_form_enabled: '0',
  inpost_minimal_zoom: '8',
  inpost_points_limit: '500',
  mobile_form_id_contact_form_modal: '171',
  mobile_form_id_report_illegal_content_modal: '173',
  order_cancel_poll_form_id: '177',
  mobile_app_lottery_enabled: '1',
  mobile_app_lottery_enter_link: '/_sandbox/lottery?token=',
  mobile_app_lottery_rewards_link: '/_sandbox/lottery/rewards?id=player',
  mobile_app_marketplace_in_complaints_enabled: '1',
  mobile_app_marketplace_in_returns_enabled: '1',
  // "1" shows how to reach the seller in place of the form.
  mobile_app_marketplace_in_returns_seller_contact_enabled: '0',
  mobile_app_min_required_build: '31000001',
  mobile_app_new_complaints: '1',
  new_benefits: '1',
  order_status_mercure_enabled: '1',
  inpost_pay_enabled: '0',
  apiBaseUrl: '/payment/inpost',
  merchantClientId: 'sandbox',
  verify_cart_version_on_order_placement: '1',
  produce_suggested_price_info: 'Cena sugerowana',
  qxbox_label_new: '1',
  qxbox_pickup_time: '48',
  shop_services_list: 'skl',
  suggested_bank_enabled: '1',
  tkz_customer_enable_barcode_identifier_scan: '1',
  transport_address_limit: '20',
  ui_radio_button_new: '1',
  upcoming_price_info: 'Nowa cena',
  warranties_sets_enabled: '1',
  // Or MICROAPP, or MICROAPP_MERCURE; read at the start.
  wish_list_config_mobile: 'MICROAPP',
  wish_list_marketplace_enabled: '1',
};
