/*
 * Sends a password change to the platform in two ways that share one body. The first turns a
 * failure into one of three codes, judged by the status and the data of the answer. The second
 * asks for version v2 and lets the error through untouched, for callers that read the messages by
 * field.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Repository } from '@/api/Repository';
import { CustomerPasswordErrorCode, type PasswordForm } from './records';

/**
 * Compared with the platform's answer letter by letter, so it must not be translated or reworded.
 */
const WRONG_PASSWORD = 'Podane hasło jest nieprawidłowe';
const { CURRENT_PASSWORD_NOT_VALID, VALIDATION_FAILED, UNKNOWN_ERROR } = CustomerPasswordErrorCode;

interface Refusal {
  current_password?: string;
  current_password_error_name?: string;
}

export class CustomerPasswordRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  /** Fails with a `CustomerPasswordErrorCode`. */
  changePassword(currentPassword: string, newPassword: string): Promise<unknown> {
    const form = { current_password: currentPassword, new_password: newPassword };
    return this.post('/customers/password-change', bodyOf(form)).catch((cause: ApiError) => {
      const { type, message, data } = cause;
      // Only the code is replaced; the first error stays reachable as `cause`.
      throw new ApiError({ type, code: codeOf(cause), message, data, cause });
    });
  }

  /** Fails with the platform's messages for each field. */
  async changePasswordV2(form: PasswordForm): Promise<void> {
    await this.post('/customers/password-change', bodyOf(form), { version: 'v2' });
  }
}

function bodyOf({ current_password, new_password }: PasswordForm) {
  // The platform wants the new password twice, while the form holds it once.
  return { current_password, new_password: { first: new_password, second: new_password } };
}

function codeOf({ code, data }: ApiError): CustomerPasswordErrorCode {
  // A code may also be a word: "UNAUTHORIZED" becomes NaN, which is not 400, and so ends as
  // `UNKNOWN_ERROR`.
  if (Number(code) !== HttpStatusCode.BAD_REQUEST) return UNKNOWN_ERROR;
  const { current_password, current_password_error_name } = (data ?? {}) as Refusal;
  // Either sign is enough, the error's name or its text. A 400 with neither, as for a weak new
  // password, is `VALIDATION_FAILED`.
  const isWrong = current_password_error_name === CURRENT_PASSWORD_NOT_VALID || current_password === WRONG_PASSWORD;
  return isWrong ? CURRENT_PASSWORD_NOT_VALID : VALIDATION_FAILED;
}
