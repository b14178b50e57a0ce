export type GQLValue = string | number | boolean | null | readonly GQLValue[] | GQLArguments;

/** An argument without a value is not sent. */
export interface GQLArguments {
  readonly [name: string]: GQLValue | undefined;
}

/** The arguments as a query writes them, without white space. */
export function formatValueList(values: GQLArguments): string {
  return Object.entries(values)
    .filter((entry): entry is [string, GQLValue] => entry[1] !== undefined)
    .map(([name, value]) => `${name}:${formatGQLValue(value)}`)
    .join(',');
}

/** Texts are escaped, so that none can end early and add something to the query. */
export function formatGQLValue(value: GQLValue): string {
  if (Array.isArray(value)) return formatGQLArray(value);
  if (typeof value === 'object' && value !== null) return formatGQLObject(value as GQLArguments);
  return JSON.stringify(value);
}

export function formatGQLArray(items: readonly GQLValue[]): string {
  return `[${items.map(formatGQLValue).join(',')}]`;
}

export function formatGQLObject(values: GQLArguments): string {
  return `{${formatValueList(values)}}`;
}

/** Removes the members without a value, at every depth, from the record itself. */
export function stripUndefined<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value;
  for (const [name, member] of Object.entries(value)) {
    if (member === undefined && !Array.isArray(value)) delete (value as Record<string, unknown>)[name];
    else stripUndefined(member);
  }
  return value;
}

export function injectHashIntoUri(uri: string, hash: string): string {
  return [uri.replace(/\/+$/, ''), hash].filter(Boolean).join('/');
}
