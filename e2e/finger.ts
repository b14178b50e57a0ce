import type { Locator, Page } from '@playwright/test';

// What a customer does with their fingers. A journey taps with Playwright's own `tap`.

/** Taps the field in its middle, takes away what stands there, and types. */
export async function write(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await field.tap();
  const former = await field.inputValue();
  await keyboard.press('End');
  for (const _ of former) await keyboard.press('Backspace');
  await keyboard.type(text);
}

/** Android's button, which closes what is in front. An iPhone has none, and takes it for a swipe. */
export function pressBack(page: Page): Promise<void> {
  return page.evaluate(() => window._korvo_backButton!());
}
