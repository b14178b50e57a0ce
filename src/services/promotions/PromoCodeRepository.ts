/*
 * Sends changes of the cart's promo codes and translates the platform's answers into the names
 * that the services use.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { PromoCodeChangeResult } from './contract/records';

interface CodeAnswer {
  code: string;
  is_valid: boolean;
  has_fulfilled_conditions: boolean;
  conflicted_with?: { code: string; promotion_id: number }[];
}

export class PromoCodeRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PROMO_CODES;

  /** One change of the cart's codes, with a result for each added one. */
  async changePromoCodes(add: string[], remove: string[]): Promise<PromoCodeChangeResult[]> {
    // Additions and removals travel in one request, so a code can be added while those it
    // conflicts with are taken out.
    const answers = await this.post<CodeAnswer[] | null>('/carts/promo-codes', { add, remove });
    // A null answer becomes an empty list, and missing conflicts do too, so callers can read
    // lengths without checking.
    return (answers ?? []).map((answer) => ({
      code: answer.code,
      isValid: answer.is_valid,
      hasFulfilledConditions: answer.has_fulfilled_conditions,
      conflictedWith: (answer.conflicted_with ?? []).map(({ code, promotion_id: promotionId }) => ({
        code,
        promotionId,
      })),
    }));
  }
}
