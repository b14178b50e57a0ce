import { injectOptional } from '@/framework/ioc';
import { Synerise } from '@/services/synerise/identifiers';
import type { SyneriseUserService } from '@/services/synerise/SyneriseUserService';
import { WishListAppRepository } from '../microApp/WishListAppRepository';
import type { WishListItemAddress, WishListRepository } from '../records';

/** The version of the wish-list app that only accepts a change; the hub brings the changed list. */
export class WishListMercureRepository extends WishListAppRepository implements WishListRepository<void> {
  @injectOptional(Synerise.SyneriseUserService) readonly gSyneriseUserService!: SyneriseUserService | null;

  async add(item: WishListItemAddress): Promise<void> {
    await this.postItem('/v2', item);
  }

  async remove(item: WishListItemAddress): Promise<void> {
    await this.deleteItem('/v2', item);
  }

  protected override handleBeforeRequest(headers: Headers): void {
    super.handleBeforeRequest(headers);
    const visitor = this.gSyneriseUserService?.syneriseUUID;
    if (visitor) headers.set('X-Synerise-Uuid', visitor);
  }
}
