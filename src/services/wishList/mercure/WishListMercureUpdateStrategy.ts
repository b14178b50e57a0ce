import { inject } from '@/framework/ioc';
import type { Offer } from '@/services/product/records';
import { WishListDesyncEvent } from '../events';
import { WishList } from '../identifiers';
import { isSameId, PLACEHOLDER_ID, type WishListRecord } from '../records';
import { WishListUpdateStrategy, type WishListWrite } from '../WishListUpdateStrategy';
import type { WishListMercureService } from './WishListMercureService';

/**
 * Shows an accepted change at once, until the hub brings the list. The hub may also be quicker than the
 * answer: then the list has the change already, and there is nothing to wait for.
 */
export class WishListMercureUpdateStrategy extends WishListUpdateStrategy<void> {
  @inject(WishList.WishListMercureService) readonly gWishListMercureService!: WishListMercureService;

  protected override readonly name = 'WishListMercureUpdateStrategy';

  get isTempWishList(): boolean {
    return isSameId(this.wishList.id, PLACEHOLDER_ID);
  }

  /** Only the add that creates a list can do without its identifier. */
  protected override async beforeWrite(write: WishListWrite): Promise<void> {
    const createsList = write === 'add' && this.service.isEmpty;
    if (this.isTempWishList && !createsList) await this.gWishListMercureService.waitForSync();
  }

  protected override applyAdded(_answer: void, { product_id: productId }: Offer): void {
    if (this.service.hasItem(productId)) return;
    const { items, itemsCount } = this.wishList;
    this.anticipate({ items: [...items, productId], itemsCount: itemsCount + 1 });
  }

  protected override applyRemoved(_answer: void, { product_id: productId }: Offer): void {
    if (!this.service.hasItem(productId)) return;
    const items = this.wishList.items.filter((item) => !isSameId(item, productId));
    this.anticipate(
      items.length > 0
        ? { items, itemsCount: this.wishList.itemsCount - 1 }
        : { id: PLACEHOLDER_ID, items, itemsCount: 0 },
    );
  }

  private anticipate(changes: Partial<WishListRecord>): void {
    this.service.setWishList({ ...this.wishList, ...changes });
    this.gEvents.publish(WishListDesyncEvent);
  }
}
