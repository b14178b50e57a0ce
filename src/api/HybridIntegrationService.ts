import type { AppService } from '@/framework/app/AppService';
import { AuthMode } from '@/framework/config/FrameworkEnums';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';

/**
 * Whether the application stands inside the pages of the older shop, whose session it then uses in place
 * of tokens. On a phone nobody configures it, and it doesn't.
 */
export class HybridIntegrationService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  @Serializable('Hybrid:HybridIntegrationService.state') private fState = { isHybrid: false, isStandalone: false };

  configure({ forceHybrid = false, forceStandalone = false } = {}): void {
    const isHybrid = forceHybrid || this.gAppService.getConfig().api.authMode === AuthMode.HYBRID;
    this.fState = { isHybrid, isStandalone: forceStandalone };
  }

  isHybrid(): boolean {
    return this.fState.isHybrid;
  }

  isStandalone(): boolean {
    return this.fState.isStandalone;
  }

  /** What is drawn on the device is hybrid exactly when the application is. */
  isClientHybrid(): boolean {
    return this.isHybrid();
  }
}
