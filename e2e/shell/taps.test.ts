import type { Locator, Page } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { tapButton } from '../account/customerSteps';
import { FORM_PAGE, formOn } from '../account/formSteps';
import { addressForm, reachAddress, reachPayment, withChoices } from '../buying/checkoutSteps';
import { buy, openSummary, readyToOrder, summary } from '../buying/orderSteps';
import { flickAndStop, tapQuickly, write } from '../finger';
import { frontButton } from '../locators';
import { offers, TELEVISIONS } from '../shopping/catalogueSteps';
import { expect, test } from '../test';

// One click for each tap, and none for a finger that taps nothing.

const ON_BOTH = { tag: '@iphone' };

/** As newer web views do now and then: the finger is felt, and nothing comes of it. */
async function loseClicks(page: Page): Promise<void> {
  await page.evaluate(() => {
    const swallow = (event: Event) => {
      if (!event.isTrusted) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    for (const type of ['mousedown', 'mouseup', 'click']) window.addEventListener(type, swallow, true);
  });
}

/** For longer than a click may take, whenever a finger lifts. */
async function keepBusy(page: Page, event: 'touchend' | 'pointerup'): Promise<void> {
  await page.evaluate((type) => {
    window.addEventListener(type, () => {
      const end = performance.now() + 300;
      while (performance.now() < end);
    });
  }, event);
}

/** Something comes above while the finger is down. */
async function pushDown(page: Page): Promise<void> {
  await page.evaluate(() => {
    const form = document.querySelector<HTMLElement>('.dynamic-form')!;
    window.addEventListener('touchstart', () =>
      form.prepend(Object.assign(document.createElement('div'), { style: 'height: 60px' })),
    );
  });
}

for (const isLost of [false, true]) {
  test(
    `a gift card costs what was just typed${isLost ? ', though the click is lost' : ''}`,
    ON_BOTH,
    async ({ page, shop }) => {
      await shop.start();
      await shop.openProduct(9005);
      await tapButton(page, 'Wpisz własną kwotę');
      await write(page.getByLabel('Kwota od 20 do 500 zł'), '300');
      if (isLost) await loseClicks(page);
      const request = page.waitForRequest(/carts\/items/);
      await tapButton(page, 'Do koszyka');
      expect((await request).postDataJSON()).toMatchObject({ gift_card_custom_price: 30_000 });
    },
  );
}

test('instalments begin with the payment that was just typed', ON_BOTH, async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.INSTALMENTS }));
  await buy(page);
  await frontButton(page, 'Wybierz raty i złóż wniosek').tap();
  await write(page.getByLabel(/^Pierwsza wpłata/), '50');
  const opened = page.context().waitForEvent('page');
  await frontButton(page, 'Przejdź do wniosku').tap();
  const bank = await opened;
  await expect(bank.getByText('Pierwsza wpłata: 50')).toBeVisible();
  await bank.close();
});

test('digits arrive wherever a finger taps a field with a layout', ON_BOTH, async ({ page, shop }) => {
  await shop.start({ cart: [9016], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  await page.getByRole('radio', { name: 'Firma' }).tap();
  const form = addressForm(page);
  for (const [label, typed, shown] of [
    ['Kod pocztowy', '00625', '00-625'],
    ['Telefon', '501502503', '501 502 503'],
    ['NIP', '1234563218', '1234563218'],
  ]) {
    const field = form.getByLabel(label);
    await write(field, '');
    await field.tap();
    await page.keyboard.type(typed.slice(0, 2));
    // An iPhone puts the caret where the finger was after all others have heard of the tap.
    await field.evaluate((input: HTMLInputElement) => input.setSelectionRange(99, 99));
    await page.keyboard.type(typed.slice(2));
    await expect(field).toHaveValue(shown);
  }
});

test('digits arrive in the field that a second, quick tap has reached', async ({ page, shop }) => {
  await shop.start({ cart: [9016], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  await shop.settle();
  const flat = addressForm(page).getByLabel('Nr lokalu');
  await flat.scrollIntoViewIfNeeded();
  const house = (await addressForm(page).getByLabel('Nr domu').boundingBox())!;
  const y = house.y + house.height / 2;
  // Across the gap between them: this browser takes only taps within 20 pixels for a double one, a phone's within 100.
  await tapQuickly(page, { x: house.x + house.width - 3, y }, { x: (await flat.boundingBox())!.x + 3, y });
  await expect(flat).toBeFocused();
  await page.keyboard.type('12');
  await expect(flat).toHaveValue('12');
});

test('a field has the focus that a button gives it', ON_BOTH, async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.BLIK }));
  await openSummary(page);
  const code = summary(page).getByLabel('Kod BLIK');
  await frontButton(page, 'Podaj kod BLIK').tap();
  await expect(code).toBeFocused();
  await page.keyboard.type('12');
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(code).toBeFocused();
  await page.keyboard.type('3456');
  await expect(code).toHaveValue('123 456');

  await shop.open(FORM_PAGE);
  await formOn(page).getByRole('button', { name: 'Wyślij' }).tap();
  const name = formOn(page).getByLabel('Imię');
  await expect(name).toBeFocused();
  await page.keyboard.type('Ola');
  await expect(name).toHaveValue('Ola');
});

for (const [hardship, prepare] of Object.entries({
  'the click is lost': loseClicks,
  'the page is busy as the finger lifts': (page: Page) => keepBusy(page, 'pointerup'),
  'the page is busy right after that': (page: Page) => keepBusy(page, 'touchend'),
  'the page moves below the finger': pushDown,
})) {
  test(`a tap counts once though ${hardship}`, ON_BOTH, async ({ page, shop }) => {
    // Nothing scrolls: a tap so soon after that might stop it.
    await page.setViewportSize({ width: 390, height: 2000 });
    await shop.start();
    await shop.open(FORM_PAGE);
    const form = formOn(page);
    await form.getByLabel('Imię').tap();
    await page.keyboard.type('Ola');
    await shop.settle();
    await prepare(page);
    const consent = form.getByRole('checkbox', { name: /Akceptuję regulamin/ });
    await consent.tap();
    await expect(consent).toBeChecked();
    // By its words.
    await form.getByText('Firma').tap();
    const number = form.getByLabel('NIP');
    await number.tap();
    await expect(number).toBeFocused();
    await page.keyboard.type('1234563218');
    await expect(number).toHaveValue('1234563218');
    await expect(consent).toBeChecked();
  });
}

/** Comes down on it while its list runs, as after a flick. The web view makes no click of that. */
async function stopAt(target: Locator): Promise<void> {
  const page = target.page();
  await target.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await target.boundingBox())!;
  await target.evaluate(async (element) => {
    const list = await (element.closest('ion-content') as HTMLIonContentElement).getScrollElement();
    let isTouched = false;
    window.addEventListener('touchstart', () => (isTouched = true), { once: true });
    // To and fro, so that it is still there.
    const run = (way: number) => {
      list.scrollTop += way;
      if (!isTouched) requestAnimationFrame(() => run(-way));
    };
    run(3);
  });
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForTimeout(1000);
}

test(
  'a finger that stops a list opens and chooses nothing, and one that taps it does',
  ON_BOTH,
  async ({ page, shop }) => {
    // Lower than the payments, which scroll then.
    await page.setViewportSize({ width: 390, height: 600 });
    await shop.start({ cart: [9016], prepare: withChoices(PaymentId.BLIK) });
    await loseClicks(page);
    await shop.open(TELEVISIONS);
    const offer = offers(page).nth(2).getByRole('heading');
    await offer.waitFor();
    await shop.settle();
    await stopAt(offer);
    await expect(offer).toBeVisible();
    await offer.tap();
    await expect(offer).toBeHidden();

    await reachPayment(page);
    await shop.settle();
    const card = page.getByRole('radio', { name: /^Karta płatnicza/ });
    await stopAt(card);
    await expect(card).not.toBeChecked();
    await card.tap();
    await expect(card).toBeChecked();
  },
);

test('a finger that stops a row of products opens none, and one that taps it does', ON_BOTH, async ({ page, shop }) => {
  await shop.start();
  const product = page.locator('.product-carousel .swiper-slide:visible').first();
  await product.scrollIntoViewIfNeeded();
  await shop.settle();
  const { y, height } = (await product.boundingBox())!;
  const middle = y + height / 2;
  // So that it still runs, however busy the machine is.
  const slowness = await page.context().newCDPSession(page);
  await slowness.send('Animation.enable');
  await slowness.send('Animation.setPlaybackRate', { playbackRate: 0.1 });
  await flickAndStop(page, { x: 330, y: middle }, { x: 100, y: middle });
  await slowness.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await page.waitForTimeout(1000);
  await expect(page.locator('.home')).toBeInViewport();
  await page.touchscreen.tap(100, middle);
  await expect(page.locator('.home')).not.toBeInViewport();
});
