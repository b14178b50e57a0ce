/*
 * Runs the request tool inside a started shop, and the two text services on their own. The shop
 * tests follow a request from the form to the answer, including failures and the save; the tables
 * below them check how typed payloads, queries and addresses are rewritten.
 */
import { expect, it, vi } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { Toolbar } from '../identifiers';
import { ToolbarReqHttpService } from './ToolbarReqHttpService';
import { ToolbarRequestGraphqlService } from './ToolbarRequestGraphqlService';

/**
 * `entries` is read once, so the tests count on the monitor adding to that same list.
 */
async function startTool() {
  const shop = await startShop({ chunks: ['Toolbar', 'Search'] });
  const { container } = shop;
  return {
    ...shop,
    tool: container.get(Toolbar.ToolbarRequestService),
    api: container.get(Ondrel.OndrelApiService),
    entries: container.get(Toolbar.ToolbarApiMonitorService).state.entries,
  };
}

it('sends a recorded request again as it was', async () => {
  const { api, entries, requests, tool } = await startTool();
  // The comma and the ampersand inside the quotes must survive both the layout in lines and the
  // encoding for the address.
  const query = 'query Offers{byId(identifierName:"name",identifierValues:["słuchawki & etui, 2 szt."]){id name}}';
  const search = `?${new URLSearchParams({ posId: '101', query, s: 'x' })}`;
  await api.get(`/graphql/product-offer/query${search}`);
  await api.put('/carts/items?from=a%26b', { offer_id: 90180, quantity: 1, note: 'o 10:00' });
  const [graphql, put] = entries.slice(-2);
  // The monitor fills in the payload after the call has returned, and the form can't be filled
  // without it.
  await vi.waitFor(() => expect(put.requestPayload).toBeDefined());

  const repeat = async (entry: typeof put) => {
    tool.fillRequestFormFromEntry(entry);
    await tool.makeRequest();
    return new URL(requests.at(-1)!.replace(/^\S+ /, ''), 'http://shop');
  };
  const again = await repeat(graphql);
  // Compared as an object, because the order changes: the query was second and is appended last on
  // resending.
  expect(Object.fromEntries(again.searchParams)).toEqual({ posId: '101', query, s: 'x' });
  // The line breaks after brackets and commas make eight lines of it, which are taken out again
  // before sending.
  expect(tool.requestForm.payload.split('\n').length).toBeGreaterThan(4);

  // Were the address decoded on its way through the form, "b" would turn into a parameter of its
  // own.
  expect((await repeat(put)).search).toBe('?from=a%26b');
  await vi.waitFor(() => expect(entries.at(-1)?.requestPayload).toBe(put.requestPayload));
  expect(tool.responseForm).toMatchObject({ status: 200, cacheHit: 'MISS', time: expect.any(Number) });
});

it('begins every answer empty, and shows a failure as one', async () => {
  const { tool } = await startTool();
  tool.setRequestForm({ uri: '/api/categories/tree', level: 'FRONT' });
  await tool.makeRequest();
  expect(tool.responseForm).toMatchObject({ status: 200, cacheHit: 'HIT' });
  // The repair adds only the closing brace, and `{"a":}` still isn't JSON. Nothing is sent, so
  // status and time are null and the 200 from before is gone.
  tool.setRequestForm({ uri: 'carts', httpMethod: 'POST', payload: '{"a": ' });
  await tool.makeRequest();
  expect(tool.responseForm).toEqual({
    status: null,
    headers: [],
    preview: expect.stringContaining('"message"'),
    time: null,
    cacheHit: null,
  });
  // The bracket doesn't match, so there is no path: the preview stays empty, yet the tool must not
  // stay busy.
  tool.setRequestForm({ uri: 'graphql/x', payload: '{a(b]}' });
  await tool.makeRequest();
  expect(tool.responseForm.preview).toBe('');
  expect(tool.isBusy).toBe(false);
});

it('has the server send a request, and says so where there is none', async () => {
  const { tool } = await startTool();
  tool.setRequestForm({ uri: 'categories/tree', level: 'SSR' });
  await tool.makeRequest();
  expect(tool.responseForm).toMatchObject({ status: 200, cacheHit: 'HIT' });
  // Stands for a host that answers with a page: the text isn't JSON, which leads to the advice.
  vi.stubGlobal('fetch', async () => new Response('<!doctype html>'));
  await tool.makeRequest();
  expect(tool.responseForm.preview).toContain('Choose FRONT');
});

it('stores the form without its secrets', async () => {
  const { container, tool } = await startTool();
  // Faked before the form changes, so that the debounce of the save starts on the fake clock.
  vi.useFakeTimers();
  const set = vi.spyOn(container.get(Korvo.CacheDriver), 'set');
  tool.setRequestForm({
    uri: 'customers/login',
    payload: '{"username":"anna","password":"Haslo123"}',
    headers: [{ label: 'x-refund-token', value: 'abc' }],
  });
  // Exactly the pause that the save waits for.
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  expect(set).toHaveBeenCalledOnce();
  const stored = JSON.stringify(set.mock.calls);
  expect(stored).toContain('anna');
  expect(stored).not.toMatch(/Haslo123|abc/);
});

// Quoted texts are matched before bare names, so the "10" in "10:00" gets no quotes of its own. A
// list gets no braces around it.
it.each([
  ['name: "a", qty: 2', '{"name":"a","qty":2}'],
  ['{"from":"10:00"}', '{"from":"10:00"}'],
  ['[1, 2]', '[1,2]'],
  ['from: "10:00", url: "https://a.b"', '{"from":"10:00","url":"https://a.b"}'],
  ['[{id: 1}]', '[{"id":1}]'],
])('reads the payload %s', (typed, sent) => expect(new ToolbarReqHttpService().formatJSON(typed)).toBe(sent));

// A space stays only between two word characters, as in "on Offer". The bracket in the comment
// goes with the comment and isn't counted.
it.each([
  ['{ a ( b : "x  {" ) { ... on Offer { id } } }', '{a(b:"x  {"){...on Offer{id}}}'],
  ['{ id name # a comment }\n  link }', '{id name link}'],
])('shortens the query %s', (typed, sent) =>
  expect(new ToolbarRequestGraphqlService().validateQueryParams(typed)).toBe(sent),
);

// In the first query the "]" at index 4 meets the "(" that was opened last.
it.each([
  ['{a(b]}', 'Error: Mismatched ] at position 4'],
  ['{a{b}', 'Error: Unmatched { at position 2'],
])('refuses the query %s', (typed, message) => {
  const graphql = new ToolbarRequestGraphqlService();
  expect(graphql.getRequestUri('/api/graphql/x', typed)).toBeNull();
  expect(graphql.state).toEqual({ queryError: true, queryErrorText: message });
});

// "api" is cut only before a slash or at the end, so "apiary" stays whole.
it.each([
  ['/api/carts/items', 'carts/items'],
  ['carts/items', 'carts/items'],
  ['apiary', 'apiary'],
])('asks for %s as %s', (typed, sent) =>
  expect(new ToolbarRequestGraphqlService().getRequestUri(typed, '')).toBe(sent),
);
