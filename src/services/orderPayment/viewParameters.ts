/**
 * Merges the card view's parameters, all optional, into the navigation module's interface.
 */
declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ORDER_PAYMENT_CARD: { orderHashOverride?: string; isPaymentChange?: boolean; ignorePendingTransaction?: boolean };
  }
}

export {};
