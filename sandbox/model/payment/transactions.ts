import { fail, type Call } from '../../http';
import type { Sandbox } from '../../index';
import { hex } from '../../rng';
import type { Grosze, OrderGroup, OrderPayment, Transaction, World } from '../../world';
import { sum } from '../cart/basket';
import { isDue, markPaid, paymentOfOrder } from '../orders/orders';

/** Begins an attempt to pay. Earlier ones that are still open can't be paid any more, so nobody pays twice. */
export function openTransaction(
  { world, viewer }: Call,
  payment: OrderPayment,
  details: Partial<Pick<Transaction, 'base_url' | 'note' | 'card' | 'blik'>> = {},
): Transaction {
  if (!isDue(payment)) fail(409, { errors: ['PAYMENT_STATUS_UNSUPPORTED'] });
  for (const earlier of transactionsOf(world, payment)) if (earlier.status === 'open') earlier.status = 'refused';
  const { id: order, group } = world.orders[payment.orders[0]];
  const { method, amount } = payment;
  const token = `t${hex(world.rng, 23)}`;
  const base_url = details.base_url ?? viewer.origin;
  return (world.transactions[token] = { ...details, token, group, order, method, amount, status: 'open', base_url });
}

/** Oldest first. */
export function transactionsOf(world: World, { orders }: OrderPayment): Transaction[] {
  return Object.values(world.transactions).filter(({ order }) => orders.includes(order));
}

/** True when it is paid afterwards. One that is decided stays as it is. */
export function decide(sandbox: Sandbox, transaction: Transaction, isAccepted: boolean): boolean {
  const { world } = sandbox;
  if (transaction.status !== 'open') return transaction.status === 'paid';
  const payment = paymentOfOrder(world, world.orders[transaction.order]);
  // One of its orders may have been cancelled since, which lowers the amount.
  const isSame = payment.method === transaction.method && payment.amount === transaction.amount;
  const isPaid = isAccepted && isDue(payment) && isSame && !world.refusesPayment;
  if (isAccepted) delete world.refusesPayment;
  transaction.status = isPaid ? 'paid' : 'refused';
  if (isPaid) markPaid(sandbox, payment);
  return isPaid;
}

/** "_mobile" keeps the app from taking the page for a return to the shop. */
export function pageOf(origin: string, { token }: Transaction): string {
  return `${origin}/_sandbox/bank_mobile/${token}`;
}

export function resultPageOf({ base_url, group, status }: Pick<Transaction, 'base_url' | 'group' | 'status'>): string {
  return `${base_url.replace(/\/$/, '')}/payment/${status === 'paid' ? 'success' : 'error'}/hash/${group}`;
}

/** All the money that was taken for a checkout. */
export function chargedFor(world: World, { hash }: OrderGroup): Grosze {
  const paid = Object.values(world.transactions).filter(({ group, status }) => group === hash && status === 'paid');
  return sum(paid, ({ amount }) => amount);
}
