import { ApiErrorType } from '@/api/ApiError';
import type { ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import { addressOf } from './pointShapes';

/** A page that holds any list. */
const WHOLE = 100_000;

/** What the repositories of all kinds of points share. */
export abstract class PointsRepository extends Repository {
  protected override readonly errorType: ApiErrorType = ApiErrorType.POS;

  /** Frozen, so that nobody makes twenty thousand points reactive. Some lists come as the values of an object. */
  protected async getList<P>(url: string, filter?: object, context?: ApiRequestContext, type?: ApiErrorType) {
    const points = await this.getWhole<P[] | Record<string, P> | null>(url, filter, context, type);
    return Object.freeze(Array.isArray(points) ? points : Object.values(points ?? {})) as readonly P[];
  }

  protected getWhole<T>(url: string, filter?: object, context?: ApiRequestContext, type?: ApiErrorType): Promise<T> {
    return this.get({ url, query: { filter } }, { paginationLimit: WHOLE, ...context }, type);
  }

  /** The filter for the points within some kilometres of a position; without them the platform decides. */
  protected around(latitude: number, longitude: number, distance?: number): object {
    return distance
      ? { address: addressOf({ latitude, longitude }), distance }
      : { latitude: String(latitude), longitude: String(longitude) };
  }
}
