import type { Locator, Page } from '@playwright/test';
import { createSandbox } from '../../sandbox';
import {
  addToCart,
  headphonesOf,
  reachSummary,
  takeTeachersCart,
  type CheckoutChoices,
} from '../../sandbox/orderSteps';
import type { Order, OrderPayment, World } from '../../sandbox/world';
import { goOn, reachAddress } from './checkoutSteps';
import { frontButton, heading } from '../locators';
import type { Situation } from '../Shop';
import { write } from '../finger';

let world: World | undefined;

/** Every sandbox has the same goods. */
export function goods(): World {
  return (world ??= createSandbox().world);
}

export const summary = (page: Page) => page.locator('.marketplace-summary');
export const tiles = (page: Page) => page.locator('.payment-tile');

/** Anna has made every choice of the checkout; with `isMixed` a seller's product is in the cart too. */
export function readyToOrder(choices: CheckoutChoices & { isMixed?: boolean }): Situation {
  return {
    customer: 'anna@example.test',
    async prepare(api, { page }) {
      // The payment step has the sellers' own payment confirmed once more.
      const question = page.getByRole('dialog').filter({ hasText: 'Płatność za pozostałe produkty' });
      if (choices.forSellers) await page.addLocatorHandler(question, () => frontButton(question, 'Zapisz').tap());
      await addToCart(api, headphonesOf(goods(), 'retailer'));
      if (choices.isMixed) await addToCart(api, headphonesOf(goods(), 'seller'));
      // A day so late that a transfer gets there before it.
      await reachSummary(api, { ...choices, transport: { day: 5, ...choices.transport } });
    },
  };
}

/** So has a teacher, whose voucher pays most of a laptop. */
export function teacherReadyToOrder(payment: number): Situation {
  return {
    customer: 'nauczyciel@example.test',
    async prepare(api) {
      await takeTeachersCart(api);
      await reachSummary(api, { payment });
    },
  };
}

/** Through the steps, whose choices are made already. */
export async function openSummary(page: Page): Promise<void> {
  await reachAddress(page);
  await goOn(page, 'Przejdź do podsumowania');
  await heading(summary(page), 'Twoje dane').waitFor();
}

export async function buy(page: Page, blikCode?: string): Promise<void> {
  await openSummary(page);
  if (blikCode) await write(page.getByLabel('Kod BLIK'), blikCode);
  await frontButton(page, 'Kupuję i płacę').tap();
  await tiles(page).first().waitFor();
}

/** Into the application's own fields, or into the operator's frame. */
export async function typeCard(fields: Pick<Page, 'getByLabel'>, number: string): Promise<void> {
  await write(fields.getByLabel('Numer karty'), number);
  await write(fields.getByLabel('Data ważności'), '12/39');
  await write(fields.getByLabel('Kod CVV', { exact: true }), '737');
}

/** Taps what opens a bank's page, and there one of its buttons. */
export async function atBank(page: Page, opener: Locator, decision: string): Promise<void> {
  const [bank] = await Promise.all([page.context().waitForEvent('page'), opener.tap()]);
  await Promise.all([
    bank.waitForEvent('close'),
    frontButton(bank, decision)
      .dispatchEvent('click')
      .catch(() => undefined),
  ]);
}

/** What the platform has taken as orders, and as money. */
export async function placed(
  page: Page,
): Promise<{ hash: string; orders: Order[]; payments: OrderPayment[]; charged: number }[]> {
  return (await page.request.get('/_sandbox/orders')).json();
}

/** The platform hears of the money, and nobody tells the application. */
export async function payUnheard(page: Page): Promise<void> {
  const { hash } = (await placed(page)).at(-1)!;
  await page.request.post(`/_sandbox/orders/${hash}/pay`);
}

/** The last amount that the element shows, in grosze. */
export async function amountIn(element: Locator): Promise<number> {
  const amounts = (await element.innerText()).match(/\d[\d\s]*,\s*\d\d/g)!;
  return Number(amounts.at(-1)!.replace(/\D/g, ''));
}

/** Starts the application anew on one of the sandbox's phones, which have wallets. */
export async function takePhone(page: Page, platform: 'ios' | 'android'): Promise<void> {
  await page.goto(`/_sandbox/phone/${platform}`);
  await page.locator('.home').waitFor();
}

export const walletSheet = (page: Page) => page.getByRole('dialog', { name: /^(Apple|Google) Pay$/ });
