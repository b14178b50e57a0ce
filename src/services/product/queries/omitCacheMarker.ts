import type { CookieStorage } from '@/framework/storage/CookieStorage';

export const STRATEGY_COOKIE = 'search_strategy';

/** Keeps the answers of the other search engine apart in the caches before the platform; none for the usual one. */
export function omitCacheMarker(cookies: CookieStorage): 'a' | 'g' | undefined {
  if (cookies.get(STRATEGY_COOKIE) !== 'google') return undefined;
  const isAppleBot = /applebot/i.test(navigator.userAgent);
  return isAppleBot ? 'a' : 'g';
}
