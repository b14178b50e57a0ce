/*
 * Runs the device list, both kinds of logout and the password change against a sandbox platform,
 * with faults that refuse requests or lose their answers. Logouts go through the page service as
 * on a screen: choose the device, set the strategy, open the modal, confirm. `visit()` acts as
 * another device of the same customer, and its requests show whether the platform really ended
 * that session.
 */
import { describe, expect, it } from 'vitest';
import { Api } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Customer } from '@/services/customer/identifiers';
import { UI } from '@/services/ui/identifiers';
import { visit } from '../../../../sandbox/visit';
import { Account } from '../identifiers';
import { deviceNameOf } from './deviceName';

const ANNA = 'anna@example.test';

async function open() {
  const shop = await startShop({ chunks: ['Security'], customer: ANNA });
  const { container } = shop;
  const security = container.get(Account.AccountSecurityService);
  const page = container.get(Account.AccountSecurityPageService);
  await security.loadDevices();
  return {
    ...shop,
    security,
    page,
    customers: container.get(Customer.CustomerService),
    // The newest snackbar is the last one; like `devices`, this is a function so that it reads the
    // state at the time of the call.
    message: () => container.get(UI.SnackbarService).state.snackbars.at(-1)?.props.message,
    devices: () => security.state.devices.map(({ device_cookie }) => device_cookie),
    logOut(cookie: string) {
      // The cookie must be in the loaded list. Otherwise `find` gives undefined, and the strategy
      // returns without a request.
      page.state.deviceToLogout = security.state.devices.find(({ device_cookie }) => device_cookie === cookie)!;
      page.setStrategy(container.get(Account.AccountSecurityOneDeviceStrategy));
      page.openLogoutModal();
      return page.confirmLogout();
    },
  };
}

describe('the devices', () => {
  // In the first label %C5%82 is one letter in two bytes. The second has lost %82, so the lone %C5
  // goes too. In the third, %8, %98, %9F and %F0 are removed one after another until "Telefon%20"
  // can be decoded. The last has its percent sign in the middle, where nothing is cut, and stays
  // as it is.
  it.each([
    ['Laptop%20Micha%C5%82', 'Laptop Michał'],
    ['Laptop%20Micha%C5', 'Laptop Micha'],
    ['Telefon%20%F0%9F%98%8', 'Telefon '],
    ['100% mój telefon', '100% mój telefon'],
  ])('have readable names: %s', (label, name) => expect(deviceNameOf(label)).toBe(name));

  it('leave the list when they are logged out, and ask for a login', async () => {
    const { sandbox, security, page, customers, logOut, devices, message } = await open();
    const phone = await visit(sandbox, ANNA);
    // Loaded again because the visit added a device after `open()` had read the list; the new one
    // stands last.
    await security.loadDevices();
    const cookie = devices().at(-1)!;

    await logOut(cookie);
    expect(devices()).not.toContain(cookie);
    expect([page.state.isModalOpen, page.state.isLoggingOut, message()]).toEqual([
      false,
      false,
      'Urządzenie jest wylogowane.',
    ]);
    // The other phone's session has ended on the platform, while this customer stays logged in,
    // since the cookie wasn't this phone's.
    expect(await phone('GET /api/customers/summaries')).toMatchObject({ status: 401 });
    expect(customers.isLoggedIn).toBe(true);
  });

  it('stay in the list when that fails', async () => {
    const { sandbox, logOut, devices, message } = await open();
    const before = devices();
    // Only DELETE fails; the list can still be read, and it shows that the device is still logged
    // in.
    sandbox.fault({ kind: 'status', method: 'DELETE' });
    await logOut('laptop');
    expect([devices(), message()]).toEqual([before, expect.stringContaining('Nie udało się')]);
  });

  it('are looked for in the list when the answer was lost', async () => {
    const { sandbox, security, page, logOut, devices, message } = await open();
    const lose = () => sandbox.fault({ kind: 'lose-answer', method: 'DELETE', times: 1 });
    const [first, second] = devices();
    // The platform does log the device out, but its answer is lost. The service then reads the
    // list, doesn't find the cookie and settles on `DONE`.
    lose();
    await logOut(first);
    expect([devices().includes(first), message()]).toEqual([false, 'Urządzenie jest wylogowane.']);

    lose();
    // This path has no cookie at its end, so it hits the reading of the list and not the logout of
    // one device. With both answers gone the outcome is unknown, and the device stays in the list.
    sandbox.fault({ kind: 'status', path: '/api/customers/devices', times: 1 });
    await logOut(second);
    expect([devices().includes(second), message()]).toEqual([true, expect.stringContaining('Nie wiemy')]);
    // No fault is left for this second try, so the outcome is certain and the device goes.
    await logOut(second);
    expect([security.state.devices.length, page.state.isModalOpen]).toEqual([devices().length, false]);
    expect(devices()).not.toContain(second);
  });

  it('include this phone, whose logout is a usual one', async () => {
    const { container, customers, logOut, devices, page } = await open();
    const current = devices().at(-1)!;
    // Only the middle part of the token is filled, with the device id in it. That makes `current`
    // the id of this phone, so the strategy takes the way that also logs out the customer.
    const token = `.${btoa(JSON.stringify({ device_id: current }))}.`;
    await container.get(Api.DeviceIdService).setToken(token);

    await logOut(current);
    // The service doesn't remove this phone from the list; the list is empty because the state
    // starts anew once the customer has left.
    expect([customers.isLoggedIn, devices(), page.state]).toMatchObject([false, [], { isModalOpen: false }]);
  });

  it('are all logged out at once', async () => {
    const { container, sandbox, customers, page, devices } = await open();
    const phone = await visit(sandbox, ANNA);
    page.setStrategy(container.get(Account.AccountSecurityAllDevicesStrategy));
    page.openLogoutModal();
    await page.confirmLogout();
    // Here too the list is emptied by the customer's leaving, not by `logoutAllDevices`, which
    // doesn't touch it.
    expect([customers.isLoggedIn, devices(), page.state.isModalOpen]).toEqual([false, [], false]);
    expect(await phone('GET /api/customers/summaries')).toMatchObject({ status: 401 });
  });

  it('tell a list that could not be loaded from an empty one', async () => {
    const { sandbox, security, devices } = await open();
    sandbox.fault({ kind: 'status', path: '/api/customers/devices' });
    await security.loadDevices();
    // The four devices are those that `open()` loaded; the failed load sets the flag and leaves
    // them in place.
    expect([security.state.isError, devices().length]).toEqual([true, 4]);
  });
});

describe('the password', () => {
  const change = async (current_password: string, new_password: string) => {
    const shop = await startShop({ chunks: ['Security'], customer: ANNA });
    const passwords = shop.container.get(Account.CustomerPasswordService);
    // Fills the form as typing would; `changePasswordV2` takes no arguments and reads it from
    // there.
    Object.assign(passwords.state.form, { current_password, new_password });
    return { ...shop, passwords };
  };

  it('changes, and the form is empty again', async () => {
    const { passwords, sandbox } = await change('Haslo123', 'NoweHaslo1');
    await passwords.changePasswordV2();
    expect([passwords.isError, passwords.state.form]).toEqual([false, passwords.initialForm]);
    // The refused login shows that the platform no longer accepts the old password, so the change
    // really took place.
    expect((await visit(sandbox, ANNA)).tokens).toMatchObject({ code: 'UNAUTHORIZED' });
  });

  // After a lost answer the new password turns out to be right, so there is no error. After a
  // dropped request it turns out wrong: the change failed, and that is known. Maintenance for two
  // requests also stops the check itself, which leaves the outcome unknown.
  it.each([
    ['lose-answer', 1, false, false],
    ['drop', 1, true, false],
    ['maintenance', 2, true, true],
  ] as const)('is asked for after "%s", %i times', async (kind, times, isError, isOutcomeUnknown) => {
    const { passwords, sandbox } = await change('Haslo123', 'NoweHaslo1');
    sandbox.fault({ kind, path: '/api/customers/password-change', times });
    await passwords.changePasswordV2();
    expect([passwords.isError, passwords.state.isOutcomeUnknown]).toEqual([isError, isOutcomeUnknown]);
  });

  it('stays with what was typed when the platform refuses it, with its reasons by field', async () => {
    const { passwords, container } = await change('Haslo124', 'haslo');
    await passwords.changePasswordV2();
    expect(passwords.errorMessagesByField).toEqual({
      current_password: ['Podane hasło jest nieprawidłowe'],
      new_password: ['Nowe hasło jest za słabe'],
    });
    expect(passwords.errorMessages).toHaveLength(2);
    expect(passwords.state.form.new_password).toBe('haslo');
    // The container gives a new service here, and the first form's error doesn't show in it.
    expect(container.get(Account.CustomerPasswordService).isError).toBe(false);
  });

  it.each([
    ['Haslo124', 'NoweHaslo1', 400, 'CURRENT_PASSWORD_NOT_VALID'],
    ['Haslo123', 'slabe', 400, 'VALIDATION_FAILED'],
    ['Haslo123', 'NoweHaslo1', 500, 'UNKNOWN_ERROR'],
  ])('%s to %s with status %i fails as %s', async (current, next, status, code) => {
    const { passwords, sandbox } = await change('', '');
    // The two cases with 400 come from the sandbox's own checks; only the 500 has to be forced.
    // The form stays empty, since `changePassword` gets both passwords as arguments.
    if (status === 500) sandbox.fault({ kind: 'status', status, path: '/api/customers/password-change' });
    await expect(passwords.changePassword(current, next)).rejects.toMatchObject({ code });
  });
});
