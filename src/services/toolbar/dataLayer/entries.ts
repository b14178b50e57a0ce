import { maskData } from '../secrets';
import type { DataLayerEntry } from './records';

type Fields = Record<string, unknown>;

export const isObject = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** The tag manager's own entries are no news. */
export const isOfTagManager = (entry: DataLayerEntry) =>
  isObject(entry) && typeof entry.event === 'string' && entry.event.startsWith('gtm.');

/** What JSON keeps of the entries, without secrets. Lists of arguments, which come out as objects with numbers for keys, are lists again. */
export function copyEntries(entries: DataLayerEntry[]): DataLayerEntry[] {
  return (JSON.parse(JSON.stringify(entries)) as unknown[]).map((entry) => maskData(normalized(entry)));
}

function normalized(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(normalized);
  if (!isObject(value)) return value;
  const keys = Object.keys(value);
  const isArguments = keys.includes('0') && keys.every((key) => key === 'length' || /^\d+$/.test(key));
  if (!isArguments) return Object.fromEntries(keys.map((key) => [key, normalized(value[key])]));
  // Such keys come in the order of their numbers.
  return keys.filter((key) => key !== 'length').map((key) => normalized(value[key]));
}
