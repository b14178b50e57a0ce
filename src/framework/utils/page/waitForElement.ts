import { sleep } from '../time/sleep';

/** Completes with the first thing that `find` finds; it looks first after one interval. */
export async function waitForElement<T>(
  find: () => T | null | undefined,
  interval = 100,
  timeout = 2000,
): Promise<NonNullable<T>> {
  for (let elapsed = 0; elapsed < timeout; elapsed += interval) {
    await sleep(interval);
    const found = find();
    if (found) return found;
  }
  throw new Error('Could not find dynamic element.');
}
