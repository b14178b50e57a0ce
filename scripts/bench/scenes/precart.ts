/*
 * Measures opening the pre-cart from a product page and closing it again. Opening ends when a
 * warranty tile shows, so the offers inside count too, and closing must manage without a request.
 */
import { addButton, PHONE } from '../../../e2e/buying/extrasSteps';
import { dialog, exactButton } from '../../../e2e/locators';
import type { Scene } from '../scenes';

export const scenes: Scene[] = [
  {
    name: 'precart',
    async play({ page, shop, measure, report }) {
      await shop.openProduct(PHONE);
      const add = addButton(page);
      await add.waitFor();
      await shop.settle();
      const opening = await measure(() => add.tap(), '.precart-modal .warranty-tile');
      report('round trips until the pre-cart is open', opening.roundTrips, 1);
      report('ms until the pre-cart is open', opening.done);

      await shop.settle();
      const leave = exactButton(dialog(page, 'Dodano do koszyka'), 'Kupuj dalej');
      // Holds once no pre-cart is marked visible, even if its element stays in the page.
      const closing = await measure(() => leave.tap(), 'body:not(:has(.precart-modal.visible))');
      report('requests until it closes', closing.requests, 0);
      report('ms until it closes', closing.done, 100);
    },
  },
];
