import { createSandbox } from '../../../sandbox/index';
import { piecesFor } from '../../../sandbox/model/cart/cartRefusals';
import { exactButton } from '../../../e2e/locators';
import type { Scene } from '../scenes';

const { world, clock } = createSandbox();

/** So many ordinary offers in stock of each of so many sellers, the retailer first. */
function cartOf(sellers: number, linesOfEach: number) {
  const inStock = Object.values(world.offers).filter((offer) => {
    const { traits, set_items: set } = world.products[offer.product_id];
    return offer.product_id > 100_000 && !traits && !set && piecesFor(world, offer, undefined, clock.now()) > 5;
  });
  const ofSellers = Array.from({ length: 10 }, (_, digit) => inStock.filter(({ id }) => id % 10 === digit));
  return ofSellers
    .filter((offers) => offers.length >= linesOfEach)
    .slice(0, sellers)
    .flatMap((offers) => offers.slice(0, linesOfEach).map(({ id }) => ({ offer: id })));
}

/** What the small cart took is the large one's aim. */
let requestsOfSmall: number | undefined;

export const scenes: Scene[] = [cartOf(2, 1), cartOf(4, 5)].map((cart) => ({
  name: `cart-${cart.length}`,
  cart,
  async play({ page, shop, measure, report }) {
    await shop.settle();
    const asked: string[] = [];
    page.on('request', (request) => {
      if (/\/(api|_app)\//.test(request.url())) asked.push(request.url());
    });

    const opening = await measure(() => page.getByRole('tab', { name: /^Koszyk/ }).tap(), '.marketplace-product');
    await shop.settle();
    report('the lines are there', opening.done);
    report('requests of the opening', asked.length, requestsOfSmall);
    requestsOfSmall ??= asked.length;

    asked.length = 0;
    const plus = exactButton(page, 'Zwiększ liczbę sztuk').first();
    const rise = await measure(() => plus.tap(), '.marketplace-product-prices .quantity');
    await shop.settle();
    report('a tap on "+" is answered', rise.answer, 100);
    report('reloads after it', asked.filter((url) => url.includes('/carts/step/')).length, 1);
  },
}));
