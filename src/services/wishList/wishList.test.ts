/*
 * Runs the wish list inside a started shop, against a sandbox that plays the servers. The first
 * group puts the same expectations to each of the three kinds; later tests take up tokens, tabs,
 * offers, the hub and the older design. `start` sets the kind, starts the shop and waits for the
 * first load, and `holdNextLoad` stops one answer midway to bring about races. Faults are set in
 * the sandbox for a limited number of requests, so a later attempt can succeed.
 */
import { describe, expect, it, vi } from 'vitest';
import { SessionLostEvent } from '@/api/events';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { AppStateChangeEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import { Analytics } from '@/services/analytics/identifiers';
import { Login } from '@/services/login/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import type { Offer } from '@/services/product/records';
import { createSandbox, type Sandbox } from '../../../sandbox';
import { WishListMercureAuthenticatedEvent } from './events';
import { WishList } from './identifiers';
import { LegacyWishListService } from './singleList/LegacyWishListService';
import { WishListApiRepository } from './singleList/WishListApiRepository';
import { WishListStorageRepository } from './singleList/WishListStorageRepository';

/**
 * The sandbox gives this customer five products on the platform, and the expected lengths below
 * rest on that.
 */
const ANNA = 'anna@example.test';
const APP = '/_app/wishlist/api';
/**
 * Fills in two fields and casts the rest away: 9001 becomes an offer with `id` 90010. The ids
 * differ on purpose of the checks, which compare `product_id`.
 */
const offer = (productId: number) => ({ id: productId * 10, product_id: productId }) as Offer;

async function start(kind: string, customer?: string, prepare?: (sandbox: Sandbox) => void) {
  const sandbox = createSandbox({ now: 'live' });
  sandbox.world.controlValues.wish_list_config_mobile = kind;
  // Nobody's list has been taken over yet.
  sandbox.world.appWishLists = {};
  // Runs before the shop starts, so that a fault set here can strike the very first requests.
  prepare?.(sandbox);
  const shop = await startShop({ chunks: ['WishList', 'Login'], customer, sandbox });
  const manager = shop.container.get(WishList.WishListManagerService);
  const loaded = () => vi.waitFor(() => expect(manager.serializableState.isLoading).toBe(false));
  await loaded();
  // A function, so each use asks the manager for its present default list instead of holding on to
  // an earlier one.
  const list = () => manager.getDefaultWishListForProducts()!;
  // Some kinds give the identifiers as texts. `Number` lets `'9001'` and 9001 meet the same
  // expectation.
  return { ...shop, manager, list, loaded, items: () => manager.defaultWishListProducts.map(Number) };
}

/** The next answer to a load of the lists is made at once, and arrives when it is let go. */
function holdNextLoad(sandbox: Sandbox) {
  const [made, released] = [new Deferred(), new Deferred()];
  // Bound before the spy is put in place; calling `sandbox.fetch` from inside the spy would call
  // the spy again.
  const answer = sandbox.fetch.bind(sandbox);
  const held = vi.spyOn(sandbox, 'fetch').mockImplementation(async (input, init) => {
    const { method, url } = input as Request;
    // Matches `/wish-list` and `/wish-lists`, with or without a slash or query at the end, but not
    // `/wish-list/token`. Other requests pass straight through.
    if (method !== 'GET' || !/\/wish-lists?\/?(\?|$)/.test(url)) return answer(input, init);
    // Restored before the answer is awaited, so just one load is held and a second one runs
    // freely.
    held.mockRestore();
    const response = await answer(input);
    // From here on the content of the answer is settled, and a later change on the server can't
    // get into it.
    made.resolve();
    await released.promise;
    return response;
  });
  return { made: made.promise, release: () => released.resolve() };
}

/**
 * Polls, because the connection opens and closes apart from the call that led to it.
 */
const hubIsOpen = ({ container }: Awaited<ReturnType<typeof start>>, isOpen = true) =>
  vi.waitFor(() =>
    expect(container.get(WishList.WishListMercureService).gMercureSubscriberService.isConnected).toBe(isOpen),
  );

describe.each(['LEGACY', 'MICROAPP', 'MICROAPP_MERCURE'])('kept by %s', (kind) => {
  it('takes quick changes in their order, and says when one is refused', async () => {
    const shop = await start(kind);
    const { list, items, manager, sandbox } = shop;
    if (kind === 'MICROAPP_MERCURE') await hubIsOpen(shop);

    // Started together without waiting for each other. If the removal of 9001 overtook its
    // addition, 9001 would still be on the list.
    await Promise.all([list().add(offer(9001)), list().add(offer(9002)), list().remove(offer(9001))]);
    // The reload compares with what the server has stored, not just with what is shown.
    await manager.loadList();
    expect(items()).toEqual([9002]);

    // Refuses a single POST. The toggle must resolve to false rather than reject, and 9003 must
    // not stay on the list.
    sandbox.fault({ kind: 'status', status: 422, method: 'POST', path: '*', times: 1 });
    expect(await list().toggle(offer(9003))).toBe(false);
    expect(list().state).toMatchObject({ isError: true, isBusy: false });
    expect(items()).toEqual([9002]);
    // Here the answer gets lost instead of being a refusal, and the same tap must still end in
    // success.
    sandbox.fault({ kind: 'lose-answer', method: 'POST', path: '*', times: 1 });
    expect(await list().toggle(offer(9003))).toBe(true);

    expect(await list().clear()).toBe(true);
    await manager.loadList();
    expect(list().isEmpty).toBe(true);
  });

  it("doesn't let a slow load undo a change that was made meanwhile", async () => {
    const { list, items, manager, sandbox } = await start(kind);
    const load = holdNextLoad(sandbox);
    const loading = manager.loadList();
    // The held answer was made before the add below, so it lacks 9001. Taking it over as it is
    // would make the product vanish.
    await load.made;

    await list().add(offer(9001));
    load.release();
    await loading;

    expect(items()).toEqual([9001]);
  });

  it('lets a tap before the first load wait for that load, with the old list in it', async () => {
    const sandbox = createSandbox({ now: 'live' });
    // `Object.assign` returns the world itself, so the kind is set on the same object.
    Object.assign(sandbox.world, { appWishLists: {} }).controlValues.wish_list_config_mobile = kind;
    const load = holdNextLoad(sandbox);
    // Doesn't use `start`, which waits for the first load to end and would hang on the held
    // answer.
    const { container, requests } = await startShop({ chunks: ['WishList'], customer: ANNA, sandbox });

    const waiting = container.get(WishList.WishListManagerService).waitForDefaultWishList();
    await load.made;
    load.release();

    expect((await waiting)?.state.wishList.itemsCount).toBe(5);
    // One request in all: the waiting tap joined the load under way instead of starting its own.
    expect(requests.filter((request) => /^GET .*\/wish-lists?\/?(\?|$)/.test(request))).toHaveLength(1);
  });

  it("shows the customer's list from the platform, and nothing of it after the logout", async () => {
    const { container, items, loaded } = await start(kind, ANNA);
    expect(items()).toHaveLength(5);

    await container.get(Login.LoginService).customerLogout();
    await loaded();
    expect(items()).toEqual([]);
  });
});

it('forgets the token of a lost session, also when an answer is still on its way', async () => {
  const { events, list, items, loaded } = await start('MICROAPP', ANNA);

  const adding = list().add(offer(9001));
  // Lets the add get under way before the session is lost, so that its answer comes in afterwards.
  await new Promise((resolve) => setTimeout(resolve));
  await events.trigger(SessionLostEvent);
  // Waits for the add as well, since its late answer is what could bring the customer's products
  // back.
  await Promise.all([adding, loaded()]);

  expect(items()).toEqual([]);
});

// The session ends at two different points of the start: while the kind is being looked up, and
// while the legacy token is fetched.
it.each(['/api/control-panel/wish_list_config_mobile', '/api/wish-list/token'])(
  'is there for the guest who stays when the session ends at %s',
  async (path) => {
    const { items, logged, manager } = await start('MICROAPP', ANNA, (sandbox) =>
      sandbox.fault({ kind: 'session-lost', path, times: 1 }),
    );

    expect(manager.serializableState.isError).toBe(false);
    expect(items()).toEqual([]);
    // The lost session is expected here, so nothing may be logged as an error under a tag that
    // begins with `WishList`.
    expect(logged.error.mock.calls.flat().filter((part) => String(part).startsWith('WishList'))).toEqual([]);
  },
);

it("keeps a guest's list over a restart, and hands it to the customer who logs in", async () => {
  const guest = await start('MICROAPP');
  await guest.list().add(offer(9001));

  // Both starts use the guest's sandbox, first as a restart without login and then with a
  // customer, so the server's lists carry over.
  for (const customer of [undefined, 'firma@example.test']) {
    const { container } = await startShop({ chunks: ['WishList'], customer, sandbox: guest.sandbox });
    const manager = container.get(WishList.WishListManagerService);
    await vi.waitFor(() => expect(manager.defaultWishListProducts).toEqual(['9001']));
  }
});

it('finds the list again that another phone has emptied, and which is gone with that', async () => {
  const { list, items, sandbox } = await start('MICROAPP');
  await list().add(offer(9001));
  // Empties the server behind the phone's back; the phone still holds the identifier of the list
  // that is gone.
  sandbox.world.appWishLists = {};

  // Fails because it names the lost list. The list must then empty itself, after which the same
  // add goes through and starts a new one.
  expect(await list().add(offer(9002))).toBe(false);
  await vi.waitFor(() => expect(items()).toEqual([]));
  expect(await list().add(offer(9002))).toBe(true);
  expect(items()).toEqual([9002]);
});

it("keeps the old list's token until the list has been taken over", async () => {
  // Strikes the first load of the lists, the request that carries the legacy token. A refused
  // answer must leave that token in storage for the second load.
  const { manager, items } = await start('MICROAPP', ANNA, (sandbox) =>
    sandbox.fault({ kind: 'status', path: `${APP}/wish-lists`, times: 1 }),
  );
  expect(manager.serializableState.isError).toBe(true);

  await manager.loadList();

  expect(items()).toHaveLength(5);
  // Gone only now, after a load that succeeded and brought the five products.
  expect(localStorage.getItem('tkz_wish_list_token')).toBeNull();
});

it('is looked for where it is kept, also when that could not be told at first', async () => {
  // The first question about the kind fails, so the later load has to ask for it again before it
  // can look in the right place.
  const fault = { kind: 'status', path: '/api/control-panel/wish_list_config_mobile', times: 1 } as const;
  const { loaded, manager } = await start('MICROAPP', ANNA, (sandbox) => sandbox.fault(fault));
  await manager.loadList();
  await loaded();
  expect(manager.serializableState).toMatchObject({ controlPanelConfig: 'MICROAPP', isError: false });
});

it('makes up for a load that was asked for on the cart', async () => {
  const { container, manager, requests } = await start('LEGACY');
  const tabs = container.get(Navigation.MainTabsService);
  const loads = () => requests.filter((request) => request.startsWith('GET /api/wish-list')).length;

  await tabs.setActiveTab(TabNames.TAB_CART);
  await manager.loadList();
  // Still the one load from the start: on the cart the call sends nothing.
  expect(loads()).toBe(1);
  await tabs.setActiveTab(TabNames.TAB_HOME);
  // Leaving the cart sets off the load that was put off, without another call from the test.
  await vi.waitFor(() => expect(loads()).toBe(2));
});

it('fetches a list that is missing for a tap, also on the cart', async () => {
  // Makes the first load fail, so the manager has no default list when the cart opens.
  const { container, manager } = await start('LEGACY', ANNA, (sandbox) =>
    sandbox.fault({ kind: 'status', path: '/api/wish-list*', times: 1 }),
  );
  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_CART);
  expect(manager.getDefaultWishListForProducts()).toBeNull();

  // Unlike a plain `loadList`, waiting for a list that is needed now does fetch on the cart.
  expect((await manager.waitForDefaultWishList())?.isEmpty).toBe(false);
});

it("pages through the offers, and shows a seller's only when these are switched on", async () => {
  const { list } = await start('LEGACY');
  // Added one after another, to have twelve products, more than the first page shows.
  for (let id = 9001; id <= 9012; id += 1) await list().add(offer(id));

  await list().loadOffers(1);
  await list().loadMoreProducts();
  // Eleven offers for twelve products: the seller's is held back, and even so there must be no
  // further page on offer.
  expect(list().offers).toHaveLength(11);
  expect(list().canLoadMore).toBe(false);

  await list().loadIsWishlistMarketplaceEnabled();
  // Once sellers' offers are switched on, 9008 is found.
  expect(await list().loadProductsData([9008])).toHaveLength(1);
});

it('asks once for the products of tiles that load together', async () => {
  const { list, requests } = await start('LEGACY');
  // Three calls in the same turn, one of them a repeat. They share a request, yet each must get
  // its own product back.
  const loads = await Promise.all([9002, 9001, 9002].map((id) => list().loadProductsData([id])));
  expect(loads).toMatchObject([[offer(9002)], [offer(9001)], [offer(9002)]]);
  // Somebody else may ask for the days of both, in another order.
  expect(requests.filter((request) => /graphql.*9002.*9001/.test(request))).toHaveLength(1);
});

describe('with the hub', () => {
  it("names the visitor by the marketing platform's identifier", async () => {
    const { container, list, sandbox } = await start('MICROAPP_MERCURE');
    // Set after the start, so the header has to be read from the service at the time of the
    // request.
    container.get(Analytics.VisitorService).uuid = 'visitor-1';
    const sent = vi.spyOn(sandbox, 'fetch');

    await list().add(offer(9001));

    // The loads don't use the `/v2` paths, so this picks out the write.
    const write = sent.mock.calls.map(([request]) => request as Request).find(({ url }) => url.includes('/v2/'));
    expect(write?.headers.get('X-Synerise-Uuid')).toBe('visitor-1');
  });

  it("doesn't wait for a message that came before the answer", async () => {
    const shop = await start('MICROAPP_MERCURE');
    const { container, list, items, sandbox } = shop;
    await hubIsOpen(shop);
    const answer = sandbox.fetch.bind(sandbox);
    // Holds back the answer to the add until the hub's message has put 9001 on the list, which
    // reverses the usual order.
    vi.spyOn(sandbox, 'fetch').mockImplementationOnce(async (request) => {
      const response = await answer(request);
      await vi.waitFor(() => expect(items()).toEqual([9001]));
      return response;
    });

    await list().add(offer(9001));

    // The late answer must not add the product a second time, so the count stays at 1.
    expect(list().state.wishList).toMatchObject({ items: ['9001'], itemsCount: 1 });
    const sync = container.get(WishList.WishListMercureService).waitForSync();
    // With nothing to wait for, `waitForSync` ends before the timer does and the race gives
    // undefined; a wait left open would give `'waiting'`.
    expect(await Promise.race([sync, new Promise((resolve) => setTimeout(resolve, 0, 'waiting'))])).toBeUndefined();
  });

  it("asks for a new list's identifier when the hub stays silent", async () => {
    const { list, items, sandbox } = await start('MICROAPP_MERCURE');
    // Silences the hub, so the list keeps the placeholder's id after the add.
    vi.spyOn(sandbox.updates, 'publish').mockImplementation(() => undefined);
    await list().add(offer(9001));

    // Replaces these two functions alone, and does so before the removal, whose wait sets the
    // timer that is to be advanced.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const removing = list().remove(offer(9001));
    // As long as `SYNC_LIMIT`. The removal then loads the list, learns its identifier and can be
    // sent.
    await vi.advanceTimersByTimeAsync(3000);
    vi.useRealTimers();

    expect(await removing).toBe(true);
    expect(items()).toEqual([]);
    expect(sandbox.world.appWishLists).toEqual({});
  });

  it('subscribes again with the newest token', async () => {
    const { container, events } = await start('MICROAPP_MERCURE');
    const subscriber = container.get(WishList.WishListMercureService).gMercureSubscriberService;
    // Each attempt to connect is refused, so the hub stays closed and the next event has to try
    // again.
    const open = vi.spyOn(subscriber, 'initConnection').mockRejectedValue(new Error('refused'));
    for (const token of ['old', 'new']) {
      // The topic differs from the one in use since the start, so the first event replaces that
      // subscription. The second keeps it and changes the token.
      await events.trigger(WishListMercureAuthenticatedEvent, { token, topic: 'same' });
    }
    expect(open.mock.calls.map(([{ config }]) => config?.token)).toEqual(['old', 'new']);
  });

  it('listens only in the foreground', async () => {
    const shop = await start('MICROAPP_MERCURE');
    await hubIsOpen(shop);
    await shop.events.trigger(AppStateChangeEvent, { isActive: false });
    await hubIsOpen(shop, false);
    // Nothing subscribes directly on the return: the load brings an answer with token and topic,
    // and that opens the hub again.
    await shop.events.trigger(ResumeApplicationEvent);
    await hubIsOpen(shop);
    // One connection for each stay in the foreground, with none opened in between.
    expect(shop.requests.filter((request) => request.includes('/mercure'))).toHaveLength(2);
  });
});

it("in the older design, merges the phone's list into the customer's", async () => {
  const { container } = await start('LEGACY', ANNA);
  // Binds the two repositories by hand, since the loaders shown here don't, and resolves the
  // service directly.
  container.bind(WishList.WishListApiRepository, WishListApiRepository);
  container.bind(WishList.WishListStorageRepository, WishListStorageRepository);
  // Written before the service loads, as the list that a guest has left on the phone.
  localStorage.setItem('Customer.WishList.products', '[9018]');
  const service = container.resolve(LegacyWishListService);

  await service.loadList();
  await service.add(offer(9002));
  // The first load sends 9018 without adding it to `remoteProducts`; this one reads it back from
  // the platform.
  await service.loadList();
  await service.getRemoteProducts(2);
  // Five products from the platform, then 9018 and 9002, make seven. At six per page, the second
  // page holds just the last.
  expect(service.state.offers.map(({ product_id }) => product_id)).toEqual([9002]);

  await service.remove(9018);
  await service.loadList();
  // Six are left after the merge, so 9018 has gone from the platform as well; otherwise the load
  // would have brought it back.
  expect(service.state.products).toHaveLength(6);

  await service.clear();
  await service.loadList();
  // Likewise after a reload, which shows that `clear` emptied both sides.
  expect(service.state.products).toEqual([]);
});
