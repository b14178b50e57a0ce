/*
 * Opens one demo of a component in each test, acts on it as a customer would, and checks where the
 * focus, the dialogs and the field values end up. Ordinary taps and keys go through Playwright,
 * while gestures that depend on a held finger or on exact timing are sent as raw touch events over
 * a CDP session. The back button is a function that the page puts on window, called from inside
 * the page. The order within a test matters: an expectation of focus or visibility often doubles
 * as the wait without which the next key or tap would come too soon.
 */
import type { FileChooser } from '@playwright/test';
import { expect, test } from './demos';
import { pullDown } from './pullDown';

// One worker builds the gallery while the others do something else.
test.describe.configure({ mode: 'default' });

// The demo shows its drawer as soon as it opens, so the first Escape only clears the way. The
// second round starts from a focused button, which gives the drawer somewhere to return the focus
// to.
test('a drawer takes the focus, keeps it, and gives it back', async ({ page, open }) => {
  await open(page, 'UIDrawer');
  const drawer = page.getByRole('dialog', { name: 'Przedłużona gwarancja' });
  const opener = page.getByRole('button', { name: 'Wybierz gwarancję' });
  await expect(drawer.getByRole('heading')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(drawer).toBeHidden();

  await opener.focus();
  await page.keyboard.press('Enter');
  await expect(drawer.getByRole('heading')).toBeFocused();
  const heading = 'Przedłużona gwarancja';
  // Tab has to go round inside the drawer: from the heading through three controls and, on the
  // fourth press, back to the heading instead of out to the page behind.
  for (const name of ['Zamknij dialog', '3 lata', 'Wybierz', heading]) {
    await page.keyboard.press('Tab');
    await expect(page.locator(':focus')).toHaveAccessibleName(name);
  }
  // The same ring backwards: from the heading, the step before it is the last button.
  await page.keyboard.press('Shift+Tab');
  await expect(page.locator(':focus')).toHaveAccessibleName('Wybierz');
  await page.keyboard.press('Escape');
  await expect(drawer).toBeHidden();
  await expect(opener).toBeFocused();
});

test('a drawer follows the finger and closes when it is pulled down by a quarter', async ({ page, open }) => {
  await open(page, 'UIDrawer');
  const drawer = page.getByRole('dialog');
  const sheet = page.locator('.drawer-content');
  await expect(page.locator('.drawer.is-open')).toBeVisible();
  // While the sheet still slides in, its box changes from frame to frame. The place measured next
  // is what every pull is compared with, so the opening animations must have finished.
  await sheet.evaluate((element) => Promise.all(element.getAnimations().map((animation) => animation.finished)));
  const { y, height } = (await sheet.boundingBox())!;

  // Playwright's own touchscreen can only tap. A finger that stays down and moves needs the
  // protocol's touch events.
  const finger = await page.context().newCDPSession(page);
  // A start or a move carries one point; an end or a cancel is called without a height and sends
  // an empty list, as the protocol demands for these two.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', at?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: at === undefined ? [] : [{ x: 195, y: at }] });
  // Puts the finger down 12 pixels below the sheet's upper edge and moves it in two steps. With a
  // height of 400 and a share of 0.2 the finger goes from y + 12 to y + 52 and y + 92, and the
  // sheet should stand at y + 80.
  const pull = async (share: number, end: 'touchEnd' | 'touchCancel') => {
    await touch('touchStart', y + 12);
    for (const step of [0.5, 1]) await touch('touchMove', y + 12 + height * share * step);
    // Checked while the finger is still down, because letting go makes the sheet move by itself. A
    // precision of -1 allows a difference of less than 5 pixels.
    await expect(async () => expect((await sheet.boundingBox())!.y).toBeCloseTo(y + height * share, -1)).toPass();
    await touch(end);
  };

  // Neither of these may close the drawer: 0.2 stays below the quarter, and 0.6 is far beyond it
  // but ends in a cancel, which isn't a decision by the customer.
  for (const [share, end] of [
    [0.2, 'touchEnd'],
    [0.6, 'touchCancel'],
  ] as const) {
    await pull(share, end);
    // Back to within half a pixel of where it stood. This is also the wait that lets the next pull
    // start from a sheet at rest.
    await expect(async () => expect((await sheet.boundingBox())!.y).toBeCloseTo(y, 0)).toPass();
  }
  // Just over a quarter and properly let go, so now it closes. It has to come last, since no sheet
  // is left to pull afterwards.
  await pull(0.3, 'touchEnd');
  await expect(drawer).toBeHidden();
});

test('a screen loads again when it is pulled down', async ({ page, open }) => {
  await open(page, 'ScreenContent');
  // The digit after the word can't be 0, so a counter that hasn't moved yet doesn't pass for a
  // reload.
  await pullDown(page, page.getByText(/Odświeżono [1-9]/));
});

test('the back button closes what was opened last, and the focus goes back with it', async ({ page, open }) => {
  // The modal is open from the start here. The first call of the back button closes that one, and
  // the modal is then opened again by a button, so that there is a place for the focus to return
  // to.
  await open(page, 'UIModal');
  const modal = page.getByRole('dialog', { name: 'Zwrot towaru' });
  const drawer = page.getByRole('dialog', { name: 'Dziękujemy' });
  const modalOpener = page.getByRole('button', { name: 'Pokaż regulamin' });
  // Looked up inside the modal: the drawer is opened from there, and its opener can take the focus
  // back only while the modal is still open.
  const drawerOpener = modal.getByRole('button', { name: 'Rozumiem' });
  const goBack = () => page.evaluate(() => window._korvo_backButton!());
  await expect(modal.getByRole('heading')).toBeFocused();
  await goBack();
  await expect(modal).toBeHidden();

  await modalOpener.click();
  await expect(modal.getByRole('heading')).toBeFocused();
  await drawerOpener.click();
  await expect(drawer.getByRole('heading')).toBeFocused();
  // Two layers are open now, and one call may take away just the upper one. Focus on the drawer's
  // opener shows that the modal has stayed; the second call then closes it.
  await goBack();
  await expect(drawer).toBeHidden();
  await expect(drawerOpener).toBeFocused();
  await goBack();
  await expect(modal).toBeHidden();
  await expect(modalOpener).toBeFocused();
});

test('a tile at the edge is chosen by a tap, and comes into view for the keyboard', async ({ page, open }) => {
  await open(page, 'UIClickable');
  const tile = page.getByRole('button', { name: 'Lodówki' });
  // A tap through the locator would first scroll the tile into view and hide the case in question.
  // A tap at bare coordinates, 10 pixels inside the tile's corner, leaves the scroll position as
  // it is.
  const { x, y } = (await tile.boundingBox())!;
  await page.touchscreen.tap(x + 10, y + 10);
  await expect(page.getByText('Wybrano: Lodówki')).toBeVisible();
  await page.keyboard.press('Tab');
  // The next tile must be visible as a whole, not just by an edge, once Tab has moved the focus to
  // it.
  await expect(page.getByRole('button', { name: 'Ekspresy' })).toBeInViewport({ ratio: 1 });
});

test('a slider that starts further on has loaded what it shows', async ({ page, open }) => {
  await open(page, 'Slider');
  // The second slider on the page; nth counts from 0, so the slides below are its third and
  // fourth.
  const slides = page.locator('.swiper').nth(1).locator('.swiper-slide');
  await expect(slides.nth(2)).toHaveText('Telewizory');
  await expect(slides.nth(3)).toHaveText('Konsole');
});

test('a message with markup runs nothing', async ({ page, open }) => {
  await open(page, 'safeHtml');
  const message = page.locator('.demo p');
  await expect(message.getByRole('link', { name: 'piątku' })).toHaveAttribute('href', '/promocje');
  // A click is what would set off a script in a link's address. The title checked next must still
  // be the demo's name, so a script that rewrites it, or a move to a page with another title,
  // fails the test.
  await message.getByText('Link').click();
  await expect(page).toHaveTitle('safeHtml');
  // Handlers, script addresses, names and autoplay have to be gone from the elements. The link
  // above and the player below show the other side: harmless markup must survive the cleaning.
  await expect(message.locator('[onerror], [onload], [href^=javascript], [name], [autoplay]')).toHaveCount(0);
  await expect(message.locator('audio[controls]')).toBeVisible();
});

test('a double tap zooms a picture in and out', async ({ page, open }) => {
  await open(page, 'UIZoom');
  const { x, y } = (await page.getByText('Dotknij dwa razy').boundingBox())!;
  const finger = await page.context().newCDPSession(page);
  // With times of their own, since a busy machine sends the second tap too late.
  const doubleTap = async () => {
    // The protocol takes timestamps in seconds. The first touch lasts from 0 to 0.05 and the
    // second from 0.15 to 0.2, so the page sees a gap of a tenth of a second however late the
    // events arrive.
    const start = Date.now() / 1000;
    for (const [type, after] of [
      ['touchStart', 0],
      ['touchEnd', 0.05],
      ['touchStart', 0.15],
      ['touchEnd', 0.2],
    ] as const) {
      const touchPoints = type === 'touchStart' ? [{ x: x + 5, y: y + 5 }] : [];
      await finger.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: start + after });
    }
  };
  // The inline scale appears once the zoom has set itself up; taps sent before that could go
  // unheard.
  await expect(page.locator('.ui-zoom')).toHaveAttribute('style', /scale/);
  await doubleTap();
  await expect(page.getByText('Skala 1.7')).toBeVisible();
  // Keeps the two double taps apart, as four taps in quick succession could be counted together.
  await page.waitForTimeout(400);
  await doubleTap();
  // Exact, because the text for 1.7 also begins with "Skala 1" and would match before the picture
  // had zoomed out.
  await expect(page.getByText('Skala 1', { exact: true })).toBeVisible();
  // A finger on the picture moves the page again.
  await expect(page.locator('.ui-zoom')).toHaveCSS('touch-action', 'pan-x pan-y');
});

test('a select has the focus again when an option was tapped as soon as it could be', async ({ page, open }) => {
  await open(page, 'AllFields');
  const prefix = page.getByRole('textbox', { name: 'Kierunkowy' });
  await prefix.tap();
  // Tapped without waiting for the dialog to take the focus, which is the hurry that the test is
  // about.
  await page.getByRole('dialog').getByRole('button', { name: /\+49/ }).tap();
  await expect(prefix).toHaveValue(/\+49/);
  // Gone from the document and not merely hidden, so the focus is judged after the closing is
  // over.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(prefix).toBeFocused();
});

test('a form with every kind of field is filled in by keyboard alone', async ({ page, open }) => {
  // The browser begins to hand pickers over only a moment after it is asked to, and a key would come sooner.
  const picker = new Promise<FileChooser>((resolve) => page.once('filechooser', resolve));
  await open(page, 'AllFields');
  const { keyboard } = page;
  const focused = page.locator(':focus');
  // Presses Tab once and compares the whole name. The calls therefore have to follow the form's
  // own order, and one more stop between two fields makes the next call fail.
  const tabTo = async (name: string | RegExp) => {
    await keyboard.press('Tab');
    await expect(focused).toHaveAccessibleName(name);
  };
  const fillNext = async (name: string, text: string) => {
    await tabTo(name);
    await keyboard.type(text);
  };

  // Sending the empty form must lead to the first field at fault and tie the message to it as its
  // description, so that a screen reader speaks both.
  await page.getByRole('button', { name: 'Wyślij' }).focus();
  await keyboard.press('Enter');
  await expect(focused).toHaveAccessibleName('Imię');
  await expect(focused).toHaveAccessibleDescription('Podaj imię');

  // No Tab before this one: the refusal has already put the focus into the field.
  await keyboard.type('Anna');
  await fillNext('E-mail', 'anna@poczta.pl');
  await fillNext('Hasło', 'Haslo123');
  await tabTo('Pokaż hasło');

  await tabTo('Kierunkowy');
  await keyboard.press('Enter');
  const prefixes = page.getByRole('dialog', { name: 'Kierunkowy' });
  // Waits until something inside the dialog has the focus, so that Escape reaches an open dialog.
  await expect(prefixes.locator(':focus')).toBeVisible();
  await keyboard.press('Escape');
  await expect(prefixes).toBeHidden();
  await expect(focused).toHaveAccessibleName('Kierunkowy');
  await fillNext('Numer telefonu', '+48501234567');
  // The prefix that was typed along is dropped, and the nine remaining digits are put into groups
  // of three.
  await expect(focused).toHaveValue('501 234 567');

  await tabTo('Kraj');
  await fillNext('NIP', '1234563218');
  await tabTo('Nazwa firmy');
  // Nobody types the company's name here; the field has to hold it by itself after the NIP. The
  // street and the house number are passed without typing as well.
  await expect(focused).toHaveValue('Zieliński Projekty');
  await tabTo('Ulica');
  await tabTo('Numer domu');
  await fillNext('Numer lokalu', '7');

  await tabTo('Kod pocztowy');
  // Selects what the field may already hold, so that the new code replaces it instead of being
  // added to it.
  await keyboard.press('ControlOrMeta+A');
  await keyboard.type('05500');
  // The dialog comes up from the typing alone, with no key pressed to open it. Once a place is
  // chosen, the focus goes on to the field for the place, not back to the code.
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
  // The last name is that of a day, known by the year at its end. Tab stops at one day, and the
  // arrow moves on from there.
  for (const name of ['Zamknij dialog', 'Poprzedni miesiąc', 'Następny miesiąc', /\d{4}$/]) await tabTo(name);
  await keyboard.press('ArrowUp');
  await keyboard.press('Enter');
  await expect(focused).toHaveAccessibleName('Data zakupu');
  // Which day it is isn't fixed here, so only the shape of the date is checked.
  await expect(focused).toHaveValue(/^\d\d\/\d\d\/\d{4}$/);

  await tabTo('Od znajomych');
  await keyboard.press('Space');
  await fillNext('Uwagi (opcjonalnie)', 'Dzwonek nie działa.');
  await tabTo('Dodaj plik');
  await keyboard.press('Enter');
  // The promise was made before the demo opened, so the listener is in place when Enter asks for a
  // file. The file exists only in memory, and only its name and type make it a picture.
  await (await picker).setFiles({ name: 'nip.png', mimeType: 'image/png', buffer: Buffer.from('png') });
  await expect(page.getByText('nip.png', { exact: true })).toBeVisible();
  // The added file brings a button of its own, which is the next stop for Tab.
  await tabTo('Usuń plik nip.png');
  await tabTo('Akceptuję regulamin');
  await keyboard.press('Space');
  await tabTo('Wyślij');
  await keyboard.press('Enter');
  // The name typed first comes back in the thanks, so the form was accepted.
  await expect(page.getByText('Dziękujemy, Anna.')).toBeVisible();
});

test('a message below a field that is left does not make the tap on the next one miss', async ({ page, open }) => {
  await open(page, 'AllFields');
  const prefix = page.getByRole('textbox', { name: 'Kierunkowy' });
  const place = (await prefix.boundingBox())!;
  // An address without its domain, left in the field. The complaint about it appears only when the
  // field is left, which the tap below causes.
  await page.getByRole('textbox', { name: 'E-mail' }).fill('anna');
  // Aims at where the field stood before the message, 3 pixels below its upper edge.
  await page.touchscreen.tap(place.x + 20, place.y + 3);
  await expect(page.getByRole('dialog', { name: 'Kierunkowy' })).toBeVisible();
  // Proves that the case really arose. With the edge at 300 the tap lands at 303, and the field
  // must now begin below 303, where the same tap would miss it.
  expect((await prefix.boundingBox())!.y).toBeGreaterThan(place.y + 3);
});

test('a keyboard that opens leaves the field and what stands below it in sight', async ({ page, open }) => {
  await open(page, 'AllFields');
  await page.getByRole('textbox', { name: 'Uwagi' }).tap();
  // No real keyboard opens in the test browser, so a lower viewport stands for the room that one
  // would take.
  await page.setViewportSize({ width: 390, height: 480 });
  await expect(page.getByText('0/200')).toBeInViewport({ ratio: 1 });
});

test('a sheet is closed by its button, by Escape and by the back button', async ({ page, open }) => {
  await open(page, 'ToolkitModal');
  const sheet = page.getByRole('dialog', { name: 'Napisz opinię' });
  // Functions, so that nothing is closed until the loop gets there. The demo shows the sheet at
  // first, and each round opens it again for the next.
  const ways = [
    () => page.getByRole('button', { name: 'Zamknij' }).click(),
    () => page.keyboard.press('Escape'),
    () => page.evaluate(() => window._korvo_backButton!()),
  ];
  for (const close of ways) {
    await expect(sheet).toBeVisible();
    // The focus arrives once the sheet is ready; an Escape sent earlier could be lost.
    await expect(page.locator('ion-title')).toBeFocused();
    await close();
    await expect(page.locator('ion-modal .ion-page')).toHaveCount(0);
    await page.getByRole('button', { name: 'Napisz opinię' }).click();
  }
});

test('a sheet that covers a part of the screen leaves nothing behind', async ({ page, open }) => {
  await open(page, 'ToolkitModal');
  await page.getByRole('button', { name: 'Zamknij' }).click();
  const sort = page.getByRole('button', { name: 'Sortuj opinie' });
  // The second way is a tap near the top of the screen, above the part that the sheet covers.
  for (const close of [() => page.keyboard.press('Escape'), () => page.touchscreen.tap(195, 60)]) {
    await sort.click();
    await expect(page.getByRole('radio', { name: 'Najnowsze' })).toBeInViewport();
    // It answers taps once it stands, and takes the focus then.
    await page.locator('ion-modal:focus-within').waitFor();
    await close();
    await expect(page.locator('ion-modal .ion-page')).toHaveCount(0);
  }
  // A click waits until its button would really receive it, so a backdrop left over the page would
  // make this one time out.
  await sort.click();
});

test('a drawer above a sheet has the focus and goes alone', async ({ page, open }) => {
  await open(page, 'ToolkitModal');
  await page.getByRole('button', { name: 'Zamknij' }).click();
  await page.getByRole('button', { name: 'Sortuj opinie' }).click();
  const opener = page.getByRole('button', { name: 'Skąd są opinie?' });
  await opener.click();
  const drawer = page.getByRole('dialog', { name: 'Skąd są opinie?' });
  await expect(drawer.getByRole('heading')).toBeFocused();
  // Closes the drawer and nothing else: its opener, which belongs to the sheet, must have the
  // focus again. The second Escape then takes the sheet.
  await page.keyboard.press('Escape');
  await expect(drawer).toBeHidden();
  await expect(opener).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(opener).toBeHidden();
});

test('a sheet that the customer may not dismiss is closed by the page and by the back button', async ({
  page,
  open,
}) => {
  await open(page, 'ToolkitModal');
  await page.getByRole('button', { name: 'Zamknij' }).click();
  const text = page.getByText('Wysyłamy zdjęcia…');
  for (const close of [
    () => page.getByRole('button', { name: 'Przerwij' }).click(),
    () => page.evaluate(() => window._korvo_backButton!()),
  ]) {
    await page.getByRole('button', { name: 'Wyślij zdjęcia' }).click();
    await expect(page.locator('ion-modal:focus-within')).toBeVisible();
    await page.keyboard.press('Escape');
    // Without this pause the next check would pass at once, even on a sheet that was just
    // beginning to leave.
    await page.waitForTimeout(400);
    await expect(text).toBeInViewport();
    await close();
    await expect(text).toBeHidden();
  }
});

test('the back button closes a message before anything else', async ({ page, open }) => {
  await open(page, 'UISnackbar');
  const opener = page.getByRole('button', { name: 'Okno z komunikatem' });
  await opener.click();
  const message = page.getByRole('alertdialog');
  await expect(message).toBeVisible();
  await page.waitForTimeout(300);
  await page.evaluate(() => window._korvo_backButton!());
  await expect(message).toBeHidden();
  await expect(opener).toBeFocused();
});

test('tabs report the choice', async ({ page, open }) => {
  await open(page, 'UITabs');
  // The text of the whole switcher is read, so the labels of its two tabs run together without a
  // space.
  await expect(page.locator('.ui-tabs-switcher')).toHaveText('KurierPunkt odbioru');
  await page.getByText('Opinie').click();
  // What is reported is the tab's value, not the label that was tapped.
  await expect(page.getByText('Wybrano: opinions')).toBeVisible();
});
