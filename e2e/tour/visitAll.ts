/*
 * Turns stops into browser tests and gathers what is wrong with each as lines of text. Environment
 * variables choose the stops, the hardship and whether pictures are taken; bad lines and restarts
 * are handed over to visitors of their own. Otherwise stops that begin alike share one start of
 * the application, and each is a step that goes there, looks, scrolls, and looks again on a narrow
 * screen. The flaws of a stop must be emptied before the next, as one set serves the whole walk.
 */
import { findBarriers } from '../barriers';
import { expect, test } from '../browserTest';
import { UNITS } from '../../src/framework/translation/typeset';
import { BAD_LINES, type BadLine } from './badLine';
import { hardships } from './hardships';
import { findFlaws, findHardText, readColours, scrollOn, takeShifts, watchShifts } from './inspect';
import { visitAgain } from './visitAgain';
import { visitTwice } from './visitTwice';
import { planWalks, type StopOfArea } from './walks';

/**
 * Without a folder there are no pictures, no look at the dark theme and no flaws for things that
 * move.
 */
const pictures = process.env.TOUR_PICTURES;
/** The beginnings of the names of those to visit. */
const wanted = new RegExp(`^(${process.env.TOUR_STOPS ?? ''})`);
const hardshipName = process.env.TOUR_HARDSHIP ?? '';
/**
 * Undefined for a name that isn't in the table, and the tour then goes as it does without a
 * hardship.
 */
const hardship = hardships[hardshipName]?.();
/** A listing has no end. */
const MOST_SCREENS = 6;
const NARROW = { width: 320, height: 640 };

/**
 * On the way to these stops something still moves by itself. Nothing is ever added here.
 *
 * Only `npm run tour` looks for it: where all processors are busy, what a tap brings comes so late that it seems to
 * come by itself.
 */
const MOVING =
  /^((older\w+|orderPayment)\/|(recommendations\/cart-(line|services)|promotions\/gift-(chosen|first-generation)|warranties\/of-line)$)/;

const nameOf = ({ area, name }: StopOfArea) => `${area}/${name}`;

/** Visits every stop and looks at it as a customer would. `npm run tour` has it take pictures too. */
export function visitAll(stops: StopOfArea[]): void {
  // With TOUR_STOPS unset the pattern is ^() and lets every stop through; "warranties/m" takes
  // menu, monthly and monthly-info.
  const visited = stops.filter((stop) => wanted.test(nameOf(stop)));
  if (BAD_LINES.includes(hardshipName as BadLine)) return visitTwice(visited, hardshipName as BadLine);
  if (hardshipName === 'restart') return visitAgain(visited);
  for (const walk of planWalks(visited)) {
    test(walk.map(nameOf).join(', '), async ({ page, shop, sandbox, expectedErrors, viewport }) => {
      // The limit is meant for one stop, so a walk of three gets three times as long.
      test.setTimeout(test.info().timeout * walk.length);
      // The first stop speaks for the whole walk, as planWalks joins only stops whose customer,
      // cart and preparations are equal.
      const { controls = {}, expectedErrors: errors = [], ...situation } = walk[0]!;
      let flaws = new Set<string>();
      const note = (found: string[], where = '') => found.forEach((flaw) => flaws.add(where + flaw));
      expectedErrors.push(...errors);
      page.on('response', (response) => {
        const isPicture = response.request().resourceType() === 'image';
        if (isPicture && response.status() >= 400) note([`picture not loaded: ${response.url()}`]);
      });

      await page.emulateMedia({ reducedMotion: 'reduce' });
      // Has to be added before the application starts, since it runs as a page loads.
      await page.addInitScript(watchShifts);
      await hardship?.prepare(shop);
      for (const [key, value] of Object.entries(controls)) await sandbox.control(key, value);
      await shop.start(situation);

      for (const stop of walk) {
        await test.step(nameOf(stop), async () => {
          const photograph = async (ending: string) => {
            if (pictures) await page.screenshot({ path: `${pictures}/${stop.area}-${stop.name}${ending}.png` });
          };
          if (stop !== walk[0]) {
            // The stop before has left the page 320 px wide, unless there is a hardship.
            await page.setViewportSize(hardship?.screen ?? viewport!);
            await shop.goHome();
            await page.evaluate(takeShifts);
          }
          if (stop.link) await shop.open(stop.link);
          if (stop.product) await shop.openProduct(stop.product);
          await stop.go?.(page, { shop, sandbox });
          await shop.settle();
          await photograph('');

          if (pictures && !hardship) {
            for (const colorScheme of ['dark', 'light'] as const) {
              await page.emulateMedia({ colorScheme });
              await shop.settle();
              let colours = '';
              // The left side is read before the assignment, so this compares the last reading
              // with a new one and ends when two in a row are equal.
              while (colours !== (colours = await page.evaluate(readColours))) await page.waitForTimeout(100);
              // Light comes second just to bring the page back for the checks below.
              if (colorScheme === 'light') continue;
              await photograph('.dark');
              note(await shop.findLasting(() => findBarriers(page, ['color-contrast'])), 'in the dark theme, ');
            }
          }

          // Counts from 2 because the first picture has no number: at most five scrolls, up to
          // ".6".
          for (let screen = 2; screen <= MOST_SCREENS && (await page.evaluate(scrollOn)); screen += 1) {
            await shop.settle();
            await photograph(`.${screen}`);
          }
          if (hardship) {
            expect.soft(await hardship.look(shop, nameOf(stop)), nameOf(stop)).toEqual([]);
            // Leaves this step alone; the walk goes on to its next stop.
            return;
          }
          if (pictures && !MOVING.test(nameOf(stop))) note(await page.evaluate(takeShifts));
          note(await page.evaluate(findFlaws));
          note(await page.evaluate(findHardText, UNITS));
          note(await shop.findLasting(() => findBarriers(page)));

          await page.setViewportSize(NARROW);
          await shop.settle();
          // Keeps what the narrow screen adds: a flaw already found at full width isn't told
          // twice.
          note(
            [...(await page.evaluate(findFlaws)), ...(await page.evaluate(findHardText, UNITS))].filter(
              (flaw) => !flaws.has(flaw),
            ),
            `at ${NARROW.width} px, `,
          );
          // Soft, so that a flawed stop doesn't keep the rest of the walk from being visited.
          expect.soft([...flaws], nameOf(stop)).toEqual([]);
          flaws = new Set();
        });
      }
    });
  }
}
