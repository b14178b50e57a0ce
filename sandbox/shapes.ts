/**
 * What a route accepts from outside: its filter, body or GraphQL arguments, member by member. A member that
 * the shape doesn't name is ignored, one of the wrong kind is refused with a reason.
 */
export type Shape<T> = (value: unknown, at: string) => T;
export type Members = Record<string, Shape<unknown>>;
export type Shaped<M extends Members> = { [K in keyof M]: ReturnType<M[K]> };

export class Malformed extends Error {}

export const text: Shape<string> = (value, at) => {
  if (typeof value === 'string') return value;
  if (typeof value === 'number') return String(value);
  throw new Malformed(`${at} must be a text`);
};

/** The app writes many numbers as texts. */
export const number: Shape<number> = (value, at) => {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  if (typeof read === 'number' && Number.isFinite(read)) return read;
  throw new Malformed(`${at} must be a number`);
};

/** A whole number within these bounds. */
export function whole(min: number, max = Infinity): Shape<number> {
  return (value, at) => {
    const read = number(value, at);
    if (Number.isInteger(read) && read >= min && read <= max) return read;
    throw new Malformed(`${at} must be a whole number from ${min}${max < Infinity ? ` to ${max}` : ''}`);
  };
}

export const emailAddress: Shape<string> = (value, at) => {
  const read = text(value, at).trim().toLowerCase();
  if (/^[^\s@]+@[^\s@]+$/.test(read)) return read;
  throw new Malformed(`${at} must be an e-mail address`);
};

/** A switch, which filters write as 1 and 0. */
export const flag: Shape<boolean> = (value, at) => {
  if ([true, 1, '1', 'true'].includes(value as never)) return true;
  if ([false, 0, '0', 'false'].includes(value as never)) return false;
  throw new Malformed(`${at} must be true or false`);
};

export function oneOf<const T extends string>(...values: T[]): Shape<T> {
  return (value, at) => {
    if (values.includes(value as T)) return value as T;
    throw new Malformed(`${at} must be one of ${values.join(', ')}`);
  };
}

export function list<T>(item: Shape<T>): Shape<T[]> {
  return (value, at) => {
    if (!Array.isArray(value)) throw new Malformed(`${at} must be a list`);
    return value.map((entry, index) => item(entry, `${at}[${index}]`));
  };
}

/** An object whose member names are free, like the chosen values by filter. */
export function mapOf<T>(item: Shape<T>): Shape<Record<string, T>> {
  return (value, at) =>
    Object.fromEntries(Object.entries(asObject(value, at)).map(([key, entry]) => [key, item(entry, `${at}.${key}`)]));
}

export function object<M extends Members>(members: M): Shape<Shaped<M>> {
  return (value, at) => {
    const given = asObject(value, at);
    return Object.fromEntries(
      Object.entries(members).map(([key, shape]) => [key, shape(given[key], `${at}.${key}`)]),
    ) as Shaped<M>;
  };
}

/** Absent, null and the empty text all mean that nothing was given. */
export function optional<T>(shape: Shape<T>): Shape<T | undefined> {
  return (value, at) => (value === undefined || value === null || value === '' ? undefined : shape(value, at));
}

function asObject(value: unknown, at: string): Record<string, unknown> {
  if (typeof value === 'object' && value !== null && !Array.isArray(value)) return value as Record<string, unknown>;
  throw new Malformed(`${at} must be an object`);
}
