/** What the cart leaves in the storage for analytics. */
export const CartStorageKey = {
  SELLER_IDS: 'gaCartSellerIds',
  SELLER_NAMES: 'gaCartSellerNames',
  SELLER_NAMES_BY_PRODUCT: 'gaCartSellerNamesById',
  DELIVERY_NAMES: 'gaCartDeliveryType',
  DELIVERY_IDS: 'gaCartDeliveryIds',
  PAYMENT_NAMES: 'gaCartPaymentType',
  PAYMENT_IDS: 'gaCartPaymentIds',
};
