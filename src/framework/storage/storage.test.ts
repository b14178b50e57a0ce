import 'fake-indexeddb/auto';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Keychain } from '@/framework/device/startPlugins';
import { CookieStorage } from './CookieStorage';
import { IndexedDbService } from './IndexedDbService';
import { SecureStorage } from './SecureStorage';
import { UserStorage } from './UserStorage';

beforeEach(() => localStorage.clear());

describe('UserStorage', () => {
  it('gives values back, and null for what is missing or no JSON', () => {
    const storage = new UserStorage();
    for (const value of [0, false, '', [1], { a: null }]) {
      storage.set('key', value);
      expect(storage.get('key')).toEqual(value);
    }
    storage.setAsPlain('key', 'a text');
    expect(storage.getAsPlain('key')).toBe('a text');
    expect(localStorage.getItem('key')).toBe('a text');
    expect(storage.get('key')).toBeNull();
    storage.remove('key');
    expect(storage.get('key')).toBeNull();
  });

  it.each([
    ['', null],
    [', whatever a script has written among it', '{"a":1}'],
    [', and what a former version has marked', '["orders"]'],
  ])("forgets what is marked as a customer's, also in a later run%s", (_, list) => {
    const storage = new UserStorage();
    if (list) localStorage.setItem('UserStorage:ofCustomer', list);
    if (list?.includes('orders')) storage.set('orders', 7);
    storage.set('theme', 'dark');
    storage.set('card', 1, { ofCustomer: true });
    storage.setAsPlain('name', 'Anna', { ofCustomer: true });
    storage.set('card', 2, { ofCustomer: true });
    storage.set('letter', 'Dzień dobry', { isBegun: true });
    storage.set('sent', 'Dzień dobry', { isBegun: true });
    storage.remove('sent');
    expect(new UserStorage().forgetCustomer()).toEqual({ letter: '"Dzień dobry"' });
    expect({ ...localStorage }).toEqual({ theme: '"dark"' });
  });

  it('survives a full storage', () => {
    const storage = Object.assign(new UserStorage(), { gLogger: { warn: vi.fn() } });
    const full = () => {
      throw new DOMException('full', 'QuotaExceededError');
    };
    vi.stubGlobal('localStorage', { getItem: () => null, setItem: full });
    storage.set('key', 1);
    vi.unstubAllGlobals();
    expect(storage.gLogger.warn).toHaveBeenCalled();
  });
});

describe('CookieStorage', () => {
  it('writes, reads and removes, and reads what others wrote', () => {
    const cookies = new CookieStorage();
    cookies.set('strategy', 'a=b; ż', 365);
    document.cookie = 'foreign=100%';
    expect(cookies.get('strategy')).toBe('a=b; ż');
    expect(cookies.get('foreign')).toBe('100%');
    expect(cookies.get('strat')).toBeNull();
    cookies.set('strategy', '', -1);
    expect(cookies.get('strategy')).toBeNull();
  });
});

describe('SecureStorage', () => {
  it('keeps the JSON text under its own prefix', async () => {
    const storage = new SecureStorage();
    expect(await storage.get('device_id')).toBeNull();
    await storage.set('device_id', 'token');
    expect(await storage.get('device_id')).toBe('"token"');
    expect(localStorage.getItem('TKZ__device_id')).toBe('"token"');
    await storage.remove('device_id');
    expect(await storage.get('device_id')).toBeNull();
  });

  it('shares nothing with the other devices of an Apple ID, which have the same names for it', async () => {
    await new SecureStorage().set('biometry_data', 'code');
    expect(await Keychain.getSynchronize()).toBe(false);
  });
});

describe('IndexedDbService', () => {
  class Queue extends IndexedDbService<{ id: string; count: number }> {
    protected override readonly dbName = 'queue';
    protected override readonly dbVersion = 1;
    protected override readonly tableName = 'events';
    protected override readonly indexKey = 'id';
  }

  it('keeps records by key, which its callers see without the prefix', async () => {
    const queue = new Queue();
    await queue.add('b', { count: 1 });
    await queue.add('a', { count: 2 });
    await expect(queue.add('a', { count: 3 })).rejects.toMatchObject({ name: 'ConstraintError' });
    await queue.insert('b', { count: 4 });
    expect(await queue.getAll()).toEqual([
      { id: 'a', count: 2 },
      { id: 'b', count: 4 },
    ]);
    await queue.remove('a');
    expect(await queue.get('a')).toBeNull();
    await queue.clear();
    expect(await queue.getAll()).toEqual([]);
  });

  it('answers also a web view that tells of the end of a transaction before its result', async () => {
    const queue = new Queue();
    await queue.insert('b', { count: 4 });
    vi.spyOn(IDBTransaction.prototype, 'commit').mockImplementation(function (this: IDBTransaction) {
      const end = this.oncomplete;
      this.oncomplete = null;
      queueMicrotask(() => end?.call(this, new Event('complete')));
    });
    expect(await queue.getAll()).toEqual([{ id: 'b', count: 4 }]);
  });
});
