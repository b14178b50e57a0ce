/*
 * Shows the cart with different contents and the dialogs that open from it. The contents come from
 * `cart` and `prepare`, and most stops need no more than `showCart`. `opening` adds taps that lead
 * to a dialog, and `thenScroll` moves to a lower part of the page. Stops with server errors put
 * the fault where only the intended request meets it.
 */
import type { Page } from '@playwright/test';
import { chooseTransport } from '../../../sandbox/checkoutSteps';
import {
  LAPTOP,
  LAST_KETTLE,
  scrollToTotals,
  SELLERS_GRILL,
  SELLERS_SPEAKER,
  showCart,
  SPEAKER,
  WITH_CODE,
  withCodes,
  withRememberedCart,
} from '../../buying/cartSteps';
import { seeDrawer } from '../../buying/checkoutSteps';
import { logIn, openAccount } from '../../account/customerSteps';
import { exactButton } from '../../locators';
import type { Stop } from '../Stop';

/** In the cart, after these buttons, this dialog. */
function opening(title: string | RegExp, ...buttons: (string | RegExp)[]): Stop['go'] {
  // The title is that of the dialog expected at the end; with no buttons, as in `alert`, the cart
  // has to open it by itself.
  return async (page, tools) => {
    await showCart(page, tools);
    for (const name of buttons) {
      await exactButton(page, name).first().tap();
      // Any button before the last must lead to the seller's drawer. For `seller-data`, `/^Dom i
      // Taras/` is followed by 'O sprzedawcy' and 'Dane i kontakt' by 'Dane sprzedawcy'. A longer
      // road through other dialogs would need this line changed.
      await seeDrawer(page, name === buttons.at(-1) ? title : 'O sprzedawcy');
    }
    // The only check when there are no buttons.
    await seeDrawer(page, title);
  };
}

const thenScroll =
  (scroll: (page: Page) => Promise<void>): Stop['go'] =>
  async (page, tools) => {
    await showCart(page, tools);
    await scroll(page);
  };

export const cart: Stop[] = [
  { name: 'empty', go: showCart },
  { name: 'lines', cart: [LAPTOP, { offer: 90_170, quantity: 2 }], go: showCart },
  { name: 'sellers', cart: [SELLERS_SPEAKER, SELLERS_GRILL, 9011], go: showCart },
  { name: 'totals', cart: [SPEAKER, LAPTOP], prepare: withCodes('WITAJ5'), go: thenScroll(scrollToTotals) },
  { name: 'reduced', cart: [9003, SPEAKER], prepare: withCodes('LIST7'), go: showCart },
  { name: 'offered-code', cart: [WITH_CODE], go: showCart },
  { name: 'plus', cart: [WITH_CODE, 9030, 9006], go: showCart },
  { name: 'presale', cart: [9002], go: showCart },
  { name: 'teacher', cart: [9019], go: showCart },
  { name: 'zabka', cart: [9011], prepare: (api) => chooseTransport(api, { code: 'dpd_pudo_zabka' }), go: showCart },
  {
    name: 'limited',
    isAlone: true,
    expectedErrors: [/400/],
    cart: [SPEAKER],
    async go(page, tools) {
      const json = { message: 'Cart Limitation: too many pieces' };
      // Answered in the browser, so the quantity request never reaches the server. The route must
      // be registered before the tap that sends the request.
      await page.route('**/quantity', (route) => route.fulfill({ status: 400, json }));
      await showCart(page, tools);
      await exactButton(page, 'Zwiększ liczbę sztuk').tap();
      await page.locator('.ui-alert.is-error').waitFor();
    },
  },
  { name: 'alert', cart: [9009], go: opening('To zamówienie potwierdzimy telefonicznie') },
  { name: 'remove', cart: [SPEAKER], go: opening('Usunąć produkt z koszyka?', /^Usuń z koszyka/) },
  { name: 'refused', cart: [LAST_KETTLE], go: opening('Nie możemy tego zrobić', 'Zwiększ liczbę sztuk') },
  {
    name: 'unanswered',
    isAlone: true,
    expectedErrors: [/500/],
    cart: [SPEAKER],
    async go(page, tools) {
      await showCart(page, tools);
      // Set once the cart is on screen, because the stop is about an unanswered change and not
      // about a cart that fails to load.
      await tools.sandbox.fault({ kind: 'status', path: '/api/carts/items/*' });
      await exactButton(page, 'Zwiększ liczbę sztuk').tap();
      await seeDrawer(page, 'Nie dostaliśmy odpowiedzi');
    },
  },
  { name: 'seller', cart: [SELLERS_GRILL], go: opening('O sprzedawcy', /^Dom i Taras/) },
  { name: 'seller-data', cart: [SELLERS_GRILL], go: opening('Dane sprzedawcy', /^Dom i Taras/, 'Dane i kontakt') },
  { name: 'retailer-data', cart: [SPEAKER], go: opening('Dane sprzedawcy', 'Quendrix', 'Dane i kontakt') },
  {
    name: 'failed',
    expectedErrors: [/500.*GET .*step\/list/],
    cart: [SPEAKER],
    // The fault must already be there when `showCart` loads the cart, so it is set while preparing
    // and not in `go`.
    prepare: (api) => api('POST /_sandbox/faults', { kind: 'status', path: '/api/mp/carts/step/*' }),
    go: showCart,
  },
  {
    name: 'merge',
    cart: [SPEAKER],
    prepare: withRememberedCart('anna@example.test', LAPTOP),
    // Starts as a guest with the speaker in the cart, while Anna's account remembers a laptop.
    // Logging in brings the two together, so the stop must not name a `customer`.
    async go(page) {
      await openAccount(page);
      await logIn(page, 'anna@example.test');
      await seeDrawer(page, 'Masz zapisany koszyk');
    },
  },
];
