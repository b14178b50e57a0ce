import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { HybridIntegrationService } from './HybridIntegrationService';
import { Api, Ondrel } from './identifiers';
import type { OndrelApiService } from './OndrelApiService';

/** Opens the session at the start, so that the first request finds one. Without a network that request asks again. */
export class FrontAuthenticator {
  @inject(Api.HybridIntegrationService) readonly gHybridIntegrationService!: HybridIntegrationService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;

  @OnEvent(FrontStartupEvent)
  async openSession(): Promise<void> {
    try {
      if (this.gHybridIntegrationService.isHybrid()) await this.gOndrelApiService.hybridPretouchSession();
      else await this.gOndrelApiService.initialAuthentication();
    } catch (error) {
      this.gLogger.warn('OndrelApiService', 'No session at start.', error);
    }
  }
}
