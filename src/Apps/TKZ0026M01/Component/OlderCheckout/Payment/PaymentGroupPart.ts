import { BaseComponent, inject, Prop } from '@/framework/components';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import type { CartPaymentService } from '@/services/olderCheckout/payment/CartPaymentService';
import { Payment } from '@/services/payment/identifiers';
import { PaymentStrategy } from '@/services/payment/contract/paymentCodes';
import type { PaymentGroup } from '@/services/payment/contract/records';
import type { PaymentService } from '@/services/payment/PaymentService';

/** The base of the tiles of the payment step, each for one group. */
export abstract class PaymentGroupPart extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly paymentGroup!: PaymentGroup;

  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(OlderCheckout.CartPaymentService) readonly gCartPaymentService!: CartPaymentService;
  @inject(Payment.PaymentService) readonly gPaymentService!: PaymentService;

  get isSelected() {
    return this.paymentGroup.id === this.gPaymentService.currentPaymentGroupId;
  }

  /** The company's bank has to split the payment, and this one can't. */
  get isDisabledForSplit() {
    return this.gCartService.isSplitPayment && !this.hasStrategy(PaymentStrategy.SPLIT_PAYMENT);
  }

  hasStrategy(strategy: PaymentStrategy) {
    return this.paymentGroup.payment.some(({ strategies }) => strategies?.includes(strategy));
  }
}
