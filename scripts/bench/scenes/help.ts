import { openAccount } from '../../../e2e/account/customerSteps';
import type { Scene } from '../scenes';
import { walk } from '../walk';

export const scenes: Scene[] = [
  {
    name: 'help',
    customer: 'anna@example.test',
    async play(bench) {
      const { page, shop, measure, report } = bench;
      const go = walk(bench);
      await openAccount(page);
      const aims = { answer: 100, layoutShift: 0.02 };
      await go('help', page.getByRole('button', { name: 'Centrum pomocy' }), '.help-center-tiles button', aims);

      // A browser's very first key sets up its text input, whatever the page does.
      await page.getByRole('searchbox').press('p');
      await page.keyboard.press('Backspace');
      await shop.settle();
      const typed = await measure(() => page.keyboard.type('płatność', { delay: 120 }), '.questions button');
      report('a key is answered, ms', typed.answer, 100);
      report('the longest frame while typing, ms', typed.longestFrame, 100);
      report('the questions are there, ms', typed.done);
      report('requests of the search', typed.requests, 0);
      await go(
        'an answer',
        page.locator('.questions button').first(),
        '.help-center-view-container .content, .help-center-tabs-view-container h2',
        aims,
      );
    },
  },
];
