/*
 * Lets page scripts change and query the wish list and the comparison by product id. Changes first
 * turn the id into an offer, because the list services work on offers: the wish list path throws
 * when there is none, while the comparison path gets null and answers false. The queries skip that
 * step and ask the lists by numeric id. The lists themselves are kept by the injected services,
 * and nothing is stored here.
 */
import { inject } from '@/framework/ioc';
import type { CompareGroupsService } from '@/services/comparison/CompareGroupsService';
import type { CompareProductsService } from '@/services/comparison/CompareProductsService';
import { Comparison } from '@/services/comparison/identifiers';
import { Product } from '@/services/product/identifiers';
import type { ProductRepository } from '@/services/product/ProductRepository';
import type { Offer } from '@/services/product/records';
import { WishList } from '@/services/wishList/identifiers';
import type { WishListManagerService } from '@/services/wishList/WishListManagerService';
import type { WishListService } from '@/services/wishList/WishListService';
import { SDK } from '../identifiers';
import type { EditorProductsService } from './EditorProductsService';

type Id = number | string;

/** The wish list and the comparison, for the editors' scripts. A change answers whether it was made. */
export class EditorListsService {
  @inject(Comparison.CompareGroupsService) readonly gCompareGroupsService!: CompareGroupsService;
  @inject(Comparison.CompareProductsService) readonly gCompareProductsService!: CompareProductsService;
  @inject(Product.ProductRepository) readonly gProductRepository!: ProductRepository;
  @inject(SDK.EditorProductsService) readonly gEditorProductsService!: EditorProductsService;
  @inject(WishList.WishListManagerService) readonly gWishListManagerService!: WishListManagerService;

  async addToWishlist({ productId }: { productId: Id }): Promise<boolean> {
    // Both lookups run side by side. An unknown product rejects the whole call, so the caller gets
    // an error and not false.
    const [offer, wishList] = await Promise.all([this.getOffer(productId, 'addToWishlist'), this.getWishList()]);
    // The manager may answer null instead of a wish list, and the change then counts as not made.
    return wishList?.add(offer) ?? false;
  }

  async removeFromWishlist({ productId }: { productId: Id }): Promise<boolean> {
    const [offer, wishList] = await Promise.all([this.getOffer(productId, 'fnRemoveFromWishlist'), this.getWishList()]);
    return wishList?.remove(offer) ?? false;
  }

  async canAddToWishlist({ productIds }: { productIds: Id[] }) {
    const wishList = await this.getWishList();
    // The lookup needs a number, but the answer repeats the id as it was given: '123' is looked up
    // as 123 and returned as '123'.
    return productIds.map((productId) => ({ productId, canAdd: !wishList?.hasItem(Number(productId)) }));
  }

  /** Takes the first of the products. */
  async addToCompare({ productIds }: { productIds: Id[] }): Promise<boolean> {
    const offer = await this.getComparable(productIds[0]);
    if (!offer) return false;
    await this.gCompareProductsService.addProduct(offer, false);
    // The list is asked after addProduct has finished, so the answer tells whether the offer is on
    // it now.
    return this.gCompareProductsService.isProductOnUserComparelist(offer);
  }

  async removeFromCompare({ productId }: { productId: Id }): Promise<boolean> {
    const offer = await this.getComparable(productId);
    if (offer) await this.gCompareProductsService.removeProduct(offer);
    return offer !== null;
  }

  async canAddToCompare({ productIds }: { productIds: Id[] }) {
    const comparison = this.gCompareProductsService;
    // While the state is marked as loading its contents cannot be relied on, so loadProducts is
    // awaited before the list is asked.
    if (comparison.state.isLoading) await comparison.loadProducts();
    return productIds.map((productId) => ({
      productId,
      canAdd: !comparison.isProductOnUserComparelist({ product_id: Number(productId) }),
    }));
  }

  async getCompareProductListLength({ categoryNames }: { categoryNames?: string[] } = {}): Promise<number> {
    // Without names the answer is 0 and no groups are loaded. Otherwise the first name alone
    // counts: ['A', 'B'] gives the size of group A, or 0 if there is no such group.
    if (!categoryNames?.length) return 0;
    await this.gCompareGroupsService.loadGroups();
    return this.gCompareGroupsService.getCompareGroupByCategoryName(categoryNames[0])?.items.length ?? 0;
  }

  private getWishList(): Promise<WishListService | null> {
    return this.gWishListManagerService.waitForDefaultWishList();
  }

  private async getOffer(productId: Id, caller: string): Promise<Offer> {
    const offer = await this.gProductRepository.getProductOfferById(Number(productId));
    if (!offer) throw new Error(`EditorApiService::${caller}() - cannot find offer with productId: ${productId}.`);
    return offer;
  }

  private async getComparable(id?: Id): Promise<Offer | null> {
    // An empty productIds array arrives here as undefined and gives null without a request, which
    // addToCompare turns into false.
    return id ? this.gEditorProductsService.getProduct({ id, scope: 'COMPARISON_OFFER' }) : null;
  }
}
