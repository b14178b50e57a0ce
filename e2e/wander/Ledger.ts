import type { Sandbox } from '../../sandbox';
import { priceCart, type Basket } from '../../sandbox/model/cart/basket';
import { HOUR } from '../../sandbox/model/time';
import { apiToken, readToken } from '../../sandbox/sessions';
import type { Exchange } from './mischief';
import type { Screen } from './screen';

const ORDERS = /^(Kupuję i płacę|Zamów i zapłać)/;
const PAYS = /^(Kupuję i płacę|Zamów i zapłać|Zapłać|Zapisz kartę i zapłać|Potwierdź|Podpisz)/;
const CART_LOAD = /^GET \/api\/mp\/carts\/step\//;

/** What the customer has asked for and the application was told: the rules hold the screen against it. */
export class Ledger {
  /** Taps that order, since the screen was last at rest, each with the total that stood beside it. */
  orderTaps: (number | undefined)[] = [];
  /** By checkout: the taps that pay, from the one that ordered it on. */
  readonly payTaps = new Map<string, number>();
  /** Checkouts that were placed since the screen was last at rest. */
  newCheckouts: string[] = [];
  /** The cart was loaded well, and nothing has happened to it since that the application couldn't know of. */
  isCartKnown = false;
  readonly uncaught: string[] = [];
  private fToken?: string;

  constructor(readonly sandbox: Sandbox) {}

  /** The e-mail address of whom the application takes its customer for; null for a guest. */
  get customer(): string | null {
    return readToken(this.fToken, 'access')?.customer ?? null;
  }

  /** The cart of the application's session, if it has one. */
  get basket(): Basket | null {
    const { world, clock } = this.sandbox;
    const session = world.sessions[readToken(this.fToken, 'access')?.session ?? ''];
    const cart = world.carts[session?.cart ?? ''];
    const customer = world.customers[session?.customer ?? 0] ?? null;
    return cart ? priceCart(world, cart, { customer, channel: 'app', now: clock.now(), origin: '' }) : null;
  }

  noteTap(name: string, screen: Screen): void {
    if (ORDERS.test(name)) this.orderTaps.push(screen.sights.includes('summary') ? screen.totals[0] : undefined);
    else if (PAYS.test(name)) for (const [hash, taps] of this.payTaps) this.payTaps.set(hash, taps + 1);
  }

  noteExchange({ request, name, trick, status }: Exchange): void {
    const token = apiToken(request);
    // One that was held back has the token of its own time, and the gateway has tokens of its own.
    if (trick !== 'slow to arrive' && readToken(token, 'access')) this.fToken = token;
    if (CART_LOAD.test(name)) this.isCartKnown = status === 200 || status === 409;
    else if (trick === 'answer lost' && request.method !== 'GET') this.isCartKnown = false;
    if (status && status >= 500 && trick !== 'refused') this.uncaught.push(`${status} for ${name}`);

    const { world, clock } = this.sandbox;
    for (const { hash, orders } of Object.values(world.orderGroups)) {
      if (this.payTaps.has(hash)) continue;
      this.payTaps.set(hash, 1);
      // Some customers have bought here before: they bring their orders with them.
      if (world.orders[orders[0]].created > clock.now() - HOUR / 4) this.newCheckouts.push(hash);
    }
  }

  /** At rest nothing that was asked for is still to come. */
  closeTaps(): void {
    this.orderTaps = [];
    this.newCheckouts = [];
  }
}
