import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';

interface Load {
  productId: number;
  task: Promise<void>;
}

const TAG = 'AnalyticsOfferAdditonalsService';

/** The delivery dates that an item's record needs when its screen hasn't loaded them, once for each product. */
export class AnalyticsOfferAdditonalsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectLater('Product', ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: Later<ProductGQLRepository>;

  readonly offerAdditionals: Offer[] = [];
  loadingAdditionals: Load[] = [];

  getAdditionals(productId: number): Offer | undefined {
    return this.offerAdditionals.find((offer) => offer.product_id === productId);
  }

  getLoadingAdditional(productId: number): Load | undefined {
    return this.loadingAdditionals.find((load) => load.productId === productId);
  }

  /** Never fails: without an answer the next call asks again. */
  async loadOfferAdditionals({ productId }: { productId: number }): Promise<void> {
    if (this.getAdditionals(productId)) return;
    if (!this.getLoadingAdditional(productId))
      this.loadingAdditionals.push({ productId, task: this.loadOffers(productId) });
    await this.getLoadingAdditional(productId)?.task;
  }

  private async loadOffers(productId: number): Promise<void> {
    try {
      const repository = await this.gProductGQLRepository.get();
      const [offer] = await repository.getProductOffersByProduct(
        ProductIdentifierType.PRODUCT_ID,
        [productId],
        ['PRODUCT_ID', 'PICKUP_DATE', 'OZG'],
      );
      if (offer) this.offerAdditionals.push(offer);
      else
        this.gLogger.error(TAG, `Cannot load analytics additionals for product id ${productId} - response is empty.`);
    } catch (error) {
      this.gLogger.warn(TAG, 'Cannot load analytics additionals for offer.', error);
    } finally {
      this.loadingAdditionals = this.loadingAdditionals.filter((load) => load.productId !== productId);
    }
  }
}
