import type { Page } from '@playwright/test';
import { KNOWN_PASSWORD } from '../../sandbox/seed/customers';
import { seeDrawer } from '../buying/checkoutSteps';
import { write } from '../finger';

/** The last of its name, since overlays come after the page. */
export function tapButton(page: Page, name: string | RegExp): Promise<void> {
  return page.getByRole('button', { name }).last().tap();
}

export function seeHeading(page: Page, name: string | RegExp): Promise<void> {
  return page.getByRole('heading', { name }).first().waitFor();
}

export async function openAccount(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await page.getByRole('heading', { name: /^(Dobrze Cię widzieć|Cześć, )/ }).waitFor();
}

/** Fills in and sends the login form that is in front. */
export async function logIn(page: Page, email: string, password = KNOWN_PASSWORD): Promise<void> {
  const form = page.locator('.login-form:visible').last();
  await write(form.getByLabel('E-mail'), email);
  await write(form.getByLabel('Hasło', { exact: true }), password);
  await form.getByRole('button', { name: 'Zaloguj się', exact: true }).tap();
}

/** Fills in and sends the registration form, as Ola Nowak. */
export async function logOut(page: Page): Promise<void> {
  await tapButton(page, 'Wyloguj się');
  await seeDrawer(page, 'Wylogować Cię?');
  await tapButton(page, 'Tak, wyloguj');
  await seeHeading(page, 'Dobrze Cię widzieć');
}

export async function register(page: Page, email: string): Promise<void> {
  const form = page.locator('.registration-form');
  await write(form.getByLabel('Imię'), 'Ola');
  await write(form.getByLabel('Nazwisko'), 'Nowak');
  await write(form.getByLabel('E-mail', { exact: true }), email);
  await write(form.getByLabel('Hasło', { exact: true }), KNOWN_PASSWORD);
  await form.getByRole('checkbox', { name: /Akceptuję/ }).tap();
  await form.getByRole('button', { name: 'Załóż konto' }).tap();
}
