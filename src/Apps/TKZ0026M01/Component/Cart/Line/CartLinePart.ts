/*
 * Gathers what the components of a cart line show, all derived from the one `cartElement` they are
 * given. The offer in the line is the base; additional data fetched separately for the product is
 * merged over it or consulted first once it is there. Nothing is stored here, so the values follow
 * the line and the services.
 */
import { BaseComponent, inject, Prop } from '@/framework/components';
import { isAccountPlus, offerOf, periodOf } from '@/services/cart/contract/cartLines';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartElement } from '@/services/cart/contract/records';
import { Product } from '@/services/product/identifiers';
import { getOfferDisplayName, mergeOffers } from '@/services/product/offer/OfferHelpers';
import { isRecentlyListed } from '@/services/product/prices/PriceDisplayHelpers';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';

/** What the parts of a cart's line read from it. */
export abstract class CartLinePart extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly cartElement!: CartElement;

  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;

  get item() {
    return this.cartElement.cart_item;
  }

  get offer() {
    return offerOf(this.cartElement);
  }

  /** Null until they have come. They are the retailer's, so another seller's line has none. */
  get additionals() {
    return this.cartElement.cart_index
      ? null
      : this.gProductListAdditionalService.getAdditionals(this.offer.product_id);
  }

  get offerWithAdditionals() {
    return mergeOffers(this.offer, this.additionals);
  }

  get offerName() {
    return getOfferDisplayName(this.offer);
  }

  get periodText() {
    return periodOf(this.cartElement);
  }

  get isPlusAccount() {
    return isAccountPlus(this.cartElement);
  }

  get isPlusPriceActive() {
    // Either a Plus discount on this line or a Plus account anywhere in the cart will do, but the
    // line must also have a Plus price. The app's price is looked at first; if it is missing or 0,
    // the offer's own `club_price` decides.
    const hasPlus = this.item.grouped_discount?.discount_has_account_plus || this.gCartService.checkPlusAccountInCart;
    return (
      hasPlus &&
      Boolean(this.additionals?.promotionPricesSalesChannel?.app?.club_price?.amount || this.offer.club_price)
    );
  }

  /** A translation key. */
  get lowestPriceLabel() {
    return isRecentlyListed(this.offer)
      ? 'Product.common.price.new.long.omnibus.below30days'
      : 'Product.common.price.new.long.omnibus';
  }
}
