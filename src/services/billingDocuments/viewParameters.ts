declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_INVOICE_DETAILS: { id: number | string };
    ACCOUNT_RECEIPT_DETAILS: { id: number | string };
  }
}

export {};
