/*
 * Keeps an offer beside a modal's visibility; `LineServicesService` finds the open cart line by
 * that offer's product id.
 */
import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { Offer } from '@/services/product/records';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** Knows which cart line's services are shown. */
export class CheckoutProductServicesModalService extends ModalVisibilityService {
  @OfCustomer() @Reactive() offer: Offer | null = null;
}
