/*
 * Measures the way from a listing to a product page by a single tap on the first tile. The listing
 * is opened and left to settle beforehand, so that only what the tap itself sets off is counted.
 */
import type { Scene } from '../scenes';

/**
 * Matches the button only when heading, picture and price are there too, whichever comes last.
 */
const TOP = '.product-show-view:has(h1):has(.product-show-content img):has(.main-price) .product-actions button';

export const scenes: Scene[] = [
  {
    name: 'productPage',
    async play({ page, shop, measure, report }) {
      await shop.open('/agd/pranie-i-suszenie');
      await page.getByRole('button', { name: /^Pralki/ }).tap();
      const tile = page.getByRole('article').getByRole('heading').first();
      await tile.waitFor();
      await shop.settle();
      // The customer reads the listing; the page's code comes in that idle time.
      await page.waitForTimeout(4000);

      const opened = await measure(() => tile.tap(), TOP);
      report('a tap on a tile is answered, ms', opened.answer, 100);
      report("the page's frame is drawn, ms", opened.screen);
      report('picture, name, price and button stand, ms', opened.done);
      report('round trips until then', opened.roundTrips, 1);
      report('layout shift, until a second later', opened.layoutShift, 0.02);
    },
  },
];
