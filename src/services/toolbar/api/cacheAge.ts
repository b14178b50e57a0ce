/** Whether the cache in front of the platform has given the answer; one that says no age has not. */
export function isFromCache(headers: Headers): boolean {
  return parseInt(headers.get('x-age') || headers.get('age') || '0', 10) > 0;
}
