/*
 * Runs the search service inside a started shop whose sandbox can delay or fail chosen paths, and
 * checks the phrase helpers directly. The service tests look at the resulting state and at the
 * list of requests sent.
 */
import { describe, expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Product } from '@/services/product/identifiers';
import { Search } from './identifiers';
import { maskPhrase, phraseOfAddress, splitByPhrase } from './phrases';

async function start() {
  const shop = await startShop({ chunks: ['Search'] });
  return { ...shop, search: shop.container.get(Search.SearchService) };
}

describe('suggestions', () => {
  it('are those of the phrase typed last, whichever answer comes last', async () => {
    const { search, sandbox } = await start();
    // The older phrase answers last here, so its result would win if late answers weren't dropped.
    sandbox.fault({ kind: 'slow', seconds: 0.3, path: '/api/search/suggests/lodo' });
    await Promise.all([search.makeSearchRequest('lodo'), search.makeSearchRequest('pralka')]);
    expect(search.state.results?.offers[0].name).toMatch(/Pralka/);
  });

  it('are not asked for again when the phrase is sent, and do not outlive a failure', async () => {
    const { search, sandbox, requests } = await start();
    // The two simultaneous calls share one request, and the third finds the phrase in the held
    // results: one request for three calls.
    await Promise.all([search.makeSearchRequest('pralka'), search.makeSearchRequest('pralka')]);
    await search.makeSearchRequest('pralka');
    expect(requests.filter((request) => request.includes('suggests'))).toHaveLength(1);
    sandbox.fault({ kind: 'status', path: '/api/search*' });
    await search.makeSearchRequest('lodówka');
    // A failed load isn't an empty one: results are null, so isNotResult stays false.
    expect(search.state).toMatchObject({ results: null, isLoading: false, isNotResult: false });
  });

  it('know which pictures are for adults', async () => {
    const { search, container } = await start();
    await search.makeSearchRequest('Krwawy Księżyc');
    // Holds only if the blocks requested for suggested offers include what the adult layer reads.
    expect(container.get(Product.AdultOnlyLayerService).isCovered(search.state.results?.offers[0])).toBe(true);
  });
});

it('keeps the four last searches, each once, also after a logout', async () => {
  const { search, events } = await start();
  search.setSearchValue('nie wysłane');
  // 'pralka' repeats 'Pralka' in another case and ' ' is blank, so both are ignored. 'd' is the
  // fifth phrase kept and pushes out 'a'.
  for (const phrase of ['a', 'Pralka', 'b', 'pralka', ' ', 'c', 'd']) search.setRecentlySearched(phrase);
  await events.trigger(CustomerLeftEvent);
  expect(search.state.searchInput).toBe('');
  // A newly started service has no list of its own yet, so this one has to come from storage.
  expect((await start()).search.recentlySearched).toEqual(['d', 'c', 'b', 'Pralka']);
});

it('takes a phrase as plain text', () => {
  // 'ab' has no middle to mask and stays as it is.
  expect(['abcd', 'ab'].map((phrase) => maskPhrase(phrase))).toEqual(['a**d', 'ab']);
  expect(
    splitByPhrase('Dom (A*) i dom (a*)', '(a*')
      .filter(({ isMatch }) => isMatch)
      .map(({ text }) => text),
  ).toEqual(['(A*', '(a*']);
  expect(phraseOfAddress('/search?query[querystring]=pralka%20slim&x=1')).toBe('pralka slim');
  expect(phraseOfAddress('/agd/research')).toBeNull();
});
