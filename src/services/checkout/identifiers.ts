import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingPaymentService } from './PendingPaymentService';

export const Checkout = {
  PaymentService: createServiceIdentifier<PendingPaymentService>('Checkout:PaymentService'),
};
