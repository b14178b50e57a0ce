/*
 * Keeps the answers of the current customer and sends changes to them. Loading goes through
 * `fRequests`, which reports into the same `fState` that the changes write to, so a screen watches
 * one object for both. A change does not alter the list held here: call `loadCustomerConsents`
 * afterwards to see its effect.
 */
import { ApiError } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isNotDone, repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import type { CustomerConsentsRepository } from './CustomerConsentsRepository';
import { Consents } from './identifiers';
import type { ConsentChange, CustomerConsent } from './records';

/**
 * A function, so that each call makes a new object with a new array and no two states share their
 * consents.
 */
const initialState = () => ({ consents: [] as CustomerConsent[], busy: false, error: false, success: false });

/** What the customer has agreed to. No operation fails: `state` tells how the last one ended. */
export class CustomerConsentsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Consents.CustomerConsentsRepository) readonly gCustomerConsentsRepository!: CustomerConsentsRepository;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;

  @OfCustomer() @Reactive() private fState = initialState();
  /**
   * The callback looks up `this.fState` anew at each report. It writes only `busy` and `error`, so
   * a load leaves `success` as the last change set it.
   */
  private readonly fRequests = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { busy: isLoading, error: isError }),
  );

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get checkedConsentsIds(): number[] {
    return this.fState.consents.filter(({ checked }) => checked).map(({ id }) => id);
  }

  /**
   * `functionality` is a list, so the name must equal one whole entry: "newsletter" finds
   * ["newsletter"], "news" does not. The first match wins, and a consent without the list is
   * passed over.
   */
  getConsentByFunctionalityName(name: string): CustomerConsent | undefined {
    return this.fState.consents.find(({ functionality }) => functionality?.includes(name));
  }

  loadCustomerConsents(): Promise<void> {
    return this.fRequests.load(
      'loadCustomerConsents',
      () => this.gCustomerConsentsRepository.getCustomerConsents(),
      (consents) => (this.fState.consents = consents),
      { tag: 'CustomerConsentsService', message: 'Cannot load customer consents:' },
    );
  }

  updateCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.follow(() => this.gCustomerConsentsRepository.updateCustomerConsents(payload));
  }

  acceptCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.follow(() => this.gCustomerConsentsRepository.acceptCustomerConsents(payload));
  }

  unacceptCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.follow(() => this.gCustomerConsentsRepository.unacceptCustomerConsents(payload));
  }

  /**
   * Takes a function and not a promise, because `repeatIfLost` must be able to send the change
   * again. `busy` is set before the first await, so it is already true when the caller gets the
   * promise back.
   */
  private async follow(change: () => Promise<void>): Promise<void> {
    Object.assign(this.fState, { error: false, busy: true });
    try {
      await repeatIfLost(change);
      Object.assign(this.fState, { success: true, busy: false });
    } catch (error) {
      const refusal = error instanceof ApiError ? (error.data as { message?: string } | undefined) : undefined;
      // Used only where the platform sent no message of its own. The two keys keep apart a change
      // that surely was not made and one that may have been.
      const reason = isNotDone(error) ? 'Common.UnknownError' : 'Common.OutcomeUnknown';
      this.gAlertService.error(refusal?.message ?? reason);
      Object.assign(this.fState, { error: true, success: false, busy: false });
    }
  }
}
