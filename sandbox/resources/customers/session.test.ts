/*
 * Checks tokens from the outside, by requests to a sandbox that is made afresh before each test.
 * The helpers send a form, log in and probe a token; the tests chain them to follow one session
 * through login, renewal, takeover, logout and registration. A test may replace the shared sandbox
 * midway, and the helpers then talk to the new one.
 */
import { beforeEach, expect, it } from 'vitest';
import { createSandbox } from '../../index';
import type { Sandbox } from '../../index';
import { visit } from '../../visit';

const CLIENT = { client_id: 'test', client_secret: 'test' };

let sandbox: Sandbox;
beforeEach(() => {
  sandbox = createSandbox();
});

function send(path: string, body: object, token?: string) {
  const headers = token ? { Authorization: `Bearer ${token}` } : undefined;
  return sandbox.fetch(path, { method: 'POST', body: JSON.stringify(body), headers });
}

/**
 * The extra fields are spread last, so they can replace any default. A field set to undefined
 * vanishes in JSON.stringify, which is how a test sends a form without a password.
 */
async function logIn(username = 'anna@example.test', more: object = {}) {
  const answer = await send('/api/customers/login', {
    ...CLIENT,
    grant_type: 'password',
    username,
    password: 'Haslo123',
    ...more,
  });
  return { status: answer.status, ...(await answer.json()) };
}

/**
 * A probe for what a token is worth: 200 for a customer's live session, 403 for a guest and 401
 * for a token that is no longer accepted.
 */
async function profileStatus(token: string) {
  const headers = { Authorization: `Bearer ${token}` };
  return (await sandbox.fetch('/api/customers/summaries', { headers })).status;
}

it('knows guests from customers, and both from nobody', async () => {
  const guest = await visit(sandbox);
  expect(await guest('GET /api/customers/summaries')).toMatchObject({ status: 403 });
  const anna = await visit(sandbox, 'anna@example.test');
  expect(await anna('GET /api/customers/summaries')).toMatchObject({ status: 200, data: { first_name: 'Anna' } });
  // No token at all is refused even for the category tree, which holds nothing of a customer's.
  expect((await sandbox.fetch('/api/categories/tree')).status).toBe(401);
});

it.each([
  ['a wrong password', { password: 'haslo123' }, 401, 'UNAUTHORIZED'],
  ['an unknown address', { username: 'nikt@example.test' }, 401, 'UNAUTHORIZED'],
  [
    'an address that waits for its confirmation',
    { username: 'nowy@example.test' },
    401,
    'CUSTOMER_EMAIL_NOT_CONFIRMED',
  ],
  ['a missing password', { password: undefined }, 400, undefined],
])('refuses a login with %s', async (_, form, status, code) => {
  // The undefined username selects the default one, which the form may still replace. The code is
  // compared only where the row gives one, so the missing password is checked by its status alone.
  expect(await logIn(undefined, form)).toMatchObject({ status, ...(code && { code }) });
});

it('keeps a login when the sandbox starts anew, and ends it with the logout', async () => {
  const { access_token, refresh_token } = await logIn();
  // The new sandbox has not issued this token itself, so the session behind it has to be
  // recoverable without the first sandbox object.
  sandbox = createSandbox();
  expect(await profileStatus(access_token)).toBe(200);

  const refresh = { ...CLIENT, grant_type: 'refresh_token', refresh_token };
  const renewed = await (await send('/api/customers/session-refresh', refresh)).json();
  expect(await profileStatus(renewed.access_token)).toBe(200);

  // The logout carries the renewed token, yet the first access token and the refresh token must
  // fail as well, because all three belong to one session.
  await send('/api/customers/logout', {}, renewed.access_token);
  expect(await profileStatus(access_token)).toBe(401);
  expect((await send('/api/customers/session-refresh', refresh)).status).toBe(400);
});

it('takes over what a guest has put together, but nothing of another customer', async () => {
  const guest = await (
    await send('/api/customers/authentication', { ...CLIENT, grant_type: 'client_credentials' })
  ).json();
  // Passing the guest's token as old_token hands the guest's session over: the device cookie stays
  // the same, while the guest's token itself stops working.
  const { access_token: anna, device_cookie } = await logIn('anna@example.test', { old_token: guest.access_token });
  expect(device_cookie).toBe(guest.device_cookie);
  expect(await profileStatus(guest.access_token)).toBe(401);

  // A login whose answer was lost is sent again.
  const again = await logIn('anna@example.test', { old_token: guest.access_token });
  expect(again.device_cookie).toBe(device_cookie);
  // The guest's token has already gone to the first customer, so a second customer who presents it
  // must get a different device and leave the first login alive.
  const other = await logIn('plus@example.test', { old_token: guest.access_token });
  expect(other.device_cookie).not.toBe(device_cookie);
  expect(await profileStatus(anna)).toBe(200);

  // Only the payload is changed, from one customer's address to another's, while the old signature
  // is kept. The signature no longer matches the claims, so the answer has to be 401.
  const [header, payload, signature] = anna.split('.');
  const claims = Buffer.from(payload, 'base64url').toString().replace('anna@', 'plus@');
  expect(await profileStatus([header, Buffer.from(claims).toString('base64url'), signature].join('.'))).toBe(401);
});

it('registers a customer, whose address can be taken once', async () => {
  const guest = await visit(sandbox);
  const form = {
    email: 'ola@example.test',
    plain_password: 'Haslo1234',
    first_name: 'Ola',
    last_name: 'Nowak',
    consent_form: { ids: [11] },
  };
  const { status, data } = await guest('POST /api/customers/registration', form);
  expect([status, await profileStatus(data.access_token)]).toEqual([200, 200]);

  const again = await visit(sandbox);
  // The address differs from the registered one only in letter case and must still count as taken.
  const refused = await again('POST /api/customers/registration', { ...form, email: 'OLA@example.test' });
  expect(refused).toMatchObject({ status: 400, data: { email: expect.any(String) } });
});

it('logs in again by a code from before the logout', async () => {
  const { access_token } = await logIn();
  const headers = { Authorization: `Bearer ${access_token}` };
  // The code is fetched while the session is alive and used after its end. The login answers with
  // another code for the next time.
  const [code] = await (await sandbox.fetch('/api/customers/biometric-code', { headers })).json();
  await send('/api/customers/logout', {}, access_token);
  const answer = await send('/api/customers/login', { ...CLIENT, grant_type: 'authorization_code', code });
  expect(await answer.json()).toMatchObject({ authorization_code: expect.any(String) });
});
