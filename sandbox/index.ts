import { Clock, TEST_NOW, wallTime } from './clock';
import { actFaults } from './faults';
import type { Fault } from './faults';
import { createRouter } from './http';
import { acceptOpinion } from './model/opinions';
import { account } from './resources/account';
import { categories } from './resources/categories';
import { content } from './resources/content';
import { control } from './resources/control';
import { documents } from './resources/documents';
import { forms } from './resources/forms';
import { gateway } from './resources/gateway';
import { graphql } from './resources/graphql';
import { panel } from './resources/panel';
import { pictures } from './resources/pictures';
import { accessories, products } from './resources/products';
import { remembered } from './resources/remembered';
import { search } from './resources/search';
import { session } from './resources/session';
import { seedWorld } from './seed';
import { Updates } from './updates';
import { WORLD_VERSION } from './world';
import type { Moment, World } from './world';

const FAMILIES = [
  session,
  control,
  content,
  categories,
  graphql,
  search,
  products,
  accessories,
  remembered,
  gateway,
  forms,
  account,
  pictures,
  documents,
  panel,
];

export interface SandboxOptions {
  /** Worlds of the same seed are equal. */
  seed?: number;
  /** Where the clock stands until it is advanced; "live" lets it run with the wall clock. */
  now?: Moment | 'live';
  /** How many products to make up. */
  products?: number;
  /** Goes on with the world and the time of this one, unless the world's records have changed since. */
  former?: Sandbox;
}

export interface Sandbox {
  readonly world: World;
  readonly clock: Clock;
  readonly updates: Updates;
  readonly faults: Fault[];
  /** What was asked for and isn't built yet, "GET /api/carts", with how often. */
  readonly unknown: Map<string, number>;
  noteUnknown(request: string): void;
  /** Like the global `fetch`; a path is enough. */
  fetch(input: string | URL | Request, init?: RequestInit): Promise<Response>;
  fault(fault: Fault): void;
  /** Back to the seed, without faults. */
  reset(): void;
}

export function createSandbox({ former, ...options }: SandboxOptions = {}): Sandbox {
  const { world, clock } = former?.world.version === WORLD_VERSION ? former : openShop(options);
  const sandbox: Sandbox = {
    world,
    clock,
    updates: new Updates(),
    faults: [],
    unknown: new Map(),
    noteUnknown: (request) => void sandbox.unknown.set(request, (sandbox.unknown.get(request) ?? 0) + 1),
    async fetch(input, init) {
      const isAddress = typeof input === 'string' || input instanceof URL;
      const request = isAddress ? new Request(new URL(input, 'http://localhost'), init) : input;
      sandbox.clock.runDue();
      return (await actFaults(sandbox.faults, request, sandbox.world)) ?? router.fetch(request);
    },
    fault: (fault) => void sandbox.faults.push(fault),
    reset() {
      Object.assign(sandbox, openShop(options));
      handleJobs(sandbox);
      sandbox.faults.length = 0;
      sandbox.unknown.clear();
    },
  };
  handleJobs(sandbox);
  const router = createRouter(FAMILIES, sandbox);
  return sandbox;
}

function openShop({ seed = 1, now = TEST_NOW, products: count = 600 }: SandboxOptions) {
  const isLive = now === 'live';
  const world = seedWorld({ seed, now: isLive ? wallTime() : now, products: count });
  return { world, clock: new Clock({ now: isLive ? undefined : now, jobs: world.jobs }) };
}

/** What happens by itself when its time has come. */
function handleJobs({ world, clock }: Sandbox): void {
  clock.on('accept-opinion', (id) => acceptOpinion(world, Number(id)));
}
