import { isRecord } from './records';

/** An independent copy of plain data. Takes reactive state too, which `structuredClone` refuses. */
export function deepCopy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepCopy) as T;
  if (value instanceof Map) return new Map([...value].map(([key, member]) => [key, deepCopy(member)])) as T;
  if (value instanceof Set) return new Set([...value].map(deepCopy)) as T;
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, deepCopy(member)])) as T;
}
