import { sleep } from './sleep';

/** Completes once the predicate answers exactly true. */
export async function waitUntil(
  predicate: () => unknown,
  { poolingInterval = 50, timeout = 10_000 } = {},
): Promise<void> {
  for (let elapsed = 0; elapsed < timeout; elapsed += poolingInterval) {
    if (predicate() === true) return;
    await sleep(poolingInterval);
  }
  throw new Error('Utils.waitUntil() - waiting exceeded maximum timeout.');
}
