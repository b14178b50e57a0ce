/*
 * Asks the platform for buyback devices, prices and questions, and saves, loads and removes a
 * valuation by the id of its price quote. Each method starts a request and hands the promise to
 * bodyOf, which gives the body or throws an error with the method's own message. The valuation
 * calls differ from the others in that they ask for version v2 and, when reading or removing, pass
 * over an empty id.
 */
import { failureOf, nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import { pathSegment } from '@/api/pathSegment';
import type { ApiResponse } from '@/api/records';
import { inject } from '@/framework/ioc';
import type {
  RepurchaseDevice,
  RepurchaseModelInfo,
  RepurchasePricePayload,
  RepurchaseQuestion,
  RepurchaseSummary,
  RepurchaseValuationData,
} from './records';

const ROOT = '/device-buyback';
const VALUATION = `${ROOT}/valuation`;
/**
 * Sent with the three valuation calls alone; the catalogue, question and price calls name no
 * version.
 */
const V2 = { version: 'v2' };

/** The trade-in partner's catalogue, questions and quotes, as the platform passes them on. */
export class RepurchaseRepository {
  @inject(Ondrel.OndrelApiService) readonly gOndrelApi!: OndrelApiService;

  loadDevicesBuyback(itemGroupId: string): Promise<RepurchaseDevice[]> {
    const request = this.gOndrelApi.get({ url: `${ROOT}/devices`, query: { filter: { itemGroupId } } });
    return bodyOf(request, `Cannot find devices buyback for group '${itemGroupId}'`);
  }

  loadHighestDevicePrice(itemGroupId: string): Promise<{ highestPrice?: number }> {
    const request = this.gOndrelApi.get({ url: `${ROOT}/highest-price`, query: { filter: { itemGroupId } } });
    return bodyOf(request, `Cannot retrieve information about highest price for item group: ${itemGroupId}`);
  }

  loadDeviceInfo(modelId: number): Promise<RepurchaseModelInfo> {
    // The model's id is a number, so it goes into the path as it is, while the textual quote id
    // passes through pathSegment.
    const request = this.gOndrelApi.get(`${ROOT}/model/${modelId}`);
    return bodyOf(request, `Cannot retrieve information about requested item: ${modelId}`);
  }

  loadQuestions(modelId: number): Promise<RepurchaseQuestion[]> {
    const request = this.gOndrelApi.get(`${ROOT}/models/${modelId}/questions`);
    return bodyOf(request, `Cannot find questions buyback for product '${modelId}'`);
  }

  loadPrice(payload: RepurchasePricePayload): Promise<RepurchaseSummary> {
    const request = this.gOndrelApi.post(`${ROOT}/summary`, { ...payload });
    return bodyOf(request, `Cannot get price for product '${payload.modelId}'`);
  }

  async saveBuybackValuation(priceQuoteId: string): Promise<void> {
    // Awaited without returning the body, so the caller learns only of success or failure.
    await bodyOf(this.gOndrelApi.put(VALUATION, { priceQuoteId }, V2), `Cannot save buyback for id '${priceQuoteId}'`);
  }

  /** Null for a quote that the platform doesn't know, or no longer. */
  async loadBuybackValuation(priceQuoteId: string): Promise<RepurchaseValuationData | null> {
    // An empty id would leave the path without its last segment, so no request is sent and the
    // answer is the same as for an unknown quote.
    if (!priceQuoteId) return null;
    const request = this.gOndrelApi.get(valuationPath(priceQuoteId), V2);
    // The catch sits behind bodyOf because a 404 becomes an error only there.
    return bodyOf<RepurchaseValuationData>(request, 'Cannot load buyback valuation').catch(
      nullFor(HttpStatusCode.NOT_FOUND),
    );
  }

  async removeBuybackValuation(priceQuoteId: string): Promise<void> {
    // With no quote there is nothing to remove, so this ends as a success.
    if (!priceQuoteId) return;
    // The undefined fills the place of the body, since the version comes third here as it does for
    // put.
    await bodyOf(this.gOndrelApi.delete(valuationPath(priceQuoteId), undefined, V2), 'Cannot remove devices valuation');
  }
}

function valuationPath(priceQuoteId: string): string {
  return `${VALUATION}/${pathSegment(priceQuoteId)}`;
}

/**
 * Turns a response into its body. A request that rejects passes through unchanged, without the
 * failure text.
 */
async function bodyOf<T>(request: Promise<ApiResponse>, failure: string): Promise<T> {
  const response = await request;
  if (!response.isOk) throw failureOf(response, ApiErrorType.PRODUCT_ATTRIBUTES, failure);
  // The cast isn't checked at run time: T is what the caller expects, not what was verified.
  return response.data as T;
}
