import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { encodeBase64Unicode } from '@/framework/utils/text/base64';
import { AuthenticatedEvent, SessionLostEvent, SessionRefusedEvent } from './events';
import { startApi } from './testApi';

interface Sent {
  path: string;
  token: string | null;
  body: Record<string, unknown>;
}

/** Hands out tokens "guest-1", "customer-2", ... and accepts the last one. */
class Platform {
  readonly sent: Sent[] = [];
  valid = '';
  refreshStatus = 200;
  /** A refresh token is good for one use. */
  isStrict = false;
  /** Of a guest's renewal that names an old token. */
  oldTokenStatus = 200;
  /** Called before the answer to a request. */
  interrupt: (request: Sent) => unknown = () => undefined;
  private fCount = 0;
  private readonly fUsed = new Set<unknown>();

  readonly fetch = async (request: Request): Promise<Response> => {
    const text = await request.text();
    const sent = {
      path: request.url.replace('http://shop.test/api', ''),
      token: request.headers.get('authorization')?.replace('Bearer ', '') ?? null,
      body: text ? (JSON.parse(text) as Sent['body']) : {},
    };
    this.sent.push(sent);
    const answer = this.answer(sent);
    await this.interrupt(sent);
    return answer;
  };

  issue(who: 'guest' | 'customer') {
    this.valid = `${who}-${(this.fCount += 1)}`;
    return { access_token: this.valid, refresh_token: who === 'customer' ? `refresh-${this.fCount}` : undefined };
  }

  count(path: string): number {
    return this.sent.filter((sent) => sent.path === path).length;
  }

  private answer({ path, token, body }: Sent): Response {
    if (path === '/customers/authentication') {
      return body.old_token && this.oldTokenStatus !== 200
        ? Response.json({ error: 'old_token' }, { status: this.oldTokenStatus })
        : Response.json(this.issue('guest'));
    }
    if (path === '/customers/session-refresh') {
      if (this.isStrict && this.fUsed.has(body.refresh_token)) return Response.json({}, { status: 400 });
      this.fUsed.add(body.refresh_token);
      return this.refreshStatus === 200
        ? Response.json(this.issue('customer'))
        : Response.json({ error: 'invalid_grant' }, { status: this.refreshStatus });
    }
    if (path.startsWith('/customers/login')) return Response.json({ code: 'UNAUTHORIZED' }, { status: 401 });
    return token === this.valid ? Response.json({ path }) : Response.json({}, { status: 401 });
  }
}

let platform: Platform;

const tokenWithExp = (exp: number) => `a.${encodeBase64Unicode(JSON.stringify({ exp }))}.c`;

async function startLoggedIn() {
  const started = startApi(platform.fetch);
  await started.api.initialAuthentication();
  const { access_token, refresh_token } = platform.issue('customer');
  started.storage.setAuthCredentials(access_token, refresh_token);
  platform.sent.length = 0;
  return started;
}

beforeEach(() => {
  localStorage.clear();
  platform = new Platform();
});
afterEach(() => void vi.restoreAllMocks());

describe('the first token', () => {
  it('is there once the application has started', async () => {
    const { api, events } = startApi(platform.fetch);
    await events.trigger(FrontStartupEvent);
    expect(api.accessToken).toBe('guest-1');
  });

  it('is requested once for everybody who waits', async () => {
    const { api } = startApi(platform.fetch);
    const responses = await Promise.all(['/a', '/b', '/c'].map((path) => api.get(path)));
    expect(responses.map(({ status }) => status)).toEqual([200, 200, 200]);
    expect(platform.sent.map(({ path }) => path)).toEqual(['/customers/authentication', '/a', '/b', '/c']);
    expect(platform.sent[0]).toMatchObject({
      token: null,
      body: { grant_type: 'client_credentials', client_id: 'client', client_secret: 'code' },
    });
    expect(platform.sent[0]?.body).not.toHaveProperty('source');
  });

  it('is requested once more for all who wait when its answer is lost', async () => {
    const { api } = startApi(platform.fetch);
    platform.interrupt = () => {
      platform.interrupt = () => undefined;
      throw new TypeError('Failed to fetch');
    };
    const responses = await Promise.all(['/a', '/b'].map((path) => api.get(path)));
    expect(responses.map(({ status }) => status)).toEqual([200, 200]);
    expect(platform.count('/customers/authentication')).toBe(2);
  });

  it('is requested again by the next request when there was no network', async () => {
    const { api } = startApi(platform.fetch);
    platform.interrupt = () => Promise.reject(new TypeError('Failed to fetch'));
    await expect(api.get('/a')).rejects.toThrow('Failed to fetch');
    platform.interrupt = () => undefined;
    expect((await api.get('/a')).status).toBe(200);
  });
});

it('answers what was asked for without a network once that returns, but does nothing late', async () => {
  const { api } = startApi(platform.fetch);
  platform.interrupt = () => Promise.reject(new TypeError('Failed to fetch'));
  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const answer = api.get('/a');
  await expect(api.post('/b')).rejects.toThrow('Failed to fetch');

  platform.interrupt = () => undefined;
  network.mockReturnValue(true);
  window.dispatchEvent(new Event('online'));
  expect((await answer).data).toEqual({ path: '/a' });
  expect(platform.count('/b')).toBe(0);
});

describe('a refused token', () => {
  it('is renewed once for all who meet a 401, also for those who meet it later', async () => {
    const { api } = await startLoggedIn();
    platform.valid = 'none';
    let release = () => {};
    const late = new Promise<void>((resolve) => (release = resolve));
    platform.interrupt = ({ path, token }) => path === '/late' && token === 'customer-2' && late;

    const lateAnswer = api.get('/late');
    const answers = await Promise.all([api.get('/a'), api.post('/b', { amount: 1 })]);
    release();
    expect([...answers, await lateAnswer].map(({ status }) => status)).toEqual([200, 200, 200]);
    expect(platform.count('/customers/session-refresh')).toBe(1);
    expect(platform.sent.filter(({ path }) => path === '/b')).toEqual([
      { path: '/b', token: 'customer-2', body: { amount: 1 } },
      { path: '/b', token: 'customer-3', body: { amount: 1 } },
    ]);
  });

  it('ends in the second answer, and a wrong password is sent once', async () => {
    const { api } = await startLoggedIn();
    platform.valid = 'none';
    platform.interrupt = () => (platform.valid = 'none');
    expect((await api.get('/a')).status).toBe(401);
    expect(platform.count('/a')).toBe(2);
    expect((await api.post('customers/login?h=1', { password: 'x' })).status).toBe(401);
    expect(platform.count('/customers/login?h=1')).toBe(1);
  });

  it('is renewed before the request once its time is over', async () => {
    const { api, storage } = await startLoggedIn();
    const now = Math.floor(Date.now() / 1000);
    platform.valid = tokenWithExp(now + 60);
    storage.setAuthCredentials(platform.valid, 'refresh');
    await api.get('/a');
    storage.setAuthCredentials(tokenWithExp(now), 'refresh');
    await api.get('/b');
    expect(platform.sent.map(({ path }) => path)).toEqual(['/a', '/customers/session-refresh', '/b']);
  });

  it('lasts as long as the platform says, also on a phone whose clock is ahead', async () => {
    const { api, storage } = await startLoggedIn();
    platform.valid = tokenWithExp(Math.floor(Date.now() / 1000) - 60);
    storage.setAuthCredentials(platform.valid, 'refresh', 3600);
    await api.get('/a');
    for (const path of ['/half-an-hour-later', '/an-hour-later']) {
      vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1_800_000);
      await api.get(path);
    }
    expect(platform.sent.map(({ path }) => path)).toEqual([
      '/a',
      '/half-an-hour-later',
      '/customers/session-refresh',
      '/an-hour-later',
    ]);
  });
});

describe("a customer's session", () => {
  it.each([
    ['the network is lost', () => Promise.reject(new TypeError('Failed to fetch')), 200, 'Failed to fetch'],
    ['the platform is out of order', () => undefined, 503, 'invalid_grant'],
    ['too many ask at once', () => undefined, 429, 'invalid_grant'],
    ['the platform waits in vain for the request', () => undefined, 408, 'invalid_grant'],
  ])('stands while %s', async (_, interrupt, refreshStatus, message) => {
    const { api, storage } = await startLoggedIn();
    platform.valid = 'none';
    platform.refreshStatus = refreshStatus;
    platform.interrupt = ({ path }) => path === '/customers/session-refresh' && interrupt();
    await expect(api.get('/a')).rejects.toThrow(message);
    expect(storage.refreshToken).toBe('refresh-2');

    platform.refreshStatus = 200;
    platform.interrupt = () => undefined;
    expect((await api.get('/a')).status).toBe(200);
  });

  it("gives way to a guest's when the platform ends it", async () => {
    const { api, events, storage } = await startLoggedIn();
    const order: string[] = [];
    events.on(SessionRefusedEvent, () => order.push(`refused ${storage.accessToken}`));
    events.on(SessionLostEvent, () => order.push(`lost ${storage.accessToken}`));
    platform.valid = 'none';
    platform.refreshStatus = 400;

    const results = await Promise.allSettled([api.get('/a'), api.get('/b')]);
    for (const result of results) {
      expect(result).toMatchObject({ status: 'rejected', reason: { type: 'REFRESH_TOKEN', code: '400' } });
    }
    expect(order).toEqual(['refused null', 'lost guest-3']);
    expect(await api.get('/c')).toMatchObject({ status: 200 });
    expect(platform.count('/customers/authentication')).toBe(1);
  });

  it('ends also when no guest session can be had at once', async () => {
    const { api, events } = await startLoggedIn();
    const lost = events.waitFor(SessionLostEvent);
    platform.valid = 'none';
    platform.refreshStatus = 400;
    platform.interrupt = ({ path }) => path === '/customers/authentication' && Promise.reject(new TypeError('offline'));
    await expect(api.get('/a')).rejects.toMatchObject({ type: 'REFRESH_TOKEN' });
    await lost;

    platform.interrupt = () => undefined;
    expect((await api.get('/a')).status).toBe(200);
  });

  it('outlives a restart, with its token in the secure storage alone', async () => {
    await startLoggedIn();
    const secret = `TKZ__${localStorage.getItem('customer_session')}`;
    await expect.poll(() => localStorage.getItem(secret)).toContain('refresh-2');
    const places = Object.keys(localStorage).filter((key) => localStorage.getItem(key)?.includes('refresh-2'));
    expect(places.filter((key) => !key.startsWith('TKZ__'))).toEqual([]);

    const { api, storage } = startApi(platform.fetch);
    expect(storage.isCustomerSessionStored).toBe(true);
    await api.get('/a');
    expect(platform.sent[0]).toMatchObject({
      path: '/customers/session-refresh',
      body: { grant_type: 'refresh_token', refresh_token: 'refresh-2' },
    });

    storage.setAuthCredentials(null);
    await api.initialAuthentication();
    await expect.poll(() => localStorage.getItem(secret)).toBeNull();
    expect(startApi(platform.fetch).storage.isCustomerSessionStored).toBe(false);
  });

  it('does not come back when the customer logs out during its renewal', async () => {
    const { api, storage } = await startLoggedIn();
    platform.valid = 'none';
    platform.interrupt = async ({ path }) => {
      if (path !== '/customers/session-refresh') return;
      storage.setAuthCredentials(null);
      await api.initialAuthentication();
    };
    expect((await api.get('/a')).status).toBe(200);
    expect(storage).toMatchObject({ accessToken: 'guest-4', refreshToken: null });
  });
});

describe("a guest's session", () => {
  const authentications = () => platform.sent.filter(({ path }) => path === '/customers/authentication');

  it.each([
    ['refuses', 400, 200],
    ["can't look up", 503, undefined],
  ])('when the platform %s its old token', async (_, oldTokenStatus, status) => {
    const { api } = startApi(platform.fetch);
    await api.get('/a');
    Object.assign(platform, { valid: 'none', oldTokenStatus });
    expect((await api.get('/b').catch(() => null))?.status).toBe(status);
    // Only a refusal costs the guest the cart.
    platform.oldTokenStatus = 200;
    expect((await api.get('/c')).status).toBe(200);
    expect(authentications().map(({ body }) => body.old_token)).toEqual([
      undefined,
      'guest-1',
      status ? undefined : 'guest-1',
    ]);
  });

  it('outlives a restart for thirty days, in the secure storage alone', async () => {
    await startApi(platform.fetch).api.get('/a');
    await expect.poll(() => JSON.stringify(localStorage)).toContain('guest-1');
    const places = Object.keys(localStorage).filter((key) => localStorage.getItem(key)?.includes('guest-1'));
    expect(places).toEqual([`TKZ__${localStorage.getItem('guest_session')}`]);

    const { api, events, storage } = startApi(platform.fetch);
    const authenticated = events.waitFor(AuthenticatedEvent);
    await api.get('/b');
    expect(await authenticated).toMatchObject({ accessToken: 'guest-1' });
    expect(storage.isCustomerSessionStored).toBe(false);
    platform.valid = 'none';
    await api.get('/c');
    expect(authentications().map(({ body }) => body.old_token)).toEqual([undefined, 'guest-1']);

    await expect.poll(() => JSON.stringify(localStorage)).toContain('guest-2');
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 31 * 24 * 3_600_000);
    await startApi(platform.fetch).api.get('/d');
    expect(authentications().at(-1)?.body).not.toHaveProperty('old_token');
  });

  it('is forgotten when somebody logs in, and an operator without a refresh token is no guest', async () => {
    const { api, storage } = startApi(platform.fetch);
    await api.get('/a');
    storage.setAuthCredentials('operator');
    await expect.poll(() => JSON.stringify(localStorage)).not.toMatch(/guest|operator/);
  });
});

describe('two windows of a browser', () => {
  /** Reads what the other has stored. */
  async function openSecond() {
    const second = startApi(platform.fetch);
    await second.api.get('/second');
    return second;
  }

  it('share a session whose refresh tokens are good for one use', async () => {
    const first = await startLoggedIn();
    platform.isStrict = true;
    const second = await openSecond();
    for (const { api } of [first, second, first]) {
      platform.valid = 'none';
      expect((await api.get('/a')).status).toBe(200);
    }
    expect(platform.count('/customers/authentication')).toBe(0);
  });

  it('renew it one after the other, also at the very same moment', async () => {
    const windows = [await startLoggedIn(), await openSecond()];
    let lastTurn: Promise<unknown> = Promise.resolve();
    const request = (_name: string, _options: unknown, work: () => Promise<unknown>) => {
      const turn = lastTurn.then(work);
      lastTurn = turn.catch(() => undefined);
      return turn;
    };
    vi.spyOn(navigator, 'locks', 'get').mockReturnValue({ request } as unknown as LockManager);
    Object.assign(platform, { isStrict: true, valid: 'none' });
    platform.sent.length = 0;
    // Long enough for the other to be refused.
    platform.interrupt = ({ path }) =>
      path === '/customers/session-refresh' &&
      platform.count(path) === 1 &&
      new Promise((resolve) => setTimeout(resolve, 50));
    await Promise.all(windows.map(({ api }) => api.get('/a')));
    expect(platform.count('/customers/session-refresh')).toBe(2);
    expect(platform.count('/customers/authentication')).toBe(0);
    expect(windows.map(({ storage }) => storage.refreshToken)).not.toContain(null);
  });

  it("leave each other's customers alone", async () => {
    const first = await startLoggedIn();
    const second = await openSecond();
    second.storage.setAuthCredentials(null);
    const next = platform.issue('customer');
    second.storage.setAuthCredentials(next.access_token, next.refresh_token);

    platform.refreshStatus = 400;
    await expect(first.api.get('/a')).rejects.toMatchObject({ type: 'REFRESH_TOKEN' });
    const refreshes = platform.sent.filter(({ path }) => path === '/customers/session-refresh');
    expect(refreshes.map(({ body }) => body.refresh_token)).not.toContain(next.refresh_token);
    expect(first.storage.refreshToken).toBeNull();

    platform.refreshStatus = 200;
    await startApi(platform.fetch).api.get('/restart');
    expect(platform.sent.at(-2)?.body).toMatchObject({ refresh_token: next.refresh_token });
  });
});

describe('an answer from the network in front of the platform', () => {
  it('makes a reading request go out again, never one that may have been acted on', async () => {
    const { api } = startApi((request) =>
      request.url.endsWith('/authentication')
        ? Response.json(platform.issue('guest'))
        : (platform.sent.push({ path: request.method, token: null, body: {} }),
          new Response('', { status: 520, headers: { 'cf-ray': '1' } })),
    );
    expect((await api.get('/orders')).status).toBe(520);
    expect((await api.post('/orders')).status).toBe(520);
    expect(platform.sent.map(({ path }) => path)).toEqual(['GET', 'GET', 'GET', 'POST']);
  });
});
