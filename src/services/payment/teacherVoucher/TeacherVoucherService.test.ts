import { expect, test } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { Payment } from '../identifiers';

const CODE = 'BON-2026-0001';

async function startWithCode() {
  const shop = await startShop({ chunks: ['Payment'] });
  const voucher = shop.container.get(Payment.TeacherVoucherService);
  await voucher.setCodeToStorage(CODE);
  await voucher.paymentInit('hash', CODE);
  return { ...shop, voucher };
}

test('the fifth wrong SMS code is the last', async () => {
  const { voucher } = await startWithCode();
  const outcomes = [];
  for (let attempt = 0; attempt < 6; attempt += 1) {
    await voucher.paymentConfirm('hash', CODE, '000000');
    outcomes.push(`${voucher.state.numberOfConfirmRequests} ${voucher.state.errorType}`);
  }
  expect(outcomes.slice(3)).toEqual(['1 SMS_ERROR', '0 MAX_TRIES_EXCEEDED', '0 MAX_TRIES_EXCEEDED']);
});

test('no code is called wrong that nobody has answered to', async () => {
  const { voucher, sandbox } = await startWithCode();
  sandbox.fault({ kind: 'lose-answer', method: 'POST', times: 2 });
  await voucher.paymentInit('hash', CODE);
  expect(voucher.state).toMatchObject({ isError: true, errorType: null });
  await voucher.paymentConfirm('hash', CODE, '000000');
  expect(voucher.state).toMatchObject({ isError: true, errorType: null, numberOfConfirmRequests: 5 });
});

test("a redeemed code is forgotten, and the next order isn't taken for paid", async () => {
  const { voucher, events } = await startWithCode();
  expect(localStorage.getItem('teacherVoucherCode')).toBeNull();
  expect(await voucher.getCodeFromStorage()).toBe(CODE);

  await voucher.paymentConfirm('hash', CODE, '123456');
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
