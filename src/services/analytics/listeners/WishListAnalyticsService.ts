import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Synerise } from '@/services/synerise/identifiers';
import type { SyneriseEventsService } from '@/services/synerise/SyneriseEventsService';
import { WishListAddEvent, WishListRemoveEvent } from '@/services/wishList/events';

/** Tells the marketing platform what joins and leaves the wish list, also what does before its chunk has come. */
export class WishListAnalyticsService {
  @injectLater('SyneriseCommon', Synerise.SyneriseEventsService)
  readonly gSyneriseEventsService!: Later<SyneriseEventsService>;

  @OnEvent(WishListAddEvent)
  async onWishListAddEvent({ offer }: WishListAddEvent): Promise<void> {
    await (await this.gSyneriseEventsService.get()).sendWishListAddEvent(offer);
  }

  @OnEvent(WishListRemoveEvent)
  async onWishListRemoveEvent({ offer }: WishListRemoveEvent): Promise<void> {
    await (await this.gSyneriseEventsService.get()).sendWishListRemoveEvent(offer);
  }
}
