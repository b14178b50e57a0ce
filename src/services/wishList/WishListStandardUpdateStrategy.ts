import type { WishListRecord } from './records';
import { WishListUpdateStrategy } from './WishListUpdateStrategy';

/** For servers that answer a change with the list as it then is. */
export class WishListStandardUpdateStrategy extends WishListUpdateStrategy<WishListRecord> {
  protected override readonly name = 'WishListStandardUpdateStrategy';

  protected override applyAdded(answer: WishListRecord): void {
    this.service.setWishList(answer);
  }

  protected override applyRemoved(answer: WishListRecord): void {
    this.service.setWishList(answer);
  }
}
