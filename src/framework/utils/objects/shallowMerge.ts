import { isRecord } from './records';

/** A copy of `current` with the fragment's fields; a fragment that is no record replaces it. */
export function shallowMerge(current: unknown, fragment: unknown): unknown {
  return isRecord(fragment) ? { ...(current as object), ...fragment } : fragment;
}
