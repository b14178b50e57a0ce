import { expect, it, vi } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Cart } from '@/services/cart/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { UI } from '@/services/ui/identifiers';
import { Login } from '../identifiers';

const phone = vi.hoisted(() => ({ checkBiometry: vi.fn(), authenticate: vi.fn() }));
vi.mock('@aparajita/capacitor-biometric-auth', () => ({
  AndroidBiometryStrength: { strong: 1 },
  BiometricAuth: phone,
}));

const ANNA_ID = 5001;

/** Anna has enabled the biometric login and logged out. */
async function annasPhone() {
  phone.checkBiometry.mockReset().mockResolvedValue({ isAvailable: true, strongBiometryIsAvailable: true });
  phone.authenticate.mockReset();
  const shop = await startShop({ chunks: ['Login', 'Cart'], customer: 'anna@example.test' });
  const { container } = shop;
  const biometrics = container.get(Login.BiometricLoginService);
  const manager = container.get(Login.BiometricManager);
  const login = container.get(Login.LoginService);
  await manager.checkAvailability();
  await biometrics.enableBiometrics();
  await login.customerLogout();
  const message = () => container.get(UI.SnackbarService).state.snackbars.at(-1)?.props.message;
  return { ...shop, biometrics, manager, login, message, customers: container.get(Customer.CustomerService) };
}

it('logs in wherever it is asked to, settles the carts, and works the next time too', async () => {
  const { container, biometrics, login, customers } = await annasPhone();
  const merge = vi.spyOn(container.get(Cart.CartMergeService), 'mergeAfterLogin');

  expect(await biometrics.authenticate()).toBe(true);
  expect(phone.authenticate).toHaveBeenCalledWith(expect.objectContaining({ androidBiometryStrength: 1 }));
  expect([customers.userId, merge.mock.calls.length]).toEqual([ANNA_ID, 1]);
  await login.customerLogout();
  expect(await biometrics.authenticate()).toBe(true);
});

it("doesn't open a visitor's account to the owner's finger", async () => {
  const { container, biometrics, login, customers } = await annasPhone();
  const switchRead = vi.spyOn(biometrics, 'loadControlPanel');
  Object.assign(login.state.form, { email: 'plus@example.test', password: 'Haslo123' });
  const codeRequest = vi.spyOn(container.get(Ondrel.OndrelApiService), 'requestBiometricAuthorizationCode');
  await login.login();
  await vi.waitFor(() => expect(switchRead).toHaveResolved());
  await login.customerLogout();
  expect(codeRequest).not.toHaveBeenCalled();

  await biometrics.authenticate();
  expect(customers.userId).toBe(ANNA_ID);
});

it.each([
  ['a revoked code', 401, false],
  ['a failing platform', 500, true],
])('says that %s failed, and keeps only a code that may still work', async (_name, status, isKept) => {
  const { sandbox, biometrics, message } = await annasPhone();
  if (status === 401) await sandbox.fetch('/_sandbox/biometric-codes', { method: 'DELETE' });
  else sandbox.fault({ kind: 'status', status, path: '/api/customers/login' });

  expect(await biometrics.authenticate()).toBe(false);
  expect(message()).toMatch(/się nie udało/);
  expect(biometrics.isConfigured).toBe(isKept);
});

it('keeps the code when the check fails or the phone is locked, and wipes it when the phone knows no finger any more', async () => {
  const { biometrics, manager } = await annasPhone();
  const followed = vi.spyOn(biometrics, 'loadBiometryData');

  phone.checkBiometry.mockRejectedValueOnce(new Error('busy'));
  await manager.checkAvailability();
  await vi.waitFor(() => expect(followed).toHaveResolvedTimes(1));
  phone.checkBiometry.mockResolvedValueOnce({ strongBiometryIsAvailable: false, strongCode: 'biometryLockout' });
  await manager.checkAvailability();
  await vi.waitFor(() => expect(followed).toHaveResolvedTimes(2));
  await manager.checkAvailability();
  expect(biometrics.isConfigured).toBe(true);

  // A face that any photo may pass for is left.
  phone.checkBiometry.mockResolvedValue({ isAvailable: true, strongBiometryIsAvailable: false });
  await manager.checkAvailability();
  await vi.waitFor(() => expect(localStorage.getItem('TKZ__biometry_data')).toBeNull());
});

it.each([
  ['userCancel', false],
  ['biometryLockout', true],
])('after the refusal %s, speaking up is %s', async (code, isTold) => {
  const { container, biometrics, message } = await annasPhone();
  phone.authenticate.mockRejectedValue({ code });

  expect(await biometrics.authenticate()).toBe(false);
  expect(/Za dużo/.test(message() ?? '')).toBe(isTold);
  expect(container.get(UI.BackdropService).state.isVisible).toBe(false);
});
