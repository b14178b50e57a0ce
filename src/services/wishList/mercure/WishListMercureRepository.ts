/*
 * Sends additions and removals to the `/v2` paths of the app, while loading and clearing stay as
 * inherited. Both writes drop what the request resolves to, so a caller learns of success or
 * failure but gets no list.
 */
import { inject } from '@/framework/ioc';
import { Analytics } from '@/services/analytics/identifiers';
import type { VisitorService } from '@/services/analytics/VisitorService';
import { WishListAppRepository } from '../microApp/WishListAppRepository';
import type { WishListItemAddress, WishListRepository } from '../records';

/** The version of the wish-list app that only accepts a change; the hub brings the changed list. */
export class WishListMercureRepository extends WishListAppRepository implements WishListRepository<void> {
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;

  async add(item: WishListItemAddress): Promise<void> {
    await this.postItem('/v2', item);
  }

  async remove(item: WishListItemAddress): Promise<void> {
    await this.deleteItem('/v2', item);
  }

  /**
   * Runs for loads and clears too, since the inherited `send` calls it before each request.
   * Without the call to `super` the tokens would be missing.
   */
  protected override handleBeforeRequest(headers: Headers): void {
    super.handleBeforeRequest(headers);
    const { uuid } = this.gVisitorService;
    if (uuid) headers.set('X-Synerise-Uuid', uuid);
  }
}
