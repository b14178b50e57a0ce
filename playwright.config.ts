import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { defineConfig } from '@playwright/test';
import type { Platform } from './e2e/phone';
import { hardship } from './e2e/underHardship';
import { findChromium } from './scripts/install.mjs';
import { WORKERS } from './scripts/machine.mjs';

/** Every run has a folder of its own, so that several can go on at the same time. Left empty, the setting names none. */
const folder = (process.env.JOURNEYS_FOLDER ||= mkdtempSync(join(tmpdir(), 'journeys-')));

/**
 * A full Chromium prepares the pages of its own window for each journey, which costs as much as our start.
 * The list replaces Playwright's, so it repeats what journeys need of that.
 */
const UNWANTED = [
  'InitialWebUI,PreloadTopChromeWebUI,WebUIOmniboxAimPopup,WebUIOmniboxFullPopup,WebUIOmniboxPopup,WebUIReloadButton',
  'AvoidCorsURLLoaderRestartOnRedirect,AvoidUnnecessaryBeforeUnloadCheckSync,DestroyProfileOnBrowserClose',
  'HttpsUpgrades,LensOverlay,MediaRouter,NetworkTimeServiceQuerying,OptimizationHints,PaintHolding',
  'ThirdPartyStoragePartitioning,Translate',
].join();

/**
 * A journey ends before code that the browser compiles once more, for speed, has paid for that. And all processors are
 * taken, so helpers of the garbage collector only get in its way.
 */
const PLAIN_CODE = '--no-maglev --no-turbofan --single-threaded-gc';

const LONG = /(gallery|wander)\.test\.ts$/;

export default defineConfig<{ platform: Platform }>({
  testDir: 'e2e',
  outputDir: join(folder, 'failures'),
  globalSetup: './e2e/application.ts',
  fullyParallel: true,
  // What one worker does by itself for long begins first, or the others would wait for it at the end.
  projects: [
    { name: 'long', testMatch: LONG },
    { name: 'short', testIgnore: LONG },
    { name: 'iphone', grep: /@iphone/, use: { platform: 'ios' } },
  ],
  workers: WORKERS,
  // Limits are for journeys that hang; a slow or busy machine fails none.
  timeout: 600_000,
  // Left to itself, `toPass` tries until the journey's own limit, and a walk of the tour has several of those.
  expect: { timeout: 60_000, toPass: { timeout: 180_000 } },
  use: {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    // The making of a new browser window takes longer than many a journey.
    reuseContext: true,
    locale: 'pl-PL',
    timezoneId: 'Europe/Warsaw',
    actionTimeout: 60_000,
    platform: process.env.JOURNEYS_PHONE === 'ios' ? 'ios' : 'android',
    ...hardship.use,
    // A trace slows every journey down; `--trace on` makes one for the journey that needs it.
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: findChromium(),
      args: [
        '--disable-gpu',
        '--font-render-hinting=none',
        `--disable-features=${UNWANTED}`,
        `--js-flags=${PLAIN_CODE}`,
      ],
    },
  },
});
