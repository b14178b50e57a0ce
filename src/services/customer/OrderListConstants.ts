// What the lists of orders, returns and complaints have in common.

export enum OrderKind {
  ORDER = 'order',
  INQUIRY = 'inquiry',
}

export enum OrderStage {
  INITIAL = 1,
  NORMAL = 2,
  FINAL = 3,
}

/** The part of the path that says whose orders are listed. */
export enum OrdersOwner {
  DEFAULT = '',
  OPERATOR = 'operators',
}

export enum OrdersStorageKey {
  FILTERS = 'orders_filters',
  REFERRER = 'referrer',
  ADD_REVIEW_ALERT_CLOSE_DATE = 'ADD_REVIEW_ALERT_CLOSE_DATE',
}

export enum OrdersFilterKey {
  ORDERS_GROUPS = 'orders_groups',
  ORDERS_NUMBERS = 'orders_numbers',
}

export enum RefundKind {
  REFUND = 'refund',
  COMPLAINT = 'complaint',
}

/** The two lists of returns, and who sold what an order holds. */
export enum CustomerListKind {
  ACTIVE = 'ACTIVE',
  HISTORY = 'HISTORY',
  ECOMMERCE = 'ecommerce',
  MARKETPLACE = 'marketplace',
}
