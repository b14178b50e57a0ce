/*
 * Serves the whole course of a return: choosing an order, seeing the form, filing, and following
 * what was filed. Access hangs on the order: it must belong to the signed-in customer, or its hash
 * must have been noted in the session after its number and e-mail address were given. Routes that
 * take an order or a return by hash for its form or details go through that check first. Filing
 * turns the body into the model's request, has it checked, and only then stores it; the views
 * shape the answers.
 */
import { fail, type Call, type Routes } from '../../http';
import { ordersOf } from '../../model/orders/customerOrders';
import { orderByHash } from '../../model/orders/orders';
import { guestOrder } from '../../model/orders/past';
import { methodOf } from '../../model/returns/returnMethods';
import { checkReturn, fileReturn, hasReturnable, type ReturnRequest } from '../../model/returns/returns';
import { hex } from '../../rng';
import { list, number, object, optional, text, whole } from '../../shapes';
import { drawPicture } from '../../draw';
import { picturePath } from '../../views/description';
import { pdfFile } from '../../views/pdf';
import { lookOf, returnableOrder, returnEntry, returnForm, statusList, wholeReturn } from '../../views/return';
import type { Order, Return } from '../../world';
import { svg } from '../shop/pictures';

/** Sending products back. Guests open an order by its number and e-mail address. */
export function returns({ get, post }: Routes): void {
  get('refund/first-step-view', (call) => {
    const { email, order_number } = call.filter({ email: optional(text), order_number: optional(text) });
    // Both values are needed to look an order up. If either is missing or empty, the caller gets
    // the list of their own orders that still have something to return.
    const orders = email && order_number ? namedOrder(call, order_number, email) : ownReturnable(call);
    return { refund_order_list: orders.map((order) => returnableOrder(call.world, order, call.viewer)) };
  });
  get('refund/second-step-view/:hash', (call) => {
    const { refundItems } = call.filter({ refundItems: optional(list(whole(0))) });
    return returnForm(call.world, knownOrder(call, call.params.hash), refundItems, call.viewer);
  });
  // Uses the same form as the second step, but with an explicit empty choice, where the second
  // step passes undefined if the filter names no pieces.
  get('refund/summary/:hash', (call) => returnForm(call.world, knownOrder(call, call.params.hash), [], call.viewer));

  post('refund', (call) => {
    const { orderUniqueHash, refundItems, clientAddress, bankAccountNumber, transport, pickupAddress } = call.body({
      orderUniqueHash: text,
      refundItems: list(
        object({
          orderItemId: whole(1),
          reason: text,
          info: optional(text),
          attachments: list(object({ resource: text, filename: text })),
        }),
      ),
      clientAddress: object({
        firstName: text,
        lastName: text,
        email: text,
        phonePrefix: text,
        phoneNumber: text,
      }),
      bankAccountNumber: optional(text),
      transport: optional(object({ transportId: number })),
      pickupAddress: optional(object({ firstName: text, phone_number: optional(text) })),
    });
    const { world, sandbox, session, viewer } = call;
    const order = knownOrder(call, orderUniqueHash);
    const offerOf = (piece: number) => order.lines[Math.floor((piece - order.id * 1000) / 50)]?.offer;
    const { firstName, lastName, email, phonePrefix, phoneNumber } = clientAddress;
    if (!firstName.trim() || !email.includes('@')) fail(400, { errors: ['SENDER_MISSING'] });
    // An attachment names a file by its key in this session's `files`; an unknown key ends the
    // request here with 400, before anything is filed. `method` stays undefined both when no
    // transport was sent and when its id is unknown, so the check has to deal with either.
    const request: ReturnRequest = {
      lines: refundItems.map(({ orderItemId: piece, reason, info, attachments }) => ({
        piece,
        offer: offerOf(piece),
        reason,
        info,
        photos: attachments.map(({ resource, filename }) => ({
          hash: hex(world.rng, 32),
          filename,
          content: session.files[resource] ?? fail(400, { errors: ['UNKNOWN_ATTACHMENT'] }),
        })),
      })),
      method: transport && methodOf(transport.transportId)?.code,
      sender: {
        first_name: firstName,
        last_name: lastName,
        email,
        phone_prefix: phonePrefix,
        phone_number: phoneNumber,
      },
      bank_account: bankAccountNumber ?? '',
    };
    // Spaces are dropped, so "600 100 200" becomes "600100200". Without a pickup address or a
    // phone number this is an empty text, never undefined.
    const lockerPhone = (pickupAddress?.phone_number ?? '').replace(/\s/g, '');
    // The result is not used, so a refusal has to arrive as a throw. This must stay before
    // `fileReturn`, which would otherwise store a return that was refused.
    checkReturn(world, order, request, lockerPhone, viewer.now);
    return { hash: fileReturn(sandbox, order, request).hash };
  });

  get('refund/list-detailed', (call) => {
    const { status_type } = call.filter({ status_type: optional(list(number)) });
    return ownReturns(call)
      .filter((filed) => status_type?.includes(lookOf(filed).type) ?? true)
      .map((filed) => returnEntry(call.world, filed, call.viewer));
  });
  get('refund/details/:hash', (call) => wholeReturn(call.world, knownReturn(call), call.viewer));
  get('refund/status', (call) => {
    const { hash } = call.filter({ hash: text });
    const { name, colour } = lookOf(call.world.returns[hash] ?? fail(404));
    return { status_name: name, status_color: colour };
  });
  get('refund/statuses', () => statusList());
  get('refund/pdf/:hash', (call) => {
    const { number: name, lines } = knownReturn(call);
    const rows = lines.map(({ offer, reason }) => {
      const { name: product } = call.world.products[call.world.offers[offer].product_id];
      return `1 x ${product}: ${reason}`;
    });
    return pdfFile(`Zwrot-${name}.pdf`, `Formularz zwrotu ${name}`, rows);
  });

  /** The browser fetches it by itself, without a token; nobody guesses the address. */
  get('refund/attachment/:hash', ({ world, params }) => {
    // Photos have no index of their own, so the search walks through the lines of the returns
    // until a hash fits. A photo with content is decoded from base64; one without gets a drawn
    // picture of the returned product instead.
    for (const { lines } of Object.values(world.returns)) {
      for (const { offer, photos } of lines) {
        const photo = photos.find(({ hash }) => hash === params.hash);
        if (!photo) continue;
        if (photo.content) {
          // The base64 form of a PNG signature begins with these letters; whatever begins
          // otherwise is sent as JPEG.
          const type = photo.content.startsWith('iVBOR') ? 'image/png' : 'image/jpeg';
          return new Response(Buffer.from(photo.content, 'base64'), { headers: { 'content-type': type } });
        }
        const product = world.products[world.offers[offer].product_id];
        return svg(drawPicture(world, picturePath(product, 1))!);
      }
    }
    return fail(404, 'There is no such photo');
  });

  /** For the panel and for journeys. */
  get('/_sandbox/guest-order', ({ sandbox }) => {
    // Gives the pair that `first-step-view` asks guests for, so a journey can open the order
    // without an account.
    const { number: orderNumber, addresses } = guestOrder(sandbox);
    return { number: orderNumber, email: addresses!.main!.email };
  });
}

function ownReturnable({ world, owner, viewer }: Call): Order[] {
  return ordersOf(world, owner).filter((order) => hasReturnable(world, order, viewer.now));
}

/** Whoever knows both may go on with the order in this session. */
function namedOrder({ world, sandbox, session }: Call, wanted: string, email: string): Order[] {
  // The result is dropped: the call is made for its effect on the sandbox, and so comes before the
  // search through the orders.
  guestOrder(sandbox);
  const order = Object.values(world.orders).find(
    ({ number: itsNumber, addresses }) =>
      itsNumber === wanted.trim() && addresses?.main?.email?.toLowerCase() === email.trim().toLowerCase(),
  );
  if (!order) return fail(404, { errors: ['ORDER_NOT_FOUND'] });
  // The list is created on first use. Opening the same order twice adds its hash twice, which
  // changes nothing, since `isKnown` only asks whether it is included.
  (session.known_orders ??= []).push(order.unique_hash);
  return [order];
}

function knownOrder(call: Call, hash: string): Order {
  const order = orderByHash(call.world, hash);
  return isKnown(call, order) ? order : fail(403, { errors: ['NOT_YOUR_ORDER'] });
}

/**
 * A return has no access rule of its own: whoever may see its order may see it. An unknown hash
 * gives 404, a stranger's return 403.
 */
function knownReturn(call: Call): Return {
  const filed = call.world.returns[call.params.hash] ?? fail(404, { errors: ['RETURN_NOT_FOUND'] });
  return isKnown(call, call.world.orders[filed.order]) ? filed : fail(403, { errors: ['NOT_YOUR_RETURN'] });
}

/**
 * A guest has a null customer, so only the orders noted in the session count for them. A signed-in
 * customer can use both ways.
 */
function isKnown({ customer, session }: Call, { customer: buyer, unique_hash }: Order): boolean {
  return (customer !== null && customer.id === buyer) || Boolean(session.known_orders?.includes(unique_hash));
}

/**
 * Newest first, by the first entry of the history: a return begun at 300 stands before one begun
 * at 100, whatever happened to either later.
 */
function ownReturns({ world, owner }: Call): Return[] {
  return Object.values(world.returns)
    .filter(({ order }) => world.orders[order].customer === owner.id)
    .sort((one, other) => other.history[0].at - one.history[0].at);
}
