import { fail } from '../../http';
import { PAPERS } from '../../seed/papers';
import type { Customer, Moment, Order, World } from '../../world';
import { shopPurchasesOf } from '../complaints/shopPurchases';
import { invoicesOf, ordersOf } from './customerOrders';
import { statusOf } from './orders';
import { OrderStatus } from './statuses';

export interface BillingDocument {
  id: string;
  type: 'receipt' | 'invoice';
  number: string;
  at: Moment;
  amount: number;
  lines: { name: string; quantity: number; amount: number }[];
  /** Where it belongs to one. */
  order?: Order;
}

/** The receipts and invoices of what the customer has ordered or bought in stores, and those added from paper. */
export function billingDocumentsOf(world: World, customer: Customer): BillingDocument[] {
  const ofOrders = ordersOf(world, customer).flatMap((order) => documentsOfOrder(world, order));
  const added = (customer.papers ?? []).map(({ number, at }): BillingDocument => {
    const { amount, products } = PAPERS.find((paper) => paper.number === number)!;
    const share = Math.floor(amount / products.length);
    const lines = products.map((name, index) => ({
      name,
      quantity: 1,
      amount: index > 0 ? share : amount - share * (products.length - 1),
    }));
    return { id: number.replaceAll('/', '-'), type: typeOf(number), number, at, amount, lines };
  });
  const ofStores = shopPurchasesOf(world, customer).map(({ id, number, at, total, lines }): BillingDocument => ({
    id: String(id),
    type: typeOf(number),
    number,
    at,
    amount: total,
    lines: lines.map(({ name, price }) => ({ name, quantity: 1, amount: price })),
  }));
  return [...added, ...ofOrders, ...ofStores];
}

/** The online order that a receipt or an invoice belongs to. */
export function orderOfDocument(world: World, number: string, amount: number): Order | undefined {
  return Object.values(world.orders).find((order) =>
    documentsOfOrder(world, order).some((document) => document.number === number && document.amount === amount),
  );
}

/** Refuses with the code that the app explains. */
export function addPaper(
  world: World,
  customer: Customer,
  now: Moment,
  typed: { number: string; amount: number },
): void {
  const number = typed.number.toUpperCase();
  const refuse = (code: string, more = {}) => fail(400, { errors: { code, ...more } });
  const held = billingDocumentsOf(world, customer).find((document) => document.number === number);
  if (held?.order) refuse('DOCUMENT_ALREADY_EXIST_IN_ORDERS', { order_number: held.order.number });
  if (held) refuse(held.type === 'receipt' ? 'RECEIPT_EXIST_ON_LIST' : 'INVOICE_EXIST_ON_LIST');
  const paper = PAPERS.find((known) => known.number === number);
  if (!paper) fail(404, { errors: { code: 'NOT_FOUND' } });
  if (paper.refusal) refuse(paper.refusal);
  if (paper.amount !== typed.amount) refuse('AMOUNT_DOES_NOT_MATCH');
  customer.papers = [{ number, at: now }, ...(customer.papers ?? [])];
}

function documentsOfOrder(world: World, order: Order): BillingDocument[] {
  const delivery = { name: order.delivery.name, quantity: 1, price: order.delivery.price + order.surcharge };
  const lines = [...order.lines, ...order.lines.flatMap(({ services }) => services), ...order.services, delivery]
    .map(({ name, quantity, price }) => ({ name, quantity, amount: quantity * price }))
    .filter(({ amount }) => amount > 0);
  const common = { amount: order.total, lines, order };
  const invoices = invoicesOf(world, order);
  if (invoices.length > 0) {
    return invoices.map(({ hash, number, created }) => ({ ...common, id: hash, type: 'invoice', number, at: created }));
  }
  if (statusOf(order) !== OrderStatus.REALIZED) return [];
  const number = `S000/${String(order.id).padStart(12, '0')}`;
  return [{ ...common, id: String(order.id), type: 'receipt', number, at: order.history.at(-1)!.at }];
}

function typeOf(number: string): BillingDocument['type'] {
  return number.split('/')[1].startsWith('F') ? 'invoice' : 'receipt';
}
