import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import { inject } from '@/framework/ioc';

export class CaptchaRepository {
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;

  /** A new picture each time; the platform checks the customer's answer against the last one. */
  async getCaptchaImage(): Promise<Blob> {
    const { isOk, status, blob } = await this.gOndrelApiService.requestAsBlob('get', '/captcha/image');
    if (isOk) return blob;
    throw new ApiError({ type: ApiErrorType.CAPTCHA, code: String(status), message: await blob.text() });
  }
}
