/*
 * Resolves an address to a product list and fetches its first page of offers. expect and load use
 * the address as their key and pass the same request, so a screen can start it early and collect
 * the result later with the same address.
 */
import { inject } from '@/framework/ioc';
import { Expected } from '@/framework/utils/requests/Expected';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { ProductGQL } from '@/services/product/identifiers';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';

const SIZE = 10;

/** The first offers of a list that the shop's editors keep, by the list's address. */
export class ShopListService {
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  private readonly fExpected = new Expected<readonly Offer[]>();

  /** Asks while the screen is still being built, for its first call of `load`. */
  expect(address: string): void {
    // The promise is dropped on purpose: the caller doesn't wait here, and load is where the
    // offers are received.
    void this.fExpected.expect(address, () => this.request(address));
  }

  load(address: string): Promise<readonly Offer[]> {
    return this.fExpected.load(address, () => this.request(address));
  }

  private async request(address: string): Promise<readonly Offer[]> {
    const route = await this.gRouteResolverService.resolveRoute(address);
    const productListId = Number(route.dynamic_menu?.product_list_id);
    // An address that leads to no list gives NaN, which is falsy, so the result is empty and no
    // products are requested.
    if (!productListId) return [];
    const { offers } = await this.gProductGQLRepository.getProductsForCustomListV2(
      { itemsPerPage: SIZE, page: 1, productListId, categoryId: Number(route.source_id) },
      { offerBlock: ProductGQLScopeTable.SYNERISE_OFFER_SIMPLE },
    );
    // Frozen to match the readonly type at run time; a caller that wants to sort the offers has to
    // copy them first.
    return Object.freeze(offers);
  }
}
