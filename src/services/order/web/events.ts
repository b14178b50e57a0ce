import type { PaymentTransaction } from '@/services/orderPayment/contract/records';
import type { AnalyzedOrder, OrderRecord } from '../contract/records';

/** The placed orders have been stored. */
export class OrdersCreatedEvent {
  orders!: OrderRecord[];
}

/** The stored orders are the current ones again; this is the first. */
export class FinishedOrderLoadedEvent {
  order!: OrderRecord;
}

export class FinishedPaymentLoadedEvent {
  payment!: PaymentTransaction;
}

// For analytics.

export class OrdersAnalyticsEvent {
  orders!: AnalyzedOrder[];
}
