import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ReviewsPaging, ReviewsToAddPage } from '../records';

const REVIEWS = '/product-opinions/customers';

/** What the platform knows of a customer's reviews: which purchases have one, and which wait for one. */
export class CustomerReviewsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.OPINIONS;

  getAddedReviews(paging: ReviewsPaging): Promise<unknown> {
    return this.get(`${REVIEWS}/with-opinions`, headersOf(paging));
  }

  getReviewsToAdd(paging: ReviewsPaging): Promise<ReviewsToAddPage> {
    return this.get(`${REVIEWS}/without-opinions`, headersOf(paging));
  }

  /** With order numbers only what was bought in these. */
  getReviewsToAddV2({
    orderNumbers,
    ...paging
  }: ReviewsPaging & { orderNumbers?: string[] }): Promise<ReviewsToAddPage> {
    const query = { filter: orderNumbers && { order_numbers: orderNumbers } };
    return this.get({ url: `${REVIEWS}/without-opinions`, query }, { version: 'v2', ...headersOf(paging) });
  }
}

function headersOf({ page, limit }: ReviewsPaging) {
  return { paginationPage: page, paginationLimit: limit };
}
