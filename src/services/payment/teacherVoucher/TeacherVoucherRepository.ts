import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';

const CART_VOUCHER = '/carts/payment-codes/voucherForTeacher';
const PAYMENT = '/payment/teacher/laptop/voucher';

/** A teacher's voucher is announced to the cart, and redeemed once the order is placed. */
export class TeacherVoucherRepository extends Repository {
  protected override readonly errorType = ApiErrorType.TEACHER_VOUCHER;

  addToCart(): Promise<void> {
    return this.post(CART_VOUCHER);
  }

  removeFromCart(): Promise<void> {
    return this.delete(CART_VOUCHER);
  }

  /** Makes the platform send a code by SMS. */
  paymentInit(orderHash: string, voucherCode: string): Promise<unknown> {
    return this.post(`${PAYMENT}/pay/${pathSegment(orderHash)}`, { voucher_code: voucherCode });
  }

  paymentConfirm(orderHash: string, voucherCode: string, smsCode: string): Promise<void> {
    return this.post(`${PAYMENT}/confirm/${pathSegment(orderHash)}`, {
      voucher_code: voucherCode,
      sms_code: smsCode,
    });
  }
}
