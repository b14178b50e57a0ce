import type { PaymentTransaction } from '@/services/orderPayment/contract/records';
import { DirectBlikFlag } from '@/services/payment/contract/blikCodes';
import { frontParameter, FrontParameterKeys, paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { OrderPaymentStatusCode, PaymentCodes } from '@/services/payment/contract/paymentCodes';
import { OrderType, type FinishedOrders, type PlacedOrder, type PlacedOrderPayment } from './records';

type Parametrised = Parameters<typeof paymentTypeOf>[0];

/** By the platform's word. A cancelled payment has nothing left to pay either, and has brought no money. */
export function isPaid({ payment_status_code: code, to_pay }: PlacedOrderPayment): boolean {
  return code === OrderPaymentStatusCode.PAID || (to_pay === 0 && code !== OrderPaymentStatusCode.CANCELLED);
}

/** The payments of sellers' orders first, the one that pays the retailer after them. */
export function sortPayments({ orders, payments }: FinishedOrders): PlacedOrderPayment[] {
  const own = orders.filter(({ order_type }) => order_type === OrderType.ORDER).map(({ order_id }) => order_id);
  const rank = ({ order_ids }: PlacedOrderPayment) => Number(order_ids.some((id) => own.includes(id)));
  return [...payments].sort((one, other) => rank(one) - rank(other));
}

/** Of the orders that these payments pay; of all where none is given. */
export function orderNumbersOf(payments: readonly PlacedOrderPayment[], orders: readonly PlacedOrder[]): string[] {
  const ids = payments.flatMap(({ order_ids }) => order_ids);
  return orders
    .filter(({ order_id }) => payments.length === 0 || ids.includes(order_id))
    .map(({ order_number }) => order_number);
}

export function kindOfPayment(payment: PlacedOrderPayment | undefined): string {
  return paymentTypeOf(payment) || (payment?.payment_type ?? '');
}

export function isP24Payment(payment: Pick<PlacedOrderPayment, 'payment_integration'> | null | undefined): boolean {
  return payment?.payment_integration === PaymentCodes.P24_MP;
}

/** The code is typed in the application. */
export function isDirectBlikPayment(payment: Parametrised): boolean {
  return frontParameter(payment, FrontParameterKeys.DIRECTBLIK) === DirectBlikFlag.ENABLED;
}

/** The page on which a transaction is paid. */
export function paymentPageOf(transaction: PaymentTransaction | null): string | undefined {
  return transaction?._embedded?.payment || transaction?._links?.cards?.href;
}
