import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Login } from '../identifiers';
import type { LoginRepository } from '../LoginRepository';
import type { ForgotPasswordRepository } from './ForgotPasswordRepository';

/** The two forms of a forgotten password. Each is emptied when it has been sent, and kept after a failure. */
export class ForgotPasswordService {
  @inject(Login.ForgotPasswordRepository) readonly gForgotPasswordRepository!: ForgotPasswordRepository;
  @inject(Login.LoginRepository) readonly gLoginRepository!: LoginRepository;

  @Reactive() private readonly fState = { isBusy: false, sendReset: { email: '' }, reset: { password: '' } };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Asks for the e-mail with the link. */
  resetPassword(): Promise<void> {
    return this.send(this.gLoginRepository.sendPasswordResetEmail(this.fState.sendReset.email));
  }

  resetUpdatePassword(token: string, password: string, repeated: string): Promise<void> {
    return this.send(this.gForgotPasswordRepository.updatePassword(token, password, repeated));
  }

  clearState(): void {
    this.fState.sendReset.email = '';
    this.fState.reset.password = '';
  }

  private async send(request: Promise<void>): Promise<void> {
    this.fState.isBusy = true;
    try {
      await request;
      this.clearState();
    } finally {
      this.fState.isBusy = false;
    }
  }
}
