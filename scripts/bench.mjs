// `npm run bench`: how fast the production build is on a processor slowed four times, each figure beside its aim.
// First the start, beside a bare page of the same toolkit that only shows a tab bar; then the scenes of
// scripts/bench/scenes. `npm run bench start cart` plays only those named, and `JOURNEYS_BUILD` names
// a finished build to measure, as that of an earlier version.
import { spawn } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { chromium } from '@playwright/test';
import { build, preview, runnerImport } from 'vite';
import { findChromium } from './install.mjs';

const RUNS = 10;
const PLAYS = Number(process.env.PLAYS ?? 3);
const SLOW_RUNS = Number(process.env.SLOW_RUNS ?? 3);
const PHONE = {
  viewport: { width: 390, height: 844 },
  isMobile: true,
  hasTouch: true,
  locale: 'pl-PL',
  timezoneId: 'Europe/Warsaw',
};

// Else Vite settles for "development" as it loads the scenes, and builds Vue with its checks.
process.env.NODE_ENV = 'production';

/** @param {string} path */
const load = async (path) => (await runnerImport(join(import.meta.dirname, path))).module;
const { measure, SLOWDOWN, SLOW_NETWORK } = await load('bench/measure.ts');
const { serveAsWebServer } = await load('bench/webServer.ts');
const { Shop } = await load('../e2e/Shop.ts');

const names = process.argv.slice(2);
const isWanted = (name) => names.length === 0 || names.includes(name);
const folder = await mkdtemp(join(tmpdir(), 'bench-'));
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  const application = process.env.JOURNEYS_BUILD ?? (await buildPage('index.html'));
  if (isWanted('start')) await compareStarts(application, await buildPage('scripts/bench/bare.html'));
  if (isWanted('slow-network')) await timeSlowNetwork(application);
  if (isWanted('npm-start')) await timeNpmStart();
  for (const file of readdirSync(join(import.meta.dirname, 'bench/scenes'))) {
    if (!isWanted(file.replace('.ts', ''))) continue;
    for (const scene of (await load(`bench/scenes/${file}`)).scenes) await play(scene, application);
  }
} finally {
  await browser.close();
  await rm(folder, { recursive: true });
}

/** Always against the sandbox, whatever settings this machine has. */
async function buildPage(input) {
  const outDir = await mkdtemp(join(folder, 'build-'));
  await build({ build: { outDir, rolldownOptions: { input } }, envPrefix: 'BENCH_', logLevel: 'error' });
  return outDir;
}

async function serve(outDir) {
  const server = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'warn' });
  return { url: server.resolvedUrls.local[0], close: () => server.close() };
}

function report(name, value, aim) {
  const figure = Number.isInteger(value) || value >= 10 ? value.toFixed(0) : value.toFixed(value < 0.1 ? 3 : 2);
  const verdict = aim === undefined ? '' : `  aim ${aim}${value > aim ? '  MISSED' : ''}`;
  console.log(`  ${name.padEnd(56)} ${figure.padStart(7)}${verdict}`);
}

/** One tap tells little, so each figure is the median of several plays. */
async function play(scene, outDir) {
  const { name, plays = PLAYS } = scene;
  console.log(plays > 1 ? `${name}, median of ${plays}` : name);
  const figures = new Map();
  for (let turn = 0; turn < plays; turn += 1) {
    await playOnce(scene, outDir, (figure, value, aim) => {
      figures.set(figure, [...(figures.get(figure) ?? []), { value, aim }]);
    });
  }
  for (const [figure, taken] of figures) {
    const { value, aim } = taken.sort((one, other) => one.value - other.value)[Math.floor(taken.length / 2)];
    report(figure, value, aim);
  }
}

async function playOnce(scene, outDir, note) {
  process.env.SANDBOX_PRODUCTS = String(scene.products ?? '');
  const server = await serve(outDir);
  const page = await browser.newPage({ ...PHONE, baseURL: server.url });
  try {
    const shop = new Shop(page, server.url);
    await shop.start(scene);
    // The customer looks at the home page for a moment.
    await page.waitForTimeout(2000);
    await shop.settle();
    await scene.play({ page, shop, report: note, measure: (act, until) => measure(page, act, until) });
  } finally {
    await page.close();
    await server.close();
  }
}

async function compareStarts(application, bare) {
  const [shop, toolkit] = [await serve(application), await serve(bare)];
  const [shopRuns, bareRuns] = [[], []];
  // By turns, so that whatever else the machine does meets both.
  for (let run = 0; run < RUNS; run += 1) {
    shopRuns.push(
      await timeStart(shop.url, ['.navigation-main-tab:not([hidden]) ion-content', '.home .swiper-slide img']),
    );
    bareRuns.push(await timeStart(`${toolkit.url}scripts/bench/bare.html`, ['ion-tab:not(.tab-hidden)']));
  }
  await Promise.all([shop.close(), toolkit.close()]);

  // Whatever else the machine does can only slow a run, so the fastest one tells most.
  const fastest = (runs, moment) => runs.map((run) => run[moment]).sort((one, other) => one.time - other.time)[0];
  const [tab, banner, bareTab] = [fastest(shopRuns, 0), fastest(shopRuns, 1), fastest(bareRuns, 0)];
  console.log(`The start, fastest of ${RUNS}`);
  report('bare page, ms', bareTab.time);
  report('first usable tab, ms', tab.time);
  report("first usable tab, times the bare page's", tab.time / bareTab.time, 1.5);
  report('script until then, KB', tab.bytes / 1024, 600);
  report('first banner, ms', banner.time);
}

/** What a customer on a train waits for: everything comes over one bad line, the application's own files too. */
async function timeSlowNetwork(outDir) {
  const platform = await serve(outDir);
  const web = await serveAsWebServer(outDir, platform.url);
  const figures = new Map();
  const note = (name, value, aim) => figures.set(name, [...(figures.get(name) ?? []), { value, aim }]);
  for (let run = 0; run < SLOW_RUNS; run += 1) {
    const installed = await startSlowly(web.url, outDir);
    note('installed, a product can be tapped, ms', installed.product, 2000);
    await installed.page.close();

    const { page, session, paint, category, product, layouts, layoutShift } = await startSlowly(web.url);
    note('first paint, ms', paint);
    note('a category can be tapped, ms', category, 2000);
    note('a product can be tapped, ms', product, 2500);
    note('layouts until then', layouts, 20);
    note('layout shift of the start', layoutShift, 0.02);

    const step = async (name, act, until, aim) => {
      const { done, layoutShift: shift } = await measure(page, act, until, SLOW_NETWORK);
      note(`${name}, ms`, done, aim);
      note(`${name}, layout shift`, shift, 0.02);
    };
    const shop = new Shop(page, web.url);
    const settle = async () => {
      await shop.settle();
      // The customer looks around, and what may be needed next arrives.
      await page.waitForTimeout(8000);
      await shop.settle();
    };
    await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    await settle();
    await shop.open('/agd/pranie-i-suszenie');
    await settle();
    await step('a listing stands', () => page.getByRole('button', { name: /^Pralki/ }).tap(), '.listing-offer', 600);
    await settle();
    const tile = page.locator('.listing-offer').getByRole('heading').first();
    await step(
      'a product page stands',
      () => tile.tap(),
      '.product-show-view:has(h1):has(.main-price) .product-actions button',
      400,
    );
    await settle();
    const add = page.locator('.product-actions').getByRole('button', { name: 'Do koszyka' }).last();
    await step('"Do koszyka" is confirmed', () => add.tap(), '.precart-modal .warranty-tile');
    await page.close();
  }
  web.close();
  await platform.close();
  console.log(`On one bar of signal, median of ${SLOW_RUNS}`);
  for (const [name, taken] of figures) {
    const { value, aim } = taken.sort((one, other) => one.value - other.value)[Math.floor(taken.length / 2)];
    report(name, value, aim);
  }
}

/** With `ownFiles`, the folder of the build, as an installed application has it on the phone. */
async function startSlowly(url, ownFiles) {
  const page = await browser.newPage({ ...PHONE, ignoreHTTPSErrors: true });
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', SLOW_NETWORK);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  if (ownFiles) {
    await page.route(url, (route) => route.fulfill({ path: join(ownFiles, 'index.html') }));
    await page.route(`${url}assets/**`, (route) =>
      route.fulfill({ path: join(ownFiles, new URL(route.request().url()).pathname) }),
    );
  }
  await page.addInitScript(watchStart, {
    category: '.categories-slider .tile',
    product: '.home .product-carousel .tile',
  });
  await page.goto(url, { waitUntil: 'commit' });
  await page.evaluate('window.productDrawn');
  const { metrics } = await session.send('Performance.getMetrics');
  const layouts = metrics.find(({ name }) => name === 'LayoutCount').value;
  return { page, session, layouts, ...(await page.evaluate('window.start')) };
}

/** Runs in the page, from its first moment. */
function watchStart({ category, product }) {
  localStorage.setItem('skipSplashScreen', '1');
  let layoutShift = 0;
  new PerformanceObserver((list) => {
    for (const { value, hadRecentInput } of list.getEntries()) if (!hadRecentInput) layoutShift += value;
  }).observe({ type: 'layout-shift', buffered: true });
  const drawn = (selector) =>
    new Promise((resolve) => {
      const look = () =>
        [...document.querySelectorAll(selector)].some((element) =>
          element.checkVisibility({ contentVisibilityAuto: true }),
        )
          ? setTimeout(() => resolve(performance.now()))
          : requestAnimationFrame(look);
      requestAnimationFrame(look);
    });
  window.productDrawn = drawn(product);
  window.start = Promise.all([drawn(category), window.productDrawn]).then(async (times) => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const [{ startTime }] = performance.getEntriesByName('first-contentful-paint');
    return { paint: startTime, category: times[0], product: times[1], layoutShift };
  });
}

/** At the machine's own speed, from the command to the home page. */
async function timeNpmStart() {
  console.log('npm start');
  const page = await browser.newPage(PHONE);
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  const start = performance.now();
  const server = spawn(process.execPath, [join(import.meta.dirname, 'start.mjs')], {
    env: { ...process.env, NODE_ENV: 'development', NO_COLOR: '1' },
  });
  try {
    for await (const line of createInterface(server.stdout)) {
      const url = /Local:\s+(\S+)/.exec(line)?.[1];
      if (!url) continue;
      await page.goto(url, { waitUntil: 'commit' });
      await page.locator('.home').waitFor();
      report('the shop shows, s', (performance.now() - start) / 1000, 5);
      break;
    }
  } finally {
    server.kill();
    await page.close();
  }
}

/** When the frame was drawn that first showed each of the elements, and how much script had come by then. */
async function timeStart(url, selectors) {
  const page = await browser.newPage(PHONE);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.addInitScript((awaited) => {
    localStorage.setItem('skipSplashScreen', '1');
    const moments = awaited.map(async (selector) => {
      // A picture counts once it has arrived.
      const isThere = () => [...document.querySelectorAll(selector)].some((element) => element.naturalWidth !== 0);
      await new Promise((resolve) => {
        const look = () => (isThere() ? setTimeout(resolve) : requestAnimationFrame(look));
        requestAnimationFrame(look);
      });
      const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
      return { time: performance.now(), bytes: scripts.reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0) };
    });
    Object.assign(window, { moments: Promise.all(moments) });
  }, selectors);
  await page.goto(url);
  const moments = await page.evaluate('window.moments');
  await page.close();
  return moments;
}
