import type { BrowserContext } from '@playwright/test';

/** The files of a build never change. */
export const KEPT = { 'Cache-Control': 'max-age=3600' };

/**
 * Between two journeys Playwright would empty the browser's cache too. It holds nothing but the application's files and
 * the sandbox's pictures, and to fetch and compile them anew is most of what a start costs.
 */
export function keepFiles(context: BrowserContext): void {
  const { _connection: connection } = context as unknown as { _connection: { toImpl?(object: object): object } };
  Object.assign(connection.toImpl?.(context) ?? {}, { clearCache: () => Promise.resolve() });
}
