/*
 * Maps each code with which the platform refuses a document to the texts that the customer sees,
 * with a separate entry for a submission that got no clear answer. The values are translation keys
 * in dotted form, not wording, so a changed key has to change in the translations too. Some
 * refusals also name a form field, and then carry a second text for it.
 */
import type { BillingDocumentSubmitErrorCode } from './records';

/**
 * One shape serves both the refusals and the unanswered case, so a reader of it needn't know which
 * of the two it holds.
 */
interface RefusalTexts {
  /**
   * The one text that is required, so there is something to show for any code.
   */
  title: string;
  /**
   * NOT_FOUND has none, so whoever shows a refusal has to cope with its absence.
   */
  subtitle?: string;
  /** The field that it is about, and what it says there. */
  field?: 'number' | 'amount';
  /**
   * The type doesn't tie it to the field, but the entries below keep the two together: where a
   * field is named this is set, as for AMOUNT_DOES_NOT_MATCH, and where none is named, as for
   * DEFAULT, it is left out.
   */
  input?: string;
}

/** While nobody knows whether a document was taken. */
export const UNANSWERED: RefusalTexts = {
  title: 'BillingDocuments.validation.unanswered.title',
  subtitle: 'BillingDocuments.validation.unanswered.subtitle',
};

/** What the customer is told when a document isn't taken. */
export const REFUSALS: Record<BillingDocumentSubmitErrorCode, RefusalTexts> = {
  DEFAULT: {
    title: 'BillingDocuments.validation.server.DEFAULT.title',
    subtitle: 'BillingDocuments.validation.server.DEFAULT.subtitle',
  },
  INCORRECT_DATA: {
    title: 'BillingDocuments.validation.server.INCORRECT_DATA.title',
    subtitle: 'BillingDocuments.validation.server.INCORRECT_DATA.subtitle',
  },
  DOCUMENT_ALREADY_EXIST: {
    title: 'BillingDocuments.validation.server.DOCUMENT_ALREADY_EXIST.title',
    subtitle: 'BillingDocuments.validation.server.DOCUMENT_ALREADY_EXIST.subtitle',
  },
  DOCUMENT_EXIST_IN_OTHER_ACCOUNT: {
    title: 'BillingDocuments.validation.server.DOCUMENT_EXIST_IN_OTHER_ACCOUNT.title',
    subtitle: 'BillingDocuments.validation.server.DOCUMENT_EXIST_IN_OTHER_ACCOUNT.subtitle',
  },
  THIS_RECEIPT_HAS_INVOICE: {
    title: 'BillingDocuments.validation.server.THIS_RECEIPT_HAS_INVOICE.title',
    subtitle: 'BillingDocuments.validation.server.THIS_RECEIPT_HAS_INVOICE.subtitle',
    field: 'number',
    input: 'BillingDocuments.validation.server.THIS_RECEIPT_HAS_INVOICE.input',
  },
  THIS_RECEIPT_HAS_VAT_INVOICE: {
    title: 'BillingDocuments.validation.server.THIS_RECEIPT_HAS_VAT_INVOICE.title',
    subtitle: 'BillingDocuments.validation.server.THIS_RECEIPT_HAS_VAT_INVOICE.subtitle',
    field: 'number',
    input: 'BillingDocuments.validation.server.THIS_RECEIPT_HAS_VAT_INVOICE.input',
  },
  AMOUNT_DOES_NOT_MATCH: {
    title: 'BillingDocuments.validation.server.AMOUNT_DOES_NOT_MATCH.title',
    subtitle: 'BillingDocuments.validation.server.AMOUNT_DOES_NOT_MATCH.subtitle',
    field: 'amount',
    input: 'BillingDocuments.validation.server.AMOUNT_DOES_NOT_MATCH.input',
  },
  RECEIPT_EXIST_ON_LIST: {
    title: 'BillingDocuments.validation.server.RECEIPT_EXIST_ON_LIST.title',
    subtitle: 'BillingDocuments.validation.server.RECEIPT_EXIST_ON_LIST.subtitle',
  },
  INVOICE_EXIST_ON_LIST: {
    title: 'BillingDocuments.validation.server.INVOICE_EXIST_ON_LIST.title',
    subtitle: 'BillingDocuments.validation.server.INVOICE_EXIST_ON_LIST.subtitle',
  },
  DOCUMENT_ALREADY_EXIST_IN_ORDERS: {
    title: 'BillingDocuments.validation.server.DOCUMENT_ALREADY_EXIST_IN_ORDERS.title',
    subtitle: 'BillingDocuments.validation.server.DOCUMENT_ALREADY_EXIST_IN_ORDERS.subtitle',
  },
  NOT_FOUND: {
    title: 'BillingDocuments.validation.server.NOT_FOUND.title',
    field: 'number',
    input: 'BillingDocuments.validation.server.NOT_FOUND.input',
  },
};
