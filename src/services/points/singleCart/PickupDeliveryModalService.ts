/*
 * Sets the shared pickup modal to the `pickupPoint` kind.
 */
import { PickupModalService } from '../modals/PickupModalService';

export class PickupDeliveryModalService extends PickupModalService<'pickupPoint'> {
  protected readonly kind = 'pickupPoint';
}
