import { Reactive } from '@/framework/state/stateProperties';
import type { Offer } from '@/services/product/records';

/** Remembers which products were chosen for as long as the application runs, until they can be compared. */
export class PendingCompareProductsService {
  readonly state = { errorMessage: '' };

  @Reactive() private readonly fProducts = new Set<number>();

  isProductOnUserComparelist(offer: Offer): boolean {
    return this.fProducts.has(offer.product_id);
  }

  async toggleProduct({ product_id: id }: Offer): Promise<void> {
    if (!this.fProducts.delete(id)) this.fProducts.add(id);
  }
}
