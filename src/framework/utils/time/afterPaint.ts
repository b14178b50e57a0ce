import { whenIdle } from './whenIdle';

/** Once what has changed so far is on the screen. An application in the background draws nothing, so there it waits. */
export function afterPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
}

/** Waits for the next paint or for idle time, for work that has to be done in the background too. */
export async function afterPaintOrIdle(): Promise<void> {
  await Promise.race([afterPaint(), whenIdle()]);
}
