import { expect, it, onTestFinished, vi } from 'vitest';
import { Deferred } from '@/framework/events/Deferred';
import { Batch } from './Batch';
import { InOrder } from './InOrder';
import { Latest } from './Latest';
import { Outcome } from './Outcome';
import { Requests } from './Requests';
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

class Orders {
  readonly gLogger = { warn: vi.fn(), error: vi.fn() };
  /** In the order in which they were asked for. */
  readonly answers: Deferred<string[]>[] = [];
  state = { orders: [] as string[], isLoading: false, isError: false };
  readonly requests = new Requests(this, (flags) => Object.assign(this.state, flags));

  load = () => this.requests.load('load', this.ask, (orders) => (this.state.orders = orders));
  loadMore = () => this.requests.share('load', this.ask, (orders) => this.state.orders.push(...orders));
  private readonly ask = () => {
    this.answers.push(new Deferred());
    return this.answers.at(-1)!.promise;
  };
}

it('shows the answer to the newest question alone, for which the earlier callers wait too', async () => {
  const orders = new Orders();
  const first = orders.load();
  const second = orders.load();
  orders.answers[0].resolve(['old']);
  await Promise.resolve();
  expect(orders.state).toEqual({ orders: [], isLoading: true, isError: false });
  orders.answers[1].resolve(['new']);
  await first;
  expect(orders.state).toEqual({ orders: ['new'], isLoading: false, isError: false });
  await second;

  const outrun = orders.load();
  const newest = orders.load();
  orders.answers[3].resolve(['newest']);
  await newest;
  expect(orders.state).toEqual({ orders: ['newest'], isLoading: false, isError: false });
  orders.answers[2].reject(new Error('late'));
  await outrun;
  expect(orders.state).toEqual({ orders: ['newest'], isLoading: false, isError: false });
});

it('asks for a next page once, and drops it when the list begins anew', async () => {
  const orders = new Orders();
  orders.state.orders = ['1'];
  const pages = [orders.loadMore(), orders.loadMore()];
  expect(orders.answers).toHaveLength(1);
  orders.answers[0].resolve(['2']);
  await Promise.all(pages);
  expect(orders.state.orders).toEqual(['1', '2']);

  const late = orders.loadMore();
  const sorted = orders.load();
  orders.answers[1].resolve(['3']);
  orders.answers[2].resolve(['2', '1']);
  await Promise.all([late, sorted]);
  expect(orders.state.orders).toEqual(['2', '1']);
});

it('tells and logs a failure until that question is asked again, whatever else is loaded', async () => {
  const orders = new Orders();
  const fail = () => Promise.reject(new Error('lost'));
  const onError = vi.fn(() => expect(orders.state.isError).toBe(true));
  await orders.requests.load('loadOne', fail, () => undefined, { onError });
  expect(onError).toHaveBeenCalledOnce();
  expect(orders.gLogger.warn).toHaveBeenCalledWith('Orders.loadOne', 'Request failed', expect.any(Error));
  await orders.requests.load(
    'loadCount',
    async () => 1,
    () => undefined,
  );
  expect(orders.state.isError).toBe(true);
  const again = orders.requests.load(
    'loadOne',
    async () => 1,
    () => undefined,
  );
  expect(orders.state).toMatchObject({ isLoading: true, isError: false });
  await again;

  const words = { message: 'No list', level: 'error' } as const;
  expect(await orders.requests.tryLoad('Fixed:tag', fail, () => undefined, { isQuiet: true, ...words })).toBe(false);
  expect(orders.gLogger.error).toHaveBeenCalledWith('Fixed:tag', 'No list', expect.any(Error));
  expect(orders.state).toMatchObject({ isLoading: false, isError: false });
});

it('renews what is shown without a flag, unless something else has come meanwhile', async () => {
  const orders = new Orders();
  let list = ['old'];
  const renew = (answer: Promise<string[]>) =>
    orders.requests.renew(
      'list',
      () => list,
      () => answer,
      (renewed) => (list = renewed),
    );
  await orders.requests.load(
    'list',
    () => Promise.reject(new Error('lost')),
    () => undefined,
  );
  expect([await renew(Promise.reject(new Error('lost'))), list, orders.state.isError]).toEqual([false, ['old'], true]);

  const late = new Deferred<string[]>();
  const renewal = renew(late.promise);
  expect(orders.state.isLoading).toBe(false);
  list = ['old', 'next page'];
  late.resolve(['new']);
  expect([await renewal, list]).toEqual([false, ['old', 'next page']]);
  expect([await renew(Promise.resolve(['new'])), list, orders.state.isError]).toEqual([true, ['new'], false]);
});

it('says how a write ended, and keeps the flag up until the last one has', async () => {
  const { requests, state, gLogger } = new Orders();
  const [slow, quick] = [new Deferred<string>(), new Deferred<string>()];
  const take = vi.fn();
  const writes = [requests.write('add', () => slow.promise, { take }), requests.write('cancel', () => quick.promise)];
  quick.reject(new Error('refused'));
  expect(await writes[1]).toBe(false);
  expect(state).toMatchObject({ isLoading: true, isError: false });
  expect(gLogger.warn).toHaveBeenCalledOnce();
  slow.resolve('added');
  expect(await writes[0]).toBe(true);
  expect(take).toHaveBeenCalledWith('added');
  expect(state.isLoading).toBe(false);
  await expect(requests.attempt('add', () => Promise.reject(new Error('refused')))).rejects.toThrow('refused');
});

it('asks the platform what became of a lost answer, and says so', async () => {
  const { requests, state } = new Orders();
  const refuse = () => Promise.reject(Object.assign(new Error('no'), { isNotDone: true }));
  const lose = () => Promise.reject(new Error('lost'));
  const isDone = vi.fn(async () => state.isLoading);
  const onError = vi.fn();
  expect(await requests.settle('cancel', refuse, { isDone, onError })).toBe(Outcome.NOT_DONE);
  expect(isDone).not.toHaveBeenCalled();
  expect(await requests.settle('cancel', lose, { onError })).toBe(Outcome.UNKNOWN);
  expect(await requests.settle('cancel', lose, { isDone: lose, onError })).toBe(Outcome.UNKNOWN);
  expect(await requests.settle('cancel', lose, { isDone: async () => false, onError })).toBe(Outcome.NOT_DONE);
  expect(onError).toHaveBeenCalledTimes(4);
  expect(await requests.settle('cancel', lose, { isDone, onError })).toBe(Outcome.DONE);
  expect(onError).toHaveBeenCalledTimes(4);

  // The second try is refused, since the first has done it.
  expect(await requests.settle('cancel', lose, { isDone: lose })).toBe(Outcome.UNKNOWN);
  expect(await requests.settle('cancel', refuse, { isDone })).toBe(Outcome.DONE);
  expect(await requests.settle('cancel', refuse, { isDone })).toBe(Outcome.NOT_DONE);
});

it('wants no answer once it is cancelled, and leaves the flags to whoever comes next', async () => {
  const orders = new Orders();
  const take = vi.fn();
  const written = new Deferred();
  const works = [orders.load(), orders.requests.write('add', () => written.promise, { take })];
  orders.requests.cancel();
  expect(orders.state.isLoading).toBe(false);
  orders.state = { orders: [], isLoading: true, isError: false };
  orders.answers[0].resolve(['theirs']);
  written.resolve();
  await Promise.all(works);
  expect(take).not.toHaveBeenCalled();
  expect(orders.state).toEqual({ orders: [], isLoading: true, isError: false });
});

it('fills a list from the top down, but waits for no answer that is lost', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const list = new InOrder();
  const filled: number[] = [];
  const answers = [0, 1, 2, 3].map((place) => {
    const answer = new Deferred();
    void list
      .load(place, () => answer.promise)
      .then(
        () => filled.push(place),
        () => filled.push(-place),
      );
    return answer;
  });
  answers[2].resolve();
  await vi.advanceTimersByTimeAsync(100);
  expect(filled).toEqual([]);
  answers[0].resolve();
  answers[1].reject(new Error('refused'));
  await vi.advanceTimersByTimeAsync(0);
  expect(filled).toEqual([0, -1, 2]);

  // Whatever is asked for later above it takes nothing back.
  void list.load(0, () => new Promise(() => {}));
  answers[3].resolve();
  await vi.advanceTimersByTimeAsync(900);
  expect(filled).toEqual([0, -1, 2]);
  await vi.advanceTimersByTimeAsync(200);
  expect(filled).toEqual([0, -1, 2, 3]);
  // It was waited for once.
  void list.load(4, async () => {}).then(() => filled.push(4));
  await vi.advanceTimersByTimeAsync(0);
  expect(filled).toEqual([0, -1, 2, 3, 4]);
});
