// What the application relies on of the consent vendor's banner.

import type { CookieStorage } from '@/framework/storage/CookieStorage';

declare global {
  interface Window {
    /** The accepted groups, with commas between and around them. */
    OnetrustActiveGroups?: unknown;
    OneTrust?: { OnConsentChanged(callback: () => void): void };
    /** The banner calls it when it has loaded. */
    OptanonWrapper?: () => void;
  }
}

export const ConsentGroup = { BASIC: 'QX001', FUNCTIONAL: 'QX002', ANALYTICS: 'QX003', ADVERTISING: 'QX004' } as const;

export const Banner = {
  CONTAINER: '#onetrust-consent-sdk',
  BOTTOM: '#onetrust-banner-sdk',
  POLICY_TEXT: '#onetrust-policy-text',
  PREFERENCES: '#onetrust-pc-sdk',
  PREFERENCES_TEXT: '#ot-pc-desc',
  SETTINGS_BUTTON: '#ot-sdk-btn',
  VENDORS_BUTTON: '#onetrust-pc-sdk #pc-policy-text .ot-link-btn.onetrust-vendors-list-handler',
} as const;

/** Sent on the window by `OptanonWrapper`. */
export const BANNER_READY = 'tkz.one-trust-ready';

export function splitGroups(text: unknown): string[] {
  return typeof text === 'string' ? text.split(',').filter(Boolean) : [];
}

export const CONSENTS_COOKIE = 'OneTrustUserConsents';

/** What the customer agrees to, also before the banner has come. */
export function getActiveGroups(cookies: CookieStorage): string[] {
  const decided = cookies.get(CONSENTS_COOKIE);
  return decided ? splitGroups(decided) : getBannerGroups();
}

/** What the banner says now; none while it isn't there. */
export function getBannerGroups(): string[] {
  return splitGroups(window.OnetrustActiveGroups);
}
