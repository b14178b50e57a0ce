import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { CustomerAddressService } from '@/services/account/CustomerAddressService';
import { Account } from '@/services/account/identifiers';
import { Address } from '@/services/address/identifiers';
import type { CartAddressService } from '@/services/address/CartAddressService';
import type { CartService } from '@/services/cart/CartService';
import { AddedToCartEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { SessionKey } from '@/services/customer/sessionKeys';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import { isPlacedOrderOpen } from '@/services/navigation/placedOrderViews';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import type { CartGiftCardService } from '@/services/payment/giftCards/CartGiftCardService';
import type { GiftCardService } from '@/services/payment/giftCards/GiftCardService';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import { Points } from '@/services/points/identifiers';
import type { PosService } from '@/services/points/stores/PosService';
import { OrderMadeEvent, PlacedOrderLeftEvent, ResetCheckoutEvent } from './contract/events';
import { Order } from './identifiers';
import type { OrderService } from './OrderService';
import { OrderStorageKey } from './contract/storageKeys';

/** Empties the checkout after an order, and leaves nothing of it for the next person. */
export class CheckoutResetService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Address.CartAddressService) readonly gCartAddressService!: CartAddressService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Account.CustomerAddressService) readonly gCustomerAddressService!: CustomerAddressService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(Payment.CartGiftCardService) readonly gCartGiftCardService!: CartGiftCardService;
  @inject(Payment.GiftCardService) readonly gGiftCardService!: GiftCardService;
  @inject(Payment.PaymentService) readonly gPaymentService!: PaymentService;
  @inject(Points.PosService) readonly gPosService!: PosService;

  @OnEvent(CustomerLeftEvent)
  @OnEvent(ResetCheckoutEvent)
  @OnEvent(OrderMadeEvent)
  resetCheckout(): void {
    this.gCartService.resetState();
    this.gPaymentService.resetState();
    this.gTransportService.resetState();
    this.gCartAddressService.resetState();
    this.gPosService.resetState();
    this.gGiftCardService.resetState();
    this.gCartGiftCardService.resetState();
    this.gLogger.info('CheckoutResetService', 'Checkout state has been reset.');
  }

  /** After a lost session the order that is being paid stays in front. */
  @OnEvent(CustomerLeftEvent)
  async resetCheckoutTab({ isSessionLost }: CustomerLeftEvent): Promise<void> {
    this.gCustomerAddressService.resetState();
    if (isSessionLost && isPlacedOrderOpen(this.gViewStackController)) return;
    if (this.gViewStackController.hasViewStack('cart'))
      await this.gViewStackController.get('cart').setRoot(ViewName.CART);
  }

  /** Whoever goes to the cart next must find the cart, which names the orders that are still to be paid. */
  @OnEvent(RootViewTabChangedEvent)
  async leavePlacedOrder({ newTab }: RootViewTabChangedEvent): Promise<void> {
    if (newTab === TabNames.TAB_CART || !isPlacedOrderOpen(this.gViewStackController)) return;
    await this.gViewStackController.get('cart').setRoot(ViewName.CART);
  }

  @OnEvent(PlacedOrderLeftEvent)
  forgetPlacedOrder(): void {
    this.gOrderService.resetState();
    for (const key of Object.values(OrderStorageKey)) this.gUserStorage.remove(key);
    sessionStorage.removeItem(SessionKey.MPS_ACCESS_TOKEN);
  }

  @OnEvent(AddedToCartEvent)
  resetOrder(): void {
    this.gOrderService.resetState();
    this.gLogger.info('CheckoutResetService', 'Order state has been reset.');
  }
}
