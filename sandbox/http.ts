import { Hono } from 'hono';
import type { Sandbox } from './index';
import type { Viewer } from './model/customers/viewer';
import { apiSession, gatewaySession } from './sessions';
import { Malformed, object } from './shapes';
import type { Members, Shape, Shaped } from './shapes';
import type { Customer, Session, World } from './world';

/** Paths stand below "/api" unless they begin with "/". */
export type Route = (path: string, handler: (call: Call) => unknown) => void;
/** What a family of resources gets to add its routes. Their results go out as JSON, nothing as 204. */
export interface Routes {
  get: Route;
  post: Route;
  put: Route;
  delete: Route;
}

class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
  ) {
    super(`${status} ${JSON.stringify(body)}`);
  }
}

/** Ends the request with this answer. */
export function fail(status: number, body: object | string = {}): never {
  throw new Refusal(status, typeof body === 'string' ? { message: body } : body);
}

/** The record under the key; without one the answer is 404. */
export function found<T>(records: Record<string | number, T>, key: string | number): T {
  return Object.hasOwn(records, key) ? records[key] : fail(404, `There is no "${key}" here`);
}

/** These hand out tokens, or are pictures, which the browser fetches by itself. */
const WITHOUT_TOKEN =
  /^\/api\/(customers\/(authentication|session-refresh|login|(google|apple|facebook)-login)|images\/.*|refund(-complaint)?\/attachment\/.*)\/?$/;

/** A request, as far as handlers read it. */
export class Call {
  readonly world: World;
  private readonly url: URL;
  /** Null for one of the gateway's apps that was asked without a token. */
  readonly access: Session | null;

  constructor(
    readonly sandbox: Sandbox,
    readonly request: Request,
    readonly params: Record<string, string>,
    private readonly bodyText: string,
  ) {
    this.world = sandbox.world;
    this.url = new URL(request.url);
    const { pathname } = this.url;
    this.access = pathname.startsWith('/_app/') ? gatewaySession(this.world, request) : apiSession(this.world, request);
    if (!this.access && pathname.startsWith('/api/') && !WITHOUT_TOKEN.test(pathname)) {
      fail(401, 'The access token is missing or no longer valid');
    }
    if (this.isProtected && !this.header('x-captcha')) fail(412, { message: 'Nie wiemy, czy nie jesteś robotem.' });
    if (this.customer?.has_untold_past) sandbox.tellPast(this.customer);
  }

  /** By the application's own captcha, of which any answer is good. */
  get isProtected(): boolean {
    const routes = JSON.parse(this.world.controlValues.captcha_routes || '[]') as { route: string; method: string }[];
    return routes.some(({ route, method }) => route === this.url.pathname && method === this.request.method);
  }

  get session(): Session {
    return this.access ?? fail(401, 'This needs an access token');
  }

  /** Nobody but the token says who asks; identifiers in a body don't. */
  get customer(): Customer | null {
    const id = this.access?.customer ?? null;
    return id === null ? null : this.world.customers[id];
  }

  /** The customer of a resource that guests have no part in. */
  get owner(): Customer {
    return this.customer ?? fail(403, 'This is for customers who are logged in');
  }

  get viewer(): Viewer {
    return { customer: this.customer, channel: 'app', now: this.sandbox.clock.now(), origin: this.url.origin };
  }

  /** "v1", "v2" or "v3". */
  get version(): string {
    return /version=(v\d)/.exec(this.header('accept') ?? '')?.[1] ?? 'v1';
  }

  header(name: string): string | null {
    return this.request.headers.get(name);
  }

  query(name: string): string | undefined {
    return this.url.searchParams.get(name) ?? undefined;
  }

  queries(name: string): string[] {
    return this.url.searchParams.getAll(name);
  }

  /** The JSON in `filter`; without the parameter every member counts as absent. */
  filter<M extends Members>(members: M): Shaped<M> {
    // The app writes most filters as they stand, so "+" is a plus here, as in a phone number.
    const [, text = ''] = /[?&]filter=([^&]*)/.exec(this.url.search) ?? [];
    return shaped(percentDecoded(text), 'filter', members);
  }

  body<M extends Members>(members: M): Shaped<M> {
    return shaped(this.bodyText, 'body', members);
  }

  /** For a body that is no object. */
  bodyAs<T>(shape: Shape<T>): T {
    return shaped(`{"value":${this.bodyText || 'null'}}`, 'body', { value: shape }).value;
  }

  /** The part of a list that the pagination headers ask for; all of it without them. */
  page<T>(list: T[]): T[] {
    const limit = Number(this.header('pagination-limit')) || list.length;
    const page = Number(this.header('pagination-page')) || 1;
    return list.slice((page - 1) * limit, page * limit);
  }
}

/** What the cache in front of the platform keeps, and for how many seconds it has. */
const CACHED = /^\/api\/(categories\/tree|control-panel|announcements|simple-pages)\b/;
const CACHE_AGE = '90';

/** Answers requests by the routes of the families; paths without a route go to the sandbox's list of them. */
export function createRouter(families: ((routes: Routes) => void)[], sandbox: Sandbox): Hono {
  const app = new Hono({ strict: false });
  const route =
    (method: string): Route =>
    (path, handler) =>
      app.on(method, path.startsWith('/') ? path : `/api/${path}`, async ({ req }) => {
        const isForm = req.header('content-type')?.startsWith('multipart/');
        const text = method === 'GET' || isForm ? '' : await req.raw.text();
        const response = respond(await handler(new Call(sandbox, req.raw, req.param(), text)));
        if (method === 'GET' && CACHED.test(req.path)) response.headers.set('age', CACHE_AGE);
        return response;
      });
  const routes = { get: route('GET'), post: route('POST'), put: route('PUT'), delete: route('DELETE') };
  for (const addRoutes of families) addRoutes(routes);

  app.notFound(({ req }) => {
    const name = `${req.method} ${req.path}`;
    sandbox.noteUnknown(name);
    return json({ message: `The sandbox doesn't know ${name} yet` }, 501);
  });
  app.onError((error) => {
    if (error instanceof Refusal) return json(error.body, error.status);
    if (error instanceof Malformed) return json({ message: error.message }, 400);
    console.error(error);
    return json({ message: `The sandbox failed: ${error.message}` }, 500);
  });
  return app;
}

export function json(body: unknown, status = 200, headers: Record<string, string> = {}): Response {
  return new Response(JSON.stringify(body), { status, headers: { 'content-type': 'application/json', ...headers } });
}

export function html(page: string): Response {
  return new Response(page, { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

function respond(result: unknown): Response {
  if (result instanceof Response) return result;
  return result === undefined ? new Response(null, { status: 204 }) : json(result);
}

function shaped<M extends Members>(text: string, at: string, members: M): Shaped<M> {
  let value: unknown = {};
  try {
    if (text.trim()) value = JSON.parse(text);
  } catch (error) {
    throw new Malformed(`${at} is no JSON: ${(error as Error).message}`);
  }
  return object(members)(value, at);
}

/** Also reads what was never encoded, such as the "%" of "100%". */
function percentDecoded(text: string): string {
  return text.replace(/(%[\da-f]{2})+/gi, (part) => {
    try {
      return decodeURIComponent(part);
    } catch {
      return part;
    }
  });
}
