/*
 * Fixes the inherited pickup modal to 'inpost'; PosCommonMapModalService offers it by that key.
 */
import { PickupModalService } from '@/services/points/modals/PickupModalService';

export class PosInpostModalService extends PickupModalService<'inpost'> {
  protected readonly kind = 'inpost';
}
