/*
 * Plays the bank's side of a BLIK payment and passes the outcome to whoever listens for it. Paying
 * opens a transaction and, unless the code is malformed or a silent one, schedules a job under its
 * token; when the job fires, the transaction is decided and announced. Listeners and direct
 * callers get answers derived from the transaction's state by the same function, so both hear the
 * same result. The job handler has to be registered on the clock for scheduled payments to be
 * decided.
 */
import { fail, type Call } from '../../http';
import type { Sandbox } from '../../index';
import type { OrderPayment, Transaction, World } from '../../world';
import { methodOf } from '../orders/orders';
import { decide, openTransaction, transactionsOf } from './transactions';

export interface BlikAnswer {
  data: { status: 'success' | 'error' | 'pending'; error_code?: string };
}
type Listener = (answer: BlikAnswer) => void;

/** What each operator calls a failure. */
const ERRORS: Record<string, { tpay: string; p24: string }> = {
  wrong: { tpay: '63', p24: '28' },
  declined: { tpay: '101', p24: '62' },
  no_funds: { tpay: '103', p24: '61' },
  expired: { tpay: '104', p24: '70' },
};

/** Any other code pays. */
const CODES: Record<string, Transaction['blik']> = {
  '111111': { error: 'declined' },
  '222222': { error: 'no_funds' },
  '333333': { isSilent: true },
  '444444': { error: 'wrong' },
  '555555': { error: 'expired' },
  '666666': { isSlow: true },
  '777777': { isUnheard: true },
};

/** Who waits on the payment server's channel, by order number or by the hash of a checkout. */
export class BlikChannel {
  private readonly waiting = new Set<{ key: string; listener: Listener }>();

  /** What is decided already is told at once. The result stops the listening. */
  listen(world: World, key: string, listener: Listener): () => void {
    // A new object for each call, so one listener can wait twice and each stop function removes
    // only its own entry.
    const entry = { key, listener };
    this.waiting.add(entry);
    // Only the last matching transaction is reported, not every attempt made under this key.
    const last = Object.values(world.transactions)
      .filter((it) => it.blik && keysOf(world, it).includes(key))
      .at(-1);
    const answer = last && answerTo(last);
    if (answer) listener(answer);
    return () => void this.waiting.delete(entry);
  }

  announce(world: World, transaction: Transaction): void {
    const answer = answerTo(transaction);
    for (const { key, listener } of this.waiting)
      if (answer && keysOf(world, transaction).includes(key)) listener(answer);
  }
}

/** The customer's bank takes three seconds; only a code that doesn't exist is refused at once. */
export function payByBlik(call: Call, payment: OrderPayment, code: string): BlikAnswer['data'] {
  const { sandbox, world } = call;
  if (methodOf(payment).kind !== 'blik') fail(409, { errors: ['PAYMENT_METHOD_UNSUPPORTED'] });
  if (payment.status === 'paid') return { status: 'success' };
  // Without a code it is asked how the last one stands.
  if (!code && transactionsOf(world, payment).some(({ status }) => status === 'open')) return { status: 'pending' };
  // An unlisted six-digit code such as 123456 spreads undefined into an empty object, so it has no
  // error and will pay. Anything but six digits is 'wrong', and so is a missing code when no
  // transaction is open.
  const blik = /^\d{6}$/.test(code) ? { ...CODES[code] } : { error: 'wrong' };
  const transaction = openTransaction(call, payment, { blik });
  if (blik.error === 'wrong') {
    decide(sandbox, transaction, false);
    return answerTo(transaction)!.data;
  }
  // A silent code gets no job, so nothing here ever decides its transaction.
  if (!blik.isSilent) sandbox.clock.schedule(blik.isSlow ? '8s' : '3s', 'blik-decided', transaction.token);
  // At this point only a slow code has something to tell: its listeners hear 'pending', while for
  // the others answerTo gives undefined.
  sandbox.blik.announce(world, transaction);
  return { status: 'pending' };
}

export function handleBlikJobs(sandbox: Sandbox): void {
  sandbox.clock.on('blik-decided', (token) => {
    const transaction = sandbox.world.transactions[token];
    // The transaction may have been decided while the job was waiting; a second decision must not
    // replace the first.
    if (transaction.status !== 'open') return;
    decide(sandbox, transaction, !transaction.blik?.error);
    sandbox.blik.announce(sandbox.world, transaction);
  });
}

function keysOf(world: World, { order, group }: Transaction): string[] {
  return [world.orders[order].number, group];
}

/**
 * Undefined means there is nothing to tell. An unheard code is still decided by its job, but its
 * result stays hidden here.
 */
function answerTo(transaction: Transaction): BlikAnswer | undefined {
  const { status, blik = {} } = transaction;
  if (blik.isUnheard || blik.isSilent) return undefined;
  if (status === 'open') return blik.isSlow ? { data: { status: 'pending' } } : undefined;
  if (status === 'paid') return { data: { status: 'success' } };
  const operator = methodOf(transaction).integration === 'tpay' ? 'tpay' : 'p24';
  // For 'no_funds' this gives 103 with tpay and 61 with any other integration. A failure without a
  // BLIK error is reported as declined.
  return { data: { status: 'error', error_code: ERRORS[blik.error ?? 'declined'][operator] } };
}
