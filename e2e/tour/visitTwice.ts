import type { Page } from '@playwright/test';
import { expect, test } from '../test';
import type { JourneyFixtures } from '../test';
import { type BadLine, installBadLine, readScreen } from './badLine';
import type { StopOfArea } from './walks';

/** Whoever waits longer has left. */
const PATIENCE = 10_000;

const MOST_TRIES = 4;

type Tools = { page: Page } & Pick<JourneyFixtures, 'shop' | 'sandbox'>;

/**
 * Visits each stop on a good line and then on a bad one. After "try again", or at the second visit, the screen says
 * what it said before; and nobody was told that something failed that the platform has done.
 */
export function visitTwice(stops: StopOfArea[], line: BadLine): void {
  // A stop that brings about errors of its own shows them on a good line too.
  for (const stop of stops.filter(({ expectedErrors }) => !expectedErrors)) {
    test.describe.serial(`${stop.area}/${stop.name}, ${line}`, () => {
      let undisturbed: string[] = [];

      test('on a good line', async ({ page, shop, sandbox, expectedErrors }) => {
        expectedErrors.push(/./);
        await begin(stop, { page, shop, sandbox });
        await go(stop, { page, shop, sandbox });
        undisturbed = await page.evaluate(readScreen);
      });

      test('on a bad line', async ({ page, shop, sandbox, expectedErrors }) => {
        expectedErrors.push(/./);
        const tools = { page, shop, sandbox };
        const findDifferences = async () => differencesOf(undisturbed, await page.evaluate(readScreen));
        await page.addInitScript(installBadLine);
        await begin(stop, tools);
        await page.evaluate((kind) => (window.badLine.kind = kind), line);
        const isThere = await go(stop, tools).then(
          () => true,
          () => false,
        );
        const lies = await page.evaluate(() => window.badLine.lies);
        if (!isThere || (await findDifferences()).length > 0) {
          await page.evaluate(() => (window.badLine.kind = null));
          await shop.goHome();
          await go(stop, tools);
        }
        expect({ lies, differences: await findDifferences() }).toEqual({ lies: [], differences: [] });
      });
    });
  }
}

export const differencesOf = (undisturbed: string[], shown: string[]) => [
  ...undisturbed.filter((text) => !shown.includes(text)).map((text) => `missing: ${text}`),
  ...shown.filter((text) => !undisturbed.includes(text)).map((text) => `new: ${text}`),
];

export async function begin(
  { controls = {}, ...situation }: StopOfArea,
  { page, shop, sandbox }: Tools,
): Promise<void> {
  page.setDefaultTimeout(PATIENCE);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  for (const [key, value] of Object.entries(controls)) await sandbox.control(key, value);
  await shop.start(situation);
  await shop.settle();
}

/** The stop's way, by a customer who tries again whatever offers it. */
export async function go(stop: StopOfArea, { page, shop, sandbox }: Tools): Promise<void> {
  const retry = page.getByRole('button', { name: /^(Spróbuj ponownie|Odśwież)$/ });
  let isUnderWay = true;
  const retrying = (async () => {
    while (isUnderWay) {
      await page.waitForTimeout(300);
      await retry
        .last()
        .tap({ timeout: 300 })
        .catch(() => undefined);
    }
  })();
  try {
    if (stop.link) await shop.open(stop.link);
    if (stop.product) await shop.openProduct(stop.product);
    await stop.go?.(page, { shop, sandbox });
    await shop.settle();
    for (let tries = 0; tries < MOST_TRIES && (await retry.last().isVisible()); tries += 1) {
      await page.waitForTimeout(500);
      await shop.settle();
    }
  } finally {
    isUnderWay = false;
    await retrying;
  }
}
