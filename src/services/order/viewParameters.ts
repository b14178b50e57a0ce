declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    CART_CONFIRMATION: { isChangePaymentFlow?: boolean };
    ORDER_CHANGE_PAYMENT_METHOD: { hash: string };
  }
}

export {};
