/*
 * Takes customers through a purchase, a return, a complaint and a comparison, almost wholly by
 * keys. Pressing and typing both go through one routine, which moves the focus from where the last
 * step left it to the wanted control and then checks that the customer can see it there. The steps
 * therefore depend on their order, and a screen that drops the focus fails the next step. On the
 * way, the first journey gathers flaws in the layout, and the second finds out what has been told
 * to others.
 */
import type { Locator, Page } from '@playwright/test';
import { pastPurchases } from '../sandbox/seed/past';
import { FORM_PAGE } from './account/formSteps';
import { OLA } from './buying/checkoutSteps';
import { ANNA, MOUSE, openTransportStep } from './buying/deliverySteps';
import { placed } from './buying/orderSteps';
import { ACCOUNT_NUMBER, STALA } from './account/returnSteps';
import { Eavesdropper } from './hostile/Eavesdropper';
import { compared, openComparison, WASHERS } from './shopping/listSteps';
import { expect, test } from './browserTest';
import { findCutText, findFlaws } from './tour/inspect';

// A customer who uses no finger and sees little: everything is found by its role and name, and reached by keys.

type Role = Parameters<Page['getByRole']>[0];

/** Nobody would press the key more often. */
const MOST_TABS = 60;

/** What keeps a customer from seeing that this has the focus. Runs inside the page. */
function findHidden(control: Element): string {
  // Inside a shadow root the control gives way to its host, because the document's hit test and
  // its active element stop at the host. Elsewhere the root has no host, and the control stands
  // for itself. As this is sent to the page as text, it cannot use names from this module.
  const host = (control.getRootNode() as Partial<ShadowRoot>).host ?? control;
  const place = host.closest('label') ?? host;
  const { left, top, width, height } = place.getBoundingClientRect();
  const front = document.elementFromPoint(left + width / 2, top + height / 2);
  // Tests the middle of the control, or of the label around it. A child such as an icon may be in
  // front, and so may a parent. Outside the viewport nothing is found there, which counts as
  // covered.
  const isCovered = !front || !(place.contains(front) || front.contains(place));
  if (isCovered) return `covered by ${front?.outerHTML.slice(0, 100)}`;
  // A field has its cursor.
  if (control.matches('textarea, input:not([type=radio], [type=checkbox])')) return '';
  // The outline may be drawn on a neighbour instead of the control, for example on the label or
  // the next element of an input that is itself invisible. One outlined element of these is
  // enough.
  const marks = [control, host, control.nextElementSibling, control.parentElement, place];
  const isMarked = marks.some((mark) => mark && getComputedStyle(mark).outlineStyle !== 'none');
  return isMarked ? '' : `not marked: ${control.outerHTML.slice(0, 100)}`;
}

function keysOf(page: Page) {
  // Matches come in document order and the body precedes its dialogs, so the last one is the
  // latest dialog in the document, or the body when none is open. Controls behind an open drawer
  // are thus not found.
  const front = page.locator('body').or(page.getByRole('dialog')).last();
  // A dialog is not inside itself, so it is sought in the whole page. Disabled controls do not
  // match, which makes a wait for a button last until it can be used.
  const find = (role: Role, name: string | RegExp) =>
    (role === 'dialog' ? page : front).getByRole(role, { name, disabled: false }).first();
  // A fresh page has its focus on the body, which is no fault before the first control has been
  // reached.
  let hasBegun = false;
  const hasFocus = (target: Locator) => target.evaluate((element) => element.matches(':focus'));

  /** Each step, and each drawer that has closed, leaves the focus where the customer goes on. */
  async function seeFocus(next: string): Promise<void> {
    // The browser falls back to the body when the focused element goes away. Polling gives the
    // page time to place the focus anew.
    const hasFocusNowhere = () => page.evaluate(() => document.activeElement === document.body);
    await expect.poll(hasFocusNowhere, { message: `The focus is lost before ${next}` }).toBe(false);
  }

  async function reach(role: Role, name: string | RegExp): Promise<void> {
    const target = find(role, name);
    await target.waitFor();
    // Comes after the wait for the target, so the new screen is there before its focus is judged.
    if (hasBegun) await seeFocus(`the ${role} ${name}`);
    hasBegun = true;
    for (let tabs = 0; !(await hasFocus(target)); tabs += 1) {
      // Keys are pressed with the count at 0 to 59, and at 60 the test fails. A control that no
      // key reaches thus ends in a message and not in an endless loop.
      expect(tabs, `Tab presses to the ${role} ${name}`).toBeLessThan(MOST_TABS);
      // Of a group of radio buttons or tabs, Tab reaches one and the arrows the others.
      const key = await target.evaluate((control: HTMLElement) => {
        const focused = document.activeElement!;
        const element = (control.getRootNode() as Partial<ShadowRoot>).host ?? control;
        const group = element.closest('[role=radiogroup], [role=tablist]');
        // A negative tabIndex marks a member of the group that Tab skips; native radio buttons are
        // told by the type of the focused one. The arrow is used once the focus is inside the
        // group, and until then Tab leads there. It goes one way, so reaching an earlier member
        // relies on the group starting again after its last.
        const isNext = control.tabIndex < 0 || (focused as HTMLInputElement).type === 'radio';
        if (group?.contains(focused) && isNext) return 'ArrowRight';
        // The bit is set when the focused element comes after the target, and then the way is
        // back. With the focus on the body the result is 10, for containing and preceding; the bit
        // for following, 4, is missing, so Tab is pressed.
        return element.compareDocumentPosition(focused) & Node.DOCUMENT_POSITION_FOLLOWING ? 'Shift+Tab' : 'Tab';
      });
      await page.keyboard.press(key);
    }
    await expect(target).toBeInViewport();
    // An empty string means visible; otherwise the failure shows the reason. Polling allows for a
    // drawer or a scroll that is still moving.
    await expect.poll(() => target.evaluate(findHidden), { message: `The focus on the ${role} ${name}` }).toBe('');
  }

  return {
    find,
    async press(role: Role, name: string | RegExp) {
      await reach(role, name);
      // Space is the key that ticks a checkbox or picks a radio button, while Enter in a form
      // could submit it.
      await page.keyboard.press(role === 'checkbox' || role === 'radio' ? 'Space' : 'Enter');
    },
    /** In the first field that a form has refused, which says why. */
    async seeError() {
      // Takes whatever has the focus, so this has to follow directly on the press that the form
      // refused.
      const field = page.locator(':focus');
      await expect(field).toHaveAttribute('aria-invalid', 'true');
      await expect(field).toHaveAccessibleDescription(/\S/);
      await expect(field).toBeInViewport();
    },
    async type(name: string | RegExp, text: string, role: Role = 'textbox') {
      // Nothing is cleared first: the text goes in where the caret stands, so the field should be
      // empty.
      await reach(role, name);
      await page.keyboard.type(text);
    },
  };
}

// Each key is pressed by itself, and waits for the page.
test.slow();

test('a guest buys by keyboard alone, with text twice as large', async ({ page, shop }) => {
  const { find, press, type, seeError } = keysOf(page);
  const flaws: string[] = [];
  const read = async (screen: string) => {
    // Flaws are measured once the screen has come to rest, as a half-drawn one could show some
    // that do not last.
    await shop.settle();
    if (process.env.TOUR_PICTURES) await page.screenshot({ path: `${process.env.TOUR_PICTURES}/large-${screen}.png` });
    // A word that is wider than the screen has to break.
    const found = [...(await page.evaluate(findFlaws)), ...(await shop.findLasting(() => page.evaluate(findCutText)))];
    // Flaws are collected under the name of their screen and compared at the end, so one run
    // reports them for the whole journey.
    flaws.push(...found.filter((flaw) => !flaw.startsWith('word')).map((flaw) => `${screen}: ${flaw}`));
  };

  await page.emulateMedia({ reducedMotion: 'reduce' });
  await shop.start();
  // Sizes in rem double with this: 16 pixels, the usual default, become 32. The style belongs to
  // the loaded document, so a full reload on the way would lose it.
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  await read('home');

  await press('button', 'Czego szukasz?');
  await type(/./, 'Słuchawki Aurvox', 'searchbox');
  await read('search');
  await page.keyboard.press('Enter');
  await find('heading', /^Słuchawki Aurvox Studio/).waitFor();
  await read('listing');
  await press('button', /^Słuchawki Aurvox Studio/);
  await find('button', /^U Ciebie/).waitFor();
  await read('product');
  await press('button', /^U Ciebie/);
  await page.getByRole('dialog').waitFor();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  // Closing the drawer by key has to give the focus back to the button that opened it.
  await expect(find('button', /^U Ciebie/)).toBeFocused();
  await press('button', /^(Dodaj )?do koszyka/i);
  await find('dialog', 'Dodano do koszyka').waitFor();
  await read('precart');
  // Asks without waiting, which works because the screen has settled in the reading above. The
  // step is skipped where the button is not offered.
  if (await find('button', /^Zobacz akcesoria$/).isVisible()) await press('button', /^Zobacz akcesoria$/);
  await press('button', 'Przejdź do koszyka');
  await find('button', /^Przejdź do dostawy/).waitFor();
  await read('cart');
  await press('button', /^Przejdź do dostawy/);
  await find('button', 'Kup bez logowania').waitFor();
  await read('login');
  await press('button', 'Kup bez logowania');

  await find('button', /Paczkomat/).waitFor();
  await read('delivery');
  await press('button', /Paczkomat/);
  // The line break is typed as Enter, which sends the search off.
  await type(/./, 'Warszawa\n');
  await press('tab', 'Lista');
  await find('button', /WAW01M/).waitFor();
  await read('lockers');
  await press('button', /WAW01M/);
  await press('button', 'Odbiorę tutaj');
  await find('dialog', /^Kiedy/).waitFor();
  await read('calendar');
  await press('button', /poniedziałek|wtorek|środa|czwartek/i);
  await press('button', 'Zapisz');
  await expect(find('dialog', /^Kiedy/)).toBeHidden();
  await press('button', 'Przejdź do płatności');

  await find('radio', /^BLIK/).waitFor();
  await read('payment');
  await press('radio', /^BLIK/);
  await press('button', 'Przejdź do adresu');

  await find('textbox', /^Imię/).waitFor();
  // Sent while still empty, to see that the refusal leads to a field and explains itself.
  await press('button', 'Przejdź do podsumowania');
  await seeError();
  await read('address');
  // The names of the entries are used as the beginnings of the fields' labels, and so as patterns.
  for (const [label, value] of Object.entries({ ...OLA, 'E-mail': 'ola@example.test' })) {
    await type(new RegExp(`^${label}`), value);
  }
  await press('checkbox', /akceptuję/);
  await press('button', 'Przejdź do podsumowania');

  await type('Kod BLIK', '111111');
  await read('summary');
  await press('button', 'Kupuję i płacę');
  await expect(page.getByRole('alert').filter({ hasText: /odrzuc/i })).toBeVisible();
  await read('declined');
  // The refused code has to be gone from the field by now, because typing would add to it.
  await type('Kod BLIK', '123456');
  await press('button', 'Zapłać BLIKIEM');
  await expect(page.getByText('Zapłacono')).toBeVisible();
  await read('paid');

  // Comparing the whole list also proves that there is a single order, besides its having been
  // charged.
  expect((await placed(page)).map(({ charged }) => charged > 0)).toEqual([true]);
  expect(flaws).toEqual([]);
});

test('a customer sends back and complains by keyboard alone, and no others learn who it is', async ({ page, shop }) => {
  const { find, press, type, seeError } = keysOf(page);
  const eavesdropper = new Eavesdropper(page);
  // Begins before the shop is opened, so that what is sent during loading is heard too.
  await eavesdropper.listen();
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await shop.start({ customer: STALA });
  // As whoever comes from the browser's own bar by Shift+Tab: ours is the last in the page.
  await find('tab', 'Moje konto').focus();
  await press('tab', 'Moje konto');
  await press('button', 'Zwroty');
  await press('tab', 'Zgłoś zwrot');
  await press('button', 'Zwróć produkty');

  await find('heading', 'Co zwracasz?').waitFor();
  await press('button', 'Dalej');
  await expect(page.getByRole('alert').filter({ hasText: 'Zaznacz przynajmniej jeden' })).toBeVisible();
  await press('checkbox', /./);
  await press('button', 'Podaj powód zwrotu');
  await press('textbox', 'Dlaczego zwracasz?');
  await press('button', 'Zamówiłem przez pomyłkę');
  await type(/^Opis/, 'Mam już taki.');
  await press('button', 'Zapisz');
  await press('button', 'Zmień sposób zwrotu');
  await press('radio', /Oddam w sklepie/);
  await press('button', 'Zapisz');
  await press('button', 'Dalej');
  await press('button', 'Uzupełnij dane');
  await press('button', 'Zapisz');
  await seeError();
  await type('Nr konta', ACCOUNT_NUMBER);
  await press('button', 'Zapisz');
  await press('button', 'Przejdź do podsumowania');
  await press('button', 'Wyślij zgłoszenie');
  await find('heading', 'Mamy Twoje zgłoszenie').waitFor();

  await press('tab', 'Moje konto');
  await press('button', 'Reklamacje');
  const { data } = await shop.api('GET /api/refund-complaint/orders', undefined, { 'pagination-limit': '50' });
  // The place of the purchase in the seed serves as its place in the answer. This holds while both
  // lists have the same order and the purchase is among the 50 asked for.
  const { number } = data.elements[pastPurchases().findIndex(({ key }) => key === 'one')];
  await type(/zamówieni/, number);
  await page.keyboard.press('Enter');
  await press('button', new RegExp(`${number}$`));
  await press('button', 'Zgłoś produkt');
  await press('radio', 'Produkt różni się od opisu');
  await press('button', 'Dalej');
  // Stricter than the check between steps, which accepts a focus on anything but the body: here
  // the new step's heading must have it.
  await expect(find('heading', 'Opisz problem')).toBeFocused();
  await press('button', 'Dalej');
  await seeError();
  await type(/^Opis/, 'Ekspres jest zielony, a miał być biały.');
  await press('radio', /Gwarancja/);
  await press('radio', 'Naprawa produktu');
  await press('radio', 'Tak');
  await press('button', 'Dalej');
  await find('heading', 'Kto zgłasza').waitFor();
  await press('radio', /Oddam produkt w sklepie/);
  await press('checkbox', 'Nie mam konta bankowego');
  await press('button', 'Dalej');
  await press('button', 'Wyślij reklamację');
  await find('heading', 'Mamy Twoją reklamację').waitFor();

  // This customer has agreed to no cookies.
  await eavesdropper.readStorage();
  // Shows that the eavesdropper has really heard something in these places. Without that, the
  // empty result below would prove nothing.
  expect(eavesdropper.places).toEqual(expect.arrayContaining(['data layer', 'harvester']));
  // The account number is sought without its spaces, so 12 34 would be looked for as 1234.
  expect(eavesdropper.findTold([STALA, ACCOUNT_NUMBER.replace(/ /g, '')])).toEqual([]);
});

test('whoever goes by keys and by ear keeps their place, and hears of a total once it has changed', async ({
  page,
  shop,
}) => {
  const { press } = keysOf(page);
  await shop.start({ customer: ANNA, cart: [MOUSE], prepare: compared(WASHERS) });
  await openComparison(page);
  const neighbour = page.locator('.comparison-cell').nth(2).getByRole('button').first();
  // Read before the removal, because afterwards the same position stands for another cell. The
  // focus is expected to pass to this neighbour.
  const name = await neighbour.textContent();
  await page
    .getByRole('button', { name: /^Usuń z porównania/ })
    .nth(1)
    .press('Enter');
  await expect(page.locator('.comparison-cell')).toHaveCount(3);
  await expect(page.locator(':focus')).toHaveText(name!);
  // Losing the connection brings up an alert. Neither its coming nor the return of the connection
  // may take the focus away.
  await page.context().setOffline(true);
  await page.getByRole('alert').getByRole('heading').waitFor();
  await page.context().setOffline(false);
  await expect(page.locator(':focus')).toHaveText(name!);

  await shop.open(FORM_PAGE);
  await press('textbox', /^Temat/);
  await press('button', 'Pytanie o produkt');
  await expect(page.getByRole('textbox', { name: /^Temat/ })).toHaveValue('Pytanie o produkt');

  // Finds visible live regions that hold the total. Comparing with a list of one pattern, as
  // below, also requires that there is exactly one such region, so the sum is not read out twice.
  const total = page.locator('[role=status], [aria-live]').filter({ hasText: 'Do zapłaty', visible: true });
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await press('button', 'Zwiększ liczbę sztuk');
  await expect(total).toHaveText([/^Do zapłaty \d/]);

  await openTransportStep(page);
  // Without this wait, the count of none could be right merely because the region had not appeared
  // yet. Arriving at the step must announce no total; choosing a delivery must.
  await shop.settle();
  await expect(total).toHaveCount(0);
  await press('button', /^Dostawa dziś/);
  await expect(total).toHaveText([/^Do zapłaty \d/]);
});
