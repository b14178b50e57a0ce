/** What an address that a payment has reached says about it. */
export enum PaymentAddress {
  SUCCESS = 'success',
  ERROR = 'error',
  /** Back in the shop, without a result. */
  SHOP = 'shop',
  DOCUMENT = 'document',
  /** A page of a bank or operator, or one of the shop that is made for the application. */
  UNDER_WAY = 'under-way',
}

const SUCCESS_PATHS = [
  '/payment/success/hash',
  '/koszyk/potwierdzenie',
  '/payment/PayPo_3.09/info',
  '/payment/przelewy24/info',
];
const ERROR_PATH = '/payment/error/hash';

/** Only the shop itself can tell a result, and only by its path: anybody can write anything into a query. */
export function judgePaymentAddress(address: string, baseUrl: string): PaymentAddress {
  let url: URL;
  try {
    url = new URL(address);
  } catch {
    return PaymentAddress.UNDER_WAY;
  }
  const { origin, pathname } = url;
  if (/^https?:$/.test(url.protocol) && pathname.toLowerCase().endsWith('.pdf')) return PaymentAddress.DOCUMENT;
  if (origin !== new URL(baseUrl).origin) return PaymentAddress.UNDER_WAY;
  if (pathname.includes(ERROR_PATH)) return PaymentAddress.ERROR;
  if (SUCCESS_PATHS.some((path) => pathname.includes(path))) return PaymentAddress.SUCCESS;
  return pathname.includes('_mobile') ? PaymentAddress.UNDER_WAY : PaymentAddress.SHOP;
}
