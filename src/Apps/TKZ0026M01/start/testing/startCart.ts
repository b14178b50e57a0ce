import { Cart } from '@/services/cart/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import { startShop } from './startShop';

/** The least that the cart needs of an offer. Its id is its product's and the last digit of its seller. */
export function offerById(id: number): Offer {
  const seller = { identifier: String(1000 + (id % 10)), name: 'Sprzedawca', link: '' };
  const ofSeller = id % 10 > 0 && { switches: { marketplace: true }, marketplace_sellers: [seller] };
  return { id, product_id: Math.floor(id / 10), name: '', ...ofSeller };
}

/** For tests: the shop on the cart's tab, with one piece of each of these offers in the cart. */
export async function startCart(offers: number[] = [], options: Parameters<typeof startShop>[0] = {}) {
  const shop = await startShop({ chunks: ['Cart', 'Order'], ...options });
  const { container, requests } = shop;
  const cart = container.get(Cart.CartService);
  const carts = container.get(Cart.MarketPlaceCartService);
  for (const id of offers) await cart.requestAddToCart({ offer: offerById(id) });
  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_CART);
  await cart.refresh();
  requests.length = 0;

  return {
    ...shop,
    cart,
    carts,
    countOf: (request: RegExp) => requests.filter((sent) => request.test(sent)).length,
    snackbar: () => container.get(UI.SnackbarService).state.snackbars.at(-1),
    /** What the error drawer says; empty while it is closed. */
    refusal() {
      const { isOpen, message } = container.get(Cart.CartErrorService).state;
      return isOpen ? message : '';
    },
  };
}
