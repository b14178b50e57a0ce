import { json } from './http';
import { raisePrice, refusePayment, sellOut } from './model/orders/orderFaults';
import { apiSession, apiToken } from './sessions';
import type { World } from './world';

export interface Fault {
  kind: FaultKind;
  /** With "*" for anything; "/api/*" without it. The query counts where it names one. The panel is never hit. */
  path?: string;
  method?: string;
  /** How many requests it hits; all until it is taken away without it. */
  times?: number;
  /** What the kind "status" answers, 500 by default. */
  status?: number;
  /** What the kind "slow" waits, 3 by default, and after what "drop" loses the connection, at once by default. */
  seconds?: number;
}

/** A request without an answer; whoever serves the sandbox closes the connection on it. */
export class ConnectionLost extends TypeError {
  override readonly message = 'Failed to fetch';
}

type Handle = () => Promise<Response>;

/** What happens before the handler. An answer replaces the handler's; false leaves the request alone. */
type Act = (
  fault: Fault,
  request: Request,
  world: World,
  handle: Handle,
) => Promise<Response | void> | Response | void | false;

const wait = (seconds: number) => new Promise<void>((resolve) => setTimeout(resolve, seconds * 1000));

const ACTS = {
  slow: ({ seconds = 3 }) => wait(seconds),
  status: ({ status = 500 }) => json({ message: `A fault set on the panel: ${status}` }, status),
  drop: async ({ seconds }) => {
    if (seconds) await wait(seconds);
    throw new ConnectionLost();
  },
  /** The platform does what it was asked, and the app never hears of it. */
  'lose-answer': (_, __, ___, handle) => handle().then(() => Promise.reject(new ConnectionLost())),
  /** A server in between answers for the platform, as if all were well. */
  maintenance: () =>
    new Response('<!doctype html><h1>Przerwa techniczna</h1>', { headers: { 'content-type': 'text/html' } }),
  /** 401 until the app has renewed its token. */
  expire: (_, request, world) => {
    const session = apiSession(world, request);
    if (!session) return false;
    session.expired_token = apiToken(request);
  },
  /** 401, and the token can't be renewed either. */
  'session-lost': (_, request, world) => {
    const session = apiSession(world, request);
    if (!session) return false;
    session.ended = true;
  },
  /** Of the events that the app reports, the collector stores the first half and says so. */
  'half-harvest': (_, request, world) => {
    if (!request.url.includes('/korvo-harvester/')) return false;
    world.harvestsHalf = true;
  },
  'refuse-payment': (_, request, world) => refusePayment(request, world),
  'sold-out': (_, request, world) => sellOut(request, world),
  'price-change': (_, request, world) => raisePrice(request, world),
} satisfies Record<string, Act>;

export type FaultKind = keyof typeof ACTS;
export const FAULT_KINDS = Object.keys(ACTS) as FaultKind[];

/** Lets the faults set for a request act on it, in the order in which they were set. */
export async function actFaults(
  faults: Fault[],
  request: Request,
  world: World,
  handle: Handle,
): Promise<Response | void> {
  for (const fault of faults.filter((candidate) => matches(candidate, request))) {
    const act: Act = ACTS[fault.kind];
    const result = act(fault, request, world, handle);
    if (result === false) continue;
    if (fault.times !== undefined) fault.times -= 1;
    if (fault.times === 0) faults.splice(faults.indexOf(fault), 1);
    const answer = await result;
    if (answer) return answer;
  }
}

function matches({ path = '/api/*', method }: Fault, request: Request): boolean {
  const { pathname, search } = new URL(request.url);
  if (pathname.startsWith('/_sandbox') || (method && method.toUpperCase() !== request.method)) return false;
  const pattern = path.split('*').map((part) => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${pattern.join('.*')}/?$`).test(path.includes('?') ? pathname + search : pathname);
}
