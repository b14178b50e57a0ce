import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { ViewAwaitedEvent } from '@/framework/navigation/events';
import { Expected } from '@/framework/utils/requests/Expected';
import { ViewName } from '@/services/navigation/viewNames';
import { ProductGQL } from './identifiers';
import type { ProductIdentifierType } from './offer/offerValues';
import type { OfferBlocks } from './queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from './queries/ProductGQLRepository';
import { ProductGQLScopeTable } from './queries/productScopes';
import type { Offer } from './records';

type Identifiers = readonly (number | string)[];
type OfferRequest = [kind: ProductIdentifierType, identifiers: Identifiers, blocks: OfferBlocks, description: string];

const { PRODUCT_SHOW, PRODUCT_SHOW_VARIANT, PRODUCT_RELATIONS, SYNERISE_OFFER_SIMPLE } = ProductGQLScopeTable;
const NESTED = { VARIANT: PRODUCT_SHOW_VARIANT, OFFERS: SYNERISE_OFFER_SIMPLE };
const BY_ID = 'Load offer by id';
const RELATIONS = 'Load offer relations: NEXT_MODEL, SAME_CATEGORY_CROSS_LINK';

/** One product's offer, as its page needs it; null when there is none. */
export class ProductService {
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  private readonly fExpected = new Expected<Offer | null>();
  /** The product whose page finds its offer here already. */
  private fAhead?: number;

  /** Whoever taps a product early has it there by the time that its page is. */
  @OnEvent(ViewAwaitedEvent)
  onViewAwaited({ viewName, params: { productId } }: ViewAwaitedEvent): void {
    if (viewName !== ViewName.PRODUCT_SHOW || typeof productId !== 'number') return;
    if (productId !== this.fAhead) void this.loadAhead(productId);
    this.fAhead = undefined;
  }

  /** For the product whose page is opened next. Never fails: says whether that page finds it here. */
  async loadAhead(productId: number): Promise<boolean> {
    this.fAhead = productId;
    const [isThere] = await Promise.all([
      this.expect('productId', [productId], PRODUCT_SHOW, BY_ID),
      this.expect('productId', [productId], PRODUCT_RELATIONS, RELATIONS),
    ]);
    return isThere;
  }

  loadProductById(productIds: Identifiers, blocks: OfferBlocks = PRODUCT_SHOW) {
    return this.load('productId', productIds, blocks, BY_ID);
  }

  loadProductRelationsById(productIds: Identifiers) {
    return this.load('productId', productIds, PRODUCT_RELATIONS, RELATIONS);
  }

  loadProductByHash(hashes: Identifiers, blocks: OfferBlocks = PRODUCT_SHOW) {
    return this.load('hash', hashes, blocks, 'Load offer with NEXT_MODEL and SAME_CATEGORY_CROSS_LINK relations');
  }

  loadProductRelationsByHash(hashes: Identifiers) {
    return this.load('hash', hashes, PRODUCT_RELATIONS, RELATIONS);
  }

  private expect(...request: OfferRequest): Promise<boolean> {
    return this.fExpected.expect(JSON.stringify(request), () => this.request(...request));
  }

  private load(...request: OfferRequest): Promise<Offer | null> {
    return this.fExpected.load(JSON.stringify(request), () => this.request(...request));
  }

  private async request(...[kind, identifiers, blocks, description]: OfferRequest): Promise<Offer | null> {
    const [offer] = await this.gProductGQLRepository.getProductOffersByProduct(kind, identifiers, blocks, NESTED, {
      description,
    });
    return offer ? this.gApiTransformer.truncateOffer(offer, 'OFFER_DETAILS') : null;
  }
}
