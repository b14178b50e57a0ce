import { ApiError } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { PasswordChangedEvent, PasswordResetRequestedEvent } from '../events';
import { Login } from '../identifiers';
import type { LoginRepository } from '../LoginRepository';
import type { ForgotPasswordRepository } from './ForgotPasswordRepository';

/** The two forms of a forgotten password. Each is emptied when it has been sent, and kept after a failure. */
export class ForgotPasswordService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Login.ForgotPasswordRepository) readonly gForgotPasswordRepository!: ForgotPasswordRepository;
  @inject(Login.LoginRepository) readonly gLoginRepository!: LoginRepository;

  @Reactive() private readonly fState = { isBusy: false, sendReset: { email: '' }, reset: { password: '' } };
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isBusy = isLoading));
  /** The last link that the platform has called good. */
  private fGoodToken = '';

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Asks for the e-mail with the link. Fails to its caller. */
  async resetPassword(): Promise<void> {
    const { email } = this.fState.sendReset;
    await this.fRequests.attempt('resetPassword', () => this.gLoginRepository.sendPasswordResetEmail(email));
    this.clearState();
    this.gEvents.publish(PasswordResetRequestedEvent, { email });
  }

  /** False for a link that is unknown, used or too old. Fails when nobody knows. */
  async isLinkGood(token: string): Promise<boolean> {
    try {
      await this.gForgotPasswordRepository.verifyToken(token);
      this.fGoodToken = token;
      return true;
    } catch (error) {
      if (error instanceof ApiError && Number(error.code) === HttpStatusCode.NOT_FOUND) return false;
      throw error;
    }
  }

  async resetUpdatePassword(token: string, password: string, repeated: string): Promise<Outcome> {
    const update = () => this.gForgotPasswordRepository.updatePassword(token, password, repeated);
    // A link that was good has been used up by the change.
    const isDone = token === this.fGoodToken ? async () => !(await this.isLinkGood(token)) : undefined;
    const outcome = await this.fRequests.settle('resetUpdatePassword', update, { isDone });
    if (outcome !== Outcome.DONE) return outcome;
    this.clearState();
    this.gEvents.publish(PasswordChangedEvent);
    return outcome;
  }

  clearState(): void {
    this.fState.sendReset.email = '';
    this.fState.reset.password = '';
  }
}
