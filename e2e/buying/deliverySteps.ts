import { expect, type Locator, type Page } from '@playwright/test';
import { button, dialog, tab } from '../locators';
import type { Visitor } from '../Shop';
import { write } from '../finger';

export const ANNA = 'anna@example.test';
/** Cheap enough for its delivery to cost something; stores 102, 105 and 115 have it. */
export const MOUSE = 9011;
export const WASHER = 100_001;
export const ONLY_IN_STORES = 9012;

export const WARSAW = { latitude: 52.2297, longitude: 21.0122 };

export async function addSellersParcel(api: Visitor): Promise<void> {
  expect((await api('POST /api/mp/carts/carts/1002/items', { item_id: 9017, quantity: 1 })).status).toBeLessThan(300);
}

/** Carrying the washing machine in, which only the courier does. */
export async function addCarrying(api: Visitor): Promise<void> {
  const [line] = (await api('GET /api/mp/carts/step/list')).data.legacy_cart._embedded.items.elements;
  const { status } = await api('PUT /api/carts/services/multiple', [
    { serviceId: 801, parentHash: line.cart_item.hash },
  ]);
  expect(status).toBeLessThan(300);
}

export function block(page: Page, seller = 'Quendrix'): Locator {
  return page.locator('.transport-list > section').filter({ hasText: `Wysyła ${seller}` });
}

export function tile(page: Page, name: string, seller?: string): Locator {
  return block(page, seller)
    .locator('.tile')
    .filter({ has: page.locator('.choice', { hasText: name }) });
}

export function chooseTile(page: Page, name: string, seller?: string): Promise<void> {
  return tile(page, name, seller).locator('.choice').tap();
}

export async function openTransportStep(page: Page, { asGuest = false } = {}): Promise<void> {
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await page.locator('.page-bar').getByRole('button').first().tap();
  if (asGuest) await button(page, 'Kup bez logowania').tap();
  await page.locator('.transport-list, [role=alert]:has-text("sposobów dostawy")').first().waitFor();
}

/** In the modal that is open. */
export async function pickFromList(page: Page, text: string | RegExp): Promise<void> {
  await tab(page, 'Lista').tap();
  await page.locator('.pos-item .choice').filter({ hasText: text }).first().tap();
  await button(page.locator('.pos-list'), 'Odbiorę tutaj').tap();
}

export async function searchFor(page: Page, place: string): Promise<void> {
  const field = page.getByRole('search').getByRole('textbox');
  await write(field, place);
  await field.press('Enter');
}

export async function allowPosition(page: Page, position = WARSAW): Promise<void> {
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation(position);
}

export async function openStoreFinder(page: Page): Promise<void> {
  await button(page, 'Znajdź sklep').first().tap();
  await page.locator('.leaflet-tile-loaded').first().waitFor();
}

/** On a product's page. */
export async function findInStores(page: Page, place: string, opener = 'Zamów ze sklepu'): Promise<void> {
  await button(page, opener).first().tap();
  const modal = dialog(page, 'Dostępność w sklepach');
  await write(modal.getByRole('textbox'), place);
  await button(modal, 'Sprawdź dostępność').tap();
}
