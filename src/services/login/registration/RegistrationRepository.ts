import { ApiError, ApiErrorType } from '@/api/ApiError';
import type { ApiRequestContext, TokenAnswer } from '@/api/records';
import { Repository } from '@/api/Repository';
import { doubleOptInHeaders } from '../doubleOptInHeaders';
import { RegistrationErrorCode, type RegistrationRequest } from '../records';

export class RegistrationRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  /** Without tokens where the address has to be confirmed first. Fails with a `RegistrationErrorCode`. */
  async register(
    body: RegistrationRequest,
    context: ApiRequestContext | undefined,
    doubleOptIn: boolean,
  ): Promise<TokenAnswer> {
    const headers = doubleOptInHeaders(doubleOptIn);
    try {
      return await this.post<TokenAnswer>('/customers/registration', body, {
        addDeviceInfo: true,
        ...context,
        headers,
      });
    } catch (cause) {
      const { type, message, data } = cause as ApiError;
      const named = (data as { error?: string } | undefined)?.error;
      const code = Object.values(RegistrationErrorCode).find((known) => known === named);
      throw new ApiError({ type, code: code ?? RegistrationErrorCode.UNKNOWN_ERROR, message, data, cause });
    }
  }
}
