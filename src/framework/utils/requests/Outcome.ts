/** How a write ended. Nobody knows it when the answer was lost: the other side may have acted or not. */
export enum Outcome {
  DONE = 'done',
  NOT_DONE = 'notDone',
  UNKNOWN = 'unknown',
}

/** True for a failure that says that nothing was done. After any other nobody knows. */
export function isNotDone(error: unknown): boolean {
  if (!(error instanceof Error)) return false;
  return 'isNotDone' in error ? error.isNotDone === true : isNotDone(error.cause);
}

/**
 * For a write that changes nothing more when it comes twice, such as a setting: after a lost answer it is sent once
 * more, and that answer counts. `isWanted` tells whether what it is about is still the same by then.
 */
export async function repeatIfLost<T>(act: () => Promise<T>, isWanted = () => true): Promise<T> {
  try {
    return await act();
  } catch (error) {
    if (isNotDone(error) || !isWanted()) throw error;
    return act();
  }
}
