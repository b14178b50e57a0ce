/** How a write ended. Nobody knows it when the answer was lost: the other side may have acted or not. */
export enum Outcome {
  DONE = 'done',
  NOT_DONE = 'notDone',
  UNKNOWN = 'unknown',
}

/** True for a failure that says that nothing was done. After any other nobody knows. */
export function isNotDone(error: unknown): boolean {
  return error instanceof Error && 'isNotDone' in error && error.isNotDone === true;
}
