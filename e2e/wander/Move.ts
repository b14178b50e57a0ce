import { chance, pick, random, type Rng } from '../../sandbox/rng';
import type { Ledger } from './Ledger';
import type { Phone } from './Phone';
import type { Control, Screen, Sight } from './screen';

const DOUBLE_TAPS = 0.08;

/** All that a move decides by and acts with. */
export interface Turn {
  screen: Screen;
  phone: Phone;
  ledger: Ledger;
  rng: Rng;
}

export interface Move {
  name: string;
  /** Against the other moves of the moment; 0 where it can't be made. */
  weight(turn: Turn): number;
  make(turn: Turn): Promise<unknown>;
}

/** Controls by their looks, by their name, or by a question. */
export type Wanted = Sight | RegExp | ((control: Control, screen: Screen) => boolean);

export function find(screen: Screen, wanted: Wanted): Control[] {
  return screen.controls.filter((control) => {
    if (typeof wanted === 'string') return control.sights.includes(wanted);
    return wanted instanceof RegExp ? wanted.test(control.name) : wanted(control, screen);
  });
}

export const sees = ({ screen }: Turn, ...sights: Sight[]) => sights.some((sight) => screen.sights.includes(sight));

/** One of those that are wanted, if there is any. */
export async function tap({ screen, phone, ledger, rng }: Turn, wanted: Wanted): Promise<void> {
  const control = pick(rng, find(screen, wanted));
  if (control && (await phone.tap(control, { twice: chance(rng, DOUBLE_TAPS) }))) ledger.noteTap(control.name, screen);
}

/** A move of one tap. */
export function tapping(name: string, wanted: Wanted, weight: number | Move['weight']): Move {
  return {
    name,
    weight(turn) {
      if (find(turn.screen, wanted).length === 0) return 0;
      return typeof weight === 'number' ? weight : weight(turn);
    },
    make: (turn) => tap(turn, wanted),
  };
}

export function chooseMove(moves: Move[], turn: Turn): Move {
  const weights = moves.map((move) => move.weight(turn));
  let rest = random(turn.rng) * weights.reduce((sum, weight) => sum + weight);
  return moves.find((_, index) => (rest -= weights[index]) < 0)!;
}
