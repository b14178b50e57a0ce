import type { BrowserContext } from '@playwright/test';

/** The files of a build never change. */
export const KEPT = { 'Cache-Control': 'max-age=3600' };

/** What Playwright has of a window, behind its interface. */
interface Inside {
  /** The addresses whose storage it will empty. */
  _origins: Set<string>;
  clearCache(): Promise<void>;
}

/**
 * Between two journeys Playwright would empty the browser's cache too, and forget what it has compiled. Both hold nothing
 * but the application's files and the sandbox's pictures, and to have them anew is more than half of what a start costs.
 */
export async function keepFiles(context: BrowserContext, use: (context: BrowserContext) => Promise<void>) {
  const { _connection: connection } = context as unknown as { _connection: { toImpl?(object: object): Inside } };
  const inside = connection.toImpl?.(context);
  if (inside) inside.clearCache = () => Promise.resolve();
  await use(context);
  if (inside) await emptyStorage(context, inside);
}

/** As Playwright does it, but without looking into requests, which would switch the cache off. */
async function emptyStorage(context: BrowserContext, inside: Inside): Promise<void> {
  const [page] = context.pages();
  const [origin, ...others] = inside._origins;
  if (!page || !origin?.startsWith('http') || others.length > 0) return;
  try {
    await page.unrouteAll({ behavior: 'ignoreErrors' });
    await page.goto(`${origin}/korvo-assets/images/icon.svg`);
    await page.evaluate(async () => {
      localStorage.clear();
      sessionStorage.clear();
      for (const name of await caches.keys()) await caches.delete(name);
      for (const { name } of await indexedDB.databases()) {
        const request = indexedDB.deleteDatabase(name!);
        await new Promise((resolve) => (request.onsuccess = request.onerror = request.onblocked = resolve));
      }
    });
    inside._origins.clear();
  } catch {
    // A page that has crashed or hangs is left to Playwright.
  }
}
