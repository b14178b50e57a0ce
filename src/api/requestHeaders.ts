import type { ApiRequestContext } from './records';

/** Headers whose names the platform knows, beside those that a request's context stands for. */
export const RequestHeader = {
  APP_MARKER: 'x-tkz-mobile-app',
  COMPLAINT_TOKEN: 'x-refund-session',
  DEVICE_INFO: 'x-device-info',
  SYNERISE_UUID: 'x-synerise-uuid',
  /** Goes with whatever leaves through the web view's own HTTP stack. */
  WEB_STACK: '31337',
} as const;

/** Where the phone has the token by which the platform finds the complaint being written. */
export const COMPLAINT_TOKEN_KEY = 'refund_session_cookie';

/** How the application names itself to the platform. */
export const APP_USER_AGENT = 'zunt-qx/mobile-app';

/** The headers that the options of a request stand for. A name given twice carries both values. */
export function contextHeaders(context: ApiRequestContext): [name: string, value: string][] {
  const { paginationLimit, headers = {}, cookies } = context;
  const candidates: [string, unknown][] = [
    ['Pagination-Show', context.paginationShow],
    ['Pagination-Limit', paginationLimit === 0 ? '0' : paginationLimit],
    ['Pagination-Page', context.paginationPage],
    ['Device-UUID', context.uuid],
    ['cart-index', context.cartIndex],
    ['X-Cart-Readonly', context.cartReadOnly && 1],
    ['X-Offer-Gallery-Link', context.simpleOfferGalleryLink && 'simple'],
    ['Cache-Control', context.noCache && 'no-cache'],
    ['Pragma', context.noCache && 'no-cache'],
    ['Expires', context.noCache && '0'],
    ['X-Legacy-Offers-Mode', context.legacyOffersMode && 1],
    ['X-Internal-Usage', context.internalUsage && 1],
    ['X-stateless', context.stateless && 1],
  ];
  return [
    ...candidates.filter(([, value]) => value),
    ...Object.entries(headers),
    ...(cookies ? [['Cookie', cookieText(cookies)] as const] : []),
  ].map(([name, value]) => [name, String(value)]);
}

function cookieText(cookies: Record<string, string>): string {
  return Object.entries(cookies)
    .map(([name, value]) => `${name}=${value}`)
    .join(';');
}
