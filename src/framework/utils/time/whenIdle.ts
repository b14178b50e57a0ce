const LONGEST_WAIT = 1000;

/** Once what the user waits for is done. Some phones can't tell, so there a moment passes. */
export function whenIdle(): Promise<void> {
  return new Promise((resolve) => {
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: LONGEST_WAIT });
    else setTimeout(resolve, LONGEST_WAIT / 2);
  });
}
