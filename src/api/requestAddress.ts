import type { ApiPath } from './records';

/** The absolute address of a resource. */
export function requestAddress(baseUrl: string, path: ApiPath): string {
  if (typeof path === 'string') return baseUrl + withLeadingSlash(path);
  const query = Object.entries(path.query ?? {})
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${queryValue(value)}`);
  const address = baseUrl + withLeadingSlash(path.url);
  return query.length ? `${address}?${query.join('&')}` : address;
}

/** The resource alone, written one way: "/customers/login" for "customers/login?source=cart". */
export function resourceOf(path: ApiPath): string {
  const url = typeof path === 'string' ? path : path.url;
  return withLeadingSlash(url.split('?', 1)[0]);
}

export function withLeadingSlash(path: string): string {
  return path.startsWith('/') ? path : `/${path}`;
}

/**
 * Filters go out as they are written, which the caches in front of the platform rely on. Only what
 * would end the value is escaped.
 */
function queryValue(value: unknown): string {
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  return text.replace(/[&#]/g, encodeURIComponent);
}
