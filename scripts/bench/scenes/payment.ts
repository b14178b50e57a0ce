/*
 * Measures three taps on the way through the checkout: choosing a card, going on to the address
 * and going on to the summary. Each tap needs the state that the one before it left, and the page
 * settles in between so that late requests aren't counted with the next tap.
 */
import { acceptRegulations, reachPayment, withChoices } from '../../../e2e/buying/checkoutSteps';
import type { Scene } from '../scenes';

const HELD_BACK = 3000;

export const scenes: Scene[] = [
  {
    name: 'paymentAndAddress',
    customer: 'anna@example.test',
    cart: [9016],
    prepare: withChoices(),
    async play({ page, shop, measure, report }) {
      await reachPayment(page);
      await shop.settle();
      const button = (name: string) => page.getByRole('button', { name });

      const tile = page.getByRole('radio', { name: 'Karta płatnicza' });
      // The tile must be selected and the list no longer busy, so the measurement ends after the
      // saving and not at the first sign of the choice.
      const chosen = await measure(() => tile.tap(), '.payments-list[aria-busy="false"] .payment-item.is-selected');
      report('a tap on a payment is answered, ms', chosen.answer, 100);
      report('round trips until it is saved', chosen.roundTrips, 2);
      await shop.settle();

      // The form does without these two. Were it to wait for them, they would count; answered at once, they always do.
      await page.route(/carts\/alerts|\/cities/, (route) => void setTimeout(() => void route.continue(), HELD_BACK));
      const address = await measure(() => button('Przejdź do adresu').tap(), '.address-card');
      report('"next" on the payment step is answered, ms', address.answer, 100);
      report('the address form stands, ms', address.done);
      report('round trips that it waits for', address.roundTrips, 1);
      await acceptRegulations(page);
      await shop.settle();

      // Ends as soon as the bar shows that it is busy; the summary itself isn't waited for, so
      // only the answer is reported.
      const sent = await measure(() => button('Przejdź do podsumowania').tap(), '.page-bar [aria-busy="true"]');
      report('"next" on the address step is answered, ms', sent.answer, 100);
    },
  },
];
