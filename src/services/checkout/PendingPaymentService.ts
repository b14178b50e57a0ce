import type { AppConfig } from '@/framework/config/AppConfig';

/** Holds what start-up knows of payments, until the payment step is built. */
export class PendingPaymentService {
  /** The configuration for the stage whose payment pages are used. */
  paymentConfig!: AppConfig;
}
