import type { Locator, Page } from '@playwright/test';
import type { Scene } from '../scenes';

const PHOTOGRAPH = 'public/korvo-assets/images/nophoto.png';
const OFFERS = '.listing-offer:has(.picture img) .main-price';
const PRODUCT = '.product-show-view:has(h1):has(.product-show-content img):has(.main-price) .product-actions button';

/**
 * What the main thread works from a tap to the frame that first shows the element, in milliseconds. It holds on a busy
 * machine too, since whatever the thread only waits for is left out.
 */
async function workOf(page: Page, target: Locator, until: string): Promise<number> {
  const session = await page.context().newCDPSession(page);
  // Counted from here on.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
  };
  const { x, y, width, height } = (await target.boundingBox())!;
  await page.evaluate((selector) => {
    const look = () => {
      const isThere = [...document.querySelectorAll(selector)].some((element) => element.checkVisibility());
      // Once the frame is drawn. The page stands still until then, or what follows would count too.
      if (isThere) setTimeout(() => alert());
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  }, until);
  const drawn = page.waitForEvent('dialog');
  const before = await read();
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  const dialog = await drawn;
  const [after] = await Promise.all([read(), dialog.accept()]);
  await session.detach();
  return after - before;
}

export const scenes: Scene[] = [
  {
    name: 'the processor, from the tap to the frame that answers it',
    async play({ page, shop, report }) {
      // A platform's photographs are decoded aside.
      await page.route('**/media/**', (route) => route.fulfill({ path: PHOTOGRAPH }));
      const step = async (name: string, target: Locator, until: string) => {
        await target.tap({ trial: true });
        // The customer looks around; what may be needed next arrives.
        await page.waitForTimeout(2000);
        await shop.settle();
        report(`${name}, ms`, await workOf(page, target, until));
      };

      await shop.open('/agd/pranie-i-suszenie');
      await step('a listing', page.getByRole('button', { name: /^Pralki/ }), OFFERS);
      await step('a product', page.locator('.listing-offer').getByRole('heading').first(), PRODUCT);
      const back = page.locator('.product-show-view').getByRole('button', { name: /^Wróć/ });
      await step('back to the listing', back, `body:not(:has(.product-show-view)) ${OFFERS}`);
      await page.getByRole('tab', { name: 'Kategorie' }).tap();
      const home = page.getByRole('tab', { name: 'Start' });
      await step('a tab that shows the listing again', home, '[aria-controls="tab-home"][aria-selected="true"]');
    },
  },
];
