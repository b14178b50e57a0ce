import { expect, test } from '../browserTest';
import { readScreen } from './badLine';
import { begin, go } from './visitTwice';
import type { StopOfArea } from './walks';

declare global {
  interface Window {
    /** What was typed and chosen already when the customer came to it. */
    found: Set<string>;
  }
}

/** Runs inside the page, by itself. */
function watchFields(): void {
  window.found = new Set();
  const note = () => {
    for (const field of document.querySelectorAll<HTMLInputElement>('input, textarea')) {
      const name = (field.ariaLabel ?? field.labels?.[0]?.textContent ?? field.placeholder).replace(/\s+/g, ' ').trim();
      // It is another one each time.
      if (name.includes('kod z obrazka')) continue;
      const isChoice = ['radio', 'checkbox'].includes(field.type);
      if (isChoice ? field.checked : field.value) window.found.add(isChoice ? name : `${name}: ${field.value}`);
    }
  };
  for (const event of ['pointerdown', 'focusin']) addEventListener(event, note, true);
}

/**
 * What developers look at is of this run, and of a gift that is sold out a customer hears once. Nobody loads the older
 * checkout, which shows a placed order only until then.
 */
const PASSES = /^(toolbar\/|older|promotions\/gift-sold-out$)/;

const succeeds = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  );

/** Visits each stop twice, and then once more with a restart in between: the customer finds what they had. */
export function visitAgain(stops: StopOfArea[]): void {
  for (const stop of stops) {
    const name = `${stop.area}/${stop.name}`;
    if (stop.expectedErrors || stop.isFirstStart || PASSES.test(name)) continue;
    test.describe.serial(`${name}, restart`, () => {
      let undisturbed: string[] | null = null;

      for (const isRestarted of [false, true]) {
        test(isRestarted ? 'after a restart' : 'undisturbed', async ({ page, shop, sandbox, expectedErrors }) => {
          test.skip(isRestarted && !undisturbed, 'Nobody gets there twice');
          expectedErrors.push(/./);
          const tools = { page, shop, sandbox };
          await page.addInitScript(watchFields);
          await begin(stop, tools);
          const read = async () => [
            ...(await page.evaluate(readScreen)),
            ...(await page.evaluate(() => [...window.found])),
          ];
          await go(stop, tools);
          if (isRestarted) {
            // A phone has the application's files, a browser asks for them.
            await page.context().setOffline(false);
            await shop.restart();
            // What was ordered can't be ordered again. The shop offers to pay it.
            if (await page.getByRole('dialog', { name: 'Zamówienie czeka na płatność' }).isVisible()) return;
          } else {
            undisturbed = await read();
            // Some ask whether they may be left. What they show at first is what they show again.
            if (!(await succeeds(shop.goHome()))) return;
          }
          await page.evaluate(() => window.found.clear());
          const isThere = await succeeds(go(stop, tools));
          const found = await read();
          const missing = undisturbed!.filter((line) => !found.includes(line));
          if (isRestarted) expect({ isThere, missing }).toEqual({ isThere: true, missing: [] });
          else undisturbed = isThere ? found : null;
        });
      }
    });
  }
}
