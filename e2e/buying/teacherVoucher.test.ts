/*
 * Drives orders in which a voucher covers part of the price and BLIK the rest. The path is the
 * same each time: the voucher's code is typed, a code from an SMS confirms it, and then the BLIK
 * field appears. The tests differ in what disturbs this path: a wrong code and a restart, lost
 * answers, an order placed elsewhere, an absence in the middle of the redemption. A fault or route
 * has to be set before the tap that it is meant for.
 */
import type { Page } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { TEACHER_VOUCHER } from '../../sandbox/model/payment/teacherVouchers';
import { placeOrder, takeTeachersCart } from '../../sandbox/orderSteps';
import { comeBackAfter } from '../absence';
import { openOrders } from '../account/orderSteps';
import { write } from '../finger';
import { dialog, frontButton, heading } from '../locators';
import { expect, test } from '../test';
import { buy, openSummary, placed, summary, teacherReadyToOrder, tiles } from './orderSteps';

const { code, sms_code } = TEACHER_VOUCHER;

const voucherField = (page: Page) => page.getByRole('textbox', { name: 'Kod bonu' });

test('a teacher redeems the voucher, after a wrong code and a restart, and pays the rest by BLIK', async ({
  page,
  shop,
}) => {
  await shop.start(teacherReadyToOrder(PaymentId.BLIK));
  const transactions: string[] = [];
  // Listens from before the purchase, so that the check further down can tell whether a
  // transaction was begun too early.
  page.on('request', (request) => request.url().includes('/transaction/') && transactions.push(request.url()));
  await buy(page);
  await expect(tiles(page)).toContainText('2 500,00 zł');
  // Puts a 9 in place of the last character, so the code is wrong as long as the real one does not
  // end in 9. The lower case matters later: after the restart just the last character is replaced,
  // so the rest of the accepted code is what was typed here.
  await voucherField(page).pressSequentially(code.toLowerCase().replace(/.$/, '9'));
  await frontButton(page, 'Wyślij mi kod SMS-em').tap();
  await expect(tiles(page)).toContainText('Nie przyjęliśmy tego kodu');

  await shop.restart();
  await frontButton(dialog(page, /czeka na kod bonu/), 'Podaj kod bonu').tap();
  await expect(voucherField(page)).toHaveValue(/9$/);
  // The caret goes behind the last character, so that Backspace takes away the wrong 9 and nothing
  // else.
  await voucherField(page).press('End');
  await page.keyboard.press('Backspace');
  await page.keyboard.type(code.slice(-1));
  await frontButton(page, 'Wyślij mi kod SMS-em').tap();
  // The next line types into whatever has the focus, so the focus has to have arrived in this
  // field first.
  await expect(page.getByLabel('Kod z SMS-a')).toBeFocused();
  await page.keyboard.type('12345678');
  await frontButton(page, 'Zapłać bonem').tap();
  await expect(tiles(page)).toContainText('To nie ten kod');
  await write(page.getByLabel('Kod z SMS-a'), sms_code);
  await frontButton(page, 'Zapłać bonem').tap();

  await write(page.getByLabel('Kod BLIK'), '123456');
  // Six digits in the field must not start a payment by themselves; the tap below does.
  expect(transactions).toEqual([]);
  await frontButton(page, 'Zapłać BLIKIEM').tap();
  await expect(heading(page, 'Dziękujemy za zakupy!')).toBeVisible();
  const [{ orders, payments, charged }] = await placed(page);
  // What is charged leaves the voucher out: a total of 3000 with a voucher of 2500 would have to
  // give 500.
  expect([charged, payments[0].status]).toEqual([orders[0].total - TEACHER_VOUCHER.amount, 'paid']);
});

test('a voucher whose answer is lost is neither called wrong nor asked for again', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  // Both failures are caused by this test: the 503 by the sandbox's faults, the reset by the
  // aborted route.
  expectedErrors.push(/ERR_CONNECTION_RESET|503/);
  await shop.start(teacherReadyToOrder(PaymentId.BLIK));
  await buy(page);
  await write(voucherField(page), code);
  await frontButton(page, 'Wyślij mi kod SMS-em').tap();
  await write(page.getByLabel('Kod z SMS-a'), sms_code);

  const confirmation = { path: '/api/payment/teacher/laptop/voucher/confirm/*', times: 1 };
  // Fails one confirmation with a plain refusal to serve. The SMS code has to stay in its field,
  // because the second tap sends it again without retyping.
  await sandbox.fault({ kind: 'status', status: 503, ...confirmation });
  await frontButton(page, 'Zapłać bonem').tap();
  await expect(tiles(page)).toContainText('Bon nie został jeszcze przyjęty');
  await expect(page.getByLabel('Kod z SMS-a')).toHaveValue(sms_code);

  // The server handles the confirmation, but the page sees a broken connection. The route has no
  // limit, so a repeated confirmation would lose its answer too; the test gets on by asking about
  // the order instead.
  await page.route(`**${confirmation.path}`, async (route) => {
    await route.fetch();
    await route.abort('connectionreset');
  });
  // The first question about the order fails as well, which leaves the page in doubt. The fault is
  // then used up, and asking again succeeds.
  await sandbox.fault({ kind: 'status', status: 503, path: '/api/mp/orders/summary/*', times: 1 });
  await frontButton(page, 'Zapłać bonem').tap();
  await expect(tiles(page)).toContainText('Nie wiemy jeszcze, czy bon został przyjęty');
  await frontButton(page, 'Sprawdź ponownie').tap();
  await expect(page.getByLabel('Kod BLIK')).toBeVisible();
  expect((await placed(page))[0].charged).toBe(0);
});

test('a voucher that was left on another phone is found again by its order', async ({ page, shop }) => {
  await shop.start({
    customer: 'nauczyciel@example.test',
    // The order is placed through the API, so this page has taken no part in it and has to learn
    // of the voucher from the order itself.
    async prepare(api) {
      await takeTeachersCart(api);
      await placeOrder(api, { payment: PaymentId.BLIK });
    },
  });
  await openOrders(page);
  await frontButton(page, 'Opłać zamówienie').tap();
  await write(voucherField(page), code);
  await frontButton(page, 'Wyślij mi kod SMS-em').tap();
  await write(page.getByLabel('Kod z SMS-a'), sms_code);
  await frontButton(page, 'Zapłać bonem').tap();
  await expect(page.getByLabel('Kod BLIK')).toBeVisible();
});

test('the BLIK code from the summary is not sent to whoever comes back while the voucher is being redeemed', async ({
  page,
  shop,
  sandbox,
}) => {
  const voucher = '/api/carts/payment-codes/voucherForTeacher';
  await shop.start(teacherReadyToOrder(PaymentId.BLIK));
  // Without the voucher the summary is opened with a BLIK field in it. Putting the voucher back
  // after the code is typed changes the cart behind the page, so the first attempt to buy is
  // turned down and the second goes through.
  await shop.api(`DELETE ${voucher}`);
  await openSummary(page);
  await write(page.getByLabel('Kod BLIK'), '123456');
  await shop.api(`POST ${voucher}`);
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(summary(page)).toContainText('Koszyk zmienił się w międzyczasie');
  await frontButton(page, 'Kupuję i płacę').tap();
  await write(voucherField(page), code);
  await frontButton(page, 'Wyślij mi kod SMS-em').tap();
  await write(page.getByLabel('Kod z SMS-a'), sms_code);
  // Holds the answer back while the customer is away for a minute, and looks at the field before
  // letting the page have it. The pattern accepts an empty field or a mask, but no digit.
  await page.route('**/api/payment/teacher/laptop/voucher/confirm/*', async (route) => {
    const response = await route.fetch();
    await comeBackAfter('1m', { page, sandbox });
    await expect(page.getByLabel('Kod BLIK')).toHaveValue(/^\D*$/);
    await route.fulfill({ response });
  });
  await frontButton(page, 'Zapłać bonem').tap();
  await expect(page.getByText('Bon przyjęty')).toBeVisible();
  await expect(page.getByLabel('Kod BLIK')).toHaveValue(/^\D*$/);
  expect((await placed(page))[0].charged).toBe(0);
});
