/*
 * Tests the recorder of the data layer and the search in it, with `fake-indexeddb` in place of a
 * browser's database. The recorder's tests begin with `startRecorder`, which starts the shop
 * around a fresh global array; they push entries, then read the list or save and load snapshots.
 * The search is built directly, as it needs nothing injected.
 */
import 'fake-indexeddb/auto';
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Toolbar } from '../identifiers';
import { ToolbarDatalayerSearchService } from './ToolbarDatalayerSearchService';

async function startRecorder() {
  const dataLayer: unknown[] = [];
  // Stubbed before the shop starts, so that the service's `init` finds this array and keeps it.
  vi.stubGlobal('dataLayer', dataLayer);
  const shop = await startShop({ chunks: ['Toolbar'] });
  const recorder = shop.container.get(Toolbar.ToolbarDatalayerService);
  // Unless the toolbar is active, `tryPersist` returns without saving.
  vi.spyOn(shop.container.get(Toolbar.ToolbarService), 'isActive', 'get').mockReturnValue(true);
  // The emulated database outlives a single test, so earlier snapshots have to go.
  await recorder.clear();
  dataLayer.length = 0;
  const list = () => {
    recorder.reload();
    return recorder.state.currentDataLayer;
  };
  return { ...shop, dataLayer, list, recorder };
}

it('lists what was pushed since the last clearing, the newest first, under its name and time', async () => {
  const { dataLayer, list, recorder } = await startRecorder();
  await recorder.clear();
  const time = new Date(2026, 2, 16, 10, 5);
  dataLayer.push({ event: 'gtm.dom' }, ['event', 'add_to_cart', { eventTimeIso: time.toISOString() }], 'text');
  dataLayer.push({ payload: { event: 'purchase' } });
  // The tag manager's entry is left out, and the plain text has no name to show.
  expect(list().map((entry) => recorder.getItemName(entry))).toEqual(['purchase', '(message)', 'event -> add_to_cart']);
  expect(recorder.getMobileEventTime(list()[2])).toBe('10:05:00');
  await recorder.clear();
  expect(list()).toEqual([]);
});

it('keeps what pages held that were left with the panel closed', async () => {
  const { dataLayer, logged, recorder } = await startRecorder();
  for (const event of ['one', 'two', 'three']) {
    dataLayer.push({ event });
    await recorder.tryPersist(`page ${event}`);
  }
  await recorder.loadStoredDatalayer();
  // The third save removes 000001, counts one snapshot left and so uses 000002 again.
  expect(recorder.state.storedDatalayer).toMatchObject([{ id: 'datalayer_000002', url: 'page three' }]);
  expect(recorder.state.storedDatalayer[0].events[0]).toMatchObject({ event: 'three', customId: expect.any(String) });

  const loop: Record<string, unknown> = { event: 'loop' };
  // JSON can't express a cycle, so copying the entries throws and the save fails.
  loop.self = loop;
  dataLayer.push(loop);
  await recorder.tryPersist('page four');
  expect(logged.warn).toHaveBeenCalledWith(
    'ToolbarDatalayerService:persistDatalayerOnUnload',
    'can not persist datalayer to index db',
    expect.anything(),
  );
  // `toBe` also checks that the list holds the pushed object itself and not a reactive proxy of
  // it.
  expect(recorder.state.currentDataLayer[0]).toBe(loop);
});

it('keeps both of two pages that were left at once, without secrets', async () => {
  const { dataLayer, recorder } = await startRecorder();
  dataLayer.push({ event: 'login', token: 'abc' });
  // The second save is asked for before the first has finished. Were they not queued, both would
  // find an empty store and choose the same key.
  await Promise.all([recorder.tryPersist('one'), recorder.tryPersist('two')]);
  await recorder.loadStoredDatalayer();
  const events = [{ event: 'login', token: '***' }];
  expect(recorder.state.storedDatalayer).toMatchObject([
    { url: 'one', events },
    { url: 'two', events },
  ]);
});

it('searches all of an entry, whatever its accents', () => {
  const search = new ToolbarDatalayerSearchService();
  const loop: Record<string, unknown> = { event: 'add_to_cart', place: 'Café' };
  loop.self = loop;
  // `f` is a primitive at the sixth level and is still read; `g` is an object there and isn't
  // opened.
  const deep = { a: { b: { c: { d: { e: { f: 'reached', g: { h: 'hidden' } } } } } } };
  const list = [loop, deep];
  const find = (query: string) => search.filterCurrent(query, list);
  expect(find(' add  CART cafe')).toEqual([loop]);
  expect(find('reached')).toEqual([deep]);
  expect(find('hidden')).toEqual([]);
  expect(find('')).toEqual(list);
  // Changed in place, the entry keeps its identity; its new signature is what gets it indexed
  // again.
  loop.place = 'Kiosk';
  expect(find('kiosk')).toEqual([loop]);
});
