import type { Page } from '@playwright/test';
import { write } from '../finger';
import { button, lastDialog } from '../locators';

export const WASHING_MACHINES = '/agd/pranie-i-suszenie/pralki';
export const TELEVISIONS = '/rtv-i-audio/telewizory-i-projektory/telewizory';

/** The offers of the listing in front that are drawn. */
export const offers = (page: Page) => page.locator('.listing-offer:visible');

export async function openFilters(page: Page): Promise<void> {
  await page.locator('.top:visible').waitFor();
  // A search may still be finding out its categories.
  await button(page, /^Filtry/)
    .and(page.locator(':not([aria-busy])'))
    .tap();
  await lastDialog(page).getByRole('button', { name: 'Pokaż wyniki' }).waitFor();
}

/** From the home page. */
export async function type(page: Page, phrase: string): Promise<void> {
  if (!(await page.getByRole('searchbox').isVisible())) await button(page, 'Czego szukasz?').tap();
  await write(page.getByRole('searchbox'), phrase);
}

export async function searchFor(page: Page, phrase: string): Promise<void> {
  await type(page, phrase);
  await page.getByRole('searchbox').press('Enter');
}

/** Scrolls the listing in front until it has the element. */
export async function scrollTo(page: Page, selector: string): Promise<void> {
  await offers(page).first().waitFor();
  await page.waitForFunction((wanted) => {
    const content = [...document.querySelectorAll('ion-content')].find(
      (it) => it.querySelector('.offers') && it.checkVisibility(),
    );
    const found = content?.querySelector(wanted);
    (found ?? content?.querySelector('.offers > :last-child'))?.scrollIntoView({ block: 'center' });
    return found;
  }, selector);
}
