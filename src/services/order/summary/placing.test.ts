import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { olderCheckoutLoader } from '@/services/olderCheckout/loader';
import { describe, expect, it, vi } from 'vitest';
import { offerById } from '@/Apps/TKZ0026M01/start/testing/startCart';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { CartErrorMessageEvent, OpenDeliveryCalendarEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { CartElement } from '@/services/cart/contract/records';
import { Delivery } from '@/services/delivery/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { InpostPayOrderCreatedEvent } from '@/services/orderPayment/events';
import { SummaryError } from '@/services/payment/contract/checkoutEnums';
import { Points } from '@/services/points/identifiers';
import type { FaultKind } from '../../../../sandbox/faults';
import type { World } from '../../../../sandbox/world';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../sandbox/seed/giftCards';
import { OrderMadeEvent } from '../contract/events';
import { OrderStorageKey } from '../contract/storageKeys';
import { Order } from '../identifiers';
import { startSummary } from '../testing/startSummary';
import { groupOwnLines } from './groupOwnLines';
import { paymentLinesOf } from './paymentLines';

const ORDERING = { path: '/api/mp/carts/orders', times: 1 };

async function start(payment: number = PaymentId.WIRE_TRANSFER, giftCard?: string) {
  const checkout = await startSummary({ payment, giftCard });
  const validator = checkout.container.get(Order.MarketplaceStepperValidator);
  const { world, clock } = checkout.sandbox;
  const start = clock.now();
  // Anna's earlier orders come into being when something first asks for them.
  const orders = () => Object.values(world.orders).filter(({ created }) => created >= start).length;
  return { ...checkout, validator, orders };
}

describe('placing the order', () => {
  it('makes one order of two presses, and opens its confirmation', async () => {
    const { summary, confirmation, cartStack, sandbox, count } = await start();
    await Promise.all([summary.makeOrder(), summary.makeOrder()]);
    expect(count('POST /api/mp/carts/orders')).toBe(1);
    expect(Object.keys(sandbox.world.orderGroups)).toEqual([confirmation.orderHash]);
    expect(cartStack.getCurrentViewParams().viewName).toBe(ViewName.CART_CONFIRMATION);
  });

  it('keeps that the store was closed, which the checkout forgets at its end', async () => {
    const { summary, confirmation, container } = await start();
    const stores = container.get(Points.PosService);
    stores.changeShopAvailabilityStatus(true);
    await summary.makeOrder();
    expect(stores.state.isShopClosed).toBe(false);
    expect(summary.cartsDataFor(confirmation.orderHash)?.isShopClosed).toBe(true);
  });

  it('is a success also when the tidying up after it fails', async () => {
    const { summary, events, cartStack, validator } = await start();
    events.on(OrderMadeEvent, () => Promise.reject(new Error('A listener fails')));
    await summary.makeOrder();
    expect(summary.state.isSuccess).toBe(true);
    expect(validator.state.commonError).toBeNull();
    expect(cartStack.getCurrentViewParams().viewName).toBe(ViewName.CART_CONFIRMATION);
  });

  it('sends nothing without a BLIK code', async () => {
    const { summary, validator, orders } = await start(PaymentId.BLIK);
    await summary.makeOrder();
    expect([validator.state.summaryError, orders()]).toEqual([SummaryError.BLIK_ERROR, 0]);
  });

  it("asks for no BLIK code before a teacher's voucher, after which it would have run out", async () => {
    const { summary, container } = await startSummary({ payment: PaymentId.BLIK, hasVoucher: true });
    expect(container.get(Order.MarketplaceStepperValidator).isDirectBlik).toBe(false);
    await summary.makeOrder();
    expect(summary.state.isSuccess).toBe(true);
  });

  it('asks for another day after the calendar has changed, as long as there is one', async () => {
    const { container, summary, validator, orders } = await start();
    validator.setSummaryCalendarError(true);
    await summary.makeOrder();
    expect([validator.state.summaryError, orders()]).toEqual([SummaryError.SHIPMENT_DATE_ERROR, 0]);
    container.get(Delivery.DeliveryCalendarService).resetCalendarStep();
    await summary.makeOrder();
    expect(orders()).toBe(1);
  });

  it('asks for another day at once when the chosen one passes after the summary was confirmed', async () => {
    const { summary, sandbox, events, validator, orders } = await start();
    const isAsked = vi.fn();
    events.on(OpenDeliveryCalendarEvent, isAsked);
    vi.spyOn(summary, 'confirmUserSummary').mockResolvedValue({});
    sandbox.clock.advance('10d');
    await summary.makeOrder();
    expect(isAsked).toHaveBeenCalledOnce();
    expect([validator.state.commonError, orders()]).toEqual([null, 0]);
  });

  it.each<[FaultKind, number | undefined, RegExp]>([
    ['sold-out', undefined, /no_stock/],
    ['price-change', undefined, /recalculate/],
    ['status', 403, /Refused/],
    ['status', 503, /NoAnswer/],
  ])('tells the customer of "%s" %s', async (kind, status, text) => {
    const { summary, sandbox, validator, orders } = await start();
    sandbox.fault({ ...ORDERING, kind, status });
    await summary.makeOrder();
    expect([summary.state.isSuccess, summary.isBusy, orders()]).toEqual([false, false, 0]);
    expect(validator.state.commonError?.error).toMatch(text);
  });

  it.each<[string, (world: World, offer: number) => unknown]>([
    ['cart_require_recalculate', ({ prices }, offer) => (prices[offer].at(-1)!.gross += 1000)],
    ['cart_item_no_stock', ({ stock }, offer) => (stock[offer] = { pieces: {}, reserved: {} })],
  ])('leads back to the cart and says once why: %s', async (reason, change) => {
    const { summary, sandbox, container, validator, cartStack } = await start();
    for (const line of Object.values(sandbox.world.carts).flatMap(({ lines }) => lines))
      change(sandbox.world, line.offer);
    await summary.makeOrder();
    await vi.waitFor(() => expect(cartStack.getCurrentViewParams().viewName).toBe(ViewName.CART));
    expect(validator.state.commonError?.error).toBe(`Marketplace.Cart.StepValidation.${reason}`);
    expect(container.get(Cart.CartErrorService).state.message).toBe('');
  });

  it("doesn't order a cart that has changed since the summary showed it", async () => {
    const { summary, api, validator, orders } = await start();
    await api('PUT /api/mp/carts/payments', { payment_id: PaymentId.CASH_ON_DELIVERY });
    await summary.makeOrder();
    expect([validator.state.commonError?.error, orders()]).toEqual(['Marketplace.Summary.Error.Changed', 0]);
    await summary.makeOrder();
    expect(orders()).toBe(1);
  });

  it.each<[FaultKind, number, string | undefined]>([
    ['lose-answer', PaymentId.WIRE_TRANSFER, 'Marketplace.Summary.Error.PlacedUnpaid'],
    ['lose-answer', PaymentId.CASH_ON_DELIVERY, 'Marketplace.Summary.Error.AlreadyPlaced'],
    ['drop', PaymentId.WIRE_TRANSFER, undefined],
  ])('ends with one order when "%s" is followed by another press, payment %i', async (kind, payment, told) => {
    const { summary, sandbox, validator, orders } = await start(payment);
    sandbox.fault({ ...ORDERING, kind });
    await summary.makeOrder();
    expect(validator.state.commonError?.error).toBe('Marketplace.Summary.Error.NoAnswer');
    await summary.makeOrder();
    expect([validator.state.commonError?.error, orders()]).toEqual([told, 1]);
  });

  it('tells of an order whose request the phone has repeated by itself', async () => {
    const { summary, container, api, validator, orders } = await start();
    vi.spyOn(summary, 'confirmUserSummary').mockImplementation(async () => {
      const { checksum } = container.get(Cart.MarketPlaceCartService).state;
      await api('POST /api/mp/carts/orders', { checksum, version: summary.legacyCart?.version });
      return {};
    });
    await summary.makeOrder();
    expect([validator.state.commonError?.error, orders()]).toEqual(['Marketplace.Summary.Error.PlacedUnpaid', 1]);
  });

  it('remembers a lost answer over a press that never left the phone', async () => {
    const { summary, sandbox, validator } = await start();
    sandbox.fault({ ...ORDERING, kind: 'lose-answer' });
    await summary.makeOrder();
    const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    sandbox.fault({ ...ORDERING, kind: 'drop' });
    await summary.makeOrder();
    expect(validator.state.commonError?.error).toBe('Marketplace.Summary.Error.NoAnswer');
    network.mockRestore();
    await summary.makeOrder();
    expect(validator.state.commonError?.error).toBe('Marketplace.Summary.Error.PlacedUnpaid');
  });

  it.each(['summary', 'cart'])('tells of an order whose answer was lost when the %s is loaded again', async (view) => {
    const { summary, sandbox, validator, orders, cartStack, container } = await start();
    sandbox.fault({ ...ORDERING, kind: 'lose-answer' });
    await summary.makeOrder();
    if (view === 'cart') cartStack.popToView(ViewName.CART);
    await (view === 'cart' ? container.get(Cart.CartService).refresh() : summary.loadData());
    expect([validator.state.commonError?.error, orders()]).toEqual(['Marketplace.Summary.Error.PlacedUnpaid', 1]);
  });

  it.each([
    ['lose-answer', 'Marketplace.Summary.Error.PlacedUnpaid'],
    ['drop', undefined],
  ] as const)('explains the first cart after a restart that followed "%s"', async (kind, expected) => {
    const { summary, sandbox } = await start();
    sandbox.fault({ ...ORDERING, kind });
    await summary.makeOrder();

    const second = await startShop({ chunks: ['Cart'], sandbox });
    await second.container.get(Cart.CartService).loadFirstCart();
    const told = second.container.getOptional(Order.MarketplaceStepperValidator)?.state.commonError?.error;
    // Until the customer has looked at the cart, the next start says it again.
    expect([told, OrderStorageKey.UNANSWERED in localStorage]).toEqual([expected, Boolean(expected)]);
  });

  it('explains no cart that the customer has emptied', async () => {
    const { summary, sandbox, container, cartStack, validator } = await start();
    sandbox.fault({ ...ORDERING, kind: 'drop' });
    await summary.makeOrder();
    cartStack.popToView(ViewName.CART);
    await container.get(Cart.CartService).clearCart();
    expect(validator.state.commonError?.error).not.toMatch(/Placed/);
  });

  it('explains no cart that was bought in InPost Pay', async () => {
    const { summary, sandbox, api, container, events, validator } = await start();
    sandbox.fault({ ...ORDERING, kind: 'drop' });
    await summary.makeOrder();
    await api('DELETE /api/carts');
    await events.trigger(InpostPayOrderCreatedEvent);
    await container.get(Cart.CartService).refresh();
    expect(validator.state.commonError?.error).not.toMatch(/Placed/);
  });

  it.each([false, true])(
    'says of a cart that was emptied elsewhere no more than that, of sellers alone: %s',
    async (isSellers) => {
      const { summary, api, container } = await startSummary({ payment: PaymentId.FAST_TRANSFER, isMixed: isSellers });
      if (isSellers) {
        const [{ cart_item }] = summary.legacyCart!._embedded!.items!.elements!;
        await api(`POST /api/carts/items/${cart_item.hash}/quantity`, { quantity: 0 });
        await summary.loadData();
      }
      await api('DELETE /api/carts');
      await summary.makeOrder();
      const { commonError } = container.get(Order.MarketplaceStepperValidator).state;
      const error = 'Marketplace.Summary.Error.EmptiedElsewhere';
      expect(commonError).toMatchObject({ error, place: ViewName.CART, isOrderPlaced: true });
    },
  );

  it('orders nothing for more than the summary shows', async () => {
    const { summary, sandbox, validator, orders } = await start(PaymentId.WIRE_TRANSFER, GiftCardNumber.LOOSE_200);
    const shown = summary.legacyCart!.remaining_cart_total!;
    sandbox.world.gift_cards[GiftCardNumber.LOOSE_200].balance = 0;
    await summary.makeOrder();
    expect([validator.state.commonError?.error, orders()]).toEqual(['Marketplace.Summary.Error.Changed', 0]);
    expect(summary.legacyCart!.remaining_cart_total).toBe(shown + 20_000);
    await summary.makeOrder();
    expect(orders()).toBe(1);
  });

  it('orders the retailer’s cart by itself, and leads to the screen that pays it', async () => {
    const { container, cartStack, orders } = await start(PaymentId.CARD);
    container.expand(olderCheckoutLoader);
    await container.get(OlderCheckout.CartSummaryService).buyAndPay();
    expect(orders()).toBe(1);
    expect(cartStack.viewsParams).toEqual([{ viewName: ViewName.CART }, { viewName: ViewName.ORDER_PAYMENT_CARD }]);
  });

  it('calls no order of the retailer’s cart alone refused whose answer was lost', async () => {
    const { container, sandbox, events, orders } = await start();
    container.expand(olderCheckoutLoader);
    const told: string[] = [];
    events.on(CartErrorMessageEvent, ({ message }) => told.push(message));
    sandbox.fault({ kind: 'lose-answer', path: '/api/carts/orders', times: 1 });
    const buy = () =>
      container
        .get(OlderCheckout.CartSummaryService)
        .buyAndPay()
        .catch(() => undefined);
    await buy();
    await buy();
    expect(orders()).toBe(1);
    expect(told).toEqual([expect.stringMatching(/nie wiemy, czy/), expect.stringMatching(/najprawdopodobniej/)]);
  });
});

describe('the summary', () => {
  type Checkout = Awaited<ReturnType<typeof start>>;

  it.each<[string, ((checkout: Checkout) => unknown) | null, string | undefined]>([
    ['a higher sum', null, 'Marketplace.Cart.Dearer'],
    [
      'a higher sum that only the next load finds',
      ({ sandbox }) => sandbox.fault({ kind: 'status', path: '/api/mp/carts/step/*', times: 1 }),
      'Marketplace.Cart.Dearer',
    ],
    [
      'a higher sum that only the load after a refused product finds',
      ({ sandbox, container }) => {
        sandbox.fault({ kind: 'status', path: '/api/mp/carts/step/*', times: 1 });
        return expect(container.get(Cart.CartService).addToCart({ offer: offerById(90_010) })).rejects.toThrow(
          'niedostępny',
        );
      },
      'Marketplace.Cart.Dearer',
    ],
    [
      'a higher sum after a change by the customer',
      ({ container }) => container.get(Cart.CartService).refresh(),
      undefined,
    ],
    [
      'a higher sum under another message',
      ({ validator }) => validator.setCommonError({ error: 'another', type: 'info', place: ViewName.CART_SUMMARY }),
      'another',
    ],
  ])('warns whoever comes back to %s', async (_, meanwhile, told) => {
    const checkout = await start(PaymentId.WIRE_TRANSFER, GiftCardNumber.LOOSE_200);
    const { summary, sandbox, validator, events } = checkout;
    sandbox.world.gift_cards[GiftCardNumber.LOOSE_200].balance = 0;
    await Promise.all([events.trigger(ResumeApplicationEvent), meanwhile?.(checkout)]);
    await summary.loadData();
    await vi.waitFor(() => expect(validator.state.commonError?.error).toBe(told));
  });

  it('warns of a higher sum also in the cart, in place of what was told there before', async () => {
    const { container, events, sandbox, cartStack, validator } = await start(
      PaymentId.WIRE_TRANSFER,
      GiftCardNumber.LOOSE_200,
    );
    await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_CART);
    await cartStack.popTo(0);
    validator.setCommonError({ error: 'another', type: 'info', place: ViewName.CART });
    await container.get(Cart.CartService).refresh();
    sandbox.world.gift_cards[GiftCardNumber.LOOSE_200].balance = 0;
    await events.trigger(ResumeApplicationEvent);
    await vi.waitFor(() => expect(validator.state.commonError?.error).toBe('Marketplace.Cart.Dearer'));
  });

  const method = (amount: number) => ({ name: 'x', amount, icon: null, bank: { name: null, icon: null } });

  it.each([
    ['one payment for all', null, method(1500), { total: 1000, gift_cards_total: 300 }, [[300, 1200]]],
    ['cards worth more than the cart', null, method(1500), { total: 1000, gift_cards_total: 5000 }, [[1000, 500]]],
    [
      'two payments',
      method(1000),
      method(500),
      { total: 1000, gift_cards_total: 300 },
      [
        [300, 700],
        [0, 500],
      ],
    ],
    ['a voucher too', method(1000), null, { total: 1000, gift_cards_total: 900, voucher_for_teacher: 400 }, [[600, 0]]],
  ])('takes gift cards off what is charged: %s', (_, own, main, cart, expected) => {
    expect(paymentLinesOf(own, main, cart).map(({ giftCards, amount }) => [giftCards, amount])).toEqual(expected);
  });

  it.each([
    [
      [['b'], ['a', 'c']],
      [['b'], ['a', 'c']],
    ],
    [null, [['a', 'b', 'c']]],
    [
      [['a'], ['gone']],
      [['a'], ['b', 'c']],
    ],
  ])('shows every product once with the grouping %j', (grouping, expected) => {
    const lines = (hashes: string[]) => hashes.map((hash) => ({ cart_item: { hash } }) as CartElement);
    const groups = groupOwnLines(lines(['a', 'b', 'c']), grouping?.map((hashes) => ({ items: lines(hashes) })) ?? null);
    expect(groups).toEqual(expected.map(lines));
  });
});
