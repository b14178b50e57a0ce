import type { Span } from '../../sandbox/clock';
import { pick } from '../../sandbox/rng';
import { askedFor } from './amountRules';
import { offersNamed } from './trialRules';
import { tap, type Move, type Turn } from './Move';
import { logIn } from './shoppingMoves';
import { goBackTo } from './waysBack';

const AGREES = /^\*?(Znam i akceptuję|Zgadzam się|Chcę dostawać|Zaznacz wszystkie)/;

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
function raisePrices({ screen, ledger }: Turn): void {
  const { world } = ledger.sandbox;
  // Whoever was impatient has left the screen before a rule looked at it.
  for (const { name } of screen.offers) askedFor(ledger, name);
  for (const { id } of screen.offers.flatMap(({ name }) => offersNamed(world, name))) {
    for (const price of world.prices[id]) price.gross += 1000;
  }
}

export const TRIALS: Move[] = [
  trial('put it aside', 0.8, async (turn) => {
    raisePrices(turn);
    await turn.phone.putAside(pick(turn.rng, ABSENCES));
  }),
  trial('have it ended and go back', 1.2, async (turn) => {
    await turn.phone.restart();
    await turn.phone.wait(3);
    turn.ledger.isBack = await goBackTo(turn.screen, turn);
  }),
  trial('lose the session and log in', 0.3, async (turn) => {
    const { ledger, phone, screen } = turn;
    const { session } = ledger;
    const customerId = () => ledger.customer?.id;
    const id = customerId();
    // A question is gone with the pages, and nothing gets in the way of a payment.
    if (!id || !session || screen.isDialog) return;
    session.ended = true;
    await phone.putAside('1h');
    let now = await phone.wait(5);
    // Nothing was asked for since.
    if (customerId()) return;
    ledger.isTold = /logowanie wygasło/.test(now.text) || now.sights.includes('confirmation');
    if (!now.sights.includes('loginForm')) {
      await tap({ ...turn, screen: now }, /^Zaloguj się$/);
      now = await phone.wait(5);
    }
    if (!now.sights.includes('loginForm')) return;
    await logIn({ ...turn, screen: now });
    await phone.wait(10);
    ledger.isBack = customerId() === id;
    // Whoever logs in anew agrees anew.
    const agreed = ledger.befallen?.controls.filter(({ name }) => AGREES.test(name)) ?? [];
    for (const control of agreed) control.isSet = false;
  }),
];
