/*
 * Offers the moves that fill and change a cart, log in and lead back to earlier orders. Each move
 * pairs a weight, fixed or worked out from the turn's basket and screen, with an action on the
 * phone. The weights steer the walk: ways to goods are heavy while the cart is empty and light
 * once there is something to buy, and a weight of 0 marks a move that the present screen has no
 * place for.
 */
import { chance, pick } from '../../sandbox/rng';
import { GIFTED, LAST_KETTLE, SELLERS_GRILL, SPEAKER, WITH_CODE } from '../buying/cartSteps';
import { TELEVISIONS, WASHING_MACHINES } from '../shopping/catalogueSteps';
import { KETTLE, PHONE, SET, WASHER } from '../buying/extrasSteps';
import { passwordOf } from './answers';
import { find, sees, tap, tapping, type Move, type Turn } from './Move';
import type { Control } from './screen';

/** The last two have bought here before. */
export const CUSTOMERS = [
  'anna@example.test',
  'firma@example.test',
  'plus@example.test',
  'spolka@example.test',
  'stala@example.test',
];
/**
 * These serve as keys into the world's products, so each must exist there, or opening one throws.
 */
const RARE_PRODUCTS = [SPEAKER, SELLERS_GRILL, WITH_CODE, LAST_KETTLE, KETTLE, PHONE, SET, WASHER, GIFTED.oneOfThree];

/**
 * An absent basket counts as empty. Adding weighs 120 / (1 + 2n) and removing 4n²: 24 against 16
 * at two lines, but about 17 against 36 at three, which keeps carts small.
 */
const linesOf = ({ ledger }: Turn) => ledger.basket?.lines.length ?? 0;
const isAdding = ({ sights, name }: Control) => sights.includes('add') && name.endsWith('Do koszyka');
const isBuying = (turn: Turn) => turn.screen.isDialog || sees(turn, 'next', 'loginForm', 'confirmation');
/** The weight of a way to goods: heavy while there is nothing to buy and nothing else to do. */
const forGoods = (weight: number) => (turn: Turn) =>
  linesOf(turn) > 0 || isBuying(turn) || find(turn.screen, isAdding).length > 0 ? weight / 30 : weight;

function someProduct({ ledger, rng }: Turn): string {
  const { products } = ledger.sandbox.world;
  const plain = Object.values(products).filter(({ traits }) => !traits);
  // Half of the picks go to the short list, which would rarely come up among all the plain
  // products.
  return (chance(rng, 0.5) ? products[pick(rng, RARE_PRODUCTS)] : pick(rng, plain)).link;
}

export async function logIn(turn: Turn): Promise<void> {
  const { screen, phone, ledger, rng } = turn;
  // The fields are told apart only by their order on the page, so the e-mail must come before the
  // password.
  const [email, password] = find(screen, ({ kind, name }) => kind === 'field' && /^(E-mail|Hasło)/.test(name));
  const customer = pick(rng, ledger.regulars);
  await phone.type(email, customer);
  // About one attempt in ten uses a wrong password, so that a refused login is met too.
  await phone.type(password, chance(rng, 0.9) ? passwordOf(ledger, customer) : 'Pomylka1');
  await tap(turn, /^Zaloguj się$/);
}

/** Filling and changing the cart. */
export const SHOPPING_MOVES: Move[] = [
  { name: 'open a product', weight: forGoods(40), make: (turn) => turn.phone.open(someProduct(turn)) },
  {
    name: 'open a listing',
    weight: forGoods(5),
    make: ({ phone, rng }) => phone.open(pick(rng, [TELEVISIONS, WASHING_MACHINES])),
  },
  tapping('open an offer', 'offer', 40),
  tapping('add', isAdding, (turn) => 120 / (1 + 2 * linesOf(turn))),
  tapping('go to the cart', /^Koszyk/, (turn) => (linesOf(turn) > 0 && !isBuying(turn) ? 40 : 0)),
  tapping('change a quantity', /^(Zwiększ|Zmniejsz) liczbę sztuk/, 12),
  {
    name: 'type a quantity',
    // The weight looks for the same fields as the action, so there is one to pick whenever it
    // isn't 0.
    weight: (turn) => (find(turn.screen, 'quantity').length > 0 ? 4 : 0),
    make: ({ screen, phone, rng }) => phone.type(pick(rng, find(screen, 'quantity')), pick(rng, ['1', '2', '3', '99'])),
  },
  tapping('remove a line', /^Usuń z koszyka/, (turn) =>
    /zabrakło|niedostępny/i.test(turn.screen.text) ? 150 : 4 * linesOf(turn) ** 2,
  ),
  tapping('empty the cart', /^Usuń wszystkie produkty/, 1),
  tapping('ask for a code', /^Wpisz kod rabatowy/, 4),
  tapping('log out', /^Wyloguj się/, 70),
];

export const ACCOUNT_MOVES: Move[] = [
  tapping('go to the account', /^Moje konto/, (turn) => (linesOf(turn) > 0 || isBuying(turn) ? 2 : 20)),
  {
    name: 'log in',
    // logIn taps this very button, so the form alone isn't enough.
    weight: (turn) => (sees(turn, 'loginForm') && find(turn.screen, /^Zaloguj się$/)[0] ? 40 : 0),
    make: logIn,
  },
  tapping('go to the orders', /^Moje zamówienia$/, (turn) => (linesOf(turn) > 0 || isBuying(turn) ? 2 : 60)),
  tapping("open an order's menu", /^Zamówienie nr \d+: opcje$/, (turn) => (linesOf(turn) > 0 ? 1 : 10)),
  tapping('buy again', /^(Kup ponownie|Dodaj i idź do koszyka)$/, 60),
];
