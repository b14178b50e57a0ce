import AxeBuilder from '@axe-core/playwright';
import { expect, test, type Page } from '@playwright/test';
import { serveGallery } from '../scripts/galleryServer.mjs';

// The kit's components in a real browser, one demo at a time.

// One worker, since it builds the gallery.
test.describe.configure({ mode: 'default' });

let gallery: Awaited<ReturnType<typeof serveGallery>>;
test.beforeAll(async () => {
  gallery = await serveGallery();
});
test.afterAll(() => gallery.close());

async function open(page: Page, demo: string, theme = 'light') {
  await page.goto(`${gallery.url}?demo=${demo}&theme=${theme}`);
  await page.locator('.demo > *').first().waitFor({ state: 'attached' });
}

test('no demo has a serious barrier, in either theme', async ({ page }) => {
  test.setTimeout(300_000);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto(gallery.url);
  await page.getByRole('link', { name: 'UIButton' }).waitFor();
  const demos = await page.locator('nav li').allInnerTexts();

  const barriers: string[] = [];
  for (const demo of demos) {
    for (const theme of ['light', 'dark']) {
      await open(page, demo, theme);
      await page.waitForTimeout(400);
      const axe = new AxeBuilder({ page });
      // Only colours differ.
      if (theme === 'dark') axe.withRules('color-contrast');
      const { violations } = await axe.analyze();
      for (const { id, impact, nodes } of violations) {
        if (impact !== 'serious' && impact !== 'critical') continue;
        barriers.push(...nodes.map(({ html }) => `${demo} (${theme}) ${id}: ${html.slice(0, 200)}`));
      }
    }
  }
  expect(barriers).toEqual([]);
});

test('a drawer takes the focus, keeps it, and gives it back', async ({ page }) => {
  await open(page, 'UIDrawer');
  const drawer = page.getByRole('dialog', { name: 'Przedłużona gwarancja' });
  const opener = page.getByRole('button', { name: 'Wybierz gwarancję' });
  await expect(drawer.getByRole('heading')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(drawer).toBeHidden();

  await opener.focus();
  await page.keyboard.press('Enter');
  await expect(drawer.getByRole('heading')).toBeFocused();
  for (const name of ['Zamknij dialog', '3 lata', 'Wybierz', 'Zamknij dialog']) {
    await page.keyboard.press('Tab');
    await expect(page.locator(':focus')).toHaveAccessibleName(name);
  }
  await page.keyboard.press('Escape');
  await expect(drawer).toBeHidden();
  await expect(opener).toBeFocused();
});

test('a drawer follows the finger and closes when it is pulled down by a quarter', async ({ page }) => {
  await open(page, 'UIDrawer');
  const drawer = page.getByRole('dialog');
  const sheet = page.locator('.drawer-content');
  await expect(page.locator('.drawer.is-open')).toBeVisible();
  await expect(async () => expect((await sheet.boundingBox())!.y).toBeLessThan(600)).toPass();
  const { y, height } = (await sheet.boundingBox())!;

  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: at === undefined ? [] : [{ x: 195, y: at }] });
  const pull = async (share: number) => {
    await touch('touchStart', y + 12);
    for (const step of [0.5, 1]) await touch('touchMove', y + 12 + height * share * step);
    await touch('touchEnd');
  };

  await pull(0.2);
  await page.waitForTimeout(400);
  expect((await sheet.boundingBox())!.y).toBeCloseTo(y, 0);
  await pull(0.3);
  await expect(drawer).toBeHidden();
});

test('a screen loads again when it is pulled down', async ({ page }) => {
  await open(page, 'ScreenContent');
  await page.locator('ion-refresher.hydrated').waitFor({ state: 'attached' });
  await page.waitForTimeout(300);
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 195, y }] });
  await touch('touchStart', 200);
  for (let y = 210; y <= 520; y += 10) await touch('touchMove', y);
  await touch('touchEnd');
  await expect(page.getByText('Odświeżono 1 razy')).toBeVisible();
});

test('the back button closes what was opened last', async ({ page }) => {
  await open(page, 'UIModal');
  const modal = page.getByRole('dialog', { name: 'Zwrot towaru' });
  const drawer = page.getByRole('dialog', { name: 'Dziękujemy' });
  await modal.getByRole('button', { name: 'Rozumiem' }).click();
  await expect(page.locator('.drawer.is-open')).toBeVisible();
  await page.waitForTimeout(300);

  await page.evaluate(() => window._korvo_backButton!());
  await expect(drawer).toBeHidden();
  await expect(modal).toBeVisible();
  await page.evaluate(() => window._korvo_backButton!());
  await expect(modal).toBeHidden();
});

test('a slider that starts further on has loaded what it shows', async ({ page }) => {
  await open(page, 'Slider');
  const slides = page.locator('.swiper').nth(1).locator('.swiper-slide');
  await expect(slides.nth(2)).toHaveText('Telewizory');
  await expect(slides.nth(3)).toHaveText('Konsole');
});

test('a message with markup runs nothing', async ({ page }) => {
  await open(page, 'safeHtml');
  const message = page.locator('.demo p');
  await expect(message.getByRole('link', { name: 'piątku' })).toHaveAttribute('href', '/promocje');
  await message.getByText('Link').click();
  await expect(page).toHaveTitle('safeHtml');
  await expect(message.locator('[onerror], [onload], [href^=javascript]')).toHaveCount(0);
});

test('a double tap zooms a picture in and out', async ({ page }) => {
  await open(page, 'UIZoom');
  const picture = page.getByText('Dotknij dwa razy');
  const doubleTap = async () => {
    await picture.tap();
    await picture.tap();
  };
  await expect(page.locator('.ui-zoom')).toHaveAttribute('style', /scale/);
  await doubleTap();
  await expect(page.getByText('Skala 1.7')).toBeVisible();
  await page.waitForTimeout(400);
  await doubleTap();
  await expect(page.getByText('Skala 1', { exact: true })).toBeVisible();
});

test('a form with every kind of field is filled in by keyboard alone', async ({ page }) => {
  await open(page, 'AllFields');
  const { keyboard } = page;
  const focused = page.locator(':focus');
  const tabTo = async (name: string | RegExp) => {
    await keyboard.press('Tab');
    await expect(focused).toHaveAccessibleName(name);
  };
  const fillNext = async (name: string, text: string) => {
    await tabTo(name);
    await keyboard.type(text);
  };

  await page.getByRole('button', { name: 'Wyślij' }).focus();
  await keyboard.press('Enter');
  await expect(focused).toHaveAccessibleName('Imię');
  await expect(focused).toHaveAccessibleDescription('Podaj imię');

  await keyboard.type('Anna');
  await fillNext('E-mail', 'anna@poczta.pl');
  await fillNext('Hasło', 'Haslo123');
  await tabTo('Pokaż hasło');

  await tabTo('Kierunkowy');
  await keyboard.press('Enter');
  const prefixes = page.getByRole('dialog', { name: 'Kierunkowy' });
  await expect(prefixes.locator(':focus')).toBeVisible();
  await keyboard.press('Escape');
  await expect(prefixes).toBeHidden();
  await expect(focused).toHaveAccessibleName('Kierunkowy');
  await fillNext('Numer telefonu', '501234567');
  await expect(focused).toHaveValue('501 234 567');

  await tabTo('Kraj');
  await fillNext('NIP', '1234563218');
  await tabTo('Nazwa firmy');
  await expect(focused).toHaveValue('Zieliński Projekty');
  await tabTo('Ulica');
  await tabTo('Numer domu');
  await fillNext('Numer lokalu', '7');

  await tabTo('Kod pocztowy');
  await keyboard.press('ControlOrMeta+A');
  await keyboard.type('05500');
  const places = page.getByRole('dialog', { name: 'Miejscowość' });
  await expect(places.locator(':focus')).toBeVisible();
  for (const name of ['Chyliczki', 'Józefosław', 'Piaseczno']) await tabTo(name);
  await keyboard.press('Enter');
  await expect(places).toBeHidden();
  await expect(focused).toHaveAccessibleName('Miejscowość');
  await expect(focused).toHaveValue('Piaseczno');

  await tabTo('Data zakupu');
  await keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Data zakupu' })).toBeFocused();
  for (const name of ['Zamknij dialog', 'Poprzedni miesiąc', 'Następny miesiąc', /\d{4}$/]) await tabTo(name);
  await keyboard.press('ArrowUp');
  await keyboard.press('Enter');
  await expect(focused).toHaveAccessibleName('Data zakupu');
  await expect(focused).toHaveValue(/^\d\d\/\d\d\/\d{4}$/);

  await tabTo('Od znajomych');
  await keyboard.press('Space');
  await fillNext('Uwagi (opcjonalnie)', 'Dzwonek nie działa.');
  await tabTo('Dodaj plik');
  const picker = page.waitForEvent('filechooser');
  await keyboard.press('Enter');
  await (await picker).setFiles({ name: 'nip.png', mimeType: 'image/png', buffer: Buffer.from('png') });
  await expect(page.getByText('nip.png', { exact: true })).toBeVisible();
  await tabTo('Usuń plik nip.png');
  await tabTo('Akceptuję regulamin');
  await keyboard.press('Space');
  await tabTo('Wyślij');
  await keyboard.press('Enter');
  await expect(page.getByText('Dziękujemy, Anna.')).toBeVisible();
});

test('a sheet is closed by its button, by Escape and by the back button', async ({ page }) => {
  await open(page, 'ToolkitModal');
  const sheet = page.getByRole('dialog', { name: 'Napisz opinię' });
  const ways = [
    () => page.getByRole('button', { name: 'Zamknij' }).click(),
    () => page.keyboard.press('Escape'),
    () => page.evaluate(() => window._korvo_backButton!()),
  ];
  for (const close of ways) {
    await expect(sheet).toBeVisible();
    await expect(page.locator('ion-title')).toBeFocused();
    await close();
    await expect(page.locator('ion-modal .ion-page')).toHaveCount(0);
    await page.getByRole('button', { name: 'Napisz opinię' }).click();
  }
});

test('tabs report the choice', async ({ page }) => {
  await open(page, 'UITabs');
  await page.getByText('Opinie').click();
  await expect(page.getByText('Wybrano: opinions')).toBeVisible();
});
