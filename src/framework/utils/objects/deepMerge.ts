import { isRecord, type PlainRecord } from './records';

/**
 * Writes the source's fields over the target's, record by record, and returns the target. Nested
 * records are replaced by merged copies: whoever else holds them sees no change.
 */
export function deepMerge<Target extends object, Source extends object>(
  target: Target,
  source: Source,
): Target & Source {
  const merged = target as PlainRecord;
  for (const [key, value] of Object.entries(source)) {
    const held = merged[key];
    merged[key] = isRecord(value) ? deepMerge(isRecord(held) ? { ...held } : {}, value) : value;
  }
  return target as Target & Source;
}
