/*
 * Walks a customer from a listing through product, cart, delivery, payment and address to the
 * summary, and takes the same figures at every step. Each step starts on the screen that the one
 * before it opened, so none can be left out or moved.
 */
import { readyToOrder } from '../../../e2e/buying/orderSteps';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import type { Scene } from '../scenes';
import { walk } from '../walk';

/** The same figures for every screen of the road. The other scenes go into what is special to each. */
export const scenes: Scene[] = [
  {
    name: 'the road',
    ...readyToOrder({ payment: PaymentId.BLIK }),
    async play(bench) {
      const { page, shop } = bench;
      // Where several buttons carry the name, the last in the document is taken.
      const button = (name: RegExp) => page.getByRole('button', { name }).last();
      const go = walk(bench);

      await shop.open('/agd/pranie-i-suszenie');
      await go('listing', page.getByRole('button', { name: /^Pralki/ }), '.listing-offer');
      await go('product page', page.locator('.listing-offer').getByRole('heading').first(), '.product-actions button', {
        answer: 100,
        roundTrips: 1,
        layoutShift: 0.02,
      });
      // The empty object replaces the default aim of 100 ms for the answer, so the cart's figures
      // are reported without any aim.
      await go('cart', page.getByRole('tab', { name: /^Koszyk/ }), '.marketplace-product', {});
      await go('delivery', button(/^Przejdź do dostawy/), '.transport-list .tile');
      await go('payment', button(/^Przejdź do płatności/), '.payment-item');
      await go('address', button(/^Przejdź do adresu/), '.address-card');
      await go('summary', button(/^Przejdź do podsumowania/), '.marketplace-summary .summary-section');
    },
  },
];
