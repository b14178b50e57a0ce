import { createHmac } from 'node:crypto';
import { wallTime } from './clock';
import { customerByEmail } from './model/customers/customers';
import { hex } from './rng';
import type { Customer, Session, World } from './world';

/**
 * A signed token says whose session it belongs to. So it stays good when the sandbox starts anew, although
 * the new world has no sessions yet.
 */
interface Claims {
  /** What the token opens: the API, a new access token, the gateway's apps, the live updates, the rewards game, wish lists. */
  use: 'access' | 'refresh' | 'gateway' | 'mercure' | 'lottery' | 'wish-list' | 'legacy-wish-list';
  session: string;
  /** E-mail address; null for a guest. An address, since a new world may give an id to somebody else. */
  customer: string | null;
  /** In seconds of the wall clock, which the app reads too. */
  exp?: number;
  /** Tells tokens of the same second apart. */
  jti: string;
}

/** No secret: it only makes an altered token as worthless here as on the platform. */
const KEY = 'sandbox';
export const ACCESS_SECONDS = 3600;

export function signToken(world: World, session: Session, use: Claims['use']): string {
  const customer = session.customer === null ? null : world.customers[session.customer].email;
  const claims: Claims = { use, session: session.id, customer, jti: hex(world.rng, 8) };
  if (use === 'access') claims.exp = Math.floor(wallTime() / 1000) + ACCESS_SECONDS;
  return signed(claims);
}

/** Names the installation that a session runs on: the one that the request remembers, else a new one. */
export function deviceCookie(session: Session, remembered: string | null): string {
  session.device = readSigned<{ device_id?: string }>(remembered ?? '')?.device_id ?? session.device;
  session.device ??= createHmac('sha256', KEY).update(session.id).digest('hex').slice(0, 16);
  return signed({ device_id: session.device });
}

function signed(claims: object): string {
  const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
  return `${content}.${signatureOf(content)}`;
}

/** The session that a token stands for, if it still opens it. */
export function sessionOf(world: World, token: string | undefined, use: Claims['use']): Session | null {
  const claims = readToken(token, use);
  if (!claims || (claims.exp && claims.exp * 1000 <= wallTime())) return null;

  const session = world.sessions[claims.session] ?? reviveSession(world, claims);
  // A guest's token ends with the login that takes over the session.
  const isGuests = claims.customer === null;
  const isGood = session && !session.ended && session.expired_token !== token;
  return isGood && isGuests === (session.customer === null) ? session : null;
}

export function apiSession(world: World, request: Request): Session | null {
  return sessionOf(world, apiToken(request), 'access');
}

/** The app tells the gateway's apps who asks by their own token or by nothing but the cookie of its login. */
export function gatewaySession(world: World, request: Request): Session | null {
  const cookie = /(?:^|; *)sandbox_session=([^;]+)/.exec(request.headers.get('cookie') ?? '')?.[1];
  return sessionOf(world, bearer(request), 'gateway') ?? sessionOf(world, cookie, 'access');
}

/**
 * The session of a new login or guest. A guest's session goes on, so that a login keeps the cart. One that belongs to
 * a customer goes on only with a login of theirs, as after one whose answer was lost.
 */
export function openSession(world: World, customer: Customer | null, oldToken?: string): Session {
  // Also one that has run out.
  const old = world.sessions[readToken(oldToken, 'access')?.session ?? ''];
  const owner = customer?.id ?? null;
  const goesOn = old && !old.ended && (old.customer === null || old.customer === owner);
  const session = goesOn ? old : addSession(world, hex(world.rng, 32), null);
  session.customer = owner;
  return session;
}

export function apiToken(request: Request): string | undefined {
  return bearer(request) ?? request.headers.get('x-api-token') ?? undefined;
}

export function bearer(request: Request): string | undefined {
  return /^Bearer (.+)$/.exec(request.headers.get('authorization') ?? '')?.[1];
}

function addSession(world: World, id: string, customer: number | null): Session {
  return (world.sessions[id] = { id, customer, cart: null, comparison: [], last_viewed: [], files: {} });
}

function reviveSession(world: World, claims: Claims): Session | null {
  if (claims.customer === null) return addSession(world, claims.session, null);
  const customer = customerByEmail(world, claims.customer);
  return customer ? addSession(world, claims.session, customer.id) : null;
}

/** What a token of this use says, if it is one of the sandbox's; it may have run out. */
export function readToken(token = '', use: Claims['use']): Claims | null {
  const claims = readSigned<Claims>(token);
  return claims?.use === use ? claims : null;
}

function readSigned<T>(token: string): T | null {
  const [header, payload, signature] = token.split('.');
  if (!payload || signature !== signatureOf(`${header}.${payload}`)) return null;
  return JSON.parse(Buffer.from(payload, 'base64url').toString()) as T;
}

function signatureOf(content: string): string {
  return createHmac('sha256', KEY).update(content).digest('base64url');
}

function encode(value: object): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}
