/*
 * Loads the sets that hold a product and puts a set's offer into the cart. Loading takes two
 * requests, one after the other: the sets themselves, then the offers of the products that stand
 * for them, cut down to what is needed. Both lists enter the state together, in a new object, so a
 * reader doesn't see sets from one load beside offers from another. When loads overlap, only the
 * one begun last may change the state.
 */
import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { OndrelGQLScopes } from '@/api/responseScopes';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { ProductPage } from '../identifiers';
import type { ProductSet } from '../records';
import type { SetsRepository } from './SetsRepository';

// prettier-ignore
const SETS_SCOPE: OfferBlocks = [
  'ID', 'NAME', 'PRODUCT_ID', 'CATEGORIES', 'TYPE', 'AVAILABILITY',
  ['ATTRIBUTES_SYSTEM', { originalName: ['erp_id', 'pre_index', 'points', 'GSPREMIA', 'product_group'] }],
  'PRICE', 'PICKUP_DATE', 'OZG',
];

/** The sets that hold a page's product. */
export class SetsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(ProductPage.SetsRepository) readonly gSetsRepository!: SetsRepository;
  /**
   * Null where no cart is bound, so it has to be checked before use.
   */
  @injectOptional(Cart.CartService) readonly gCartService!: CartService | null;

  readonly setsScope = SETS_SCOPE;

  @Serializable('Product:SetsServiceState.state')
  private fState = {
    sets: [] as readonly ProductSet[],
    /** The sets' own offers, with what analytics reads of them. */
    offerBySets: [] as readonly Offer[],
    isError: false,
  };

  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** False after a failure, which `isError` tells too. With `isQuiet` the sets that are shown outlast it. */
  async loadSets({ productId, isQuiet = false }: { productId: number; isQuiet?: boolean }): Promise<boolean> {
    // Taken before the first request. If a second load begins while this one waits, `isLatest`
    // turns false here, and a late answer or failure can't overwrite the newer result.
    const isLatest = this.fLoads.begin();
    try {
      const sets = deepFreeze(await this.gSetsRepository.getProductSets(productId));
      // Needs the first answer: sets whose main offers are products 7 and 9 lead to a query for
      // [7, 9]. If this request fails, the sets already fetched aren't stored either.
      const offers = await this.gProductGQLRepository.getProductOffersByProduct(
        ProductIdentifierType.PRODUCT_ID,
        sets.map((set) => set.main_offer.product_id),
        SETS_SCOPE,
        undefined,
        { description: `Load sets for product ${productId}` },
      );
      const offerBySets = deepFreeze(this.gApiTransformer.truncateOffers(offers, OndrelGQLScopes.OFFER_MAIN_SET));
      // A load that was overtaken still returns true: the result tells that the requests
      // succeeded, not that the state changed.
      if (isLatest()) this.fState = { sets, offerBySets, isError: false };
      return true;
    } catch (error) {
      // Looks at the sets held when the failure arrives. If some are kept, `isError` isn't set
      // either, and the returned false is the caller's only sign; a quiet load with nothing to
      // keep fails like any other.
      const areKept = isQuiet && this.fState.sets.length > 0;
      if (isLatest() && !areKept) this.fState = { sets: [], offerBySets: [], isError: true };
      this.gLogger.warn('Product:SetsService.loadSets()', 'Cannot load sets', error);
      return false;
    }
  }

  /** Never fails: the cart tells the customer what went wrong. A busy cart takes nothing. */
  async addSetToCart(offer: Offer, quantity = 1): Promise<void> {
    const tag = 'Product:SetsService.addSetToCart()';
    if (!this.gCartService) {
      this.gLogger.warn(tag, 'CartRepository is not loaded');
      return;
    }
    try {
      // Awaited inside the `try`, since a rejection would otherwise get past the `catch`. The
      // caller can't tell success from failure by the promise, which resolves to nothing in both
      // cases.
      await this.gCartService.addToCart({ offer, quantity });
    } catch (error) {
      this.gLogger.warn(tag, 'Cannot add set to cart.', error);
    }
  }
}
