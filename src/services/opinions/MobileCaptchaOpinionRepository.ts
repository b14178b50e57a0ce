/*
 * Replaces only the request of the inherited captcha repository, sending it with KorvoRestClient;
 * the conversion to a Blob stays with the base class.
 */
import { failureOf } from '@/api/answers';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Api } from '@/api/identifiers';
import type { KorvoRestClient } from '@/api/KorvoRestClient';
import { inject } from '@/framework/ioc';
import { CaptchaOpinionRepository } from './CaptchaOpinionRepository';

/** Asks for the captcha through the phone's own HTTP stack. */
export class MobileCaptchaOpinionRepository extends CaptchaOpinionRepository {
  @inject(Api.KorvoRestClient) readonly gKorvoRestClient!: KorvoRestClient;

  protected override async requestCaptcha(): Promise<{ id: string; value: string }> {
    // Set before each request, because the path below is relative to it.
    this.gKorvoRestClient.setBaseUrl(this.gatewayService.baseUrl);
    const response = await this.gKorvoRestClient.post<{ id: string; value: string }>('/captcha');
    // The status is checked here by hand: whatever isn't 200 is thrown as a failure of the
    // inherited captcha type, so callers see a rejection.
    if (response.statusCode !== HttpStatusCode.OK) throw failureOf(response, this.errorType);
    return response.data;
  }
}
