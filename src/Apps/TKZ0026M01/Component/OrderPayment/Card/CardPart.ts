import { BaseComponent, inject, InjectProvided } from '@/framework/components';
import type { MarketplaceCardPaymentService } from '@/services/orderPayment/cards/MarketplaceCardPaymentService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { PaymentIntegration } from '@/services/payment/contract/paymentCodes';

/** The base of what stands inside the card panel of one operator. */
export abstract class CardPart extends BaseComponent {
  @InjectProvided('integration', { default: PaymentIntegration.TPAY }) readonly integration!: PaymentIntegration;

  @inject(OrderPayment.MarketplaceCardPaymentService)
  readonly gMarketplaceCardPaymentService!: MarketplaceCardPaymentService;

  get cardPayment() {
    return this.gMarketplaceCardPaymentService;
  }

  /** The customer has turned to this panel, not to that of the checkout's other card. */
  get isActive() {
    return this.cardPayment.isActive(this.integration);
  }

  get isTPay() {
    return this.integration === PaymentIntegration.TPAY;
  }

  get isAddingCard() {
    return this.isActive && this.cardPayment.addCardVisibilityState.isVisible;
  }
}
