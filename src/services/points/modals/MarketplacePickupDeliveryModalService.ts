/*
 * Binds the marketplace carrier modal to the points of kind 'pickupPoint'.
 */
import { MarketplacePickupModalServiceBase } from './MarketplacePickupModalServiceBase';

export class MarketplacePickupDeliveryModalService extends MarketplacePickupModalServiceBase<'pickupPoint'> {
  protected readonly kind = 'pickupPoint';
}
