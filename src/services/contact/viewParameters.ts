declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    /** The contact form can open with the screen. */
    ACCOUNT_CONTACT: { openContactModal?: boolean } | undefined;
    /** Who comes from a payment is asked about that. */
    ACCOUNT_REPORT_ERROR: { isAboutPayment?: boolean; orderNumber?: string } | undefined;
  }
}

export {};
