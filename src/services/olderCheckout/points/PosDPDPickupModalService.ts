/*
 * Fixes the inherited pickup modal to 'dpd'; CartSummaryService resets its point after an order.
 */
import { PickupModalService } from '@/services/points/modals/PickupModalService';

export class PosDPDPickupModalService extends PickupModalService<'dpd'> {
  protected readonly kind = 'dpd';
}
