import type { Page } from '@playwright/test';
import { seeHeading, tapButton } from './customerSteps';

/** By the shortcut of the home page. */
export async function openContact(page: Page): Promise<void> {
  await tapButton(page, 'Kontakt');
  await seeHeading(page, 'Kontakt');
}
