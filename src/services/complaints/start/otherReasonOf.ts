import { ApiError, isRefusal } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { ComplaintErrorCode } from '../constants';

const WRONG_CAPTCHA: string[] = [ComplaintErrorCode.BAD_CAPTCHA, String(HttpStatusCode.PRECONDITION_FAILED)];

/**
 * Why a purchase or complaint wasn't found though what was typed may be right: the captcha was wrong, or nobody could
 * look for it. Null when the platform has looked and there is none.
 */
export function otherReasonOf(error: unknown, texts: TranslationService): string | null {
  if (!(error instanceof ApiError)) return null;
  if (WRONG_CAPTCHA.includes(error.code)) return (error.data as { message?: string } | undefined)?.message ?? null;
  return isRefusal(error) ? null : texts.translate('Complaints.alert.canNotCheck');
}
