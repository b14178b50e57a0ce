import { expect } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { chooseTransport, type TransportChoice } from '../../../../../sandbox/checkoutSteps';
import { catalogueOf } from '../../../../../sandbox/model/catalogue/catalogue';
import type { visit } from '../../../../../sandbox/visit';
import { startShop } from './startShop';

type Visitor = Awaited<ReturnType<typeof visit>>;

interface Options {
  customer?: string;
  /** One piece of each, from whoever leads its page. */
  products: number[];
  transport?: TransportChoice;
}

/** For tests: the shop with a cart whose transport is chosen. `api` asks the platform in the application's session. */
export async function startCheckout({ customer, products, transport }: Options) {
  const shop = await startShop({ chunks: ['Payment', 'Address'], customer });
  const { container, sandbox } = shop;
  const api = (async (request: string, body?: object) => {
    const [method, path] = request.split(' /api');
    return container.get(Ondrel.OndrelApiService).request(method.toLowerCase() as 'get', path, body);
  }) as unknown as Visitor;

  for (const id of products) {
    const { id: offer_id, seller } = catalogueOf(sandbox.world).mainOffer(id)!;
    const { status } = await (seller === '0'
      ? api('PUT /api/carts/items', { offer_id, quantity: 1 })
      : api(`POST /api/mp/carts/carts/${seller}/items`, { item_id: id, quantity: 1 }));
    expect(status).toBeLessThan(300);
  }
  await chooseTransport(api, transport);
  const carts = container.get(Cart.MarketPlaceCartService);
  await carts.refresh();

  /** The cart as the platform holds it. */
  const heldCart = () => Object.values(sandbox.world.carts).find(({ lines }) => lines.length > 0)!;
  const countOf = (request: RegExp) => shop.requests.filter((sent) => request.test(sent)).length;
  return { ...shop, api, carts, heldCart, countOf };
}
