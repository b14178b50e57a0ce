import { InpostPointPaymentText } from '@/services/payment/contract/paymentCodes';
import type { CarrierPoint } from '../contract/records';

/** Whether a parcel can be paid for at the point. */
export function takesPayment(point: CarrierPoint): boolean {
  return 'payment_type' in point && Object.values<string>(InpostPointPaymentText).includes(point.payment_type ?? '');
}
