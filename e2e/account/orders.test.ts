import { pressBack, write } from '../finger';
import { frontButton } from '../locators';
import { expect, test } from '../test';
import { seeHeading, tapButton } from './customerSteps';
import { searchOrders, seeOrders, STALA } from './orderSteps';

test(
  'an order opened by a link is cancelled, once the platform agrees, and the list knows it',
  { tag: '@iphone' },
  async ({ page, shop, sandbox }) => {
    await shop.start({ customer: STALA });
    const { data } = await shop.api('GET /api/customers/orders/search?filter={"orders_status_groups":[2]}');
    const { number } = data.elements.find(
      ({ _embedded: { cancellation_possibility } }: { _embedded: { cancellation_possibility: boolean } }) =>
        cancellation_possibility,
    );
    await shop.open(`/profile/order/${number}`);
    await seeHeading(page, 'Podsumowanie');

    await sandbox.fault({ kind: 'status', status: 409, path: '/api/orders/*/cancel', times: 1 });
    for (const answer of ['Nie udało się anulować', 'Przyjęliśmy prośbę']) {
      await tapButton(page, 'Anuluj zamówienie');
      await page.getByText('Dlaczego rezygnujesz?').waitFor();
      await page.getByRole('radio', { name: 'Znalazłem taniej' }).tap();
      await tapButton(page, 'Tak, anuluj zamówienie');
      await page.getByText(answer).waitFor();
    }
    await expect(page.getByText('Anulujemy zamówienie')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Anuluj zamówienie' })).toBeHidden();

    await shop.goHome();
    await seeOrders(page);
    await expect(page.locator('.order-item', { hasText: number })).toContainText('Anulujemy zamówienie');
  },
);

test('all orders come on a poor network, each once, and are found again', async ({ page, shop, sandbox }) => {
  await shop.start({ customer: STALA });
  await sandbox.fault({ kind: 'slow', seconds: 0.4, path: '/api/customers/orders/*' });
  await seeOrders(page);
  const orders = page.locator('.order-item');
  await expect(async () => {
    await orders.last().scrollIntoViewIfNeeded();
    await expect(orders).toHaveCount(25, { timeout: 300 });
  }).toPass();
  expect(new Set(await orders.locator('.number').allTextContents()).size).toBe(25);

  await searchOrders(page, 'czajnik', 4);
  await expect(orders).toHaveCount(4);
  await tapButton(page, /^Zrealizowane/);
  await expect(orders).toHaveCount(2);
  await tapButton(page, 'Sortowanie');
  const latest = await orders.locator('.number').allTextContents();
  await page.getByText('Najstarsze').tap();
  await expect(orders.locator('.number')).toHaveText(latest.reverse());
  await searchOrders(page, 'wieloryb');
  await tapButton(page, 'Pokaż wszystkie zamówienia');
  await expect(orders).toHaveCount(10);
});

test('the next page of orders comes below the last one, and takes nobody past it', async ({ page, shop, sandbox }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await shop.start({ customer: STALA });
  await sandbox.fault({ kind: 'slow', seconds: 1.5, path: '/api/customers/orders/*' });
  await seeOrders(page);
  await shop.settle();
  const orders = page.locator('.order-item');
  // As the focus of a keyboard or a screen reader does.
  await orders.last().scrollIntoViewIfNeeded();
  await expect(orders).toHaveCount(20);
  await shop.settle();
  await expect(page.locator('.intersection-loader')).not.toBeInViewport();
});

test('orders from before say so until they are renewed', async ({ page, shop, sandbox, expectedErrors }) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: STALA });
  await seeOrders(page);
  await shop.goHome();
  await sandbox.fault({ kind: 'status', path: '/api/customers/orders/search*', times: 1 });
  await seeOrders(page);
  const note = page.getByText('Nie udało się odświeżyć danych');
  await note.waitFor();
  await expect(page.locator('.order-item')).toHaveCount(10);
  await tapButton(page, 'Spróbuj ponownie');
  await expect(note).toBeHidden();
});

test('a link to a missing order leads to the list, also for who was elsewhere when that turned out', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ customer: STALA });
  await sandbox.fault({ kind: 'slow', seconds: 1, path: '/api/orders/customer/*', times: 1 });
  const answer = page.waitForResponse(/\/orders\/customer\//);
  await shop.open('/profile/order/123');
  await page.getByRole('tab', { name: 'Koszyk' }).tap();
  await answer;
  await shop.settle();
  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await page.getByText('Nie znaleźliśmy tego zamówienia').waitFor();
});

test("whoever loses the session finds none of an order's sheets above the login", async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/40[01]|Sesja wygasła/);
  await shop.start({ customer: STALA });
  await page.getByRole('button', { name: 'Zamówienia', exact: true }).tap();
  await page
    .getByRole('button', { name: /: opcje$/ })
    .first()
    .tap();
  await frontButton(page, 'Kup ponownie').tap();
  await frontButton(page, 'Dodaj i idź do koszyka').waitFor();
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await frontButton(page, 'Dodaj i idź do koszyka').tap();
  await expect(page.getByText('Twoje logowanie wygasło')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText('Zaloguj się, aby zobaczyć zamówienia')).toBeVisible();
});

test("an order's own invoice is saved, after another order was opened above it", async ({ page, phone, shop }) => {
  await shop.start({ customer: STALA });
  const find = async (phrase: string) => {
    const { data } = await shop.api(`GET /api/customers/orders/search?filter={"phrase":"${phrase}"}`);
    return data.elements.find(({ invoice_hashes }: { invoice_hashes: string[] }) => invoice_hashes?.length);
  };
  const [washer, other] = [await find('Pralka'), await find('Smartfon')];
  await shop.open(`/profile/order/${washer.number}`);
  await seeHeading(page, 'Podsumowanie');
  await frontButton(page, 'Śledź zamówienie').tap();
  await write(page.getByLabel('Numer zamówienia'), '123');
  await expect(frontButton(page, 'Sprawdź status')).toBeDisabled();
  await write(page.getByLabel('Numer zamówienia'), other.number);
  await frontButton(page, 'Sprawdź status').tap();
  await seeHeading(page, `Zamówienie nr ${other.number}`);
  await frontButton(page, 'Szczegóły').tap();
  await expect(page.getByText(other.number, { exact: true }).last()).toBeVisible();

  for (const name of ['Sprawdź status', 'Pobierz fakturę']) {
    await shop.settle();
    await pressBack(page);
    await frontButton(page, name).waitFor();
  }
  await shop.settle();
  await frontButton(page, 'Pobierz fakturę').tap();
  await expect.poll(() => phone.files.shown).toEqual([expect.stringContaining(String(washer.id))]);
});
