import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

/** The token of a reset link opens an account, so it travels in bodies only: addresses end up in logs. */
export class ForgotPasswordRepository extends Repository {
  protected override readonly errorType = ApiErrorType.RESET_PASSWORD;

  /** Refused with 404 for a token that is unknown, used or too old. */
  verifyToken(token: string): Promise<void> {
    const type = ApiErrorType.VERIFY_TOKEN_RESET_PASSWORD;
    return this.post('/customers/password-reset/verify', { token }, undefined, type);
  }

  updatePassword(token: string, password: string, repeated: string): Promise<void> {
    return this.post('/customers/password-reset', { token, plain_password: { first: password, second: repeated } });
  }
}
