import { inject } from '@/framework/components';
import { Instalments } from '@/services/instalments/identifiers';
import type { InstalmentService } from '@/services/instalments/InstalmentService';
import { bankOfferOf } from '@/services/orderPayment/instalmentApplication';
import { OrderPaymentView } from '../Sheets/OrderPaymentView';

/** The base of the screens on which an order's instalments or leasing are chosen and applied for. */
export abstract class ChosenInstalmentView extends OrderPaymentView {
  @inject(Instalments.InstalmentService) readonly gInstalmentService!: InstalmentService;

  /** What is applied for; null while nothing is chosen, or there is no order. */
  protected get application() {
    const bank_offer = bankOfferOf(this.gInstalmentService);
    return this.order && bank_offer ? { order: this.order, offer: { bank_offer } } : null;
  }
}
