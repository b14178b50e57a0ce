import { Reactive } from '@/framework/state/stateProperties';
import { ETab } from './records';

type Tab = (typeof ETab)[keyof typeof ETab];

/** Whose rules the customer reads: the retailer's or those of other sellers. */
export class MarketplaceRadioTabButtonService {
  @Reactive() private readonly fState = { activeTabName: ETab.DEFAULT as Tab };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isMarketplace(): boolean {
    return this.fState.activeTabName === ETab.MARKETPLACE;
  }

  setActiveTab(tab: Tab): void {
    this.fState.activeTabName = tab;
  }
}
