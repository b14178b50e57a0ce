/** The shop's switches and limits, all texts. Screens bring the ones they read. */
export const controlValues: Record<string, string> = {
  // Unset, this and the limit of transport addresses would mean that every address book is full.
  billing_address_limit: '20',
  enable_buy_again_mobile: '1',
  enable_double_optin_registration: '0',
  file_validation_total_files: '5',
  // In złoty.
  gift_card_maximum_amount: '500',
  gift_card_minimum_amount: '20',
  // "1" shows the best offers in place of the small banners.
  homepage_best_offers: '0',
  inpost_minimal_zoom: '8',
  inpost_points_limit: '500',
  mobile_app_marketplace_in_complaints_enabled: '1',
  mobile_app_marketplace_in_returns_enabled: '1',
  mobile_app_min_required_build: '31000001',
  mobile_app_new_complaints: '1',
  new_benefits: '1',
  order_status_mercure_enabled: '1',
  produce_suggested_price_info: 'Cena sugerowana przez producenta lub importera.',
  qxbox_label_new: '1',
  qxbox_pickup_time: '48',
  suggested_bank_enabled: '1',
  transport_address_limit: '20',
  ui_radio_button_new: '1',
  upcoming_price_info: 'Ta cena zacznie obowiązywać w podanym terminie.',
};
