// Amounts are whole grosze, dates the platform's texts.

export const BillingDocumentType = {
  INVOICE: 'invoice',
  RECEIPT: 'receipt',
  SPECIFICATION: 'specification',
  ELECTRONIC: 'electronic',
} as const;
/**
 * Shares its name with the object above and is the union of its values. A kind added there also
 * needs an entry in KINDS, which is a full record over this type.
 */
export type BillingDocumentType = (typeof BillingDocumentType)[keyof typeof BillingDocumentType];

/** A document in the list. */
export interface BillingDocumentSummary {
  /**
   * Joining pages relies on it: a document whose id is already held isn't added again.
   */
  id: string;
  type: BillingDocumentType;
  /**
   * The search in the account compares it with the typed number in upper case, so a lower-case
   * letter here would never match.
   */
  number: string;
  amount_total?: number;
  date: string;
}

export interface BillingDocumentsPage {
  elements: BillingDocumentSummary[];
  /** Of all pages. */
  total_count: number;
}

export interface ReceiptDocument {
  receipt_number: string;
  receipt_date: string;
  amount_total?: number;
  receipt_order_items: { product_index: string; display_name: string; quantity: number; amount: number }[];
}

export interface InvoiceDocument {
  invoice_number: string;
  invoice_date: string;
  /**
   * When it is missing or 0, the invoice's total is summed from its items.
   */
  amount_total?: number;
  /** Of its PDF; empty when there is none. */
  hash?: string;
  /**
   * May be missing, and then counts as an empty list in the total.
   */
  invoice_order_items?: { product_name: string; quantity: number; gross_amount: number }[];
}

export interface DocumentsRequest {
  query?: { sort?: string; filter?: { type: string } };
  /**
   * Pages count from 1.
   */
  context?: { paginationLimit: number; paginationPage: number };
}

/** A document that the customer adds. */
export interface TypedDocument {
  number: string;
  /**
   * In grosze, so 249 zł is 24900.
   */
  amount: number;
}

/** Why the platform refuses one. */
export const BillingDocumentSubmitErrorCode = {
  DEFAULT: 'DEFAULT',
  INCORRECT_DATA: 'INCORRECT_DATA',
  DOCUMENT_ALREADY_EXIST: 'DOCUMENT_ALREADY_EXIST',
  DOCUMENT_EXIST_IN_OTHER_ACCOUNT: 'DOCUMENT_EXIST_IN_OTHER_ACCOUNT',
  THIS_RECEIPT_HAS_INVOICE: 'THIS_RECEIPT_HAS_INVOICE',
  THIS_RECEIPT_HAS_VAT_INVOICE: 'THIS_RECEIPT_HAS_VAT_INVOICE',
  AMOUNT_DOES_NOT_MATCH: 'AMOUNT_DOES_NOT_MATCH',
  RECEIPT_EXIST_ON_LIST: 'RECEIPT_EXIST_ON_LIST',
  INVOICE_EXIST_ON_LIST: 'INVOICE_EXIST_ON_LIST',
  DOCUMENT_ALREADY_EXIST_IN_ORDERS: 'DOCUMENT_ALREADY_EXIST_IN_ORDERS',
  NOT_FOUND: 'NOT_FOUND',
} as const;
/**
 * REFUSALS is a full record over this type, so a new code doesn't compile until it has its texts
 * there.
 */
export type BillingDocumentSubmitErrorCode =
  (typeof BillingDocumentSubmitErrorCode)[keyof typeof BillingDocumentSubmitErrorCode];
