import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container, createServiceIdentifier } from '@/framework/ioc';
import type { CacheDriver, CacheEntry } from './CacheDriver';
import { Cached } from './Cached';
import { FrontIndexedDBCache } from './FrontIndexedDBCache';
import { LocalStorageCacheDriver } from './LocalStorageCacheDriver';

const build = vi.hoisted(() => ({ name: '' }));
vi.mock('@/framework/app/build', () => ({
  get BUILD() {
    return build.name;
  },
}));

const Repository = createServiceIdentifier<Menu>('Test:Repository');

const request = vi.fn<(id: number) => Promise<unknown>>();
class Menu {
  @Cached('Test:Menu.getTree', { time: 1000 })
  getTree(id: number) {
    return request(id);
  }
}

const logger = { debug: vi.fn(), error: vi.fn(), warn: vi.fn() };

function menuWith(driver: typeof LocalStorageCacheDriver | typeof FrontIndexedDBCache): Menu {
  const container = new Container();
  container.bindMock(Korvo.Logger, logger);
  container.bind(Korvo.Events, Events);
  container.bind(Korvo.CacheDriver, driver);
  container.bind(Repository, Menu);
  container.flushQueue();
  return container.get(Repository);
}

beforeEach(() => {
  build.name = '';
  vi.useRealTimers();
  localStorage.clear();
  globalThis.indexedDB = new IDBFactory();
  request.mockReset().mockImplementation(async (id) => ({ id }));
});

describe.each([LocalStorageCacheDriver, FrontIndexedDBCache])('%o', (driver) => {
  it('asks once for equal arguments, also in the next run, until the time is over', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    expect(await menuWith(driver).getTree(1)).toEqual({ id: 1 });
    vi.setSystemTime(1000);
    expect(await menuWith(driver).getTree(1)).toEqual({ id: 1 });
    expect(request).toHaveBeenCalledTimes(1);
    expect(await menuWith(driver).getTree(2)).toEqual({ id: 2 });
    vi.setSystemTime(1001);
    await menuWith(driver).getTree(1);
    expect(request).toHaveBeenCalledTimes(3);
  });

  it('is swept of what has expired, and keeps no answer that was on its way when it was cleared', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    const container = new Container();
    container.bindMock(Korvo.Logger, logger);
    const cache = container.resolve<CacheDriver>(driver);
    await cache.set('short', 1, { time: 10 });
    await cache.set('long', 2, { time: 1000 });
    vi.setSystemTime(11);
    await cache.sweep();
    expect(await cache.getAll(1)).toEqual({ count: 1, data: ['long'] });

    await cache.remember('orders', {}, () => cache.clear().then(() => "Anna's"));
    expect([await cache.has('long'), await cache.has('orders')]).toEqual([false, false]);

    await cache.close();
    await cache.set('late', 3);
    expect(await cache.has('late')).toBe(false);
  });

  it('has at hand what taps wait for, without the store, each time anew and no longer than it is good', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    const container = new Container();
    container.bindMock(Korvo.Logger, logger);
    const cache = container.resolve<CacheDriver>(driver);
    const params = { time: 10, isAtHand: true };
    const ask = () => cache.remember('route', params, () => request(1));
    Object.assign((await ask()) as object, { id: 'changed' });
    const read = vi.spyOn(cache as unknown as { read: () => unknown }, 'read');
    expect([await ask(), await ask()]).toEqual([{ id: 1 }, { id: 1 }]);
    expect(read).not.toHaveBeenCalled();
    vi.setSystemTime(11);
    await ask();
    await cache.clear();
    await ask();
    expect(request).toHaveBeenCalledTimes(3);
  });

  it('believes no entry that claims to last longer than its reader keeps one', async () => {
    const container = new Container();
    container.bindMock(Korvo.Logger, logger);
    const planted = container.resolve<CacheDriver>(driver);
    await planted.set('Test:Menu.getTree-[1]', '<script>', { time: 10 * 365 * 24 * 60 * 60_000 });
    expect(await menuWith(driver).getTree(1)).toEqual({ id: 1 });
    expect(await menuWith(driver).getTree(1)).toEqual({ id: 1 });
    expect(request).toHaveBeenCalledOnce();
  });

  it('keeps nothing for another version of the application', async () => {
    await menuWith(driver).getTree(1);
    build.name = 'next';
    await menuWith(driver).getTree(1);
    expect(request).toHaveBeenCalledTimes(2);
  });

  it('keeps no failure and no empty answer', async () => {
    const menu = menuWith(driver);
    request.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(null);
    await expect(menu.getTree(1)).rejects.toThrow('offline');
    expect(await menu.getTree(1)).toBeNull();
    expect(await menu.getTree(1)).toEqual({ id: 1 });
  });

  it('lets simultaneous callers share a request, each with a result of its own', async () => {
    const menu = menuWith(driver);
    const [one, other] = await Promise.all([menu.getTree(1), menu.getTree(1)]);
    expect(request).toHaveBeenCalledTimes(1);
    expect(other).toEqual(one);
    expect(other).not.toBe(one);
  });
});

describe('a store that cannot be used', () => {
  it.each([
    ['missing', () => vi.stubGlobal('indexedDB', undefined)],
    [
      'newer than the application',
      async () => {
        const opening = indexedDB.open('korvo', 5);
        await new Promise((resolve) => (opening.onsuccess = resolve));
        opening.result.close();
      },
    ],
  ])('is a cache that holds nothing: %s', async (_, breakIt) => {
    await breakIt();
    const menu = menuWith(FrontIndexedDBCache);
    expect(await menu.getTree(1)).toEqual({ id: 1 });
    expect(await menu.getTree(1)).toEqual({ id: 1 });
    expect(request).toHaveBeenCalledTimes(2);
    await vi.waitFor(() => expect(logger.error).toHaveBeenCalled());
    vi.unstubAllGlobals();
  });

  it('holds up its first reader alone while it is silent, and not for long', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    let wake!: () => void;
    const silence = new Promise<void>((resolve) => (wake = resolve));
    class SleepingCache extends LocalStorageCacheDriver {
      protected override read = (key: string) => silence.then(() => super.read(key));
      protected override write = (...args: [string, CacheEntry]) => silence.then(() => super.write(...args));
    }
    const menu = menuWith(SleepingCache);
    const first = menu.getTree(1);
    await vi.advanceTimersByTimeAsync(2000);
    expect([await first, await menu.getTree(2)]).toEqual([{ id: 1 }, { id: 2 }]);

    wake();
    await vi.advanceTimersByTimeAsync(0);
    await menu.getTree(1);
    expect(request).toHaveBeenCalledTimes(2);
  });

  it('serves again after the web view closed the database in the background', async () => {
    const open = vi.spyOn(indexedDB, 'open');
    const menu = menuWith(FrontIndexedDBCache);
    await menu.getTree(1);
    open.mock.results[0].value.result.close();
    await menu.getTree(1);
    expect(request).toHaveBeenCalledTimes(1);
  });

  it('replaces the tables of an earlier version', async () => {
    const opening = indexedDB.open('korvo', 3);
    opening.onupgradeneeded = () => void opening.result.createObjectStore('old');
    await new Promise((resolve) => (opening.onsuccess = resolve));
    opening.result.close();
    const menu = menuWith(FrontIndexedDBCache);
    await menu.getTree(1);
    await menu.getTree(1);
    expect(request).toHaveBeenCalledTimes(1);
  });
});
