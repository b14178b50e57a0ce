import { fail } from '../../http';
import type { Sandbox } from '../../index';
import { hex } from '../../rng';
import type { Moment, Order, OrderLine, Product, Return, World } from '../../world';
import { RETAILER, sum } from '../cart/basket';
import { isReturnable } from '../orders/customerOrders';
import { productOf } from '../orders/orders';
import { repay } from '../payment/repayments';
import { DAY } from '../time';
import { methodsFor } from './returnMethods';
import { ReturnStatus } from './returnStatuses';

/** One piece that was bought: each goes back by itself. */
export interface Piece {
  piece: number;
  /** The place of its line in the order. */
  index: number;
  line: OrderLine;
}

/** What a return is filed with. */
export type ReturnRequest = Pick<Return, 'lines' | 'method' | 'sender' | 'bank_account'>;

export function piecesOf({ id, lines }: Order): Piece[] {
  return lines.flatMap((line, index) =>
    Array.from({ length: line.quantity }, (_, place) => ({ piece: id * 1000 + index * 50 + place, index, line })),
  );
}

/** The returns that hold the piece, the newest last. */
export function returnsOfPiece(world: World, wanted: number): Return[] {
  return Object.values(world.returns).filter(({ lines }) => lines.some(({ piece }) => piece === wanted));
}

/** Codes and amounts can't be sent back. */
export function canGoBack(world: World, { piece, line }: Piece): boolean {
  return !productOf(world, line).traits?.electronic && returnsOfPiece(world, piece).length === 0;
}

/** The order is worth opening: something of it can go back. */
export function hasReturnable(world: World, order: Order, now: Moment): boolean {
  return isReturnable(order, now) && piecesOf(order).some((piece) => canGoBack(world, piece));
}

export function senderOf({ addresses }: Order): Return['sender'] {
  const { first_name = '', last_name = '', email = '', phone_prefix, phone = '' } = addresses!.main!;
  return { first_name, last_name, email, phone_prefix, phone_number: phone };
}

/** Refuses what the platform would; a seller says later how the parcel comes to them. */
export function checkReturn(world: World, order: Order, request: ReturnRequest, phone: string, now: Moment): void {
  if (!isReturnable(order, now)) fail(409, { errors: ['RETURN_TOO_LATE'] });
  const products: Product[] = request.lines.map(({ piece: wanted }) => {
    const piece = piecesOf(order).find(({ piece }) => piece === wanted) ?? fail(400, { errors: ['UNKNOWN_ITEM'] });
    if (returnsOfPiece(world, wanted).length > 0) fail(409, { errors: ['ALREADY_RETURNED'] });
    if (!canGoBack(world, piece)) fail(409, { errors: ['NOT_RETURNABLE'] });
    return productOf(world, piece.line);
  });
  if (products.length === 0) fail(400, { errors: ['NO_ITEMS'] });
  if (request.bank_account && !isAccount(request.bank_account)) fail(400, { errors: ['WRONG_BANK_ACCOUNT'] });
  if (order.seller !== RETAILER) return;
  const method = methodsFor(products).find(({ code, needs }) => code === request.method && !needs);
  if (!method) fail(409, { errors: ['METHOD_NOT_OFFERED'] });
  if (method.type === 'paczkomat' && !/^\d{7,13}$/.test(phone)) fail(400, { errors: ['WRONG_LOCKER_PHONE'] });
}

/** It is accepted after 2 days and paid back after 5; what lies behind by now has happened already. */
export function fileReturn({ world, clock }: Sandbox, order: Order, request: ReturnRequest, at = clock.now()): Return {
  const hash = hex(world.rng, 32);
  const number = String(7_000_000 + Object.keys(world.returns).length + 1);
  const filed: Return = {
    hash,
    number,
    order: order.id,
    ...request,
    history: [{ status: ReturnStatus.REGISTERED, at }],
  };
  world.returns[hash] = filed;
  for (const [status, days] of Object.entries({ [ReturnStatus.ACCEPTED]: 2, [ReturnStatus.REFUNDED]: 5 })) {
    const due = at + days * DAY;
    if (due <= clock.now()) filed.history.push({ status, at: due });
    else world.jobs.push({ at: due, name: `return-${status}`, key: hash });
  }
  return filed;
}

export function handleReturnJobs(sandbox: Sandbox): void {
  const { world, clock } = sandbox;
  for (const status of [ReturnStatus.ACCEPTED, ReturnStatus.REFUNDED]) {
    clock.on(`return-${status}`, (hash) => {
      const filed = world.returns[hash];
      filed.history.push({ status, at: clock.now() });
      if (status !== ReturnStatus.REFUNDED) return;
      const order = world.orders[filed.order];
      const amount = sum(filed.lines, ({ piece }) => piecesOf(order).find((it) => it.piece === piece)!.line.price);
      repay(sandbox, order, { isPaid: true, amount, filed });
    });
  }
}

/** A Polish one without its country, by the check of ISO 13616. */
function isAccount(text: string): boolean {
  const digits = text.replace(/\s/g, '');
  return /^\d{26}$/.test(digits) && BigInt(`${digits.slice(2)}2521${digits.slice(0, 2)}`) % 97n === 1n;
}
