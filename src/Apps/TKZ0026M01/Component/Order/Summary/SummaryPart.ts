import { BaseComponent, inject } from '@/framework/components';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement, CartResources, SellerCart } from '@/services/cart/contract/records';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';

/** The base of the parts of the summary, which show the cart and change nothing in it. */
export abstract class SummaryPart extends BaseComponent {
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;

  get carts() {
    return this.gMarketPlaceCartService;
  }

  /** What the retailer's cart embeds. */
  get own(): CartResources {
    return this.carts.legacyCart?._embedded ?? {};
  }
}

/** One order to be: lines of the retailer's cart, or a seller's cart. */
export type SummaryCart = CartElement[] | SellerCart;
