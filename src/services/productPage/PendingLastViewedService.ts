import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';

/** Tells the platform what was looked at; nothing shows that list yet. */
export class PendingLastViewedService {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;

  /** Never fails. */
  async addLastViewedRequest(productId: number, cookieName = '_snrs_uuid'): Promise<void> {
    const uuid = this.gCookieStorage.get(cookieName);
    // The marketing scripts set it, once the customer has agreed.
    if (!uuid) return;
    try {
      await this.gOndrelApiService.post(`/product-offers/last-viewed/${productId}`, {}, { uuid });
    } catch (error) {
      this.gLogger.warn('LastViewedService:addLastViewedRequest', 'Cannot add last viewed product', error);
    }
  }
}
