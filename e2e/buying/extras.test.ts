import { pressBack, write } from '../finger';
import { seeDrawer } from './checkoutSteps';
import { findInStores } from './deliverySteps';
import {
  addButton,
  addToCart,
  answerQuestions,
  chooseOldDevice,
  chooseWarranty,
  drawer,
  KETTLE,
  openCart,
  openSection,
  openWarranty,
  PHONE,
  servicesView,
  WASHER,
  withServices,
} from './extrasSteps';
import { button, dialog, exactButton } from '../locators';
import { expect, test } from '../test';

test('a foil, a wrap, a warranty and an accessory chosen on the way are all in the cart', async ({ page, shop }) => {
  await shop.start();
  await shop.openProduct(PHONE);
  await openSection(page, /Usługi/);
  const services = servicesView(page);
  await services.getByRole('checkbox', { name: /^Folia ochronna/ }).tap();
  await services.getByRole('checkbox', { name: /^Szkło/ }).tap();
  await services.getByRole('checkbox', { name: /^Pakowanie/ }).tap();
  const wraps = await seeDrawer(page, 'Pakowanie na prezent');
  await exactButton(wraps, /^Miętowe/).tap();
  await exactButton(wraps, 'Dodaj').tap();
  await expect(services.getByRole('checkbox', { name: /^Pakowanie/ })).toBeChecked();
  await exactButton(services, 'Zamknij').tap();

  const precart = await addToCart(page);
  await expect(precart).toContainText(/\+ Szkło.*, Pakowanie na\sprezent/);
  // What is only chosen isn't in the cart's total yet.
  const cart = precart.getByRole('button', { name: 'Pokaż koszyk' });
  await expect(cart).toContainText(/\d\szł/);
  await chooseWarranty(page);
  await expect(cart).toHaveText('Pokaż koszyk');
  await exactButton(precart, 'Zobacz akcesoria').tap();
  await exactButton(precart, /^Dodaj:/)
    .first()
    .tap();
  await expect(exactButton(precart, /^Dodano:/)).toBeVisible();
  await exactButton(precart, 'Przejdź do koszyka').tap();

  await expect(page.locator('.selected-service')).toHaveText([/Pełna ochrona na 2\slata/, /Szkło/, /Miętowe/]);
  await expect(page.getByRole('tab', { name: /^Koszyk/ })).toContainText('2');
});

test("a line's warranty changes only with 'choose', and can be dropped", async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE], prepare: withServices([42_240]) });
  await openCart(page);
  const onLine = page.locator('.selected-service');
  const open = async () => {
    await exactButton(page, /^Ochrona/)
      .first()
      .tap();
    const group = await openWarranty(page);
    await expect(group.getByRole('tab', { name: 'Jednorazowo' })).toHaveAttribute('aria-selected', 'true');
    await group.getByText('Co miesiąc').tap();
    await expect(group.getByRole('radio', { name: /^2 lata/ })).toBeChecked();
    return group;
  };

  await exactButton(await open(), 'Anuluj').tap();
  await expect(onLine).not.toContainText('mies.');
  await exactButton(await open(), 'Wybierz').tap();
  await expect(onLine).toContainText('mies.');

  await exactButton(onLine, /^Usuń/).tap();
  await exactButton(drawer(page), 'Zrezygnuj').tap();
  await expect(onLine).toHaveCount(0);
});

test("a line's services lie behind a postcode, and cost less once plus is in the cart", async ({ page, shop }) => {
  await shop.start({ cart: [WASHER] });
  await openCart(page);
  await exactButton(page, 'Usługi').tap();
  await write(drawer(page).getByRole('textbox'), '00-001');
  await page.keyboard.press('Enter');

  await exactButton(page, 'Szczegóły usługi: Wniesienie do mieszkania').tap();
  await exactButton(page, 'Dodaj usługę').tap();
  await expect(page.getByRole('checkbox', { name: /^Wniesienie do/ })).toBeChecked();

  await exactButton(page, /Zapłać mniej za usługi/).tap();
  const offer = drawer(page);
  await expect(offer).toContainText('oszczędzisz 20,00 zł');
  await exactButton(offer, 'Dodaj do koszyka').tap();
  await expect(page.getByRole('checkbox', { name: /29,00 zł z\sPlusem zamiast 49,00 zł/ })).toBeChecked();
});

test('one standalone service is removed and the other stays, until it is removed too', async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE], prepare: withServices([], [841, 843]) });
  await openCart(page);
  await exactButton(page, /^Usuń: Powiadomienia/).tap();
  await exactButton(drawer(page), 'Usuń').tap();
  await expect(page.locator('.selected-service')).toHaveText([/Zdalna pomoc/]);
  await exactButton(page, /^Usuń: Zdalna pomoc/).tap();
  await exactButton(drawer(page), 'Usuń').tap();
  await expect(page.locator('.selected-service')).toHaveCount(0);
  await expect(exactButton(page, /^Usługi do zamówienia/)).toBeFocused();
});

test('a valuation says when it could not be saved, and lasts over a restart', async ({ page, shop, sandbox }) => {
  await shop.start();
  await shop.openProduct(PHONE);
  const valuation = await chooseOldDevice(page);
  await answerQuestions(page, 'Tak', 'Nie');
  await expect(valuation).toContainText('708,00 zł');
  await answerQuestions(page, 'Tak', 'Tak');
  await exactButton(valuation, 'Dalej').tap();

  await sandbox.fault({ kind: 'status', status: 400, method: 'PUT', path: '/api/device-buyback/valuation', times: 1 });
  await exactButton(valuation, 'Zapisz wycenę').tap();
  await expect(page.getByText('Nie udało się zapisać wyceny').first()).toBeVisible();
  await exactButton(valuation, 'Zapisz wycenę').tap();
  await expect(valuation).toBeHidden();

  await page.reload();
  await page.locator('.home').waitFor();
  await shop.openProduct(PHONE);
  await expect(page.locator('.repurchase-valuation')).toContainText(/Norvia N11.*708,00\szł/);
});

test('what is chosen on a page outlasts a look at the cart and a restart, and goes with the product from a store', async ({
  page,
  shop,
}) => {
  await shop.start();
  await shop.openProduct(PHONE);
  await openSection(page, /Usługi/);
  await servicesView(page)
    .getByRole('checkbox', { name: /^Folia ochronna/ })
    .tap();
  await exactButton(servicesView(page), 'Zamknij').tap();
  await openSection(page, /Gwarancja Plus/);
  await chooseWarranty(page);
  await exactButton(page.locator('.product-menu-warranties'), 'Zamknij').tap();

  await openCart(page);
  await pressBack(page);
  await expect(page.locator('.product-bookmarks-item-warranties')).toHaveText(/Pełna ochrona na 2\slata/);
  await page.reload();
  await page.locator('.home').waitFor();
  await shop.openProduct(PHONE);
  await expect(page.locator('.product-bookmarks-item-warranties')).toContainText('Pełna ochrona');
  await expect(addButton(page)).toContainText('zł + dodatki');

  await findInStores(page, 'Warszawa', 'Dostępność w sklepach');
  await exactButton(dialog(page, 'Dostępność w sklepach'), 'Do koszyka').first().tap();
  await button(dialog(page, 'Dodano do koszyka'), 'Pokaż koszyk').tap();
  await expect(page.locator('.selected-service')).toHaveText([/Pełna ochrona na 2\slata/, /Folia/]);
});
