import { BaseComponent, inject } from '@/framework/components';
import type { PaymentChangeService } from '@/services/order/change/PaymentChangeService';
import { EErrorContentType } from '@/services/order/change/records';
import { Order } from '@/services/order/identifiers';

/** The base of the parts of the payment change. */
export abstract class PaymentChangePart extends BaseComponent {
  @inject(Order.PaymentChangeService) readonly gPaymentChangeService!: PaymentChangeService;

  get change() {
    return this.gPaymentChangeService;
  }

  get state() {
    return this.change.state;
  }

  /** A refusal isn't told before the order has said whether there is anything to change. */
  get isLoading() {
    const { isPaymentsLoading, isPaymentsError, isOrderDetailsLoading } = this.state;
    return isPaymentsLoading || (isPaymentsError && isOrderDetailsLoading);
  }

  get isError() {
    return this.state.isPaymentsError || this.state.isSubmitError;
  }

  get isLimitExceeded() {
    return this.state.errorContentType === EErrorContentType.LIMIT_EXCEEDED;
  }

  get title() {
    if (!this.isError || this.isLoading) return 'PaymentMethod.title';
    return this.isLimitExceeded ? 'PaymentMethod.errors.limit_exceeded.title' : 'PaymentMethod.errors.default.title';
  }
}
