import type { Page } from '@playwright/test';
import { GIFT_CARD_PIN } from '../../sandbox/seed/giftCards';
import { write } from '../finger';
import { dialog } from '../locators';
import { seeHeading, tapButton } from './customerSteps';
import { copyCaptcha } from './formSteps';

const CARDS = '/profile/cards';

export const giftCards = { link: CARDS, customer: 'anna@example.test' };

export async function openCardMenu(page: Page, entry?: string): Promise<void> {
  await seeHeading(page, 'Twoje karty');
  await page.getByRole('button', { name: 'Otwórz menu karty' }).first().tap();
  await dialog(page, 'Karta podarunkowa').waitFor();
  if (entry) await tapButton(page, entry);
}

/** In the drawer that adds a card, or the dialog that checks one. */
export async function fillInCard(page: Page, number: string, pin = GIFT_CARD_PIN): Promise<void> {
  const form = page.locator('.gift-card-check-form').last();
  await write(form.getByLabel('Numer karty'), number);
  await write(form.getByLabel('PIN', { exact: true }), pin);
  await copyCaptcha(page, form);
}

export async function fillInNewPin(page: Page, pin: string, repeated = pin, old = GIFT_CARD_PIN): Promise<void> {
  await write(page.getByLabel('Obecny PIN'), old);
  await write(page.getByLabel('Nowy PIN', { exact: true }), pin);
  await write(page.getByLabel('Powtórz nowy PIN'), repeated);
  await tapButton(page, 'Dalej');
}

export function sendCode(page: Page): Promise<void> {
  return dialog(page, 'Zmiana PIN-u').getByRole('button', { name: 'Zmień PIN' }).tap();
}
