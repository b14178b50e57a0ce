/*
 * Answers the questions of a product's page by trying them out on a basket made up for the
 * purpose: one piece of the offer, a postcode and perhaps a chosen transport. The calendar
 * requests first find the transports for that basket, then price it again with the chosen one. The
 * leasing requests bring their amounts to net złoty and share one formula for the rate, fed with
 * the terms of either lessor. Of all these requests, only the one for sets touches the customer's
 * own cart.
 */
import { fail, found, html } from '../../http';
import type { Call, Routes } from '../../http';
import { type Basket, basketOf, priceCart, RETAILER } from '../../model/cart/basket';
import { addLine } from '../../model/cart/cart';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { placesOf } from '../../model/delivery/postcodes';
import { priceOf } from '../../model/catalogue/price';
import { offeredTransports } from '../../model/delivery/transports';
import { list, number, object, oneOf, optional, text } from '../../shapes';
import { leasingPage } from '../../views/document';
import { giftCardInfo, giftCardVariants } from '../../views/giftCard';
import { productCalendar } from '../../views/productCalendar';
import type { Cart, Product, ProductTraits } from '../../world';

/** Terms of the two lessors; the parts are in percent of the net price. */
const LEASE_LINK = { months: 36, entry: 10, closing: 1, total: 118 };
/**
 * The total is in percent of the net price as well and includes the entry and closing parts: here
 * 10 + 1 leaves 98 for the 24 instalments together.
 */
const PKO = { months: 24, entry: 10, closing: 1, total: 109 };

/** What only a product's page asks for: its calendar, the choices of a gift card, examples of a lease. */
export function productPage({ get, post, put }: Routes): void {
  get('delivery-calendars/offers/:id{\\d+}/transports', (call) => {
    const elements = transportsTo(call, call.filter({ postcode: text }).postcode).map(({ method, type }) => ({
      id: method,
      code: type,
    }));
    // No transport means no group at all, rather than a group with an empty list.
    return elements.length > 0 ? [{ elements }] : [];
  });
  get('delivery-calendars/offers/:id{\\d+}/days', (call) => {
    const { postcode, transportType } = call.filter({ postcode: text, transportType: text });
    // The request names a transport by its type, whereas the basket below takes the code, so the
    // transport has to be found among those offered first.
    const transport = transportsTo(call, postcode).find(({ type }) => type === transportType);
    if (!transport) fail(400, `No "${transportType}" goes to ${postcode}`);
    return productCalendar(basketWith(call, postcode, { [RETAILER]: { code: transport.code } }), transport);
  });

  get('product-offers/:id{\\d+}/gift-card-variants', (call) =>
    giftCardVariants(call.world, giftCardOf(call, 'older'), call.viewer),
  );
  // giftCardOf either returns a product or fails with 404, so the && only makes that check run
  // before the info is given.
  get('product-offers/:id{\\d+}/gift-card-info', (call) => giftCardOf(call, 'newer') && giftCardInfo(call.world));

  put('carts/items/sets', (call) => {
    const set = found(call.world.products, call.body({ set_id: number }).set_id);
    if (!set.set_items) fail(400, `${set.product_id} is no set`);
    // A set goes into the cart as one line with its own main offer, not as its parts; the answer
    // is a list with the key of that line.
    return [addLine(basketOf(call), catalogueOf(call.world).mainOffer(set.product_id)!, { quantity: 1 }).key];
  });

  post('/_sandbox/leasing/client-api/api/calculate-operational-leasing-rate', (call) => {
    const { value, tax, isNet } = call.body({
      externalId: oneOf('QUENDR'),
      value: number,
      tax: text,
      isNet: oneOf('true', 'false'),
    });
    // A gross value of 1230 with a tax of 23 becomes 1230 / 1.23 = 1000 net.
    const net = isNet === 'true' ? value : value / (1 + Number(tax) / 100);
    const { months, entry, closing } = LEASE_LINK;
    return {
      Result: {
        NumberOfRates: months,
        MonthlyRateNetValue: rateOf(net, LEASE_LINK),
        EntryPaymentPct: entry,
        ClosingPaymentPct: closing,
      },
    };
  });
  get('/_sandbox/leasing/application', (call) => {
    const offer = found(call.world.offers, call.query('offer') ?? '');
    const net = priceOf(call.world, offer, call.viewer).net / 100;
    // Only the number of months changes while the total stays the same, so the rate falls as the
    // term grows.
    const rates = [24, 36, 48].map((months) => ({ months, rate: rateOf(net, { ...LEASE_LINK, months }) }));
    return html(leasingPage(call.world.products[offer.product_id], rates));
  });

  post('payment/pko-leasing-v2/installment-calculate', (call) => {
    const items = call.bodyAs(
      list(object({ name: text, quantity: number, netPrice: number, vatRate: text, productId: optional(number) })),
    );
    // The cart's prices are grosze, the lessor's złoty.
    const net = items.reduce((sum, item) => sum + item.netPrice * item.quantity, 0) / 100;
    // Products with the electronic trait are reported by name. An item whose product the world
    // doesn't know is not reported.
    const refused = items.filter(({ productId = 0 }) => call.world.products[productId]?.traits?.electronic);
    return {
      simulation: {
        numberOfInstallments: PKO.months,
        downPaymentPercentage: PKO.entry,
        downPaymentAmount: partOf(net, PKO.entry),
        purchasePaymentPartPercentage: PKO.closing,
        // Spread over the instalments.
        purchasePaymentPart: partOf(net, PKO.closing / PKO.months),
        paymentAmount: rateOf(net, PKO),
      },
      notAvailableLeasingProducts: { errors: refused.map(({ name }) => name) },
    };
  });
}

/** The transports with a calendar, which sellers don't have; none for a postcode that doesn't exist. */
function transportsTo(call: Call, postcode: string) {
  const transports = offeredTransports(basketWith(call, postcode), RETAILER);
  // The postcode is checked against the known places here, because a basket can be made with any
  // text as its postcode.
  return placesOf(postcode).length > 0 ? transports.filter(({ calendar }) => calendar) : [];
}

/** A cart that nobody keeps, with one piece of the offer. */
function basketWith({ world, params, viewer }: Call, postcode: string, transports: Cart['transports'] = {}): Basket {
  const offer = found(world.offers, params.id);
  const line = { key: '', offer: offer.id, quantity: 1, known_price: 0 };
  // The cart is written out here instead of coming from addCart, so world.carts never holds it and
  // repeated questions leave no carts behind.
  return priceCart(
    world,
    { id: '', version: 1, lines: [line], codes: [], gift_cards: [], transports, postcode },
    viewer,
  );
}

function giftCardOf({ world, params }: Call, generation: ProductTraits['gift_card']): Product {
  const product = found(world.products, params.id);
  // A gift card of the other generation is refused just like a product that is no gift card.
  return product.traits?.gift_card === generation
    ? product
    : fail(404, `That is no gift card of the ${generation} kind`);
}

/** In złoty. */
function partOf(net: number, percent: number): number {
  // Złoty times percent is an amount in grosze, so rounding there and dividing by 100 leaves two
  // decimals: 10 percent of 199.99 is 1999.9, rounded to 2000, which is 20.
  return Math.round(net * percent) / 100;
}

/**
 * What remains of the total after entry and closing is spread evenly over the months. For 10000
 * net and the terms in PKO that is (109 - 10 - 1) / 24, about 4.083 percent, or 408.33 a month.
 */
function rateOf(net: number, { months, entry, closing, total }: typeof PKO): number {
  return partOf(net, (total - entry - closing) / months);
}
