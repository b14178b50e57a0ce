import { ANNA, button, MOUSE, openTransportStep } from '../../../e2e/deliverySteps';
import { chooseTransport } from '../../../sandbox/checkoutSteps';
import type { Scene } from '../scenes';

const MARKERS = '.leaflet-marker-icon';

/** What the opening with few lockers took, for the scene with many. */
let withFew: number | undefined;

function lockerMap(count: number): Scene {
  return {
    name: `points-${count}`,
    customer: ANNA,
    cart: [MOUSE],
    async prepare(api) {
      await api('PUT /_sandbox/lockers', { count });
      await chooseTransport(api, { code: 'inpost', point: null, day: null });
    },
    async play({ page, shop, measure, report }) {
      await openTransportStep(page);
      await shop.settle();
      const opening = await measure(() => button(page, /^Wybierz punkt/).tap(), MARKERS);
      report(`ms until the map shows its pins, of ${count} lockers`, opening.done, withFew && 2 * withFew);
      withFew ??= opening.done;

      await shop.settle();
      const before = await page.evaluateHandle((selector) => [...document.querySelectorAll(selector)], MARKERS);
      await page.getByRole('application').press('ArrowRight');
      await page.waitForRequest('**/transports/inpost*');
      await shop.settle();
      const rebuilt = await before.evaluate((old, selector) => {
        const look = (marker: Element) => marker.getAttribute('title') + (marker as HTMLElement).style.transform;
        const gone = new Set(old.filter((marker) => !marker.isConnected).map(look));
        return [...document.querySelectorAll(selector)].filter((marker) => gone.has(look(marker))).length;
      }, MARKERS);
      report('unchanged markers that a move rebuilds', rebuilt, 0);
    },
  };
}

export const scenes: Scene[] = [lockerMap(150), lockerMap(20_000)];
