/*
 * Binds the marketplace carrier modal to the points of InPost.
 */
import { MarketplacePickupModalServiceBase } from './MarketplacePickupModalServiceBase';

export class MarketplacePosInpostModalService extends MarketplacePickupModalServiceBase<'inpost'> {
  protected readonly kind = 'inpost';
}
