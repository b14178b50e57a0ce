import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/install.mjs';

/** Every run has a folder of its own, so that several can go on at the same time. */
const folder = (process.env.JOURNEYS_FOLDER ??= mkdtempSync(join(tmpdir(), 'journeys-')));

export default defineConfig({
  testDir: 'e2e',
  outputDir: join(folder, 'failures'),
  globalSetup: './e2e/application.ts',
  fullyParallel: true,
  // Other checks run at the same time, so all takes longer.
  timeout: 60_000,
  expect: { timeout: 10_000 },
  use: {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'pl-PL',
    timezoneId: 'Europe/Warsaw',
    trace: 'retain-on-failure',
    launchOptions: { executablePath: findChromium() },
  },
});
