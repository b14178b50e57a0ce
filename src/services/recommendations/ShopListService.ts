import { inject } from '@/framework/ioc';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { ProductGQL } from '@/services/product/identifiers';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';

const SIZE = 10;
/** Prices may change, and customers too. */
const FRESH = 60_000;

/** The first offers of a list that the shop's editors keep, by the list's address. */
export class ShopListService {
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  private readonly fExpected = new Map<string, { time: number; offers: Promise<readonly Offer[]> }>();

  /** Asks while the screen is still being built, for its first call of `load`. */
  expect(address: string): void {
    const offers = this.request(address);
    offers.catch(() => undefined);
    this.fExpected.set(address, { time: Date.now(), offers });
  }

  async load(address: string): Promise<readonly Offer[]> {
    const expected = this.fExpected.get(address);
    this.fExpected.delete(address);
    const isFresh = expected && Date.now() - expected.time < FRESH;
    return (isFresh && (await expected.offers.catch(() => null))) || this.request(address);
  }

  private async request(address: string): Promise<readonly Offer[]> {
    const route = await this.gRouteResolverService.resolveRoute(address);
    const productListId = Number(route.dynamic_menu?.product_list_id);
    if (!productListId) return [];
    const { offers } = await this.gProductGQLRepository.getProductsForCustomListV2(
      { itemsPerPage: SIZE, page: 1, productListId, categoryId: Number(route.source_id) },
      { offerBlock: ProductGQLScopeTable.SYNERISE_OFFER_SIMPLE },
    );
    return Object.freeze(offers);
  }
}
