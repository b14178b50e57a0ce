const LONGEST_WAIT = 10_000;

/**
 * Windows of a browser do work of this name one after the other, where the browser can see to it. One that fell asleep
 * at its work holds the others up for ten seconds and no more.
 */
export async function takeTurns<T>(name: string, work: () => Promise<T>): Promise<T> {
  const locks = navigator.locks as LockManager | null | undefined;
  if (!locks) return work();
  const waiting = new AbortController();
  const timer = setTimeout(() => waiting.abort(), LONGEST_WAIT);
  let done: Promise<T> | undefined;
  const begin = () => {
    clearTimeout(timer);
    return (done = work());
  };
  // Its failure is that of the work, or there was no turn.
  await locks.request(name, { signal: waiting.signal }, begin).catch(() => undefined);
  return done ?? begin();
}
