/*
 * Fixes the inherited pickup modal to the kind 'pickupPoint'; the behaviour is inherited.
 */
import { PickupModalService } from '@/services/points/modals/PickupModalService';

export class PickupDeliveryModalService extends PickupModalService<'pickupPoint'> {
  protected readonly kind = 'pickupPoint';
}
