/*
 * These stops open the cart and bring up its views of discount codes, promotions and gifts. Their
 * state comes from the cart contents and from codes applied in `prepare`, and `inCart` wraps the
 * remaining steps so that they run on a cart already shown. Most stops then wait for a drawer or a
 * text, which proves that the view has arrived.
 */
import type { Page } from '@playwright/test';
import { GIFTED, LAPTOP, showCart, SPEAKER, typeCode, withCodes } from '../../buying/cartSteps';
import { seeDrawer } from '../../buying/checkoutSteps';
import { exactButton } from '../../locators';
import type { Stop } from '../Stop';

/**
 * Turns steps that need only a page into a full `go`. The cart is awaited first, so the wrapped
 * steps may look for its buttons at once.
 */
const inCart =
  (go: (page: Page) => Promise<unknown>): Stop['go'] =>
  async (page, tools) => {
    await showCart(page, tools);
    await go(page);
  };

/**
 * For stops that are one tap and one drawer. Button and drawer titles are separate, as they can
 * differ: 'Wybierz gratis' opens 'Wybierz gratisy' in `gift-pieces`.
 */
const opening = (name: string, title: string | RegExp) =>
  inCart(async (page) => {
    await exactButton(page, name).tap();
    await seeDrawer(page, title);
  });

export const promotions: Stop[] = [
  { name: 'code', cart: [SPEAKER], go: opening('Wpisz kod rabatowy', 'Wpisz kod rabatowy') },
  {
    name: 'to-choose',
    cart: [9009],
    prepare: withCodes('WITAJ5'),
    go: inCart(async (page) => {
      // This drawer comes up without a tap, so it has to be closed before the button 'Promocje'
      // behind it is used.
      await exactButton(await seeDrawer(page, /^To zamówienie/), 'Zamknij')
        .last()
        .tap();
      await exactButton(page, 'Promocje').tap();
      await seeDrawer(page, 'Promocje');
    }),
  },
  {
    name: 'conflict',
    cart: [SPEAKER],
    prepare: withCodes('WITAJ5'),
    go: inCart(async (page) => {
      // WITAJ5 is already applied by `prepare`, so this second code is the one that causes the
      // conflict.
      await typeCode(page, 'LIST7');
      await seeDrawer(page, 'Te promocje się nie łączą');
    }),
  },
  {
    name: 'proposed',
    cart: [LAPTOP],
    go: inCart(async (page) => {
      await exactButton(page, 'Szczegóły promocji').tap();
      await seeDrawer(page, /rabatu/);
      // Granted before the tap, because the browser may refuse a clipboard write without it, and
      // the message about the copied code would then not come.
      await page.context().grantPermissions(['clipboard-write']);
      await page.locator('code').tap();
      await page.getByText('Kod został skopiowany.').waitFor();
    }),
  },
  { name: 'gift', isAlone: true, cart: [GIFTED.oneOfThree], go: inCart((page) => seeDrawer(page, 'Wybierz gratis')) },
  {
    name: 'gift-chosen',
    cart: [GIFTED.oneOfThree],
    go: inCart(async (page) => {
      await (await seeDrawer(page, 'Wybierz gratis')).getByRole('checkbox').first().tap();
      await exactButton(page, 'Dodaj do koszyka').tap();
      await exactButton(page, 'Zmień gratis').waitFor();
    }),
  },
  {
    name: 'gifts',
    cart: [GIFTED.twoDifferent],
    go: inCart(async (page) => {
      await exactButton(page, 'Wybierz gratis').tap();
      // One gift is ticked where two are wanted, so confirming brings up the request for 2
      // products instead of closing the choice.
      await (await seeDrawer(page, 'Wybierz gratisy')).getByRole('checkbox').first().tap();
      await exactButton(page, 'Dodaj do koszyka').tap();
      await page.getByText('Wybierz 2 produkty.').waitFor();
    }),
  },
  { name: 'gift-pieces', cart: [GIFTED.twoPieces], go: opening('Wybierz gratis', 'Wybierz gratisy') },
  { name: 'gift-sold-out', cart: [GIFTED.soldOut], go: inCart((page) => page.getByText(/się wyprzedały/).waitFor()) },
  {
    name: 'gift-first-generation',
    cart: [GIFTED.firstGeneration],
    go: inCart((page) => seeDrawer(page, 'Wybierz gratis')),
  },
];
