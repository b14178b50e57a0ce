import type { Basket, PricedLine } from '../../sandbox/model/cart/basket';
import { giftPrice } from '../../sandbox/model/cart/gratis';
import { priceOf } from '../../sandbox/model/catalogue/price';
import type { Order, World } from '../../sandbox/world';
import type { Ledger } from './Ledger';
import type { Rule } from './rules';
import type { SaleRecord, Screen } from './screen';
import { offersNamed } from './trialRules';

const from = (price: number, seller: string) => `${price} from ${seller}`;
const orderNumbered = ({ orders }: World, number?: string) =>
  Object.values(orders).find((order) => order.number === number);
const sellerOf = (world: World, { seller }: Order) => world.sellers[seller].name;

/**
 * What the carts of its sellers ask for one piece, without a code. Pages and records may be older than today's price,
 * so what was asked at an earlier look counts too.
 */
export function askedFor({ sandbox: { world, clock }, customer, shared: { asked } }: Ledger, name: string): string[] {
  const known = asked.get(name) ?? new Set();
  for (const offer of offersNamed(world, name)) {
    const { gross, plus } = priceOf(world, offer, { customer, channel: 'app', now: clock.now(), origin: '' });
    for (const price of [gross, plus ?? gross]) known.add(from(price, world.sellers[offer.seller].name));
  }
  asked.set(name, known);
  return [...known];
}

/** What whoever buys something else pays for one piece. */
function askedForGift({ sandbox: { world, clock }, customer }: Ledger, name: string): string[] {
  const viewer = { customer, channel: 'app' as const, now: clock.now(), origin: '' };
  return offersNamed(world, name).flatMap((offer) =>
    Object.values(world.promotions)
      .flatMap(({ gift_rule: rule }) => (rule?.products.includes(offer.product_id) ? rule : []))
      .map((rule) => from(giftPrice(world, rule, offer, viewer), world.sellers[offer.seller].name)),
  );
}

/** What a line of the cart or of the summary has to say of its price and seller. */
export function termsOf({ world }: Basket, { price, quantity, seller }: PricedLine): string {
  return from(price * quantity, world.sellers[seller].name);
}

/** What was sold, piece by piece, as the order has it. */
function contentOf(world: World, order: Order): string[] {
  return order.lines.map(
    ({ name, quantity, price }) => `${quantity} × ${name} for ${from(price, sellerOf(world, order))}`,
  );
}

function wrongRecord({ order: number, name, quantity, price, seller }: SaleRecord, ledger: Ledger): boolean {
  const { world } = ledger.sandbox;
  const asked = askedFor(ledger, name);
  // Services and warranties have no offers of their own.
  if (asked.length === 0) return false;
  const order = orderNumbered(world, number);
  if (order) return !contentOf(world, order).includes(`${quantity} × ${name} for ${from(price, seller)}`);
  return ![...asked, ...askedForGift(ledger, name)].includes(from(price, seller));
}

/** What holds of each amount and seller that is named, from the listing to the confirmation and in the records. */
export const AMOUNT_RULES: Record<string, Rule> = {
  'an offer says what the cart will ask for, also beside a price with a code': ({ offers }, ledger) =>
    offers
      .filter(({ name, cartPrice, seller }) => {
        const asked = askedFor(ledger, name);
        // Boxes in the customer's own lists have no room for the seller.
        return asked.length > 0 && !asked.some((terms) => terms.startsWith(from(cartPrice, seller)));
      })
      .map(
        ({ name, cartPrice, seller }) =>
          `${name} for ${from(cartPrice, seller)}, not ${askedFor(ledger, name).join(' or ')}`,
      )
      .join('\n'),

  'a placed order costs what the confirmation says, and is of the seller named there': (
    { placed },
    { sandbox: { world } },
  ) =>
    placed
      .filter(({ number, total, seller }) => {
        const order = orderNumbered(world, number);
        return !order || order.total !== total || sellerOf(world, order) !== seller;
      })
      .map(({ number, total, seller }) => `${number} for ${from(total, seller)}`)
      .join('\n'),

  'analytics has the price and the seller of each sale': ({ records }, ledger) =>
    records
      .filter((record) => wrongRecord(record, ledger))
      .map((record) => `${JSON.stringify(record)}, not ${askedFor(ledger, record.name).join(' or ')}`)
      .join('\n'),

  'the collector has what each sale was charged for': (_, { sandbox: { world } }) =>
    world.harvested
      .filter(({ eventType }) => eventType === 'Analytics:Purchase')
      .map(({ data }) => data as { number: string; items: { productId: number; price: number; quantity: number }[] })
      .filter(({ number, items }) => {
        const told = items.map(({ productId, quantity, price }) => [productId, quantity, price].join());
        return orderNumbered(world, number)!.lines.some(
          ({ offer, quantity, price }) => !told.includes([world.offers[offer].product_id, quantity, price].join()),
        );
      })
      .map((sale) => JSON.stringify(sale))
      .join('\n'),
};

/** What these rules have to look at. */
export function amountSubjectsOf({ offers, placed, records }: Screen) {
  return {
    offers: offers.length > 0,
    'prices with a code': offers.some(({ price, cartPrice }) => price !== cartPrice),
    'placed orders': placed.length > 0,
    'records of sales': records.some(({ order }) => order),
  };
}
