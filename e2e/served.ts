import { join } from 'node:path';
import { test as base } from '@playwright/test';
import { serveGallery } from '../scripts/galleryServer.mjs';
import { serveApplication } from './application';
import { KEPT } from './keepFiles';
import { hardship } from './underHardship';

export type Served = 'application' | 'gallery' | 'older checkout';

/**
 * The root of all tests in a browser. They share it so that a worker can go on from one kind to the next: a new one
 * takes five seconds.
 */
export const test = base.extend<object, { serve: (what: Served) => Promise<string> }>({
  /** Each has a sandbox of its own, and is there from the worker's first test that needs it. */
  serve: [
    async ({}, use) => {
      const servers = new Map<Served, ReturnType<typeof start>>();
      await use(async (what) => {
        const server = servers.get(what) ?? start(what);
        servers.set(what, server);
        return (await server).url;
      });
      for (const server of servers.values()) await (await server).close();
    },
    { scope: 'worker' },
  ],
});

async function start(what: Served) {
  return what === 'application'
    ? serveApplication(await hardship.openPlatform?.())
    : serveGallery({ shared: join(process.env.JOURNEYS_FOLDER!, 'gallery'), headers: KEPT });
}
