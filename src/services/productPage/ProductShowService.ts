import type { ApiTransformer } from '@/api/ApiTransformer';
import { elementDestinationHeaders } from '@/api/elementDestination';
import { Ondrel } from '@/api/identifiers';
import { OndrelGQLScopes } from '@/api/responseScopes';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import { within } from '@/framework/utils/time/within';
import type { VirtualPageViewContext } from '@/services/navigation/VirtualPageViewContext';
import { Product, ProductGQL } from '@/services/product/identifiers';
import type { ListingFilter } from '@/services/product/queries/listingRecords';
import { ProductIdentifierType, RelationType, RelationZone } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { ProductRepository } from '@/services/product/ProductRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { ProductService } from '@/services/product/ProductService';
import type { Offer } from '@/services/product/records';
import { ProductShowLoadedEvent } from './events';

/** For a variant, in milliseconds. */
const LONGEST_WAIT = 3000;

/** Whether a tile has told that it was seen, by list and service. */
type Impressions = Record<string, Record<string, boolean>>;

/** The additionals can't be asked for before the product is known, so what the page's top shows of them comes here. */
const BY_IDENTIFIER: OfferBlocks = [
  ...ProductGQLScopeTable.PRODUCT_SHOW.filter((block) => block[0] !== 'RELATION'),
  'EMBLEMS',
  'IS_OUTLET',
  'IS_RENEWED',
  'OZG',
  'PICKUP_DATE',
  [
    'RELATION',
    {
      types: [
        RelationType.OUTLET,
        RelationType.RENEWED_PRODUCT,
        RelationType.COLLECTION_VARIANT,
        RelationType.NEXT_MODEL,
      ],
      zones: [RelationZone.OUTLET_PRODUCT_LIST, RelationZone.OUTLET_CARD, RelationZone.NEXT_MODEL_CARD],
    },
  ],
];

/** The data of one open product page, which all its sections read. */
export class ProductShowService {
  /** The service of the product page shown last, for services outside any page. */
  static current: ProductShowService | null = null;
  /** The variant whose page opens next: its variants stand where they stood on the screen when it was tapped. */
  static tapped: { productId: number; top: number; offers: readonly Offer[] | null } | null = null;

  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;
  @inject(Product.ProductRepository) readonly gProductRepository!: ProductRepository;
  @inject(Product.ProductService) readonly gProductService!: ProductService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @Serializable('Product:ProductShowService.state')
  private fState = {
    offer: null as Offer | null,
    /** The last load of the offer failed. Without it, no offer means that there is no such product. */
    isError: false,
    productVariantsList: null as readonly Offer[] | null,
    isVariantAwaited: false,
    /** The compatible products. */
    productRelationsList: null as readonly Offer[] | null,
    postcode: '',
    filters: [] as ListingFilter[],
    isSimilarFiltersLoading: false,
    isCompatibleProductsLoading: false,
    currentContext: null as VirtualPageViewContext | null,
    isImpressionEventSent: {} as Impressions,
    isImpressionEventSentV2: {} as Impressions,
    isServicesModalOpen: false,
  };

  private readonly fOfferLoads = new Latest();
  private readonly fSections = new Requests(this);
  private readonly fSimilarFilters = new Requests(
    this,
    ({ isLoading }) => (this.fState.isSimilarFiltersLoading = isLoading),
  );

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get additionals(): Offer | null {
    const { offer } = this.fState;
    return offer && this.gProductListAdditionalService.getAdditionals(offer.product_id);
  }

  /** What the offer has wins. */
  get offerWithAdditionals(): Offer | null {
    const { offer } = this.fState;
    return offer && this.gProductListAdditionalService.withAdditionals(offer);
  }

  get variantsProductIds(): number[] {
    const groups = this.offerWithAdditionals?.variants ?? [];
    return groups.flatMap(({ offers }) => Object.values(offers).map(({ product_id }) => product_id));
  }

  /** After a failure the page keeps the offer that it had. */
  async loadProductByProductId(productId: number, force = false): Promise<void> {
    if (this.fState.offer?.product_id === productId && !force) return;
    const isLoaded = await this.loadOffer('product id', async () => {
      const [offer, related] = await Promise.all([
        this.gProductService.loadProductById([productId]),
        // The product can be bought without them.
        this.gProductService.loadProductRelationsById([productId]).catch(() => null),
      ]);
      const relations = (related ?? offer)?._embedded?.relations;
      return offer && { ...offer, _embedded: { ...offer._embedded, relations } };
    });
    if (isLoaded) this.gEvents.publish(ProductShowLoadedEvent, {});
  }

  /** After a failure the page keeps the offer that it had. */
  async loadProductByProductIdentifier(
    identifierName: typeof ProductIdentifierType.ERP_ID | typeof ProductIdentifierType.PRE_INDEX,
    values: readonly (string | number)[],
  ): Promise<void> {
    await this.loadOffer('product erp id', async () => {
      const [offer = null] = await this.gProductGQLRepository.getProductOffersByProduct(
        identifierName,
        values,
        BY_IDENTIFIER,
        { VARIANT: ProductGQLScopeTable.PRODUCT_LIST_VARIANT, OFFERS: ProductGQLScopeTable.SYNERISE_OFFER_SIMPLE },
        { headers: elementDestinationHeaders(this.gAppService.getConfig()) },
      );
      return offer;
    });
  }

  /**
   * Opens a variant once all is there that its page begins with. Where that takes long or has failed, the page begins
   * with its outline.
   */
  async openVariant(productId: number, open: (isThere: boolean) => Promise<void>): Promise<void> {
    if (this.fState.isVariantAwaited) return;
    this.fState.isVariantAwaited = true;
    try {
      const scope = OndrelGQLScopes.OFFER_ADDITIONAL_SIMPLE;
      const loads = Promise.all([
        this.gProductService.loadAhead(productId),
        this.gProductListAdditionalService.loadOfferAdditionals({ productId, scope }),
      ]);
      const isThere = (await within(LONGEST_WAIT, loads, () => [false])).every(Boolean);
      // Else this page moves away as from any other.
      this.fState.isVariantAwaited = isThere;
      await open(isThere);
    } finally {
      this.fState.isVariantAwaited = false;
    }
  }

  /** On the page of a variant that was tapped, says where its variants stand at first. */
  takeTapped(productId?: number): number | undefined {
    const { tapped } = ProductShowService;
    ProductShowService.tapped = null;
    if (!tapped || tapped.productId !== productId) return undefined;
    this.fState.productVariantsList = tapped.offers;
    return tapped.top;
  }

  loadProductVariants(): Promise<void> {
    return this.fSections.load(
      'ProductVariants.mounted',
      () =>
        this.gProductGQLRepository.getProductOffersByProduct(
          ProductIdentifierType.PRODUCT_ID,
          [...new Set(this.variantsProductIds)],
          ProductGQLScopeTable.VARIANT_OFFER,
          { VARIANT: ['ID', 'PRODUCT_ID'] },
        ),
      (offers) => (this.fState.productVariantsList = deepFreeze(offers)),
      { message: 'Cannot load offers for variants' },
    );
  }

  /** The compatible products. A failure reaches the caller. */
  async loadProductAdditionalLink(productIds: number[]): Promise<void> {
    this.fState.isCompatibleProductsLoading = true;
    try {
      const offers = await this.gProductGQLRepository.getProductOffersByProduct(
        ProductIdentifierType.PRODUCT_ID,
        productIds,
        ProductGQLScopeTable.RELATIONS,
        undefined,
        { description: 'Load product offer for product_list_relation' },
      );
      this.fState.productRelationsList = deepFreeze(offers);
    } finally {
      this.fState.isCompatibleProductsLoading = false;
    }
  }

  loadSimilarFilters(productId: number): Promise<void> {
    const { FILTER_SIMPLE, FILTER_VALUE_SIMPLE } = OndrelGQLScopes;
    return this.fSimilarFilters.load(
      'TKZ0026M01:ProductShowCustomService.loadSimilarFilters',
      () => this.gProductRepository.getProductsFilters(productId),
      ({ filters }) =>
        (this.fState.filters = this.gApiTransformer.truncateFilters(filters, FILTER_SIMPLE, FILTER_VALUE_SIMPLE)),
      { message: 'Cannot load similar filters' },
    );
  }

  /** Shows another look of a gift card in the page's place. A failure reaches the caller. */
  async giftCardOffer(productId: number): Promise<void> {
    const isLatest = this.fOfferLoads.begin();
    const offer = await this.gProductRepository.getProductOfferById(productId);
    if (!offer) throw new Error(`No offer of product ${productId}`);
    if (isLatest()) this.fState.offer = deepFreeze(offer);
  }

  /** The outlet and the renewed pieces. */
  productRelatedOffers(): Offer[] {
    return (this.additionals?._embedded?.relations ?? [])
      .filter(({ zone }) => zone === RelationZone.OUTLET_PRODUCT_LIST)
      .filter(({ type }) => type === RelationType.OUTLET || type === RelationType.RENEWED_PRODUCT)
      .flatMap(({ offers }) => offers ?? []);
  }

  /** These come with the offer; nobody asks for them among the additionals. */
  productNextModelOffers(): Offer[] {
    const relation = this.fState.offer?._embedded?.relations?.find(
      ({ type, zone }) => type === RelationType.NEXT_MODEL && zone === RelationZone.NEXT_MODEL_CARD,
    );
    return relation?.offers ?? [];
  }

  setContext(context: VirtualPageViewContext): void {
    this.fState.currentContext = context;
  }

  setPostCode(postcode: string): void {
    this.fState.postcode = postcode;
  }

  setServicesModalOpen(isOpen: boolean): void {
    this.fState.isServicesModalOpen = isOpen;
  }

  setImpressionEventSent(value: boolean, list: string | number, key: string | number): void {
    mark(this.fState.isImpressionEventSent, value, list, key);
  }

  setImpressionEventSentV2(value: boolean, list: string | number, key: string | number): void {
    mark(this.fState.isImpressionEventSentV2, value, list, key);
  }

  /** True when the answer is now the page's. */
  private async loadOffer(by: string, request: () => Promise<Offer | null>): Promise<boolean> {
    const isLatest = this.fOfferLoads.begin();
    try {
      const offer = await request();
      if (!isLatest()) return false;
      // An offer that didn't change draws nothing anew.
      if (!isEqual(offer, this.fState.offer)) this.fState.offer = offer && deepFreeze(offer);
      this.fState.isError = false;
      return true;
    } catch (error) {
      if (isLatest()) this.fState.isError = true;
      this.gLogger.warn('ProductShowService:loadProductByProductId', `Cannot load offer by ${by}`, error);
      return false;
    }
  }
}

function mark(impressions: Impressions, value: boolean, list: string | number, key: string | number): void {
  impressions[list] = { ...impressions[list], [key]: value };
}
