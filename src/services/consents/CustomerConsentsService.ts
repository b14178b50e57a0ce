import { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import type { CustomerConsentsRepository } from './CustomerConsentsRepository';
import { Consents } from './identifiers';
import type { ConsentChange, CustomerConsent } from './records';

const initialState = () => ({ consents: [] as CustomerConsent[], busy: false, error: false, success: false });

/** What the customer has agreed to. No operation fails: `state` tells how the last one ended. */
export class CustomerConsentsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Consents.CustomerConsentsRepository) readonly gCustomerConsentsRepository!: CustomerConsentsRepository;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;

  @Reactive() private fState = initialState();
  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get checkedConsentsIds(): number[] {
    return this.fState.consents.filter(({ checked }) => checked).map(({ id }) => id);
  }

  getConsentByFunctionalityName(name: string): CustomerConsent | undefined {
    return this.fState.consents.find(({ functionality }) => functionality?.includes(name));
  }

  async loadCustomerConsents(): Promise<void> {
    const isLatest = this.fLoads.begin();
    Object.assign(this.fState, { error: false, busy: true });
    try {
      const consents = await this.gCustomerConsentsRepository.getCustomerConsents();
      if (isLatest()) Object.assign(this.fState, { consents, busy: false });
    } catch (error) {
      this.gLogger.warn('CustomerConsentsService', 'Cannot load customer consents:', error);
      if (isLatest()) Object.assign(this.fState, { error: true, busy: false });
    }
  }

  updateCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.follow(this.gCustomerConsentsRepository.updateCustomerConsents(payload));
  }

  acceptCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.follow(this.gCustomerConsentsRepository.acceptCustomerConsents(payload));
  }

  unacceptCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.follow(this.gCustomerConsentsRepository.unacceptCustomerConsents(payload));
  }

  @OnEvent(CustomerLeftEvent)
  forget(): void {
    this.fLoads.cancel();
    this.fState = initialState();
  }

  private async follow(change: Promise<void>): Promise<void> {
    Object.assign(this.fState, { error: false, busy: true });
    try {
      await change;
      Object.assign(this.fState, { success: true, busy: false });
    } catch (error) {
      const refusal = error instanceof ApiError ? (error.data as { message?: string } | undefined) : undefined;
      this.gAlertService.error(refusal?.message ?? 'Common.UnknownError');
      Object.assign(this.fState, { error: true, success: false, busy: false });
    }
  }
}
