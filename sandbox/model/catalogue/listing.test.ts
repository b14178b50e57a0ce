/*
 * Checks listings, filter counts, search and suggestions against one seeded world. The helpers
 * build on each other: `list` runs a query, `filterNamed` asks it for one filter of the
 * televisions, and `choose` and `counts` read value ids and product counts from that filter. So
 * the tests name filters and values by their labels and need no ids for them. No test assigns
 * anything in the world that they share.
 */
import { describe, expect, it } from 'vitest';
import { TEST_NOW } from '../../clock';
import { seedWorld } from '../../seed';
import { catalogueOf, findByLink } from './catalogue';
import { listOffers, type ListingQuery } from './listing';
import { grossPriceOf } from './price';
import { suggest } from './search';
import type { Viewer } from '../customers/viewer';

const world = seedWorld({ seed: 1, now: TEST_NOW, products: 600 });
const viewer: Viewer = { customer: null, channel: 'app', now: TEST_NOW, origin: 'http://shop' };
const categoryOf = (link: string) => findByLink(world, link)!.id as number;
const televisions = categoryOf('/rtv-i-audio/telewizory-i-projektory/telewizory');

function list(query: Partial<ListingQuery>) {
  // The query is spread last, so a test may override the page and the limit; with up to 1000
  // matches `offers` is as long as `total`.
  return listOffers(world, { page: 1, limit: 1000, ...query }, viewer);
}

/** The filter of that name, as a filter parameter with the wanted values. */
function choose(name: string, ...values: string[]) {
  const { id, filter_value: groups } = filterNamed({}, name);
  // Values can be nested in groups, so both levels are flattened before names are compared. A name
  // that isn't found leaves an empty list, which `listOffers` takes for no choice at all.
  const filter_value = groups.flatMap((group) => [group, ...group.filter_value]);
  return {
    id: String(id),
    values: filter_value.filter((value) => values.includes(value.name)).map((value) => value.id),
  };
}

/**
 * The filter must be listed for the `!` to hold: `countFilters` leaves out one whose values all
 * matching products share, unless something is chosen in it.
 */
function filterNamed(filter: ListingQuery['filter'], name: string) {
  return list({ categoryId: televisions, filter })
    .filters()
    .filters.find((group) => group.name === name)!;
}

function counts(filter: ListingQuery['filter'], name: string) {
  const values = filterNamed(filter, name).filter_value.flatMap((group) => [group, ...group.filter_value]);
  return Object.fromEntries(values.map((value) => [value.name, value.product_count]));
}

it("shows a seller's offers only where they are what the product's page opens with", () => {
  const { offersOf, mainOffer } = catalogueOf(world);
  const shared = Object.values(world.products).filter(({ product_id }) => offersOf(product_id).length > 1);
  // Without a product of several offers the loop below would prove little, so the seeded one is
  // pinned first.
  expect(shared.map(({ product_id }) => product_id)).toEqual([9017]);
  for (const sellerId of Object.keys(world.sellers)) {
    const { offers } = list({ sellerId });
    // An empty list would pass the next check unnoticed.
    expect(offers.length).toBeGreaterThan(1);
    expect(offers.filter((offer) => mainOffer(offer.product_id) !== offer)).toEqual([]);
  }
});

it('shows all variants of a product that is asked for by its id, and no other', () => {
  const idsOf = (id: number) =>
    list({ filter: { parameters: [{ id: '_id', values: [String(id)] }] } }).offers.map((offer) => offer.product_id);
  // The id is widened to its variant group: 9018 brings 15 products, 9016 only itself.
  expect([idsOf(9018).length, idsOf(9016)]).toEqual([15, [9016]]);
});

describe('filters', () => {
  it('say how many products each value would bring', () => {
    const size = choose('Przekątna ekranu', '55"');
    const both = choose('Przekątna ekranu', '55"', '65"');
    const sizes = counts({}, 'Przekątna ekranu');

    // Another size can be added, so its count stays; other filters only see what is left.
    expect(counts({ parameters: [size] }, 'Przekątna ekranu')).toEqual(sizes);
    // Values within one filter are alternatives, so the two counts add up as long as no product
    // has both sizes.
    expect(list({ categoryId: televisions, filter: { parameters: [both] } }).total).toBe(sizes['55"']! + sizes['65"']!);
    // Producers with a count of 0 are tried too; `choose` still finds their ids because it reads
    // the unfiltered list.
    for (const [producer, count] of Object.entries(counts({ parameters: [size] }, 'Producent'))) {
      const parameters = [size, choose('Producent', producer)];
      expect(list({ categoryId: televisions, filter: { parameters } }).total).toBe(count);
    }
  });

  it('hold prices in whole złoty, and both bounds count', () => {
    const price = { min: 1999, max: 2999 };
    const { offers, filters } = list({ categoryId: televisions, filter: { price }, sort: 'price_asc' });
    const prices = offers.map((offer) => grossPriceOf(world, offer, TEST_NOW).gross / 100);
    expect(prices.length).toBeGreaterThan(1);
    expect(prices).toEqual([...prices].sort((a, b) => a - b));
    // The range is rounded outwards to whole złoty, so this equality also needs a first and last
    // price without grosze.
    expect(filters().price_range).toMatchObject({ min: prices[0], max: prices.at(-1) });
    expect(prices[0]).toBeGreaterThanOrEqual(price.min);
    expect(prices.at(-1)).toBeLessThanOrEqual(price.max);
  });
});

it('the first child of a category lists all of its products', () => {
  const department = categoryOf('/agd');
  const [first] = catalogueOf(world).childrenOf(department);
  expect(list({ categoryId: first!.id }).total).toBe(list({ categoryId: department }).total);
});

describe('search', () => {
  // The phrases cover inflected and upper-case forms, an unfinished word, missing diacritics, an
  // abbreviation and a misspelling.
  it.each([
    ['pralki', 'Pralka'],
    ['PRALEK', 'Pralka'],
    ['słuchawk', 'Słuchawki'],
    ['lodowka no frost', 'Lodówka'],
    ['halcra neo', 'Smartfon Halcra Neo'],
    ['tv 55 cali', 'Telewizor'],
    ['exspres do kawy', 'Ekspres'],
    ['dysk 1tb', 'Dysk zewnętrzny'],
    ['mysz bezprzewodowa', 'Mysz'],
  ])('"%s" finds first of all "%s"', (phrase, name) => {
    const [offer] = list({ phrase }).offers;
    expect(world.products[offer!.product_id]!.name).toContain(name);
  });

  it('opens with different products, not with the variants of one', () => {
    // A product without a group counts by its own id, so five different keys mean that no two of
    // the first five offers are variants of one product.
    const groups = list({ phrase: 'smartfon' })
      .offers.slice(0, 5)
      .map(({ product_id: id }) => world.products[id]!.group ?? id);
    expect(new Set(groups).size).toBe(5);
  });

  it('finds nothing for words that no product has together', () => {
    expect(list({ phrase: 'pralka bluetooth xyz' }).total).toBe(0);
  });

  it('suggests the category that was meant, and sellers by their name', () => {
    // Other categories may be suggested beside this one, whereas the seller below must be the only
    // one.
    expect(Object.values(suggest(world, 'ekspres').category)).toContainEqual({
      value: 'Ekspresy do kawy',
      link: '/male-agd/kawa-i-herbata/ekspresy-do-kawy',
    });
    expect(suggest(world, 'audio zak').seller).toEqual([
      { value: 'Audio Zakątek', link: '/sprzedawca-marketplace/audio-zakatek' },
    ]);
  });
});
