import type { Scene } from '../scenes';

const PRODUCTS = 50_000;
const PHOTOGRAPH = 'public/korvo-assets/images/nophoto.png';
const offer = (place: number) => `.offers > :nth-child(${place}) .listing-offer`;

export const scenes: Scene[] = [
  {
    name: 'listing',
    products: PRODUCTS,
    async play({ page, shop, measure, report }) {
      await shop.open('/agd/pranie-i-suszenie');
      await shop.settle();
      const first = await measure(() => page.getByRole('button', { name: /^Pralki/ }).tap(), offer(1));
      report('a tap on a category is answered', first.answer, 100);
      report("the listing's frame is drawn", first.screen);
      // Banners and the next offers count too. That the first offers wait for three only, listing.test.ts sees to.
      report('round trips until then', first.roundTrips);
      report('the first offers are there', first.done);

      const times: number[] = [];
      while (times.length < 21) {
        await shop.settle();
        const count = await page.locator('.offers > *').count();
        const toEnd = () => page.locator('.offers > :last-child').evaluate((last) => last.scrollIntoView());
        times.push((await measure(toEnd, offer(count + 1))).done);
      }
      // Most of a minute lies between them. Whatever else the machine does can only slow a page, so the fastest tell most.
      const [second, twentieth] = [Math.min(...times.slice(0, 4)), Math.min(...times.slice(-4))];
      report('the second page appears', second);
      report('the twentieth page appears', twentieth);
      report("the twentieth page, times the second's", twentieth / second, 1.2);
    },
  },
  {
    name: 'search',
    products: PRODUCTS,
    async play({ page, shop, measure, report }) {
      // A platform's photographs are decoded aside; the sandbox's drawings would be laid out between the keys.
      await page.route('**/media/**', (route) => route.fulfill({ path: PHOTOGRAPH }));
      await page.getByRole('button', { name: 'Czego szukasz?' }).tap();
      // A browser's very first key sets up its text input, whatever the page does.
      await page.getByRole('searchbox').press('p');
      await page.keyboard.press('Backspace');
      await shop.settle();
      const typed = await measure(() => page.keyboard.type('pralka', { delay: 120 }), '.product-item');
      report('a key is answered', typed.answer, 100);
      report('the longest frame while typing', typed.longestFrame, 100);
      report('the first suggestions are there', typed.done);
    },
  },
];
