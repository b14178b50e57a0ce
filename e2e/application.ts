import { rm } from 'node:fs/promises';
import type { IncomingMessage } from 'node:http';
import { join } from 'node:path';
import { build, preview } from 'vite';
import type { Sandbox } from '../sandbox';
import { SANDBOX_SETTINGS } from '../sandbox/settings';
import { sandbox } from '../sandbox/vite';
import { KEPT } from './keepFiles';

/** `JOURNEYS_BUILD` names a folder with a finished build, to be tried in place of a new one. */
// Left empty it names none: a build into "" would clear away the project.
const finished = process.env.JOURNEYS_BUILD || undefined;
const outDir = finished ?? join(process.env.JOURNEYS_FOLDER!, 'application');

/**
 * Builds the application as for a deployment, once for all journeys of a run. Settings that this machine
 * has for a real platform are left out: journeys only ever talk to the sandbox.
 */
export default async function buildApplication() {
  if (finished) return undefined;
  await build({
    build: { outDir, emptyOutDir: true },
    envPrefix: 'JOURNEY_',
    define: Object.fromEntries(
      Object.entries(SANDBOX_SETTINGS).map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)]),
    ),
    logLevel: 'error',
  });
  return () => rm(outDir, { recursive: true });
}

/** Serves it on a free port, with a sandbox of its own or the one that is given. */
export async function serveApplication(platform?: Sandbox) {
  const withPlatform = platform && { configFile: false as const, plugins: [sandbox(platform)] };
  const server = await preview({
    ...withPlatform,
    build: { outDir },
    preview: { port: 0, headers: KEPT },
    logLevel: 'warn',
  });
  // Packing the same files for every journey takes longer than sending them.
  server.httpServer.prependListener('request', ({ headers }: IncomingMessage) => delete headers['accept-encoding']);
  return { url: server.resolvedUrls!.local[0]!, close: () => server.close() };
}
