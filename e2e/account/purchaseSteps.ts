import { expect, type Page } from '@playwright/test';
import { seeDrawer } from '../buying/checkoutSteps';
import type { Shop, Visitor } from '../Shop';
import { write } from '../finger';
import { openAccount, seeHeading, tapButton } from './customerSteps';

/** The customer with orders of every kind. */
export const BUYER = 'stala@example.test';

async function findOrder(api: Visitor, productIds: number[]): Promise<{ number: string; unique_hash: string }> {
  const { data } = await api('GET /api/customers/orders/search?filter={"orders_status_groups":[5]}');
  return data.elements.find(({ items }: { items: { product_id: number }[] }) =>
    productIds.every((id) => items.some(({ product_id }) => product_id === id)),
  );
}

/** The menu of the order with these products, which must have arrived. */
export async function openMenuOf(shop: Shop, productIds: number[]): Promise<void> {
  const { page } = shop;
  const { number } = await findOrder(shop.api, productIds);
  await openAccount(page);
  await page.getByRole('button', { name: 'Moje zamówienia' }).tap();
  const search = page.getByRole('searchbox', { name: 'Numer zamówienia lub produkt' });
  await write(search, number);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Wszystkie 1', exact: true }).waitFor();
  await tapButton(page, /opcje/);
  await seeDrawer(page, new RegExp(number));
}

export async function buyAgain(shop: Shop, productIds: number[]): Promise<void> {
  await openMenuOf(shop, productIds);
  await tapButton(shop.page, 'Kup ponownie');
  await seeHeading(shop.page, 'Kup ponownie');
}

/** Opens the form for the products of that order. */
export async function rateOrder(shop: Shop, productIds: number[]): Promise<void> {
  await openMenuOf(shop, productIds);
  await tapButton(shop.page, 'Oceń produkty');
  await shop.page.locator('.multiple-opinions-form').waitFor();
}

/** Five stars and a few words for each product. */
export async function fillOpinions(page: Page, titles: string[]): Promise<void> {
  const products = page.locator('.multiple-opinions-form fieldset.product');
  for (const [index, title] of titles.entries()) {
    const product = products.nth(index);
    for (const feature of await product.getByRole('radiogroup').all()) await feature.locator('label').last().tap();
    await write(product.getByLabel('Tytuł'), title);
    await write(product.getByLabel('Treść opinii'), 'Działa jak trzeba.');
  }
  await write(page.getByLabel('Podpis'), 'Basia');
}

export async function openDocuments(page: Page): Promise<void> {
  await openAccount(page);
  await page.getByRole('button', { name: 'Paragony i faktury' }).tap();
  await seeHeading(page, 'Paragony i faktury');
}

/** From the list of documents. */
export async function addPaper(page: Page, number: string, amount: string): Promise<void> {
  await tapButton(page, 'Dodaj dokument');
  const drawer = await seeDrawer(page, 'Dodaj dokument');
  await write(drawer.getByLabel('Numer dokumentu'), number);
  await write(drawer.getByLabel('Kwota brutto'), amount);
  const add = drawer.getByRole('button', { name: 'Dodaj dokument' });
  // Its wheel turns until the numbers are known that there are, which nobody types as fast.
  await expect(add).not.toHaveAttribute('aria-busy', 'true');
  await add.tap();
}

/** By which anybody may follow the order with these products. */
export async function trackingLinkOf(shop: Shop, productIds: number[]): Promise<string> {
  const { unique_hash: hash } = await findOrder(await shop.visit(BUYER), productIds);
  return `/status-zamowienia/${hash}`;
}

export async function openHelpPage(page: Page, shop: Shop): Promise<void> {
  await shop.open('/centrum-pomocy/sledzenie-zamowienia');
  await page.getByText('Ostatnie zamówienie').waitFor();
}
