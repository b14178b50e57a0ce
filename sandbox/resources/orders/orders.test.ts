import { describe, expect, it } from 'vitest';
import { choosePayment, COMPANY_ADDRESS, HOME_ADDRESS } from '../../checkoutSteps';
import { createSandbox } from '../../index';
import { RETAILER } from '../../model/cart/basket';
import { OrderStatus } from '../../model/orders/statuses';
import { PaymentId } from '../../model/payment/paymentMethods';
import { piecesAt } from '../../model/catalogue/stock';
import { TEACHER_VOUCHER } from '../../model/payment/teacherVouchers';
import { chargedFor } from '../../model/payment/transactions';
import { addToCart, headphonesOf, placeOrder, reachSummary, takeTeachersCart } from '../../orderSteps';
import { GiftCardNumber } from '../../seed/giftCards';
import { visit } from '../../visit';

async function withCart(email?: string, who: ('retailer' | 'seller')[] = ['retailer']) {
  const sandbox = createSandbox({ products: 600 });
  const api = await visit(sandbox, email);
  for (const one of who) await addToCart(api, headphonesOf(sandbox.world, one));
  const read = async (hash: string) => (await api(`GET /api/mp/orders/summary/${hash}`)).data;
  const begin = (hash: string, id: number, body = {}) =>
    api(`POST /api/payments/transaction/order/hash/${hash}/payment/${id}`, body);
  const decideAt = async (page: string, decision: string) =>
    (await api(`POST ${new URL(page).pathname}`, { decision })).data;
  return { sandbox, world: sandbox.world, api, read, begin, decideAt };
}

describe('orders', () => {
  it.each([undefined, 'anna@example.test', 'firma@example.test', 'plus@example.test'])(
    'charge %s what the cart showed, less the gift card',
    async (email) => {
      const { world, api, read, begin, decideAt } = await withCart(email, ['retailer', 'seller']);
      await reachSummary(api, { payment: PaymentId.FAST_TRANSFER, giftCard: GiftCardNumber.LOOSE_200 });
      const { summary, checksum } = (await api('GET /api/mp/carts/step/summary')).data;
      const [hash] = (await api('POST /api/mp/carts/orders', { checksum })).data;
      await decideAt((await begin(hash, PaymentId.FAST_TRANSFER)).data._embedded.payment, 'pay');

      const { orders, payments } = await read(hash);
      expect(orders).toHaveLength(2);
      expect(payments).toMatchObject([
        { payment_status_code: 'paid', to_pay: 0, payment_total: { amount: summary.total } },
      ]);
      expect(chargedFor(world, world.orderGroups[hash])).toBe(summary.total - 20_000);
      expect(world.gift_cards[GiftCardNumber.LOOSE_200].balance).toBe(0);
      expect((await api('POST /api/mp/carts/orders', { checksum })).data.error_code).toBe('cart_empty');
    },
  );

  it('give back what was paid, by the way it came, and send nothing that was cancelled', async () => {
    const { sandbox, world, api, read, begin, decideAt } = await withCart('anna@example.test');
    const hash = await placeOrder(api, { payment: PaymentId.FAST_TRANSFER, giftCard: GiftCardNumber.LOOSE_200 });
    const [{ unique_hash }] = (await read(hash)).orders;
    const { payment: bank } = (await begin(hash, PaymentId.FAST_TRANSFER)).data._embedded;
    await api(`PUT /api/orders/${unique_hash}/cancel`);
    await decideAt(bank, 'pay');
    const charged = chargedFor(world, world.orderGroups[hash]);
    expect(charged).toBeGreaterThan(0);

    sandbox.clock.advance('5d');
    const [order] = Object.values(world.orders);
    expect(order.history.at(-1)!.status).toBe(OrderStatus.CANCELLED);
    expect(world.repayments).toMatchObject([{ order: order.id, money: charged, to_gift_cards: 20_000 }]);
    expect(world.gift_cards[GiftCardNumber.LOOSE_200].balance).toBe(20_000);
  });

  it('share out a split cart, with its gift card, under one payment', async () => {
    const { world, api, read } = await withCart();
    const bulky = Object.values(world.offers).find(
      (it) =>
        it.seller === RETAILER && world.products[it.product_id].traits?.bulky && piecesAt(world, it, 'central') > 0,
    )!;
    await addToCart(api, bulky);
    await api('PUT /api/carts/split-approve/status');
    const { orders, payments } = await read(
      await placeOrder(api, { payment: PaymentId.BLIK, giftCard: GiftCardNumber.LOOSE_200 }),
    );
    expect(orders).toHaveLength(2);
    expect(payments).toMatchObject([{ to_pay: orders[0].order_amount.total + orders[1].order_amount.total - 20_000 }]);
  });

  it('can be paid while none of them is being cancelled, and the rest of them afterwards', async () => {
    const { sandbox, world, api, read } = await withCart('anna@example.test');
    await addToCart(api, headphonesOf(world, 'seller'));
    const hash = await placeOrder(api, { payment: PaymentId.FAST_TRANSFER });
    const [one, other] = (await read(hash)).orders;
    const isPayable = async () =>
      (await api(`GET /api/orders/${one.unique_hash}/payment-change/check`)).data.is_eligible;
    expect(await isPayable()).toBe(true);
    await api(`PUT /api/orders/${other.unique_hash}/cancel`);
    expect(await isPayable()).toBe(false);
    sandbox.clock.advance('2h');
    expect(await isPayable()).toBe(true);
    const { order_id, order_amount } = one;
    expect((await read(hash)).payments).toMatchObject([{ order_ids: [order_id], to_pay: order_amount.total }]);
  });

  it('take no order for a cart that has changed', async () => {
    const { world, api } = await withCart();
    await reachSummary(api, { payment: PaymentId.BLIK });
    const { checksum } = (await api('GET /api/mp/carts/step/summary')).data;
    await choosePayment(api, PaymentId.CASH_ON_DELIVERY);
    expect((await api('POST /api/mp/carts/orders', { checksum })).status).toBe(409);
    expect(world.orders).toEqual({});
  });

  it('let only the latest of two pages be paid', async () => {
    const { world, api, begin, decideAt } = await withCart();
    const hash = await placeOrder(api, { payment: PaymentId.FAST_TRANSFER });
    const pages = [await begin(hash, PaymentId.FAST_TRANSFER), await begin(hash, PaymentId.FAST_TRANSFER)];
    const results = [];
    for (const { data } of pages) results.push((await decideAt(data._embedded.payment, 'pay')).is_paid);
    expect(results).toEqual([false, true]);
    expect(chargedFor(world, world.orderGroups[hash])).toBe(world.orderGroups[hash].payments[0].amount);
  });

  it.each([PaymentId.BLIK, PaymentId.CASH_ON_DELIVERY])(
    'with payment %i wait for the voucher first, and for no more than the rest after it',
    async (payment) => {
      const sandbox = createSandbox({ products: 600 });
      const api = await visit(sandbox, 'nauczyciel@example.test');
      await takeTeachersCart(api);
      const summary = `GET /api/mp/orders/summary/${await placeOrder(api, { payment })}`;
      const { orders, payments } = (await api(summary)).data;
      const [{ unique_hash: order, order_amount }] = orders;
      const { amount: voucher_for_teacher, code: voucher_code, sms_code } = TEACHER_VOUCHER;
      const waiting = { payment_status_code: 'waiting_for_payment' };
      expect(payments).toMatchObject([{ ...waiting, to_pay: order_amount.total, voucher_for_teacher }]);
      const statuses = () => Object.values(sandbox.world.orders)[0].history.map(({ status }) => status);
      const refusals = [
        await api(`POST /api/payments/transaction/order/hash/${order}`, {}),
        await api(`POST /api/orders/${order}/payment-change`, { paymentId: PaymentId.CARD }),
      ];
      expect([...refusals.map(({ status }) => status), statuses()]).toEqual([409, 409, [OrderStatus.UNPAID]]);

      const confirm = (sms: string) =>
        api(`POST /api/payment/teacher/laptop/voucher/confirm/${order}`, { voucher_code, sms_code: sms });
      expect([(await confirm('00000000')).status, (await confirm(sms_code)).status]).toEqual([400, 204]);
      const [rest] = (await api(summary)).data.payments;
      expect(rest).toMatchObject({ ...waiting, to_pay: order_amount.total - voucher_for_teacher });
      expect(rest).not.toHaveProperty('voucher_for_teacher');
      expect(statuses()).toHaveLength(payment === PaymentId.BLIK ? 1 : 2);
    },
  );

  it.each([
    [
      PaymentId.CASH_ON_DELIVERY,
      [OrderStatus.UNPAID, OrderStatus.IN_PROGRESS, OrderStatus.ON_THE_WAY, OrderStatus.REALIZED],
      1,
    ],
    [PaymentId.WIRE_TRANSFER, [OrderStatus.UNPAID, OrderStatus.CANCELLED], 0],
  ])('with payment %i go their way on the clock', async (payment, history, sold) => {
    const { sandbox, world, api } = await withCart();
    const offer = headphonesOf(world, 'retailer');
    const pieces = piecesAt(world, offer, 'central');
    await placeOrder(api, { payment });
    expect(piecesAt(world, offer, 'central')).toBe(pieces - 1);
    sandbox.clock.advance('4d');
    expect(Object.values(world.orders)[0].history.map(({ status }) => status)).toEqual(history);
    expect(piecesAt(world, offer, 'central')).toBe(pieces - sold);
  });

  it.each([
    ['anna@example.test', HOME_ADDRESS, 'receipt'],
    ['firma@example.test', COMPANY_ADDRESS, 'invoice'],
  ])('give %s the document that fits', async (email, address, type) => {
    const { sandbox, api } = await withCart(email);
    await placeOrder(api, { payment: PaymentId.CASH_ON_DELIVERY, addresses: [address] });
    sandbox.clock.advance('4d');
    expect((await api('GET /api/customers/documents/list')).data.elements).toMatchObject([{ type }]);
  });
});
