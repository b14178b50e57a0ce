export type PlainRecord = Record<string, unknown>;

/** True for `{…}`, false for lists, dates and objects of classes. */
export function isRecord(value: unknown): value is PlainRecord {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
