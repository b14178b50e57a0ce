/** The editors' texts for the place "return". */
export const EZone = {
  REPORT_RETURNS_TOP_SECTION: 'report_returns_top_section',
  REPORT_RETURNS_LANDING_PAGE_QUENDRIX_APP: 'report_returns_landing_page_quendrix_app',
  REPORT_RETURNS_LANDING_PAGE_MARKETPLACE_APP: 'report_returns_landing_page_marketplace_app',
  REPORT_RETURNS_LANDING_PAGE_QUENDRIX_FAQ_APP: 'report_returns_landing_page_quendrix_faq_app',
  REPORT_RETURNS_LANDING_PAGE_MARKETPLACE_FAQ_APP: 'report_returns_landing_page_marketplace_faq_app',
  REPORT_RETURNS_RECOGNIZE_SELLER_DRAWER: 'report_returns_recognize_seller_drawer',
} as const;
