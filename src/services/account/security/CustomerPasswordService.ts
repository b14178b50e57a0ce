import { ApiError, isRefusal } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { Account } from '../identifiers';
import type { CustomerPasswordRepository } from './CustomerPasswordRepository';
import type { PasswordForm } from './records';

interface FieldError {
  property: string;
  message: string;
}

/** One form for changing the password; its identifier gives each form a service of its own. */
export class CustomerPasswordService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Account.CustomerPasswordRepository) readonly gCustomerPasswordRepository!: CustomerPasswordRepository;

  readonly rules = { current_password: 'required', new_password: 'required|password' } as const;

  @Reactive() private readonly fState = {
    form: this.initialForm,
    isLoading: false,
    error: null as unknown,
    /** Nobody knows which password it is now. */
    isOutcomeUnknown: false,
  };

  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): typeof this.fState {
    return this.fState;
  }

  get initialForm(): PasswordForm {
    return { current_password: '', new_password: '' };
  }

  get isError(): boolean {
    return this.fState.error !== null;
  }

  /** What the platform has against the change; nothing when it couldn't be asked. */
  get errorMessages(): string[] {
    return errorsOf(this.fState.error).map(({ message }) => message);
  }

  get errorMessagesByField(): Record<string, string[]> {
    const byField: Record<string, string[]> = {};
    for (const { property, message } of errorsOf(this.fState.error)) (byField[property] ??= []).push(message);
    return byField;
  }

  /** The customer tries again, and something else is wrong by now. */
  forgetError(): void {
    this.fState.error = null;
  }

  async changePassword(currentPassword: string, newPassword: string): Promise<void> {
    await this.gCustomerPasswordRepository.changePassword(currentPassword, newPassword);
  }

  /** With what the form holds, where it stays after a failure. Never fails. */
  async changePasswordV2(): Promise<void> {
    const { form } = this.fState;
    Object.assign(this.fState, { error: null, isOutcomeUnknown: false });
    const change = () => this.gCustomerPasswordRepository.changePasswordV2(form);
    const outcome = await this.fRequests.settle('CustomerPasswordService:changePasswordV2', change, {
      message: 'Could not change password',
      level: 'error',
      isDone: () => this.isPassword(form.new_password),
      onError: (error) => (this.fState.error = error),
    });
    if (outcome === Outcome.DONE) this.fState.form = this.initialForm;
    else this.fState.isOutcomeUnknown = outcome === Outcome.UNKNOWN;
  }

  /** Asks for a change of this password into itself: what the platform has against that tells whether it is right. */
  private async isPassword(password: string): Promise<boolean> {
    try {
      await this.gCustomerPasswordRepository.changePasswordV2({ current_password: password, new_password: password });
      return true;
    } catch (error) {
      const errors = errorsOf(error);
      if (!isRefusal(error) || errors.length === 0) throw error;
      return !errors.some(({ property }) => property === 'current_password');
    }
  }
}

function errorsOf(error: unknown): FieldError[] {
  const errors = error instanceof ApiError ? (error.data as { errors?: unknown } | null)?.errors : null;
  return Array.isArray(errors) ? (errors as FieldError[]) : [];
}
