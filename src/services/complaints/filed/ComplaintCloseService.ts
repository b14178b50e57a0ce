import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintRepository } from '../ComplaintRepository';
import { EComplaintFinishReason } from '../constants';
import { Complaints } from '../identifiers';

const MIN_LENGTH = 3;
const MAX_LENGTH = 500;

/** Withdraws a complaint, with the customer's own words. Bound by each screen of a complaint. */
export class ComplaintCloseService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintRepository) readonly gComplaintRepository!: ComplaintRepository;

  readonly descriptionAllowedLength = MAX_LENGTH;
  readonly validationRules = { reasonDetails: `required|min:${MIN_LENGTH}|max:${MAX_LENGTH}` };

  @OfCustomer() @Reactive() private fState = { reasonDetails: '', isError: false };

  private readonly fRequests = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get reasonDetails(): string {
    return this.fState.reasonDetails;
  }

  set reasonDetails(text: string) {
    this.fState.reasonDetails = text;
  }

  /** Never fails: `state.isError` tells. */
  async closeComplaint(hash: string): Promise<void> {
    this.fState.isError = false;
    const { reasonDetails } = this.fState;
    const isClosed = await this.fRequests.write('closeComplaint', () =>
      this.gComplaintRepository.closeComplaint(hash, EComplaintFinishReason.OTHER, reasonDetails.trim()),
    );
    this.fState.isError = !isClosed;
  }

  reset(): void {
    Object.assign(this.fState, { reasonDetails: '', isError: false });
  }
}
