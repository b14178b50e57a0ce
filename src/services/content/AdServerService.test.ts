/*
 * Tests the service together with its repository against a sandbox of the platform. Each `start`
 * stands for a new run of the application, while localStorage and the sandbox last through the
 * whole test; that is how the tests tell what is remembered between runs. Faults in the sandbox
 * play the lost network and the refusing platform.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startApi } from '@/api/testApi';
import { createSandbox, type Sandbox } from '../../../sandbox';
import { AdServerRepository } from './AdServerRepository';
import { AdServerService } from './AdServerService';
import { Content } from './identifiers';

const carousel = { place: 'main', zone: 'carousel_v2', endpointType: 'very_simple' } as const;

let sandbox: Sandbox;
let requests: number;
/**
 * `start` hands over the function that stands here at that moment, so a test that replaces it must
 * start the application again.
 */
let platform: (request: Request) => Promise<Response>;

beforeEach(() => {
  localStorage.clear();
  // Only the date is faked. Timers run as usual, so awaited requests still finish.
  vi.useFakeTimers({ toFake: ['Date'] });
  sandbox = createSandbox({ now: 'live' });
  requests = 0;
  platform = (request) => {
    if (request.url.includes('announcements')) requests += 1;
    return sandbox.fetch(request);
  };
});
afterEach(() => vi.useRealTimers());

/** The application as it starts; what it stored in an earlier run is still there. */
function start() {
  const { container, logger } = startApi(platform, (bound) => {
    bound.bind(Content.AdServerRepository, AdServerRepository);
    bound.bind(Content.AdServerService, AdServerService);
  });
  return { adServer: container.get(Content.AdServerService), logger };
}

it('gives the announcements of a zone in the order of the staff, and asks once in five minutes', async () => {
  const entries = Object.values(sandbox.world.announcements).filter(({ zone }) => zone === carousel.zone);
  // Turning the signs turns the order: 1, 2, 3 become -1, -2, -3, and the last entry comes first.
  for (const entry of entries) entry.order = -entry.order;
  const { adServer } = start();
  const list = await adServer.getAdserverList(carousel);
  expect(list.map(({ id }) => id)).toEqual(entries.map(({ id }) => id).reverse());
  await adServer.getAdserverList(carousel);
  expect(requests).toBe(1);
  await adServer.getAdserverList({ ...carousel, zone: 'banners3' });
  expect(requests).toBe(2);
});

it('shows all other announcements of a zone where one is missing', async () => {
  const list = await start().adServer.getAdserverList(carousel);
  // Otherwise the next start could answer from the list stored above and never see the null.
  localStorage.clear();
  platform = () => Promise.resolve(Response.json([null, ...list]));
  expect(await start().adServer.getAdserverList(carousel)).toEqual(list);
});

it('shows without the network what it showed last, but nothing that the platform refuses', async () => {
  const [banner] = await start().adServer.getAdserverList(carousel);
  // Fails one request only, so the whole announcement must still arrive by a repeat.
  sandbox.fault({ kind: 'status', path: '/api/announcements/*', times: 1 });
  const whole = await start().adServer.getAdserverById(banner.id);
  expect(whole?.content).toBe(banner.content);

  // An hour is well past the five minutes of the cache, so what follows has to come from the
  // copies kept for offline use.
  vi.setSystemTime(Date.now() + 60 * 60_000);
  sandbox.fault({ kind: 'drop', path: '/api/*' });
  const offline = start();
  expect((await offline.adServer.getAdserverList(carousel))[0]).toEqual(banner);
  expect(await offline.adServer.getAdserverById(banner.id)).toEqual(whole);
  // This zone was not loaded before, so there is no copy to show.
  expect(await offline.adServer.getAdserverList({ ...carousel, zone: 'banners3' })).toEqual([]);
  const phone = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  expect((await start().adServer.getAdserverList(carousel))[0]).toEqual(banner);

  phone.mockRestore();
  // Ends the dropped connection, so that the platform answers again, now with a refusal.
  sandbox.faults.length = 0;
  sandbox.fault({ kind: 'status', path: '/api/announcements*' });
  const { adServer, logger } = start();
  expect(await adServer.getAdserverList(carousel)).toEqual([]);
  expect(await adServer.getAdserverById(banner.id)).toBeNull();
  // One warning for each of the two refused calls.
  expect(logger.warn).toHaveBeenCalledTimes(2);
});
