import { BaseComponent, inject, InjectProvided } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import { Order } from '@/services/order/identifiers';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { MarketplacePaymentManagerService } from '@/services/orderPayment/MarketplacePaymentManagerService';
import type { PaymentProvider } from '@/services/orderPayment/providers/PaymentProvider';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** The base of what stands inside a payment's tile. */
export abstract class ProviderComponent extends BaseComponent {
  @InjectProvided('provider') readonly provider!: PaymentProvider;

  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;

  get orderHash() {
    return this.gMarketplaceConfirmationService.orderHash;
  }

  get isSinglePayment() {
    return this.gMarketplacePaymentManagerService.isSinglePayment;
  }

  /** The name of the payment that is to be paid before this one; empty for none. */
  get pendingPaymentName() {
    const { isFirstPaymentPending, firstPayment } = this.gMarketplacePaymentManagerService;
    const first = firstPayment?.provider;
    return isFirstPaymentPending && first !== this.provider && !first?.isInDoubt ? (first?.name ?? '') : '';
  }

  /** Begins this tile's own payment, and shows its page. */
  protected async goToPaymentPage(data?: object) {
    const { orderHash, provider } = this;
    if (
      !orderHash ||
      (await this.gMarketplacePaymentManagerService.processRedirectPayment(orderHash, { provider }, data))
    )
      return;
    this.tellFailure();
  }

  protected tellFailure(key = 'Marketplace.Confirmation.Payment.NotStarted') {
    this.gSnackbarService.error({ message: this.gTranslationService.translate(key) });
  }
}
