/*
 * Sets the shared pickup modal to the `inpost` kind.
 */
import { PickupModalService } from '../modals/PickupModalService';

export class PosInpostModalService extends PickupModalService<'inpost'> {
  protected readonly kind = 'inpost';
}
