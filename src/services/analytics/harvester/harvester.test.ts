/*
 * Checks what the harvester records, when it sends and when it gives up, in a started test shop
 * whose IndexedDB lives in memory. The tests go through start, store events with the service,
 * flush the queue by hand, and then look at what is left in the storage or what reached the
 * sandbox. Storing is asynchronous, so the send helper waits for the entries before a test goes
 * on. The import for its side effect stands first, so that a global indexedDB exists before the
 * other modules load.
 */
import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';
import { beforeEach, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { CONSENTS_COOKIE } from '@/services/cookies/banner';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Analytics } from '../identifiers';
import type { HarvesterRequest } from './records';

const SEARCH: HarvesterRequest = { eventType: 'Common:Search', location: 'box', data: { phrase: 'pralka' } };

// A new factory has no databases, so entries left by one test aren't counted in the next.
beforeEach(() => void (globalThis.indexedDB = new IDBFactory()));

/**
 * With the default consents an ordinary event is stored; the first test puts QX002 in place of
 * QX003, and then only a forced one is.
 */
async function start({ consents = 'QX001,QX003', customer }: { consents?: string; customer?: string } = {}) {
  const shop = await startShop({ chunks: ['Analytics'], customer });
  shop.container.get(Korvo.CookieStorage).set(CONSENTS_COOKIE, consents);
  const queue = shop.container.get(Analytics.HarvesterEventsService);
  const storage = shop.container.get(Analytics.HarvesterStorage);
  const service = shop.container.get(Analytics.HarvesterService);
  // Other kinds of events that the shop may report by itself would upset the counts, so only
  // searches are taken.
  const arrived = () => shop.sandbox.world.harvested.filter(({ eventType }) => eventType === 'Common:Search');
  const send = async (count = 1, request = SEARCH) => {
    const before = (await storage.getEntries()).length;
    for (let sent = 0; sent < count; sent++) service.sendEvent(request);
    // sendEvent returns before the entry is stored. The wait is for an exact number, 30 more than
    // before for a count of 30, so this helper suits only events that are expected to be kept.
    await vi.waitFor(async () => expect(await storage.getEntries()).toHaveLength(before + count));
  };
  await storage.isReady;
  return { ...shop, queue, storage, service, arrived, send };
}

it('tells who did what with consent, nothing without, and a forced event without the person', async () => {
  const { container, service, queue, send, arrived, storage } = await start({ customer: 'anna@example.test' });
  container.get(Analytics.VisitorService).clientId = '4711';
  await send(1, { ...SEARCH, data: { password: 'Haslo123' } });
  container.get(Korvo.CookieStorage).set(CONSENTS_COOKIE, 'QX001,QX002');
  // Called directly and not through send, which would wait in vain for an entry. The count of two
  // below proves that this one was refused: the first event and the forced one make up both.
  service.sendEvent(SEARCH);
  // The two overrides fare differently: the location arrives as 'other', but the session id
  // arrives empty, so an override can't bring back what tells who it was.
  await send(1, { ...SEARCH, forceSend: true, overrides: { sessionId: 'mine', location: 'other' } });
  expect(await storage.getEntries()).toHaveLength(2);

  await queue.flushEvents();
  // Number(null) is 0, so sorting downwards puts the event with a customer number before the
  // anonymous one, in whatever order they arrived.
  const [known, anonymous] = arrived().sort((a, b) => Number(b.customerId) - Number(a.customerId));
  expect(known).toMatchObject({ customerId: expect.any(Number), snrsCid: '4711', data: { password: '***' } });
  expect(known).toMatchObject({ page: 'Home:HomePage', env: 'production', source: 'front', location: 'box' });
  expect(anonymous).toMatchObject({ customerId: null, sessionId: '', snrsCid: '', userAgent: '', deviceWidth: 0 });
  expect(anonymous).toMatchObject({ pageVisitId: '', location: 'other' });
});

it('sends twenty at a time, and again what was not confirmed, so that each arrives once', async () => {
  const { sandbox, queue, storage, send, arrived } = await start();
  await send(30);
  sandbox.fault({ kind: 'half-harvest', path: '*', times: 1 });
  // Thirty events need two batches, of 20 and 10, and the fault disturbs one request. Two flushes
  // at once check that they don't both send the same entries: 30 arrivals with 30 different ids
  // mean that nothing was lost or doubled.
  await Promise.all([queue.flushEvents(), queue.flushEvents()]);
  expect(arrived()).toHaveLength(30);
  expect(new Set(arrived().map(({ localId }) => localId)).size).toBe(30);
  expect(await storage.getEntries()).toEqual([]);
});

it('tries nothing without a network, and all of it when it returns', async () => {
  const { queue, storage, send, arrived } = await start();
  // navigator.onLine can't be assigned, so its getter is replaced.
  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  await send(2);
  // Forty is more than the 31 tries after which an event is given up, so the entries survive only
  // if a flush without a network doesn't count as a try.
  for (let attempt = 0; attempt < 40; attempt++) await queue.flushEvents();
  expect((await storage.getEntries()).map(({ retryCount }) => retryCount)).toEqual([0, 0]);
  // Restored before the event is dispatched; otherwise whoever hears 'online' would still read
  // that there is no network.
  network.mockRestore();
  window.dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(arrived()).toHaveLength(2));
});

it('gives an event up after 31 tries or five days, and keeps all while the shop has switched it off', async () => {
  const { container, sandbox, queue, storage, send } = await start();
  sandbox.fault({ kind: 'status', path: '/_app/korvo-harvester/*' });
  await send();
  // The entry outlasts 30 failed flushes, and the one after the loop, the 31st, removes it.
  for (let attempt = 0; attempt < 30; attempt++) await queue.flushEvents();
  expect(await storage.getEntries()).toHaveLength(1);
  await queue.flushEvents();
  expect(await storage.getEntries()).toEqual([]);

  await send(2);
  const [old, fresh] = await storage.getEntries();
  // 7200 minutes of 60,000 ms each are 432,000,000 ms, exactly five days. By the time the age is
  // checked a little more has passed.
  const userTime = new Date(Date.now() - 7200 * 60_000).toISOString();
  await storage.updateEvent(old.localId, { ...old, event: { ...old.event, userTime } });
  // A second storage over the same database plays the part of the next start of the application,
  // when old entries are cleared. It is made without the container, so its injected database
  // service has to be assigned by hand before isReady is awaited.
  const later = new (storage.constructor as new () => typeof storage)();
  Object.assign(later, { gHarvesterIndexedDbService: container.get(Analytics.HarvesterIndexedDbService) });
  await later.isReady;
  expect((await storage.getEntries()).map(({ localId }) => localId)).toEqual([fresh.localId]);

  vi.spyOn(container.get(Analytics.HarvesterConfigService), 'isHarvesterEnabled', 'get').mockReturnValue(false);
  container.get(Analytics.HarvesterService).sendEvent(SEARCH);
  await queue.flushEvents();
  // The whole entry is compared, its retryCount included: while switched off, the harvester
  // neither stores the new event nor spends a try on the one it keeps.
  expect(await storage.getEntries()).toEqual([fresh]);
});
