import { BaseComponent, inject, Prop } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CartElement } from '@/services/cart/contract/records';
import type { Offer } from '@/services/product/records';

/** A card under a product in the cart. */
export abstract class LineCard extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly cartElement!: CartElement;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  get offer(): Offer {
    return this.cartElement.cart_item._embedded.offer;
  }

  /** What follows the name of something that each piece of the line has. */
  get quantityText(): string {
    const { quantity } = this.cartElement;
    return quantity > 1 ? this.gTranslationService.translate('Checkout.Product.Warranties.Quantity', { quantity }) : '';
  }
}
