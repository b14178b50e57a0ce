import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import type { ApiRequestContext, TokenAnswer } from '@/api/records';
import { Repository } from '@/api/Repository';
import { inject } from '@/framework/ioc';
import { doubleOptInHeaders } from '../doubleOptInHeaders';
import { RegistrationErrorCode, type RegistrationRequest } from '../records';

export class RegistrationRepository extends Repository {
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  protected override readonly errorType = ApiErrorType.CUSTOMER;

  /** Without tokens where the address has to be confirmed first. Fails with a `RegistrationErrorCode`. */
  async register(
    body: RegistrationRequest,
    context: ApiRequestContext | undefined,
    doubleOptIn: boolean,
  ): Promise<TokenAnswer> {
    const options = { addDeviceInfo: true, ...context, headers: doubleOptInHeaders(doubleOptIn) };
    try {
      return await this.gOndrelRequestStorage.handOver(this.gOndrelApiService.accessToken, () =>
        this.post<TokenAnswer>('/customers/registration', body, options),
      );
    } catch (cause) {
      const { type, message, data } = cause as ApiError;
      const named = (data as { error?: string } | undefined)?.error;
      const code = Object.values(RegistrationErrorCode).find((known) => known === named);
      throw new ApiError({ type, code: code ?? RegistrationErrorCode.UNKNOWN_ERROR, message, data, cause });
    }
  }
}
