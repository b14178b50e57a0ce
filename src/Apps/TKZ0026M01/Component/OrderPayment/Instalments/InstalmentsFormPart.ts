import { BaseComponent, inject } from '@/framework/components';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import { Instalments } from '@/services/instalments/identifiers';
import type { InstalmentService } from '@/services/instalments/InstalmentService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { OrderPaymentService } from '@/services/orderPayment/OrderPaymentService';

/** The base of the parts of the instalment and leasing forms. */
export abstract class InstalmentsFormPart extends BaseComponent {
  @inject(Common.PriceService) readonly gPriceService!: PriceService;
  @inject(Instalments.InstalmentService) readonly gInstalmentService!: InstalmentService;
  @inject(OrderPayment.OrderPaymentService) readonly gOrderPaymentService!: OrderPaymentService;

  get state() {
    return this.gInstalmentService.state;
  }

  get isBusy() {
    return this.gOrderPaymentService.state.isLoading;
  }
}
