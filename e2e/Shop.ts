import { setTimeout as sleep } from 'node:timers/promises';
import { expect, type Page, type Request } from '@playwright/test';
import { seedCustomers } from '../sandbox/seed/customers';
import { visit } from '../sandbox/visit';
import { hardship } from './underHardship';

/** Asks the platform as the customer does whom the application will show: `await api('GET /api/carts')`. */
export type Visitor = Awaited<ReturnType<typeof visit>>;

/** How things stand when the application starts. */
export interface Situation {
  /** The e-mail address of who is logged in; else a guest. */
  customer?: string;
  /** Products in the cart, one piece each of the offer that leads their page; or offers with their quantities. */
  cart?: (number | { offer: number; quantity?: number })[];
  /** Whatever else has happened before, such as a transport chosen. */
  prepare?: (api: Visitor, shop: Shop) => Promise<unknown>;
  /** The application has never been opened on this phone. */
  isFirstStart?: boolean;
  /** May be asked for notifications and for a rating. Everybody else has answered before. */
  isAsked?: boolean;
  /** What the cookie banner has been told; without it, everything was refused and no script of others runs. */
  consent?: 'given' | 'undecided';
}

/** Connections that stay open. */
const LIVE = /\/socket\.io|\/mercure|\.webm/;
const QUIET_TIME = 150;
const LONGEST_NOISE = 30_000;

/** The application in a journey's browser, and short ways to the place where the journey begins. */
export class Shop {
  api!: Visitor;
  /** A phone has the session of who is logged in in its keychain. */
  keepSession?: (token: string) => void;
  private readonly fRequests = new Set<Request>();
  private fLastRequest = 0;

  constructor(
    readonly page: Page,
    private readonly fUrl: string,
    /** The page that is opened, where it isn't the application's own. */
    private readonly fEntry = '',
  ) {
    page.on('request', (request) => {
      if (!LIVE.test(request.url())) this.fRequests.add(request);
    });
    const forget = (request: Request) => {
      if (this.fRequests.delete(request)) this.fLastRequest = Date.now();
    };
    page.on('requestfinished', forget);
    page.on('requestfailed', forget);
  }

  async start(situation: Situation = {}): Promise<void> {
    const met = (await hardship.prepare?.(this.page, situation)) ?? situation;
    const { customer, cart = [], prepare, isFirstStart, isAsked, consent } = met;
    this.api = await this.visit(customer);
    for (const line of cart) await this.addToCart(line);
    await prepare?.(this.api, this);

    const { tokens } = this.api;
    const stored: Record<string, string> = isFirstStart ? {} : { skipSplashScreen: '1' };
    if (!isAsked) {
      stored['rate-app-service-voted'] = 'true';
      for (const { id } of seedCustomers(0)) stored[`PushNotificationDeclined:${id}`] = 'true';
    }
    // Left to chance, the phone would draw one of two variants; without scripts the second shows nothing.
    stored.RecommendationsZoneVariant = JSON.stringify(consent ? 'A' : 'B');
    if (customer) {
      const session = JSON.stringify(tokens.refresh_token);
      Object.assign(stored, { customer_session: 'tour', TKZ__tour: session });
      this.keepSession?.(session);
    } else if (cart.length > 0 || prepare) {
      await this.api('POST /_sandbox/awaited-guest', { token: tokens.access_token });
    }
    await this.page.addInitScript((items) => {
      // Once: a restart finds what the application has made of it.
      if (window !== window.top || sessionStorage.getItem('prepared')) return;
      sessionStorage.setItem('prepared', '1');
      Object.assign(localStorage, items);
    }, stored);
    // The hint about buying again would lie over the first list of orders.
    await this.page.context().addCookies([{ name: 'buyAgainTooltip', value: '0', url: this.fUrl }]);
    if (consent) {
      const value = consent === 'given' ? 'QX001.QX002.QX003.QX004' : consent;
      await this.page.context().addCookies([{ name: 'OptanonConsent', value, url: this.fUrl }]);
    }
    await this.page.goto(this.fUrl + this.fEntry);
    await (isFirstStart ? this.page.getByRole('heading').first() : this.page.locator('.home')).waitFor();
  }

  /** The phone has ended the application, and the customer starts it again: storage stays, memory is gone. */
  async restart(): Promise<void> {
    await this.page.evaluate(() => {
      sessionStorage.clear();
      sessionStorage.setItem('prepared', '1');
    });
    await this.page.reload();
    await this.page.locator('.home').waitFor();
    await this.settle();
  }

  /** A session of its own at the platform, as from another phone. */
  visit(customer?: string): Promise<Visitor> {
    return visit({ fetch: (path, init) => fetch(new URL(path as string, this.fUrl), init) }, customer);
  }

  /** Opens an address of the web shop, as a link from outside does. */
  async open(link: string): Promise<void> {
    await this.waitForLinks();
    await this.page.evaluate((url) => window._korvo_deepLink!(url), link);
  }

  /** The same, without waiting until the application is done with it. */
  async handOver(link: string): Promise<void> {
    await this.waitForLinks();
    await this.page.evaluate((url) => void window._korvo_deepLink!(url), link);
  }

  async openProduct(productId: number): Promise<void> {
    await this.open((await this.offerOf(productId)).link);
  }

  /** Presses the phone's back button until the home page is in front. */
  async goHome(): Promise<void> {
    const isHome = () =>
      this.page.evaluate(() => Boolean(document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('.home')));
    const goBack = async () => {
      if (await isHome()) return true;
      await this.page.evaluate(() => window._korvo_backButton!());
      await this.settle();
      return isHome();
    };
    await expect.poll(goBack, { intervals: [100], message: 'no way back to the home page' }).toBe(true);
  }

  /** Waits until nothing is asked for and nothing moves. */
  async settle(): Promise<void> {
    let isMoving = true;
    while (isMoving || !this.isQuiet) {
      await this.waitForQuiet();
      isMoving = await this.page.evaluate(async () => {
        const modals = [...document.querySelectorAll('ion-modal')].flatMap(({ shadowRoot }) => shadowRoot ?? []);
        const short = [document, ...modals]
          .flatMap((root) => root.getAnimations())
          .filter(({ effect }) => Number(effect?.getComputedTiming().endTime) < 1000);
        await Promise.race([
          Promise.allSettled(short.map(({ finished }) => finished)),
          new Promise((resolve) => setTimeout(resolve, 1000)),
        ]);
        await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 500 }));
        // A drawer is there a moment before it slides in, and a moment after it has slid out. A page that leaves may
        // stand still until the one below is drawn.
        return document.querySelector('.drawer:not(.is-open), ion-nav > [data-leaving]') !== null;
      });
    }
  }

  /** What is wrong with the screen once it stands. A drawer may begin to slide in only after things looked quiet. */
  async findLasting(find: () => Promise<string[]>): Promise<string[]> {
    if ((await find()).length === 0) return [];
    await this.page.waitForTimeout(1000);
    await this.settle();
    return find();
  }

  /** The one that leads the product's page. */
  async offerOf(productId: number): Promise<{ id: number; link: string; name: string }> {
    const query = `query{byId(identifierName:"productId",identifierValues:["${productId}"]){id link name}}`;
    const { data } = await this.api(`GET /api/graphql/product-offer/query?query=${encodeURIComponent(query)}`);
    return data.data.byId[0];
  }

  private get isQuiet() {
    return this.fRequests.size === 0 && Date.now() - this.fLastRequest > QUIET_TIME;
  }

  /** Not by `expect.poll`: each look would be a step of the report, and they cost more than the looks. */
  private async waitForQuiet(): Promise<void> {
    const end = Date.now() + LONGEST_NOISE;
    while (!this.isQuiet) {
      if (Date.now() > end) throw new Error(`Requests go on: ${[...this.fRequests].map((r) => r.url()).join(', ')}`);
      await sleep(50);
    }
  }

  /** On a busy machine the home page is there a moment before links are. */
  private async waitForLinks(): Promise<void> {
    await this.page.waitForFunction(() => window._korvo_deepLink);
  }

  private async addToCart(line: NonNullable<Situation['cart']>[number]): Promise<void> {
    const { offer, quantity = 1 } = typeof line === 'number' ? { offer: (await this.offerOf(line)).id } : line;
    // An offer's id is its product's and the last digit of its seller.
    const seller = offer % 10;
    const { status, data } = await (seller
      ? this.api(`POST /api/mp/carts/carts/${1000 + seller}/items`, { item_id: Math.floor(offer / 10), quantity })
      : this.api('PUT /api/carts/items', { offer_id: offer, quantity }));
    expect(status, JSON.stringify(data)).toBeLessThan(300);
  }
}
