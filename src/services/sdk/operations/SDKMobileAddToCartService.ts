import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { AddToCartService } from '@/services/cart/AddToCartService';
import { Cart } from '@/services/cart/identifiers';
import { EditorAddToCartEvent } from '@/services/content/events';
import { Product } from '@/services/product/identifiers';
import type { ProductRepository } from '@/services/product/ProductRepository';

interface AddRequest {
  productId: number | string;
  quantity?: number;
  /** The product's place in the script's list. */
  index?: number;
}

/** A page script's add button does what the application's own does, pre-cart included. */
export class SDKMobileAddToCartService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Cart.AddToCartService) readonly gAddToCartService!: AddToCartService;
  @inject(Product.ProductRepository) readonly gProductRepository!: ProductRepository;

  /** True exactly when the product went into the cart. Fails for one that doesn't exist. */
  async addToCart({ productId, quantity = 1, index = 0 }: AddRequest): Promise<boolean> {
    const offer = await this.gProductRepository.getProductOfferById(Number(productId));
    this.gEvents.publish(EditorAddToCartEvent);
    if (!offer) throw new Error(`ExtEditorApiService::addToCart() - could not find offer with id: ${productId}`);
    let isAdded = false;
    await this.gAddToCartService.addToCart({
      data: { offer, quantity },
      page: null,
      showPreCart: true,
      tracking: { productIndex: index },
      onAdded: () => (isAdded = true),
    });
    return isAdded;
  }
}
