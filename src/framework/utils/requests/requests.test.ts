import { expect, it, vi } from 'vitest';
import { Deferred } from '@/framework/events/Deferred';
import { Batch } from './Batch';
import { Latest } from './Latest';
import { SharedRequests } from './SharedRequests';

it('wants only the answers to the latest question', () => {
  const loads = new Latest();
  const first = loads.begin();
  const second = loads.begin();
  const nextPage = loads.current();
  expect([first(), second(), nextPage()]).toEqual([false, true, true]);
  loads.cancel();
  expect([second(), nextPage()]).toEqual([false, false]);
});

it('shares a request while it runs, and keeps neither its failure nor one that is out of date', async () => {
  const requests = new SharedRequests<string>();
  const failing = vi.fn(() => Promise.reject(new Error('lost')));
  const both = await Promise.allSettled([requests.run('cart', failing), requests.run('cart', failing)]);
  expect(both.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(failing).toHaveBeenCalledOnce();

  const [old, fresh] = [new Deferred<string>(), new Deferred<string>()];
  const before = requests.run('cart', () => old.promise);
  requests.clear();
  void requests.run('cart', () => fresh.promise);
  old.resolve('old');
  await before;
  const joined = requests.run('cart', failing);
  fresh.resolve('fresh');
  expect(await joined).toBe('fresh');
});

it('gathers keys into as few requests as the resource allows, each key once', async () => {
  const load = vi.fn(async (ids: number[]) => new Map(ids.filter((id) => id !== 2).map((id) => [id, id * 10])));
  const batch = new Batch(load, 3);
  expect(await Promise.all([1, 2, 1, 3, 4].map((id) => batch.get(id)))).toEqual([10, undefined, 10, 30, 40]);
  await batch.get(1);
  expect(load.mock.calls).toEqual([[[1, 2, 3]], [[4]], [[1]]]);
});
