import type { Page } from '@playwright/test';
import { sentToScript } from '../shopping/recommendationSteps';

/** What is told here reaches others, or is on its way to them. */
const OF_OTHERS = ['data layer', 'harvester', 'collector', 'marketing script', 'AppsFlyerPlugin', 'FirebaseAnalytics'];

/** Hears all that the application logs, tracks and stores in the open, and looks for secrets in it. */
export class Eavesdropper {
  private readonly fHeard = new Map<string, Set<string>>();
  private readonly fTokens = new Set<string>();

  constructor(private readonly fPage: Page) {}

  /** Before the application starts. */
  async listen(): Promise<void> {
    await this.fPage.exposeFunction('overhear', (place: string, texts: string[]) => this.note(place, texts));
    await this.fPage.addInitScript(tapWires);
    this.fPage.on('request', (request) => {
      if (request.url().includes('/korvo-harvester/')) this.note('collector', [request.postData() ?? '']);
    });
    this.fPage.on('response', async (response) => {
      if (!/\/api\/customers\/(authentication|login|session-refresh)/.test(response.url())) return;
      const body = await response.text().catch(() => '');
      for (const [, token] of body.matchAll(/"\w*token":"([^"]+)"/g)) this.fTokens.add(token);
    });
  }

  /** What is stored now counts even if it is removed later. */
  async readStorage(): Promise<void> {
    const { cookies, origins } = await this.fPage.context().storageState({ indexedDB: true });
    // The platform's own session cookie is out of any script's reach.
    this.note('cookies', [JSON.stringify(cookies.filter(({ httpOnly }) => !httpOnly))]);
    this.note('IndexedDB or local storage', [JSON.stringify(origins)]);
    this.note('marketing script', [JSON.stringify(await sentToScript(this.fPage))]);
  }

  /** Where something was heard at all: silence would prove nothing. */
  get places(): string[] {
    return [...this.fHeard.keys()];
  }

  get tokens(): string[] {
    return [...this.fTokens];
  }

  /** Of these secrets, and of every token that the platform has handed out. */
  findLeaks(secrets: string[]): string[] {
    const patterns = [...secrets, ...this.fTokens].map(patternOf);
    return [...this.fHeard].flatMap(([place, texts]) =>
      [...texts].flatMap((text) =>
        patterns.flatMap((pattern) => {
          const at = text.search(pattern);
          return at < 0 ? [] : `${place}: ${text.slice(Math.max(at - 120, 0), at + 30)}`;
        }),
      ),
    );
  }

  /** Of what says who the customer is, and is the shop's business alone unless they agree to more. */
  findTold(personal: string[]): string[] {
    return this.findLeaks(personal).filter((leak) => OF_OTHERS.some((place) => leak.startsWith(`${place}:`)));
  }

  private note(place: string, texts: string[]): void {
    const known = this.fHeard.get(place) ?? new Set();
    for (const text of texts) if (text !== '[]') this.fHeard.set(place, known.add(text));
  }
}

/** Digits count also in groups, but not as a part of a longer number or an id. */
function patternOf(secret: string): RegExp {
  if (!/^\d+$/.test(secret)) return new RegExp(secret.replace(/\W/g, '\\$&'));
  return new RegExp(`(?<![\\w.-])${[...secret].join('[ -]?')}(?![\\w-]|\\.\\d)`);
}

/** Runs in the page before the application. */
function tapWires() {
  type Methods = Record<string, (...args: unknown[]) => unknown>;
  type Container = { servicesKeys: { description?: string }[]; get(key: unknown): Methods };
  type Root = Element & { __vue_app__?: { _context: { provides: { __container: Container } } } };
  const { overhear } = window as unknown as { overhear(place: string, texts: string[]): void };

  /** Fields of the API client's events about requests and tokens. They track nothing; a listener who does is heard. */
  const OWN_NEWS = ['trackWithHarvester', 'expiresIn'];

  /** Each with the way to it, which tells whose a leak is. */
  function textsIn(value: unknown, way = '', seen = new Set<unknown>()): string[] {
    if (typeof value === 'string' || value instanceof URL) return [`${way} = ${value}`];
    if (typeof value !== 'object' || !value || value instanceof Node || seen.has(value)) return [];
    seen.add(value);
    const isCollection = value instanceof Map || value instanceof Set || value instanceof Headers;
    const hidden = value instanceof Error && { message: value.message, stack: value.stack, cause: value.cause };
    const parts = Object.entries({ ...hidden, ...(isCollection ? Array.from<unknown>(value) : value) });
    // An injected service leads to all that the application knows, and is no part of what is told.
    return parts.flatMap(([name, part]) => (/^g[A-Z]/.test(name) ? [] : textsIn(part, `${way}/${name}`, seen)));
  }

  function tap(place: string, owner: object, ...names: string[]) {
    const methods = owner as Methods;
    for (const name of names) {
      const original = methods[name];
      methods[name] = function (...args) {
        // A payload may come as the function that works it out.
        const told = args.map((arg, index) => (index > 0 && typeof arg === 'function' ? arg() : arg));
        if (!OWN_NEWS.some((field) => field in Object(told[1]))) overhear(place, textsIn(told));
        return original.apply(this, args);
      };
    }
  }

  // Settings are looked up in a plain object, so this makes it the build for reviewers, which logs everything.
  // oxlint-disable-next-line no-extend-native
  Object.defineProperty(Object.prototype, 'SHOP_DEPLOY_TYPE', { value: 'revApp', writable: true });
  tap('debug log', console, 'debug');
  tap('log', console, 'log', 'info', 'warn', 'error');
  tap('local or session storage', Storage.prototype, 'setItem');
  /** Of the phone's plugins, those that measure. */
  const phone = (window as { Capacitor?: { nativePromise?: (...args: unknown[]) => unknown } }).Capacitor;
  const ask = phone?.nativePromise;
  if (phone && ask) {
    phone.nativePromise = (plugin, method, options) => {
      if (['AppsFlyerPlugin', 'FirebaseAnalytics'].includes(String(plugin))) overhear(String(plugin), textsIn(options));
      return ask(plugin, method, options);
    };
  }
  const dataLayer: unknown[] = [];
  tap('data layer', dataLayer, 'push');
  Object.assign(window, { dataLayer });

  /** Services come with their chunks, and are heard from then on. */
  const services: [name: string, place: string, ...methods: string[]][] = [
    ['Korvo:Events', 'tracking events', 'publish'],
    ['Common:HarvesterService', 'harvester', 'sendEvent'],
  ];
  const waiting = setInterval(() => {
    const container = document.querySelector<Root>('#korvo')?.__vue_app__?._context.provides.__container;
    if (!container) return;
    for (const wanted of [...services]) {
      const [name, place, ...methods] = wanted;
      const key = container.servicesKeys.find(({ description }) => description === name);
      if (!key) continue;
      services.splice(services.indexOf(wanted), 1);
      tap(place, container.get(key), ...methods);
    }
    if (services.length === 0) clearInterval(waiting);
  }, 10);
}
