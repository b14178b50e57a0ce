/*
 * Pays orders by means that lie outside the shop's page: a wallet's sheet, a bank's page, or a
 * decision made in an application. The tests make a payment fail, lose its answer or end out of
 * the page's sight, and then see it through. Success is checked both on the tile and in the
 * sandbox's figures, since a second charge would not have to show on the screen.
 */
import type { Page, Route } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { frontButton } from '../locators';
import { atBank, buy, placed, readyToOrder, takePhone, tiles, typeCard, walletSheet } from './orderSteps';
import { expect, test } from '../test';

// Paying with what only a phone has: its wallet, and its bank's application.

async function expectPaidOnce(page: Page) {
  // Waiting for the tile first keeps the figures from being read while the payment is still under
  // way.
  await expect(tiles(page)).toContainText('Zapłacono');
  const [{ charged, payments }] = await placed(page);
  // A payment of 100 that went through twice would give 200 here and fail. This looks at the first
  // payment alone; an order with two needs their sum, as in the last test.
  expect(charged).toBe(payments[0].amount);
}

test('Apple Pay pays after a card without funds, also when the answer is lost', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/504/);
  await shop.start(readyToOrder({ payment: PaymentId.APPLE_PAY }));
  await takePhone(page, 'ios');
  await buy(page);
  await frontButton(page, 'Zapłać z Apple Pay').tap();
  await frontButton(walletSheet(page), 'Zapłać kartą bez środków').tap();
  await expect(tiles(page).getByRole('alert')).toContainText('nie została dokończona');
  const loseAnswer = async (route: Route) => {
    // The payment reaches the server before the page is told 504, so a page that simply paid again
    // would risk charging twice.
    await route.fetch();
    await route.fulfill({ status: 504 });
  };
  // Set after the card without funds has been refused, so that attempt does not use up the single
  // lost answer. Later requests to this path are answered as usual.
  await page.route('**/payments/transaction/**', loseAnswer, { times: 1 });
  await frontButton(page, 'Zapłać z Apple Pay').tap();
  await frontButton(walletSheet(page), 'Potwierdź').tap();
  await expectPaidOnce(page);
});

test('Google Pay takes over a payment that the bank refused', async ({ page, shop, expectedErrors }) => {
  expectedErrors.push(/Error requesting payment for Google Pay/);
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  await takePhone(page, 'android');
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
  await frontButton(page, 'Zmień sposób płatności').tap();
  await page.getByRole('radio', { name: 'Google Pay' }).tap();
  await frontButton(page, 'Przejdź do płatności').tap();
  await frontButton(page, 'Zapłać z Google Pay').tap();
  // Closing the sheet leaves the order unpaid but open: the page offers to finish the payment, and
  // the sheet can be called up again.
  await frontButton(walletSheet(page), 'Anuluj').tap();
  await frontButton(page, 'Dokończ płatność').tap();
  await frontButton(page, 'Zapłać z Google Pay').tap();
  await frontButton(walletSheet(page), 'Potwierdź').tap();
  await expectPaidOnce(page);
});

test("a card confirmed in the bank's application shows as paid when the customer is back", async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.CARD_P24, isMixed: true }));
  await takePhone(page, 'android');
  await buy(page);
  await typeCard(page.frameLocator('#p24-card-form iframe'), '5555 5555 5555 4444');
  // The wait begins together with the tap, because an answer that came before the wait would be
  // missed.
  const [verification] = await Promise.all([page.waitForResponse(/verify\.js/), frontButton(page, 'Zapłać').tap()]);
  await page.getByText('Twój bank prosi o potwierdzenie').waitFor();

  // The token is the last part of the path, so a path that ends in /abc gives abc. Taking the
  // pathname leaves out a query.
  const token = new URL(verification.url()).pathname.split('/').at(-1);
  await page.request.post(`/_sandbox/bank_mobile/${token}`, { data: { decision: 'pay' } });
  // The page has not really been hidden, so the browser sends no such event by itself. This one
  // stands for the customer's return.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expectPaidOnce(page);
});

test("who is back from the bank's application before its page ends can pay the other order at once", async ({
  page,
  phone,
  shop,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.PAYPO, forSellers: PaymentId.FAST_TRANSFER, isMixed: true }));
  await buy(page);
  const opener = frontButton(tiles(page).first(), 'Zapłać');
  const [bank] = await Promise.all([page.context().waitForEvent('page'), opener.tap()]);
  // A new tab may not have its final address yet. Once the button is there, the address can be
  // read below.
  await frontButton(bank, 'Zapłać').waitFor();
  await phone.leave();
  // The decision is made without touching the bank's tab, which stays open while the shop already
  // learns of the payment.
  await page.request.post(new URL(bank.url()).pathname, { data: { decision: 'pay' } });
  await phone.comeBack();
  await expect(tiles(page).first()).toContainText('Zapłacono');

  // The late click ends the bank's tab. It is dispatched directly, without the checks that a tap
  // makes of whether the button can be touched, and the wait for the closing starts alongside it.
  await Promise.all([bank.waitForEvent('close'), frontButton(bank, 'Zapłać').dispatchEvent('click')]);
  await atBank(page, frontButton(tiles(page).last(), 'Zapłać'), 'Potwierdź zakup');
  await expect(tiles(page).filter({ hasText: 'Zapłacono' })).toHaveCount(2);
  const [{ payments, charged }] = await placed(page);
  // Payments of 300 and 200 have to give 500; the late click must not have charged the first one
  // again.
  expect(charged).toBe(payments[0].amount + payments[1].amount);
});
