import { afterEach, expect, it, vi } from 'vitest';
import { nativeFetch } from './nativeFetch';

afterEach(() => vi.useRealTimers());

it('gives up on a silent request after a minute, but not on a large upload', async () => {
  vi.useFakeTimers();
  const signals: AbortSignal[] = [];
  vi.stubGlobal('fetch', async (_url: string, { signal }: { signal: AbortSignal }) => signals.push(signal));
  for (const body of ['{}', 'x'.repeat(8_000_000)])
    await nativeFetch('/api', { method: 'POST', headers: new Headers(), body });
  await vi.advanceTimersByTimeAsync(61_000);
  expect(signals.map(({ aborted }) => aborted)).toEqual([true, false]);
});
