import type { Sandbox } from '../../sandbox';
import { priceCart, type Basket } from '../../sandbox/model/cart/basket';
import { HOUR } from '../../sandbox/model/time';
import { apiToken, readToken } from '../../sandbox/sessions';
import type { Complaint, Customer, Return, Session } from '../../sandbox/world';
import type { Exchange } from './mischief';
import { ownerOfPath } from './privacy';
import type { Screen } from './screen';

const ORDERS = /^(Kupuję i płacę|Zamów i zapłać)/;
const PAYS = /^(Kupuję i płacę|Zamów i zapłać|Zapłać(?! wybranymi kartami)|Zapisz kartę i zapłać|Potwierdź|Podpisz)/;
const SENDS = /^Wyślij( zgłoszenie| reklamację)?$/;
const CART_LOAD = /^GET \/api\/mp\/carts\/step\//;
const CART_CHANGE = /^(POST|PUT|PATCH|DELETE) \/api\/(mp\/)?carts/;
const CHOOSES_WHAT = /^Zgłoś (produkt|usługę|dostawę|odbiór|reklamację)/;

/** A tap that sends a return or a complaint. */
export interface SendTap {
  /** All that stood on the screen. */
  text: string;
  /** What the customer had picked for the complaint from the list of products, if there was one. */
  picked: string;
}

/** What the phones of one customer have in common. */
class CommonRecord {
  readonly ledgers: Ledger[] = [];
  /** By checkout: the taps that pay, from the one that ordered it on. */
  readonly payTaps = new Map<string, number>();
  readonly filed = new Set<string>();
  /** By return: what the products cost by the screen that it was sent from. */
  readonly promised = new Map<string, number>();
  /** By product: each price that a cart has asked for it, and the seller. */
  readonly asked = new Map<string, Set<string>>();
}

/** What the customer has asked for and the application was told: the rules hold the screen against it. */
export class Ledger {
  /** Taps that order, since the screen was last at rest, each with the total that stood beside it. */
  orderTaps: (number | undefined)[] = [];
  sendTaps: SendTap[] = [];
  /** Checkouts that were placed since the screen was last at rest, and what was filed. */
  newCheckouts: string[] = [];
  /** Those of a guest who hasn't logged in and out since. */
  guestCheckouts: string[] = [];
  newReturns: Return[] = [];
  newComplaints: Complaint[] = [];
  /** The cart was loaded well, and nothing has happened to it since that the application couldn't know of. */
  isCartKnown = false;
  /** The screen on which something befell the application, until the next move. */
  befallen: Screen | null = null;
  /** The customer has gone back there, or was led back. */
  isBack = false;
  /** Whoever has lost their session has heard it. */
  isTold = true;
  /** What the application asked for since then and didn't get. */
  unheard: string[] = [];
  readonly uncaught: string[] = [];
  /** Documents, photos, addresses and the like that were fetched since the screen was last at rest. */
  privateThings = 0;
  readonly trespasses: string[] = [];
  private fToken?: string;
  private fPicked = '';
  /** What it had before something befell the application, and by which session. */
  private fBefore: { session?: Session; belongings: string[] } = { belongings: [] };

  constructor(
    readonly sandbox: Sandbox,
    /** The e-mail addresses of those who log in. */
    readonly regulars: string[],
    readonly shared = new CommonRecord(),
  ) {
    shared.ledgers.push(this);
  }

  /** Whom the application takes its customer for; null for a guest. */
  get customer(): Customer | null {
    return this.customerOf(this.fToken);
  }

  get hasHeardAll(): boolean {
    return this.unheard.length === 0;
  }

  get hasTwoPhones(): boolean {
    return this.regulars.length === 1;
  }

  get session(): Session | undefined {
    return this.sandbox.world.sessions[readToken(this.fToken, 'access')?.session ?? ''];
  }

  /** The cart of the application's session, if it has one. */
  get basket(): Basket | null {
    const { world, clock } = this.sandbox;
    const cart = world.carts[this.session?.cart ?? ''];
    const customer = world.customers[this.session?.customer ?? 0] ?? null;
    return cart ? priceCart(world, cart, { customer, channel: 'app', now: clock.now(), origin: '' }) : null;
  }

  /** What the platform keeps for whoever uses the application. */
  get belongings(): string[] {
    const { session, basket } = this;
    return [
      ...(basket?.lines ?? []).map(({ quantity, product }) => `${quantity} × ${product.name} in the cart`),
      ...(session?.comparison ?? []).map((id) => `${id} in the comparison`),
      ...(session?.wish_list?.items ?? []).map(({ product_id: id }) => `${id} on the wish list`),
    ];
  }

  /** A session that the platform has ended takes with it what it had, and an order what was in the cart. */
  get lostBelongings(): string[] {
    const { session, belongings } = this.fBefore;
    const current = this.belongings;
    return session?.ended || this.newCheckouts.length ? [] : belongings.filter((thing) => !current.includes(thing));
  }

  beginMove(): void {
    this.befallen = null;
    this.fBefore = { belongings: [] };
    this.isBack = false;
    this.isTold = true;
  }

  noteTrial(screen: Screen): void {
    const { session, belongings } = this;
    this.befallen = screen;
    this.fBefore = { session, belongings };
    this.unheard = [];
  }

  noteTap(name: string, screen: Screen): void {
    const { payTaps } = this.shared;
    if (CHOOSES_WHAT.test(name)) this.fPicked = '';
    if (/^Wybierz (produkt|usługę)/.test(screen.title) && screen.isDialog && name !== 'Dalej') this.fPicked = name;
    if (SENDS.test(name)) this.sendTaps.push({ text: screen.text, picked: this.fPicked });
    if (ORDERS.test(name)) this.orderTaps.push(screen.sights.includes('summary') ? screen.totals[0] : undefined);
    else if (PAYS.test(name)) for (const [hash, taps] of payTaps) payTaps.set(hash, taps + 1);
  }

  noteExchange({ request, name, trick, status }: Exchange): void {
    const token = apiToken(request);
    // One that was held back has the token of its own time, and the gateway has tokens of its own.
    if (trick !== 'slow to arrive' && readToken(token, 'access')) {
      if (this.customer && !this.customerOf(token)) this.guestCheckouts = [];
      this.fToken = token;
    }
    if (trick && !/^(slow|token)/.test(trick)) this.unheard.push(name);
    if (CART_LOAD.test(name)) this.isCartKnown = status === 200 || status === 409;
    else if (trick === 'answer lost' && request.method !== 'GET') this.isCartKnown = false;
    if (CART_CHANGE.test(name)) {
      for (const other of this.shared.ledgers) if (other !== this) other.isCartKnown = false;
    }
    if (status && status >= 500 && trick !== 'refused') this.uncaught.push(`${status} for ${name}`);
    if (status === 200) this.notePrivate(name, token);
    // What another phone does comes to this one as news, which it only reads.
    if (request.method !== 'GET') this.noteMade();
  }

  /** At rest nothing that was asked for is still to come. */
  closeTaps(): void {
    this.orderTaps = [];
    this.sendTaps = [];
    this.newCheckouts = [];
    this.newReturns = [];
    this.newComplaints = [];
    this.privateThings = 0;
  }

  private noteMade(): void {
    const { sandbox, shared } = this;
    const { orderGroups, orders, returns, complaints } = sandbox.world;
    // Some customers have bought here before: they bring their orders with them, and all that became of those.
    const isNew = (at: number) => at > sandbox.clock.now() - HOUR / 4;
    for (const { hash, orders: ids } of Object.values(orderGroups)) {
      if (shared.payTaps.has(hash)) continue;
      shared.payTaps.set(hash, 1);
      if (!isNew(orders[ids[0]].created)) continue;
      this.newCheckouts.push(hash);
      if (!this.customer) this.guestCheckouts.push(hash);
    }
    const takeNew = <T extends Return | Complaint>(all: Record<string, T>) =>
      Object.values(all).filter(({ hash, history }) => {
        const isKnown = shared.filed.has(hash);
        shared.filed.add(hash);
        return !isKnown && isNew(history[0].at);
      });
    this.newReturns.push(...takeNew(returns));
    this.newComplaints.push(...takeNew(complaints));
  }

  private notePrivate(name: string, token: string | undefined): void {
    const path = name.slice(name.indexOf(' ') + 1);
    const owner = ownerOfPath(this.sandbox.world, path);
    if (owner === undefined) return;
    this.privateThings += 1;
    // The browser asks for a picture by itself, without a token.
    const asker = token ? this.customerOf(token) : this.customer;
    if (owner !== asker?.id) this.trespasses.push(`${asker?.email ?? 'a guest'} has got ${path}`);
  }

  private customerOf(token: string | undefined): Customer | null {
    const email = readToken(token, 'access')?.customer;
    return Object.values(this.sandbox.world.customers).find((one) => one.email === email) ?? null;
  }
}
