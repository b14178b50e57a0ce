import type { Page } from '@playwright/test';
import { logIn } from '../account/customerSteps';
import { SPEAKER } from '../buying/cartSteps';
import { leaveCart } from '../buying/checkoutSteps';
import { ANNA, chooseTile, openTransportStep } from '../buying/deliverySteps';
import { pressBack } from '../finger';
import { button, dialog } from '../locators';
import { offers, TELEVISIONS, WASHING_MACHINES } from '../shopping/catalogueSteps';
import { expect, test } from '../test';

/**
 * Notes in each frame how far the pages can be seen, one of them through another, what a tap would hit while they move,
 * whether the one that was tapped fades already, the login's first field, a message, and how high the place of the
 * postcode is while the delivery loads.
 */
async function watchFrames(page: Page) {
  const frames = await page.evaluateHandle(() => {
    const noted: {
      seen: number;
      seenThrough: number;
      hit: string | undefined;
      email: string | undefined;
      message: number | undefined;
      postcode: number | undefined;
      isAnswered: boolean;
    }[] = [];
    const shown = <E extends Element>(selector: string) =>
      [...document.querySelectorAll<E>(selector)].filter((element) => element.checkVisibility());
    const look = () => {
      const pages = shown<HTMLElement>('.navigation-main-tab:not([hidden]) ion-nav > .ion-page');
      // The upper one is the last.
      const [upper = 1, lower = 0] = pages.map((element) => Number(getComputedStyle(element).opacity)).reverse();
      noted.push({
        seen: Math.max(upper, lower),
        seenThrough: Math.min(upper, lower * (1 - upper)),
        hit: pages.some(({ style }) => style.pointerEvents)
          ? document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.localName
          : undefined,
        message: shown('.is-placed .snackbar')[0]?.getBoundingClientRect().y,
        postcode: shown<HTMLElement>('.transport-outline .postcode')[0]?.offsetHeight,
        email: shown<HTMLInputElement>('.login-form input[type="email"]')[0]?.value,
        // The next page is still being built.
        isAnswered: Boolean(document.querySelector('.ion-page:has(+ .ion-page-invisible)')?.getAnimations().length),
      });
      requestAnimationFrame(look);
    };
    look();
    return noted;
  });
  return () => frames.jsonValue();
}

test(
  'the tapped page answers at once, and none is seen through another or takes a tap while they move',
  {
    tag: '@iphone',
  },
  async ({ page, shop }) => {
    await shop.start();
    await shop.open('/agd');
    const dishwashers = page.getByRole('button', { name: /^Zmywarki/ });
    await dishwashers.waitFor();
    const frames = await watchFrames(page);
    await dishwashers.tap();
    await expect(page.locator('.listing-offer').first()).toBeVisible();
    await shop.settle();
    await pressBack(page);
    await expect(dishwashers).toBeVisible();
    await shop.settle();
    expect(Math.max(...(await frames()).map(({ seenThrough }) => seenThrough))).toBeLessThan(0.1);
    expect(new Set((await frames()).map(({ hit }) => hit))).toEqual(new Set([undefined, 'ion-nav']));
    expect((await frames()).some(({ isAnswered }) => isAnswered)).toBe(true);
    expect((await frames()).at(-1)!.seen).toBe(1);
  },
);

test('a listing that a link opens in the place of another one is seen whole', async ({ page, shop }) => {
  await shop.start();
  await shop.open(WASHING_MACHINES);
  await offers(page).first().waitFor();
  await shop.open(TELEVISIONS);
  const heading = page.getByRole('heading', { name: 'Telewizory', exact: true });
  const televisions = page.locator('ion-nav > .ion-page', { has: heading }).last();
  await televisions.waitFor();
  await shop.settle();
  await expect(televisions).toHaveCSS('opacity', '1');
});

test('who wants less motion never sees an empty screen on the way back', async ({ page, shop }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await shop.start();
  await shop.open('/agd');
  const dishwashers = page.getByRole('button', { name: /^Zmywarki/ });
  await dishwashers.tap();
  await expect(page.locator('.listing-offer').first()).toBeVisible();
  await shop.settle();
  const frames = await watchFrames(page);
  await pressBack(page);
  await expect(dishwashers).toBeVisible();
  await shop.settle();
  expect(Math.min(...(await frames()).map(({ seen }) => seen))).toBe(1);
});

test('the login keeps what was typed until the next screen is in front, which tells of it in one place', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ cart: [100001] });
  await leaveCart(page);
  await page.locator('.login-form:visible').waitFor();
  await shop.settle();
  const frames = await watchFrames(page);
  await sandbox.fault({ kind: 'slow', seconds: 0.2 });
  await logIn(page, 'anna@example.test');
  await page.getByRole('button', { name: 'Przejdź do płatności' }).waitFor();
  await shop.settle();
  const places = new Set((await frames()).map(({ message }) => message));
  expect(places.size, `nowhere, and one of ${[...places].join()}`).toBe(2);
  const heights = new Set((await frames()).map(({ postcode }) => postcode));
  expect(heights.size, `none, and one of ${[...heights].join()}`).toBe(2);
  const emails = (await frames()).map(({ email }) => email);
  const typed = emails.indexOf('anna@example.test');
  expect(new Set(emails.slice(typed))).toEqual(new Set(['anna@example.test', undefined]));
});

// Larger letters take more lines than the outline has.
test('a cart stands where its outline stood @not-everybodys-phone', async ({ page, shop, sandbox }) => {
  await shop.start({ customer: ANNA, cart: [SPEAKER, 100339] });
  await shop.settle();
  await sandbox.fault({ kind: 'slow', seconds: 0.5 });
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  const outlined = await page.locator('.cart-skeleton .line').nth(1).boundingBox();
  const line = page.locator('.marketplace-product-wrapper .line').nth(1);
  await line.waitFor();
  await shop.settle();
  expect(Math.abs((await line.boundingBox())!.y - outlined!.y)).toBeLessThan(12);
});

test('the map of lockers stands still below its tabs, and leaves with its dialog', async ({ page, shop }) => {
  await shop.start({ customer: ANNA, cart: [SPEAKER] });
  await openTransportStep(page);
  await shop.settle();
  const frames = await page.evaluateHandle(() => {
    const noted = { tabs: [] as number[], maps: [] as boolean[] };
    const look = () => {
      const shown = [...document.querySelectorAll('.pos-template')].find((element) => element.checkVisibility());
      if (shown) {
        noted.tabs.push(shown.querySelector<HTMLElement>('.ui-tabs')!.offsetHeight);
        noted.maps.push(shown.querySelector('.open-street-map') !== null);
      }
      requestAnimationFrame(look);
    };
    look();
    return noted;
  });
  await chooseTile(page, 'Paczkomat');
  const lockers = dialog(page, 'Wybierz Paczkomat');
  await lockers.locator('.leaflet-marker-icon').first().waitFor();
  await shop.settle();
  await button(lockers, 'Zamknij').tap();
  await lockers.waitFor({ state: 'detached' });
  const { tabs, maps } = await frames.jsonValue();
  expect([...new Set(tabs)]).toHaveLength(1);
  expect(maps.slice(maps.indexOf(true))).not.toContain(false);
});
