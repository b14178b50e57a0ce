/*
 * Drives the login, the logout, the registration and the forgotten password through the shop's
 * services, with a sandbox answering as the platform. `open` starts a shop and hands out what the
 * tests share; `start` adds the tools for a guest's cart, and `fillIn` a completed registration
 * form. Faults set on the sandbox decide how a request goes wrong: `drop` loses it before it has
 * any effect, `lose-answer` after the platform has done the work. The tests then compare what the
 * services believe with what the sandbox's world holds.
 */
import { describe, expect, it, vi } from 'vitest';
import { SessionLostEvent } from '@/api/events';
import { Api, Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Cart } from '@/services/cart/identifiers';
import { LoginSuccessfulEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { UI } from '@/services/ui/identifiers';
import type { Sandbox } from '../../../sandbox';
import { LoginSettledEvent } from './events';
import { Login } from './identifiers';
import { LoginMethod } from './records';

/**
 * Anna has an account in the sandbox from the start, with the password that `logIn` takes by
 * default. Ola has none until a test registers her.
 */
const ANNA = 'anna@example.test';
const OLA = 'ola@example.test';
/**
 * Faults and fetched addresses carry the `/api` prefix, which the repositories leave out of their
 * paths.
 */
const LOGIN = '/api/customers/login';

/**
 * Without a customer the shop starts as a guest's. A sandbox passed in keeps its world, so a
 * second shop meets the accounts and carts that the first has left.
 */
async function open(customer?: string, sandbox?: Sandbox) {
  const shop = await startShop({ chunks: ['Login', 'Cart'], customer, sandbox });
  const { container } = shop;
  const login = container.get(Login.LoginService);
  // Resolves at once, so nothing waits for somebody to close the alert.
  const alert = vi.spyOn(container.get(UI.NotificationService), 'alert').mockResolvedValue();
  const place = { isCheckout: false, onSuccess: vi.fn(), onError: vi.fn() };
  const logIn = (email: string, password = 'Haslo123') => {
    // `loginWithEmail` takes no credentials but reads them from this form, which is why the tests
    // can check afterwards what is left in it.
    Object.assign(login.state.form, { email, password });
    return container.get(Login.LoginFormService).loginWithEmail(place);
  };
  // A function, because the newest mail has to be looked up after the request that sends it. It
  // throws when no mail was sent.
  const mailedToken = () => shop.sandbox.world.mails.at(-1)!.token;
  return { ...shop, login, alert, place, logIn, mailedToken, customers: container.get(Customer.CustomerService) };
}

describe('the login', () => {
  it('brings the profile, names the device and forgets the password', async () => {
    const { container, login, customers, place, logIn } = await open();
    await logIn(ANNA);

    expect(customers.state.profile?.first_name).toBe('Anna');
    expect(place.onSuccess).toHaveBeenCalledOnce();
    expect(login.state.form.password).toBe('');
    expect(container.get(Api.DeviceIdService).id).toMatch(/^[\da-f]{16}$/);
  });

  it('waits for the profile, and for nothing that others load with it', async () => {
    const { container, place, logIn } = await open();
    // This listener never finishes. A login that waited for the listeners of this event would hang
    // here until the test times out.
    container.get(Korvo.Events).on(LoginSuccessfulEvent, () => new Promise(() => undefined));
    await logIn(ANNA);
    expect(place.onSuccess).toHaveBeenCalledOnce();
  });

  // Without a status no fault is set, and the sandbox itself refuses the wrong password. With 412
  // or 500 the fault answers instead, and the message must not blame the password.
  it.each([
    [undefined, /hasło się nie zgadza/],
    [412, /^Nie udało się zalogować/],
    [500, /^Nie udało się zalogować/],
  ])('says that it failed (%s) and keeps what was typed', async (status, message) => {
    const { sandbox, login, alert, place, logIn } = await open();
    if (status) sandbox.fault({ kind: 'status', status, path: LOGIN });
    await logIn(ANNA, 'Inne1234');

    expect(alert).toHaveBeenCalledWith({ message: expect.stringMatching(message) });
    expect(place.onError).toHaveBeenCalledOnce();
    expect(login.state).toMatchObject({ isBusy: false, hasErrors: true, form: { password: 'Inne1234' } });
  });

  it('reminds of the confirming e-mail in place of an alert', async () => {
    const { container, alert, logIn } = await open();
    // The sandbox knows this address as one that is still to be confirmed.
    await logIn('nowy@example.test');

    expect(alert).not.toHaveBeenCalled();
    // The state is fetched once and checked again after the second login, so the service has to
    // change this object in place. The reminder must not outlast an attempt that fails for another
    // reason.
    const { state } = container.get(Login.SignInFlowService);
    expect(state).toEqual({ isEmailConfirmed: false, activationAlertType: 'reminder' });
    await logIn(ANNA, 'Inne1234');
    expect(state.isEmailConfirmed).toBe(true);
  });

  it('is not undone by a cart or a listener that fails', async () => {
    const { container, events, customers, alert, place, logIn } = await open();
    // The cart and a listener both fail in the same login. Neither may turn a login that the
    // platform has accepted into a failed one.
    vi.spyOn(container.get(Cart.CartMergeService), 'mergeAfterLogin').mockRejectedValue(new Error('no cart'));
    events.on(LoginSuccessfulEvent, () => Promise.reject(new Error('no listener')));
    await logIn(ANNA);

    expect(customers.isLoggedIn).toBe(true);
    expect(place.onSuccess).toHaveBeenCalledOnce();
    expect(alert).not.toHaveBeenCalled();
  });

  it('is confirmed unless something was told meanwhile', async () => {
    const { container, events, login, logIn } = await open();
    const messages = container.get(UI.SnackbarService);
    const told = () => messages.state.snackbars.map(({ props }) => props.message);
    // An error from before the login must be gone afterwards, leaving the confirmation alone.
    messages.error({ message: 'Nie udało się zalogować' });
    await logIn(ANNA);
    expect(told()).toEqual(['Zalogowano']);
    // `postLogin` runs again without a new login. What a listener says while the login settles
    // must be left as the only message: no new confirmation, and the earlier one gone.
    events.on(LoginSettledEvent, () => messages.info({ message: 'Zdjęcia dodaj jeszcze raz' }));
    await login.postLogin();
    expect(told()).toEqual(['Zdjęcia dodaj jeszcze raz']);
  });

  it('tells of a social login when the profile is there, and sends nothing for a cancelled one', async () => {
    const { container, customers, place, requests } = await open();
    // `null` is the answer of a sign-in that was cancelled.
    const signIn = vi.spyOn(container.get(Login.MobileAuthProvider), 'signInWithGoogle').mockResolvedValue(null);
    // Records whether the customer was logged in at the moment of the call, which a check after
    // the login couldn't tell. The single result expected below also proves that the cancelled tap
    // reported no success.
    place.onSuccess.mockImplementation(() => customers.isLoggedIn);
    const tap = () => container.get(Login.LoginFormService).loginWithProvider(LoginMethod.GOOGLE, place);

    await tap();
    expect(requests.join()).not.toContain('google-login');
    signIn.mockResolvedValue(ANNA);
    await tap();
    expect(place.onSuccess.mock.results).toEqual([{ type: 'return', value: true }]);
  });
});

describe('a cart that a guest has filled', () => {
  async function start(earlier?: Sandbox) {
    const shop = await open(undefined, earlier);
    const { container, sandbox } = shop;
    const api = container.get(Ondrel.OndrelApiService);
    const form = { email: OLA, first_name: 'Ola', last_name: 'Nowak', plain_password: 'Haslo123' };
    return {
      ...shop,
      // Goes straight to the API, past the cart service, so `linesInCart` has to refresh before it
      // reads.
      add: (offer: number) => api.put('/carts/items', { offer_id: offer, quantity: 1 }),
      linesInCart: async () => {
        const cart = container.get(Cart.CartService);
        await cart.refresh();
        return cart.items.map((line) => line.cart_item.hash);
      },
      // Calls the repository because `RegistrationService` would go on to log in by itself. A
      // refusal comes back as its `data`, so that tests can look at the answer.
      register: () =>
        container
          .get(Login.RegistrationRepository)
          .register({ ...form, captcha: '', consent_form: { ids: [11] } }, undefined, false)
          .catch(({ data }) => data),
      // Spoils one request to this path; the next one gets through.
      loseAnswer: (path: string) => sandbox.fault({ kind: 'lose-answer', path, times: 1 }),
    };
  }

  async function fillCart() {
    const shop = await start();
    await shop.add(90100);
    return shop;
  }

  // The platform has done the work, but the application doesn't know and goes on as a guest. The
  // guest's cart is therefore empty at first, and a login that is heard must bring its one line
  // back. After the registration Ola can simply log in, as her account exists.
  it.each(['login', 'registration'])('is there after a %s whose answer was lost', async (way) => {
    const { customers, logIn, register, linesInCart, loseAnswer } = await fillCart();
    loseAnswer(`/api/customers/${way}`);
    await (way === 'login' ? logIn(ANNA) : register());
    expect(await linesInCart()).toEqual([]);

    await logIn(way === 'login' ? ANNA : OLA);
    expect(customers.isLoggedIn).toBe(true);
    expect(await linesInCart()).toHaveLength(1);
  });

  it('is there after a registration that the browser sent again, another try and a mistyped password', async () => {
    const { logIn, register, linesInCart, loseAnswer } = await fillCart();
    loseAnswer('/api/customers/registration');
    const send = fetch;
    // Repeats a failed request once. The first sending makes the account and loses its answer, so
    // the second is told that the address exists, and so is the later try. `send` is taken
    // beforehand, or the replacement would call itself.
    vi.stubGlobal('fetch', (url: string, init: RequestInit) => send(url, init).catch(() => send(url, init)));
    for (const answer of [await register(), await register()])
      expect(answer).toMatchObject({ email: expect.stringContaining('już istnieje') });
    // A refused login must not use up what leads the next one to the guest's cart.
    await logIn(OLA, 'Inne1234');
    expect(await linesInCart()).toEqual([]);

    await logIn(OLA);
    expect(await linesInCart()).toHaveLength(1);
  });

  it('is there after a login during which the application ended', async () => {
    const { sandbox, logIn } = await fillCart();
    const send = fetch;
    // Settles once the platform has answered the login, while the application never receives that
    // answer. `logIn` can't finish, so it isn't awaited, and `isHeard` tells when the second shop
    // may start.
    const isHeard = new Promise<void>((resolve) => {
      vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
        const answer = await send(url, init);
        if (!url.includes(LOGIN)) return answer;
        resolve();
        return new Promise(() => undefined);
      });
    });
    void logIn(ANNA);
    await isHeard;

    // New services over the same world: the cart can come back only through what outlives the
    // first shop.
    const { logIn: logInAgain, linesInCart } = await start(sandbox);
    expect(await linesInCart()).toEqual([]);
    await logInAgain(ANNA);
    expect(await linesInCart()).toHaveLength(1);
  });

  it("is named by a login that is faster than the guest's token", async () => {
    const { container, logIn } = await fillCart();
    // Takes the guest's tokens away, so that the login starts before there is one to name. The spy
    // comes after the cart is filled and sees only requests from here on.
    container.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null, null);
    const asked = vi.spyOn(globalThis, 'fetch');
    await logIn(ANNA);
    const [, request] = asked.mock.calls.find(([url]) => String(url).includes(LOGIN))!;
    expect(JSON.parse(String(request!.body))).toHaveProperty('old_token');
  });

  it('goes on with the customer, not the one of a login whose answer was lost before', async () => {
    const { logIn, add, linesInCart, loseAnswer } = await fillCart();
    loseAnswer(LOGIN);
    await logIn(ANNA);
    // Now there are two carts: 90100 went with the login that wasn't heard, and 90020 lies in the
    // guest's new one. The next login must keep exactly the newer line, neither swapping nor
    // adding up the two.
    await add(90020);
    const [newest] = await linesInCart();
    await logIn(ANNA);
    expect(await linesInCart()).toEqual([newest]);
  });
});

// 401 means that the session is over anyway, so the logout counts as done. After 500 the session
// may still live, so the logout fails and the customer stays logged in.
it.each([
  [401, false],
  [500, true],
])('after a logout that is answered with %i, being logged in is %s', async (status, isLoggedIn) => {
  const { container, sandbox, login, customers } = await open(ANNA);
  sandbox.fault({ kind: 'status', status, path: '/api/customers/logout' });

  // Turns a failed logout into `true`, so one expected value covers the promise, the customer and
  // the stored session, which must agree.
  expect(
    await login.customerLogout().then(
      () => false,
      () => true,
    ),
  ).toBe(isLoggedIn);
  expect(customers.isLoggedIn).toBe(isLoggedIn);
  expect(container.get(Ondrel.OndrelRequestStorage).isCustomerSessionStored).toBe(isLoggedIn);
});

it('is logged out when only the answer to the logout was lost', async () => {
  const { sandbox, login, customers, events } = await open(ANNA);
  const isLost = vi.fn();
  // The customer wanted to leave, so the end of the session mustn't be announced as a loss.
  events.on(SessionLostEvent, isLost);
  sandbox.fault({ kind: 'lose-answer', path: '/api/customers/logout', times: 1 });
  await login.customerLogout();
  expect(customers.isLoggedIn).toBe(false);
  expect(isLost).not.toHaveBeenCalled();
});

it('asks for nothing of the customer while the session of the guest is on its way', async () => {
  const { sandbox, login, customers } = await open(ANNA);
  sandbox.fault({ kind: 'slow', seconds: 60, path: '/api/customers/authentication' });
  // Not awaited, as the guest's session takes a minute. The customer must be gone long before
  // that.
  void login.customerLogout();
  await vi.waitFor(() => expect(customers.isLoggedIn).toBe(false));
});

it('counts as logged out when the session had been ended from another phone', async () => {
  const { container, sandbox, login, customers } = await open(ANNA);
  for (const session of Object.values(sandbox.world.sessions)) session.ended = true;
  const storage = container.get(Ondrel.OndrelRequestStorage);
  // Makes the access token look too old, so the logout first tries to renew a session that has
  // ended. Once the refresh token is dropped the mock has to go, or the guest's new token would
  // look too old as well.
  const isOld = vi.spyOn(storage, 'isAccessTokenOver', 'get').mockReturnValue(true);
  const loggingOut = login.customerLogout();
  await vi.waitFor(() => expect(storage.refreshToken).toBeNull());
  isOld.mockRestore();

  await loggingOut;
  expect(customers.isLoggedIn).toBe(false);
});

describe('the registration', () => {
  async function fillIn(email: string) {
    const shop = await open();
    const registration = shop.container.get(Login.RegistrationService);
    await registration.loadConsents();
    const form = { firstName: 'Ola', lastName: 'Nowak', email, password: 'Haslo123' };
    // Replaces the whole record of consents. 12 is left unticked, so the test below expects 11 and
    // 13 alone at the platform.
    Object.assign(registration.state.form, form, { consents: { 13: true, 11: true, 12: false } });
    return { ...shop, registration };
  }

  it('logs the new customer in with the ticked consents, whatever becomes of the cart', async () => {
    const { container, sandbox, customers, registration } = await fillIn('ola@example.test');
    vi.spyOn(container.get(Cart.CartMergeService), 'restoreAfterRegistration').mockRejectedValue(new Error('no cart'));
    await registration.registerUser(false);

    expect(sandbox.world.customers[customers.userId].consents).toEqual({ 11: true, 13: true });
    expect(registration.state.form.password).toBe('');
  });

  it('lets a customer in only after the link of the confirming e-mail', async () => {
    const { sandbox, customers, registration, logIn, mailedToken } = await fillIn('ola@example.test');
    await registration.registerUser(true);
    await logIn('ola@example.test');
    expect(customers.isLoggedIn).toBe(false);

    // Follows the link directly in the sandbox, as it would be opened from the mail, outside the
    // application.
    await sandbox.fetch(`/_sandbox/activate/${mailedToken()}`);
    await logIn('ola@example.test');
    expect(customers.isLoggedIn).toBe(true);
  });

  it('logs in by itself when only the answer was lost, also at the second try', async () => {
    const { sandbox, customers, registration } = await fillIn('ola@example.test');
    const lose = (path: string) => sandbox.fault({ kind: 'lose-answer', path, times: 1 });
    lose('/api/customers/registration');
    // The login that would reveal the new account fails too, so the outcome stays unknown and the
    // form is kept. Both faults are then used up, and the second try ends in a login.
    sandbox.fault({ kind: 'status', path: LOGIN, times: 1 });
    await expect(registration.registerUser(false)).rejects.toMatchObject({ isNotDone: false });
    expect(registration.state).toMatchObject({ isOutcomeUnknown: true, form: { firstName: 'Ola' } });
    await registration.registerUser(false);
    expect(customers.state.profile?.first_name).toBe('Ola');
  });

  it('logs in with the cart when the browser has sent the request again by itself', async () => {
    const { container, sandbox, customers, registration } = await fillIn(OLA);
    await container.get(Ondrel.OndrelApiService).put('/carts/items', { offer_id: 90100, quantity: 1 });
    sandbox.fault({ kind: 'lose-answer', path: '/api/customers/registration', times: 1 });
    const send = fetch;
    // Here the application hears a refusal, since the repeated request meets the account that the
    // first has just made. It must log in all the same. The cart is read without a refresh, so the
    // registration has to have loaded it.
    vi.stubGlobal('fetch', (url: string, init: RequestInit) => send(url, init).catch(() => send(url, init)));
    await registration.registerUser(false);
    expect(customers.state.profile?.first_name).toBe('Ola');
    expect(container.get(Cart.CartService).items).toHaveLength(1);
  });

  it('asks for the captcha until it is solved, and keeps the other fields', async () => {
    const { container, sandbox, customers, registration } = await fillIn('robot@example.test');
    await expect(registration.registerUser(false)).rejects.toMatchObject({ code: 'CAPTCHA_REQUIRED' });
    registration.state.form.captcha = 'X';
    await expect(registration.registerUser(false)).rejects.toMatchObject({ code: 'BAD_CAPTCHA' });
    expect(registration.errors).toBe('To nie ten kod');
    expect(registration.state).toMatchObject({ captchaRequired: true, form: { captcha: '', firstName: 'Ola' } });

    // Asking for the picture makes the sandbox put a solution into the session, where the test can
    // read it.
    await container.get(Ondrel.OndrelApiService).get('/captcha/image');
    registration.state.form.captcha = Object.values(sandbox.world.sessions).find(({ captcha }) => captcha)!.captcha!;
    await registration.registerUser(false);
    expect([customers.isLoggedIn, registration.state.captchaRequired]).toEqual([true, false]);
  });
});

it('finds out by the link whether the password was changed', async () => {
  const { container, sandbox, mailedToken } = await open();
  const passwords = container.get(Login.ForgotPasswordService);
  const modal = container.get(Login.ResetPasswordModalService);
  passwords.state.sendReset.email = ANNA;
  await passwords.resetPassword();
  const token = mailedToken();
  const change = async (kind: 'drop' | 'lose-answer') => {
    sandbox.fault({ kind, path: '/api/customers/password-reset', times: 1 });
    return passwords.resetUpdatePassword(token, 'Nowe12345', 'Nowe12345');
  };
  // The link hasn't been checked yet, so `resetUpdatePassword` has no means of finding out what
  // became of the change.
  expect(await change('drop')).toBe(Outcome.UNKNOWN);
  // Opening the window checks the link and remembers it as good. After `drop` it is still good, so
  // nothing was changed; after `lose-answer` it is refused, so the change was made. The order
  // matters, as the second uses the link up.
  modal.openModal(token);
  await vi.waitFor(() => expect(modal.state.isLoading).toBe(false));
  expect([await change('drop'), await change('lose-answer')]).toEqual([Outcome.NOT_DONE, Outcome.DONE]);
});

it('sets a new password by a link that works once, and keeps neither', async () => {
  const { container, customers, logIn, mailedToken } = await open();
  const passwords = container.get(Login.ForgotPasswordService);
  const modal = container.get(Login.ResetPasswordModalService);
  passwords.state.sendReset.email = ANNA;
  await passwords.resetPassword();

  passwords.state.reset.password = 'Nowe12345';
  await passwords.resetUpdatePassword(mailedToken(), 'Nowe12345', 'Nowe12345');
  expect(passwords.state.reset.password).toBe('');
  await logIn(ANNA, 'Nowe12345');
  expect(customers.isLoggedIn).toBe(true);

  // No mail has come since, so this is the same link, now used.
  modal.openModal(mailedToken());
  await vi.waitFor(() => expect(modal.state).toMatchObject({ isLoading: false, isExpired: true }));
  passwords.state.reset.password = 'Porzucone1';
  modal.hide();
  expect([modal.state.token, passwords.state.reset.password]).toEqual([null, '']);
});
