// Photographs the stops of the tour on a phone's screen, light and dark, and makes contact sheets to look at.
//   npm run tour                        every stop
//   npm run tour cart shell/home        the stops whose "area/name" begins like one of these
//   npm run tour -- cart --under=large-text      for customers who have set their text twice as large
//   npm run tour -- cart --under=ordinary-phone  on a narrow Android phone with larger letters, as most customers have it
//   npm run tour -- cart --under=hostile-names   in a shop whose every name is an attack
//   npm run tour -- cart --under=sideways        on a phone that lies on its side
//   npm run tour -- cart --under=one-failure     where each read fails once; nothing of that may stay
//   npm run tour -- cart --under=lost-answers    where each write is done and its answer lost
//   npm run tour -- cart --under=restart         left by a restart and reached again, with all that the customer had
// The pictures stand in test-results/tour, or in the folder that TOUR_PICTURES names. A long page has several.
import { spawnSync } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { chromium } from '@playwright/test';
import { findChromium } from './install.mjs';

const COLUMNS = 5;
const PER_SHEET = 10;

const folder = resolve(process.env.TOUR_PICTURES ?? 'test-results/tour');
const UNDER = '--under=';
const hardship = process.argv.find((word) => word.startsWith(UNDER))?.slice(UNDER.length) ?? '';
const options = process.argv.slice(2).filter((word) => word.startsWith('--') && !word.startsWith(UNDER));
const names = process.argv.slice(2).filter((word) => !word.startsWith('--'));
mkdirSync(folder, { recursive: true });
for (const file of pictures()) rmSync(join(folder, file));

const { status } = spawnSync('npx', ['playwright', 'test', 'e2e/tour', '--reporter=dot', ...options], {
  stdio: 'inherit',
  env: { ...process.env, TOUR_PICTURES: folder, TOUR_STOPS: names.join('|'), TOUR_HARDSHIP: hardship },
});

// Without the ending, so that a page's first picture comes before its further ones.
const taken = pictures()
  .map((file) => file.replace(/\.png$/, ''))
  .sort();
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const theme of ['light', 'dark']) {
  const ofTheme = taken.filter((name) => name.endsWith('.dark') === (theme === 'dark'));
  for (let first = 0; first < ofTheme.length; first += PER_SHEET) {
    const path = join(folder, `sheet-${theme}-${first / PER_SHEET + 1}.png`);
    await page.setContent(sheetOf(ofTheme.slice(first, first + PER_SHEET)));
    await page.locator('main').screenshot({ path });
    console.log(path);
  }
}
await browser.close();
console.log(`${taken.length} pictures in ${folder}`);
process.exitCode = status ?? 1;

function pictures() {
  return readdirSync(folder).filter((file) => file.endsWith('.png'));
}

/** @param {string[]} shown */
function sheetOf(shown) {
  const figures = shown.map((name) => {
    const picture = readFileSync(join(folder, `${name}.png`), 'base64');
    return `<div>${name}<br><img width="390" src="data:image/png;base64,${picture}"></div>`;
  });
  const grid = `display: inline-grid; grid-template-columns: repeat(${Math.min(COLUMNS, shown.length)}, 390px); gap: 8px`;
  return `<main style="${grid}; padding: 8px; background: #778; color: #fff; font: 16px sans-serif">${figures.join('')}</main>`;
}
