/*
 * Sends fifty requests at once to a sandboxed platform that is slow, fails, drops requests and
 * refuses tokens, and checks that each ends with the expected result and that a lost session is
 * announced once. `startLoggedIn` connects a repository to the sandbox and logs in before the test
 * sets its faults, so the login itself isn't hit. The paths noted in `sent` then show how often
 * each request and the renewal went out.
 */
import { beforeEach, expect, it } from 'vitest';
import { createSandbox, type Sandbox } from '../../sandbox';
import { ApiErrorType } from './ApiError';
import { SessionLostEvent } from './events';
import type { TokenAnswer } from './records';
import { Repository } from './Repository';
import { startApi } from './testApi';

class ValueRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CONTROL_PANEL_VALUE;

  getValue(key: string) {
    return this.get<{ value: string | null }>(`/control-panel/${key}`);
  }
}

const credentials = { client_id: 'client', client_secret: 'code', username: 'anna@example.test', password: 'Haslo123' };
/**
 * Two digits make each pattern below match exactly ten keys; unpadded, "key-1*" would match
 * "key-1" as well as "key-10" to "key-19".
 */
const keys = Array.from({ length: 50 }, (_, index) => `key-${String(index).padStart(2, '0')}`);

let sandbox: Sandbox;
let sent: string[];

async function startLoggedIn() {
  const started = startApi(
    (request) => {
      // Noted before the sandbox answers, so dropped requests count too.
      sent.push(new URL(request.url).pathname);
      return sandbox.fetch(request);
    },
    (container) => container.bind(ValueRepository),
  );
  const { api, container, events, storage } = started;
  const { data } = await api.post<TokenAnswer>('/customers/login', { grant_type: 'password', ...credentials });
  storage.setAuthData(data);
  let lostSessions = 0;
  events.on(SessionLostEvent, () => (lostSessions += 1));
  // The count is handed out as a function because a plain number would stay at the 0 it has here.
  return { api, storage, repository: container.get(ValueRepository), countLostSessions: () => lostSessions };
}

const count = (path: string) => sent.filter((pathname) => pathname.endsWith(path)).length;

beforeEach(() => {
  localStorage.clear();
  sent = [];
  sandbox = createSandbox({ now: 'live' });
});

// The platform is slow for the first ten requests, fails the next ten, drops ten more, and refuses
// the customer's token from the 31st on; so the slow ones meet the refusal long after the others.
it.each([
  { fault: 'expire', isRenewalDropped: false, renewals: 1, result: 'ok', lateResult: 'ok' },
  { fault: 'expire', isRenewalDropped: true, renewals: 2, result: 'CONTROL_PANEL_VALUE NO_ANSWER', lateResult: 'ok' },
  {
    fault: 'session-lost',
    isRenewalDropped: false,
    renewals: 1,
    result: 'REFRESH_TOKEN 400',
    lateResult: 'REFRESH_TOKEN 400',
  },
] as const)('ends each of 50 requests once: %j', async (example) => {
  const { api, storage, repository, countLostSessions } = await startLoggedIn();
  sandbox.fault({ kind: 'slow', path: '*/key-0*', seconds: 0.05 });
  sandbox.fault({ kind: 'status', path: '*/key-1*' });
  sandbox.fault({ kind: 'drop', path: '*/key-2*' });
  sandbox.fault({ kind: example.fault, path: '*/key-30', times: 1 });
  // Only the first renewal is dropped. The requests waiting for it fail, and the slow ones,
  // refused later, set off the second, which is why the table expects two renewals and "ok" for
  // them.
  if (example.isRenewalDropped) sandbox.fault({ kind: 'drop', path: '*/session-refresh', times: 1 });

  const results = await Promise.all(
    keys.map((key) =>
      repository.getValue(key).then(
        () => 'ok',
        ({ type, code }: { type: string; code: string }) => `${type} ${code}`,
      ),
    ),
  );
  const { lateResult, result } = example;
  // One entry for each ten keys in order: 00 to 09 are slow, 10 to 19 fail, 20 to 29 are dropped,
  // and the last two tens meet the refused token.
  const tens = [lateResult, 'CONTROL_PANEL_VALUE 500', 'CONTROL_PANEL_VALUE NO_ANSWER', result, result];
  expect(results).toEqual(tens.flatMap((expected) => Array<string>(10).fill(expected)));
  expect(count('/session-refresh')).toBe(example.renewals);
  // A request goes out at most twice: once, and once more after a renewal.
  expect(Math.max(...keys.map(count))).toBeLessThanOrEqual(2);

  const isLost = example.fault === 'session-lost';
  expect(storage.refreshToken === null).toBe(isLost);
  expect(countLostSessions()).toBe(isLost ? 1 : 0);
  // The client must remain usable afterwards, even when the customer's session is gone.
  expect((await api.get('/control-panel/after')).status).toBe(200);
});
