import { expect, type Page } from '@playwright/test';
import { keepFiles } from './keepFiles';
import { test as base } from './served';

export { expect };

/** For the kit's components in a real browser, one demo at a time. The gallery is built once for all workers. */
export const test = base.extend<{ errorWatch: void; open: (page: Page, demo: string) => Promise<void> }>({
  context: ({ context }, use) => keepFiles(context, use),

  open: ({ serve }, use) =>
    use(async (page, demo) => {
      await page.goto(`${await serve('gallery')}?demo=${demo}`);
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
