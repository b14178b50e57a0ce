/*
 * Keeps one offer for each product in memory, with the fields that analytics adds to an item.
 * Callers first await the loading and then read the result synchronously; a product that isn't
 * there yet goes through a batch, which hands its collected ids to one repository request.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Batch } from '@/framework/utils/requests/Batch';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';

const TAG = 'AnalyticsOfferAdditonalsService';

/** The delivery dates that an item's record needs when its screen hasn't loaded them, once for each product. */
export class AnalyticsOfferAdditonalsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectLater('Product', ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: Later<ProductGQLRepository>;

  /**
   * Holds at most one offer for a product, and nothing in this class removes any.
   */
  readonly offerAdditionals: Offer[] = [];

  private readonly fBatch = new Batch((ids: number[]) => this.loadOffers(ids));

  getAdditionals(productId: number): Offer | undefined {
    return this.offerAdditionals.find((offer) => offer.product_id === productId);
  }

  /** Products seen together are one request. Never fails: without an answer the next call asks again. */
  async loadOfferAdditionals({ productId }: { productId: number }): Promise<void> {
    if (this.getAdditionals(productId)) return;
    try {
      // Two callers may wait for the same product at once, so the list is checked again after the
      // await; otherwise both would add the offer.
      const offer = await this.fBatch.get(productId);
      if (!offer)
        this.gLogger.error(TAG, `Cannot load analytics additionals for product id ${productId} - response is empty.`);
      else if (!this.getAdditionals(productId)) this.offerAdditionals.push(offer);
    } catch (error) {
      // Nothing is stored on failure, and the caller continues without the additional fields.
      this.gLogger.warn(TAG, 'Cannot load analytics additionals for offer.', error);
    }
  }

  private async loadOffers(ids: number[]): Promise<Map<number, Offer>> {
    const repository = await this.gProductGQLRepository.get();
    const offers = await repository.getProductOffersByProduct(ProductIdentifierType.PRODUCT_ID, ids, [
      'PRODUCT_ID',
      'PICKUP_DATE',
      'OZG',
    ]);
    // A product without an offer is absent from the map, which leads to the logged error above. If
    // two offers share a product, the last one stays.
    return new Map(offers.map((offer) => [offer.product_id, offer]));
  }
}
