import { OnEvent } from '@/framework/events/OnEvent';
import { injectOptional } from '@/framework/ioc';
import { Synerise } from '@/services/synerise/identifiers';
import type { SyneriseEventsService } from '@/services/synerise/SyneriseEventsService';
import { WishListAddEvent, WishListRemoveEvent } from '@/services/wishList/events';

/** Tells the marketing platform, where there is one, what joins and leaves the wish list. */
export class WishListAnalyticsService {
  @injectOptional(Synerise.SyneriseEventsService) readonly gSyneriseEventsService!: SyneriseEventsService | null;

  @OnEvent(WishListAddEvent)
  async onWishListAddEvent({ offer }: WishListAddEvent): Promise<void> {
    await this.gSyneriseEventsService?.sendWishListAddEvent(offer);
  }

  @OnEvent(WishListRemoveEvent)
  async onWishListRemoveEvent({ offer }: WishListRemoveEvent): Promise<void> {
    await this.gSyneriseEventsService?.sendWishListRemoveEvent(offer);
  }
}
