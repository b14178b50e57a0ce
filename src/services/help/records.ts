import type { PageShort } from '@/services/content/PageRepository';

/** The editors' texts of the help centre; each stands in the place "shop". */
export const HelpCenterCmsZone = {
  HELP_CENTER: 'help_center',
  HELP_CENTER_PAYMENTS: 'help_center_payments',
  HELP_CENTER_SHIPMENT_RECEIVE_RULES: 'help_center_shipment_receive_rules',
  HELP_CENTER_ASSEMBLY_AND_INSTALLATION: 'help_center_assembly_and_installation',
  HELP_CENTER_TRACK_ORDER: 'help_center_track_order',
  HELP_CENTER_SMARTPHONE_REPAIR: 'help_center_smartphone_repair',
  HELP_CENTER_TEACHER_VOUCHER: 'help_center_teacher_voucher',
  HELP_CENTER_GIFT_CARD_INDIVIDUAL_CLIENT: 'help_center_gift_card_individual_client',
  HELP_CENTER_GIFT_CARD_BUSINESS_CLIENT: 'help_center_gift_card_business_client',
  HELP_CENTER_GIFT_WRAPPING: 'help_center_gift_wrapping',
  HELP_CENTER_FOR_COMPANIES: 'help_center_for_companies',
  HELP_CENTER_WARRANTIES: 'help_center_warranties',
  HELP_CENTER_RETURNS: 'help_center_returns',
  HELP_CENTER_RETURNS_STATUS: 'help_center_returns_status',
  HELP_CENTER_RETURNS_HOW_TO_REGISTER: 'help_center_returns_how_to_register',
  HELP_CENTER_RETURNS_WHAT_CANT_BE_RETURNED: 'help_center_returns_what_cant_be_returned',
  HELP_CENTER_QX_PLUS: 'help_center_qx_plus',
  HELP_CENTER_CONTACT_INFO: 'help_center_contact_info',
  HELP_CENTER_DISCOUNT_CODES: 'help_center_discount_codes',
  PROFILE_QX_PLUS: 'profile_app_qx_plus',
  FAQ_DRAWER_DISCOUNT_CODES: 'faq_drawer_discount_codes',
} as const;

export type HelpCenterZone = (typeof HelpCenterCmsZone)[keyof typeof HelpCenterCmsZone];

/** A question with its answer, filed in a category. */
export type HelpCenterQuestion = PageShort;

/** What a search found: a question, or the way to the contact page, which isn't listed. */
export interface HelpCenterResult extends HelpCenterQuestion {
  /** Of the answer's page. */
  url?: string;
  /** The tile that it belongs to. */
  parentName?: string;
  visibleAsQuestion?: boolean;
}

/** What a page of the help centre is opened with. */
export interface HelpPageOptions {
  /** Of the address: "scrollTo" is a question's number, "tab" the title of its tab. */
  queryParams?: Record<string, string>;
}

/** Whose rules the pages on complaints and returns show, and how addresses name them. */
export const ETab = { DEFAULT: 'default', MARKETPLACE: 'marketplace' } as const;
export const ETabUrl = { DEFAULT: 'quendrix', MARKETPLACE: 'pozostali-sprzedawcy' } as const;
