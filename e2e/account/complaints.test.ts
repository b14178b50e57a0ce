import type { Page } from '@playwright/test';
import { pastPurchases } from '../../sandbox/seed/past';
import { cartPage, showCart } from '../buying/cartSteps';
import { seeDrawer } from '../buying/checkoutSteps';
import { pressBack, write } from '../finger';
import { exactButton, frontButton, tab } from '../locators';
import { expect, test } from '../test';
import { beginComplaint, LANDING, openComplaint, openComplaints, openGuestForm } from './complaintSteps';
import { logIn, seeHeading, tapButton } from './customerSteps';
import { STALA } from './orderSteps';

/** The account has come to the front, with nothing above the wizard. */
async function seeWizard(page: Page): Promise<void> {
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.locator('#tab-account')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Reklamacje' })).toBeHidden();
}

const guestOrder = (page: Page): Promise<{ number: string; email: string }> =>
  page.evaluate(async () => (await fetch('/_sandbox/guest-order')).json());

test('a guest comes from the cart, mends the e-mail address, and has the first step in front', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/404/, /ORDER_NOT_FOUND/);
  await shop.start({ cart: [9018] });
  const { number, email } = await guestOrder(page);
  await showCart(page, { shop });
  await cartPage(page)
    .getByRole('button', { name: /Quendrix/ })
    .first()
    .tap();
  await exactButton(await seeDrawer(page, 'O sprzedawcy'), 'Reklamacje').tap();
  await openGuestForm(page);
  await beginComplaint(page, number, { 'E-mail z zamówienia': `x${email}` });
  const refusal = page.getByText('Nie możemy znaleźć tego zamówienia');
  await expect(refusal).toBeVisible();
  await write(page.getByRole('textbox', { name: 'E-mail z zamówienia' }), email);
  await expect(refusal).toBeHidden();
  await tapButton(page, 'Dalej');
  await seeWizard(page);
});

test('a search finds the washers, a refusal shows beside its order, and a receipt is complained about', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: STALA });
  await openComplaints(page);
  const orders = page.locator('.order-item');
  await expect(orders).toHaveCount(10);
  await tapButton(page, 'Pokaż więcej');
  await expect(orders).toHaveCount(pastPurchases().length);
  const search = page.getByLabel('Szukaj zamówienia lub produktu');
  await write(search, 'Pralka');
  await page.keyboard.press('Enter');
  await expect(orders).toHaveCount(2);
  await expect(page.getByRole('status').filter({ hasText: 'Znaleźliśmy 2 zamówienia' })).toBeAttached();
  await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/order-email', times: 2 });
  await orders.nth(1).getByRole('button', { name: 'Zgłoś reklamację' }).tap();
  await expect(orders.nth(1).getByRole('alert')).toBeVisible();
  await expect(orders.getByRole('alert')).toHaveCount(1);
  await tapButton(page, 'Wyczyść');
  await expect(orders).toHaveCount(10);
  await write(search, 'żyrafa');
  await page.keyboard.press('Enter');
  const refusal = page.getByRole('status').filter({ hasText: 'Nie ma takiego zamówienia' });
  await expect(refusal).toBeAttached();

  await tab(page, 'W sklepie').tap();
  await expect(refusal).toHaveCount(0);
  await tapButton(page, 'Szczegóły zakupu');
  await seeHeading(page, 'Paragon');
  await frontButton(page, 'Zgłoś reklamację').tap();
  await seeWizard(page);
});

test('a complaint that fails to load shows nothing of the one before, then is withdrawn', async ({
  page,
  phone,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: STALA });
  // About a delivery, of which nothing is repaired.
  await openComplaint(page, 4);
  await expect(page.getByText('80000007').filter({ visible: true }).first()).toBeVisible();
  await expect(page.getByText('Sposób naprawy')).toHaveCount(0);
  await pressBack(page);
  await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/details/*', times: 1 });
  await page.locator('.complaint-item').nth(1).getByRole('button').tap();
  await seeHeading(page, 'Nie udało się wczytać reklamacji');
  await expect(page.getByText('Numer reklamacji')).toBeHidden();
  await tapButton(page, 'Spróbuj ponownie');
  await expect(page.getByText('80000010').last()).toBeVisible();

  await tapButton(page, 'Wycofaj reklamację');
  // An iPhone leaves the keyboard open while the button is tapped.
  await phone.keyboard.open(page.viewportSize()!.height - 344);
  await write(page.getByLabel('Powód'), 'Pralka już działa');
  await sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/refund-complaint/finish', times: 1 });
  await tapButton(page, 'Wycofaj reklamację');
  await expect(page.getByRole('alert').filter({ hasText: 'Nie udało się wycofać' })).toBeInViewport();
  await phone.keyboard.close();
  await tapButton(page, 'Wycofaj reklamację');
  // The status that the complaint has now, and a message that soon goes.
  await expect(page.getByText('Reklamacja wycofana').first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Wycofaj reklamację' })).toHaveCount(0);
});

test('a guest sees how a complaint stands, opens it with its e-mail address, and logs in for another', async ({
  page,
  shop,
}) => {
  await shop.start();
  await shop.visit(STALA).then((api) => api('GET /api/customers/summaries'));
  await shop.open(LANDING);
  await tab(page, 'Sprawdź').tap();
  await tapButton(page, 'Sprawdź status');
  await write(page.getByLabel('Numer reklamacji'), '80000010');
  await tapButton(page, 'Sprawdź');
  await expect(page.getByText('Sprawdzamy reklamację')).toBeVisible();
  await tapButton(page, 'Zamknij');

  await tapButton(page, 'Zobacz szczegóły');
  await write(page.getByLabel('Numer reklamacji'), '80000010');
  await write(page.getByRole('dialog').getByLabel('E-mail'), STALA);
  await tapButton(page, 'Zobacz szczegóły');
  await seeHeading(page, 'Historia');
  await expect(page.getByRole('dialog')).toBeHidden();

  await shop.open(LANDING);
  await tapButton(page, 'Zgłoś reklamację');
  await tapButton(page, 'Zaloguj się i zgłoś');
  await logIn(page, STALA);
  await expect(page.locator('.order-item').first()).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
});
