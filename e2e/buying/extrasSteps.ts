import type { Page } from '@playwright/test';
import { dialog, exactButton } from '../locators';
import type { Visitor } from '../Shop';

export const PHONE = 9018;
export const WASHER = 100_001;
export const KETTLE = 100_119;
export const SET = 9004;

/** Not while it waits below the screen's edge. */
export const drawer = (page: Page) => page.locator('.drawer.is-open');
export const servicesView = (page: Page) => page.locator('.product-menu-services');

export const addButton = (page: Page) => page.locator('.product-actions .main').getByRole('button');

/** On a product's page; gives the pre-cart. */
export async function addToCart(page: Page) {
  await addButton(page).tap();
  const precart = dialog(page, 'Dodano do koszyka');
  await precart.waitFor();
  return precart;
}

export async function openCart(page: Page) {
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
}

/** One of the rows of a product's page that open a view. */
export async function openSection(page: Page, name: RegExp) {
  await page.locator('.product-bookmarks-item').getByRole('button', { name }).first().tap();
}

export async function openWarranty(page: Page, name = 'Pełna ochrona') {
  await exactButton(page, new RegExp(`^${name} na`))
    .first()
    .tap();
  return dialog(page, name);
}

export async function chooseWarranty(page: Page, period = /^2 lata/) {
  const group = await openWarranty(page);
  await group.getByRole('radio', { name: period }).tap();
  await exactButton(group, 'Wybierz').tap();
  await group.waitFor({ state: 'hidden' });
}

export const givePostcode = (api: Visitor) => api('POST /api/carts/postcodes', { postcode: '00-001' });

/** Puts services or warranties on the cart's first line, and `standalone` ones into the cart. */
export function withServices(ids: number[], standalone: number[] = []) {
  return async (api: Visitor) => {
    await givePostcode(api);
    const [{ cart_item: line }] = (await api('GET /api/carts')).data._embedded.items.elements;
    await api('PUT /api/carts/services/multiple', [
      ...ids.map((serviceId) => ({ serviceId, parentHash: line.hash })),
      ...standalone.map((serviceId) => ({ serviceId })),
    ]);
  };
}

export async function startValuation(page: Page) {
  await openSection(page, /Program odkupu/);
  await exactButton(page, /^Wyceń swój/).tap();
  return dialog(page, /^Wyceń swój/);
}

/** Up to the questions. */
export async function chooseOldDevice(page: Page) {
  const valuation = await startValuation(page);
  await valuation.getByLabel('Marka').tap();
  await exactButton(drawer(page), 'Norvia').tap();
  await page.locator('.drawer').waitFor({ state: 'detached' });
  await valuation.getByLabel('Model').tap();
  await exactButton(drawer(page), /^N11/).tap();
  await exactButton(valuation, 'Dalej').tap();
  return valuation;
}

export async function answerQuestions(page: Page, ...answers: ('Tak' | 'Nie')[]) {
  for (const name of answers) await page.locator('.question-item.is-open').getByRole('radio', { name }).tap();
}
