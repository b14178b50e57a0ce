import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Page } from '@playwright/test';
import type Axe from 'axe-core';

declare const axe: typeof Axe;

const SOURCE = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What shuts somebody out of the screen: the serious and critical findings of all rules, or of those named. */
export async function findBarriers(page: Page, rules?: string[]): Promise<string[]> {
  if (await page.evaluate(() => typeof axe === 'undefined')) await page.evaluate(`${SOURCE}; undefined`);
  return page.evaluate(async (runOnly) => {
    // Rules that can only advise take a third of the time.
    const advice = ['region', 'landmark-unique', 'heading-order', 'aria-allowed-role', 'image-redundant-alt'];
    // To look through the pages below takes another third; a reader doesn't come to them either.
    const results: Promise<Axe.AxeResults> = axe.run(
      { exclude: '.ion-page-hidden' },
      {
        runOnly,
        rules: Object.fromEntries(advice.map((rule) => [rule, { enabled: false }])),
        resultTypes: ['violations'],
        iframes: false,
      },
    );
    const { violations } = await results;
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 200)}`));
  }, rules);
}
