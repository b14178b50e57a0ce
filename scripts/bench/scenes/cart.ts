import { button } from '../../../e2e/extrasSteps';
import type { Scene } from '../scenes';

const offers = (...ids: number[]) => ids.map((offer) => ({ offer }));

const SMALL = offers(90_170, 90_083);
// prettier-ignore
const LARGE = offers(
  90_170, 90_100, 90_110, 90_180, 90_160, 1_000_401, 1_000_421, 1_000_441, 1_000_471, 1_000_641,
  1_001_882, 1_002_332, 1_002_632, 1_002_682, 90_172, 1_002_727, 1_003_127, 1_003_137, 1_003_237, 1_003_547,
);

/** What the small cart took is the large one's aim. */
let requestsOfSmall: number | undefined;

export const scenes: Scene[] = [SMALL, LARGE].map((cart) => ({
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
    const plus = button(page, 'Zwiększ liczbę sztuk').first();
    const rise = await measure(() => plus.tap(), '.marketplace-product-prices .quantity');
    await shop.settle();
    report('a tap on "+" is answered', rise.answer, 100);
    report('reloads after it', asked.filter((url) => url.includes('/carts/step/')).length, 1);
  },
}));
