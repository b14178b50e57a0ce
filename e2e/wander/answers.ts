/*
 * Finds the text that a customer would type into an empty form field. A table maps the beginnings
 * of labels to a text, a list of texts or a function of the turn, and answerFor takes the first
 * label that fits and picks one text from it. The functions read the ledger and the sandbox's
 * world, so passwords, order numbers and captchas follow the customer's present state.
 */
import { pick } from '../../sandbox/rng';
import { hasPassword } from '../../sandbox/model/customers/customers';
import { KNOWN_PASSWORD } from '../../sandbox/seed/customers';
import { GIFT_CARD_PIN, GiftCardNumber } from '../../sandbox/seed/giftCards';
import { ACCOUNT_NUMBER } from '../account/returnSteps';
import { OLA } from '../buying/checkoutSteps';
import type { Ledger } from './Ledger';
import type { Turn } from './Move';
import type { Control } from './screen';

type Answer = string | string[] | ((turn: Turn) => string | string[] | undefined);

/**
 * A customer's password has to be one of these two: passwordOf finds it by trying them in turn,
 * and a new password is the one not in use now.
 */
const PASSWORDS = [KNOWN_PASSWORD, 'NoweHaslo1'];
/**
 * The first number stands twice, so it comes up in two picks of four.
 */
export const CARD_NUMBERS = ['4111111111111111', '4111111111111111', '5555555555554444', '4000000000000002'];

/** The one that the customer has now. */
export function passwordOf({ sandbox: { world } }: Ledger, email: string): string {
  const customer = Object.values(world.customers).find((one) => one.email === email)!;
  return PASSWORDS.find((password) => hasPassword(customer, password))!;
}

/**
 * Undefined for a guest, whose field for the present password is then left empty.
 */
const currentPassword = ({ ledger }: Turn) => ledger.customer?.email && passwordOf(ledger, ledger.customer.email);
/** Guests live at number 8; a customer's address tells whose it is. */
const house = ({ ledger }: Turn) => String(ledger.customer?.id ?? 8);
const orderNumber = ({ ledger: { customer, sandbox } }: Turn) =>
  Object.values(sandbox.world.orders).flatMap((order) => (order.customer === customer?.id ? order.number : []));

/** By the beginnings of the labels; what stands several times is typed more often. */
const ANSWERS: Record<string, Answer> = {
  'E-mail z zamówienia': ({ ledger }) => ledger.customer?.email,
  'Numer zamówienia lub produkt': () => undefined,
  'Numer zamówienia': orderNumber,
  'Numer domu': house,
  'Numer telefonu': OLA.Telefon,
  'Nazwa adresu': 'Działka',
  ...OLA,
  'Nr domu': house,
  'E-mail': 'ola@example.test',
  Miejscowość: 'Warszawa',
  NIP: '1234563218',
  'Nazwa firmy': 'Nowak i Córki',
  'Kod rabatowy': ['WITAJ5', 'LIST7', 'VIP12', 'NIEMA'],
  'Kod BLIK': ['123456', '123456', '123456', '123456', '111111', '333333', '444444', '666666', '777777'],
  // Gift cards have one too.
  'Numer karty': ({ screen }) =>
    screen.controls.some(({ name }) => name.startsWith('PIN'))
      ? [GiftCardNumber.LOOSE_200, GiftCardNumber.LOOSE_5000, GiftCardNumber.EMPTY]
      : CARD_NUMBERS,
  'Data ważności': '1239',
  'Kod CVV': '737',
  PIN: GIFT_CARD_PIN,
  'Nr konta': ACCOUNT_NUMBER,
  'Numer konta': ACCOUNT_NUMBER,
  'Numer seryjny': 'SN-2026-0042',
  'Obecne hasło': currentPassword,
  'Nowe hasło': (turn) => PASSWORDS.find((password) => password !== currentPassword(turn)),
  'Przepisz kod': ({ ledger }) => ledger.session?.captcha,
  Tytuł: 'Po tygodniu',
  'Treść opinii': 'Działa jak trzeba i cicho pracuje.',
  Podpis: 'Ola',
  Opis: ['Od wczoraj nie chce się włączyć.', 'Rysa na obudowie, widać ją z daleka.'],
  Wiadomość: 'Czy ten produkt zmieści się pod blatem?',
  Powód: 'Usterka już się nie powtarza.',
};

/** What the customer would type there, if anything. */
export function answerFor(turn: Turn, { name, kind, isSet }: Control): string | undefined {
  if (kind !== 'field' || isSet) return undefined;
  // The order of the table decides: "Numer zamówienia lub produkt" has to stand before "Numer
  // zamówienia", which would otherwise answer for it too.
  const answer = Object.entries(ANSWERS).find(([label]) => name.startsWith(label))?.[1];
  const choices = typeof answer === 'function' ? answer(turn) : answer;
  // Drawn from a copy, so that asking doesn't move the turn's own generator on. Weighing a move
  // thus leaves later choices alone, and asking twice in a row gives the same text. A single text
  // becomes a list of one.
  return pick({ ...turn.rng }, [choices].flat());
}
