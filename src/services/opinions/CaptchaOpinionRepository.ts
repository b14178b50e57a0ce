/*
 * Gets a captcha through the gateway and turns its data URL into a Blob. The request stands apart
 * in requestCaptcha, so a subclass can replace it and keep the conversion.
 */
import { ApiErrorType } from '@/api/ApiError';
import { GatewayRepository } from '@/api/gateway/GatewayRepository';

/** The opinion app's own picture captcha. */
export class CaptchaOpinionRepository extends GatewayRepository {
  protected override readonly app = 'opinion';
  protected override readonly errorType = ApiErrorType.CAPTCHA;

  async getCaptchaImage(): Promise<{ id: string; blob: Blob }> {
    const { id, value } = await this.requestCaptcha();
    return { id, blob: this.base64ToBlob(value) };
  }

  base64ToBlob(dataUrl: string): Blob {
    // From `data:image/png;base64,AAAA` this takes `image/png` and `AAAA`. Without a match both
    // stay undefined, and the next line throws.
    const [, type, content] = /^data:([^;,]*)[^,]*,(.*)$/s.exec(dataUrl) ?? [];
    if (!content) throw new Error('The captcha is no data URL');
    // `atob` gives one character for each byte, so the character codes are the bytes.
    return new Blob([Uint8Array.from(atob(content), (sign) => sign.charCodeAt(0))], { type });
  }

  /** The value is the picture as a data URL. */
  protected requestCaptcha(): Promise<{ id: string; value: string }> {
    return this.post('/captcha', {});
  }
}
