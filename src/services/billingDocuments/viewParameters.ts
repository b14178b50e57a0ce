/**
 * Tells the navigation's types that both details views take an id.
 */
declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_INVOICE_DETAILS: { id: string };
    ACCOUNT_RECEIPT_DETAILS: { id: string };
  }
}

/**
 * Makes this a module, so that the block above extends the existing declaration.
 */
export {};
