/*
 * Finds the outlet and renewed counterparts of a product and works out the prices and condition to
 * show for them. The counterparts are read synchronously from the relations in the additional
 * data, so before that is loaded a product looks as if it had none. Full offers come by a second
 * path: `loadRelatedOfferProducts` fetches one into the serializable state, where
 * `getOutletProduct` finds it. In the e-catalogue application, prices come from that catalogue's
 * own additional data, which `loadOutletProductData` requests for the related offer.
 */
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { isEcatalogApp } from '@/services/common/settings/isEcatalogApp';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import type { ECatalogAdditionals, ECatalogAdditionalService } from '../prices/ECatalogAdditionalService';
import { Product, ProductGQL } from '../identifiers';
import { getOfferAttribute } from './OfferHelpers';
import { RelationType, RelationZone } from './offerValues';
import { getCodePrice, getShownPrice } from '../prices/PriceDisplayHelpers';
import type { OfferBlocks } from '../queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '../queries/ProductGQLRepository';
import type { ProductListAdditionalService } from '../queries/ProductListAdditionalService';
import type { Offer } from '../records';

// prettier-ignore
export const EXTENDED_OUTLET_OFFER_BLOCKS: OfferBlocks = [
  'BASE', 'GALLERY', 'AVAILABILITY', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS', 'EMBLEMS', 'POSTSCRIPTS',
  'CATEGORIES', 'ATTRIBUTES_SYSTEM', 'ATTRIBUTES_KEY', 'MENU_ITEM_ATTRIBUTES', 'OPINIONS', 'HOT_DEALS', 'IS_OUTLET',
  'IS_RENEWED', 'AVAILABLE_IN_STORE', 'SWITCHES', 'MARKETPLACE_SELLERS',
];

/**
 * Links a new product with its outlet and renewed pieces, and these with the new product. It reads the
 * products' additional data, which whoever shows them has loaded.
 */
export class OutletTabService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  /**
   * Null where nothing is bound, hence the optional calls on it.
   */
  @injectOptional(Product.ECatalogAdditionalService)
  readonly gECatalogAdditionalService!: ECatalogAdditionalService | null;

  /**
   * `load` adds offers and nothing in this class removes them, so the list grows with the products
   * visited.
   */
  @Serializable('TKZ0026A00:OutletTabService.state')
  private fState = { offerOutletProducts: [] as Offer[], outletDescription: '' };

  private readonly fLoads = new SharedRequests<void>();

  /**
   * The live object and not a copy, so readers see what `load` adds later.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isEcatalog(): boolean {
    return isEcatalogApp(this.gAppService.getConfig().name);
  }

  getAdditionals(productId: number): Offer | null {
    return this.gProductListAdditionalService.getAdditionals(productId);
  }

  /**
   * Null outside the e-catalogue even if the service is bound and holds data. `price` relies on
   * this to fall back to the shown price.
   */
  getEcatalogAdditionals(productId: number): ECatalogAdditionals | null {
    return (this.isEcatalog && this.gECatalogAdditionalService?.getAdditionals(productId)) || null;
  }

  /** The cheapest one. */
  relatedProductOffer(offer: Offer, type: RelationType): Offer | null {
    // Takes the first relation of the type in whatever zone, unlike `listedOffers`.
    const offers = this.relationsOf(offer.product_id).find((relation) => relation.type === type)?.offers ?? [];
    // Sorts a copy, since the array belongs to the additional data that others read. The order
    // goes by `price_gross`, not by the shown price that `getSortedProductsByPrice` uses.
    return [...offers].sort((one, other) => (one.price_gross ?? 0) - (other.price_gross ?? 0))[0] ?? null;
  }

  /**
   * The attribute is checked first: without `outlet_description` the result is null, whatever
   * relations there are.
   */
  relatedOutletProductOffer(offer: Offer): Offer | null {
    return getOfferAttribute(offer, 'outlet_description') ? this.relatedProductOffer(offer, RelationType.OUTLET) : null;
  }

  relatedRenewedProductOffer(offer: Offer): Offer | null {
    return offer.is_renewed ? this.relatedProductOffer(offer, RelationType.RENEWED_PRODUCT) : null;
  }

  /**
   * In the e-catalogue an offer without catalogue prices yields 0 and not its shown price; `price`
   * differs in exactly this.
   */
  relatedProductPrice(offer: Offer | null): number {
    if (!offer) return 0;
    return this.isEcatalog ? (this.ecatalogPriceOf(offer) ?? 0) : getShownPrice(offer);
  }

  relatedOutletProductPrice(offer: Offer): number {
    return this.relatedProductPrice(this.relatedOutletProductOffer(offer));
  }

  relatedRenewedProductPrice(offer: Offer): number {
    return this.relatedProductPrice(this.relatedRenewedProductOffer(offer));
  }

  getOutletRelatedProducts(productId: number): Offer[] {
    return this.listedOffers(productId, RelationType.OUTLET);
  }

  getRenewedRelatedProducts(productId: number): Offer[] {
    return this.listedOffers(productId, RelationType.RENEWED_PRODUCT);
  }

  getSortedProductsByPrice(offers: readonly Offer[]): Offer[] {
    // The copy keeps the caller's array, often one from the additional data, in its own order.
    return [...offers].sort((one, other) => getShownPrice(one) - getShownPrice(other));
  }

  getSortedOutletProductsByPrice(productId: number): Offer[] {
    return this.getSortedProductsByPrice(this.getOutletRelatedProducts(productId));
  }

  getSortedRenewedProductsByPrice(productId: number): Offer[] {
    return this.getSortedProductsByPrice(this.getRenewedRelatedProducts(productId));
  }

  /** 0 without a promotion. */
  getPromoPrice(offer: Offer): number {
    return getCodePrice(offer);
  }

  price(offer: Offer | null): number {
    if (!offer) return 0;
    // The operators differ for a reason: a B2B price of 0 is passed over, but a catalogue price of
    // 0 stands, and only null leads to the shown price. With no B2B price, no catalogue prices and
    // a shown price of 199, the result is 199.
    return offer.b2b?.price || (this.ecatalogPriceOf(offer) ?? getShownPrice(offer));
  }

  /** In what condition the piece is. */
  conditionOf(offer: Offer): string {
    // The groups are flattened because the condition may be in any of them. It serves only when
    // the offer has no `outlet_description`; with neither, the text is empty.
    const attributes = offer.specification?.flatMap((group) => group.attributes) ?? [];
    const condition = attributes.find((attribute) => attribute.original_name === 'stan produktu');
    return getOfferAttribute(offer, 'outlet_description') ?? condition?.extended_values?.[0]?.hint ?? '';
  }

  setStateDescription(offer: Offer | null): void {
    // Null leaves the previous description in place, while an offer without a condition replaces
    // it with an empty text.
    if (offer) this.fState.outletDescription = this.conditionOf(offer);
  }

  getOutletProduct(productId: number): Offer | null {
    // Knows only offers already in the state, so null can also mean that the load hasn't finished
    // or has failed.
    return this.fState.offerOutletProducts.find((offer) => offer.product_id === productId) ?? null;
  }

  /** For `getOutletProduct`. Never fails. */
  async loadRelatedOfferProducts(productId: number): Promise<void> {
    // A product that is already in the state isn't fetched again. A failed load adds nothing, so a
    // later call passes this check once more. The product's id is the key under which the load
    // runs.
    if (!this.getOutletProduct(productId)) await this.fLoads.run(String(productId), () => this.load(productId));
  }

  /** The e-catalogue's prices of the offer that an outlet piece is compared with. Never fails. */
  async loadOutletProductData(offer: Offer): Promise<void> {
    // Comes from the additional data, so this must be called after that is loaded; otherwise there
    // is no related offer and nothing is requested.
    const related = this.relatedOutletProductOffer(offer);
    try {
      if (related) await this.gECatalogAdditionalService?.loadAdditionalForOffer(related.product_id);
    } catch (error) {
      this.gLogger.warn('OutletTabService::loadOutletProductData', 'Cannot get e-catalog data', error);
    }
  }

  private ecatalogPriceOf(offer: Offer): number | null {
    const prices = this.getEcatalogAdditionals(offer.product_id)?.ecatalog;
    // Null says that there are no catalogue prices at all, which callers treat differently from 0.
    // A missing or zero discounted price gives way to the regular one: with only a `price` of
    // "149.99" the result is 149.99. `Number` turns an unreadable value into NaN, which is falsy
    // and is skipped too.
    return prices ? Number(prices.price_after_code_discount) || Number(prices.price) || 0 : null;
  }

  private async load(productId: number): Promise<void> {
    const tag = 'OutletTabService:loadRelatedOfferProducts';
    try {
      // Asks for a single product, so only the first offer of the response matters.
      const [offer] = await this.gProductGQLRepository.getProductOffersByProduct(
        'productId',
        [productId],
        EXTENDED_OUTLET_OFFER_BLOCKS,
      );
      // An empty response isn't an exception, so it is logged separately. Both ways the promise
      // resolves, and callers learn the outcome from `getOutletProduct`.
      if (offer) this.fState.offerOutletProducts.push(offer);
      else this.gLogger.error(tag, 'Cannot load additionals for offer - response is empty.');
    } catch (error) {
      this.gLogger.error(tag, 'Cannot load additionals for offer', error);
    }
  }

  /**
   * Gives an empty list both for data not yet loaded and for a product without relations, so
   * callers need no null checks.
   */
  private relationsOf(productId: number) {
    return this.getAdditionals(productId)?._embedded?.relations ?? [];
  }

  private listedOffers(productId: number, type: RelationType): Offer[] {
    // The zone is filtered before the type is sought. If a relation of the same type stood earlier
    // in another zone, searching by type alone would return that one's offers.
    const listed = this.relationsOf(productId).filter(({ zone }) => zone === RelationZone.OUTLET_PRODUCT_LIST);
    return listed.find((relation) => relation.type === type)?.offers ?? [];
  }
}
