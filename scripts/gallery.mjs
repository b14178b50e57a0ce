// Photographs the gallery's demos on a phone's screen, in both themes: all, or those named.
//   npm run gallery                                 every demo
//   npm run gallery UIButton UIDrawer -- --text=200 these, in large text; also --platform=ios, --input=old
// The pictures stand in test-results/gallery.
import { mkdir } from 'node:fs/promises';
import { parseArgs } from 'node:util';
import { chromium } from '@playwright/test';
import { serveGallery } from './galleryServer.mjs';
import { findChromium } from './install.mjs';

const FOLDER = 'test-results/gallery';
/** The opening animations of overlays */
const SETTLING_TIME = 700;

const { values: settings, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    text: { type: 'string', default: '100' },
    platform: { type: 'string', default: 'md' },
    input: { type: 'string', default: 'new' },
  },
});

const gallery = await serveGallery();
const browser = await chromium.launch({ executablePath: findChromium() });
const context = await browser.newContext({
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
});
const page = await context.newPage();
page.on('console', (message) => {
  if (['warning', 'error'].includes(message.type())) console.log(`${page.url()}\n  ${message.text()}`);
});
page.on('pageerror', (error) => console.log(`${page.url()}\n  ${error}`));

await page.goto(gallery.url, { waitUntil: 'networkidle' });
const names = positionals.length ? positionals : await page.locator('nav li').allInnerTexts();
await mkdir(FOLDER, { recursive: true });
for (const demo of names) {
  for (const theme of ['light', 'dark']) {
    await page.goto(`${gallery.url}?${new URLSearchParams({ ...settings, demo, theme })}`, {
      waitUntil: 'networkidle',
    });
    await page.waitForTimeout(SETTLING_TIME);
    await page.screenshot({ path: `${FOLDER}/${demo}-${theme}.png` });
  }
}
console.log(`${names.length * 2} pictures in ${FOLDER}`);
await browser.close();
await gallery.close();
