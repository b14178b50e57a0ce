import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';

/** Modals that one part of a step opens and another holds. */
export class ComplaintModalsService {
  readonly demandFromSellerModal = new FirstShowVisibility();
  readonly commonTransportModal = new FirstShowVisibility();
}
