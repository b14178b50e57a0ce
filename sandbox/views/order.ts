/*
 * Builds the records of placed orders and of the payments that cover them. A checkout's group is
 * read as two lists, orders and payments, tied together by order ids, while the screens that pay
 * one order get that order with its payment inside. Both ways share the same rules for the amount
 * still due and for the transfer details. One payment may cover several orders, so its sums can
 * differ from those of a single order.
 */
import { RETAILER, sum } from '../model/cart/basket';
import { methodOf, paymentOfOrder, productOf, statusOf } from '../model/orders/orders';
import { OrderStatus } from '../model/orders/statuses';
import type { Grosze, Order, OrderGroup, OrderPayment, OrderService, World } from '../world';
import { frontParametersOf, paymentIconPath } from './payment';

const ACCOUNT = {
  account_number: '61 1090 1014 0000 0712 1981 2874',
  recipient: {
    name: 'Quendrix S.A.',
    street: 'ul. Handlowa',
    building_number: '8',
    postcode: '00-950',
    city: 'Warszawa',
  },
};

/**
 * Totals include the tax, so it is taken out by division: 12300 holds a net 10000 and a tax of
 * 2300.
 */
const VAT = 1.23;

/** All that one checkout made, as the confirmation reads it. */
export function finishedOrders(world: World, group: OrderGroup) {
  return {
    orders: group.orders.map((id) => placedOrder(world, world.orders[id])),
    payments: group.payments.map((payment) => placedPayment(world, payment)),
  };
}

/** As the screens that pay one order at a time read it. */
export function orderRecord(world: World, order: Order) {
  // The payment may span more orders than this one. That is why to_pay and the transfer title
  // speak for the whole payment, while total is this order's own.
  const payment = paymentOfOrder(world, order);
  const method = methodOf(payment);
  return {
    id: order.id,
    number: order.number,
    unique_hash: order.unique_hash,
    order_hash: order.group,
    total: order.total,
    to_pay: toPay(payment),
    voucher_for_teacher: payment.voucher?.amount,
    order_wire_transfer_details: transferDetails(world, payment),
    payment: {
      id: method.id,
      display_name: method.name,
      icon: paymentIconPath(method),
      type: { code: method.code },
      strategies: method.strategies ?? [],
      front_parameters: frontParametersOf(method),
    },
  };
}

/**
 * Undefined for other kinds of payment, so the member disappears from the JSON. The title names
 * the orders of the payment together, as one transfer pays for them.
 */
function transferDetails(world: World, payment: OrderPayment) {
  if (methodOf(payment).kind !== 'wire_transfer') return undefined;
  const numbers = payment.orders.map((id) => world.orders[id].number);
  return { ...ACCOUNT, transfer_title: `Zamówienie ${numbers.join(', ')}` };
}

/** With the teacher's voucher, until it is redeemed. */
function toPay({ status, amount, voucher }: OrderPayment): Grosze {
  // The voucher is added on top of the amount: 50000 with a voucher of 20000 leaves 70000 to pay,
  // and 0 once the status is paid.
  return status === 'paid' ? 0 : amount + (voucher?.amount ?? 0);
}

/**
 * An order of the retailer itself names no seller; any other is a marketplace order and needs its
 * seller in the world.
 */
function placedOrder(world: World, order: Order) {
  const isOwn = order.seller === RETAILER;
  return {
    order_id: order.id,
    order_number: order.number,
    order_type: isOwn ? 'order' : 'marketplace',
    unique_hash: order.unique_hash,
    seller: isOwn ? undefined : { id: order.seller, name: world.sellers[order.seller].name },
    items: [
      ...order.lines.map((line) => {
        // The product supplies just the two ids. Name and price come from the order line, so they
        // stay as recorded there.
        const { product_id, erp_id } = productOf(world, line);
        const { key: hash, name, price, quantity } = line;
        return {
          product_id,
          erp_id,
          hash,
          name,
          type_name: 'ITEM',
          price,
          quantity,
          subitems: line.services.map(service),
        };
      }),
      ...order.services.map(service),
    ],
    order_amount: { total: order.total },
    transport_code: order.delivery.code,
    transport_name: order.delivery.name,
    client_type: order.addresses?.main?.client_type,
    totals: [
      { key: 'total', value: order.total },
      { key: 'transport_total', value: order.delivery.price },
      ...totalsByKind(order),
    ],
  };
}

/** What the order is made of, and the tax in it. */
function totalsByKind({ lines, services, total }: Order) {
  // Quantities are multiplied in here, with each service counted by its own quantity and not by
  // that of its line.
  const amount = (parts: { price: Grosze; quantity: number }[]) => sum(parts, (part) => part.price * part.quantity);
  // Services hang on single lines or on the order as a whole, and the totals need both. Those with
  // months count as warranties, the others as plain services, so no service lands in both sums.
  const all = [...services, ...lines.flatMap((line) => line.services)];
  return [
    { key: 'products_total', value: amount(lines) },
    { key: 'services_total', value: amount(all.filter(({ months }) => !months)) },
    { key: 'warranty_total', value: amount(all.filter(({ months }) => months)) },
    { key: 'discount_total', value: sum(lines, (line) => (line.plus_saving ?? 0) * line.quantity) },
    { key: 'tax_total', value: total - Math.round(total / VAT) },
  ];
}

/**
 * The numeric id is made of the digits in the code: "AB-12" gives 12. A code without digits would
 * give 0, which becomes undefined.
 */
function service({ code, name, price, quantity, months }: OrderService) {
  return {
    type_name: 'SERVICE_V2',
    type_service: months ? 'warranty' : 'service',
    serviceId: Number(code.replace(/\D/g, '')) || undefined,
    erp_id: code,
    name,
    price,
    priceGross: price,
    quantity,
  };
}

function placedPayment(world: World, payment: OrderPayment) {
  const method = methodOf(payment);
  const all = payment.orders.map((id) => world.orders[id]);
  const isWaiting = payment.status === 'waiting_for_payment';
  // While the payment waits, cancelled orders drop out of order_ids and payment_total. In any
  // other state they stay, so the record shows what the payment was made for.
  const orders = isWaiting ? all.filter((order) => statusOf(order) !== OrderStatus.CANCELLED) : all;
  return {
    payment_id: method.id,
    payment_name: method.name,
    payment_type: method.isOffline ? 'offline' : 'online',
    payment_integration: method.integration,
    payment_icon_mobile: paymentIconPath(method),
    front_parameters: frontParametersOf(method),
    order_ids: orders.map(({ id }) => id),
    to_pay: toPay(payment),
    voucher_for_teacher: payment.voucher?.amount,
    payment_status_code: payment.status,
    payment_total: { amount: sum(orders, ({ total }) => total) },
    // Gift cards have paid the rest; where they paid everything they are the payment.
    original_transaction_amount: ['gift_card', 'teacher_card'].includes(method.kind) ? undefined : payment.amount,
    wire_transfer_details: transferDetails(world, payment),
  };
}
