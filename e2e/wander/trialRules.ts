import { priceOf } from '../../sandbox/model/catalogue/price';
import type { Offer, World } from '../../sandbox/world';
import { statusOf } from '../../sandbox/model/orders/orders';
import { OrderStatus } from '../../sandbox/model/orders/statuses';
import type { Ledger } from './Ledger';
import type { Rule } from './rules';
import type { Control, Screen } from './screen';

const ADMITS_FAILURE = /Nie udało się/;

/** Of all sellers. */
export function offersNamed({ offers, products }: World, name: string): Offer[] {
  return Object.values(offers).filter(({ product_id: id }) => products[id].name === name);
}

/** What an offer may cost on a screen of today: with and without a code, and for members. */
function pricesOf({ sandbox: { world, clock }, customer }: Ledger, name: string): number[] {
  return offersNamed(world, name).flatMap((offer) => {
    const viewer = { customer, channel: 'app', now: clock.now(), origin: '' } as const;
    const { gross, plus, codes } = priceOf(world, offer, viewer);
    return [gross, plus ?? gross, codes.app?.price ?? gross, codes.web?.price ?? gross];
  });
}

/** The screen that was there before, if the customer is still on it. */
function sameScreen({ title, isDialog }: Screen, { befallen }: Ledger): Screen | null {
  return befallen?.title === title && befallen.isDialog === isDialog ? befallen : null;
}

/** A day may be over by now. */
const isLasting = ({ kind, sights }: Control) => kind !== 'button' && !sights.includes('day');

/** What holds when something has befallen the application. */
export const TRIAL_RULES: Record<string, Rule> = {
  "offers have today's prices after an absence"({ offers }, ledger) {
    if (!ledger.befallen || !ledger.hasHeardAll) return false;
    const old = offers.filter(({ name, price }) => {
      const prices = pricesOf(ledger, name);
      return prices.length > 0 && !prices.includes(price);
    });
    return old.map(({ name, price }) => `${name} for ${price}, not ${pricesOf(ledger, name).join(' or ')}`).join('\n');
  },

  'what was chosen and typed is still there'(screen, ledger) {
    const before = sameScreen(screen, ledger)?.controls.filter((control) => control.isSet && isLasting(control)) ?? [];
    const lost = before.filter(({ name }) => {
      const namesakes = screen.controls.filter((control) => control.name === name);
      return namesakes.length > 0 && !namesakes.some(({ isSet }) => isSet);
    });
    return lost.map(({ name }) => name).join(', ');
  },

  'what the platform keeps for the customer outlasts a restart': (_, { lostBelongings }) => lostBelongings.join(', '),

  'whoever goes back finds the place'({ title, isDialog, text }, { befallen, isBack }) {
    if (!befallen || !isBack || ADMITS_FAILURE.test(text)) return false;
    // The place may have a question ready, such as for the bank of the payment that was chosen.
    const isThere = isDialog ? text.includes(befallen.title) : title === befallen.title;
    return !isThere && `${title}, not ${befallen.title}`;
  },

  'a lost session is told': (_, { isTold }) => !isTold && 'The customer finds themselves logged out',

  "a guest's unpaid order is within reach from the cart"({ isDialog, sights, text }, ledger) {
    const { customer, guestCheckouts, unheard, sandbox } = ledger;
    if (customer || isDialog || !sights.includes('cart') || unheard.some((name) => name.includes('/mp/'))) return false;
    const { orderGroups, orders } = sandbox.world;
    const placed = guestCheckouts.flatMap((hash) => orderGroups[hash].orders.map((id) => orders[id]));
    const unpaid = placed.filter((order) => statusOf(order) === OrderStatus.UNPAID);
    return unpaid.flatMap(({ number }) => (text.includes(number) ? [] : number)).join(', ');
  },
};

export function trialSubjectsOf(screen: Screen, ledger: Ledger): Record<string, boolean> {
  return {
    'prices after an absence': Boolean(ledger.befallen) && ledger.hasHeardAll && screen.offers.length > 0,
    'what outlasts a restart': Boolean(ledger.befallen) && ledger.belongings.length > 0,
    'ways back': ledger.isBack,
    'unpaid orders of guests': !ledger.customer && screen.sights.includes('cart') && ledger.guestCheckouts.length > 0,
    'choices after an absence': Boolean(sameScreen(screen, ledger)?.controls.some(({ isSet }) => isSet)),
  };
}
