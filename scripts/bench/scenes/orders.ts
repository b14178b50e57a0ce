/*
 * Measures one customer's order list as it grows to a hundred orders. The setup places the missing
 * orders over the API; the play then opens the list, scrolls it page by page to its end, and goes
 * on to an order's details, back and to a filter. Opening the menu is timed twice, on the first
 * page and at full length, and the two times are compared. The steps build on each other: the last
 * order can only be reached once every page before it has been loaded.
 */
import { STALA } from '../../../e2e/account/orderSteps';
import { openAccount } from '../../../e2e/account/customerSteps';
import { createSandbox } from '../../../sandbox/index';
import { RETAILER } from '../../../sandbox/model/cart/basket';
import { piecesAt } from '../../../sandbox/model/catalogue/stock';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { addToCart, placeOrder } from '../../../sandbox/orderSteps';
import { PAST_ORDERS } from '../../../sandbox/seed/past';
import type { Scene } from '../scenes';
import { walk } from '../walk';

const ORDERS = 100;
const PAGE = 10;

/**
 * This sandbox only serves to look up offers; the orders themselves are placed through the `api`
 * that `prepare` is given.
 */
const { world } = createSandbox();
const ORDINARY = Object.values(world.offers).filter(
  (offer) => offer.seller === RETAILER && offer.product_id > 100_000 && piecesAt(world, offer, 'central') > 2,
);

export const scenes: Scene[] = [
  {
    name: `orders-${ORDERS}`,
    customer: STALA,
    async prepare(api) {
      // The seeded orders count towards the hundred: with 12 of them, 88 more would be placed,
      // each for a different offer.
      for (const offer of ORDINARY.slice(0, ORDERS - PAST_ORDERS.length)) {
        await addToCart(api, offer);
        await placeOrder(api, { payment: PaymentId.BLIK });
      }
    },
    async play(bench) {
      const { page, shop, measure, report } = bench;
      const go = walk(bench);
      await openAccount(page);
      // The second asks which products wait for a review, and nothing waits for it.
      const aims = { answer: 100, roundTrips: 2, layoutShift: 0.02 };
      await go('orders', page.getByRole('button', { name: 'Moje zamówienia' }), '.order-item', aims);

      // Places count from 1, so `placed(11)` appears only when the second page has arrived.
      const placed = (place: number) => `.orders > .order-item:nth-of-type(${place})`;
      /** What opens over a list must not cost more with its length. */
      const openMenu = async () => {
        const menu = page.locator('.order-item').last().getByRole('button', { name: /opcje/ });
        await menu.scrollIntoViewIfNeeded();
        await shop.settle();
        return measure(() => menu.tap(), '.drawer.is-open button');
      };
      const { done: ofTen } = await openMenu();
      await page.evaluate(() => window._korvo_backButton!());

      for (let count = PAGE; count < ORDERS; count += PAGE) {
        await shop.settle();
        const last = page.locator('.order-item').last();
        const next = await measure(() => last.evaluate((order) => order.scrollIntoView()), placed(count + 1));
        // The pages between are scrolled through but not reported: only orders 11 to 20 and 91 to
        // 100 are, so that the first and the last load can be compared.
        if (count > PAGE && count < ORDERS - PAGE) continue;
        report(`orders ${count + 1} to ${count + PAGE}: they stand, ms`, next.done);
        report(`orders ${count + 1} to ${count + PAGE}: round trips`, next.roundTrips, 2);
      }

      const menu = await openMenu();
      report('menu of the last: the tap is answered, ms', menu.answer, 100);
      report('menu of the last: requests', menu.requests, 0);
      // A ratio, so it depends less on the machine's speed: 90 ms after 60 ms gives 1.5, within
      // the aim of 2.
      report("menu of the last: the time, times that of ten orders'", menu.done / ofTen, 2);
      await go('the last order', page.getByRole('button', { name: 'Szczegóły zamówienia' }), '.order-details h2', aims);
      // Waiting for the hundredth order means that the whole list has to be there again, not just
      // its first page, and without a request.
      await go('back', page.getByRole('button', { name: /^Wróć/ }).last(), placed(ORDERS), {
        answer: 100,
        requests: 0,
        layoutShift: 0.02,
      });
      // Matches a list of one to nine orders. The full list has a tenth and an emptied one has
      // none, so neither ends the measurement too early.
      const few = `.orders:has(.order-item):not(:has(> .order-item:nth-of-type(${PAGE})))`;
      await go('only those on their way', page.getByRole('button', { name: /^W drodze/ }), few, aims);
    },
  },
];
