/*
 * Fetches the link to a product's guarantor and keeps it in reactive state, with an empty string
 * standing for none. Each load first drops the previous link and cancels what is under way, so one
 * product's link isn't shown for the next.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Complaints } from '../identifiers';
import type { ComplaintWarrantyRepository } from './ComplaintWarrantyRepository';

/** The other way to complain about a product: to whoever guarantees it. */
export class ComplaintWarrantyService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintWarrantyRepository) readonly gComplaintWarrantyRepository!: ComplaintWarrantyRepository;

  /** Empty where there is no guarantor, or nobody could tell. */
  @OfCustomer() @Reactive() private fState = { link: '' };

  private readonly fRequests = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  loadGuarantorLink(): Promise<void> {
    // Has to come before the new request: afterwards, its cancel() would hit that request too.
    this.deleteGuarantorLink();
    // A null guarantor is stored as an empty link; a failure leaves the link as just cleared.
    return this.fRequests.load(
      'loadGuarantorLink',
      () => this.gComplaintWarrantyRepository.getGuarantorLink(),
      (guarantor) => (this.fState.link = guarantor?.link ?? ''),
      { message: 'Cannot load the guarantor' },
    );
  }

  deleteGuarantorLink(): void {
    this.fRequests.cancel();
    this.fState.link = '';
  }
}
