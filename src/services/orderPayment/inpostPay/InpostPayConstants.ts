export const InpostPayConstants = {
  /** Where the binding of the basket is stored. */
  STORAGE_KEY: 'bindingBasketKey',
  /** The control-panel key that switches it on with "1". */
  INPOST_PAY_ENABLED: 'inpost_pay_enabled',
  Headers: { DESYNC_MESSAGE: 'x-inpost-desync-message' },
  ControlPanel: { INPOST_PAY_API_BASE_URL: 'apiBaseUrl', INPOST_PAY_MERCHANT_CLIENT_ID: 'merchantClientId' },
  EPlaces: { PRODUCT_CARD: 'PRODUCT_CARD', SHOPPIING_CART: 'BASKET_SUMMARY' },
  BasketEvent: {
    BASKET_DELETED: 'basketDeleted',
    BASKET_PRODUCT_CHANGED: 'basketProductChanged',
    ORDER_CREATED: 'orderCreated',
  },
} as const;
