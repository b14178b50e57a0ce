/*
 * Builds the product-offer URLs for accessories and reads them through the base class's `get`.
 * Four of the five queries go through `getList`, which turns a not-found answer into an empty list
 * and logs a warning. The grouped identifiers query calls `get` directly, so its caller has to
 * handle that answer as a failure. A store, when given, travels as a query filter, while page size
 * and `stateless` travel in the request context.
 */
import { nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { ApiQuery, ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { Offer } from '@/services/product/records';
import type { AccessoriesGroup, NamedAccessories } from '../records';

type PosId = number | string | null;

interface ListRequest {
  productId: number;
  paginationLimit?: number;
}

const LIST_SIZE = 20;
const ALL = { paginationLimit: 99 };

/** The offers that go with a product, in one list or in groups. An unknown product has none. */
export class AccessoriesRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly errorType = ApiErrorType.ACCESSORIES;

  /**
   * Each entry wraps its offer in an object, unlike `getAccessoriesForGroup`, which gives bare
   * offers.
   */
  getProductAccessories({ productId, paginationLimit = LIST_SIZE }: ListRequest): Promise<{ offer: Offer }[]> {
    return this.getList(productId, 'accessories', {}, { paginationLimit });
  }

  getProductAccessoriesIds(request: ListRequest & { posId?: PosId; stateless?: boolean }): Promise<number[]> {
    const { productId, posId, paginationLimit = LIST_SIZE, stateless } = request;
    return this.getList(productId, 'accessories-ids', inStore(posId), { paginationLimit, stateless });
  }

  getGroupedProductAccessories(productId: number, posId?: PosId): Promise<AccessoriesGroup[]> {
    const query = { response_scope: 'offer_synerise_simple', ...inStore(posId) };
    return this.getList(productId, 'accessories-groups', query, ALL);
  }

  getAccessoriesForGroup(productId: number, groupId: number, posId?: PosId): Promise<Offer[]> {
    return this.getList(productId, `accessories-groups/${groupId}/accessories`, inStore(posId), ALL);
  }

  /** Fails for an unknown product too. */
  getGroupedAccessoriesIds(productId: number, posId?: PosId, showInChargerDrawer = false): Promise<NamedAccessories[]> {
    // The two filters exclude each other: with `showInChargerDrawer` set, `posId` isn't sent even
    // if it was given.
    const query = showInChargerDrawer ? { filter: { showInChargerDrawer } } : inStore(posId);
    return this.get({ url: `/product-offers/${productId}/all-accessories-groups`, query });
  }

  private async getList<T>(productId: number, resource: string, query: ApiQuery, context: ApiRequestContext) {
    const url = `/product-offers/${productId}/${resource}`;
    const list = await this.get<T[]>({ url, query }, context).catch(nullFor(HttpStatusCode.NOT_FOUND));
    // Null stands for not found here. An empty array is truthy, so a product that is known but has
    // no accessories gives no warning.
    if (!list) this.gLogger.warn('AccessoriesRepository', `Cannot find ${resource} for productId '${productId}'`);
    return list ?? [];
  }
}

/**
 * Any falsy store leaves the filter out: 12 gives `{ filter: { posId: 12 } }`, while null,
 * undefined and 0 give an empty query.
 */
function inStore(posId?: PosId): ApiQuery {
  return posId ? { filter: { posId } } : {};
}
