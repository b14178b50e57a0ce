// `npm run bench`: how long the production build takes from its start to the first usable tab, on a
// processor slowed four times, and how much script it loads until then. Beside it, from the same run,
// a bare page of the same toolkit that only shows a tab bar.
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { build, preview } from 'vite';
import { findChromium } from './install.mjs';

const RUNS = 10;
const SLOWDOWN = 4;
const AIM = 1.5;

const PAGES = {
  application: { input: 'index.html', path: '', usable: '.navigation-main-tab:not([hidden]) ion-content' },
  'bare page': {
    input: 'scripts/bench/bare.html',
    path: 'scripts/bench/bare.html',
    usable: 'ion-tab:not(.tab-hidden)',
  },
};

const folder = await mkdtemp(join(tmpdir(), 'bench-'));
const browser = await chromium.launch({ executablePath: findChromium() });
const results = {};
const servers = {};
for (const [name, { input }] of Object.entries(PAGES)) {
  const outDir = join(folder, name);
  // Always against the sandbox, whatever settings this machine has.
  await build({ build: { outDir, rolldownOptions: { input } }, envPrefix: 'BENCH_', logLevel: 'error' });
  servers[name] = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'warn' });
  results[name] = [];
}
// By turns, so that whatever else the machine does meets both.
for (let run = 0; run < RUNS; run += 1) {
  for (const [name, page] of Object.entries(PAGES)) {
    results[name].push(await measure(servers[name].resolvedUrls.local[0] + page.path, page.usable));
  }
}
await browser.close();
for (const server of Object.values(servers)) await server.close();
await rm(folder, { recursive: true });

// Whatever else the machine does can only slow a run, so the fastest one tells most.
const fastest = Object.values(results).map((runs) =>
  runs.reduce((one, other) => (other.time < one.time ? other : one)),
);
console.log(`To the first usable tab, processor slowed ${SLOWDOWN} times, fastest of ${RUNS}:`);
for (const [index, { time, bytes }] of fastest.entries()) {
  const name = Object.keys(results)[index].padEnd(12);
  console.log(`  ${name} ${time.toFixed(0).padStart(5)} ms  ${(bytes / 1024).toFixed(0).padStart(5)} KB of script`);
}
const [application, bare] = fastest;
console.log(`  ${(application.time / bare.time).toFixed(2)} times the bare page's time; the aim is at most ${AIM}`);

async function measure(url, usable) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  await page.goto(url);
  const result = await page.evaluate(async (selector) => {
    const nextFrame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    while (!document.querySelector(selector)) await nextFrame();
    await nextFrame();
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
    return { time: performance.now(), bytes: scripts.reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0) };
  }, usable);
  await context.close();
  return result;
}
