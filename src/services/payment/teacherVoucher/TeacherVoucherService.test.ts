/*
 * Takes a teacher's voucher through a sandbox shop, from a placed order to a redeemed, refused or
 * unanswered code. A shared starter buys with the voucher, stores its code and asks for the SMS,
 * so the tests begin where an SMS code is awaited. From there they check which view follows, how
 * the attempts run down, and when the stored code is erased. The events at the end stand for a new
 * order and a customer who leaves.
 */
import { expect, test } from 'vitest';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { startSummary } from '@/services/order/testing/startSummary';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { TEACHER_VOUCHER } from '../../../../sandbox/model/payment/teacherVouchers';
import { Payment } from '../identifiers';

const { code: CODE, sms_code: SMS_CODE } = TEACHER_VOUCHER;

/** The order is placed, and its SMS code has come. */
async function startWithCode(payment: number = PaymentId.FAST_TRANSFER) {
  const shop = await startSummary({ payment, hasVoucher: true });
  await shop.buy();
  const { provider } = shop.manager.payments[0];
  const hash = provider.voucherOrder!.unique_hash;
  const voucher = shop.container.get(Payment.TeacherVoucherService);
  // Storing the code also sets the attempts to five, the number from which the counts in the tests
  // below start.
  await voucher.setCodeToStorage(CODE);
  await voucher.paymentInit(hash, CODE);
  return { ...shop, voucher, provider, hash };
}

// A row holds the payment, the view once the voucher is redeemed, and whether the provider then
// counts as successful. A fast transfer still has its redirect ahead, so it isn't successful yet.
test.each([
  [PaymentId.FAST_TRANSFER, EOrderView.REDIRECT, false],
  [PaymentId.CASH_ON_DELIVERY, EOrderView.CONFIRMATION, true],
  [PaymentId.WIRE_TRANSFER, EOrderView.CONFIRMATION, true],
])('with payment %i nothing else is asked for before the voucher', async (payment, view, isSuccess) => {
  const { voucher, provider, hash, confirmation, manager } = await startWithCode(payment);
  expect(confirmation.state.viewType).toBe(EOrderView.PAYMENT);
  expect([provider.isPaid, provider.isSuccess, manager.hasAllPaymentsFinished]).toEqual([false, false, false]);

  await voucher.paymentConfirm(hash, CODE, SMS_CODE);
  // A platform that goes on naming it is not believed.
  expect(voucher.findOrderToRedeem(provider.configuration, confirmation.state.orders)).toBeUndefined();
  await confirmation.loadFinishedOrders();
  expect([confirmation.state.viewType, provider.isSuccess]).toEqual([view, isSuccess]);
});

test('the fifth wrong SMS code is the last, and a new one is refused too', async () => {
  const { voucher, hash } = await startWithCode();
  const outcomes = [];
  for (let attempt = 0; attempt < 6; attempt += 1) {
    await voucher.paymentConfirm(hash, CODE, '00000000');
    outcomes.push(`${voucher.state.numberOfConfirmRequests} ${voucher.state.errorType}`);
  }
  // The slice keeps attempts four to six. Four refusals leave 5 - 4 = 1, the fifth leaves 0 and
  // turns the error into the final one, and the sixth stays at 0.
  expect(outcomes.slice(3)).toEqual(['1 SMS_ERROR', '0 MAX_TRIES_EXCEEDED', '0 MAX_TRIES_EXCEEDED']);
  // This call clears the error first, so the one found afterwards comes from the new refusal and
  // isn't left over.
  await voucher.paymentInit(hash, CODE);
  expect(voucher.state.errorType).toBe('MAX_TRIES_EXCEEDED');
});

test('no code is called wrong that nobody has answered to', async () => {
  const { voucher, hash, sandbox } = await startWithCode();
  // One lost answer is for the new SMS, the other for the confirmation.
  sandbox.fault({ kind: 'lose-answer', method: 'POST', times: 2 });
  await voucher.paymentInit(hash, CODE);
  expect(voucher.state).toMatchObject({ isError: true, errorType: null });
  await voucher.paymentConfirm(hash, CODE, '00000000');
  expect(voucher.state).toMatchObject({ isError: true, errorType: null, numberOfConfirmRequests: 5 });
});

test("a redeemed code is forgotten, and the next order isn't taken for paid", async () => {
  const { voucher, hash, events } = await startWithCode();
  expect(localStorage.getItem('teacherVoucherCode')).toBeNull();
  expect(await voucher.getCodeFromStorage()).toBe(CODE);

  await voucher.paymentConfirm(hash, CODE, SMS_CODE);
  expect(voucher.state.paymentStatus).toBe('COMPLETED');
  expect(await voucher.getCodeFromStorage()).toBeNull();
  await events.trigger(OrderMadeEvent);
  expect(voucher.state.paymentStatus).toBeNull();
});

test('the code leaves with its owner', async () => {
  const { voucher, events } = await startWithCode();
  await events.trigger(CustomerLeftEvent);
  expect(await voucher.getCodeFromStorage()).toBeNull();
});
