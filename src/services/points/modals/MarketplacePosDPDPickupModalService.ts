/*
 * Binds the marketplace carrier modal to the points of DPD.
 */
import { MarketplacePickupModalServiceBase } from './MarketplacePickupModalServiceBase';

export class MarketplacePosDPDPickupModalService extends MarketplacePickupModalServiceBase<'dpd'> {
  protected readonly kind = 'dpd';
}
