import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintRepository } from '../ComplaintRepository';
import { EComplaintFinishReason } from '../constants';
import { Complaints } from '../identifiers';
import { StatusType } from '../lists/ComplaintListConstants';

const MIN_LENGTH = 3;
const MAX_LENGTH = 500;

/** Withdraws a complaint, with the customer's own words. Bound by each screen of a complaint. */
export class ComplaintCloseService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintRepository) readonly gComplaintRepository!: ComplaintRepository;

  readonly descriptionAllowedLength = MAX_LENGTH;
  readonly validationRules = { reasonDetails: `required|min:${MIN_LENGTH}|max:${MAX_LENGTH}` };

  @OfCustomer() @Reactive() private fState = { reasonDetails: '', isError: false, isOutcomeUnknown: false };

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
    const close = () =>
      this.gComplaintRepository.closeComplaint(hash, EComplaintFinishReason.OTHER, reasonDetails.trim());
    const outcome = await this.fRequests.settle('closeComplaint', close, { isDone: () => this.isClosed(hash) });
    Object.assign(this.fState, { isError: outcome !== Outcome.DONE, isOutcomeUnknown: outcome === Outcome.UNKNOWN });
  }

  private async isClosed(hash: string): Promise<boolean> {
    const { status } = await this.gComplaintRepository.loadComplaintData(hash);
    return status?.type === StatusType.COMPLETED;
  }

  reset(): void {
    Object.assign(this.fState, { reasonDetails: '', isError: false, isOutcomeUnknown: false });
  }
}
