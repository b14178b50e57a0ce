/*
 * Plays a poor network in two halves that talk through headers. In the page, installNetwork marks
 * requests with x-attempt; in the test, Mischief draws a trick for them, passes them to the
 * sandbox and tells the page in x-network whether to hold, delay or lose them. The delay itself
 * runs in the page, by its own clock. Whoever uses Mischief calls beginStep as the steps go on,
 * since the draws depend on seed and step.
 */
import type { Sandbox } from '../../sandbox';
import { actFaults, ConnectionLost, type Fault } from '../../sandbox/faults';
import { chance, pick } from '../../sandbox/rng';
import { RequestChance } from '../RequestChance';

/** One request in ten. */
const SHARE = 0.1;

/** Stands for every picture: nobody looks at them, and drawing them takes long. */
const DOT = Buffer.from('R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==', 'base64');
const DOT_HEADERS = { 'content-type': 'image/gif', 'cache-control': 'max-age=86400' };

const FAULTS = {
  refused: { kind: 'status', status: 503 },
  dropped: { kind: 'drop' },
  'answer lost': { kind: 'lose-answer' },
  'token expired': { kind: 'expire' },
} satisfies Record<string, Fault>;

export type Trick = keyof typeof FAULTS | 'slow to arrive' | 'slow to return';
const TRICKS = [...Object.keys(FAULTS), 'slow to arrive', 'slow to return'] as Trick[];

export interface Exchange {
  request: Request;
  /** "GET /api/carts" */
  name: string;
  trick?: Trick;
  /** Of the answer that the application gets, if it gets one. */
  status?: number;
}

declare global {
  interface Window {
    /** How many requests the network is holding back. */
    slowRequests: number;
  }
}

/** A poor network between the application and the sandbox. */
export class Mischief {
  private fChance!: RequestChance;

  constructor(
    private readonly fSeed: number,
    private readonly fSandbox: Sandbox,
    private readonly fWitness: (exchange: Exchange) => void,
  ) {
    // Requests sent before the first step need something to draw from too.
    this.beginStep(0);
  }

  beginStep(step: number): void {
    this.fChance = new RequestChance(this.fSeed, step);
  }

  async fetch(request: Request): Promise<Response> {
    const { pathname, search } = new URL(request.url);
    const handle = () => this.fSandbox.fetch(request);
    if (request.headers.get('sec-fetch-dest') === 'image') return new Response(DOT, { headers: DOT_HEADERS });
    // Requests that the page's half didn't mark go straight through, with no trick and no word to
    // the witness.
    if (!request.headers.has('x-attempt')) return handle();

    const name = `${request.method} ${pathname}`;
    const wasHeld = request.headers.get('x-attempt') === 'held';
    // A held request comes a second time and must not draw again, or it could be held once more or
    // meet another trick.
    const trick = wasHeld ? 'slow to arrive' : this.trickFor(name + search);
    // The sandbox hasn't seen the request yet, and the witness isn't told until it comes back as
    // held.
    if (trick === 'slow to arrive' && !wasHeld) return new Response(null, { headers: { 'x-network': 'hold' } });
    try {
      const faults = Object.entries(FAULTS).flatMap(([key, fault]) => (key === trick ? { ...fault, path: '*' } : []));
      // The two slow tricks aren't among the faults, so the list is then empty and the request is
      // handled as usual.
      const response = (await actFaults(faults, request, this.fSandbox.world, handle)) ?? (await handle());
      this.fWitness({ request, name, trick, status: response.status });
      if (trick === 'slow to return') response.headers.set('x-network', 'late');
      return response;
    } catch (error) {
      if (!(error instanceof ConnectionLost)) throw error;
      // No status is given, as the application gets no answer.
      this.fWitness({ request, name, trick });
      // Were the connection really closed, the browser would send the request again by itself.
      return new Response(null, { headers: { 'x-network': 'lost' } });
    }
  }

  private trickFor(address: string): Trick | undefined {
    const rng = this.fChance.draw(address);
    return chance(rng, SHARE) ? pick(rng, TRICKS) : undefined;
  }
}

/** Runs inside the page, by itself: the network's other end, which is slow by the page's clock. */
export function installNetwork(): void {
  if (window !== window.top) return;
  const DELAY = 4000;
  const realFetch = fetch.bind(window);

  async function send(request: Request, attempt: 'first' | 'held'): Promise<Response> {
    // A body can be read once, and a held request is sent twice, so a copy goes out and the
    // original is kept.
    const copy = request.clone();
    copy.headers.set('x-attempt', attempt);
    const response = await realFetch(copy);
    // Waits for the whole body while the page's time stands still, on a clone so that the
    // application can still read the answer.
    await response.clone().arrayBuffer();
    return response;
  }

  async function dawdle(): Promise<void> {
    window.slowRequests += 1;
    await new Promise((resolve) => setTimeout(resolve, DELAY));
    window.slowRequests -= 1;
  }

  window.slowRequests = 0;
  window.fetch = async (input, init) => {
    const request = new Request(input, init);
    if (!/^\/(api|_app|_route)\b/.test(new URL(request.url).pathname)) return realFetch(request);
    const response = await window.pageClock.during(send(request, 'first'));
    const fate = response.headers.get('x-network');
    if (fate === 'lost') throw new TypeError('Failed to fetch');
    // This wait stays outside during: the clock would otherwise stand still for a timer that needs
    // it to move.
    if (fate) await dawdle();
    // The application may have given up in the meantime. A held request is then never sent.
    request.signal.throwIfAborted();
    return fate === 'hold' ? window.pageClock.during(send(request, 'held')) : response;
  };
}
