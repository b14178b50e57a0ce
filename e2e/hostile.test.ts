/*
 * Takes three customers through the shop while its texts are hostile: a guest, Anna with an
 * account, and one with a long history. The look fixture makes the sandbox hostile and sets up a
 * guard and an eavesdropper before a test starts the shop. A test then calls look on each screen
 * it reaches, which inspects the screen and reads the storage. After the last step the fixture
 * judges the whole walk: no harm done, no secret heard, and enough heard for that silence to mean
 * something.
 */
import type { Page } from '@playwright/test';
import { hostile } from '../sandbox/model/hostileText';
import { addToCart as putInCart, headphonesOf } from '../sandbox/orderSteps';
import { KNOWN_PASSWORD } from '../sandbox/seed/customers';
import { GIFT_CARD_PIN, GiftCardNumber } from '../sandbox/seed/giftCards';
import { SELLERS_GRILL, showCart } from './buying/cartSteps';
import { offers, openFilters, searchFor, type } from './shopping/catalogueSteps';
import { acceptRegulations, addressForm, fill, goOn, OLA, seeDrawer, STREET } from './buying/checkoutSteps';
import { logIn, openAccount, seeHeading, tapButton } from './account/customerSteps';
import { chooseTile, openTransportStep, pickFromList, searchFor as searchPoints } from './buying/deliverySteps';
import { addToCart, PHONE } from './buying/extrasSteps';
import { openComplaint } from './account/complaintSteps';
import { FORM_PAGE, formOn } from './account/formSteps';
import { notification, openInbox } from './account/notificationSteps';
import { searchOrders, seeOrders } from './account/orderSteps';
import { trackingLinkOf } from './account/purchaseSteps';
import { ACCOUNT_NUMBER, beginReturn, chooseProduct, giveAccount, openFiledReturn, STALA } from './account/returnSteps';
import { Eavesdropper } from './hostile/Eavesdropper';
import { Guard } from './hostile/Guard';
import { compared, openComparison, openWishList, WASHERS, wished } from './shopping/listSteps';
import { dialog, frontButton, heading, tab } from './locators';
import { atBank, goods, summary, tiles, typeCard } from './buying/orderSteps';
import { write } from './finger';
import { expect, test as base } from './test';
import { beDeveloper, openTools } from './toolbarSteps';
import { openView, sheetOf } from './shopping/productPageSteps';
import { openReviews } from './shopping/reviewSteps';

// The shop in which every name is an attack, on a phone, where secrets have a place of their own.

const ANNA = 'anna@example.test';
const CARD = '4111111111111111';
/**
 * Mistakes count as secrets too: a wrong password or PIN is often close to the right one.
 */
const WRONG_PASSWORD = 'Pomylka987';
const WRONG_PIN = '8642';
const [DECLINED_BLIK, BLIK] = ['111111', '908172'];
/**
 * Whatever is added to the steps as a password, code or number belongs here as well, since the
 * search finds nothing but these values and the tokens. The account number loses its spaces
 * because a value of digits alone is also found when written in groups.
 */
const SECRETS = [
  KNOWN_PASSWORD,
  WRONG_PASSWORD,
  CARD,
  DECLINED_BLIK,
  BLIK,
  GiftCardNumber.LOOSE_200,
  GIFT_CARD_PIN,
  WRONG_PIN,
  ACCOUNT_NUMBER.replace(/ /g, ''),
];

const test = base.extend<{ look: Guard['look']; back: () => Promise<void> }>({
  // The phone and the sandbox aren't used by name, but asking for them has them set up before this
  // fixture goes on.
  look: async ({ page, shop, phone: _phone, sandbox: _sandbox }, use) => {
    const [guard, eavesdropper] = [new Guard(shop), new Eavesdropper(page)];
    // Comes before the test's own steps, so the shop already starts with hostile names. A refusal
    // stops the test here, which would otherwise walk through harmless texts and pass.
    await expect(await page.request.post('/_sandbox/hostile-text')).toBeOK();
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await guard.watch();
    // Has to happen before the page loads: the script that listens in the page must run ahead of
    // the application.
    await eavesdropper.listen();
    // Storage is read after every look, so that a value that is gone by the end is still noticed.
    await use(async (...screen) => {
      await guard.look(...screen);
      await eavesdropper.readStorage();
    });
    // Soft, so that a harm found on some screen doesn't keep the leaks from being reported too.
    expect.soft([...guard.harms]).toEqual([]);
    expect.soft(eavesdropper.findLeaks(SECRETS)).toEqual([]);
    // The tokens are picked out of the platform's answers. Without any, the search above would
    // have covered only the fixed secrets.
    expect(eavesdropper.tokens).not.toEqual([]);
    // Some send what they have gathered only once nothing more has come for a while.
    const places = expect.poll(() => eavesdropper.places);
    // Each of these must have carried something, or an empty list of leaks would only mean that
    // nobody was listening. Other places may turn up as well.
    await places.toEqual(
      expect.arrayContaining([
        'debug log',
        'data layer',
        'tracking events',
        'marketing script',
        'harvester',
        'collector',
        'AppsFlyerPlugin',
        'FirebaseAnalytics',
      ]),
    );
  },
  back: ({ page, phone, shop }, use) =>
    use(async () => {
      // Sent as the phone's own event, the way the application hears of the button on a device.
      await phone.emit('App', 'backButton');
      await shop.settle();
      // A drawer that is closing has lost its class but can still be seen, and would get in the
      // way of the next tap.
      await expect(page.locator('.drawer:not(.is-open):visible')).toHaveCount(0);
    }),
});

// Each goes a long way and looks at every screen.
test.slow();

async function chooseFirstDay(page: Page) {
  const calendar = dialog(page, /^Kiedy/);
  // Takes the last of the days that can be chosen, leaving out those whose text contains "sobot",
  // so the result depends on what the calendar offers.
  await calendar.locator('.days button:enabled').filter({ hasNotText: 'sobot' }).last().tap();
  await frontButton(calendar, 'Zapisz').tap();
  // Whoever calls this looks at the screen below next, so the calendar must be gone first.
  await expect(calendar).toBeHidden();
}

test('a guest looks around among hostile names, and pays by BLIK', async ({ page, phone, shop, look, back }) => {
  await shop.start({
    consent: 'given',
    // Fills both lists before the shop opens, one after the other.
    prepare: async (api) => [await wished([PHONE, SELLERS_GRILL])(api), await compared(WASHERS)(api)],
  });
  await look('home', { isLong: true });
  await openWishList(page);
  await look('wish-list');
  await page.locator('.lazy-wish-offer [aria-haspopup]').first().tap();
  await look('wish-list-actions');
  // The first step back closes the actions, the second leaves the wish list.
  await back();
  await back();
  await openComparison(page);
  await look('comparison');
  await back();

  const asked: string[] = [];
  // Splits the path before decoding it. A phrase sent as "a%2Fb" then stays one piece, "a/b",
  // where decoding first would break it in two.
  page.on('request', (request) => asked.push(...new URL(request.url()).pathname.split('/').map(decodeURIComponent)));
  await type(page, 'AGD Express');
  await look('suggestions');
  const phrase = hostile('Grill', { isLong: false });
  await searchFor(page, phrase);
  await offers(page).first().waitFor();
  // The phrase must appear whole as one part of a path, so none of its characters has changed the
  // address that was asked for.
  expect(asked).toContain(phrase);
  await look('results', { isLong: true });
  await openFilters(page);
  await look('filters');
  await back();
  await back();
  await searchFor(page, hostile('qwertyuiop'));
  await seeHeading(page, 'Nic nie znaleźliśmy');
  await look('no-results');
  await back();
  // Emptying the field brings up the earlier searches, the hostile ones among them.
  await type(page, '');
  await look('recent-searches');

  await shop.open(goods().sellers[1001].link);
  await offers(page).first().waitFor();
  await look('sellers-listing');
  await shop.openProduct(PHONE);
  await look('product', { isLong: true });
  await openReviews(page);
  await look('reviews', { isLong: true });
  await tapButton(page, /Marta z Torunia/);
  await look('review');
  await back();
  await back();
  await shop.openProduct(9003);
  await look('outlet-piece');
  await shop.openProduct(SELLERS_GRILL);
  await look('sellers-product', { isLong: true });
  await frontButton(page, /^Opis produktu/).tap();
  await look('description');
  // The seller has laid a sheet over the whole screen.
  await sheetOf(page).getByText('Zdjęcia mogą różnić się').tap({ trial: true });
  await back();
  await openView(page, /^Raty/);
  await look('instalments');
  await back();
  await page.locator('.marketplace-seller button:visible').first().tap();
  await look('seller');
  await page.getByRole('dialog').getByRole('button', { name: /zwrot/i }).tap();
  await look('sellers-returns');
  await back();
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /reklamac/i })
    .tap();
  await look('sellers-complaints');
  // Once out of the complaints and once out of the seller's details, back to the product.
  await back();
  await back();
  const precart = await addToCart(page);
  await look('precart');
  await frontButton(precart, 'Przejdź do koszyka').tap();
  await look('sellers-cart', { isLong: true });

  await openTransportStep(page, { asGuest: true });
  await chooseTile(page, 'Kurier', 'Dom i Taras');
  await look('sellers-delivery');
  await frontButton(page, /^Pokaż produkty/).tap();
  await look('parcel');
  await back();
  await goOn(page, 'Przejdź do płatności');
  await page.getByRole('radio', { name: /^BLIK/ }).tap();
  await goOn(page, 'Przejdź do adresu');
  await page.getByRole('radio', { name: 'Firma' }).tap();
  const form = addressForm(page);
  // Hostile text goes into all three fields, and the form is expected to refuse it. The refusal is
  // looked at as a screen of its own, since its messages stand beside what was typed.
  await fill(form, { 'Nazwa firmy': hostile('Firma'), Ulica: hostile('Polna'), 'E-mail': hostile('ola@example.test') });
  await goOn(page, 'Przejdź do podsumowania');
  await look('refused-address', { isLong: true });
  // The worst that the form lets through.
  const street = `"'../../escaped/${'W'.repeat(49)}`;
  // One that doesn't begin as the gift card's PIN: what is half typed is kept as well.
  await fill(form, { NIP: '5521003305' });
  // Lets whatever the NIP sets off come to an end; an answer arriving later could write over the
  // fields filled next.
  await shop.settle();
  // The street is 16 characters of quotes and path steps followed by 49 wide letters, 65 in all,
  // so it tries both the escaping and the layout.
  await fill(form, { ...STREET, Ulica: street, 'Nr domu': '../..', Telefon: OLA.Telefon });
  // 64 characters is the most that the part before the @ may have by the mail standard.
  await fill(form, { 'Nazwa firmy': hostile('Firma', { isLong: false }), 'E-mail': `${'o'.repeat(64)}@example.test` });
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await write(summary(page).getByLabel('Kod BLIK'), DECLINED_BLIK);
  // Looked at while the code is still in its field, so a copy of it in storage would be found.
  await look('sellers-summary', { isLong: true });
  // Nor does the phone's list of running applications show the code.
  expect(await phone.calls('PrivacyScreen', 'enable')).not.toEqual([]);
  await frontButton(page, 'Kupuję i płacę').tap();
  // The refusal must have arrived before the second code is written, or that code could go into a
  // form that is about to change.
  await expect(tiles(page).getByRole('alert')).toContainText('odrzucona');
  await write(tiles(page).getByLabel('Kod BLIK'), BLIK);
  await frontButton(page, 'Zapłać BLIKIEM').tap();
  await expect(tiles(page)).toContainText('Zapłacono');
  await look('paid-by-blik', { isLong: true });
});

test('Anna logs in among hostile names, and pays by gift card and card', async ({ page, shop, look, back }) => {
  await shop.start({ consent: 'given', prepare: (api) => putInCart(api, headphonesOf(goods(), 'retailer')) });
  await openAccount(page);
  // Fails on purpose, so that the mistyped password also passes through whatever is logged and
  // tracked.
  await logIn(page, ANNA, WRONG_PASSWORD);
  await page.getByRole('alertdialog').getByRole('button').tap();
  // Dismissing the alert only starts its departure. Until it has left the document it could catch
  // the taps meant for the form.
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await logIn(page, ANNA);
  await seeHeading(page, /^Cześć, /);
  await look('account');
  // Now the session comes from the phone's secure storage.
  await page.reload();
  // The first screen after the reload, and so the first to depend on the session that was kept.
  await showCart(page, { shop });
  await look('cart', { isLong: true });
  await goOn(page, /^Przejdź do dostawy/);
  await frontButton(page, 'Zobacz szczegóły').tap();
  await look('proposed-services');
  await back();

  await openTransportStep(page);
  await chooseTile(page, 'Odbiór w sklepie');
  await searchPoints(page, 'Warszawa');
  await tab(page, 'Lista').tap();
  await look('stores');
  await back();
  await chooseTile(page, 'Paczkomat');
  // The town itself is hostile this time, while the search for stores above used a plain one.
  await searchPoints(page, hostile('Warszawa', { isLong: false }));
  await tab(page, 'Lista').tap();
  await look('lockers');
  await pickFromList(page, 'WAW01M');
  await look('calendar');
  await chooseFirstDay(page);
  await look('delivery', { isLong: true });

  await goOn(page, 'Przejdź do płatności');
  await page.getByRole('checkbox', { name: /^Karta podarunkowa/ }).tap();
  await tapButton(page, 'Dodaj kolejną kartę');
  const cardForm = await seeDrawer(page, 'Wpisz dane karty');
  await write(cardForm.getByLabel('Numer karty'), GiftCardNumber.LOOSE_200);
  // The wrong PIN goes first and the right one replaces it in the same form. Each waits for its
  // answer, so the second isn't typed while the first is still being judged.
  for (const pin of [WRONG_PIN, GIFT_CARD_PIN]) {
    await write(cardForm.getByLabel('PIN', { exact: true }), pin);
    await frontButton(cardForm, 'Dodaj kartę').tap();
    await shop.settle();
  }
  await tapButton(page, 'Zapłać wybranymi kartami');
  await page.getByRole('radio', { name: /^Szybki przelew/ }).tap();
  await frontButton(page, 'Zmień bank').tap();
  await page.getByRole('radio', { name: /^Żubr Bank/ }).tap();
  await look('banks');
  await frontButton(page, 'Zapisz').tap();
  await look('payment', { isLong: true });

  await goOn(page, 'Przejdź do adresu');
  await tapButton(page, 'Wybierz z zapisanych adresów');
  await look('address-book');
  // The address book lies over the address step, which can be looked at only after it is closed.
  await back();
  await look('address');
  await fill(addressForm(page), OLA);
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await heading(summary(page), 'Twoje dane').waitFor();
  await look('summary', { isLong: true });

  await frontButton(page, 'Kupuję i płacę').tap();
  await tiles(page).waitFor();
  // Refused at the bank, the order stays unpaid, which opens the way to another means of payment
  // below.
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
  await look('refused-at-bank', { isLong: true });
  await frontButton(page, 'Zmień sposób płatności').tap();
  await page.getByRole('radio', { name: 'Karta płatnicza' }).tap();
  await look('payment-change');
  await frontButton(page, 'Przejdź do płatności').tap();
  // The card number is typed only here, after the change of payment, and the look that follows
  // reads storage while the number stands in the form.
  await typeCard(page, CARD);
  await look('card');
  await atBank(page, frontButton(page, 'Zapłać'), 'Zapłać');
  await expect(tiles(page)).toContainText('Zapłacono');
  await look('paid-by-card', { isLong: true });
});

test('whoever has bought here for long finds hostile names in everything', async ({
  page,
  phone,
  shop,
  look,
  back,
}) => {
  // Makes the customer a developer beforehand; the last steps need the tools that this brings.
  await shop.start({ customer: STALA, consent: 'given', prepare: beDeveloper });
  await openInbox(page);
  await notification(page, /^Wygrana/).tap();
  await look('notifications', { isLong: true });
  // The tapped message must not have opened another window or tab.
  expect(page.context().pages()).toHaveLength(1);
  await back();
  await seeOrders(page);
  await look('orders');
  await searchOrders(page, 'Wentylator');
  await tapButton(page, /^Zamówienie nr \d+ /);
  await seeHeading(page, 'Podsumowanie');
  await look('order', { isLong: true });
  await shop.open(await trackingLinkOf(shop, [9018]));
  await page.getByText('Historia zamówienia').waitFor();
  await look('tracking', { isLong: true });
  await openFiledReturn(page, 'Przyjęty');
  await look('filed-return', { isLong: true });
  await openComplaint(page, 2);
  await look('filed-complaint', { isLong: true });
  await shop.open(FORM_PAGE);
  await formOn(page)
    .getByLabel(/^Wiadomość/)
    .waitFor();
  await look('form', { isLong: true });

  await beginReturn(page, /Ekspres do/);
  await chooseProduct(page, 0);
  await look('return');
  await tapButton(page, 'Dalej');
  // Earlier screens may have covered the application already, so the calls are counted before the
  // account number is given. If there were 2, there must be at least 3 afterwards.
  const covered = await phone.calls('PrivacyScreen', 'enable');
  await giveAccount(page);
  await look('return-sender');
  expect((await phone.calls('PrivacyScreen', 'enable')).length).toBeGreaterThan(covered.length);

  await shop.openProduct(9018);
  await look('bought-before');
  // Left to the end, so that the requests of the return are already on the list.
  const recorded = await openTools(page, 'Zapytania API');
  await recorded
    .getByRole('button', { name: /refund/ })
    .first()
    .tap();
  // A recorded request shows raw what was sent and answered, which makes it one more place where
  // hostile text could come alive.
  await look('recorded-request');
});
