/*
 * These tests run a started shop, cart or order summary, act through its services and events, and
 * read the records that reach the data layer. The tap is set before the shop starts wherever
 * records are checked. Since reporting runs apart from the action that causes it, most checks poll
 * until the record is there. Amounts in the shop are whole hundredths, those in the records are
 * divided by 100.
 */
import { describe, expect, it, vi } from 'vitest';
import { startCart } from '@/Apps/TKZ0026M01/start/testing/startCart';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { MarketplaceCartsLoadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { CheckoutStepTrackingEvent } from '@/services/checkout/contract/events';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderAnalyticsEvent, OrdersSavedEvent } from '@/services/order/contract/events';
import { startSummary } from '@/services/order/testing/startSummary';
import type { Offer } from '@/services/product/records';
import { PaymentId } from '../../../../../sandbox/model/payment/paymentMethods';
import { UAInteractionEvent } from '../../events';
import { Analytics } from '../../identifiers';
import { tapDataLayer } from '../../testing/tapDataLayer';
import { readCart } from './cartSnapshot';

/**
 * The retailer sells the first at 519, another seller the second at 509, so a cart with both has
 * one line of each kind.
 */
const SPEAKER = 90_170;
const SELLERS_SPEAKER = 90_172;

/**
 * Properties are evaluated in order, so the tap is already listening while the cart starts.
 */
const showCart = async () => ({ sent: tapDataLayer(), ...(await startCart([SPEAKER, SELLERS_SPEAKER])) });

it('reports each order of a checkout once, with the totals and items that it was charged for', async () => {
  const sent = tapDataLayer();
  // A mixed cart is split into two orders by one checkout, hence the two purchases expected below.
  const shop = await startSummary({ payment: PaymentId.FAST_TRANSFER, isMixed: true });
  const { buy, confirmation, container, events, sandbox } = shop;
  // The key is removed first, so that finding the payment in it again proves that the carts event
  // wrote it.
  localStorage.removeItem('gaCartPaymentIds');
  events.publish(MarketplaceCartsLoadedEvent);
  await expect.poll(() => localStorage.getItem('gaCartPaymentIds')).toContain(PaymentId.FAST_TRANSFER);
  // The spy has to be in place before buying, or the calls made for these orders would be missed.
  const told = vi.spyOn(container.get(Analytics.HarvesterService), 'sendEvent');
  const carts = container.get(Cart.MarketPlaceCartService);
  // Offers are loaded first and then overwritten under their product ids with a price of 1 and no
  // sellers. Items built from these entries would cost 0.01 and fail the comparison with the order
  // lines.
  await carts.loadAllProductsOffers();
  // The offer that leads a product's page need not be the one that was bought.
  for (const offer of Object.values(carts.state.offers)) {
    carts.state.offers[offer!.product_id] = { ...offer!, price_gross: 1, marketplace_sellers: [] };
  }
  await buy();
  // Reporting is asked for by hand after the purchase; still each order may be told only once.
  confirmation.sendPurchaseEvent();
  await expect.poll(() => sent('purchase'), { timeout: 10_000 }).toHaveLength(2);
  const collected = told.mock.calls.filter(([{ eventType }]) => eventType === 'Analytics:Purchase');

  // The sandbox may hold earlier orders, and the last two are those just placed.
  const orders = Object.values(sandbox.world.orders).slice(-2);
  for (const { number, total, delivery, lines, seller } of orders) {
    const record = sent('purchase').find(({ transaction_id: id }) => id === number)!;
    expect(record).toMatchObject({ value: total / 100, shipping: delivery.price / 100, currency: 'PLN' });
    expect(record.items.map(({ item_name, quantity, price }) => [item_name, quantity, price])).toEqual(
      lines.map(({ name, quantity, price }) => [name, quantity, price / 100]),
    );
    // The set shrinks to one name only if every item of the order names the same seller. '0' is
    // the retailer's own id.
    const sellers = new Set(record.items.map(({ seller_name }) => seller_name));
    expect([...sellers]).toEqual([seller === '0' ? 'Quendrix' : sandbox.world.sellers[seller].name]);
    const [{ data }] = collected.find(([event]) => event.data!.number === number)!;
    // The harvester's event keeps prices in hundredths, so they are compared here without
    // dividing.
    expect(data!.items).toMatchObject(lines.map(({ quantity, price }) => ({ quantity, price })));
    expect(record).toMatchObject({ dimension77: '1', dimension74: expect.stringContaining('przelew') });
  }
});

it("tells of the older checkout's orders what was paid for, and of each order once", async () => {
  const sent = tapDataLayer();
  const { events } = await startShop({ chunks: ['Analytics'] });
  // Where there is nothing to list, the platform may send null.
  const product = (id: number, more = {}) => {
    // `more` comes last and may replace any default, as the price of an extra does.
    return { id, product_id: id, name: `Nr ${id}`, price_gross: 5000, categories: null, ...more };
  };
  const extra = (id: number, service_type: string, price_gross: number) => {
    // This is the older shape of an extra, with an offer in `_embedded` where the newer one has a
    // `service`.
    const offer = product(id, { type: 'SERVICE', service_type, price_gross });
    return { price: price_gross, total: price_gross, _embedded: { offer } };
  };
  const service = { type: 'warranty', warranty: { external_code: 'GN24', payment_type: 'installment' } };
  // Five extras lead to two items: the warranty with code 'GN24', and offer 3 once with quantity
  // 2. The free warranty falls out for its price, and the last extra because its `set_index`
  // equals the product's id.
  const sub_items = [
    { name: 'Pełna ochrona', total: 900, _embedded: { service } },
    extra(2, 'WARRANTY', 0),
    extra(3, 'CHECKBOX', 100),
    extra(3, 'CHECKBOX', 100),
    { ...extra(4, 'CHECKBOX', 100), set_index: '1' },
  ];
  // One element for each path: a product with extras, one whose extras are null, a part of a set
  // that is left out, and an Apple part that is told although it has no offer.
  const elements = [
    { type: 'single', quantity: 1, order_item: { price: 5000, _embedded: { offer: product(1) } }, sub_items },
    { type: 'single', quantity: 2, order_item: { price: 5000, _embedded: { offer: product(6) } }, sub_items: null },
    { type: 'subset', quantity: 1, order_item: { price: 0, _embedded: { offer: product(5) } } },
    { type: 'subset', quantity: 1, order_item: { name: 'Apple Start', price: 300, ref_number: 'A1' } },
  ];
  const order = { number: '77', total: 6300, order_type: 'order', payment: {}, items: { elements } };
  // Awaited, because the items must be in storage before the events below ask for them.
  await events.trigger(OrdersSavedEvent, { orders: [order] as never });
  // The same order is announced twice, yet a single purchase is expected.
  for (const _ of [1, 2]) events.publish(OrderAnalyticsEvent, { order: order as never });
  await expect.poll(() => sent('purchase')).toHaveLength(1);
  const [{ items, value }] = sent('purchase');
  // The items add up to 164 (50 + 9 + 2 + 100 + 3), so 63 can only come from the order's own total
  // of 6300.
  expect(value).toBe(63);
  expect(items.map(({ item_id, item_name, price, quantity }) => [item_id, item_name, price, quantity])).toEqual([
    ['1', 'Nr 1', 50, 1],
    ['GN24', 'Pełna ochrona | 1', 9, 1],
    ['3', 'Nr 3 | 1', 1, 2],
    ['6', 'Nr 6', 50, 2],
    ['A1', 'Apple Start', 3, 1],
  ]);
});

describe('the cart', () => {
  it('describes its page with lists that stay in step, and forgets them with the customer', async () => {
    const { events, sent, container } = await showCart();
    // What is known of the page travels with an interaction, so one is published just to read the
    // latest record. Before the first arrives this gives undefined, and the poll tries again.
    const describePage = async () => {
      events.publish(UAInteractionEvent, { eventaction: 'test' });
      return sent('UAEvent').at(-1);
    };
    await expect.poll(describePage).toMatchObject({ ecomm_pagename: 'zawartosc', ecomm_quantity: '1|1' });
    const page = (await describePage())!;
    // Empty entries are filtered out before counting, so each list must hold a real value for both
    // lines, not merely a separator.
    for (const list of ['ecomm_prodid', 'ecomm_pvalue', 'ecomm_category_id', 'ecomm_brand', 'id2']) {
      expect(String(page[list]).split('|').filter(Boolean), list).toHaveLength(2);
    }
    // Checked before the customer leaves, so that the empty result afterwards means the keys were
    // removed and not that they never existed.
    expect(localStorage.getItem('gaCartCf')).toBe('y');
    await events.trigger(CustomerLeftEvent);
    expect(Object.keys(localStorage).filter((key) => key.startsWith('gaCart'))).toEqual([]);
    expect(container.get(Analytics.GoogleTagParamsCartController).standardCartData()).toMatchObject({ cartid: 0 });
  });

  it('begins a checkout with what sellers offer too, and with nothing once it is empty', async () => {
    const { cart, carts, container, events, sent } = await showCart();
    events.publish(CheckoutStepTrackingEvent);
    await expect
      .poll(() => sent('begin_checkout'))
      .toMatchObject([{ ecomm_pagename: 'zawartosc', ecomm_quantity: '1|1' }]);
    // The retailer's line comes first, and this order is used again for the removals below.
    const sales = [
      ['Quendrix', 519],
      ['Audio Zakątek', 509],
    ];
    const saleOf = ({ seller_name, price }: Record<string, unknown>) => [seller_name, price];
    expect(sent('begin_checkout')[0].items.map(saleOf)).toEqual(sales);
    const days = sent('begin_checkout')[0].items.map(({ dimension62 }) => dimension62);
    expect(days, "the retailer's day is no promise of a seller").toEqual([expect.any(String), undefined]);
    // Places run on from 1 across both carts instead of starting anew for the seller.
    expect(sent('begin_checkout')[0].items.map(({ index, quantity }) => [index, quantity])).toEqual([
      [1, 1],
      [2, 1],
    ]);

    carts.setSellersFromCart();
    const lines = container.get(Cart.CartLineService);
    // Both elements are picked before the loop removes anything; after a removal the seller's cart
    // might no longer be found at index 0.
    for (const element of [cart.items[0], carts.getCartElementsByIndex(carts.carts[0].cart_index)[0]]) {
      const { cart_item: item, cart_index: cartIndex } = element;
      const kind = { isGratis: false, isPromotion: false, isAccountPlus: false };
      await lines.remove({ hash: item.hash, cartIndex, cartElement: element, ...kind });
    }
    // The next step may only be published once the stored product ids are gone, or it could still
    // see a filled cart.
    await expect.poll(() => localStorage.getItem('gaCartProductIds')).toBeNull();
    await expect.poll(() => sent('remove_from_cart').map(({ items: [item] }) => saleOf(item))).toEqual(sales);
    events.publish(CheckoutStepTrackingEvent);
    // As after an order, whose payment is a step of its own.
    events.publish(CheckoutStepTrackingEvent, { mobileStep: 8 });
    // The cart is empty by now, yet the sellers must still be told, the retailer's 0 first and at
    // least one more after it.
    await expect
      .poll(() => sent('checkout_step'))
      .toMatchObject([{ step: '8', seller_name: expect.stringMatching(/^0,./) }]);
    // Checked after the later step has arrived, by which time the empty cart had its chance to
    // begin a checkout.
    expect(sent('begin_checkout')).toHaveLength(1);
  });

  it('tells how each of two sellers of one product delivers it', async () => {
    const { carts } = await startCart([SELLERS_SPEAKER, 90_175]);
    await carts.loadCartsOffers();
    // Each cart gets a transport named after its seller. As the product is the same, only a lookup
    // by cart index can give each line the right name.
    for (const cart of carts.carts) cart.transport = { name: `Kurier ${cart.seller.name}` } as typeof cart.transport;
    expect(readCart(carts).lines.map(({ tiers }) => tiers.shipping_tier_item)).toEqual(
      carts.carts.map(({ transport }) => transport!.name),
    );
  });

  it('reports what changes in it, and its value as a whole', async () => {
    const { cart, carts, container, sent } = await showCart();
    const lines = container.get(Cart.CartLineService);
    await lines.changeQuantity(cart.items[0], 3);
    // Going from 1 to 3 reports the 2 that were added, not the new quantity.
    await expect.poll(() => sent('add_to_cart').at(-1)?.items).toMatchObject([{ quantity: 2, index: 1 }]);
    await lines.changeQuantity(cart.items[0], 2);
    // Going from 3 to 2 reports the 1 that was taken away.
    await expect.poll(() => sent('remove_from_cart').at(-1)?.items).toMatchObject([{ quantity: 1 }]);

    const checkout = container.get(Analytics.GA4EventsCheckoutController);
    checkout.preventBeginCheckoutEvent();
    checkout.sendPaymentInfo();
    // The second call must add no record of its own.
    checkout.sendPaymentInfo();
    await expect.poll(() => sent('add_payment_info')).toHaveLength(1);
    const [{ value, items }] = sent('add_payment_info');
    expect(value).toBe(carts.cartTotalSummary.total / 100);
    // Payment tells whole quantities, unlike the changes above: 2 of the retailer's line and 1 of
    // the seller's.
    expect(items.map(({ quantity }) => quantity)).toEqual([2, 1]);
  });
});

it('knows what the shop sells on pages that the application has not', async () => {
  const sent = tapDataLayer();
  const { container } = await startShop({ chunks: ['Analytics'] });
  const reporter = container.get(Analytics.GA4EventsCartController);
  // `id` and `product_id` differ so that the expected item id '70' shows which of them is used.
  const offer = { id: 7, product_id: 70, name: 'Pakiet', price_gross: 1999, categories: null } as unknown as Offer;
  // The spread keeps `product_id` and price of the package, which is why this service is expected
  // under '70' and at 19.99 too.
  const wrap = { ...offer, id: 8, name: 'Pakowanie', type: 'CHECKBOX', internal_code: 'SKL' } as Offer;
  const context = { uid: 'u1' };
  reporter.gtmAddToCartAxa({ offer, isModal: true });
  reporter.addServiceToCart({ selectedServicesIds: [8], offer, allServices: [wrap] }, context);
  reporter.addServiceToCartSimple({ offer, quantity: 2 }, context);
  const services = [{ id: 8, product_id: 70, erp_id: 'S8', name: 'Montaż', price: 500 }];
  reporter.addMultipleServicesToCart({ services, offers: [offer] }, context);
  // With neither an `erp_id` nor a price, the item falls back to 'SKU-default' and 0.
  reporter.gtmAddToCartStandaloneServicesCart({ service: { name: 'SMS' } }, context);
  reporter.gtmAddToCartIndependentService({ service: { name: 'SMS', erp_id: 'S9', priceGross: 100 }, quantity: 3 });
  // Six calls make six records, compared below in the order of the calls.
  await expect.poll(() => sent('add_to_cart')).toHaveLength(6);
  expect(
    sent('add_to_cart').map(({ items: [item] }) => [item.item_id, item.item_name, item.item_list_name, item.price]),
  ).toEqual([
    ['70', 'Pakiet', 'LP - Pakiety AXA | modal', 19.99],
    ['70', 'Pakowanie | 70', 'KP - usługi pod cenówką', 19.99],
    ['70', 'Pakiet', 'LP', 19.99],
    ['S8', 'Montaż | 70', '', 5],
    ['SKU-default', 'SMS', 'Koszyk', 0],
    ['S9', 'SMS', 'Koszyk', 1],
  ]);
});

it('gives services the places that their page has for them, each once', async () => {
  const { container } = await startShop({ chunks: ['Analytics'] });
  const helper = container.get(Analytics.GTMCartHelper);
  const first = (id: number, internal_code: string) => ({ id, product_id: id, internal_code }) as Offer;
  const second = { id: 40, name: 'Wniesienie', type: 'product_hod' as const, erp_index: '2', price_gross: 1 };
  // 'hod' and 'HoD' differ only in case and count as one kind, so id 2 gets no place. The others
  // are numbered 1 to 3 in the page's order, not in the order given.
  const places = helper.sortMultipleServiceTypes([first(1, 'hod'), first(2, 'HoD'), first(3, 'SKL'), second]);
  expect([...places]).toEqual([
    [3, 1],
    [40, 2],
    [1, 3],
  ]);
  // Silenced because the next call asks for a service that was not sorted; it is expected to get
  // place 1.
  vi.spyOn(console, 'warn').mockReturnValue();
  expect(helper.getServiceIndex({ id: 99 })).toBe(1);
});
