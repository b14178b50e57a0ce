import { ApiError, ApiErrorType, NO_ANSWER } from '@/api/ApiError';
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
    const guestToken = this.gOndrelApiService.accessToken;
    try {
      return await this.gOndrelRequestStorage.handOver(guestToken, () =>
        this.post<TokenAnswer>('/customers/registration', body, options),
      );
    } catch (error) {
      const { type, message, data } = error as ApiError;
      // A guest who had to begin anew may be the customer by now: then a browser has sent the request again by itself,
      // and the answer to the first is lost.
      const isGuestNew = guestToken !== this.gOndrelApiService.accessToken;
      const cause = isGuestNew ? new ApiError({ type, message, code: NO_ANSWER }) : error;
      const named = (data as { error?: string } | undefined)?.error;
      const code = Object.values(RegistrationErrorCode).find((known) => known === named);
      throw new ApiError({ type, code: code ?? RegistrationErrorCode.UNKNOWN_ERROR, message, data, cause });
    }
  }
}
