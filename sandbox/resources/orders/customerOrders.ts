import { fail, found, type Call, type Routes } from '../../http';
import {
  askToCancel,
  findOrders,
  invoicesOf,
  ordersOf,
  visibleOrder,
  type OrdersWanted,
} from '../../model/orders/customerOrders';
import { paymentOfOrder, productOf, statusOf } from '../../model/orders/orders';
import { OrderStatus } from '../../model/orders/statuses';
import { DAY } from '../../model/time';
import { list, number, optional, text, whole } from '../../shapes';
import { orderEntry, orderHistory, recentOrder, wholeOrder } from '../../views/customerOrder';
import { zloty } from '../../views/paymentPages';
import { pdfFile } from '../../views/pdf';
import type { Order } from '../../world';

const RECENT_DAYS = 7;

const changedAt = ({ history }: Order) => history.at(-1)!.at;

/** The orders of whoever is logged in; to operators those of all. */
export function customerOrders({ get, post, put }: Routes): void {
  get('customers/orders/list', (call) => listed(call, ordersOf(call.world, call.owner)));
  get('customers/orders/search', (call) => listed(call, ordersOf(call.world, call.owner)));
  get('customers/orders/recent', ({ world, owner, viewer }) =>
    ordersOf(world, owner)
      .filter((order) => changedAt(order) > viewer.now - RECENT_DAYS * DAY)
      .sort((one, other) => changedAt(other) - changedAt(one))
      .map(recentOrder),
  );

  get('orders/customer/:number/details/:sub?', (call) =>
    shown(
      call,
      visibleOrder(call, (order) => order.number === call.params.number),
    ),
  );
  get('orders/:id{\\d+}', (call) => shown(call, orderAt(call)));
  get('orders/tracking-history/:hash', (call) => orderHistory(orderByItsHash(call)));
  put('orders/:hash/cancel', (call) => {
    const order = orderByItsHash(call);
    askToCancel(call.sandbox, order);
    return { message: 'Przyjęliśmy prośbę o anulowanie.', orderNumber: order.number };
  });

  get('orders/:id{\\d+}/related', (call) => {
    const { group } = orderAt(call);
    return call.world.orderGroups[group].orders.map((id) => orderEntry(call.world, call.world.orders[id], call.viewer));
  });
  get('orders/:id{\\d+}/share', (call) => {
    const ids = orderAt(call).lines.map((line) => productOf(call.world, line).product_id);
    return { url: `${call.viewer.origin}/share-cart?products=${ids.join(',')}` };
  });
  post('orders/items', (call) => {
    const { order_id } = call.body({ order_id: whole(1), offer_id: whole(1), quantity: whole(1) });
    visibleOrder(call, ({ id }) => id === order_id);
    return fail(409, { errors: ['ORDER_CANNOT_BE_CHANGED'] });
  });

  get('orders/:id{\\d+}/documents/invoice-proforma-pdfs', (call) => proforma(call, orderAt(call)));
  get('invoices/download/:hash', (call) => {
    const invoice = found(call.world.documents, call.params.hash);
    const order = visibleOrder(call, ({ id }) => id === invoice.order);
    return pdfFile(`${invoice.number}.pdf`, `Faktura ${invoice.number}`, linesOf(order));
  });
  get('customers/documents/receipts/download-for-order/:id{\\d+}', (call) => {
    const order = orderAt(call);
    const hasReceipt = statusOf(order) === OrderStatus.REALIZED && invoicesOf(call.world, order).length === 0;
    if (!hasReceipt) fail(404, 'This order has no receipt');
    return pdfFile(`Paragon-${order.number}.pdf`, `Paragon do zamówienia ${order.number}`, linesOf(order));
  });

  get('customers/operators/orders', (call) => {
    if (!call.owner.operator) fail(403);
    return listed(call, Object.values(call.world.orders).reverse());
  });
  get('customers/operators/orders/:id{\\d+}', (call) => shown(call, orderAt(call)));
  get('customers/operators/orders/proforma/:hash', (call) => proforma(call, orderByItsHash(call)));
  get('customers/operators/orders/:hash/additional_file/:type/', (call) => void orderByItsHash(call));
}

function listed(call: Call, orders: Order[]) {
  const { phrase, orders_status_groups, orders_numbers } = call.filter({
    phrase: optional(text),
    orders_status_groups: optional(list(number)),
    orders_numbers: optional(list(text)),
  });
  const wanted: OrdersWanted = {
    phrase,
    groups: orders_status_groups,
    numbers: orders_numbers,
    sort: call.query('sort'),
  };
  const { orders: matching, count, groups } = findOrders(orders, wanted);
  return {
    elements: call.page(matching).map((order) => orderEntry(call.world, order, call.viewer)),
    total_count: count,
    orders_filters: groups,
  };
}

function shown({ world, viewer }: Call, order: Order) {
  return wholeOrder(world, order, viewer);
}

function orderAt(call: Call): Order {
  return visibleOrder(call, ({ id }) => id === Number(call.params.id));
}

function orderByItsHash(call: Call): Order {
  return visibleOrder(call, ({ unique_hash }) => unique_hash === call.params.hash);
}

function proforma({ world }: Call, order: Order): Response {
  if (paymentOfOrder(world, order).status !== 'waiting_for_payment') fail(404, 'This order has no proforma');
  return pdfFile(`Proforma-${order.number}.pdf`, `Proforma do zamówienia ${order.number}`, linesOf(order));
}

function linesOf({ lines, total }: Order): string[] {
  const rows = lines.map(({ name, quantity, price }) => `${quantity} × ${name}: ${zloty(price * quantity)}`);
  return [...rows, `Razem: ${zloty(total)}`];
}
