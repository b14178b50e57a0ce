// Where the editors' content about complaints stands, all in the place "complaints".

/** Questions and answers. */
export const ComplaintFaqZone = {
  REPORT: 'faq_complaints_report_complaint_customer_account',
  AFTER_REPORTING: 'faq_complaints_after_reporting_customer_account',
  COMPLETED: 'faq_complaints_completed_customer_account',
  REPORT_COMPLAINT_SELLER_FAQ_MOBILE: 'report_complaint_seller_faq_mobile',
  REPORT_COMPLAINT_QUENDRIX_FAQ_MOBILE: 'report_complaint_quendrix_faq_mobile',
} as const;

/**
 * Content is found by these values, not by the keys, and neither follows from the other:
 * COMPLAINT_LANDING_PAGE_MARKETPLACE stands for a value that ends in "_mobile", and
 * REPORT_COMPLAINT_RECOGNIZE_SELLER_MOBILE for one with "drawer" in it. So copy a value exactly as
 * the editors' zone is called, and never build it from the key. With `as const` each value keeps
 * its literal type, and assigning to one does not compile.
 */
export const ComplaintLandingZone = {
  COMPLAINT_LANDING_PAGE_QUENDRIX_MOBILE: 'complaint_landing_page_quendrix_mobile',
  COMPLAINT_LANDING_PAGE_MARKETPLACE: 'complaint_landing_page_marketplace_mobile',
  REPORT_COMPLAINT_TOP_SECTION_MOBILE: 'report_complaint_top_section_mobile',
  REPORT_COMPLAINT_RECOGNIZE_SELLER_MOBILE: 'complaint_recognize_seller_drawer_mobile',
  COMPLAINT_ORDER_NUMBER_INFO_MARKETPLACE_MOBILE: 'complaint_order_number_info_marketplace_mobile',
} as const;

/** Where the number of each document is found. */
export const PurchaseDocumentZone = {
  FIND_RECEIPT_NUMBER: 'find_receipt_number',
  FIND_INVOICE_NUMBER: 'find_invoice_number',
  FIND_ORDER_NUMBER: 'find_order_number',
  COMPLAINT_WITHOUT_DOCUMENT: 'complaint_without_document',
  COMPLAINT_INVALID_DOCUMENT: 'complaint_invalid_document',
} as const;
