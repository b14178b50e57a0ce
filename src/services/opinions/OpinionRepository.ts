import { ApiErrorType } from '@/api/ApiError';
import { GatewayRepository } from '@/api/gateway/GatewayRepository';
import type { OpinionCaptchaAnswer, OpinionPayload, OpinionsData, OpinionsParams, OpinionVote } from './records';

/** The opinion app behind the gateway. */
export class OpinionRepository extends GatewayRepository {
  protected override readonly app = 'opinion';
  protected override readonly errorType = ApiErrorType.OPINIONS;

  /** The external id is the product's category, which decides the features to rate. */
  getObjectsData(
    ids: string[],
    { sort, flag, ...params }: OpinionsParams & { externalId: string },
  ): Promise<OpinionsData> {
    const { websiteId } = this.gAppService.getConfig();
    const query = { websiteId, 'objectId[in]': ids.join(','), ...params, ...(sort && { sort }), ...(flag && { flag }) };
    return this.get('/opinions/object/aggregated-data', { query });
  }

  /** A vote that was taken has an id. */
  vote(opinionId: number, vote: OpinionVote): Promise<{ id?: number } | null> {
    return this.put(`/votes/${opinionId}`, vote);
  }

  addOpinion(payload: OpinionPayload, { captchaId, captchaPhrase }: OpinionCaptchaAnswer): Promise<unknown> {
    // A header holds no letters beyond Latin-1, and a customer may type any.
    const headers = { 'captcha-identifier': captchaId, 'captcha-phrase': encodeURIComponent(captchaPhrase) };
    return this.post('/opinions', payload, { headers, addDeviceInfo: true });
  }
}
