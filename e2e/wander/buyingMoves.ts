/*
 * Lists the moves that take a customer from the cart through transport, payment and the bank's
 * window to an order. Each weighs itself by what the screen shows, and gives 0 where it can't be
 * made. Weights count only against each other: were "fill in" at 400 and "go on" at 100 the only
 * moves possible, fields would be filled four times out of five. A window over the application is
 * handled apart from the list, by AT_THE_BANK.
 */
import { chance, pick } from '../../sandbox/rng';
import { typeCard } from '../buying/orderSteps';
import { answerFor, CARD_NUMBERS } from './answers';
import { find, sees, tap, tapping, type Move, type Turn } from './Move';
import type { Control } from './screen';

/**
 * Tapped only in dialogs. The end after "Zapisz" and "Wybierz" matters, since "Zapisz kartę i
 * zapłać" and "Wybierz raty" belong to PAYS.
 */
const AGREES =
  /^(Tak\b|Dalej|Zobacz akcesoria|Przejdź do koszyka|Zapisz$|Zastosuj|Odbiorę tutaj|Wybierz$|Gotowe|Rozumiem|OK$|Zmień termin|Zrezygnuj z terminu|Włącz nową|Akceptuj)/;
const PAYS = /^(Zapłać|Zapisz kartę i zapłać|Potwierdź|Dokończ płatność|Przejdź do (płatności|wniosku)|Wybierz raty)/;
const CLOSES = /^(Zamknij|Anuluj|Nie,)/;

/**
 * Only empty fields that have an answer, so a field with an unknown label never keeps "fill in"
 * going.
 */
const blanks = (turn: Turn) => find(turn.screen, (control) => Boolean(answerFor(turn, control)));
const isUnaccepted = ({ kind, name, isSet }: Control) => kind === 'choice' && !isSet && /akceptuję/i.test(name);
/**
 * Buttons that place the order have a move of their own, and those that lead back or cancel are no
 * step forward.
 */
const isNextStep = ({ sights, name }: Control) => sights.includes('next') && !/^(Kupuję|Wróć|Anuluj)/.test(name);
const isUnusedCard = ({ kind, name, isSet }: Control) =>
  kind === 'choice' && !isSet && /^(Karta podarunkowa|Dostępne środki)/.test(name);
/**
 * Only a number already typed can be changed; an empty field is left to "fill in".
 */
const isCardNumber = ({ kind, name, isSet }: Control) => kind === 'field' && isSet && name.startsWith('Numer karty');
const isOption = ({ kind, isSet }: Control) => kind === 'choice' && !isSet;
const hasNoChoice = ({ screen }: Turn) => !screen.controls.some(({ kind, isSet }) => kind === 'choice' && isSet);
/**
 * While something is still to be chosen, going on weighs 20 instead of 100, so it is tried too
 * early now and then.
 */
const isUnfinished = (turn: Turn) => sees(turn, 'missingTransport', 'unfinishedTransport', 'missingPayment');

/** Couriers and what is paid at once lead to the most payments. */
const liking = (favourite: RegExp, sight: 'missingTransport' | 'missingPayment') => (control: Control) =>
  control.sights.includes(sight) && favourite.test(control.name);

async function fillIn(turn: Turn): Promise<void> {
  // The answer is asked for again here, and is the one that blanks saw, because answerFor doesn't
  // advance the turn's generator.
  for (const field of blanks(turn)) await turn.phone.type(field, answerFor(turn, field)!);
}

/** Orders are searched likewise. */
const isPointSearch = ({ sights, name }: Control) => sights.includes('pointSearch') && !/zamówieni/.test(name);

async function searchPoints({ screen, phone }: Turn): Promise<void> {
  // There is a first field, because the move weighs 0 without one.
  await phone.type(find(screen, isPointSearch)[0], 'Warszawa');
  await phone.page.keyboard.press('Enter');
}

async function changeCard({ screen, phone, rng }: Turn): Promise<void> {
  await phone.type(find(screen, isCardNumber)[0], pick(rng, CARD_NUMBERS));
}

async function payInFrame(turn: Turn): Promise<void> {
  const { phone, rng } = turn;
  await typeCard(phone.page.frameLocator('#p24-card-form iframe'), pick(rng, CARD_NUMBERS));
  // Typing in the frame changes the page, so the button is sought on a new look at it, not on the
  // turn's screen.
  await tap({ ...turn, screen: await phone.wait(1) }, /^(Zapłać|Zapisz kartę i zapłać)$/);
}

/** Says yes or no on a bank's page, or closes it. */
export const AT_THE_BANK: Move = {
  name: 'answer a window',
  // The wanderer takes this move without weighing whenever a window is open, which is also why
  // make can count on phone.window.
  weight: () => 1,
  async make({ phone, ledger, screen, rng }) {
    const bank = phone.window!;
    // Short of memory, the phone has ended the application meanwhile.
    if (chance(rng, 0.1)) {
      phone.touched.push('(ended)');
      return phone.restart();
    }
    // A new window may still be at about:blank. If it stays there for five seconds, no buttons are
    // looked for and it is just closed.
    await bank.waitForURL(/^(?!about:)/, { timeout: 5000 }).catch(() => undefined);
    // On a bank's page the first button is taken for yes and the second for no. Elsewhere both are
    // undefined, so no answer is given.
    const [yes, no] = bank.url().includes('/bank_mobile/') ? await bank.getByRole('button').all() : [];
    // Of six equal chances four say yes, one says no and one closes the window without an answer.
    const answer = pick(rng, [yes, yes, yes, yes, no, undefined]);
    if (answer) {
      const name = await answer.innerText();
      phone.touched.push(`"${name}"`);
      ledger.noteTap(name, screen);
      // The application closes the window as soon as it gets to its last page.
      await Promise.allSettled([bank.waitForURL(/\/payment\//), answer.dispatchEvent('click')]);
      // In one case of five the window is closed before the application's clock has moved on.
      if (chance(rng, 0.8)) await phone.wait(1);
    }
    await bank.close();
  },
};

/** From the cart to a paid order. */
export const BUYING_MOVES: Move[] = [
  tapping('go on', isNextStep, (turn) => (isUnfinished(turn) ? 20 : 100)),
  tapping('stay a guest', /^Kup bez logowania/, 40),
  tapping('try again', /^Spróbuj ponownie/, 90),
  tapping('agree', AGREES, ({ screen }) => (screen.isDialog ? 70 : 0)),
  tapping('close', CLOSES, ({ screen }) => (screen.isDialog ? 12 : 0)),
  tapping('choose an option', isOption, (turn) => (turn.screen.isDialog && hasNoChoice(turn) ? 60 : 1)),
  {
    name: 'fill in',
    // Outweighs nearly everything else, so forms are mostly filled before the next step. Login
    // forms are not filled here.
    weight: (turn) => (blanks(turn).length > 0 && !sees(turn, 'loginForm') ? 400 : 0),
    make: fillIn,
  },
  {
    name: 'try another card',
    // A gift card has a PIN.
    weight: (turn) => (find(turn.screen, /^PIN/).length > 0 ? 0 : 40 * find(turn.screen, isCardNumber).length),
    make: changeCard,
  },
  tapping('accept the terms', isUnaccepted, 400),

  tapping('choose a transport', liking(/Kurier/, 'missingTransport'), 250),
  tapping('choose a transport', 'missingTransport', 80),
  tapping('choose a transport', 'transport', 4),
  tapping('complete a transport', 'unfinishedTransport', 120),
  tapping('choose a day', 'day', 60),
  tapping('list the points', ({ name, isSet }) => name === 'Lista' && !isSet, 60),
  {
    name: 'search for points',
    // Searching stops once points are in sight, and choosing one takes over.
    weight: (turn) => (find(turn.screen, isPointSearch).length > 0 && !sees(turn, 'point') ? 25 : 0),
    make: searchPoints,
  },
  tapping('choose a point', 'point', 40),

  tapping('choose a payment', liking(/^(BLIK|Karta płatnicza|Szybki przelew)/, 'missingPayment'), 250),
  tapping('choose a payment', 'missingPayment', 80),
  tapping('choose a payment', 'payment', 6),
  tapping('take out a gift card', isUnusedCard, 30),

  tapping('order', /^(Kupuję i płacę|Zamów i zapłać)/, 100),
  tapping('pay', PAYS, (turn) => (sees(turn, 'next', 'cardFrame') ? 0 : 120)),
  { name: 'pay', weight: (turn) => (sees(turn, 'cardFrame') ? 80 : 0), make: payInFrame },
  tapping('change the payment', /^Zmień sposób płatności/, 15),
  tapping('leave the order', /^Wróć do sklepu/, ({ screen }) => (find(screen, PAYS).length > 0 ? 8 : 60)),
];
