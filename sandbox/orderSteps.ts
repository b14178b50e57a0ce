import { choosePayment, chooseTransport, giveAddresses, type TransportChoice } from './checkoutSteps';
import { RETAILER } from './model/cart/basket';
import { piecesAt } from './model/catalogue/stock';
import { GIFT_CARD_PIN } from './seed/giftCards';
import type { visit } from './visit';
import type { CartAddress, Offer, World } from './world';

// For tests and journeys: a cart made ready for its summary, and ordered, without a screen.

type Visitor = Awaited<ReturnType<typeof visit>>;

export interface CheckoutChoices {
  payment: number;
  /** A payment of their own for the sellers' carts. */
  forSellers?: number;
  transport?: TransportChoice;
  addresses?: CartAddress[];
  /** The number of a card that pays first. */
  giftCard?: string;
}

/** For nauczyciel@example.test, whom the web shop has left a laptop and a voucher, as a login does. */
export async function takeTeachersCart(api: Visitor): Promise<void> {
  const strategy = 'current_empty_restore_remembered_cart';
  await api('POST /api/remembered-carts/merge-carts', { strategy });
}

export async function reachSummary(api: Visitor, checkout: CheckoutChoices): Promise<void> {
  await chooseTransport(api, checkout.transport);
  if (checkout.giftCard) await api('POST /api/carts/gift-cards', { number: checkout.giftCard, pin: GIFT_CARD_PIN });
  await choosePayment(api, checkout.payment, checkout.forSellers);
  await giveAddresses(api, checkout.addresses);
}

/** The hash of the placed orders. */
export async function placeOrder(api: Visitor, checkout: CheckoutChoices): Promise<string> {
  await reachSummary(api, checkout);
  const { checksum } = (await api('GET /api/mp/carts/step/summary')).data;
  const { status, data } = await api('POST /api/mp/carts/orders', { checksum });
  if (status !== 200) throw new Error(`${status} ${JSON.stringify(data)}`);
  return data[0];
}

/** An offer of headphones, which every transport and payment takes: the retailer's, or some seller's. */
export function headphonesOf(world: World, who: 'retailer' | 'seller'): Offer {
  return Object.values(world.offers).find((offer) => {
    const { family, traits } = world.products[offer.product_id];
    const isTheirs = (offer.seller === RETAILER) === (who === 'retailer');
    return (
      isTheirs &&
      family === 'sluchawki' &&
      !traits &&
      piecesAt(world, offer, 'central') > 2 &&
      world.prices[offer.id][0].gross > 30_000
    );
  })!;
}

export async function addToCart(api: Visitor, offer: Pick<Offer, 'id' | 'seller' | 'product_id'>): Promise<void> {
  if (offer.seller === RETAILER) await api('PUT /api/carts/items', { offer_id: offer.id, quantity: 1 });
  else await api(`POST /api/mp/carts/carts/${offer.seller}/items`, { item_id: offer.product_id, quantity: 1 });
}
