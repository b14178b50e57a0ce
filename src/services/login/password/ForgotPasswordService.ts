import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Busy } from '@/framework/utils/requests/Busy';
import { PasswordChangedEvent, PasswordResetRequestedEvent } from '../events';
import { Login } from '../identifiers';
import type { LoginRepository } from '../LoginRepository';
import type { ForgotPasswordRepository } from './ForgotPasswordRepository';

/** The two forms of a forgotten password. Each is emptied when it has been sent, and kept after a failure. */
export class ForgotPasswordService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Login.ForgotPasswordRepository) readonly gForgotPasswordRepository!: ForgotPasswordRepository;
  @inject(Login.LoginRepository) readonly gLoginRepository!: LoginRepository;

  @Reactive() private readonly fState = { isBusy: false, sendReset: { email: '' }, reset: { password: '' } };
  private readonly fBusy = new Busy((isBusy) => (this.fState.isBusy = isBusy));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Asks for the e-mail with the link. */
  async resetPassword(): Promise<void> {
    const { email } = this.fState.sendReset;
    await this.send(this.gLoginRepository.sendPasswordResetEmail(email));
    this.gEvents.publish(PasswordResetRequestedEvent, { email });
  }

  async resetUpdatePassword(token: string, password: string, repeated: string): Promise<void> {
    await this.send(this.gForgotPasswordRepository.updatePassword(token, password, repeated));
    this.gEvents.publish(PasswordChangedEvent);
  }

  clearState(): void {
    this.fState.sendReset.email = '';
    this.fState.reset.password = '';
  }

  private async send(request: Promise<void>): Promise<void> {
    await this.fBusy.during(() => request);
    this.clearState();
  }
}
