/*
 * Weighs what a played customer may do once an order exists: returns, complaints, papers and the
 * account's settings. A move pairs a pattern or a test for controls with a weight worked out from
 * the turn. Most weights pass through inAccount, which brings them to zero in the cart, at
 * checkout and at login. movesFor then multiplies the list by 0.3 or 1, depending on the seed, so
 * a weight of 40 can count as 12.
 */
import { between } from '../../sandbox/rng';
import { find, sees, tapping, type Move, type Turn } from './Move';
import type { Control } from './screen';

/**
 * A name has to begin with one of these; Kontakt must be the whole name, so longer names that
 * begin with it don't count.
 */
const CORNERS = /^(Paragony i faktury|Kontakt$|Powiadomienia|Centrum pomocy)/;
/** Nothing else leads there. */
const REMOTE_CORNERS = /^(Moje opinie|Moje dane i adresy|Bezpieczeństwo|Karty podarunkowe)$/;
/** What is done in a few taps. */
const ERRANDS: Record<string, RegExp> = {
  'cancel an order': /^Anuluj zamówienie/,
  'follow a parcel': /^(Śledź|Sprawdź status|Historia zamówienia)/,
  'get a document': /^(Dowody zakupu|Pobierz)/,
  'withdraw a complaint': /^Wycofaj reklamację/,
  review: /^(Oceń (produkt|swoje zakupy)|Dodaj opinię|Zapisz ocenę)/,
  'change a password': /^Zmień hasło/,
  'change an address': /^(Zmień (dane|adres)|Dodaj (adres|dane do faktury)|Opcje adresu|Usuń adres)/,
  'see to a gift card': /^(Otwórz menu karty|Zmień PIN)/,
  'add a photo': /^(Wybierz zdjęcie|Dodaj plik)/,
  'say where the service comes': /^Podaj adres/,
};
/** Ways into what takes many steps, and on from them. */
const GOES_BACK = /^(Zwroty$|Zgłoś zwrot|Zwróć produkty|Podaj powód zwrotu|Uzupełnij dane)/;
const COMPLAINS = /^(Reklamacje$|Zacznij nową$|Zgłoś (reklamację|produkt|dostawę|usługę|odbiór|w sklepie))/;
/**
 * The dollar after Zapisz keeps "Zapisz ocenę" out, which belongs to the review errand with its
 * lower weight.
 */
const SENDS = /^(Wyślij|Sprawdź saldo|Dodaj kartę$|Zapisz$)/;
const DETAILS = /^(Szczegóły|Zobacz reklamację|Moje zwroty|swoim koncie|Zgłoszone|Zakończone)/;

/**
 * A control that has been set stops matching, so a date already filled in isn't opened again by
 * this move.
 */
const isEmpty = (sight: Control['sights'][number]) => (control: Control) =>
  control.sights.includes(sight) && !control.isSet;
/**
 * Told by what is absent: a screen with none of these sights counts, even one outside the account.
 */
const isInAccount = (turn: Turn) => !sees(turn, 'cart', 'transport', 'payment', 'summary', 'confirmation', 'loginForm');
const inAccount = (weight: number) => (turn: Turn) => (isInAccount(turn) ? weight : 0);

/** All that becomes of an order once it is placed, and the account around it. */
export const CARE_MOVES: Move[] = [
  tapping('open a corner of the account', CORNERS, inAccount(40)),
  tapping('open a corner of the account', REMOTE_CORNERS, inAccount(150)),
  tapping('send something back', GOES_BACK, inAccount(120)),
  tapping('complain', COMPLAINS, inAccount(100)),
  tapping('send', SENDS, inAccount(90)),
  ...Object.entries(ERRANDS).map(([name, begins]) => tapping(name, begins, inAccount(45))),
  tapping('write to the shop', /^Napisz do nas/, inAccount(8)),
  tapping('look closer', DETAILS, inAccount(15)),
  tapping('ask for another picture', /^Pokaż inny kod/, ({ ledger }) => (ledger.session?.captcha ? 0 : 90)),
  tapping('answer a question', 'unanswered', inAccount(120)),
  tapping('open a choice', 'emptySelect', inAccount(150)),
  tapping('choose from a list', 'listOption', 90),
  tapping('open a calendar', isEmpty('date'), 150),
  tapping('choose a day', 'calendarDay', 90),
  tapping('choose what goes back', isEmpty('goesBack'), (turn) =>
    find(turn.screen, ({ sights, isSet }) => sights.includes('goesBack') && isSet).length > 0 ? 10 : 150,
  ),
  {
    name: 'let days go by',
    weight: inAccount(1),
    make: ({ phone, rng }) => phone.comeBackAfter(between(rng, 1, 3)),
  },
];
