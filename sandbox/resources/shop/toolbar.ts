/*
 * Passes a developer's request on to the platform and reports status, headers, data and timing,
 * and stores feature flags in the world. Each passed request is two calls to the same sandbox: a
 * login for a guest token, then the request itself.
 */
import type { Routes } from '../../http';
import { wallTime } from '../../clock';
import { mapOf, object, oneOf, optional, text } from '../../shapes';

const CLIENT = { grant_type: 'client_credentials', client_id: 'toolbar', client_secret: 'toolbar' };

/** What the application's own server does for its developers. A phone has no such server. */
export function toolbar({ post }: Routes): void {
  /** Sends a request to the platform from here, as a guest. */
  post('/korvo-api/toolbar/api-request', async (call) => {
    const { payload, headers, method, uri } = call.body({
      payload: optional(text),
      headers: object({ headers: optional(mapOf(text)) }),
      method: oneOf('GET', 'POST', 'PUT', 'PATCH', 'DELETE'),
      uri: text,
    });
    // Accepts a path with or without the prefix: "/api/carts/items", "api/carts/items" and
    // "carts/items" all become "/api/carts/items".
    const ask = (path: string, init: RequestInit) =>
      call.sandbox.fetch(`/api/${path.replace(/^\/?(api\/)?/, '')}`, init);
    const login = await ask('customers/authentication', { method: 'POST', body: JSON.stringify(CLIENT) });
    const { access_token: token } = (await login.json()) as { access_token: string };

    // Started after the login, so the duration covers the request and the reading of its answer.
    const start = wallTime();
    // The token stands after the spread, so it replaces a given header with the same key.
    const answer = await ask(uri, {
      method,
      body: payload,
      headers: { ...headers.headers, authorization: `Bearer ${token}` },
    });
    // Read as text first, since parsing an empty body as JSON would throw; an empty body is
    // reported as null.
    const data = await answer.text();
    return {
      status: answer.status,
      headers: [...answer.headers].map(([name, value]) => ({ name, value })),
      data: data ? JSON.parse(data) : null,
      cacheHit: Number(answer.headers.get('age')) > 0 ? 'HIT' : 'MISS',
      duration: wallTime() - start,
    };
  });

  post('/korvo-api/toolbar/feature-flags', (call) => {
    const { flag, value } = call.body({ flag: text, value: (given: unknown) => given });
    call.world.featureFlags[flag] = value;
  });
}
