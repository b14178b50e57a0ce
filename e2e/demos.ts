import { join } from 'node:path';
import { test as base, expect, type Page } from '@playwright/test';
import { serveGallery } from '../scripts/galleryServer.mjs';
import { keepFiles, KEPT } from './keepFiles';

export { expect };

/** For the kit's components in a real browser, one demo at a time. The gallery is built once for all workers. */
export const test = base.extend<
  { errorWatch: void; open: (page: Page, demo: string) => Promise<void> },
  { gallery: string }
>({
  gallery: [
    async ({}, use) => {
      const server = await serveGallery({ shared: join(process.env.JOURNEYS_FOLDER!, 'gallery'), headers: KEPT });
      await use(server.url);
      await server.close();
    },
    { scope: 'worker' },
  ],

  context: ({ context }, use) => keepFiles(context, use),

  open: ({ gallery }, use) =>
    use(async (page, demo) => {
      await page.goto(`${gallery}?demo=${demo}`);
      await page.locator('.demo > *').first().waitFor({ state: 'attached' });
    }),

  errorWatch: [
    async ({ page }, use) => {
      const errors: Error[] = [];
      page.on('pageerror', (error) => errors.push(error));
      await use();
      expect(errors).toEqual([]);
    },
    { auto: true },
  ],
});
