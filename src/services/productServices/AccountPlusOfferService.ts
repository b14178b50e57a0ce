/*
 * Works out what member prices would save on the services in the cart, and puts the subscription
 * itself into the cart. The getters store nothing: they read the cart, the customer and the loaded
 * service lists afresh each time. Adding goes from the offer lookup through the cart write to a
 * reload, and what the reloaded cart holds decides both the answer and the tracking event.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { AccountPlusSubscription } from '@/services/cart/contract/records';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Product } from '@/services/product/identifiers';
import type { ProductRepository } from '@/services/product/ProductRepository';
import { AddAccountPlusServiceToCartTrackingEvent } from './contract/events';
import { ProductServices } from './identifiers';
import { plusPriceOf, promotionFor } from './servicePrices';
import type { ServicesService } from './ServicesService';

export const PLUS_DRAWER_LIST = 'Quendrix Plus - drawer';

/** What loyalty plus means for the services in the cart, and buying it there. */
export class AccountPlusOfferService {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Product.ProductRepository) readonly gProductRepository!: ProductRepository;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  get isSubscriptionInCart(): boolean {
    return Boolean(this.info?.account_plus_subscription_in_cart);
  }

  /** The customer is a member, or becomes one with this order. */
  get hasPlusPrices(): boolean {
    return this.gCustomerService.isPlusActive || this.isSubscriptionInCart;
  }

  /**
   * Only the first subscription on the list counts; undefined while the cart summary brings none.
   */
  get subscription(): AccountPlusSubscription | undefined {
    return this.info?.account_plus_subscriptions?.[0];
  }

  /** How much less the services in the cart would cost a member, in grosze. */
  get servicesDiscountsSum(): number {
    const { items, servicesV2InCart } = this.gCartService;
    // First generation: a service counts when a sub-item of the line has the service's id as its
    // product id. The quantity is the service's own.
    const savingsV1 = items.flatMap(({ cart_item, sub_items }) =>
      this.gServicesService
        .getServicesForProduct(cart_item.product_id)
        .filter(({ id }) => sub_items?.some(({ product_id }) => product_id === id))
        .map((service) => saving(service.price_gross, plusPriceOf(service), service.quantity)),
    );
    // Second generation: a row names its line by hash, so the line is looked up first for the
    // offer id that picks the promotion.
    const savingsV2 = servicesV2InCart.map(({ serviceId, parentHash, quantity }) => {
      const service = this.gServicesService.cartServicesV2.find(({ id }) => id === serviceId);
      // A row whose service isn't in the loaded list adds nothing to the sum.
      if (!service) return 0;
      const offerId = items.find(({ cart_item }) => cart_item.hash === parentHash)?.cart_item._embedded.offer.id;
      const promotion = promotionFor(service, offerId);
      // With `||`, a price of 0 falls through to the next one just like a missing price. For a
      // gross price of 5000, a discount price of 4000, a club price of 3500 alone and a quantity
      // of 2, the saving is (4000 - 3500) * 2 = 1000.
      const plus = promotion?.available_club_price || promotion?.club_price;
      return saving(promotion?.discount_price || service.price_gross, plus, quantity);
    });
    return [...savingsV1, ...savingsV2].reduce((sum, amount) => sum + amount, 0);
  }

  /** Says whether the reloaded cart holds the subscription. */
  async addSubscription(): Promise<boolean> {
    const productId = this.subscription?.product_id;
    if (!productId) return false;
    try {
      const offer = await this.gProductRepository.getProductOfferById(productId);
      // Thrown into the catch below, so that a missing offer is logged and answered with false
      // like a failed write.
      if (!offer) throw new Error(`No offer was found for id ${productId}`);
      // The reload is left out here because the next step refreshes the cart together with its
      // services.
      await this.gCartService.addToCart({ offer, quantity: 1 }, { reloadCart: false });
      await Promise.all([this.gCartService.refresh(), this.gServicesService.loadCartServices()]);
      // The write may end without an error and still leave no subscription in the cart; then no
      // event goes out.
      if (!this.isSubscriptionInCart) return false;
      this.gEvents.publish(AddAccountPlusServiceToCartTrackingEvent, {
        offer,
        quantity: 1,
        listName: PLUS_DRAWER_LIST,
      });
      return true;
    } catch (error) {
      this.gLogger.error('MarketplaceServicesAccountPlusModal:handleAddButton', 'Could not add to cart: ', error);
      return false;
    }
  }

  private get info() {
    return this.gCartService.state.summary?._embedded?.account_plus_info;
  }
}

/**
 * A missing or zero price on either side gives 0. So does a plus price above the normal one: 3000
 * against 3500 is max(-500, 0) = 0, which keeps a dearer plus price from eating into the savings
 * on other services.
 */
function saving(price: number | undefined, plusPrice: number | null | undefined, quantity = 1): number {
  return price && plusPrice ? Math.max(price - plusPrice, 0) * quantity : 0;
}
