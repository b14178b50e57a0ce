import { inject, Provide } from '@/framework/components';
import {
  integrationOf,
  type MarketplaceCardPaymentService,
} from '@/services/orderPayment/cards/MarketplaceCardPaymentService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { ProviderComponent } from '../Tiles/ProviderComponent';

/** The base of the two operators' panels. */
export abstract class CardPanel extends ProviderComponent {
  @inject(OrderPayment.MarketplaceCardPaymentService)
  readonly gMarketplaceCardPaymentService!: MarketplaceCardPaymentService;

  /** Its cards are known, so that the customer doesn't begin a form that a list then replaces. */
  isReady = false;

  @Provide('integration') get integration() {
    return integrationOf(this.provider);
  }

  get isAddingCard() {
    const cardPayment = this.gMarketplaceCardPaymentService;
    return cardPayment.isActive(this.integration) && cardPayment.addCardVisibilityState.isVisible;
  }

  /** While a card is added, its drawer tells of failures. */
  get errorCounter() {
    const cardPayment = this.gMarketplaceCardPaymentService;
    return cardPayment.isActive(this.integration) && !this.isAddingCard ? cardPayment.state.errorCounter : 0;
  }

  /** A card may be charged at any moment. */
  get isCharging() {
    return this.gMarketplaceCardPaymentService.state.isBusy;
  }

  /** Whoever couldn't pay by card may pay in another way, unless they try once more: they would pay twice. */
  get hasFailed() {
    if (this.isCharging) return false;
    const cardPayment = this.gMarketplaceCardPaymentService;
    return (
      this.errorCounter > 0 ||
      this.provider.isRefused ||
      (cardPayment.isActive(this.integration) && cardPayment.state.isUnreachable)
    );
  }
}
