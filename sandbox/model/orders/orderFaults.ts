import { apiSession } from '../../sessions';
import type { CartLine, World } from '../../world';

const ORDERING = /\/carts\/orders\/?$/;

/** The first line of the cart that a request is about to order. */
function lineOrderedBy(request: Request, world: World): CartLine | undefined {
  if (request.method === 'GET' || !ORDERING.test(new URL(request.url).pathname)) return undefined;
  return world.carts[apiSession(world, request)?.cart ?? '']?.lines[0];
}

/** Somebody else takes every piece of the cart's first product. False for a request that is no order. */
export function sellOut(request: Request, world: World): void | false {
  const line = lineOrderedBy(request, world);
  if (!line) return false;
  world.stock[line.offer] = { pieces: {}, reserved: {} };
}

/** The cart's first product costs 10 zł more than the summary showed. */
export function raisePrice(request: Request, world: World): void | false {
  const line = lineOrderedBy(request, world);
  if (!line) return false;
  for (const price of world.prices[line.offer]) price.gross += 1000;
}

/** The next payment that is begun fails, whatever the customer does. */
export function refusePayment(request: Request, world: World): void | false {
  if (request.method !== 'POST' || !/payments\/|payment-change/.test(request.url)) return false;
  world.refusesPayment = true;
}
