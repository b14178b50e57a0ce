/*
 * Runs the real service and repository against the sandbox platform and counts the page requests
 * that get through. The counts tell apart the two places where a text can be remembered: the
 * repository's cached reads and the service's own map of kept pages. Each test starts with a new
 * container, an empty local storage and a count of zero.
 */
import { beforeEach, expect, it } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { responseFields } from '@/api/responseFields';
import { startApi } from '@/api/testApi';
import { createSandbox } from '../../../sandbox';
import { CMSRepository } from './CMSRepository';
import { CMSService } from './CMSService';
import { Content } from './identifiers';

const sandbox = createSandbox({ now: 'live' });
let requests: number;
let cms: CMSService;

beforeEach(() => {
  localStorage.clear();
  requests = 0;
  const platform = (request: Request) => {
    // Matches both `/pages` and `/simple-pages`; other requests pass uncounted.
    if (request.url.includes('pages')) requests += 1;
    return sandbox.fetch(request);
  };
  const { container } = startApi(platform, (bound) => {
    bound.bind(Content.CMSRepository, CMSRepository);
    bound.bind(Content.CMSService, CMSService);
  });
  container.get(Ondrel.ApiTransformer).use(responseFields);
  cms = container.get(Content.CMSService);
});

it('finds a text, fails without one, and keeps it only when told to', async () => {
  const terms = { place: 'shop', zone: 'recaptcha_terms' } as const;
  expect((await cms.getCmsContent(terms)).content).toContain('automatami');
  // The first read was cached by the repository only, so the service's own map has nothing yet.
  expect(cms.getCMSFromCache(terms)).toBeNull();
  // Skips the repository's cache, which makes the second request, and then keeps the page in the
  // service.
  await cms.getCmsContent(terms, true, true);
  expect(requests).toBe(2);
  // Kept pages are looked up before `withoutCache` is considered, so the count stays at 2.
  expect((await cms.getCmsContent(terms, true)).content).toContain('automatami');
  expect(requests).toBe(2);
  await expect(cms.getCmsContent({ place: 'shop', zone: 'none' })).rejects.toThrow(
    'cannot find CMS for place shop and zone none',
  );
});

it('narrows the texts of a zone to a type of page, and remembers them', async () => {
  const request = { place: 'lp', zone: 'order_status_questions' } as const;
  const ask = async (type: string) => (await cms.getMultiCMSByPlaceAndZone({ ...request, type })).length > 0;
  expect([await ask('snippet'), await ask('page')]).toEqual([true, false]);
  expect(requests).toBe(2);
  await ask('snippet');
  expect(requests).toBe(2);
});

it('loads many texts at once', async () => {
  const zones = ['leasing_tab_content', 'product_description_footer'];
  await cms.precache({ requests: zones.map((zone) => ({ place: 'product', zone })), scope: 'CMS_SIMPLE' });
  const pages = zones.map((zone) => cms.getCMSFromCache({ place: 'product', zone }));
  expect(pages).toEqual([
    expect.objectContaining({ content: expect.stringContaining('Leasing') }),
    expect.objectContaining({ content: expect.stringContaining('odcieniem') }),
  ]);
  // The scope given to `precache` has removed the id before the page was kept.
  expect(pages[0]).not.toHaveProperty('id');
  expect(requests).toBe(1);
});
