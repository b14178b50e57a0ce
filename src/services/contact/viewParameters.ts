declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    /** The contact form can open with the screen. */
    ACCOUNT_CONTACT: { openContactModal?: boolean } | undefined;
  }
}

export {};
