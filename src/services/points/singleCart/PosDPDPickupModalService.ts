/*
 * Sets the shared pickup modal to the `dpd` kind.
 */
import { PickupModalService } from '../modals/PickupModalService';

export class PosDPDPickupModalService extends PickupModalService<'dpd'> {
  protected readonly kind = 'dpd';
}
