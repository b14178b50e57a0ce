/*
 * Makes an accessibility test for every demo found under src while the tests are being collected,
 * so a new demo is covered without being listed.
 */
import { readdirSync } from 'node:fs';
import { basename } from 'node:path';
import { findBarriers } from './barriers';
import { expect, test } from './demos';

/**
 * A path ending in UITabs.demo.vue becomes "UITabs", the name that open takes.
 */
const demos = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((path) => path.endsWith('.demo.vue'))
  .map((path) => basename(path, '.demo.vue'));

for (const demo of demos) {
  test(`${demo} has no serious barrier, in either theme`, async ({ page, open }) => {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await open(page, demo);
    await page.waitForTimeout(400);
    const barriers = await findBarriers(page);
    // Only colours differ.
    await page.evaluate(() => document.documentElement.classList.add('dark'));
    await page.waitForTimeout(400);
    // Both themes are collected before the check, so one failure shows them together.
    barriers.push(...(await findBarriers(page, ['color-contrast'])).map((barrier) => `dark, ${barrier}`));
    expect(barriers).toEqual([]);
  });
}
