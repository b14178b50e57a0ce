// Visits every stop of the tour and looks at it as a customer would. `npm run tour` has it take pictures too.
import { findBarriers } from '../barriers';
import { expect, test } from '../test';
import { findFlaws, scrollOn } from './inspect';
import { stops } from './stops';

const pictures = process.env.TOUR_PICTURES;
/** A listing has no end. */
const MOST_SCREENS = 6;
const NARROW = { width: 320, height: 640 };

// A stop is short beside the making of a new browser window, so the stops of a worker share one. Playwright
// empties its storage in between, but leaves these.
test.use({ reuseContext: true });
test.afterEach(({ context }) => Promise.all([context.clearPermissions(), context.setOffline(false)]));

for (const { area, name, controls = {}, link, product, go, expectedErrors: errors = [], ...situation } of stops) {
  test(`${area}/${name}`, async ({ page, shop, sandbox, expectedErrors }) => {
    const flaws = new Set<string>();
    const note = (found: string[], where = '') => found.forEach((flaw) => flaws.add(where + flaw));
    const photograph = async (ending: string) => {
      if (pictures) await page.screenshot({ path: `${pictures}/${area}-${name}${ending}.png` });
    };
    expectedErrors.push(...errors);
    page.on('response', (response) => {
      const isPicture = response.request().resourceType() === 'image';
      if (isPicture && response.status() >= 400) note([`picture not loaded: ${response.url()}`]);
    });

    await page.emulateMedia({ reducedMotion: 'reduce' });
    for (const [key, value] of Object.entries(controls)) await sandbox.control(key, value);
    await shop.start(situation);
    if (link) await shop.open(link);
    if (product) await shop.openProduct(product);
    await go?.(page, { shop, sandbox });
    await shop.settle();
    await photograph('');

    if (pictures) {
      for (const colorScheme of ['dark', 'light'] as const) {
        await page.emulateMedia({ colorScheme });
        await shop.settle();
        if (colorScheme === 'dark') await photograph('.dark');
      }
    }

    for (let screen = 2; screen <= MOST_SCREENS && (await page.evaluate(scrollOn)); screen += 1) {
      await shop.settle();
      await photograph(`.${screen}`);
    }
    note(await page.evaluate(findFlaws));
    note(await shop.findLasting(() => findBarriers(page)));

    await page.setViewportSize(NARROW);
    await shop.settle();
    note(
      (await page.evaluate(findFlaws)).filter((flaw) => !flaws.has(flaw)),
      `at ${NARROW.width} px, `,
    );
    expect([...flaws]).toEqual([]);
  });
}
