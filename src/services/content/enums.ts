// The platform's numbers and names for kinds of content, which requests and answers carry.

/** What a page of the menus is. */
export enum CmsPageType {
  LANDING_PAGE = 1,
  NEWS = 2,
  CATEGORY = 3,
  HELPBOOK = 4,
  FAQ = 5,
  DOCUMENTS = 6,
  DICTIONARY = 7,
  OTHER = 8,
  LANDING_PAGE_CATEGORY = 9,
  ALLEGRO = 10,
  NEWS_ARCHIVE = 11,
}

/** What a page in the short lists is; the numbers differ from those of the menus. */
export enum ContentPageType {
  LANDING_PAGE = 1,
  LANDING_PAGE_CATEGORY = 2,
  LANDING_PAGE_PROMO = 3,
  ARTICLE = 4,
  NEWS = 5,
  GUIDE = 6,
  FAQ = 7,
  DOCUMENT = 8,
  FLYER = 9,
  SIS = 10,
  BACKGROUND = 11,
  MAILING = 12,
  MAIL = 13,
  TEMPLATE = 14,
  TEXT = 15,
  WHAT_YOU_GAIN = 16,
  STATIC_BLOCK = 17,
  DYNAMIC_BLOCK = 18,
  POS = 19,
}

export enum ContentPageSort {
  PUBLISHED_DATE_DESC = '-published_date',
  PUBLISHED_DATE_ASC = 'published_date',
}

/** Where the customer is asked for consents. */
export enum ConsentFormPlace {
  CART = 'carts',
  REGISTRATION = 'customers/registration',
  REGISTER = 'register',
  CART_LIST = 'cart',
  CART_REGISTER = 'cart_register',
  NEWSLETTER = 'newsletter',
  OPINIONS = 'opinions',
  API_REGISTRATION = 'api_registration',
  API_CART = 'api_cart',
  AVAILABILITY_NOTIFICATION = 'availability_notification',
  AFILIATION_LINK_POPUP = 'afiliation-link-popup',
  API_PRODUCT_LISTING_ITEM = 'api_product_listing_item',
  API_PRODUCT_CARD = 'api_product_card',
  CONTACT_CENTER = 'contact_center',
  MOBILE_APPLICATION = 'mobile_application',
  OWU_CUMULUS = 'owu_cumulus',
  OWU_WAGAS = 'owu_wagas',
}

/** How one consent of a form is shown. */
export enum ConsentItemType {
  CHECKBOX = 1,
  RADIO = 2,
  /** Nothing to tick: it counts as accepted. */
  TEXT = 3,
  GROUP = 4,
}

/** What an entry of a menu leads to. */
export enum MenuLinkType {
  LINK_MENU = 1,
  LINK_PAGE = 2,
  LINK_PRODUCT = 4,
  LINK_PRODUCT_LIST = 5,
  LINK_MANUALS = 6,
  LINK_SEARCH_RESULT = 7,
  LINK_TAG = 8,
  LINK_DEFINITION_GUIDE_ATTRIBUTE = 9,
  LINK_DEFINITION_GUIDE_VALUE = 10,
  LINK_CATALOGS = 12,
  LINK_SEARCH_TAG = 13,
  LINK_AUTHOR_ABOUT = 14,
  LINK_MARKETPLACE_SELLER = 15,
}

/** Zones of the editors' texts that several screens show. */
export enum CmsZoneKey {
  REGULATIONS = 'regulations',
  ACCOUNT_CONTACT_BUSINESS = 'app_account_contact_business',
  LP_REPURCHASE_SUMMARY = 'lp_repurchase_summary',
  LP_REPURCHASE_SUMMARY_APPLE = 'lp_repurchase_summary_apple',
  LP_REPURCHASE_SUMMARY_LAPTOP = 'lp_repurchase_summary_laptop',
  REPURCHASE_MODAL = 'repurchase_modal',
}

/** Zones whose place their screens know. */
export enum CmsZoneCode {
  PAYMENT_CHANGE_DEFAULT_ERROR = 'payment_change_default_error',
  ACCOUNT_CONTACT_MOBILE = 'account_contact_mobile',
  CONTACT_REGARDING_DIGITAL_SERVICES_ACT = 'contact_regarding_digital_services_act',
  QX_PLUS_NEW_CONDITIONS_DRAWER = 'qx_plus_new_conditions_drawer',
  QX_PLUS_EXPIRE_ALERT_NEW_CONDITIONS = 'qx_plus_expire_alert_new_conditions',
  QX_PLUS_EXPIRE_ALERT = 'qx_plus_expire_alert',
}

/** What a script in the editors' content may ask the application to open. */
export enum EditorModalType {
  COMPLAINT_DETAILS = 'complaint_details',
  COMPLAINT_LOGIN = 'complaint_login',
  ENERGY_LABEL = 'energy_label',
}

export enum EditorDrawerType {
  COMPLAINT_DOOR_TO_DOOR = 'complaint_door_to_door',
  COMPLAINT_TYPE = 'complaint_type',
  COMPLAINT_REPORT_TO_PRODUCER = 'complaint_report_to_producer',
  COMPLAINT_STATIONARY_SHOP = 'complaint_stationary_shop',
  RECOGNIZE_SELLER = 'recognize_seller',
  WHAT_CANT_RETURN = 'what_cant_return',
  REPURCHASE_DRAWER = 'repurchase_drawer',
}
