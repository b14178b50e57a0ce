/*
 * Looks up a filed complaint by its number, or by number and e-mail address, and keeps the
 * answers, the typed form values and the modal's visibility in one reactive state. Both public
 * look-ups run through lookUp, which writes to the part of the state named after the kind of
 * look-up. A failure is recorded there, logged and thrown on, so callers have to handle the
 * rejection too.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Complaints } from '../identifiers';
import type { ComplaintDetailsRepository, ComplaintStatusData } from './ComplaintDetailsRepository';

/**
 * Builds new objects on each call, so a reset never hands out form objects that were written to
 * before.
 */
const atRest = () => ({
  status: { data: null as ComplaintStatusData | null, isError: false },
  details: { data: null as { hash?: string } | null, isError: false },
  statusForm: { complaintNumber: null as string | null },
  detailsForm: { complaintNumber: null as string | null, email: null as string | null },
  isModalVisible: false,
});

/** Looks up a complaint without a login: its status by the number, all of it by the e-mail address too. */
export class ComplaintDetailsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintDetailsRepository) readonly gComplaintDetailsRepository!: ComplaintDetailsRepository;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @OfCustomer() @Reactive() private fState = atRest();

  /** Of the modals: whatever is closed or asked anew has no use for an earlier answer. */
  private readonly fLookUps = new Latest();

  get state(): typeof this.fState {
    return this.fState;
  }

  /** Fails when there is no such complaint. */
  async loadComplaintStatusData(complaintNumber: string): Promise<void> {
    await this.lookUp('status', 'ComplaintDetailsService:loadComplaintStatusData', 'Cannot fetch status data ', () =>
      this.gComplaintDetailsRepository.getStatusByComplaintNumber(complaintNumber),
    );
  }

  async loadComplaintDetailsData(complaintNumber: string, email: string): Promise<void> {
    await this.lookUp('details', 'ComplaintDetailsService:loadComplaintDetailsData', 'Cannot fetch details data ', () =>
      this.gComplaintDetailsRepository.getDetailsByComplaintNumber(complaintNumber, email),
    );
  }

  resetComplaintDetailsData(withForms = false): void {
    // Without this, an answer still under way would fill the cleared status again.
    this.fLookUps.cancel();
    const { status, statusForm, detailsForm } = atRest();
    // When withForms is false, the last argument is false too, and Object.assign skips it: what
    // was typed stays.
    Object.assign(this.fState, { status }, withForms && { statusForm, detailsForm });
  }

  setModalVisibility(isVisible: boolean): void {
    this.fState.isModalVisible = isVisible;
  }

  setComplaintNumber(complaintNumber: string): void {
    this.fState.statusForm.complaintNumber = complaintNumber;
  }

  /** Whoever is logged in has their complaints in the account. */
  showModal(): void {
    if (!this.gCustomerService.isLoggedIn) this.setModalVisibility(true);
  }

  private async lookUp<Part extends 'status' | 'details'>(
    part: Part,
    tag: string,
    message: string,
    ask: () => Promise<(typeof this.fState)[Part]['data']>,
  ): Promise<void> {
    // The two kinds of look-up share one Latest, so beginning either makes the other outdated as
    // well.
    const isLatest = this.fLookUps.begin();
    // Only the error is cleared here; earlier data stays until an answer or a failure replaces it.
    this.fState[part].isError = false;
    try {
      const data = await ask();
      if (isLatest()) this.fState[part].data = data;
    } catch (error) {
      // An outdated failure leaves the state alone, but is still logged and thrown to whoever
      // asked.
      if (isLatest()) Object.assign(this.fState[part], { data: null, isError: true });
      this.gLogger.error(tag, message, error);
      throw error;
    }
  }
}
