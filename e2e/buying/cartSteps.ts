import type { Page } from '@playwright/test';
import { seeDrawer } from './checkoutSteps';
import { exactButton } from '../locators';
import type { Shop, Visitor } from '../Shop';
import { write } from '../finger';

export const SPEAKER = 9017;
/** Cheaper with MINUS10, and for members. */
export const WITH_CODE = 100_099;
export const LAPTOP = 9010;
export const LAST_KETTLE = 9016;
export const SELLERS_GRILL = 9008;
export const SELLERS_SPEAKER = { offer: 90_175, quantity: 2 };

/** Products by the kind of gift that they earn. */
export const GIFTED = { oneOfThree: 9031, twoDifferent: 9032, twoPieces: 9033, soldOut: 9034, firstGeneration: 9035 };

export const cartPage = (page: Page) => page.locator('.marketplace-index, .cart-index');

/** Ends when the cart has been read, with all that its lines show. */
export async function showCart(page: Page, { shop }: { shop: Shop }): Promise<void> {
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await cartPage(page).waitFor();
  await shop.settle();
}

export async function scrollToTotals(page: Page): Promise<void> {
  await page.getByRole('region', { name: 'Podsumowanie kosztów' }).scrollIntoViewIfNeeded();
}

export async function typeCode(page: Page, code: string): Promise<void> {
  await exactButton(page, 'Wpisz kod rabatowy').tap();
  await write((await seeDrawer(page, 'Wpisz kod rabatowy')).getByRole('textbox'), code);
  await exactButton(page, 'Zastosuj').tap();
}

export function withCodes(...codes: string[]) {
  return (api: Visitor) => api('POST /api/carts/promo-codes', { add: codes, remove: [] });
}

/** The customer has left the product in their cart on another phone. */
export function withRememberedCart(email: string, productId: number) {
  return async (_: Visitor, shop: Shop) => {
    const elsewhere = await shop.visit(email);
    await elsewhere('PUT /api/carts/items', { offer_id: productId * 10, quantity: 1 });
  };
}
