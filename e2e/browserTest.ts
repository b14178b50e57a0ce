import { expect, type Page } from '@playwright/test';
import type { Span } from '../sandbox/clock';
import type { Fault } from '../sandbox/faults';
import { keepFiles } from './keepFiles';
import { test as base } from './served';
import { Shop } from './Shop';

export { expect };

export interface JourneyFixtures {
  /** `test.use({ entry: 'olderCheckout.html' })` at the top of a file: its journeys buy in the older checkout. */
  entry: '' | 'olderCheckout.html';
  shopUrl: string;
  shop: Shop;
  sandbox: {
    /** Lets the platform fail, see the kinds in sandbox/faults.ts. */
    fault(fault: Fault): Promise<void>;
    /** Lets time pass on the platform: orders are sent, prices change. */
    advance(span: Span): Promise<void>;
    /** Sets a switch of the shop. */
    control(key: string, value: string): Promise<void>;
  };
  /** Errors that the journey brings about on purpose; any other fails it. */
  expectedErrors: RegExp[];
  errorWatch: void;
}

/**
 * A customer's journey in a phone's browser; `test.ts` has the application as it runs on the phone itself. Each begins
 * with an empty phone and a fresh sandbox, and each worker has a server of its own, so journeys that run at the same time
 * don't meet.
 */
export const test = base.extend<JourneyFixtures>({
  entry: ['', { option: true }],
  shopUrl: async ({ serve, entry }, use) =>
    use(new URL('/', await serve(entry ? 'older checkout' : 'application')).href),
  baseURL: ({ shopUrl }, use) => use(shopUrl),

  // The journeys of a worker share a window. Playwright empties its storage in between, but leaves these.
  async context({ context }, use) {
    await keepFiles(context, async () => {
      await use(context);
      await Promise.all([context.clearPermissions(), context.setOffline(false)]);
    });
  },

  shop: ({ page, shopUrl, entry }, use) => use(new Shop(page, shopUrl, entry)),

  sandbox: [
    // After the page, in which the journey before may have gone on until now.
    async ({ request, page: _page }, use) => {
      const post = async (path: string, data?: object) =>
        expect(await request.post(`/_sandbox/${path}`, { data })).toBeOK();
      await post('reset');
      await use({
        fault: (fault) => post('faults', fault),
        advance: (span) => post('clock', { advance: span }),
        control: async (key, value) =>
          expect(await request.put(`/_sandbox/control-values/${key}`, { data: { value } })).toBeOK(),
      });
    },
    { auto: true },
  ],

  expectedErrors: async ({}, use) => use([]),
  errorWatch: [
    async ({ page, shopUrl, expectedErrors }, use) => {
      const errors: string[] = [];
      watchErrors(page, shopUrl, (error) => errors.push(error));
      await use();
      expect(errors.filter((error) => !expectedErrors.some((expected) => expected.test(error)))).toEqual([]);
    },
    { auto: true },
  ],
});

function watchErrors(page: Page, shopUrl: string, report: (error: string) => void) {
  page.on('pageerror', (error) => report(error.stack || `${error.name}: ${error.message}`));
  page.on('console', (message) => {
    // Being refused or offline is daily life for the application; failures of the platform are reported below.
    const isDaily = /^Failed to load resource: (the server responded|net::ERR_INTERNET_DISCONNECTED)/;
    if (message.type() === 'error' && !isDaily.test(message.text())) report(message.text());
  });
  page.on('request', (request) => {
    const url = request.url();
    if (url.startsWith('http') && !url.startsWith(shopUrl)) report(`Request to another host: ${url}`);
  });
  page.on('response', (response) => {
    if (response.status() >= 500) report(`${response.status()} for ${response.request().method()} ${response.url()}`);
  });
}
