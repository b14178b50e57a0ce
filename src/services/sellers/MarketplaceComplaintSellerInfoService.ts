/*
 * Keeps the state of a modal about one seller: whether it is visible, and how the load of its
 * seller stands. show opens it and starts the load, which goes through the shared seller service
 * and then copies the seller from there into the state.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Sellers } from './identifiers';
import type { MarketplaceSellerService } from './MarketplaceSellerService';
import type { MarketplaceSeller, MarketplaceSellerBlock } from './records';

/** The modal that tells how a seller handles complaints. */
export class MarketplaceComplaintSellerInfoService {
  @inject(Sellers.MarketplaceSellerService) readonly gMarketplaceSellerService!: MarketplaceSellerService;

  @Reactive() private readonly fState = {
    isVisible: false,
    isLoading: false,
    isError: false,
    seller: null as MarketplaceSeller | null,
    sellerId: 0,
  };
  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  show(sellerId: number, blocks: MarketplaceSellerBlock[]): Promise<void> {
    // Visible before the load starts, so the modal can show the loading state.
    this.fState.isVisible = true;
    return this.fetchSellerData(sellerId, blocks);
  }

  hide(): void {
    // A running load goes on and still stores its seller.
    this.fState.isVisible = false;
  }

  async fetchSellerData(sellerId: number, blocks: MarketplaceSellerBlock[]): Promise<void> {
    const isLatest = this.fLoads.begin();
    // Clears the previous seller, so the modal doesn't show one seller's data under another's id.
    Object.assign(this.fState, { sellerId, seller: null, isLoading: true, isError: false });
    const isLoaded = await this.gMarketplaceSellerService.loadSeller(sellerId, blocks);
    const seller = isLoaded ? this.gMarketplaceSellerService.getSeller(sellerId) : null;
    // When a second seller was asked for meanwhile, the first answer is dropped, including its
    // error.
    if (isLatest()) Object.assign(this.fState, { seller, isLoading: false, isError: !isLoaded });
  }
}
