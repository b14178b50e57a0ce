/*
 * Compares what the sandbox has stored after an order with what the customer saw and paid. The
 * rules take the screen and the ledger and give back text for what is broken, or something empty
 * when all holds. Returns and complaints are matched to the tap on a send button whose screen fits
 * them best. The first rule also writes the promised refund into the shared state, and the rule
 * about money reads it, so the first has to run before it.
 */
import { sum } from '../../sandbox/model/cart/basket';
import { isCompleted } from '../../sandbox/model/complaints/complaintStatuses';
import { statusOf } from '../../sandbox/model/orders/orders';
import { OrderStatus } from '../../sandbox/model/orders/statuses';
import { transactionsOf } from '../../sandbox/model/payment/transactions';
import type { Complaint, Order, OrderPayment } from '../../sandbox/world';
import { amountsIn, differencesOfComplaint, differencesOfReturn } from './filings';
import type { Ledger, SendTap } from './Ledger';
import { ownerOfPath } from './privacy';
import type { Rule } from './rules';

/** What holds after an order: of its return, its complaint, its money and whoever's papers they are. */
export const CARE_RULES: Record<string, Rule> = {
  'a return holds what the screen showed'(_, ledger) {
    const { newReturns, sendTaps, shared, sandbox } = ledger;
    const all = newReturns.flatMap((filed) => {
      // Nothing links a return to its tap, so the closest screen is taken for its origin, and what
      // still differs there is reported.
      const { tap, differences } = likeliest(sendTaps, (it) => differencesOfReturn(sandbox.world, filed, it));
      // Kept by the return's hash, in grosze, even when the screen differs elsewhere. It is the
      // sum the customer was shown, which need not be what the sandbox worked out.
      if (tap) shared.promised.set(filed.hash, sum(amountsIn(tap.text), Number));
      return differences;
    });
    return all.join('\n');
  },

  'a complaint holds what the screen showed': (_, { newComplaints, sendTaps, sandbox: { world } }) =>
    newComplaints
      .flatMap((filed) => {
        const product = filed.offer && world.products[world.offers[filed.offer].product_id].name;
        return likeliest(sendTaps, (tap) => differencesOfComplaint(filed, tap, product || '')).differences;
      })
      .join('\n'),

  'what was sent once exists once'(_, { newReturns, newComplaints, sendTaps, sandbox: { world } }) {
    const made = newReturns.length + newComplaints.length;
    // Fewer filings than taps are fine, since a tap may fail. More of them mean that one tap was
    // carried out twice.
    if (made > sendTaps.length) return `${made} for ${sendTaps.length} taps`;
    // All returns count here, old ones too: a piece can go back once.
    const pieces = Object.values(world.returns).flatMap(({ lines }) => lines.map(({ piece }) => piece));
    // A completed complaint doesn't stand in the way of a new one with the same content.
    const open = Object.values(world.complaints).filter((complaint) => !isCompleted(complaint));
    return [twiceIn(pieces), twiceIn(open.map(contentOf))].filter(Boolean).join('\n');
  },

  'what is refunded is what was paid'(_, { shared, sandbox: { world } }) {
    const costOf = (order: Order) => {
      const returns = Object.values(world.returns).filter((it) => it.order === order.id);
      const back = returns.filter(({ hash }) => world.repayments.some((it) => it.return === hash));
      const isCancelled = statusOf(order) === OrderStatus.CANCELLED;
      // A return lowers the cost once its repayment exists; until then the shop rightly still
      // keeps the money. With a total of 20000 and a repaid return promised at 5000, the order
      // costs 15000.
      return isCancelled ? 0 : order.total - sum(back, ({ hash }) => shared.promised.get(hash) ?? 0);
    };
    const check = (payment: OrderPayment) => {
      const charges = transactionsOf(world, payment).filter(({ status }) => status === 'paid');
      // Nobody saw how the orders of the past were paid.
      if (charges.length === 0) return false;
      const orders = payment.orders.map((id) => world.orders[id]);
      // One payment can cover several orders, so money and costs are added up over all of them
      // before they are compared. Credit counts as paid, just as a refund to gift cards counts as
      // returned below.
      const paid = sum(charges, ({ amount }) => amount) + sum(orders, ({ credit }) => credit);
      const returned = world.repayments.filter(({ order }) => payment.orders.includes(order));
      const kept = paid - sum(returned, ({ money, to_gift_cards }) => money + to_gift_cards);
      const cost = sum(orders, costOf);
      return kept !== cost && `The shop keeps ${kept} for what costs ${cost}, order ${orders[0].number}`;
    };
    return Object.values(world.orderGroups)
      .flatMap(({ payments }) => payments.map(check))
      .find(Boolean);
  },

  'no document, photo or address of another customer is fetched': (_, { trespasses }) => trespasses.join('\n'),

  'no photo of another customer shows'({ photos }, { customer, sandbox: { world } }) {
    // A path without a known owner passes. For a guest there is no customer id, so a photo with
    // any owner is somebody else's.
    const isOthers = (owner: number | undefined) => owner !== undefined && owner !== customer?.id;
    return photos.filter((path) => isOthers(ownerOfPath(world, path))).join('\n');
  },
};

/** The tap from whose screen a thing differs least. */
function likeliest(taps: SendTap[], differencesFrom: (tap: SendTap) => string[]) {
  const candidates = taps.map((tap) => ({ tap, differences: differencesFrom(tap) }));
  candidates.sort((one, other) => one.differences.length - other.differences.length);
  // The sort keeps the order of equals, so the earliest tap wins a tie. Without taps there are no
  // differences to report, and the rule that counts filings against taps speaks up instead.
  return candidates.at(0) ?? { tap: undefined, differences: [] };
}

/**
 * The hash is left out, because two filings of the same complaint would differ in it.
 */
function contentOf({ customer, order, purchase, item, fields }: Complaint): string {
  return JSON.stringify([customer, order, purchase, item, fields]);
}

function twiceIn(things: (string | number)[]): string | number | undefined {
  // A repeated thing is found at its first place, not at its own: in 3, 5, 3 the last has index 2
  // but is found at 0, so 3 is returned.
  return things.find((thing, index) => things.indexOf(thing) !== index);
}

/** What these rules have to look at. */
export function careSubjectsOf({ newReturns, newComplaints, privateThings, sandbox: { world } }: Ledger) {
  return {
    'new returns': newReturns.length > 0,
    'new complaints': newComplaints.length > 0,
    'private things': privateThings > 0,
    repayments: world.repayments.length > 0,
  };
}
