/*
 * Answers the requests that turn a basket into placed orders, read those orders back and move an
 * unpaid payment to another method. Placing goes from the basket through a chain of refusals to
 * placeOrders. A change of method goes from the hash in the path to a payment, through changeable
 * and methodsToChangeTo, and writes only after both have let it pass. The helpers hand refusals
 * back as values, so that one rule can serve both a yes-or-no answer and a 409. The baskets, order
 * groups, orders and payments are the shared state that the routes work on.
 */
import { fail, found, type Call, type Routes } from '../../http';
import { basketOf, RETAILER, type Basket } from '../../model/cart/basket';
import { refusalOfStep } from '../../model/cart/cart';
import { refusalOfBuyer } from '../../model/cart/cartRefusals';
import { hasSellers } from '../../model/cart/cartPayments';
import { calendarOf, hasLostDay } from '../../model/delivery/calendar';
import { checksumOf } from '../../model/cart/cartTotals';
import {
  changeMethod,
  isDue,
  methodOf,
  orderByHash,
  paymentOfOrder,
  placeOrders,
  splitLines,
  statusOf,
} from '../../model/orders/orders';
import { OrderStatus } from '../../model/orders/statuses';
import { cardToPayWith } from '../../model/payment/paymentCards';
import { PAYMENT_METHODS, paymentBankOf, PaymentId, type PaymentMethod } from '../../model/payment/paymentMethods';
import { chargedFor, decide, openTransaction, pageOf } from '../../model/payment/transactions';
import { number, optional, text } from '../../shapes';
import { cartElement } from '../../views/cartElement';
import { ownCartView } from '../../views/cartStep';
import { finishedOrders, orderRecord } from '../../views/order';
import { paymentGroup } from '../../views/payment';
import type { OrderPayment } from '../../world';

/**
 * Counts 0, 1 and 2 still allow a change; refusalOfChange turns a payment down once its count is
 * 3.
 */
const MOST_CHANGES = 3;
/** They have no page: the phone's own sheet asks. */
const WALLETS: number[] = [PaymentId.APPLE_PAY, PaymentId.GOOGLE_PAY];
/** What is paid at once: on a page, with a card or with a wallet. */
const CHANGE_TO: number[] = [
  PaymentId.BLIK,
  PaymentId.FAST_TRANSFER,
  PaymentId.CARD,
  PaymentId.APPLE_PAY,
  PaymentId.GOOGLE_PAY,
  PaymentId.WIRE_TRANSFER,
];

/** Placing orders, reading them back, and changing how they are paid. */
export function orders({ get, post, put }: Routes): void {
  // The index given to cartElement is the line's place within its own group, so it starts again at
  // 0 in each group.
  get('carts/items-grouped', (call) => {
    const basket = basketOf(call);
    return splitLines(basket).map((lines) => ({ items: lines.map((line, index) => cartElement(basket, line, index)) }));
  });

  post('carts/summaries', (call) => {
    const basket = basketOf(call);
    // The first refusal wins and the later checks are then not run: the step, then the buyer, then
    // the delivery day.
    const refusal = refusalOfStep(basket, 'summary') ?? refusalOfBuyer(basket) ?? refusalOfDay(basket);
    // This route reports missing consents under another code. The failure has to come before the
    // general one below, which would send the code unchanged.
    if (refusal?.error_code === 'cart_consents_required') fail(409, { error_code: 'missing_consents' });
    return refusal ? fail(409, refusal) : ownCartView(basket);
  });

  post('mp/carts/orders', (call) => {
    const { checksum, version } = call.body({ checksum: text, version: optional(number) });
    const basket = orderable(call);
    // A request without a version is compared with the cart's own, so then the checksum alone
    // decides. With the cart at version 7, a request that says 7 or nothing passes this half, and
    // one that says 6 gets the 409.
    if (checksum !== checksumOf(basket) || (version ?? basket.cart.version) !== basket.cart.version) {
      fail(409, { error_code: 'invalid_version_cart_changed', need_recalculate: true });
    }
    // One hash in a list, that of the whole group, however many orders the basket was split into.
    return [placeOrders(call.sandbox, basket).hash];
  });

  put('carts/orders', (call) => {
    const { cartVersion } = call.body({ cartVersion: optional(number) });
    const basket = orderable(call);
    // Unlike the route above, this one takes no basket with sellers in it, and it asks for no
    // checksum.
    if (hasSellers(basket)) fail(409, "A seller's cart is ordered with the whole checkout");
    if ((cartVersion ?? basket.cart.version) !== basket.cart.version)
      fail(409, { error_code: 'invalid_version_cart_changed' });
    const group = placeOrders(call.sandbox, basket);
    // A group holds the ids of its orders, so each is looked up in the world before it is shown.
    return { elements: group.orders.map((id) => orderRecord(call.world, call.world.orders[id])) };
  });

  // Its hash is all that opens an order, since guests order too.
  get('mp/orders/summary/:hash', ({ world, params }) => finishedOrders(world, found(world.orderGroups, params.hash)));

  get('orders/:hash/payment-change/check', (call) => ({ is_eligible: !refusalOfChange(call) }));
  // This looks at what kind of payment it is, while the check above looks at its status, its
  // orders and its count of changes.
  get('orders/:hash/payment-change/availability', (call) => {
    const payment = paymentAt(call);
    return { is_available: !payment.voucher && !methodOf(payment).isOffline };
  });
  get('orders/:hash/payment-change/configuration', () => ({ enabled_blik: true }));
  // Called for its refusal alone: the payment is thrown away, and the reply is either a 409 or
  // empty.
  put('orders/:hash/set-status-change-payment-method-available', (call) => void changeable(call));

  // The call to changeable runs before the list is built, so a payment that can't be changed gives
  // a 409 and not an empty list.
  get('orders/:hash/payment-change/payment-groups', (call) =>
    methodsToChangeTo(call, changeable(call)).map((method) => paymentGroup(call, { method })),
  );

  get('orders/:hash/payment-change/order-details', (call) => {
    const payment = paymentAt(call);
    // The surcharge of the payment's first order is taken off the amount: 10500 with a surcharge
    // of 500 is shown as 10000.
    const { group, surcharge } = call.world.orders[payment.orders[0]];
    return {
      order_hash: group,
      amount_to_pay_without_payment_cost: { amount: payment.amount - surcharge, currency: 'PLN' },
    };
  });

  post('orders/:hash/payment-change', (call) => {
    const { world, viewer } = call;
    const body = call.body({ paymentId: optional(number), bankId: optional(number), card_hash: optional(text) });
    const payment = changeable(call);
    // Searched in the same list that the payment-groups route shows, so a method that was not
    // offered is refused here too. A missing paymentId matches nothing and ends in the 400.
    const method = methodsToChangeTo(call, payment).find(({ id }) => id === body.paymentId);
    if (!method) fail(400, { errors: ['PAYMENT_METHOD_UNSUPPORTED'] });
    // Both sides must agree: a method with banks needs a bank that is found, and a method without
    // banks must not come with one.
    if (Boolean(method.hasBanks) !== Boolean(paymentBankOf(body.bankId)))
      fail(400, { errors: ['PAYMENT_BANK_INVALID'] });
    // The card is settled before changeMethod writes, so a request that stops here leaves the
    // payment as it was.
    const card = method.kind === 'card' ? cardToPayWith(call, body.card_hash ?? '', 'tpay').hash : undefined;
    changeMethod(call.sandbox, payment, method, body.bankId);

    const paid = payment.orders.map((id) => world.orders[id]);
    const order_numbers = paid.map((order) => order.number);
    // Three endings: an offline method goes to the confirmation page, a wallet gets just the order
    // numbers, and the rest get a page. Only the last one opens a transaction.
    if (method.isOffline) return { order_numbers, redirect_url: `${viewer.origin}/koszyk/potwierdzenie` };
    if (WALLETS.includes(method.id)) return { order_numbers };
    return { order_numbers, _embedded: { payment: pageOf(viewer.origin, openTransaction(call, payment, { card })) } };
  });

  get('/_sandbox/orders', ({ world }) =>
    Object.values(world.orderGroups).map((group) => ({
      hash: group.hash,
      orders: group.orders.map((id) => world.orders[id]),
      payments: group.payments.map((payment) => ({ ...payment, name: methodOf(payment).name })),
      charged: chargedFor(world, group),
    })),
  );

  /** The money of a transfer arrives. */
  post('/_sandbox/orders/:hash/pay', (call) => {
    // The filter makes a list of its own before the first decision, so payments that change while
    // the loop runs don't disturb it. A group with nothing due is left alone.
    const open = found(call.world.orderGroups, call.params.hash).payments.filter(isDue);
    for (const payment of open) decide(call.sandbox, openTransaction(call, payment), true);
  });
}

/**
 * Shared by both ways of placing an order, so that neither skips the step or the day. It gives
 * back a basket or fails, and callers need no check of their own.
 */
function orderable(call: Call): Basket {
  const basket = basketOf(call);
  const refusal = refusalOfStep(basket, 'summary') ?? refusalOfDay(basket);
  return refusal ? fail(409, refusal) : basket;
}

/** The customer is asked for another day, as long as there is one. */
function refusalOfDay(basket: Basket): { error_code: string } | undefined {
  // There must be the retailer's goods in the basket and at least one open day. With every day
  // closed a lost day is no refusal, because the customer could not get past it.
  const canChoose = basket.sellers.includes(RETAILER) && calendarOf(basket).some(({ isOpen }) => isOpen);
  return canChoose && hasLostDay(basket) ? { error_code: 'cart_calendar_has_been_changed' } : undefined;
}

/** Of the order that the path names by its own hash. */
export function paymentAt({ world, params }: Call): OrderPayment {
  return paymentOfOrder(world, orderByHash(world, params.hash));
}

/**
 * Returns a code and doesn't fail, so that the check route can turn it into a boolean and
 * changeable into a 409. The payment's status is tested first, then the orders, then the count of
 * changes.
 */
function refusalOfChange(call: Call): string | undefined {
  const payment = paymentAt(call);
  if (payment.status !== 'waiting_for_payment') return 'PAYMENT_STATUS_UNSUPPORTED';
  // What is due for the others is known only when none is being cancelled.
  const isChanging = payment.orders.some((id) => call.world.orders[id].cancellation_asked);
  // The status is that of the order in the path, while a cancellation counts if it was asked for
  // on any order of the payment.
  const status = statusOf(orderByHash(call.world, call.params.hash));
  if (status !== OrderStatus.UNPAID || isChanging) return 'ORDER_STATUS_UNSUPPORTED';
  return payment.changes >= MOST_CHANGES ? 'PAYMENT_CHANGE_LIMIT_EXCEEDED' : undefined;
}

/** What a voucher pays first is still to be paid, but not in another way. */
function changeable(call: Call): OrderPayment {
  // The voucher is tested first, so such a payment is refused whatever its status or count of
  // changes.
  const refusal = paymentAt(call).voucher ? 'PAYMENT_STATUS_UNSUPPORTED' : refusalOfChange(call);
  return refusal ? fail(409, { errors: [refusal] }) : paymentAt(call);
}

/** Never the method of the checkout's other payment, since the app tells payments apart by their methods. */
function methodsToChangeTo(call: Call, payment: OrderPayment): PaymentMethod[] {
  const { world } = call;
  const paid = payment.orders.map((id) => world.orders[id]);
  // The payment is told from the others by identity, so it must be the object held in the world
  // and not a copy. Its own current method is not counted as taken and can be offered again.
  const taken = world.orderGroups[paid[0].group].payments
    .filter((other) => other !== payment)
    .map(({ method }) => method);
  // One order from another seller is enough to leave only the methods marked forSellers.
  const isOwn = paid.every(({ seller }) => seller === RETAILER);
  return PAYMENT_METHODS.filter(
    ({ id, forSellers }) => CHANGE_TO.includes(id) && !taken.includes(id) && (isOwn || forSellers),
  );
}
