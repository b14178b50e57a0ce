import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { pressBack, write } from '../finger';
import { exactButton, frontButton, heading } from '../locators';
import { expect, test } from '../test';
import { cartPage, GIFTED, LAST_KETTLE, showCart, SPEAKER } from './cartSteps';
import {
  acceptRegulations,
  addressForm,
  fill,
  goOn,
  leaveCart,
  OLA,
  reachAddress,
  seeDrawer,
  withChoices,
} from './checkoutSteps';
import { pickFromList, searchFor } from './deliverySteps';
import { amountIn, placed } from './orderSteps';

// The retailer's cart alone, which has a checkout of its own.
test.use({ entry: 'olderCheckout.html' });

test('a gift is chosen and given back, and the cart is emptied', async ({ page, shop }) => {
  await shop.start({ cart: [GIFTED.firstGeneration, SPEAKER] });
  await showCart(page, { shop });
  const choice = await seeDrawer(page, 'Wybierz gratis');
  await choice.getByRole('checkbox').first().tap();
  await exactButton(page, 'Dodaj do koszyka').tap();
  const gift = cartPage(page).locator('.gratis-products-list-item');
  await expect(gift).toContainText('Gratis');

  await exactButton(page, /^Usuń z koszyka: Mysz/).tap();
  await exactButton(await seeDrawer(page, 'Usunąć gratis z koszyka?'), 'Tak, usuń').tap();
  await expect(gift).toHaveCount(0);
  await expect(cartPage(page).locator('.checkout-product')).toHaveCount(2);

  await exactButton(page, 'Usuń wszystkie produkty z koszyka').tap();
  await exactButton(await seeDrawer(page, 'Usunąć wszystko z koszyka?'), 'Tak, wyczyść koszyk').tap();
  await exactButton(page, 'Przejdź do zakupów').tap();
  await expect(page.locator('.home')).toBeInViewport();
});

test('another delivery address and a paper document outlast a change of the delivery', async ({ page, shop }) => {
  await shop.start({ customer: 'anna@example.test', cart: [LAST_KETTLE], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  await page.getByRole('switch', { name: 'Inny adres dostawy' }).tap();
  await fill(addressForm(page, 'Adres dostawy'), OLA);
  await page.getByRole('radio', { name: 'Papierowy' }).tap();
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  const summary = page.locator('.cart-summary');
  await heading(summary, 'Twoje dane').waitFor();

  for (const back of ['Przejdź do podsumowania', 'Przejdź do adresu', 'Przejdź do płatności']) {
    await pressBack(page);
    await expect(frontButton(page, back)).toBeInViewport();
  }
  await page.locator('.transport-step .choice', { hasText: 'Jeszcze dziś' }).tap();
  await goOn(page, 'Przejdź do płatności');
  await goOn(page, 'Przejdź do adresu');
  await expect(page.getByRole('switch', { name: 'Inny adres dostawy' })).toBeChecked();
  await expect(addressForm(page, 'Adres dostawy').getByLabel('Ulica')).toHaveValue('Polna');
  await goOn(page, 'Przejdź do podsumowania');
  await heading(summary, 'Twoje dane').waitFor();
  await write(page.getByLabel('Kod BLIK'), '123456');
  await frontButton(page, /^Kupuję/).tap();
  await expect.poll(async () => (await placed(page)).length).toBe(1);
  const [{ orders }] = await placed(page);
  expect(orders).toMatchObject([{ addresses: { shipping: { street: 'Polna' } }, invoice: { type: 1 } }]);
});

test('a guest buys by locker and bank transfer, for one total all the way', async ({ page, shop }) => {
  await shop.start({ cart: [SPEAKER] });
  await showCart(page, { shop });
  const total = await amountIn(cartPage(page).locator('.marketplace-navigation .total'));
  await leaveCart(page);
  await exactButton(page, 'Kup bez logowania').tap();
  await page.locator('.transport-step .choice', { hasText: 'Paczkomat' }).tap();
  await searchFor(page, 'Warszawa');
  await pickFromList(page, 'WAW01M');
  await goOn(page, 'Przejdź do płatności');
  await page.locator('.payments-list').getByText('Przelew tradycyjny', { exact: true }).tap();
  await goOn(page, 'Przejdź do adresu');
  await fill(addressForm(page), { ...OLA, 'E-mail': 'ola@example.test' });
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');

  const summary = page.locator('.cart-summary');
  await heading(summary, 'Twoje dane').waitFor();
  expect(await amountIn(summary.getByText('Do zapłaty').last().locator('..'))).toBe(total);
  await frontButton(page, /^Kupuję/).tap();
  const amount = page.getByRole('listitem').filter({ hasText: 'Kwota' });
  await expect(amount).toBeVisible();
  expect(await amountIn(amount)).toBe(total);
  const [{ orders }, ...more] = await placed(page);
  expect(more).toEqual([]);
  expect(orders).toMatchObject([{ total, delivery: { point: 'WAW01M' } }]);
});
