import { chance, pick } from '../../sandbox/rng';
import { OLA } from '../buying/checkoutSteps';
import { typeCard } from '../buying/orderSteps';
import { find, sees, tap, tapping, type Move, type Turn } from './Move';
import type { Control } from './screen';

/** By the beginnings of the labels; what stands several times is typed more often. */
const ANSWERS: Record<string, string | string[]> = {
  ...OLA,
  'E-mail': 'ola@example.test',
  Miejscowość: 'Warszawa',
  NIP: '1234563218',
  'Nazwa firmy': 'Nowak i Córki',
  'Kod rabatowy': ['WITAJ5', 'LIST7', 'VIP12', 'NIEMA'],
  'Kod BLIK': ['123456', '123456', '123456', '123456', '111111', '333333', '444444', '666666', '777777'],
  'Numer karty': ['4111111111111111', '4111111111111111', '5555555555554444', '4000000000000002'],
  'Data ważności': '1239',
  'Kod CVV': '737',
};

const AGREES =
  /^(Tak\b|Dalej|Zobacz akcesoria|Przejdź do koszyka|Zapisz$|Zastosuj|Odbiorę tutaj|Wybierz$|Gotowe|Rozumiem|OK$|Zmień termin|Zrezygnuj z terminu|Włącz nową|Akceptuj)/;
const PAYS = /^(Zapłać|Zapisz kartę i zapłać|Potwierdź|Dokończ płatność|Przejdź do (płatności|wniosku)|Wybierz raty)/;
const CLOSES = /^(Zamknij|Anuluj|Nie,)/;

const answerFor = ({ name }: Control) => Object.entries(ANSWERS).find(([label]) => name.startsWith(label))?.[1];
const isBlank = (control: Control) => control.kind === 'field' && !control.isSet && Boolean(answerFor(control));
const isUnaccepted = ({ kind, name, isSet }: Control) => kind === 'choice' && !isSet && /akceptuję/i.test(name);
const isNextStep = ({ sights, name }: Control) => sights.includes('next') && !name.startsWith('Kupuję');
const isOption = ({ kind, isSet }: Control) => kind === 'choice' && !isSet;
const hasNoChoice = ({ screen }: Turn) => !screen.controls.some(({ kind, isSet }) => kind === 'choice' && isSet);
const isUnfinished = (turn: Turn) => sees(turn, 'missingTransport', 'unfinishedTransport', 'missingPayment');

/** Couriers and what is paid at once lead to the most payments. */
const liking = (favourite: RegExp, sight: 'missingTransport' | 'missingPayment') => (control: Control) =>
  control.sights.includes(sight) && favourite.test(control.name);

async function fillIn({ screen, phone, rng }: Turn): Promise<void> {
  for (const field of find(screen, isBlank)) await phone.type(field, pick(rng, [answerFor(field)!].flat()));
}

async function searchPoints({ screen, phone }: Turn): Promise<void> {
  await phone.type(find(screen, 'pointSearch')[0], 'Warszawa');
  await phone.page.keyboard.press('Enter');
}

async function payInFrame(turn: Turn): Promise<void> {
  const { phone, rng } = turn;
  await typeCard(phone.page.frameLocator('#p24-card-form iframe'), pick(rng, ANSWERS['Numer karty'] as string[]));
  await tap({ ...turn, screen: await phone.wait(1) }, /^(Zapłać|Zapisz kartę i zapłać)$/);
}

/** Says yes or no on a bank's page, or closes it. */
export const AT_THE_BANK: Move = {
  name: 'answer a window',
  weight: () => 1,
  async make({ phone, ledger, screen, rng }) {
    const bank = phone.window!;
    await bank.waitForURL(/^(?!about:)/, { timeout: 5000 }).catch(() => undefined);
    const [yes, no] = bank.url().includes('/bank_mobile/') ? await bank.getByRole('button').all() : [];
    const answer = pick(rng, [yes, yes, yes, yes, no, undefined]);
    if (answer) {
      const name = await answer.innerText();
      phone.touched.push(`"${name}"`);
      ledger.noteTap(name, screen);
      // The application closes the window as soon as it gets to its last page.
      await Promise.allSettled([bank.waitForURL(/\/payment\//), answer.dispatchEvent('click')]);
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
    weight: (turn) => (find(turn.screen, isBlank).length > 0 && !sees(turn, 'loginForm') ? 400 : 0),
    make: fillIn,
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
    weight: (turn) => (find(turn.screen, 'pointSearch').length > 0 && !sees(turn, 'point') ? 25 : 0),
    make: searchPoints,
  },
  tapping('choose a point', 'point', 40),

  tapping('choose a payment', liking(/^(BLIK|Karta płatnicza|Szybki przelew)/, 'missingPayment'), 250),
  tapping('choose a payment', 'missingPayment', 80),
  tapping('choose a payment', 'payment', 6),

  tapping('order', /^(Kupuję i płacę|Zamów i zapłać)/, 100),
  tapping('pay', PAYS, (turn) => (sees(turn, 'next', 'cardFrame') ? 0 : 120)),
  { name: 'pay', weight: (turn) => (sees(turn, 'cardFrame') ? 80 : 0), make: payInFrame },
  tapping('change the payment', /^Zmień sposób płatności/, 15),
  tapping('leave the order', /^Wróć do sklepu/, ({ screen }) => (find(screen, PAYS).length > 0 ? 8 : 60)),
];
