/*
 * Measures how the map of pickup points opens, with few lockers, with many and with stores, and
 * what moving it costs. The locker scenes share `withFew`: the first to run leaves its time there
 * and the later one is held against twice that. The order of the exported list therefore matters,
 * with 150 lockers before 20000.
 */
import { ANNA, MOUSE, openTransportStep } from '../../../e2e/buying/deliverySteps';
import { button } from '../../../e2e/locators';
import type { Situation } from '../../../e2e/Shop';
import { chooseTransport } from '../../../sandbox/checkoutSteps';
import type { Bench, Scene } from '../scenes';

const MARKERS = '.leaflet-marker-icon';

/** What the opening with few lockers took, for the scene with many. */
let withFew: number | undefined;

function lockersToChoose(count: number): Situation {
  return {
    customer: ANNA,
    cart: [MOUSE],
    async prepare(api) {
      await api('PUT /_sandbox/lockers', { count });
      await chooseTransport(api, { code: 'inpost', point: null, day: null });
    },
  };
}

async function openMap({ page, shop, measure }: Bench, until: string) {
  await openTransportStep(page);
  await shop.settle();
  return measure(() => button(page, /^Wybierz punkt/).tap(), until);
}

function lockerMap(count: number): Scene {
  return {
    name: `points-${count}`,
    ...lockersToChoose(count),
    async play(bench) {
      const { page, shop, report } = bench;
      const opening = await openMap(bench, MARKERS);
      // In the first run `withFew` is undefined, and so is the aim. Had that run taken 400 ms, the
      // next would be held against 800.
      report(`ms until the map shows its pins, of ${count} lockers`, opening.done, withFew && 2 * withFew);
      withFew ??= opening.done;

      await shop.settle();
      // A handle keeps the elements themselves in the page, so that it can be asked later whether
      // each is still in the document.
      const before = await page.evaluateHandle((selector) => [...document.querySelectorAll(selector)], MARKERS);
      await page.getByRole('application').press('ArrowRight');
      await page.waitForRequest('**/transports/inpost*');
      await shop.settle();
      // Counts markers standing now whose title and position equal those of one that was removed.
      // If three are gone and two of them were drawn anew in the same place, that makes 2; those
      // that merely left the view don't count.
      const rebuilt = await before.evaluate((old, selector) => {
        const look = (marker: Element) => marker.getAttribute('title') + (marker as HTMLElement).style.transform;
        const gone = new Set(old.filter((marker) => !marker.isConnected).map(look));
        return [...document.querySelectorAll(selector)].filter((marker) => gone.has(look(marker))).length;
      }, MARKERS);
      report('unchanged markers that a move rebuilds', rebuilt, 0);
    },
  };
}

/** The near lockers are drawn first; the map is in use while those of the whole country follow. */
const wholeCountry: Scene = {
  name: 'points-whole-list',
  ...lockersToChoose(20_000),
  async play(bench) {
    // Pins alone would end this at the first ones drawn; here the area around them must also have
    // stopped being busy.
    const { done, longestFrame } = await openMap(bench, `[aria-busy=false] ${MARKERS}`);
    bench.report('ms until the map has all 20000 lockers', done);
    bench.report('ms of the longest frame until then', longestFrame);
  },
};

const storeMap: Scene = {
  name: 'points-stores',
  customer: ANNA,
  cart: [MOUSE],
  prepare: (api) => chooseTransport(api, { code: 'Odbior', point: null }),
  async play(bench) {
    const asked: string[] = [];
    // Listens before the map is opened, or the first requests would be missed.
    bench.page.on('request', (request) => /\/api\/(pos|remembered)/.test(request.url()) && asked.push(request.url()));
    bench.report('ms until the map shows its stores', (await openMap(bench, MARKERS)).done);
    await bench.shop.settle();
    // Five requests to four different addresses give 1. Addresses are compared whole, query
    // included.
    bench.report('lists that the store modal asks for again', asked.length - new Set(asked).size, 0);
  },
};

export const scenes: Scene[] = [lockerMap(150), lockerMap(20_000), wholeCountry, storeMap];
