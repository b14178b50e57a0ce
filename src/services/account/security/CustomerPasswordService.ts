import { ApiError } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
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
  };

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
    return this.errors.map(({ message }) => message);
  }

  get errorMessagesByField(): Record<string, string[]> {
    const byField: Record<string, string[]> = {};
    for (const { property, message } of this.errors) (byField[property] ??= []).push(message);
    return byField;
  }

  private get errors(): FieldError[] {
    const { error } = this.fState;
    const errors = error instanceof ApiError ? (error.data as { errors?: unknown } | null)?.errors : null;
    return Array.isArray(errors) ? (errors as FieldError[]) : [];
  }

  async changePassword(currentPassword: string, newPassword: string): Promise<void> {
    await this.gCustomerPasswordRepository.changePassword(currentPassword, newPassword);
  }

  /** With what the form holds, where it stays after a failure. Never fails. */
  async changePasswordV2(): Promise<void> {
    Object.assign(this.fState, { isLoading: true, error: null });
    try {
      await this.gCustomerPasswordRepository.changePasswordV2(this.fState.form);
      this.fState.form = this.initialForm;
    } catch (error) {
      this.fState.error = error;
      this.gLogger.error('CustomerPasswordService:changePasswordV2', 'Could not change password', error);
    } finally {
      this.fState.isLoading = false;
    }
  }
}
