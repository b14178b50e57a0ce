import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { ApiVersion, CartErrorCode, type CartMergeStrategy, MULTI_SELLER_HEADERS } from '../contract/constants';
import { bodyOf, cartError, isPostcodeWithoutService } from '../refusals/refusals';

const V2 = { version: ApiVersion.V2 };

/** The cart that the platform remembers from a customer's earlier visit. */
export class CartMergeRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CART;

  checkCart(): Promise<boolean | { exists?: boolean } | null> {
    return this.get('/remembered-carts/exists', V2);
  }

  /** Coming twice it adds nothing more, and a lost one would cost the customer what they had in the cart. */
  async mergeCart(strategy: CartMergeStrategy): Promise<unknown> {
    const options = { ...V2, headers: MULTI_SELLER_HEADERS };
    try {
      return await repeatIfLost(() => this.post('/remembered-carts/merge-carts', { strategy }, options));
    } catch (error) {
      throw isPostcodeWithoutService(error)
        ? cartError(CartErrorCode.UNKNOWN_ERROR, '', error)
        : cartError(CartErrorCode.ERROR_WITH_MESSAGE, bodyOf(error).message, error);
    }
  }

  deleteCarts(): Promise<void> {
    return this.delete('/remembered-carts', undefined, V2);
  }
}
