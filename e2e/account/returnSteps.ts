import type { Page } from '@playwright/test';
import { fill, seeDrawer } from '../buying/checkoutSteps';
import { write } from '../finger';
import type { Phone } from '../phone';
import { openAccount, seeHeading, tapButton } from './customerSteps';

/** Whoever has bought here for long: orders and returns of every kind stand in `sandbox/seed/past.ts`. */
export const STALA = 'stala@example.test';
export const ACCOUNT_NUMBER = '61 1090 1014 0000 0712 1981 2874';

/** The account's list, on the tab that is named. */
export async function openReturns(page: Page, tab: 'Zgłoś zwrot' | 'Zgłoszone' = 'Zgłoszone'): Promise<void> {
  await openAccount(page);
  await page.getByRole('button', { name: 'Zwroty', exact: true }).tap();
  await seeHeading(page, 'Zwroty');
  await page.locator('.returns .ui-tab', { hasText: tab }).tap();
}

/** The form for an order, by a product in it or by its seller. */
export async function beginReturn(page: Page, content: string | RegExp): Promise<void> {
  await openReturns(page, 'Zgłoś zwrot');
  const orders = page.locator('.returns-list .item');
  const order = orders.filter({ hasText: content }).or(orders.filter({ has: page.getByAltText(content) }));
  await order.first().getByRole('button', { name: 'Zwróć produkty' }).tap();
  await seeHeading(page, 'Co zwracasz?');
}

/** Chooses the piece at the place, counted from 0, and says why it goes back. */
export async function chooseProduct(page: Page, place: number): Promise<void> {
  const product = page.locator('.returns-product').nth(place);
  const box = product.getByRole('checkbox');
  if (!(await box.isChecked())) await box.tap();
  // One that was left has its reason already.
  await product.getByRole('button', { name: /^(Podaj powód zwrotu|Zmień)/ }).tap();
  await giveReason(page);
  await tapButton(page, 'Zapisz');
  await seeHeading(page, 'Co zwracasz?');
}

export async function giveReason(page: Page, reason = 'Zamówiłem przez pomyłkę'): Promise<void> {
  await page.getByLabel('Dlaczego zwracasz?').first().tap();
  await page.locator('.option', { hasText: reason }).tap();
}

/** One that the phone has. */
export async function addPhoto(page: Page, phone: Phone): Promise<void> {
  phone.camera.next = await page.screenshot({ type: 'jpeg' });
  await page.locator('.photos-field').getByRole('button', { name: 'Wybierz zdjęcie' }).tap();
}

export async function chooseMethod(page: Page, name: string): Promise<void> {
  await page.locator('.return-card', { hasText: 'Jak odsyłasz?' }).getByRole('button').first().tap();
  const drawer = await seeDrawer(page, 'Wybierz sposób zwrotu');
  await drawer.getByRole('radio', { name }).tap();
  await drawer.getByRole('button', { name: 'Zapisz' }).tap();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
}

/** Completes the sender, whose name and address the order has. */
export async function giveAccount(page: Page, changes: Record<string, string> = {}): Promise<void> {
  await tapButton(page, 'Uzupełnij dane');
  const drawer = await seeDrawer(page, /^Dane/);
  await fill(drawer, changes);
  await write(drawer.getByLabel('Nr konta'), ACCOUNT_NUMBER);
  await drawer.getByRole('button', { name: 'Zapisz' }).tap();
  await page.getByText(ACCOUNT_NUMBER.slice(-9)).first().waitFor();
}

export async function openFiledReturn(page: Page, content: string | RegExp): Promise<void> {
  await openReturns(page);
  const filed = page.locator('.returns-list .item').filter({ hasText: content }).first();
  await filed.getByRole('button', { name: 'Szczegóły zwrotu' }).tap();
  await seeHeading(page, 'Twój zwrot');
  await page.locator('.returned-product').first().waitFor();
}

/** In the help centre's form for orders without an account. */
export async function openGuestOrder(page: Page, number: string, email: string): Promise<void> {
  const form = page.locator('.guest-form');
  await write(form.getByLabel('Numer zamówienia'), number);
  await write(form.getByLabel('E-mail'), email);
  await form.getByRole('button', { name: 'Dalej' }).tap();
}
