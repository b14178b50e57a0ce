import { isEqual } from './isEqual';
import { isRecord } from './records';

/** The fields of `current` that differ from those of `initial`; all of it when that is no record. */
export function objectDiff(initial: unknown, current: unknown): unknown {
  if (!isRecord(initial) || !isRecord(current)) return current;
  return Object.fromEntries(Object.entries(current).filter(([name, value]) => !isEqual(value, initial[name])));
}
