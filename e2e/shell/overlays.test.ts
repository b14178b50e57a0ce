import type { Locator, Page } from '@playwright/test';
import { openContact } from '../account/contactSteps';
import { tapButton } from '../account/customerSteps';
import { formOn, pickPhoto } from '../account/formSteps';
import { fill } from '../buying/checkoutSteps';
import { write } from '../finger';
import { button, dialog, tab } from '../locators';
import { test as inBrowser } from '../browserTest';
import { expect, test } from '../test';
import { askCalendar, openView } from '../shopping/productPageSteps';
import { openRatings, openReviewForm, openReviews } from '../shopping/reviewSteps';

/** A journey that asks for no phone runs in a browser, where no tap is watched. */
const onPhone = test.extend<{ isOnPhone: void }>({
  isOnPhone: [({ phone: _phone }, use) => use(), { auto: true }],
});

const KETTLE = 9016;
const LAPTOP = 9010;

/** So little is left to the page. */
const openKeyboard = (page: Page) => page.setViewportSize({ width: 390, height: 480 });

/** As a finger does that scrolls first, and by no second try. */
async function tapText(target: Locator): Promise<void> {
  await target.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  const { x, y, width, height } = (await target.boundingBox())!;
  await target.page().touchscreen.tap(x + width / 2, y + height / 2);
}

for (const [place, test] of [
  ['in a browser', inBrowser],
  ['on a phone', onPhone],
] as const) {
  test(`a sheet takes each tap after what was tapped before has been scrolled away, ${place}`, async ({
    page,
    shop,
  }) => {
    await shop.start();
    await shop.openProduct(KETTLE);
    await askCalendar(page, '00-001');
    await openKeyboard(page);
    await tapButton(page, 'Pokaż więcej dni');
    await tapText(tab(page, 'Paczkomat'));
    await expect(tab(page, 'Paczkomat')).toHaveClass(/segment-button-checked/);
    await tapButton(page, 'Zamknij');

    await shop.openProduct(LAPTOP);
    await openView(page, 'Raty i Leasing');
    await tapButton(page, 'Rozwiń szczegóły');
    await tapText(tab(page, 'Leasing'));
    await expect(tab(page, 'Leasing')).toHaveClass(/segment-button-checked/);
  });

  test(`a consent is ticked by its words while one writes a review, ${place}`, async ({ page, shop }) => {
    await shop.start();
    await shop.openProduct(KETTLE);
    await openReviews(page);
    const form = await openReviewForm(shop);
    await openKeyboard(page);
    await form.getByLabel('Treść opinii').tap();
    await page.keyboard.type('Gotuje szybko i cicho.');
    const consent = form.locator('label', { has: page.getByRole('checkbox') }).last();
    await tapText(consent);
    await expect(consent.getByRole('checkbox')).toBeChecked();

    const features = await openRatings(shop);
    for (const feature of [features.first(), features.last(), features.first()]) {
      const star = feature.getByRole('radio').nth(3);
      await feature.locator('label').nth(3).tap();
      await expect(star).toBeChecked();
    }
  });
}

inBrowser(
  'a form in a modal takes photos, also after one that failed',
  async ({ page, shop, sandbox, expectedErrors }) => {
    expectedErrors.push(/500.*files|Cannot load photo/);
    await shop.start();
    await openContact(page);
    await tapButton(page, 'Zgłoś nielegalne treści');
    await openKeyboard(page);
    const form = formOn(page);
    await write(form.getByLabel('Adres strony'), 'https://example.test/oferta');
    await tapText(form.getByText('Dodaj zdjęcia'));
    await sandbox.fault({ kind: 'status', status: 500, path: '/api/files', times: 1 });
    await pickPhoto(page, form);
    await button(page.locator('ion-alert'), 'Zamknij').tap();
    await pickPhoto(page, form);
    await expect(form.getByText('obrazek1.png')).toBeVisible();
  },
);

inBrowser('a message lies in the row of a bar, and goes with its screen', async ({ page, shop }) => {
  // One that fades makes way for the next.
  const message = page.locator('.snackbar:not(.snackbar-leave-active)');
  const tell = async (name: string) => {
    await page.waitForFunction(() => window._editorApi);
    await page.evaluate((text) => window._editorApi!.showSnackBar!({ type: 'info' as never, name: text }), name);
    await expect(message).toHaveText(name);
    // Nobody has seen it before, and it goes along to the next screen.
    await expect(page.locator('.snackbar-transition-wrapper')).toContainClass('is-placed');
  };
  /** What can be tapped or read in it is still there. */
  const seeWithin = async (bar: Locator) => {
    const holds = async () => {
      const [inner, outer] = [(await message.boundingBox())!, (await bar.boundingBox())!];
      return inner.y >= outer.y - 1 && inner.y + inner.height <= outer.y + outer.height + 1;
    };
    await expect.poll(holds).toBe(true);
  };
  await shop.start({ customer: 'anna@example.test' });
  await shop.openProduct(KETTLE);
  await tell('Zapisano');
  await seeWithin(page.locator('.tab-bar'));
  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await expect(message).toHaveCount(0, { timeout: 2000 });

  await tapButton(page, 'Moje dane');
  await tapButton(page, 'Dodaj adres dostawy');
  const sheet = page.locator('.drawer.is-open');
  await sheet.getByLabel(/^Imię/).waitFor();
  await tell('Nie zapisano');
  await seeWithin(sheet.locator('.drawer-header'));
  await fill(sheet, {
    'Nazwa adresu': 'Działka',
    Imię: 'Anna',
    Nazwisko: 'Wiśniewska',
    'E-mail': 'anna@example.test',
    Ulica: 'Polna',
    'Numer domu': '8',
    'Kod pocztowy': '00-625',
    'Numer telefonu': '501502503',
  });
  await expect(sheet.getByLabel('Miejscowość')).toHaveValue('Warszawa');
  await tapButton(page, 'Zapisz');
  // The sheet closes by itself once all is saved, and the next screen tells it.
  await expect(sheet).toHaveCount(0);
  await seeWithin(page.locator('.tab-bar'));
});

inBrowser('a message and the chat above a modal can be used', async ({ page, shop, sandbox, expectedErrors }) => {
  expectedErrors.push(/500|Inteliwise/);
  await shop.start();
  await openContact(page);
  await tapButton(page, 'Dane kontaktowe');
  const openChat = button(dialog(page, 'Dane kontaktowe'), 'Porozmawiaj na czacie');
  await openChat.waitFor();
  await sandbox.fault({ kind: 'status', status: 500, path: '/_app/chat/widget.js', times: 1 });
  await openChat.tap();
  const message = page.locator('.snackbar', { hasText: 'Nie udało się otworzyć czatu' });
  await button(message, 'Zamknij').tap();
  await expect(message).toBeHidden();

  await openChat.tap();
  const chat = dialog(page, 'Czat');
  await chat.getByRole('textbox').tap();
  await page.keyboard.type('Kiedy dotrze paczka?');
  await expect(chat.getByRole('textbox')).toHaveValue('Kiedy dotrze paczka?');
  await button(chat, 'Zakończ czat').tap();
  await expect(chat).toBeHidden();
  await tapButton(page, 'Zamknij dialog');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await tapButton(page, 'Dane kontaktowe');
});

onPhone("a message in a full dialog begins below the phone's clock", async ({ page, shop }) => {
  await shop.start();
  await shop.openProduct(KETTLE);
  await openReviews(page);
  const name = 'Dziękujemy! Opinia pojawi się, gdy ją przeczytamy.';
  await page.evaluate((text) => window._editorApi!.showSnackBar!({ type: 'info' as never, name: text }), name);
  const clock = await page.evaluate(() =>
    parseFloat(getComputedStyle(document.querySelector('.root')!, '::before').height),
  );
  expect(clock).toBeGreaterThan(0);
  await expect(page.locator('.is-placed .snackbar')).toHaveText(name);
  expect((await page.locator('.snackbar').boundingBox())!.y).toBeGreaterThanOrEqual(clock);
});
