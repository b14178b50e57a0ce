import { expect, type Locator, type Page } from '@playwright/test';
import { type TransportChoice, choosePayment, chooseTransport } from '../../sandbox/checkoutSteps';
import type { Visitor } from '../Shop';
import { write } from '../finger';

// The way through the checkout, for carts whose earlier steps are prepared.

/** For a stop's or a journey's `prepare`. */
export function withChoices(payment?: number | [own: number, sellers: number], transport?: TransportChoice) {
  return async (api: Visitor) => {
    await chooseTransport(api, transport);
    if (payment) await choosePayment(api, ...[payment].flat());
  };
}

/** Once the step lets the customer go on. */
export async function goOn(page: Page, name: string | RegExp): Promise<void> {
  await page.getByRole('button', { name }).last().tap();
}

/** Once it has slid in and stands still. */
export async function seeDrawer(page: Page, name: string | RegExp): Promise<Locator> {
  const drawer = page.getByRole('dialog', { name });
  await expect(drawer).toContainClass('is-open');
  await drawer.getByRole('heading').first().tap({ trial: true });
  return drawer;
}

export async function leaveCart(page: Page): Promise<void> {
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await goOn(page, /^Przejdź do dostawy/);
}

/** Of a customer, or of a guest who stays one. */
async function openPayment(page: Page): Promise<void> {
  await leaveCart(page);
  const asGuest = page.getByRole('button', { name: 'Kup bez logowania' });
  await asGuest.or(page.getByRole('button', { name: 'Przejdź do płatności' })).waitFor();
  if (await asGuest.isVisible()) await asGuest.tap();
  await goOn(page, 'Przejdź do płatności');
}

export async function reachPayment(page: Page): Promise<void> {
  await openPayment(page);
  await expect(page.locator('.payments-list')).toHaveAttribute('aria-busy', 'false');
}

/** Taps the way on as soon as it is there, while the step may still be applying its payment. */
export async function reachAddress(page: Page): Promise<void> {
  await openPayment(page);
  await goOn(page, 'Przejdź do adresu');
  await addressForm(page).waitFor();
}

export function addressForm(page: Page, name = 'Dane kupującego'): Locator {
  return page.getByRole('group', { name, exact: true });
}

/** Shows the fields of an address that the shop knows. */
export async function unfold(form: Locator): Promise<Locator> {
  const unfolding = form.getByRole('button', { name: 'Zmień dane' });
  if (await unfolding.isVisible()) await unfolding.tap();
  return form;
}

/** By the beginnings of the labels. */
export async function fill(form: Locator, values: Record<string, string>): Promise<void> {
  await unfold(form);
  for (const [label, value] of Object.entries(values)) {
    await write(form.getByRole('textbox', { name: new RegExp(`^${label}`) }), value);
  }
}

export const STREET = { Ulica: 'Polna', 'Nr domu': '8', 'Kod pocztowy': '00-625' };
export const OLA = { Imię: 'Ola', Nazwisko: 'Nowak', ...STREET, Telefon: '501502503' };

/** Whoever comes back from the summary may find them accepted. */
export async function acceptRegulations(page: Page): Promise<void> {
  const box = page.getByRole('checkbox', { name: /akceptuję/ });
  if (!(await box.isChecked())) await box.tap();
}
