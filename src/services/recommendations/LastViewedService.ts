/*
 * Records viewed products under the visitor's id from a cookie and loads the list back, either as
 * the platform returns it or with full offers from GraphQL. Each request goes through asVisitor,
 * which reads the cookie first and turns a failed request into a log entry. Callers therefore
 * learn the outcome from state, not from the promise.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ProductGQL } from '@/services/product/identifiers';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { Recommendations } from './identifiers';
import type { LastViewedRepository } from './LastViewedRepository';
import type { LastViewedRecord } from './records';

const TAG = 'LastViewedService';
/** The tracking script sets it, once the customer has agreed. */
const VISITOR_COOKIE = '_snrs_uuid';

/**
 * A function rather than a constant, so that each call gives an object of its own that can be
 * changed freely.
 */
const nothing = () => ({ results: null as LastViewedRecord | null, resultsV3: null as LastViewedRecord | null });

/** Tells the platform what a visitor looks at, and reads that list. Nothing here fails. */
export class LastViewedService {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(Recommendations.LastViewedRepository) readonly gLastViewedRepository!: LastViewedRepository;

  // prettier-ignore
  readonly offerBlocks: OfferBlocks = [
    'BASE', 'GALLERY', 'CATEGORIES', 'AVAILABILITY', 'FLAGS', 'PRICE', 'OPINIONS', 'OZG', 'PICKUP_DATE', 'EMBLEMS',
    'ATTRIBUTES_SYSTEM', 'PROMOTION_PRICES_SALES_CHANNEL',
  ];

  /** Replaced when the customer leaves, so that what still loads for them ends up nowhere. */
  @OfCustomer() @Serializable('Product:LastViewedService.state') private fState = nothing();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  addLastViewedRequest(productId: number, cookieName = VISITOR_COOKIE): Promise<void> {
    return this.asVisitor(cookieName, `Cannot add product (id: ${productId}) to last viewed`, (uuid) =>
      this.gLastViewedRepository.addToLastViewed(productId, uuid),
    );
  }

  getLastViewedRequest(cookieName = VISITOR_COOKIE): Promise<void> {
    return this.asVisitor(cookieName, 'Cannot load result', async (uuid) => {
      // Cleared first, so a failed or empty answer leaves null and not the previous list.
      this.fState.results = null;
      // JavaScript evaluates this.fState before it awaits, so the result goes to the state object
      // that was current when the request began.
      this.fState.results = (await this.gLastViewedRepository.lastViewed(uuid))?.[0] ?? null;
    });
  }

  getLastViewedRequestGql(cookieName = VISITOR_COOKIE): Promise<void> {
    return this.asVisitor(cookieName, 'Cannot load result GQL', async (uuid) => {
      // Held in a variable because two awaits follow: reading this.fState after the first could
      // give the next customer's object.
      const state = this.fState;
      state.resultsV3 = null;
      const [record] = (await this.gLastViewedRepository.lastViewedV3(uuid)) ?? [];
      // Without a record there is nothing to look up, and resultsV3 stays null.
      if (record) state.resultsV3 = await this.fetchLastViewedByGQL(record);
    });
  }

  private async fetchLastViewedByGQL(record: LastViewedRecord): Promise<LastViewedRecord | null> {
    const ids = record.products?.product_ids;
    // A record without a list of ids gives null, while an empty list is still sent to the
    // repository.
    if (!Array.isArray(ids)) return null;
    const offers = await this.gProductGQLRepository.getProductOffersByProduct('productId', ids, this.offerBlocks);
    // A new object is frozen, so the platform's record stays as it was. The freeze is shallow and
    // doesn't reach into the offers.
    return Object.freeze({ ...record, offers });
  }

  private async asVisitor(cookieName: string, failure: string, work: (uuid: string) => Promise<void>): Promise<void> {
    const uuid = this.gCookieStorage.get(cookieName);
    // A missing cookie is an expected case: it is logged as information, no request is made, and
    // the promise resolves.
    if (!uuid) return this.gLogger.info(TAG, `${failure}. Cookie does not exists`);
    await work(uuid).catch((error: unknown) => this.gLogger.warn(TAG, failure, error));
  }
}
