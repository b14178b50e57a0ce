import type { Span } from '../../sandbox/clock';
import { pick } from '../../sandbox/rng';
import { offersNamed } from './trialRules';
import type { Move, Turn } from './Move';

const ABSENCES: Span[] = ['1h', '1d', '7d'];

/** Something befalls the application between two taps. What the screen must still show then is said by `TRIAL_RULES`. */
function trial(name: string, weight: number, befall: (turn: Turn) => Promise<unknown>): Move {
  return {
    name,
    weight: () => weight,
    make(turn) {
      turn.ledger.noteTrial(turn.screen);
      return befall(turn);
    },
  };
}

/** Few prices change by themselves in a week, and none might be on the screen. */
function raisePrices({ screen, ledger: { sandbox } }: Turn): void {
  for (const { id } of screen.offers.flatMap(({ name }) => offersNamed(sandbox.world, name))) {
    for (const price of sandbox.world.prices[id]) price.gross += 1000;
  }
}

export const TRIALS: Move[] = [
  trial('put it aside', 0.8, async (turn) => {
    raisePrices(turn);
    await turn.phone.putAside(pick(turn.rng, ABSENCES));
  }),
];
