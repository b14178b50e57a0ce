/*
 * Holds the state of a drawer that lists producers with their service centres. Opening it loads
 * the list when none is held yet, and the request's loading and error flags land in the same
 * reactive state. The select options and the forbidden check are both worked out from that list,
 * which reads as empty until it has arrived.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { type RequestFlags, Requests } from '@/framework/utils/requests/Requests';
import type { GuarantorServiceType } from '../constants';
import { Complaints } from '../identifiers';
import type { GuarantorEntry } from '../records';
import type { GuarantorsRepository } from './GuarantorsRepository';

interface GuarantorOption {
  label: string;
  value: string;
}

/** Opens the search for a producer's or guarantor's service centres, and has what it finds. */
export class ComplaintGuarantorServicesDrawerService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.GuarantorsRepository) readonly gGuarantorsRepository!: GuarantorsRepository;

  @Reactive() private readonly fState = {
    isVisible: false,
    serviceType: null as GuarantorServiceType | null,
    guarantors: null as GuarantorEntry[] | null,
    ...({ isLoading: false, isError: false } as RequestFlags),
  };

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get guarantorsData(): GuarantorEntry[] {
    return this.fState.guarantors ?? [];
  }

  get guarantorsSelectData(): GuarantorOption[] {
    // The producer's name is also the value, by which isForbiddenOption finds the entry again.
    return this.guarantorsData.map(({ producer }) => ({ label: producer, value: producer }));
  }

  /** Whether nothing is to be said about the producer having no service. */
  isForbiddenOption(option: GuarantorOption | null): boolean {
    // Without an option the value is undefined, which equals no producer, so the answer is false.
    return this.guarantorsData.find(({ producer }) => producer === option?.value)?.is_forbidden ?? false;
  }

  show(serviceType: GuarantorServiceType | null = null): void {
    Object.assign(this.fState, { isVisible: true, serviceType });
    // The drawer opens without waiting for the answer. An empty list counts as loaded and isn't
    // asked for again.
    if (!this.fState.guarantors) void this.loadGuarantors();
  }

  hide(): void {
    this.fState.isVisible = false;
  }

  loadGuarantors(): Promise<void> {
    return this.fRequests.share(
      'loadGuarantors',
      () => this.gGuarantorsRepository.getGuarantors(),
      (guarantors) => (this.fState.guarantors = guarantors),
    );
  }
}
