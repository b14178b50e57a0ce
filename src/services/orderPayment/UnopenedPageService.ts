import { markRaw } from 'vue';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { isEqual } from '@/framework/utils/objects/isEqual';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import { MarketplaceConfirmationReadyEvent, PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import { OrderPayment } from './identifiers';
import type { MarketplacePaymentManagerService } from './MarketplacePaymentManagerService';
import type { PaymentProvider } from './providers/PaymentProvider';

export interface UnopenedPage {
  readonly orderHash: string | null;
  /** Of a checkout with several payments: the one that it pays. */
  readonly provider?: PaymentProvider;
  /** What the customer had chosen for it. */
  readonly request?: object;
  readonly open: () => Promise<unknown>;
}

/**
 * The page of a payment that no window was allowed to show, since browsers open one only right after a tap. The next
 * tap shows it, and no other transaction begins.
 */
export class UnopenedPageService {
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;

  @Reactive() private fPage: UnopenedPage | null = null;

  /** Null while another order is in front. */
  get page(): UnopenedPage | null {
    return this.fPage?.orderHash === this.gMarketplaceConfirmationService.orderHash ? this.fPage : null;
  }

  keep(page: UnopenedPage): void {
    this.fPage = markRaw(page);
  }

  /** False when there is none, or only one of another payment or for another choice. */
  async open(provider?: PaymentProvider, request?: object): Promise<boolean> {
    const { page } = this;
    if (!page || (provider && !this.isOf(provider, page))) return false;
    if (request && page.request && !isEqual(page.request, request)) return false;
    await page.open();
    return true;
  }

  @OnEvent(PlacedOrderLeftEvent)
  forget(): void {
    this.fPage = null;
  }

  @OnEvent(MarketplaceConfirmationReadyEvent)
  forgetSettled(): void {
    if (this.gMarketplacePaymentManagerService.hasNothingOpen) this.forget();
  }

  /** A page that names no payment, as after a change of it, may be that of any. */
  private isOf(provider: PaymentProvider, page: UnopenedPage): boolean {
    return page.provider ? page.provider === provider : this.gMarketplacePaymentManagerService.isSinglePayment;
  }
}
