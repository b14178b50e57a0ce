import { exactButton } from '../locators';
import { expect, test } from '../test';
import { cartPage, GIFTED, showCart, SPEAKER } from './cartSteps';
import { seeDrawer } from './checkoutSteps';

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
