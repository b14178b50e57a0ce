/*
 * Opens a drawer with a yes-or-no question and saves the answer with the cart's invoice type. It
 * waits for ShowProFormaInvoiceDrawerEvent, which CartPaymentService publishes once a payment is
 * saved, and checks the payment and the customer itself. After an answer the cart is read again,
 * whether or not saving worked.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { CheckoutAddressRepository } from '@/services/address/CheckoutAddressRepository';
import { Address } from '@/services/address/identifiers';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { FrontParameterKeys, hasFrontFlag } from '@/services/payment/contract/frontParameters';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import { ShowProFormaInvoiceDrawerEvent } from '@/services/order/contract/events';

/** Asks a company whether it wants a pro-forma invoice, where its payment offers one. */
export class InvoiceProFormaDrawerService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Address.CheckoutAddressRepository) readonly gCheckoutAddressRepository!: CheckoutAddressRepository;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Payment.PaymentService) readonly gPaymentService!: PaymentService;

  @Reactive() private fState = { isInvoiceProFormaDrawerOpen: false };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get selectedPaymentId(): number | null {
    return this.gPaymentService.state.selectedPaymentGroupId;
  }

  get isCompany(): boolean {
    return this.gCartService.isCompany;
  }

  /**
   * Looks at the first payment of the selected group alone. When no group has the selected id, the
   * flag check gets undefined.
   */
  get paymentHasProformaOption(): boolean {
    const group = this.gPaymentService.state.paymentGroups.find(({ id }) => id === this.selectedPaymentId);
    return hasFrontFlag(group?.payment[0], FrontParameterKeys.SEND_PROFORMA);
  }

  setOpenInvoiceProFormaDrawer(isOpen: boolean): void {
    this.fState.isInvoiceProFormaDrawerOpen = isOpen;
  }

  /**
   * The publisher asks nothing beforehand, so both conditions are tested here. A private customer,
   * or a payment without the flag, leaves the drawer as it is.
   */
  @OnEvent(ShowProFormaInvoiceDrawerEvent)
  showInvoiceProFormaDrawer(): void {
    if (this.paymentHasProformaOption && this.isCompany) this.setOpenInvoiceProFormaDrawer(true);
  }

  /** Tells whether the platform has the answer. */
  async setProforma(choice: boolean): Promise<boolean> {
    // The invoice type is sent back unchanged next to the choice. A cart without one counts as 0,
    // sent as the string '0'.
    const type = String(this.gCartService.state.summary?.invoice_type ?? 0);
    // The returned answer reaches the caller only after the refresh in the finally block has
    // ended, so the caller sees the reloaded cart.
    try {
      await this.gCheckoutAddressRepository.setInvoiceType(type, choice);
      return true;
    } catch (error) {
      this.gLogger.warn('InvoiceProFormaDrawerService.setProforma', 'Cannot set the pro-forma invoice', error);
      return false;
    } finally {
      // What it fails for, it has logged.
      await this.gCartService.refresh().catch(() => undefined);
    }
  }
}
