/*
 * Checks how the customer service finds out who is logged in, and what it tells others about it.
 * Most tests start the shop with a stored customer, set a fault in the sandbox, and compare the
 * state and the events with what should follow. `forgetProfile` comes before a repeated load,
 * because `loadUserProfile` returns at once while a profile is there.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../sandbox';
import type { CustomerService } from './CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent, CustomerSessionNotRestoredEvent } from './events';
import { Customer } from './identifiers';
import type { CustomerProfile } from './records';

const ANNA = 'anna@example.test';
const SUMMARY = '/api/customers/summaries';

// Otherwise the faked `navigator.onLine` would outlast its test.
afterEach(() => void vi.restoreAllMocks());

it('asks nothing about a guest, and tells that a customer of the last run is gone', async () => {
  // The mark of the last run. Together with a missing profile it makes `checkLostSession` report a
  // lost customer.
  localStorage.setItem('CustomerService:userLastLoginState', 'true');
  const [notRestored, left] = [vi.fn(), vi.fn()];
  const { container, requests } = await startShop({
    // Listeners are added in `bind`, since both events are sent during the start.
    bind(it) {
      it.get(Korvo.Events).on(CustomerSessionNotRestoredEvent, notRestored);
      it.get(Korvo.Events).on(CustomerLeftEvent, left);
    },
  });

  expect(container.get(Customer.CustomerService).state).toMatchObject({ isReady: true, profile: null });
  expect(requests).not.toContain(`GET ${SUMMARY}`);
  expect([notRestored.mock.calls.length, left.mock.calls.length]).toEqual([1, 1]);
  expect(localStorage.getItem('CustomerService:userLastLoginState')).toBe('false');
});

// A 403 is the platform's way of saying guest, and the repository turns it into null. A 500 says
// nothing about the customer, so it counts as an error.
it.each([
  [403, false],
  [500, true],
])('is ready without a profile after a %i', async (status, isProfileError) => {
  const { container, sandbox } = await startShop({ customer: ANNA });
  const customers = container.get(Customer.CustomerService);
  customers.forgetProfile();
  // Not limited to one time: `fetchProfile` asks again after a failure, and a single fault would
  // go unnoticed.
  sandbox.fault({ kind: 'status', status, path: SUMMARY });

  await customers.loadUserProfile();
  expect(customers.state).toMatchObject({ isReady: true, isLoading: false, profile: null, isProfileError });
});

it('asks for the profile again when the answer was lost', async () => {
  const { container, sandbox } = await startShop({ customer: ANNA });
  const customers = container.get(Customer.CustomerService);
  customers.forgetProfile();
  // Just the first answer is lost, so the second request within the same load brings the profile.
  sandbox.fault({ kind: 'drop', path: SUMMARY, times: 1 });

  await customers.loadUserProfile();
  expect(customers.isLoggedIn).toBe(true);
});

it('takes no customer for a guest whose profile is out of reach at the start, and asks until it is there', async () => {
  localStorage.setItem('CustomerService:userLastLoginState', 'true');
  const sandbox = createSandbox({ now: 'live' });
  // Two faults use up both requests of the first load. The third request comes from the retry
  // timer, 2000 ms later.
  sandbox.fault({ kind: 'status', path: SUMMARY, times: 2 });
  const notRestored = vi.fn();
  const { container } = await startShop({
    customer: ANNA,
    sandbox,
    bind: (it) => void it.get(Korvo.Events).on(CustomerSessionNotRestoredEvent, notRestored),
  });
  const customers = container.get(Customer.CustomerService);
  // While `isUnknown` is set, `finishLoad` skips `checkLostSession`, so nobody is told that the
  // session is gone.
  expect(customers.state).toMatchObject({ isReady: true, isUnknown: true, profile: null });

  // The limit has to be longer than the 2000 ms before the retry.
  await vi.waitFor(() => expect(customers.isLoggedIn).toBe(true), 5000);
  expect(customers.state.isUnknown).toBe(false);
  expect(notRestored).not.toHaveBeenCalled();
});

it('lets the screens come without a network, and the profile when that returns', async () => {
  // Offline, the timer that lets the screens come runs with 0 ms instead of 5000.
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  let customers!: CustomerService;
  let answer!: (profile: CustomerProfile) => void;
  const starting = startShop({
    customer: ANNA,
    bind(container) {
      customers = container.get(Customer.CustomerService);
      // Stays open until `answer` is called, which holds the load at the point where the network
      // would keep it.
      const waiting = new Promise<CustomerProfile>((resolve) => (answer = resolve));
      vi.spyOn(container.get(Customer.CustomerRepository), 'getCustomerSummary').mockReturnValue(waiting);
    },
  });

  // The limit of 4000 ms is below the 5000 ms of a start with a network, so passing proves that
  // the offline path was taken.
  await vi.waitFor(() => expect(customers.state).toMatchObject({ isReady: true, profile: null }), 4000);
  online.mockReturnValue(true);
  answer({ id: 1, email: ANNA });
  await starting;
  expect(customers.isLoggedIn).toBe(true);
});

it('tells once that the customer has left with a lost session, and no latecomer who that was', async () => {
  const { container, sandbox, events } = await startShop({ customer: ANNA });
  const left = vi.fn();
  events.on(CustomerLeftEvent, left);
  sandbox.fault({ kind: 'session-lost', times: 1 });

  // The request is there to reveal the lost session; its own failure doesn't matter here.
  await container
    .get(Ondrel.OndrelApiService)
    .get('/customers/consents')
    .catch(() => undefined);
  await vi.waitFor(() => expect(left).toHaveBeenCalledOnce());
  expect(container.get(Customer.CustomerService).isLoggedIn).toBe(false);

  const latecomer = vi.fn();
  // `catchUp` hands the earlier event to the new listener. Its `profile` is a getter on the
  // current state, so it gives null although a customer was logged in when the event was sent.
  events.catchUp(events.on(CustomerAfterLoadUserProfileEvent, latecomer));
  await vi.waitFor(() => expect(latecomer.mock.calls[0][0]).toEqual({ profile: null }));
});

it('drops a profile that arrives after the logout', async () => {
  const { container } = await startShop({ customer: ANNA });
  const customers = container.get(Customer.CustomerService);
  customers.forgetProfile();

  // The order matters: the load has set `isLoading` before `logout` runs, so `logout` cancels it
  // and finishes it itself. The late profile then fails `isLatest()` and is dropped.
  await Promise.all([customers.loadUserProfile(), customers.logout()]);
  expect(customers.state).toMatchObject({ profile: null, isLoading: false });
});

it('keeps changed fields but no password, and says why the platform refused', async () => {
  const { container } = await startShop({ customer: ANNA });
  const customers = container.get(Customer.CustomerService);
  const [onSuccess, onError] = [vi.fn(), vi.fn()];

  // Neither call rejects, as `updateUserProfile` returns a failure as its result; the callbacks
  // tell the two outcomes apart.
  await customers.updateUserProfile({ first_name: 'Ania', current_password: 'Haslo123' }, onSuccess, onError);
  await customers.updateUserProfile({ first_name: 'A', current_password: 'Haslo123' }, onSuccess, onError);

  // The name is still that of the first call, because changes are copied into the profile only
  // after the platform has accepted them.
  expect(customers.state).toMatchObject({ profile: { first_name: 'Ania' }, errorMessage: 'Imię jest za krótkie' });
  // The whole state is searched, so the password can't hide in the profile or in a message.
  expect(JSON.stringify(customers.state)).not.toContain('Haslo123');
  expect([onSuccess.mock.calls.length, onError.mock.calls.length]).toEqual([1, 1]);
});
