import { expect, test } from '../test';

test('the shop starts', async ({ page }) => {
  await page.goto('/');
  await expect(page.locator('body > #korvo')).not.toBeEmpty();
});

test('a screen whose code cannot be fetched says so, and the next tap opens it', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/dynamically imported module|ERR_FAILED|status of 503|503 for/);
  await page.route('**/assets/MenuItem-*.js*', (route) => route.abort());
  await shop.start();
  await page.getByRole('tab', { name: /^Kategorie/ }).tap();
  const department = page.getByRole('button', { name: /^AGD/ }).last();
  await department.tap();
  await expect(page.getByText('Nie udało się wczytać tej części aplikacji.')).toBeVisible();
  await page.unrouteAll();
  await department.tap();
  await expect(page.getByRole('button', { name: /^Zmywarki/ })).toBeVisible();
});

test('a tab whose first screen cannot be fetched offers to try again', async ({ page, shop, expectedErrors }) => {
  expectedErrors.push(/dynamically imported module|ERR_FAILED/);
  await page.route('**/assets/Categories-*.js*', (route) => route.abort());
  await shop.start();
  await page.getByRole('tab', { name: /^Kategorie/ }).tap();
  const retry = page.getByRole('button', { name: 'Spróbuj ponownie' });
  await expect(retry).toBeVisible();
  await page.unrouteAll();
  await retry.tap();
  await expect(page.getByRole('button', { name: /^AGD/ }).last()).toBeVisible();
});

test('a home page whose sections cannot be fetched offers to try again', async ({ page, shop, expectedErrors }) => {
  expectedErrors.push(/dynamically imported module|ERR_FAILED/);
  await page.route('**/assets/base-*.js*', (route) => route.abort());
  await shop.start();
  const retry = page.getByRole('button', { name: 'Spróbuj ponownie' });
  await expect(retry).toBeVisible();
  await page.unrouteAll();
  await retry.tap();
  await expect(page.getByRole('heading', { name: 'Polecane dla Ciebie' })).toBeVisible();
  await page.getByRole('tab', { name: /^Kategorie/ }).tap();
  await expect(page.getByRole('button', { name: /^AGD/ }).last()).toBeVisible();
});

for (const { role, tapped, shown } of [
  { role: 'tab', tapped: /^Kategorie/, shown: /^AGD/ },
  { role: 'button', tapped: 'Pokaż kartę klienta', shown: 'Zaloguj się' },
] as const) {
  test(`a ${role} that is tapped long before a slow phone has its tabs leads there once it can`, async ({
    page,
    shop,
  }) => {
    let arrive = () => {};
    const arrival = new Promise<void>((resolve) => (arrive = resolve));
    await page.route('**/assets/base-*.js*', async (route) => {
      await arrival;
      await route.continue();
    });
    await page.clock.install();
    await shop.start();
    await page.getByRole(role, { name: tapped }).tap();
    await page.clock.fastForward(11_000);
    arrive();
    await expect(page.getByRole('button', { name: shown }).last()).toBeVisible();
  });
}

test('a link that comes before its code can be fetched says so, and the next opens', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/dynamically imported module|ERR_FAILED/);
  await page.route('**/assets/afterHome-*.js*', (route) => route.abort());
  await shop.start();
  await expect(page.getByRole('heading', { name: 'Polecane dla Ciebie' })).toBeVisible();
  await shop.open('/agd');
  // Several files fail, each message taking the place of the one before.
  await expect(page.getByText('Nie udało się wczytać tej części aplikacji.').last()).toBeVisible();
  await page.unrouteAll();
  await shop.open('/agd');
  await expect(page.getByRole('button', { name: /^Zmywarki/ })).toBeVisible();
});

test('after a new version the application starts anew at the same place, once', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/dynamically imported module|status of 404|404 for/);
  await page.route('**/assets/checkout-*.js*', (route) => route.fulfill({ status: 404 }));
  await shop.start({ customer: 'anna@example.test', cart: [100_001] });
  const cart = page.getByRole('tab', { name: /^Koszyk/ });
  await cart.tap();
  const delivery = page.getByRole('button', { name: /^Przejdź do dostawy/ });
  await Promise.all([page.waitForEvent('load'), delivery.tap()]);
  await expect(cart).toHaveAttribute('aria-selected', 'true');
  await delivery.tap();
  // The cart may have said so by itself.
  await expect(page.getByText('Właśnie aktualizujemy sklep').first()).toBeVisible();
  await page.unrouteAll();
  await delivery.tap();
  await expect(page.getByRole('heading', { name: 'Dostawa', exact: true })).toBeVisible();
});
