/*
 * Checks what stays in the device's storage when a customer's session ends or another customer
 * logs in. The tests write to storage first, then cause the event through a real start, request or
 * login, and read the storage afterwards.
 */
import { expect, it, vi } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { UserStorage } from '@/framework/storage/UserStorage';
import { Login } from '@/services/login/identifiers';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { TeacherVoucherStorageKey } from '@/services/payment/contract/paymentCodes';
import { CustomerLeftEvent } from './events';

it('leaves nothing of the checkout when the start finds the session lost, before any chunk is there', async () => {
  const keys = [OrderStorageKey.EMAIL, OrderStorageKey.PLACED_ORDERS];
  for (const key of keys) new UserStorage().set(key, 'of Anna', { ofCustomer: true });
  // Both values are set in `bind`, so that they are there when the start looks for a session.
  const { container } = await startShop({
    bind(it) {
      it.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null, 'revoked');
      void it.get(Korvo.SecureStorage).set(TeacherVoucherStorageKey.TEACHER_VOUCHER_CODE, 'of Anna');
    },
  });

  // Clearing goes on after the start, and the secure storage answers asynchronously, so the check
  // is repeated until it holds.
  await vi.waitFor(async () => {
    expect(keys.filter((key) => localStorage.getItem(key))).toEqual([]);
    expect(await container.get(Korvo.SecureStorage).get(TeacherVoucherStorageKey.TEACHER_VOUCHER_CODE)).toBeNull();
  });
});

it('leaves what is stored for the customer who has logged in in another window', async () => {
  const { container, events, sandbox } = await startShop({ customer: 'anna@example.test' });
  // Written past this window's own request storage, as another window would do it. That makes the
  // stored session another customer's, and `forgetCheckout` stops before it clears the user
  // storage.
  localStorage.setItem('customer_session', 'session_of_next');
  new UserStorage().set(OrderStorageKey.EMAIL, 'of the next customer', { ofCustomer: true });
  new UserStorage().set('microAppToken', 'of the next customer');
  // Waiting begins before the request, or the event could pass unheard.
  const left = events.waitFor(CustomerLeftEvent);
  sandbox.fault({ kind: 'session-lost', times: 1 });
  await expect(container.get(Ondrel.OndrelApiService).get('/customers/consents')).rejects.toThrow('wygasła');
  await left;

  expect(localStorage.getItem('customer_session')).toBe('session_of_next');
  for (const key of [OrderStorageKey.EMAIL, 'microAppToken'])
    expect(new UserStorage().get(key), key).toBe('of the next customer');
});

it('ends what another customer has begun in another window, who is still logged in there', async () => {
  const { container } = await startShop({ chunks: ['Login'] });
  // An id other than that of the customer who logs in below. `bringBackBegun` compares the two
  // once the profile is loaded and forgets the former customer's entries.
  new UserStorage().set('Customer:id', 5002, { ofCustomer: true });
  new UserStorage().set('letter', 'of another customer', { isBegun: true });
  const login = container.get(Login.LoginService);
  Object.assign(login.state.form, { email: 'anna@example.test', password: 'Haslo123' });
  await login.login();
  expect(new UserStorage().get('letter')).toBeNull();
});
