import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { build, preview } from 'vite';

const outDir = join(process.env.JOURNEYS_FOLDER!, 'application');

/**
 * Builds the application as for a deployment, once for all journeys of a run. Settings that this machine
 * has for a real platform are left out: journeys only ever talk to the sandbox.
 */
export default async function buildApplication() {
  await build({ build: { outDir, emptyOutDir: true }, envPrefix: 'JOURNEY_', logLevel: 'error' });
  return () => rm(outDir, { recursive: true });
}

/** Serves it on a free port, with a sandbox of its own. */
export async function serveApplication() {
  const server = await preview({ build: { outDir }, preview: { port: 0 }, logLevel: 'warn' });
  return { url: server.resolvedUrls!.local[0]!, close: () => server.close() };
}
