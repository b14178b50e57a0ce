/*
 * Holds the currency and language of the shop whose id stands in the app's config. Both have
 * usable values from the start, and `load` replaces them together when `FrontReadyEvent` comes.
 */
import type { AppService } from '@/framework/app/AppService';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Common } from '../identifiers';
import type { WebsiteRepository } from './WebsiteRepository';

/** The shop that this application belongs to. */
export class WebsiteService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.WebsiteRepository) readonly gWebsiteRepository!: WebsiteRepository;

  /** Of its prices, "PLN". */
  @Reactive() currency = 'PLN';
  /** Of its dates, "pl". */
  @Reactive() langCode = 'pl';

  @OnEvent(FrontReadyEvent)
  async load(): Promise<void> {
    try {
      const website = await this.gWebsiteRepository.getWebsiteById(this.gAppService.getConfig().websiteId);
      // A shop that the list doesn't have changes nothing: the values already held stay in use.
      if (!website) return;
      this.currency = website.currency;
      this.langCode = website.lang_code;
    } catch (error) {
      // The failure ends here, so `load` resolves and prices go on with the currency held before.
      this.gLogger.warn('WebsiteService', 'Cannot load the website.', error);
    }
  }
}
