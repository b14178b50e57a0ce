/*
 * Checks the points code at two levels. Opening hours and clusters are tested directly, as plain
 * calls with made-up data. The rest starts a shop with `startShop`, takes services from its
 * container, and judges them by their state and by the requests the shop recorded. Where timing or
 * failure matters, the sandbox slows or fails one request, or a fake stands in for the browser's
 * geolocation.
 */
import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Common } from '@/services/common/identifiers';
import type { AdServerEntry } from '@/services/content/records';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import { Points } from './identifiers';
import { PointClusters } from './map/PointClusters';
import type { InpostPoint } from './contract/records';
import { isClosedToday, isTooLateToday, openingRows } from './stores/openingHours';

/**
 * Everything after `filter=` is parsed as JSON, so the filter must be the last parameter. With no
 * request at all this throws and fails the test.
 */
const filterOf = (request: string | undefined) => JSON.parse(decodeURIComponent(request!.split('filter=')[1]));

describe('opening hours', () => {
  // The same hours for each given day, where 0 is Sunday and 6 is Saturday.
  const on = (days: number[], to: string) =>
    days.map((week_day) => ({ week_day, open_hour_from: '9:00', open_hour_to: to }));

  // Weekdays without hours count as closed, while a Sunday without hours gets no row. The third
  // week is an object with keys instead of an array, and its Sunday still comes last.
  it.each([
    [[], 'mon_sat closed'],
    [[...on([1, 2, 3, 4, 5], '21:00'), ...on([6], '20:00')], 'mon_fri 9:00 - 21:00; sat 9:00 - 20:00'],
    [
      { a: on([0], '18:00')[0], b: on([3], '18:00')[0] },
      'mon_tue closed; wed 9:00 - 18:00; thu_sat closed; sun 9:00 - 18:00',
    ],
  ])('join the days that are alike: %#', (week, rows) => {
    expect(
      openingRows(week, '', 'closed')
        .map(({ day, hours }) => `${day} ${hours}`)
        .join('; '),
    ).toBe(rows);
  });

  // The week is open on Monday only, 9:00 to 21:00. At 20:30 less than an hour is left, so both
  // answers are true. On Tuesday the store is closed, but it is not "too late", as there are no
  // hours to be late for.
  it.each([
    ['2026-03-16T08:59+01:00', true, true],
    ['2026-03-16T19:59+01:00', false, false],
    ['2026-03-16T20:30+01:00', true, true],
    ['2026-03-17T23:00+01:00', false, true],
    // The same Monday for a phone in Sydney, where Tuesday has begun.
    ['2026-03-17T02:00+11:00', false, false],
  ])('leave no hour for a pickup at %s: %s', (now, isTooLate, isClosed) => {
    const week = on([1], '21:00');
    expect([isTooLateToday(week, new Date(now)), isClosedToday(week, new Date(now))]).toEqual([isTooLate, isClosed]);
  });
});

describe('clusters', () => {
  // A grid of 50 by 50 points, 0.01 degrees apart. Index 120 stands at 52.20, 21.02.
  const lockers = Array.from({ length: 2500 }, (_, index) => ({
    id: `L${index}`,
    latitude: 52 + (index % 50) / 100,
    longitude: 21 + Math.floor(index / 50) / 100,
  })) as InpostPoint[];
  const clusters = new PointClusters(lockers);
  // North and south take in the whole grid, so just the west and east edges decide what is seen.
  const area = (west: number, east: number) => ({ north: 55, south: 49, west, east });

  it('count every point once, and merge none from zoom 14 on', () => {
    for (const zoom of [6, 10, 13]) {
      // The area holds the whole grid, so the counts must add up to 2500 however the points are
      // merged.
      expect(clusters.spotsIn(area(14, 25), zoom).reduce((sum, { count }) => sum + count, 0)).toBe(2500);
    }
    expect(clusters.spotsIn(area(14, 25), 6)).toHaveLength(1);
    // The east edge lies between the columns at 21.00 and 21.01, so one column of 50 is in view,
    // each point on its own.
    expect(clusters.spotsIn(area(20, 21.005), 14)).toHaveLength(50);
  });

  it('stay the same while the map moves', () => {
    const before = clusters.spotsIn(area(21, 21.3), 11);
    const after = clusters.spotsIn(area(21.1, 21.4), 11);
    // Only the strip that both views share can be compared.
    const inBoth = ({ lng }: { lng: number }) => lng >= 21.1 && lng <= 21.3;
    expect(after.filter(inBoth)).toEqual(before.filter(inBoth));
    // Without this, two empty lists would pass as equal.
    expect(before.filter(inBoth).length).toBeGreaterThan(3);
  });
});

describe('searching', () => {
  it.each(['../../carts?x=', '..'])('keeps the typed "%s" inside the geocoder’s path', async (text) => {
    const { container, requests } = await startShop({ chunks: ['Points'] });
    expect(await container.get(Points.PosService).findLocationCoords(text)).toBeNull();
    // The pattern allows no slash or question mark after `localize/`, so it matches only if the
    // text stayed a single path segment.
    expect(requests.filter((request) => /^GET \/api\/geocoder\/localize\/[^/?]+$/.test(request))).toHaveLength(1);
  });

  it('lists the place that was asked for last', async () => {
    const { container, sandbox } = await startShop({ chunks: ['Points'] });
    const stores = container.get(Points.PosService);
    // With `times: 1` just the first search is slowed, so the answer for Warszawa comes after the
    // one for Łódź and must be dropped.
    sandbox.fault({ kind: 'slow', seconds: 0.05, path: '/api/pos/*', times: 1 });
    await Promise.all([stores.findInLocation('Warszawa', 10), stores.findInLocation('Łódź', 10)]);
    expect([stores.state.listPoints.map(({ city }) => city), stores.state.isBusy]).toEqual([['Łódź'], false]);
  });

  it('leaves the list alone when the device’s position comes after another place was asked for', async () => {
    const { container } = await startShop({ chunks: ['Points'] });
    const lockers = container.get(Points.PosInpostService);
    let answer!: PositionCallback;
    // The callback is kept instead of called, so the test decides when the device's position
    // arrives.
    const getCurrentPosition = (tell: PositionCallback) => (answer = tell);
    vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition } as unknown as Geolocation);
    const search = lockers.findNearest();
    // The map search has to finish before the position is given. If the older search still
    // counted, its stores would replace those of Kraków.
    await lockers.findForCurrentMapPosition(50.06, 19.94, 5);
    answer({ coords: { latitude: 52.23, longitude: 21.01 } } as GeolocationPosition);
    await search;
    expect(new Set(lockers.state.points.map(({ town }) => town))).toEqual(new Set(['Kraków']));
  });

  it('asks for a postcode’s towns once, and only when it is whole', async () => {
    const { container, requests } = await startShop({ chunks: ['Points'] });
    const cities = container.get(Common.CityService);
    // The first two are incomplete or lack the hyphen and cause no request. The two equal ones run
    // at once and share a request, and the later call adds none.
    await Promise.all(['32-02_', '32020', '32-020', '32-020'].map((text) => cities.fetchCitiesByPostcode(text)));
    await cities.fetchCitiesByPostcode('32-020');
    expect(requests.filter((request) => request.includes('/postcode/'))).toHaveLength(1);
    expect(cities.citiesOptionsForSelect('32-020').at(-1)).toEqual({ value: 'Wieliczka', label: 'Wieliczka' });
  });
});

describe('a product’s stores', () => {
  async function openFor(offer: Partial<Offer> = {}) {
    const shop = await startShop({ chunks: ['Points'] });
    const drawer = shop.container.get(Points.PosAvailabilityDrawerService);
    drawer.setOffer({ product_id: 9012, ...offer } as Offer);
    // A function, because `requests` grows with each search and the last one is wanted at the time
    // of the check.
    const lastFilter = () => filterOf(shop.requests.filter((request) => request.includes('nearby-pos')).at(-1));
    return { ...shop, drawer, lastFilter, found: shop.container.get(Points.POSAvailabilityService).state };
  }

  it('are asked for by a typed place or a position, which the nearest store then names', async () => {
    const { drawer, lastFilter } = await openFor();
    drawer.setAddress('krakow');
    await drawer.loadPoints();
    // A typed place sends `stock_gte` and stays as typed. A position, below, is sent as
    // "latitude,longitude" with `minStock`.
    expect([lastFilter(), drawer.state.address]).toMatchObject([{ address: 'krakow', stock_gte: 1 }, 'krakow']);
    await drawer.loadPoints({ latitude: 51.76, longitude: 19.45 });
    expect(lastFilter()).toMatchObject({ address: '51.76,19.45', minStock: 1 });
    // Only the postcode's first digits are fixed, so any store of Łódź may be the nearest.
    expect(drawer.state.address).toMatch(/^90-\d{3} Łódź$/);
  });

  it('are not asked to send what is only handed out within the hour', async () => {
    const emblem = { id: 1, name: '', content: '', place: 'list_prod_box', zone: 'only_in_shop_receive_in_hour' };
    const { drawer, lastFilter } = await openFor({ emblems: [emblem] });
    await drawer.loadPoints('Gdańsk');
    expect(lastFilter()).not.toHaveProperty('min_available_send_from_pos');
  });

  it('tell a failed search from one without stores, and go with their product', async () => {
    const { drawer, found, sandbox, container } = await openFor();
    // The fault strikes once, so the `retry` below gets a real answer.
    sandbox.fault({ kind: 'status', path: '/api/product-offers/*', times: 1 });
    await drawer.loadPoints('Gdańsk');
    // The failure is told by `isError` alone, with no snackbar on top.
    expect([found.isError, container.get(UI.SnackbarService).state.snackbars]).toEqual([true, []]);
    await drawer.retry();
    expect([found.isError, drawer.hasPoints]).toEqual([false, true]);
    // Another product must drop the stores found for the previous one, and the submitted mark with
    // them.
    drawer.setOffer({ product_id: 9011 } as Offer);
    expect([drawer.hasPoints, drawer.state.isSubmitted]).toEqual([false, false]);
  });
});

it('keeps the banners that are meant for a store, zone by zone', async () => {
  const { container } = await startShop({ chunks: ['Delivery'] });
  const stores = container.get(Points.PosService);
  // Each zone answers with three entries: one for stores 101 and 102, one for 103, and one without
  // `pos_ids`. For store 102 only the first may stay. Naming it after its zone shows that the
  // zones don't get mixed up.
  vi.spyOn(stores.gAdserverService, 'getAdserverList').mockImplementation(
    async ({ zone }) => [{ name: zone, pos_ids: [101, 102] }, { pos_ids: [103] }, {}] as AdServerEntry[],
  );
  await stores.loadTopBanners(102);
  expect(stores.state).toMatchObject({
    topCarouselBanners: [{ name: 'carousel' }],
    topSingleBanner: [{ name: 'boxAside' }],
  });
});
