import { expect, test } from '../test';
import { readScreen } from './badLine';
import { begin, differencesOf, go } from './visitTwice';
import type { StopOfArea } from './walks';

declare global {
  interface Window {
    readScreen(): string[];
    /** What the customer has found on the way: all that stood there when they touched something. */
    found: Set<string>;
  }
}

/** Runs inside the page, by itself. */
function watchTouches(): void {
  window.found = new Set();
  const note = () => window.readScreen().forEach((line) => window.found.add(line));
  for (const event of ['pointerdown', 'focusin']) addEventListener(event, note, true);
}

/** Visits each stop twice, and then once more with a restart in between: the customer finds what they had. */
export function visitAgain(stops: StopOfArea[]): void {
  for (const stop of stops.filter(({ expectedErrors }) => !expectedErrors)) {
    test.describe.serial(`${stop.area}/${stop.name}, restart`, () => {
      let undisturbed: string[] | null = null;

      for (const isRestarted of [false, true]) {
        test(isRestarted ? 'after a restart' : 'undisturbed', async ({ page, shop, sandbox, expectedErrors }) => {
          test.skip(isRestarted && !undisturbed, 'Nobody gets there twice');
          expectedErrors.push(/./);
          const tools = { page, shop, sandbox };
          await page.addInitScript(`window.readScreen = ${readScreen}`);
          await page.addInitScript(watchTouches);
          await begin(stop, tools);
          await go(stop, tools);
          if (isRestarted) await shop.restart();
          else await shop.goHome();
          await page.evaluate(() => window.found.clear());
          const isThere = await go(stop, tools).then(
            () => true,
            () => false,
          );
          const found = await page.evaluate(() => [...window.found, ...window.readScreen()]);
          if (isRestarted) expect([isThere, ...differencesOf(undisturbed!, found)]).toEqual([true]);
          else if (isThere) undisturbed = found;
        });
      }
    });
  }
}
