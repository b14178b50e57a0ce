import type { Page } from '@playwright/test';
import { exactButton } from '../locators';
import { seeHeading } from './customerSteps';

/** By the shortcut of the home page. */
export async function openContact(page: Page): Promise<void> {
  await exactButton(page, 'Kontakt').first().tap();
  await seeHeading(page, 'Kontakt');
}
