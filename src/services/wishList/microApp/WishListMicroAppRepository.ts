import { createPlaceholder, type WishListItemAddress, type WishListRecord, type WishListRepository } from '../records';
import { WishListAppRepository } from './WishListAppRepository';

/** The version of the wish-list app that answers each change with the list. */
export class WishListMicroAppRepository extends WishListAppRepository implements WishListRepository<WishListRecord> {
  add(item: WishListItemAddress): Promise<WishListRecord> {
    return this.postItem('', item);
  }

  /** A list goes with its last product. */
  async remove(item: WishListItemAddress): Promise<WishListRecord> {
    const answer = await this.deleteItem<WishListRecord | [] | null>('', item);
    return answer && 'id' in answer ? answer : createPlaceholder();
  }
}
