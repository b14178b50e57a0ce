/**
 * Adds the parameters of three account views to the navigation's shared map.
 */
declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_ORDER: { orderNumber?: string };
    ACCOUNT_ORDERS: { invalidOrderNumber?: boolean };
    ACCOUNT_TRACKING_ORDER: { hash?: string };
  }
}

/**
 * Makes this a module, so that the block above extends the other one.
 */
export {};
