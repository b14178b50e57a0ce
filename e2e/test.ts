import { expect, test as inBrowser } from './browserTest';
import { type Phone, type Platform, playPhone } from './phone';

export { expect };

/**
 * A customer's journey in the application as it runs on an Android phone. One that is tagged "@iphone" runs on an
 * iPhone, too. Whatever only a browser has, such as windows, is for the `test` of `browserTest.ts`.
 */
export const test = inBrowser.extend<{ phone: Phone; platform: Platform }>({
  platform: ['android', { option: true }],
  phone: [({ page, shop, platform }, use) => playPhone({ page, shop, platform }, use), { auto: true }],
});
