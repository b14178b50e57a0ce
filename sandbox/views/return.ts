import { RETAILER } from '../model/cart/basket';
import type { Viewer } from '../model/customers/viewer';
import { isReturnable } from '../model/orders/customerOrders';
import { productOf } from '../model/orders/orders';
import { METHOD_TYPES, methodOf, methodsFor } from '../model/returns/returnMethods';
import { canGoBack, piecesOf, returnsOfPiece } from '../model/returns/returns';
import { RETURN_REASONS } from '../model/returns/returnReasons';
import { RETURN_STATUSES } from '../model/returns/returnStatuses';
import { isoTime } from '../model/time';
import type { Order, Return, World } from '../world';
import { statusRecord } from './customerOrder';
import { picturePath } from './description';
import { offerRecord } from './offer';

/** An order that something can be sent back from. */
export function returnableOrder(world: World, order: Order, viewer: Viewer) {
  return {
    hash: order.unique_hash,
    unique_hash: order.unique_hash,
    number: order.number,
    created_at: isoTime(order.created),
    total: order.total,
    frontend_status: statusRecord(order),
    seller: sellerRecord(world, order),
    items: order.lines.map((line) => ({
      product_name: line.name,
      thumbnail: thumbnail(world, line.offer, viewer),
      quantity: line.quantity,
    })),
  };
}

/** All that a return of the order asks for. The ways back suit the wanted pieces, or the whole order. */
export function returnForm(world: World, order: Order, wanted: number[] | undefined, viewer: Viewer) {
  const pieces = piecesOf(order);
  const going = pieces.filter(({ piece }) => !wanted?.length || wanted.includes(piece));
  const methods = methodsFor(going.map(({ line }) => productOf(world, line)));
  const main = order.addresses?.main;
  return {
    order: {
      number: order.number,
      return_allowed: isReturnable(order, viewer.now),
      seller: sellerRecord(world, order),
      account_address: main && {
        first_name: main.first_name ?? '',
        last_name: main.last_name ?? '',
        email: main.email,
        phone_number: main.phone,
        phone_prefix: main.phone_prefix,
        city: main.city,
        street: main.street,
        postcode: main.postcode,
        house_number: main.house_number,
        apartment_number: main.apartment_number ?? null,
        country: main.country,
      },
      items: {
        elements: pieces.map((piece) => {
          const { offer, name, price } = piece.line;
          return {
            id: piece.piece,
            product_id: productOf(world, piece.line).product_id,
            name,
            price,
            refund_allowed: canGoBack(world, piece),
            refund_group: productOf(world, piece.line).traits?.bulky ? 'bulky' : 'standard',
            refunds: returnsOfPiece(world, piece.piece).map(({ hash, number }) => ({ hash, number })),
            _embedded: { offer: offerRecord(world, world.offers[offer], viewer) },
          };
        }),
      },
    },
    refund_reason: { entries: RETURN_REASONS.map((text, index) => ({ value: String(index + 1), text })) },
    transport_groups: order.seller === RETAILER ? transportGroups(methods) : [],
  };
}

export function returnEntry(world: World, filed: Return, viewer: Viewer) {
  const order = world.orders[filed.order];
  const { name, colour } = lookOf(filed);
  return {
    hash: filed.hash,
    number: filed.number,
    created_at: isoTime(filed.history[0].at),
    frontend_status: { name, color_hash: colour },
    seller: sellerRecord(world, order),
    items: filed.lines.map(({ offer }) => ({
      product_name: nameOf(world, offer),
      thumbnail: thumbnail(world, offer, viewer),
    })),
  };
}

export function wholeReturn(world: World, filed: Return, viewer: Viewer) {
  const order = world.orders[filed.order];
  const { name, colour } = lookOf(filed);
  const method = methodOf(filed.method);
  return {
    hash: filed.hash,
    refund_number: filed.number,
    created_at: isoTime(filed.history[0].at),
    status: { status_name: name, status_color: colour },
    seller: sellerRecord(world, order),
    order: { number: order.number },
    transport_d_t_o: method && { code: method.code, name: method.name, type: { code: method.type } },
    client_address: filed.sender,
    bank_account_number: filed.bank_account || null,
    refund_items: filed.lines.map(({ piece, offer, reason, info = '', photos }) => {
      const record = offerRecord(world, world.offers[offer], viewer);
      return {
        product_id: world.offers[offer].product_id,
        product_name: nameOf(world, offer),
        price: piecesOf(order).find((it) => it.piece === piece)!.line.price,
        reason,
        info,
        attachments: photos.map(({ hash, filename }) => ({ hash, filename })),
        _embedded: { offer: { internal_code: String(world.offers[offer].product_id) } },
        product_offer_d_t_o: record,
      };
    }),
  };
}

/** Of the retailer, then of sellers. The last one was never described, so nobody should see it. */
export function statusList() {
  const looks = Object.values(RETURN_STATUSES);
  const entry = (look: (typeof looks)[number], status_origin: string, status_description: string) => ({
    status_name: look.name,
    status_color: look.colour,
    status_type: look.type,
    status_origin,
    status_description,
  });
  return [
    ...looks.map((look) => entry(look, 'ecommerce', look.own)),
    ...looks.map((look) => entry(look, 'marketplace', look.sellers)),
    { ...entry(looks[0], 'ecommerce', ''), status_name: 'W archiwum' },
  ];
}

export function lookOf({ history }: Return) {
  return RETURN_STATUSES[history.at(-1)!.status];
}

function transportGroups(methods: ReturnType<typeof methodsFor>) {
  const kinds = new Map(methods.map((method) => [method.needs ?? method.type, method]));
  return [...kinds.keys()].map((kind, index) => {
    const members = methods.filter(({ needs, type }) => (needs ?? type) === kind);
    return {
      default_group: index === 0,
      description: members[0].description,
      transport: members.map(({ id, name, type, needs }) => ({
        id,
        name,
        type: { code: type, name: METHOD_TYPES[type] },
        front_parameters: { calendar_for_refund: needs === 'calendar' ? '1' : null },
        // An empty list would count too.
        ...(needs === 'payment' && { payments: [{ id: 1, name: 'Karta' }] }),
      })),
    };
  });
}

function sellerRecord(world: World, { seller }: Order) {
  return { id: seller, name: world.sellers[seller].name, is_marketplace: seller !== RETAILER };
}

function nameOf(world: World, offer: number): string {
  return world.products[world.offers[offer].product_id].name;
}

function thumbnail(world: World, offer: number, { origin }: Viewer): string {
  const product = world.products[world.offers[offer].product_id];
  return `${origin}/media/cache/gallery_100_100/${picturePath(product, 1)}`;
}
