/*
 * Gathers the returns and complaints of one order, narrowed to a single offer on request, into one
 * list. Both kinds pass through the same helper, which picks the open or the finished wording, and
 * returns come before complaints.
 */
import type { Order, World } from '../../world';
import { isCompleted } from '../complaints/complaintStatuses';

interface Refund {
  type: 'refund' | 'complaint';
  hash: string;
  /** What the customer reads beside the product. */
  label: string;
}

const NAMES: Record<Refund['type'], { open: string; done: string }> = {
  refund: { open: 'Zwrot w toku', done: 'Zwrot zakończony' },
  complaint: { open: 'Reklamacja w toku', done: 'Reklamacja zakończona' },
};

/** The returns and complaints of an order, or of one of its offers. */
export function refundsOf(world: World, order: Order, offer?: number): Refund[] {
  const isTheirs = (id: number | null) => id === order.id;
  // A return can cover several offers, so one matching line is enough. It counts as done from its
  // third history entry: two still read 'Zwrot w toku'.
  const returns = Object.values(world.returns)
    .filter((it) => isTheirs(it.order) && (!offer || it.lines.some((line) => line.offer === offer)))
    .map(({ hash, history }) => refund('refund', hash, history.length > 2));
  const complaints = Object.values(world.complaints)
    .filter((it) => isTheirs(it.order) && (!offer || it.offer === offer))
    .map((it) => refund('complaint', it.hash, isCompleted(it)));
  return [...returns, ...complaints];
}

function refund(type: Refund['type'], hash: string, isDone: boolean): Refund {
  const { open, done } = NAMES[type];
  return { type, hash, label: isDone ? done : open };
}
