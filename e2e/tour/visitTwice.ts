import type { Locator, Page } from '@playwright/test';
import { expect, test } from '../browserTest';
import type { JourneyFixtures } from '../browserTest';
import { type BadLine, installBadLine, readScreen } from './badLine';
import type { StopOfArea } from './walks';

/** Whoever waits longer has left. */
const PATIENCE = 10_000;

const MOST_TRIES = 4;

/** They list what has happened so far. */
const RECORDS = /^toolbar\/(log|data-layer)$/;

/** What is said where the phone can't find out how a write has ended. */
const UNSURE = /najprawdopodobniej|nie wiemy/i;

type Tools = { page: Page } & Pick<JourneyFixtures, 'shop' | 'sandbox'>;

/**
 * Visits each stop on a good line and then on a bad one. After "try again", or at the second visit, the screen says
 * what it said before; and nobody was told that something failed that the platform has done.
 */
export function visitTwice(stops: StopOfArea[], line: BadLine): void {
  // A stop that brings about errors of its own shows them on a good line too.
  for (const stop of stops.filter(
    ({ area, name, expectedErrors }) => !expectedErrors && !RECORDS.test(`${area}/${name}`),
  )) {
    test.describe.serial(`${stop.area}/${stop.name}, ${line}`, () => {
      let undisturbed: string[] = [];
      let isWriting = false;
      /** What the second visit on a bad line has shown, where that is something else. */
      let other: string[] | null = null;

      test('on a good line', async ({ page, shop, sandbox, expectedErrors }) => {
        expectedErrors.push(/./);
        await page.addInitScript(installBadLine);
        await begin(stop, { page, shop, sandbox });
        await page.evaluate(() => (window.badLine.writes = 0));
        await go(stop, { page, shop, sandbox });
        isWriting = await page.evaluate(() => window.badLine.writes > 0);
        undisturbed = await page.evaluate(readScreen);
      });

      test('on a bad line', async ({ page, shop, sandbox, expectedErrors }) => {
        test.skip(line === 'lost-answers' && !isWriting, 'There is no answer to lose');
        expectedErrors.push(/./);
        const tools = { page, shop, sandbox };
        await page.addInitScript(installBadLine);
        await begin(stop, tools);
        await page.evaluate((kind) => (window.badLine.kind = kind), line);
        const atFirst = differencesOf(undisturbed, await look(stop, tools));
        const lies = await page.evaluate(() => window.badLine.lies);
        expect(lies.filter((words) => !undisturbed.includes(words))).toEqual([]);
        if (atFirst.length === 0) return;

        await page.evaluate(() => (window.badLine.kind = null));
        const seen = await look(stop, tools, true);
        const differences = differencesOf(undisturbed, seen);
        if (line === 'one-failure') expect(differences, `At first ${atFirst.join('\n')}`).toEqual([]);
        else if (differences.length > 0 && !seen.some((words) => UNSURE.test(words))) other = seen;
      });

      // What was done the first time may leave another way, or none. A read that failed leaves nothing, and a first
      // start comes only once.
      if (line === 'one-failure' || stop.isFirstStart) return;
      test('again on a good line', async ({ page, shop, sandbox, expectedErrors }) => {
        test.skip(!other, 'The bad line has left nothing behind');
        expectedErrors.push(/./);
        const tools = { page, shop, sandbox };
        await begin(stop, tools);
        await go(stop, tools);
        expect(differencesOf(await look(stop, tools, true), other!)).toEqual([]);
      });
    });
  }
}

/** What the customer reads at the end of the way, or where it ended. */
async function look(stop: StopOfArea, tools: Tools, isSecondVisit = false): Promise<string[]> {
  let obstacle: string[] = [];
  try {
    if (isSecondVisit) await tools.shop.goHome();
    await go(stop, tools);
  } catch (error) {
    obstacle = [`(not reached) ${(error as Error).message.split('\n')[0]}`];
  }
  return [...obstacle, ...(await tools.page.evaluate(readScreen))];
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

/** The stop may scroll meanwhile: a finger would land on what is there by then, such as one more piece of a product. */
async function press(button: Locator): Promise<void> {
  await button.tap({ trial: true, timeout: 300 });
  await button.dispatchEvent('click', {}, { timeout: 300 });
}

/** The stop's way, by a customer who tries again whatever offers it. */
export async function go(stop: StopOfArea, { page, shop, sandbox }: Tools): Promise<void> {
  const retry = page.getByRole('button', { name: /^(Spróbuj ponownie|Odśwież)$/ });
  let isUnderWay = true;
  const retrying = (async () => {
    while (isUnderWay) {
      await page.waitForTimeout(300);
      // Only then: each tap has the stop's own handlers answer what is in its way, and one does that already.
      if (await retry.last().isVisible()) await press(retry.last()).catch(() => undefined);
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
  // The last "try again" may have been tapped just now.
  await shop.settle();
}
