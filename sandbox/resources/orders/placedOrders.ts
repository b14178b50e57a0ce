/*
 * Answers web pages that ask about orders already placed: it opens transactions for them, reads
 * what is due and writes papers as PDF files. A route about an order first turns its key into that
 * order, be it a hash, an id, or a number with an e-mail or a phone. The order then goes to the
 * payment functions or to a view. The small helpers at the end hold the searches by id and by
 * phone, and the making of the paper.
 */
import { fail, type Call, type Routes } from '../../http';
import { orderByHash, paymentOfOrder } from '../../model/orders/orders';
import { emailOf, trackedOrder } from '../../model/orders/tracking';
import { openTransaction, pageOf } from '../../model/payment/transactions';
import { text } from '../../shapes';
import { wholeOrder } from '../../views/customerOrder';
import { orderRecord } from '../../views/order';
import { pdfFile } from '../../views/pdf';
import type { Order } from '../../world';

/** What a shop of web pages asks of an order, of guests too. A payment's hash is that of its first order. */
export function placedOrders({ get, post, put }: Routes): void {
  // The operator has told the platform itself, which believes nobody else.
  post('payments/transaction/success/order/hash/:hash', (call) => void orderByHash(call.world, call.params.hash));
  // Each request goes through openTransaction, and the token in the answer belongs to the same
  // transaction as the page.
  post('payments/transaction/payment/hash/:hash', (call) => {
    const transaction = openTransaction(call, paymentOfOrder(call.world, orderByHash(call.world, call.params.hash)));
    return { transaction_id: transaction.token, _embedded: { payment: pageOf(call.viewer.origin, transaction) } };
  });
  // The path takes digits only, so orderById can compare the id as a number.
  post('payments/payment-link/order/:id{\\d+}', (call) => {
    const transaction = openTransaction(call, paymentOfOrder(call.world, orderById(call)));
    return { payment_link: pageOf(call.viewer.origin, transaction) };
  });
  get('payments/payment_data/order/info/:hash', ({ world, params }) =>
    orderRecord(world, orderByHash(world, params.hash)),
  );
  // Two fields are picked out, so the rest of the payment stays out of the answer.
  post('payments/payment_data/info/:hash', ({ world, params }) => {
    const { amount, status } = paymentOfOrder(world, orderByHash(world, params.hash));
    return { amount, status };
  });
  post('payments/payment_data/przelewy_24_blik', (call) => {
    // Exactly six digits pass: 123456 does, while 12345 and "123 456" get the 400. A good code is
    // answered with an empty reply and touches no payment.
    if (!/^\d{6}$/.test(call.body({ blikCode: text }).blikCode)) fail(400, '28');
  });
  get('payments/millennium/applications/:id', () => fail(404, 'There is no such application'));

  put('orders/:id{\\d+}/confirm', (call) => void orderById(call));
  get('orders/order-items-grouped/:purpose{return_item|complaint}/:number/:email', ({ world, params, viewer }) => {
    // Both must match to the letter, so here a different case in the e-mail finds nothing.
    const isWanted = (order: Order) => order.number === params.number && emailOf(order) === params.email;
    return wholeOrder(world, trackedOrder(world, isWanted), viewer);
  });
  post('orders/:id{\\d+}/details/download/0', (call) => {
    const { order_number, phone_number } = call.body({ order_number: text, phone_number: text });
    return paper(`Zamówienie ${order_number}`, guestsOrder(call, order_number, phone_number));
  });
  // The order is found by the number and phone in the body; the invoice in the path goes into the
  // title.
  post('invoices/download/:invoice/0', (call) => {
    const { number, phone } = call.body({ number: text, phone: text });
    return paper(`Faktura ${call.params.invoice}`, guestsOrder(call, number, phone));
  });
}

function orderById({ world, params }: Call): Order {
  return trackedOrder(world, ({ id }) => id === Number(params.id));
}

function guestsOrder({ world }: Call, number: string, phone: string): Order {
  // An order without a main address gives undefined here, which equals no phone, so it can't be
  // found this way.
  return trackedOrder(world, (order) => order.number === number && order.addresses?.main?.phone === phone);
}

function paper(title: string, { lines }: Order): Response {
  // Each run of characters outside ASCII letters, digits and underscore becomes one dash, so
  // "Zamówienie 123" is saved as "Zam-wienie-123.pdf". The title inside keeps its letters.
  const name = `${title.replace(/[^\w]+/g, '-')}.pdf`;
  return pdfFile(
    name,
    title,
    lines.map(({ name: product, quantity }) => `${quantity} x ${product}`),
  );
}
