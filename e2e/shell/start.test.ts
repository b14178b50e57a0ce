import { logIn, logOut, openAccount, seeHeading, tapButton } from '../account/customerSteps';
import { test as inBrowser } from '../browserTest';
import type { Shop } from '../Shop';
import { expect, test } from '../test';

test('the shop starts', async ({ page }) => {
  await page.goto('/');
  await expect(page.locator('body > #korvo')).not.toBeEmpty();
});

// That phone doesn't enlarge the frame's own letters.
test('the frame of the home page stays until its page is there, which waits for no answer @not-everybodys-phone', async ({
  page,
  shop,
}) => {
  // Newer web views tell how high the phone's bars are.
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 24, bottom: 48 } });
  const held = async (path: string) => {
    let release = () => {};
    const isReleased = new Promise<void>((resolve) => (release = resolve));
    await page.route(path, async (route) => {
      await isReleased;
      await route.continue();
    });
    return () => release();
  };
  const [releaseCode, answer] = [await held('**/assets/vue-*.js'), await held('**/api/**')];
  const isStarted = shop.start({ customer: 'anna@example.test' });
  const frame = page.locator('#first-frame');
  await frame.waitFor();
  const place = await frame.getByText('Kategorie').locator('svg').boundingBox();
  releaseCode();
  await isStarted;
  await expect(frame).not.toBeAttached();
  const tab = page.getByRole('tab', { name: /^Kategorie/ });
  expect(await tab.locator('svg').boundingBox()).toEqual(place);
  const card = page.getByRole('button', { name: 'Pokaż kartę klienta' });
  const placeOfCard = await card.boundingBox();
  answer();
  await expect(page.getByRole('heading', { name: 'Polecane dla Ciebie' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Powiadomienia/ })).toBeVisible();
  expect(await card.boundingBox()).toEqual(placeOfCard);
  await phone.detach();
});

for (const { wanted, ask, shown } of [
  {
    wanted: 'their card',
    ask: ({ page }: Shop) => page.getByRole('button', { name: 'Pokaż kartę klienta' }).tap(),
    shown: 'Karta Klienta',
  },
  {
    wanted: 'their orders by a link',
    ask: (shop: Shop) => shop.handOver('/profile/order/list'),
    shown: 'Moje zamówienia',
  },
]) {
  test(`a customer who isn't known yet gets ${wanted}, not the login`, async ({ page, shop }) => {
    let answer = () => {};
    const isAnswered = new Promise<void>((resolve) => (answer = resolve));
    await page.route('**/customers/summaries*', async (route) => {
      await isAnswered;
      await route.continue();
    });
    await shop.start({ customer: 'anna@example.test' });
    await ask(shop);
    answer();
    await seeHeading(page, shown);
  });
}

inBrowser(
  'a browser that keeps no data forgets who logs out, and a missing file starts nothing anew',
  async ({ page, expectedErrors }) => {
    expectedErrors.push(/dynamically imported module|status of 404|404 for/);
    await page.addInitScript(() => {
      const get = () => {
        throw new DOMException('Access is denied for this document.', 'SecurityError');
      };
      for (const name of ['localStorage', 'sessionStorage']) {
        Object.defineProperty(window, name, { configurable: true, get });
      }
    });
    await page.route('**/assets/MenuItem-*.js*', (route) => route.fulfill({ status: 404 }));
    await page.goto('/');
    await tapButton(page, /^Wchodzę jako gość/);
    await tapButton(page, /^Pomiń/);
    await openAccount(page);
    await logIn(page, 'anna@example.test');
    await seeHeading(page, 'Cześć, Anna!');
    const kept = () => page.evaluate(() => Object.keys(localStorage).join());
    expect(await kept()).toContain('ofCustomer');
    await logOut(page);
    await expect.poll(kept).not.toContain('ofCustomer');

    await page.getByRole('tab', { name: /^Kategorie/ }).tap();
    await page.getByRole('button', { name: /^AGD/ }).last().tap();
    await expect(page.getByText('Właśnie aktualizujemy sklep').first()).toBeVisible();
  },
);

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

inBrowser(
  'after a new version the application starts anew at the same place, once',
  async ({ page, shop, expectedErrors }) => {
    expectedErrors.push(/dynamically imported module|status of 404|404 for/);
    // The cart fetches the checkout by itself too, so nothing is answered until the finger has lifted.
    let answer = () => {};
    let lifted = Promise.resolve();
    const hold = () => {
      lifted = new Promise((resolve) => (answer = resolve));
    };
    await page.route('**/assets/checkout-*.js*', async (route) => {
      await lifted;
      await route.fulfill({ status: 404 });
    });
    hold();
    await shop.start({ customer: 'anna@example.test', cart: [100_001] });
    const cart = page.getByRole('tab', { name: /^Koszyk/ });
    await cart.tap();
    const delivery = page.getByRole('button', { name: /^Przejdź do dostawy/ });
    await delivery.tap();
    const restart = page.waitForEvent('load');
    answer();
    await restart;
    hold();
    await expect(cart).toHaveAttribute('aria-selected', 'true');
    await delivery.tap();
    await expect(delivery).toHaveAttribute('aria-busy', 'true');
    answer();
    await expect(page.getByText('Właśnie aktualizujemy sklep').first()).toBeVisible();
    await expect(delivery).not.toHaveAttribute('aria-busy', 'true');
    await page.unrouteAll();
    await delivery.tap();
    await expect(page.getByRole('heading', { name: 'Dostawa', exact: true })).toBeVisible();
  },
);
