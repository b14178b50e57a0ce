/*
 * Fetches the shop-wide discount codes and those assigned to the customer. Failures of both
 * requests pass through `unknown`, and an answer of null becomes an empty list, so callers handle
 * one error code and no null.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { inject } from '@/framework/ioc';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import type { AssignedCoupon, CustomerPromoCode, PromoCodesQuery } from './records';

/** The code of every failure here. */
const UNKNOWN_ERROR = 'UNKNOWN_ERROR';

/** The discount codes that the account shows. */
export class CustomerPromotionsRepository extends Repository {
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  protected override readonly errorType = ApiErrorType.PROMO_CODES;

  async getPromoCodes(query: PromoCodesQuery = {}): Promise<readonly CustomerPromoCode[]> {
    const url = '/promotions/actions/customers/promotion-codes';
    // Frozen in depth, so a caller that tries to change a received code gets a TypeError.
    return deepFreeze((await this.get<CustomerPromoCode[] | null>({ url, query: { ...query } }).catch(unknown)) ?? []);
  }

  /** None for a guest. */
  async loadAssignedCoupons(): Promise<readonly AssignedCoupon[]> {
    const id = this.gCustomerService.state.profile?.id;
    if (!id) return [];
    return (await this.get<AssignedCoupon[] | null>(`/coupon-assignments/${pathSegment(id)}`).catch(unknown)) ?? [];
  }
}

/**
 * Swaps the failure's code and keeps its type, message and cause. As it returns `never`,
 * `catch(unknown)` adds nothing to the answer's type.
 */
function unknown(cause: ApiError): never {
  throw new ApiError({ type: cause.type, code: UNKNOWN_ERROR, message: cause.message, cause });
}
