/*
 * Compares what a Screen shows with what the sandbox behind the Ledger holds, and words each
 * disagreement as text. A rule gives a string when it is broken and something falsy when it holds
 * or has nothing to judge. brokenRules runs the whole table on one screen and puts each rule's
 * name before its finding. subjectsOf is the counterpart: it names what was there to be judged, so
 * that silence from a rule can be told from a lack of material. The rules for the cart share
 * loadedCart, which withholds the basket while a comparison would mean nothing.
 */
import { RETAILER, sum, type Basket } from '../../sandbox/model/cart/basket';
import { totalsOf } from '../../sandbox/model/cart/cartTotals';
import { emailOf } from '../../sandbox/model/orders/tracking';
import { AMOUNT_RULES, amountSubjectsOf, termsOf } from './amountRules';
import { CARE_RULES, careSubjectsOf } from './careRules';
import type { Ledger } from './Ledger';
import { tracesOf } from './privacy';
import type { Screen } from './screen';
import { TRIAL_RULES, trialSubjectsOf } from './trialRules';

/** Says what is wrong, if anything is. */
export type Rule = (screen: Screen, ledger: Ledger) => string | false | undefined;

/**
 * While the screen owns up to a failed load, its cart may be stale, so loadedCart gives null and
 * the cart isn't compared.
 */
const ADMITS_FAILURE = /Nie udało się (wczytać|odświeżyć) (koszyka|podsumowania)/;
const ADMITS_NO_NAMES = /Nie udało się wczytać nazw/;
/**
 * The m flag makes this match a line of its own, which works because the screen's text keeps its
 * line breaks.
 */
const FOLLOWS = /^Status zamówienia$/m;

/**
 * Comparing as strings lets arrays be compared by content: two lists with equal items in the same
 * order count as the same.
 */
const differs = (what: string, shown: unknown, held: unknown) =>
  String(shown) !== String(held) && `${what}: the screen has [${shown}], the sandbox [${held}]`;

/** The cart that the screen has to agree with, after a good load. */
function loadedCart({ isDialog, text }: Screen, { basket, isCartKnown }: Ledger): Basket | null {
  return isCartKnown && !isDialog && !ADMITS_FAILURE.test(text) ? basket : null;
}

/** What holds whenever the screen is at rest. */
const RULES: Record<string, Rule> = {
  "the cart and its totals are the sandbox's"(screen, ledger) {
    const basket = loadedCart(screen, ledger);
    if (!basket) return false;
    const { total, bySeller, remaining } = totalsOf(basket);
    // The retailer's share is swapped for what remains of it, while other sellers' shares stay
    // whole: 500 in total with 300 from the retailer and 100 remaining gives 500 - 300 + 100 =
    // 300.
    const due = total - bySeller[RETAILER].total + remaining;
    const wrongTotal = screen.totals.map((shown) => differs('to pay', shown, due)).find(Boolean);
    const shown = screen.lines.map(
      ({ name, quantity, amount, seller }) => `${quantity} × ${name} for ${amount} from ${seller}`,
    );
    // A number in place of a name is accepted only while the screen admits that names failed to
    // load.
    const isNameless = (id: number) => ADMITS_NO_NAMES.test(screen.text) && screen.text.includes(`Produkt nr ${id}`);
    const held = basket.lines.map((line) => {
      const { product_id: id, name } = line.product;
      return `${line.quantity} × ${isNameless(id) ? `Produkt nr ${id}` : name} for ${termsOf(basket, line)}`;
    });
    // Outside the cart a screen may show only some of the lines, so missing ones pass and only
    // lines that the basket lacks are reported.
    if (!screen.sights.includes('cart')) {
      const strange = shown.filter((line) => !held.includes(line));
      return wrongTotal || (strange.length > 0 && differs('lines', strange, held));
    }
    // The tab counts the retailer's pieces, and the lines of other sellers.
    const count = sum(basket.lines, ({ seller, quantity }) => (seller === RETAILER ? quantity : 1));
    // Both lists are sorted because the order of lines doesn't matter. Three pieces from the
    // retailer and one line of five from another seller make 4 on the tab, and 120 is expected as
    // 99.
    return (
      differs('lines', shown.sort(), held.sort()) || wrongTotal || differs('the tab', screen.badge, Math.min(count, 99))
    );
  },

  'there are no more orders than were asked for'(_, { newCheckouts, orderTaps }) {
    return newCheckouts.length > orderTaps.length && `${newCheckouts.length} for ${orderTaps.length} taps`;
  },

  'an order costs what stood beside its button'(_, { newCheckouts, orderTaps, sandbox }) {
    const costs = newCheckouts.map((hash) => sum(sandbox.world.orderGroups[hash].payments, ({ amount }) => amount));
    // A tap with no known price beside it agrees with any cost. Without a single tap nothing
    // agrees, so a new checkout is then a finding.
    const isAgreed = (cost: number) => orderTaps.some((shown) => (shown ?? cost) === cost);
    return !costs.every(isAgreed) && differs('to pay', orderTaps, costs);
  },

  'there are no more charges than were asked for'(_, { shared, sandbox: { world } }) {
    for (const [hash, taps] of shared.payTaps) {
      const charges = Object.values(world.transactions).filter((it) => it.group === hash && it.status === 'paid');
      const { payments } = world.orderGroups[hash];
      // Two limits apply: the paid sum may not exceed the checkout's payments, nor the number of
      // charges the taps. Two charges of 300 for one payment of 300 break the first even after two
      // taps.
      const isTooMuch = sum(charges, ({ amount }) => amount) > sum(payments, ({ amount }) => amount);
      if (isTooMuch || charges.length > taps) return `${charges.length} for ${taps} taps in checkout ${hash}`;
    }
    return false;
  },

  "nothing is shown as paid that isn't"(screen, { sandbox: { world } }) {
    const groups = Object.values(world.orderGroups);
    const named = groups.find(({ orders }) => orders.some((id) => screen.text.includes(world.orders[id].number)));
    // If no order number on the screen points to a group, the last group is taken; with no groups
    // at all nothing counts as paid.
    const paid = (named ?? groups.at(-1))?.payments.filter(({ status }) => status === 'paid') ?? [];
    // With what gift cards have paid of it, or without.
    const amounts = paid.flatMap(({ amount, orders }) => [
      amount,
      amount + sum(orders, (id) => world.orders[id].credit),
    ]);
    // A payment of 8000 beside 2000 of credit may show as 8000 or 10000. Comparing the lengths
    // keeps one payment from vouching for two tiles.
    const isTrue = screen.paid.length <= paid.length && screen.paid.every((amount) => amounts.includes(amount));
    return !isTrue && differs('paid', screen.paid, amounts);
  },

  'nothing is uncaught': (_, { uncaught }) => uncaught.join('\n'),

  'no loader stays': ({ loaders }) => loaders.join(', '),

  'every screen has a way on': ({ isTouchable, isBlank }) =>
    (!isTouchable && 'There is nothing to tap') || (isBlank && 'It is blank'),

  'what failed to load leaves no trace in a text': ({ text }) =>
    /^.*(\b(undefined|NaN|null)\b|\[object |Invalid Date|\{\w+\}).*/m.exec(text)?.[0],

  'nothing of an earlier customer shows'({ text, isOrderOpen }, { customer, shared, sandbox: { world } }) {
    // For a guest there is no id to leave out, so every customer counts as another.
    const others = Object.values(world.customers).filter(({ id }) => id !== customer?.id);
    // Whoever loses their session goes on paying what they have ordered, and its link tells their e-mail.
    const groups = isOrderOpen && !customer ? [...shared.payTaps.keys()] : [];
    const placed = groups.flatMap((hash) => world.orderGroups[hash].orders.map((id) => world.orders[id]));
    const own = placed.flatMap((order) => (FOLLOWS.test(text) ? [order.number, emailOf(order)] : order.number));
    // What the open checkouts account for is taken out last; for a logged-in customer that list is
    // empty.
    const found = others.flatMap(({ id }) => tracesOf(world, id, text)).filter((trace) => !own.includes(trace));
    return found.length > 0 && `${customer?.email ?? 'a guest'} sees ${found.join(', ')}`;
  },

  ...AMOUNT_RULES,
  ...CARE_RULES,
  ...TRIAL_RULES,
};

/**
 * An empty string counts as no finding, which is why rules may simply join a list that can be
 * empty.
 */
export function brokenRules(screen: Screen, ledger: Ledger): string[] {
  return Object.entries(RULES).flatMap(([name, rule]) => {
    const finding = rule(screen, ledger);
    return finding ? `Broken: ${name}. ${finding}` : [];
  });
}

/** What the rules have to look at on a screen. */
export function subjectsOf(screen: Screen, ledger: Ledger): string[] {
  const subjects = {
    screens: true,
    carts: screen.sights.includes('cart') && loadedCart(screen, ledger),
    totals: screen.totals.length > 0 && loadedCart(screen, ledger),
    'new orders': ledger.newCheckouts.length > 0,
    'paid orders': screen.paid.length > 0,
    ...amountSubjectsOf(screen),
    ...careSubjectsOf(ledger),
    ...trialSubjectsOf(screen, ledger),
  };
  // A basket counts as there by being an object, so loadedCart's null drops the subject from the
  // list.
  return Object.entries(subjects).flatMap(([subject, isThere]) => (isThere ? subject : []));
}
