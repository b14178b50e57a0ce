import { GIFT_CARD_PIN, GiftCardNumber } from '../../sandbox/seed/giftCards';
import { pressBack, write } from '../finger';
import { expect, test } from '../test';
import { seeHeading, tapButton } from './customerSteps';
import { copyCaptcha } from './formSteps';
import { fillInCard, fillInNewPin, giftCards, sendCode } from './giftCardSteps';

const NEW_PIN = '4321';

test('a registered gift card gets a new PIN by the mailed code, and its balance is told for that one alone', async ({
  page,
  phone,
  shop,
}) => {
  await shop.start({ customer: giftCards.customer });
  await shop.open(giftCards.link);
  const used = page.locator('.gift-card-item', { hasText: /0000 0050/ });
  await expect(used.locator('.balance')).toHaveText('50,00 zł');
  await tapButton(page, 'Dodaj kartę');
  await fillInCard(page, GiftCardNumber.LOOSE_200);
  const form = page.locator('.gift-card-check-form');
  await write(form.getByLabel('Przepisz kod z obrazka'), 'nie');
  await tapButton(page, 'Dodaj kartę');
  await form.getByText('Kod z obrazka się nie zgadza').waitFor();
  await shop.settle();
  await copyCaptcha(page, form);
  await tapButton(page, 'Dodaj kartę');
  await page.getByText('Karta jest na Twoim koncie').waitFor();
  await expect(form).toHaveCount(0);

  await seeHeading(page, /0000 0200$/);
  await page.getByRole('button', { name: 'Otwórz menu karty' }).last().tap();
  await tapButton(page, 'Pobierz PDF');
  await expect.poll(() => phone.files.shown).toEqual([expect.stringMatching(/\/karta-0200\.pdf$/)]);
  await tapButton(page, 'Zmień PIN');
  await fillInNewPin(page, NEW_PIN, NEW_PIN, '9999');
  await page.getByText('Ten PIN jest nieprawidłowy').waitFor();
  await write(page.getByLabel('Obecny PIN'), GIFT_CARD_PIN);
  await tapButton(page, 'Dalej');
  await page.getByLabel('Kod z e-maila').waitFor();
  const [mail] = (await shop.api('GET /_sandbox/mails')).data;
  await write(page.getByLabel('Kod z e-maila'), mail.code);
  await sendCode(page);
  await page.getByText('PIN zmieniony').waitFor();

  await shop.settle();
  await pressBack(page);
  await shop.settle();
  await tapButton(page, 'Sprawdź saldo');
  await fillInCard(page, GiftCardNumber.LOOSE_200);
  await tapButton(page, 'Sprawdź saldo');
  await form.getByText('Numer karty lub PIN jest nieprawidłowy').waitFor();
  await shop.settle();
  await expect(form.getByLabel('Przepisz kod z obrazka')).toHaveValue('');
  await fillInCard(page, GiftCardNumber.LOOSE_200, NEW_PIN);
  await tapButton(page, 'Sprawdź saldo');
  await expect(page.getByRole('dialog').last()).toContainText('200,00 zł');
});
