import type { Fault } from '../../sandbox/faults';
import { chance, pick } from '../../sandbox/rng';
import { STALA } from '../account/orderSteps';
import { BUYING_MOVES } from './buyingMoves';
import { CARE_MOVES } from './careMoves';
import { tapping, type Move } from './Move';
import { PlayedPhone } from './PlayedPhone';
import { TRIALS } from './trials';
import { ACCOUNT_MOVES, CUSTOMERS, SHOPPING_MOVES } from './shoppingMoves';

const ORDERING = { method: 'POST', path: '/api/mp/carts/orders' };
const SESSION_LOST: Fault = { kind: 'session-lost' };
const BAD_LUCK: Fault[] = [
  SESSION_LOST,
  { kind: 'refuse-payment' },
  { kind: 'sold-out', ...ORDERING },
  { kind: 'price-change', ...ORDERING },
];

const RESTLESSNESS = [1, 0.3, 3];
/** Some have come to buy, others to see to what they have bought. */
const INTERESTS = [
  { shopping: 1, care: 0.3, customers: CUSTOMERS },
  { shopping: 0.15, care: 1, customers: [...CUSTOMERS.slice(2), STALA, STALA, STALA] },
];
const interestsOf = (seed: number) => INTERESTS[seed % INTERESTS.length];

export const customersOf = (seed: number) => interestsOf(seed).customers;

/** What can happen on any screen. */
const WHIMS: Move[] = [
  tapping(
    'tap anything',
    ({ kind, sights, name }) => kind !== 'field' && !sights.includes('tab') && !/czacie/.test(name),
    8,
  ),
  tapping('switch tabs', 'tab', 2),
  { name: 'go back', weight: ({ screen }) => (screen.isDialog ? 5 : 3), make: ({ phone }) => phone.goBack() },
  {
    name: 'flick and stop',
    // Where nothing can be paid by a list that stands already.
    weight: ({ phone, screen: { offers, isDialog, sights } }) =>
      phone instanceof PlayedPhone && offers.length > 1 && !isDialog && !sights.includes('next') ? 5 : 0,
    make: ({ phone }) => (phone as PlayedPhone).flickAndStop(),
  },
  { name: 'linger', weight: () => 0.7, make: ({ phone }) => phone.wait(20) },
  {
    name: 'have bad luck',
    weight: () => 1,
    async make({ phone, ledger, rng }) {
      // Whoever has two phones in their hands shall lose the session of one.
      const fault = chance(rng, ledger.hasTwoPhones ? 0.5 : 0) ? SESSION_LOST : pick(rng, BAD_LUCK);
      phone.touched.push(fault.kind);
      ledger.sandbox.fault({ ...fault, times: 1 });
    },
  },
];

/**
 * Weighed so that the way to a paid order is the likeliest on every screen, and no other is ruled out.
 * By their seed some customers go straight for it, and others get to more corners.
 */
export function movesFor(seed: number): Move[] {
  const restlessness = RESTLESSNESS[seed % RESTLESSNESS.length];
  const { shopping, care } = interestsOf(seed);
  return [
    ...weighed(SHOPPING_MOVES, shopping),
    ...weighed(CARE_MOVES, care),
    ...ACCOUNT_MOVES,
    ...BUYING_MOVES,
    ...weighed([...WHIMS, ...TRIALS], restlessness),
  ];
}

function weighed(moves: Move[], factor: number): Move[] {
  return moves.map((move) => ({ ...move, weight: (turn) => factor * move.weight(turn) }));
}
