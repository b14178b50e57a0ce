/*
 * Stops on the page of a customer's gift cards: the list, a card's menu with barcode, history and
 * PIN change, adding a card and checking a balance. The imported object, renamed because the
 * exported list has the same name, is spread into the stops to supply their common fields.
 * Whatever follows the spread wins, as the customer does in 'none'.
 */
import { GiftCardNumber } from '../../../sandbox/seed/giftCards';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { fillInCard, fillInNewPin, giftCards as atCards, openCardMenu, sendCode } from '../../account/giftCardSteps';
import type { Stop } from '../Stop';

export const giftCards: Stop[] = [
  { name: 'list', ...atCards, go: (page) => seeHeading(page, 'Twoje karty') },
  { name: 'menu', ...atCards, go: (page) => openCardMenu(page) },
  {
    name: 'barcode',
    ...atCards,
    async go(page) {
      await openCardMenu(page, 'Pokaż kod kreskowy');
      await page.getByAltText(/^Kod kreskowy karty/).waitFor();
    },
  },
  {
    name: 'history',
    ...atCards,
    async go(page) {
      // The cards must be there before the last menu button is looked for, since last() takes
      // whichever is last at the time of the tap.
      await seeHeading(page, 'Twoje karty');
      await page.getByRole('button', { name: 'Otwórz menu karty' }).last().tap();
      await tapButton(page, 'Pokaż historię');
      await seeHeading(page, 'Historia karty (2)');
    },
  },
  {
    name: 'new-pin',
    ...atCards,
    async go(page) {
      await openCardMenu(page, 'Zmień PIN');
      // The repeated PIN differs in its final digit, which brings up the message; the next stop
      // leaves the repetition out and gets as far as the code.
      await fillInNewPin(page, '4321', '4322');
      await page.getByText('Numery PIN różnią się').waitFor();
    },
  },
  {
    name: 'new-pin-code',
    ...atCards,
    async go(page) {
      await openCardMenu(page, 'Zmień PIN');
      await fillInNewPin(page, '4321');
      await sendCode(page);
      // The code is never entered, so the card keeps its PIN.
      await page.getByText('Wpisz kod', { exact: true }).waitFor();
    },
  },
  {
    name: 'registration',
    ...atCards,
    async go(page) {
      // The same label is tapped twice: first to open the form, then to send it. The card is
      // already on this customer's account, hence the refusal.
      await tapButton(page, 'Dodaj kartę');
      await fillInCard(page, GiftCardNumber.ANNA_100);
      await tapButton(page, 'Dodaj kartę');
      await page.getByText('Ta karta jest już na Twoim koncie').waitFor();
    },
  },
  {
    name: 'balance',
    ...atCards,
    async go(page) {
      await tapButton(page, 'Sprawdź saldo');
      // The last argument overrides the PIN with a wrong one; 'balance-known' uses the same card
      // without it and sees the balance.
      await fillInCard(page, GiftCardNumber.LOOSE_200, '9999');
      await tapButton(page, 'Sprawdź saldo');
      await page.getByText('Numer karty lub PIN jest nieprawidłowy').waitFor();
    },
  },
  {
    name: 'balance-known',
    ...atCards,
    async go(page) {
      await tapButton(page, 'Sprawdź saldo');
      await fillInCard(page, GiftCardNumber.LOOSE_200);
      await tapButton(page, 'Sprawdź saldo');
      // Looked for inside the dialog, as the page behind may show the same amount.
      await page.getByRole('dialog').getByText('200,00 zł').waitFor();
    },
  },
  {
    name: 'none',
    ...atCards,
    customer: 'plus@example.test',
    go: (page) => seeHeading(page, 'Nie masz jeszcze kart'),
  },
  {
    name: 'failed',
    ...atCards,
    expectedErrors: [/500.*giftcards/],
    // In place before the page asks for the cards, so the list itself fails.
    prepare: (api) => api('POST /_sandbox/faults', { kind: 'status', path: '/api/giftcards/*' }),
    go: (page) => seeHeading(page, 'Nie udało się wczytać kart'),
  },
];
