/*
 * Finds the chargers recommended for a product and keeps their offers for reuse across products.
 * `loadChargersOffers` fetches charger ids by group, requests the offers not yet held, and then
 * records the ids as those of the current product. `getChargers` joins these ids with the held
 * offers and sends no request itself. A long absence marks the held data as old, which makes the
 * next load fetch everything it needs anew.
 */
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import type { AccessoriesRepository } from '../accessories/AccessoriesRepository';
import { ProductPage } from '../identifiers';

// prettier-ignore
const OFFER_BLOCKS: OfferBlocks = [
  'BASE', ['GALLERY', { limit: 1 }], 'AVAILABILITY', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'HOT_DEALS', 'OPINIONS',
  'CATEGORIES', ['ATTRIBUTES_SYSTEM', { originalName: ['display_name', 'erp_id', 'producer'] }],
];

/** The chargers that fit a device which comes without one. */
export class RecommendedChargerService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(ProductPage.AccessoriesRepository) readonly gAccessoriesRepository!: AccessoriesRepository;

  readonly offerBlocks = OFFER_BLOCKS;

  @Serializable('TKZ0026A00:RecommendedChargerService.state')
  private fState = {
    isLoading: false,
    /** The last product whose chargers could be had. */
    currentProductId: null as number | null,
    currentProductRecommendations: [] as number[],
    /** Of all products so far. */
    offers: [] as Offer[],
  };

  private readonly fLoads = new Latest();
  /** What is held is from before a long absence. */
  private fIsOld = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  @OnEvent(LongAbsenceEvent)
  onLongAbsence(): void {
    // Only marks the data. The old offers can still be read until a later load succeeds in
    // replacing them.
    this.fIsOld = true;
  }

  /** False after a failure: `getChargers` gives null then, or the old ones, and the next call tries again. */
  async loadChargersOffers(productId: number): Promise<boolean> {
    const isLatest = this.fLoads.begin();
    // Stays false when the current product is merely refreshed after an absence, so that refresh
    // runs without a loading state.
    this.fState.isLoading = productId !== this.fState.currentProductId;
    // The token above is taken before this return on purpose. If product 1 is current and 2 is
    // still loading, asking for 1 again returns at once and keeps 2 from becoming current.
    if (!this.fState.isLoading && !this.fIsOld) return true;
    try {
      // The last argument selects the charger drawer's groups. This query also fails for an
      // unknown product, which ends in the `catch` below.
      const groups = await this.gAccessoriesRepository.getGroupedAccessoriesIds(productId, null, true);
      const ids = groups.flatMap(({ accessories }) => accessories);
      const offers = deepFreeze(await this.loadOffers(ids));
      // Old offers are dropped, otherwise the new ones are appended. With 4 held and ids [4, 6],
      // only 6 is requested and both are then held.
      this.fState.offers = [...(this.fIsOld ? [] : this.fState.offers), ...offers];
      // Must follow both `loadOffers` and the merge, which read the flag. After a failure it stays
      // set, so the next call fetches again.
      this.fIsOld = false;
      // An overtaken load still adds its offers for later use, but must not change which product
      // is current.
      if (!isLatest()) return true;
      this.fState.currentProductRecommendations = ids;
      this.fState.currentProductId = productId;
      return true;
    } catch (error) {
      const message = `Cannot load recommended chargers for: ${productId}`;
      this.gLogger.warn('RecommendedChargerService:loadChargersOffers', message, error);
      return false;
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  /** Loads the offers of the products that aren't there yet. */
  loadOffers(productIds: number[]): Promise<Offer[]> {
    // While the data is old no held offer counts, so all the ids are requested.
    const missing = productIds.filter((id) => this.fIsOld || !this.offerOf(id));
    return this.gProductGQLRepository.getProductOffersByProduct(
      ProductIdentifierType.PRODUCT_ID,
      missing,
      OFFER_BLOCKS,
    );
  }

  /**
   * Null means this product isn't the current one; an empty array means it is, but has no chargers
   * to show.
   */
  getChargers(productId: number): Offer[] | null {
    if (productId !== this.fState.currentProductId) return null;
    // Follows the order of the ids and skips those without an offer: with ids [4, 6] and only 6
    // held, the result is just the offer of 6.
    return this.fState.currentProductRecommendations.flatMap((id) => this.offerOf(id) ?? []);
  }

  private offerOf(productId: number): Offer | undefined {
    return this.fState.offers.find(({ product_id }) => product_id === productId);
  }
}
