/*
 * Sends the requests that concern how the cart is delivered: the transport groups, the chosen one,
 * the check of a store, postcodes, delivery times and remembered pickup points. Requests whose
 * status matters go to `gOndrelApiService` directly and are judged here; the others use the
 * inherited `get` and `post`. The two writes that set a group or a postcode run inside
 * `repeatIfLost`. Nothing is kept between calls, so the choice itself is remembered by
 * `TransportService`.
 */
import { answerTo, failureOf } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { PostcodeParams } from '@/services/address/contract/records';
import type { RememberedPickupPoint, RememberedPointsFilter, TransportGroup } from './contract/records';

const GROUP_STATUS = '/carts/transport-groups/statuses';
const NO_CONTENT = 204;
const CONFLICT = 409;

/** The transport of the retailer's own cart. */
export class TransportRepository extends Repository {
  protected override readonly errorType = ApiErrorType.DELIVERY_CHECKOUT;

  async getTransportGroups(): Promise<TransportGroup[]> {
    // An empty answer becomes an empty list, so the caller can filter and sort without a check.
    return (await this.get<TransportGroup[] | null>('/carts/transport-groups')) ?? [];
  }

  async getSelectedTransportGroup(): Promise<TransportGroup | null> {
    // Asked without the inherited `get`, so that an answer that isn't ok gives null, the same as a
    // cart without a group.
    const { isOk, data } = await this.gOndrelApiService.get(GROUP_STATUS);
    return isOk ? (data as TransportGroup | null) : null;
  }

  setSelectedTransportGroup(group: Pick<TransportGroup, 'id'>, cartIndex?: number): Promise<unknown> {
    // Only the id goes out: group 7 is sent as `transport_method: 7`. The request is passed as a
    // function because it may have to be sent again.
    return repeatIfLost(() => this.post(GROUP_STATUS, { transport_method: group.id }, { cartIndex }));
  }

  /** Fails with the platform's code and message when the chosen store can't take the order. */
  async confirmPosTransport(): Promise<void> {
    const response = await this.gOndrelApiService.post('/carts/transports/validate');
    if (response.isOk) return;
    // Only a 409 carries a reason worth reading from the body; other statuses become a general
    // store failure.
    if (response.status !== CONFLICT) throw failureOf(response, ApiErrorType.POS);
    const { error_code, message = '' } = (response.data ?? {}) as { error_code?: string; message?: string };
    // A 409 with an empty body, or with an empty `error_code`, ends up as 'ERROR_VALIDATE' with an
    // empty message.
    throw new ApiError({ type: ApiErrorType.POS, code: error_code || 'ERROR_VALIDATE', message });
  }

  /** Fails when nothing is delivered there today. */
  async getAvailabilityByPostcode(postcode: string): Promise<true> {
    await this.post('/carts/delivery-today/postcodes/availabilities', { postcode }, {}, ApiErrorType.POST_CODE);
    return true;
  }

  getDeliveryTimes(): Promise<unknown> {
    return this.get('/carts/delivery-times', {}, ApiErrorType.DELIVERY_TIME);
  }

  getRememberedPickupPoints(filter: RememberedPointsFilter = {}): Promise<{ points: RememberedPickupPoint[] }> {
    const url = '/remembered-pickup-points/customer-remembered-pickup-points';
    return this.get(
      { url, query: { filter: { type: filter.type ?? undefined } } },
      { version: filter.useVersionV2 ? 'v2' : 'v1' },
      ApiErrorType.REMEMBERED_PICKUP_POINTS,
    );
  }

  /** Only an answer without content accepts the postcode; any other names the reason in `error_code`. */
  async setPostcode(params: PostcodeParams): Promise<true> {
    // A null method turns into undefined, which JSON leaves out.
    const body = {
      postcode: params.postcode,
      transport_method: params.transportMethod ?? undefined,
      hide_change_transport_alert: params.hideChangeTransportAlert,
    };
    const version = params.useV2Version ? 'v2' : 'v1';
    return repeatIfLost(async () => {
      const response = await answerTo(
        this.gOndrelApiService.post('/carts/postcodes', body, { version }),
        ApiErrorType.POST_CODE,
      );
      // The check stands inside the repeated function, so each attempt is judged by its own
      // status: a 204 gives true, a 200 fails.
      if (response.status !== NO_CONTENT) throw failureOf(response, ApiErrorType.POST_CODE);
      return true as const;
    });
  }
}
