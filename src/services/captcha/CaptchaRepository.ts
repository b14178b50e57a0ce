import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import { inject } from '@/framework/ioc';

export class CaptchaRepository {
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;

  /** A new picture each time; the platform checks the customer's answer against the last one. */
  async getCaptchaImage(): Promise<Blob> {
    const load = () => this.gOndrelApiService.requestAsBlob('get', '/captcha/image');
    let answer = await load();
    // Downloads renew no session, and without the picture the customer can send nothing that would.
    if (answer.status === 401) {
      await this.gOndrelApiService.handleUnauthorized();
      answer = await load();
    }
    const { isOk, status, blob } = answer;
    if (isOk) return blob;
    throw new ApiError({ type: ApiErrorType.CAPTCHA, code: String(status), message: await blob.text() });
  }
}
