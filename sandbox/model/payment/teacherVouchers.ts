import { fail } from '../../http';
import type { Sandbox } from '../../index';
import type { Order } from '../../world';
import { RETAILER } from '../cart/basket';
import { paymentOfOrder, settle } from '../orders/orders';

/** The one that the ministry has given out. */
export const TEACHER_VOUCHER = { amount: 250_000, code: 'BON2026NAUCZYC01', sms_code: '20262027' };

const MOST_WRONG_CODES = 5;

/** Sends a code to the teacher's phone. */
export function askForVoucher(sandbox: Sandbox, order: Order, code: string): void {
  if (!voucherOf(sandbox, order)) fail(409, 'The voucher is redeemed');
  if (code !== TEACHER_VOUCHER.code) fail(400, 'There is no such voucher');
}

/** The rest of the payment is due now. Who has heard no answer may send the right codes again. */
export function redeemVoucher(sandbox: Sandbox, order: Order, code: string, smsCode: string): void {
  const voucher = voucherOf(sandbox, order);
  if (code !== TEACHER_VOUCHER.code || smsCode !== TEACHER_VOUCHER.sms_code) {
    if (voucher) voucher.wrong_codes += 1;
    fail(400, 'The code is wrong');
  }
  const payment = paymentOfOrder(sandbox.world, order);
  delete payment.voucher;
  settle(sandbox, payment);
}

function voucherOf({ world }: Sandbox, order: Order) {
  if (order.seller !== RETAILER) fail(404, { errors: ['ORDER_NOT_FOUND'] });
  const { voucher } = paymentOfOrder(world, order);
  return (voucher?.wrong_codes ?? 0) < MOST_WRONG_CODES ? voucher : fail(429, 'Too many wrong codes');
}
