declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    /** The view that opens it. */
    ACCOUNT_REGISTRATION: { context: string };
    CHECKOUT_LOGIN: { context: string };
  }
}

export {};
