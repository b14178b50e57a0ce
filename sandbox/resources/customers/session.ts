/*
 * Opens, renews and ends the sessions of guests and customers. Login by password, code or
 * provider, registration without confirmation and guest authentication each find out who is
 * calling, open a session and hand it to one function that signs the tokens and builds the answer.
 * An old token passed along lets the new session take over from the one before login. Logout marks
 * the session itself.
 */
import { fail, html, json } from '../../http';
import type { Call, Routes } from '../../http';
import { lacksRegistrationConsent } from '../../model/customers/consents';
import {
  customerByEmail,
  hasPassword,
  isStrongPassword,
  issueBiometricCode,
  redeemBiometricCode,
  registerCustomer,
} from '../../model/customers/customers';
import { sendLink } from '../../model/customers/mail';
import { ACCESS_SECONDS, apiToken, deviceCookie, openSession, sessionOf, signToken } from '../../sessions';
import { emailAddress, flag, list, number, object, oneOf, optional, text } from '../../shapes';
import { signInPage } from '../../views/accountPages';
import { noteDevice } from '../../model/customers/devices';
import type { Session } from '../../world';

const CLIENT = { client_id: text, client_secret: text, old_token: optional(text) };

/** Tokens for guests and customers: login, renewal, logout and registration. */
export function session({ get, post, delete: remove }: Routes): void {
  post('customers/authentication', (call) => {
    const { old_token } = call.body({ ...CLIENT, grant_type: oneOf('client_credentials') });
    const { awaitedGuest } = call.world;
    // Removed even when the request names its own old_token, which takes precedence, so the stored
    // token serves one guest at most.
    delete call.world.awaitedGuest;
    return tokens(call, openSession(call.world, null, old_token ?? awaitedGuest));
  });

  /** For browser tests: the next guest who comes finds the cart that was filled with this token. */
  post('/_sandbox/awaited-guest', (call) => {
    call.world.awaitedGuest = call.body({ token: text }).token;
  });

  post('customers/session-refresh', (call) => {
    const { refresh_token } = call.body({ ...CLIENT, grant_type: oneOf('refresh_token'), refresh_token: text });
    const current = sessionOf(call.world, refresh_token, 'refresh');
    // Renewal signs new tokens for the same session instead of opening another, so a later logout
    // also ends the tokens handed out before the renewal.
    return tokens(call, current ?? fail(400, { error: 'invalid_grant', message: 'Sesja wygasła' }));
  });

  post('customers/login', (call) => {
    // Only the grant type is read here; the chosen function reads the same body again with the
    // fields that it needs.
    const { grant_type } = call.body({ grant_type: oneOf('password', 'authorization_code') });
    return grant_type === 'password' ? loginWithPassword(call) : loginWithCode(call);
  });

  for (const provider of ['google', 'facebook', 'apple']) {
    // The field name follows the provider, so google sends google_access_token.
    const token = `${provider}_access_token`;
    post(`customers/${provider}-login`, (call) => {
      const { old_token } = call.body(CLIENT);
      // No provider can be asked from here, so the token itself is a known customer's e-mail address.
      const customer = customerByEmail(call.world, call.body({ [token]: text })[token]) ?? refuseLogin();
      return tokens(call, openSession(call.world, customer, old_token));
    });
  }

  post('customers/logout', (call) => {
    // The mark is on the session that its tokens share, not on one token, so the refresh token
    // stops working too.
    call.session.ended = true;
  });

  /** For the next login by fingerprint or face. */
  get('customers/biometric-code/:refreshToken?', ({ world, session: current, params: { refreshToken } }) => {
    // A refresh token in the path decides whose code is issued, whatever the current session is.
    // An unknown token does not fall back to that session: like a guest's, it ends in 403.
    const owner = refreshToken ? sessionOf(world, refreshToken, 'refresh') : current;
    return owner?.customer
      ? [issueBiometricCode(world, world.customers[owner.customer])]
      : fail(403, 'Nie jesteś zalogowany');
  });
  remove('/_sandbox/biometric-codes', ({ world }) => {
    for (const customer of Object.values(world.customers)) customer.biometric_codes = [];
  });

  get('/_sandbox/sign-in', (call) => {
    const provider = call.query('provider') ?? '';
    const customers = Object.values(call.world.customers).filter(({ confirmed }) => confirmed);
    return html(signInPage(provider.charAt(0).toUpperCase() + provider.slice(1), customers));
  });

  post('customers/registration', (call) => {
    const { email, plain_password, first_name, last_name, consent_form } = call.body({
      email: emailAddress,
      plain_password: text,
      first_name: text,
      last_name: text,
      consent_form: optional(object({ ids: list(number) })),
    });
    // Only addresses that begin with "robot" have to solve a picture. This comes before the other
    // checks, so a weak password is reported only after the picture has been solved and used up.
    if (email.startsWith('robot')) checkCaptcha(call);
    if (!isStrongPassword(plain_password)) fail(400, { error: 'VALIDATION_ERROR', password: 'To hasło jest za słabe' });
    // A form without consents counts as an empty list and is judged by the same rule.
    if (lacksRegistrationConsent(consent_form?.ids ?? [])) {
      fail(400, { error: 'VALIDATION_ERROR', consent_form: 'Zaakceptuj regulamin' });
    }
    // A missing header means no double opt-in. With it, the account starts unconfirmed, a link is
    // sent and the answer is empty; without it, the customer is logged in at once.
    const isDoubleOptIn = flag(call.header('x-tkz-doi') ?? '0', 'x-tkz-doi');
    const customer = registerCustomer(call.world, call.sandbox.clock.now(), {
      email,
      password: plain_password,
      firstname: first_name,
      lastname: last_name,
      confirmed: !isDoubleOptIn,
      consents: Object.fromEntries((consent_form?.ids ?? []).map((id) => [id, true])),
    });
    if (!customer) fail(400, { error: 'VALIDATION_ERROR', email: 'Konto z tym adresem e-mail już istnieje' });
    if (isDoubleOptIn) sendLink(call.world, call.viewer.now, customer, 'activation');
    // The token of the request itself serves as the old one here, so a guest who registers keeps
    // their session's content without naming old_token.
    return isDoubleOptIn ? {} : tokens(call, openSession(call.world, customer, apiToken(call.request)));
  });
}

/** Each picture is good for one try. */
function checkCaptcha(call: Call): void {
  const { captcha } = call.body({ captcha: optional(text) });
  const letters = call.session.captcha;
  // Deleted before the comparison, so a missing or wrong code uses the picture up as well.
  // Afterwards no letters are left, and whatever is typed gets 412 until a new picture sets them.
  delete call.session.captcha;
  if (!captcha) fail(400, { error: 'CAPTCHA_REQUIRED', captcha: 'Przepisz kod z obrazka, aby założyć konto' });
  if (captcha.trim().toUpperCase() !== letters) fail(412, { error: 'BAD_CAPTCHA', captcha: 'To nie ten kod' });
}

function loginWithPassword(call: Call): Response {
  const { username, password, old_token } = call.body({ ...CLIENT, username: text, password: text });
  const customer = customerByEmail(call.world, username);
  // An unknown address and a wrong password get the same answer, so it does not tell whether an
  // account exists.
  if (!customer || !hasPassword(customer, password)) refuseLogin();
  // Checked after the password, so only someone who knows it learns of the waiting confirmation
  // and has the link sent again. Each such attempt sends one.
  if (!customer.confirmed) {
    sendLink(call.world, call.viewer.now, customer, 'activation');
    refuseLogin('CUSTOMER_EMAIL_NOT_CONFIRMED', 'Potwierdź adres e-mail, aby się zalogować');
  }
  return tokens(call, openSession(call.world, customer, old_token));
}

function loginWithCode(call: Call): Response {
  const { code, old_token } = call.body({ ...CLIENT, code: text, old_token: optional(text) });
  // The code outlives the session that asked for it: it is there to log in again.
  const customer = redeemBiometricCode(call.world, code) ?? refuseLogin();
  const opened = openSession(call.world, customer, old_token);
  // The answer carries a new code, which lets the client log in this way next time.
  return tokens(call, opened, { authorization_code: issueBiometricCode(call.world, customer) });
}

/**
 * The return type never lets callers use the customer without a further null check, as the
 * compiler knows that nothing runs after a refusal.
 */
function refuseLogin(code = 'UNAUTHORIZED', message = 'Nieprawidłowy adres e-mail lub hasło'): never {
  fail(401, { code, message });
}

/**
 * Builds the answer for guests and customers alike. A guest's refresh_token is undefined and so
 * drops out of the JSON, and no device is noted for them; the fields in more come last and would
 * replace those of the same name.
 */
function tokens(call: Call, opened: Session, more = {}): Response {
  const { world } = call;
  const access_token = signToken(world, opened, 'access');
  const device_cookie = deviceCookie(opened, call.header('x-remembered-device') ?? null);
  if (opened.customer !== null) noteDevice(world.customers[opened.customer], opened.device!, call);
  const answer = {
    access_token,
    refresh_token: opened.customer === null ? undefined : signToken(world, opened, 'refresh'),
    expires_in: ACCESS_SECONDS,
    device_cookie,
    ...more,
  };
  // The cookie repeats the access token for requests under /_app only; scripts on the page cannot
  // read it, and the browser does not send it with requests from other sites.
  return json(answer, 200, { 'set-cookie': `sandbox_session=${access_token}; Path=/_app; HttpOnly; SameSite=Strict` });
}
