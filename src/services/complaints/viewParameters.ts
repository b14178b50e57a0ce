/*
 * Merges the parameters that four complaint views take into the navigation's own interface, for
 * type checking only.
 */
import type { LandingPageTabsType, ListPageTabsType } from './constants';

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_COMPLAINTS: { openTab?: LandingPageTabsType };
    ACCOUNT_COMPLAINTS_PREVIEW: { openTab?: ListPageTabsType };
    COMPLAINT_DETAILS: { hash: string };
    COMPLAINT_THANK_YOU_PAGE: { hash?: string };
  }
}
