import type { Fault } from '../../sandbox/faults';
import { pick } from '../../sandbox/rng';
import { BUYING_MOVES } from './buyingMoves';
import { tapping, type Move } from './Move';
import { SHOPPING_MOVES } from './shoppingMoves';

const ORDERING = { method: 'POST', path: '/api/mp/carts/orders' };
const BAD_LUCK: Fault[] = [
  { kind: 'session-lost' },
  { kind: 'refuse-payment' },
  { kind: 'sold-out', ...ORDERING },
  { kind: 'price-change', ...ORDERING },
];

const RESTLESSNESS = [1, 0.3, 3];

/** What can happen on any screen. */
const WHIMS: Move[] = [
  tapping('tap anything', ({ kind, sights }) => kind !== 'field' && !sights.includes('tab'), 8),
  tapping('switch tabs', 'tab', 2),
  { name: 'go back', weight: ({ screen }) => (screen.isDialog ? 5 : 3), make: ({ phone }) => phone.goBack() },
  { name: 'restart', weight: () => 0.8, make: ({ phone }) => phone.restart() },
  { name: 'linger', weight: () => 0.7, make: ({ phone }) => phone.wait(20) },
  {
    name: 'have bad luck',
    weight: () => 1,
    async make({ phone, ledger, rng }) {
      const fault = pick(rng, BAD_LUCK);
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
  const whims = WHIMS.map((whim): Move => ({ ...whim, weight: (turn) => restlessness * whim.weight(turn) }));
  return [...SHOPPING_MOVES, ...BUYING_MOVES, ...whims];
}
