/*
 * Answers whether complaints and returns for marketplace goods are enabled, and whether the
 * seller's contact stands in for them. Four switches, all off at first, are held in serializable
 * state and changed by the setters. For both kinds, the `Enabled` getter also accepts a feature
 * listed in the app's configuration, while the `ProcessEnabled` getter reads its switch alone.
 */
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';

/** Which ways there are for sellers' goods. A process that is off leaves the customer to the seller. */
export class RefundFlagService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  @Serializable('TKZ0026A00:RefundFlagService.state') private readonly fState = {
    isComplaintsForMarketplaceProcessEnabled: false,
    isComplaintsForMarketplaceEnabled: false,
    isReturnsForMarketplaceProcessEnabled: false,
    isReturnsForMarketplaceEnabled: false,
  };

  get isComplaintsForMarketplaceProcessEnabled(): boolean {
    return this.fState.isComplaintsForMarketplaceProcessEnabled;
  }

  /**
   * Either source is enough: with the switch at false and the feature listed, the result is true.
   * Setting the switch to false therefore doesn't turn off what the configuration turns on.
   */
  get isComplaintsForMarketplaceEnabled(): boolean {
    return (
      this.fState.isComplaintsForMarketplaceEnabled || this.isDeployed('__USE_MARKETPLACE_FEATURES_IN_COMPLAINTS__')
    );
  }

  get isReturnsForMarketplaceProcessEnabled(): boolean {
    return this.fState.isReturnsForMarketplaceProcessEnabled;
  }

  get isReturnsForMarketplaceEnabled(): boolean {
    return this.fState.isReturnsForMarketplaceEnabled || this.isDeployed('__USE_MARKETPLACE_FEATURES_IN_RETURNS__');
  }

  /**
   * The exact opposite of the process switch, so the seller contact is on until that process is
   * enabled.
   */
  get isTmpMarketplaceComplaintSellerContactEnabled(): boolean {
    return !this.isComplaintsForMarketplaceProcessEnabled;
  }

  get isTmpMarketplaceReturnsSellerContactEnabled(): boolean {
    return !this.isReturnsForMarketplaceProcessEnabled;
  }

  setIsComplaintsForMarketplaceProcessEnabled(isEnabled: boolean): void {
    this.fState.isComplaintsForMarketplaceProcessEnabled = isEnabled;
  }

  setIsComplaintsForMarketplaceEnabled(isEnabled: boolean): void {
    this.fState.isComplaintsForMarketplaceEnabled = isEnabled;
  }

  setIsReturnsForMarketplaceProcessEnabled(isEnabled: boolean): void {
    this.fState.isReturnsForMarketplaceProcessEnabled = isEnabled;
  }

  setIsReturnsForMarketplaceEnabled(isEnabled: boolean): void {
    this.fState.isReturnsForMarketplaceEnabled = isEnabled;
  }

  /**
   * Reads the configuration on each call and keeps no copy; the name has to match an entry
   * exactly.
   */
  private isDeployed(feature: string): boolean {
    return this.gAppService.getConfig().features.includes(feature);
  }
}
