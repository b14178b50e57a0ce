import { onTestFinished, vi } from 'vitest';
import { BeforeRequestEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { AppStateChangeEvent, FrontReadyEvent, FrontStartupEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import type { ContainerLoader } from '@/framework/ioc';
import { createFakeNavigationElement } from '@/framework/navigation/FakeNavigationElement';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames, TABS } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { createSandbox, type Sandbox } from '../../../../../sandbox';
import { visit } from '../../../../../sandbox/visit';
import { configureServices } from '../configureServices';
import { chunks as allChunks } from '../olderCheckout/chunks';

// Here and not when a test first asks for a chunk: its time limit is for what it does, and imports take long while other
// work has the processors. One after the other, or a module that a test mocks may be made twice.
for (const { services } of Object.values(allChunks)) await services?.();

interface Options {
  /** Loaded before the test goes on. */
  chunks?: string[];
  /** The e-mail address of a customer of the sandbox, who is logged in from the start. */
  customer?: string;
  /** One that the test has prepared, or that of an earlier start. */
  sandbox?: Sandbox;
  /** Replaces services, before any of the chunks' is created. */
  bind?: ContainerLoader;
}

/**
 * For tests: the application's real services and texts against a sandbox, on the home tab, without any screen.
 * Views can be pushed and looked at, but draw nothing. A second start in a test finds the first one's storage.
 */
export async function startShop({
  chunks = [],
  customer,
  sandbox = createSandbox({ now: 'live' }),
  bind,
}: Options = {}) {
  /** All that the application has asked for, as "GET /api/carts?…". */
  const requests: string[] = [];
  let isOver = false;
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    // What a finished test still asks for must not reach the next one.
    if (isOver) return new Promise(() => undefined);
    const request = new Request(url, init);
    requests.push(`${request.method} ${request.url.replace(new URL(request.url).origin, '')}`);
    return sandbox.fetch(request);
  });

  // The logger's first notes come before it can be told to keep quiet.
  vi.spyOn(console, 'debug').mockReturnValue();
  const container = await configureServices(allChunks);
  const logger = container.get(Korvo.Logger);
  logger.configure({});
  const logged = { warn: vi.spyOn(logger, 'warn'), error: vi.spyOn(logger, 'error') };
  onTestFinished(() => {
    isOver = true;
    // Whoever follows the platform or a payment lets go, or would ask on, and be heard by the next test's sandbox.
    void container.get(Korvo.Events).trigger(AppStateChangeEvent, { isActive: false });
    void container.get(Korvo.Events).trigger(PlacedOrderLeftEvent);
    // Whoever gathers requests makes them later, by a session that the next test's sandbox would refuse.
    container.get(Korvo.Events).on(BeforeRequestEvent, () => new Promise(() => undefined));
    container.dispose();
    localStorage.clear();
    sessionStorage.clear();
  });

  if (customer) {
    const { tokens } = await visit(sandbox, customer);
    container.get(Ondrel.OndrelRequestStorage).setAuthCredentials(tokens.access_token, tokens.refresh_token);
  }
  for (const name of ['Base', 'AfterHome', ...chunks])
    await container.get(Korvo.AsyncContainerLoader).loadChunk(name, false);
  if (logged.error.mock.calls.length > 0) throw logged.error.mock.calls[0].at(-1);
  bind?.(container);
  container.flushQueue();

  const events = container.get(Korvo.Events);
  await container.get(Korvo.TranslationService).createTranslations();
  for (const name of Object.values(ViewName)) container.get(Korvo.ViewRegistry).add(name, {});
  for (const name of ['root', ...Object.values(TABS).map(({ stack }) => stack)]) {
    const initial = { viewName: name === 'cart' ? ViewName.CART : ViewName.HOME, params: {} };
    container.get(Korvo.ViewStackController).register(name, createFakeNavigationElement(), initial);
  }
  await events.trigger(FrontStartupEvent);
  await events.trigger(FrontReadyEvent);
  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_HOME);
  return { container, sandbox, events, requests, logged };
}
