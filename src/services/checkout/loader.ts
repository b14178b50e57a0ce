import type { Container } from '@/framework/ioc';
import { Checkout } from './identifiers';
import { PendingPaymentService } from './PendingPaymentService';

export function checkoutLoader(container: Container): void {
  container.bind(Checkout.PaymentService, PendingPaymentService);
}
