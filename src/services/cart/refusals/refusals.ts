import { ApiError, ApiErrorType, isRefusal, NO_ANSWER, NOT_SENT } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { CartShareMessageKey, CartShareResult } from '@/services/payment/contract/checkoutEnums';
import { CartErrorCode } from '../contract/constants';
import type { ShareResult, StepErrorData } from '../contract/records';

interface RefusalBody {
  message?: string;
  error_code?: string;
  error_data?: unknown;
}

export const GIFT_CARD_LIMIT = 'tkz.cart.info.gift_card_max_amount_exceeded';
const NO_SERVICE_FOR_POSTCODE = 'Service unavailable for defined postcode';
export const ADDING_FAILED = 'Cart.precart.error.unknownError';

const CODES_OF_SELLERS: Record<string, CartErrorCode | undefined> = {
  'tkz.cart.info.disallow_other_avail_in_cart': CartErrorCode.DISALLOW_OTHER_AVAIL_IN_CART,
  'tkz.cart.info.disallow_offers_from_different_pos': CartErrorCode.DISALLOW_OTHER_AVAIL_IN_CART,
  'tkz.cart.info.disallow_electronic_product_availability_with_other_offers':
    CartErrorCode.DISALLOW_OTHER_AVAIL_IN_CART,
  'tkz.cart.info.disallow_pre_order_availability_with_other_offers': CartErrorCode.DISALLOW_OTHER_AVAIL_IN_CART,
  'tkz.cart.info.disallow_identical_item_different_price': CartErrorCode.ERROR_WITH_MESSAGE,
  'tkz.cart.info.disallow_e_kod_with_other_product': CartErrorCode.DISALLOW_PRODUCT_WITH_E_CODE,
  'tkz.cart.info.disallow_product_with_e_code': CartErrorCode.DISALLOW_PRODUCT_WITH_E_CODE,
  [GIFT_CARD_LIMIT]: CartErrorCode.MAX_GIFTCARD_VALUE,
  'tkz.cart.info.account_plus_subscription_already_in_cart': CartErrorCode.ACCOUNT_PLUS,
  'tkz.cart.info.non_account_plus_subscription_already_in_cart': CartErrorCode.ACCOUNT_PLUS,
  'tkz.cart.info.same_account_plus_subscription_already_in_cart': CartErrorCode.IGNORE_CART_ERROR,
  'tkz.ozg.no_stock_cart_alert': CartErrorCode.NO_STOCK,
};

const CODES_OF_RETAILER: typeof CODES_OF_SELLERS = {
  ...CODES_OF_SELLERS,
  'tkz.cart.info.disallow_offers_with_ozg_transport_conflict':
    CartErrorCode.DISALLOW_OFFERS_WITH_OZG_TRANSPORT_CONFLICT,
};

/** Such as "tkz.cart.info.item_not_found" or "service_is_required". */
const TECHNICAL = /^[a-z\d]+[._][\w.]+$/i;

/** What the platform said when it refused; empty when it said nothing. */
export function bodyOf(error: unknown): RefusalBody {
  return error instanceof ApiError && typeof error.data === 'object' ? (error.data ?? {}) : {};
}

/** The reason that a customer may read, a text or a key; empty when there are only technical words. */
export function reasonOf(error: unknown): string {
  if (!(error instanceof ApiError) || [NO_ANSWER, NOT_SENT].includes(error.code)) return '';
  // What the cart's services have given a name has words of theirs, also after a lost answer.
  if (Number.isNaN(Number(error.code))) return error.message;
  return isRefusal(error) ? (bodyOf(error).message ?? '') : '';
}

/** The platform's message, a text or a key, in words; empty for a key that has no text. */
export function wordsOf(message: string, texts: TranslationService): string {
  const words = texts.translate(message);
  return TECHNICAL.test(words) ? '' : words;
}

/** Why the cart refused, in words without markup; empty when the platform gave no reason for customers. */
export function plainReasonOf(error: unknown, texts: TranslationService): string {
  const plain = reasonOf(error)
    .replace(/Cart Limitation: |Broken flow: /, '')
    .replace(/<[^>]*>/g, '');
  return wordsOf(plain, texts);
}

/** Nothing of what was shared got into the cart. The platform says so by a code or by the key of a message. */
export function isShareRefused({ status }: ShareResult): boolean {
  return [CartShareResult.SHARE_FAIL, CartShareMessageKey.SHARE_FAIL].some((refusal) => refusal === status);
}

/** The platform says so with different statuses. */
export function isPostcodeWithoutService(error: unknown): boolean {
  return error instanceof ApiError && error.message.includes(NO_SERVICE_FOR_POSTCODE);
}

/** The session was lost on the way: the cart has refused nothing, and the customer is being asked to log in. */
export function isSessionLost(error: unknown): error is ApiError {
  return error instanceof ApiError && error.type === ApiErrorType.REFRESH_TOKEN && error.code.startsWith('4');
}

/** The offer itself can't be had as it was shown; a limit of the cart has a code of its own. */
export function isOfferRefused(error: unknown): boolean {
  const codes: string[] = [CartErrorCode.ERROR_WITH_MESSAGE, CartErrorCode.NO_STOCK];
  return isRefusal(error) && codes.includes(error.code);
}

/** The checkout's step, which is read again after such a refusal, leads to what it is about and says why. */
export function isToldByStep({ cause }: { cause?: unknown }): boolean {
  const { to_step, need_recalculate } = bodyOf(cause) as StepErrorData;
  return Boolean(to_step ?? need_recalculate);
}

export function hasStatus(error: unknown, status: number): boolean {
  return error instanceof ApiError && error.code === String(status) && !isSessionLost(error);
}

/** A lost session stays one, whatever was asked of the cart. */
export function cartError(code: string, message = '', cause?: unknown): ApiError {
  if (isSessionLost(cause)) return cause;
  return new ApiError({ type: cause instanceof ApiError ? cause.type : ApiErrorType.CART, code, message, cause });
}

/** The error for an offer that didn't get into the cart, with a message that can be shown. */
export function refusedAdding(
  error: unknown,
  { gTranslations, gLogger }: { gTranslations: TranslationService; gLogger: FrontLogger },
): ApiError {
  if (!hasStatus(error, HttpStatusCode.BAD_REQUEST)) return cartError(CartErrorCode.UNKNOWN_ERROR, '', error);
  const { message = '', error_code: reason } = bodyOf(error);
  const isSellers = (error as ApiError).type === ApiErrorType.MARKETPLACE_CART;
  const code = (isSellers ? CODES_OF_SELLERS : CODES_OF_RETAILER)[message];
  const isUnknownOffer = !code && reason === 'offer_not_found';
  if (isUnknownOffer) gLogger.warn('CartRepository:addItem', message);
  const text = (!isUnknownOffer && wordsOf(message, gTranslations)) || gTranslations.translate(ADDING_FAILED);
  return cartError(code ?? CartErrorCode.ERROR_WITH_MESSAGE, text, error);
}
