import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { InstalmentCalculatorType } from '@/services/product/offer/offerValues';
import type { BankOffer } from '@/services/product/records';
import type { BankOffers } from './records';

const BANK_OFFERS = '/payments/bankoffers';

/** What the partner banks offer. Every failure has the code "EMPTY". */
export class InstalmentRepository extends Repository {
  protected override readonly errorType = ApiErrorType.INSTALMENTS;

  /** For an offer's identifier or an order's hash. That no bank offers anything is a failure too. */
  async loadInstalmentForSource(
    id: number | string,
    source: InstalmentCalculatorType = InstalmentCalculatorType.CALCULATOR,
  ): Promise<BankOffers> {
    const path = `${BANK_OFFERS}/product-offers/${pathSegment(id)}/${source}`;
    const offers = await this.load<BankOffers | null>(path, 'source');
    if (!offers?.elements?.length) throw this.noOffers('source');
    return offers;
  }

  loadBestBankOfferForProduct(productId: number): Promise<BankOffer> {
    return this.load(`${BANK_OFFERS}/product-offers-best/${productId}`, 'offer');
  }

  loadInstalmentForCart(): Promise<BankOffers> {
    return this.load(`${BANK_OFFERS}/product-offers/cart`, 'cart');
  }

  private load<T>(path: string, subject: string): Promise<T> {
    return this.get<T>(path).catch((cause: unknown) => {
      throw this.noOffers(subject, cause);
    });
  }

  private noOffers(subject: string, cause?: unknown): ApiError {
    return new ApiError({
      type: this.errorType,
      code: 'EMPTY',
      message: `Cannot get instalments for ${subject}`,
      cause,
    });
  }
}
