/*
 * Tests the developer toolbar inside a started shop: the taps and the code that unlock it, the
 * record of API requests, the masking of secrets, and the filters for requests and logs. Apart
 * from two tables of number formats, the tests go through startToolbar, act by events or API
 * calls, and then read the state of the toolbar's services. Parts of a record may arrive after the
 * request itself has ended, so the tests poll for them with vi.waitFor before they compare.
 */
import { expect, it, vi } from 'vitest';
import { AfterRequestEvent, BeforeRequestEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Login } from '@/services/login/identifiers';
import { TabClickedEvent } from '@/services/navigation/events';
import { UI } from '@/services/ui/identifiers';
import { TRUNCATED } from './api/records';
import { ApiSortField } from './api/ToolbarApiFiltersService';
import { Toolbar } from './identifiers';

const CODE_DIGEST = 'a1fb4e703a9ef1fa4936801721ff285a97ac85330856674412e054892afe6972';

/**
 * Tests share one document, so the cookie is deleted first: a toolbar left active by one test
 * would otherwise be active in the next.
 */
async function startToolbar(options: Parameters<typeof startShop>[0] = {}) {
  document.cookie = 'IS_TOOLBAR_ACTIVE=; Max-Age=0';
  // Options come last, so a caller's own chunks replace this list. A test that needs another chunk
  // has to name Toolbar again.
  const shop = await startShop({ chunks: ['Toolbar'], ...options });
  const { container } = shop;
  vi.spyOn(container.get(UI.NotificationService), 'toast').mockResolvedValue();
  // Set on the config after the start, which works because the digest is read when a code is
  // checked and getConfig() hands out the same object.
  container.get(Korvo.AppService).getConfig().toolbar.codeDigest = CODE_DIGEST;
  return { ...shop, toolbar: container.get(Toolbar.ToolbarService), api: container.get(Ondrel.OndrelApiService) };
}

it('asks for a code after seven quick taps on the home tab, and knows only its own', async () => {
  const { container, events, toolbar } = await startToolbar();
  const now = vi.spyOn(Date, 'now');
  let time = 10_000;
  // Moves the mocked clock on before the tap, so pause is the time since the tap before it.
  const tap = async (tabName: string, pause = 1000) => {
    now.mockReturnValue((time += pause));
    await events.trigger(TabClickedEvent, { tabName });
  };
  for (let taps = 0; taps < 6; taps += 1) await tap('home');
  // Twelve home taps in all, but one pause of 1001 ms parts them into two runs of six, and neither
  // reaches seven. Pauses of exactly 1000 ms still count as quick, as the run of seven below
  // shows.
  await tap('home', 1001);
  for (let taps = 0; taps < 5; taps += 1) await tap('home');
  await tap('categories');
  expect(toolbar.state.isToolbarCodeDrawerOpen).toBe(false);
  for (let taps = 0; taps < 7; taps += 1) await tap('home');
  expect(toolbar.state.isToolbarCodeDrawerOpen).toBe(true);

  await toolbar.checkToolbarCode('1357');
  await toolbar.checkToolbarCode('');
  expect(toolbar.isActive).toBe(false);
  await toolbar.checkToolbarCode('2468');
  expect(toolbar.isActive).toBe(true);
  // Exactly once also means that the two refused codes brought up no toast.
  expect(container.get(UI.NotificationService).toast).toHaveBeenCalledExactlyOnceWith({
    message: 'Tryb dewelopera jest włączony',
    color: 'success',
  });
  expect(document.cookie).toContain('IS_TOOLBAR_ACTIVE=true');

  toolbar.setDeveloperMode(false);
  expect(toolbar.isActive).toBe(false);
});

it('asks for no code and accepts none in a build that names none', async () => {
  const { container, events, toolbar } = await startToolbar();
  container.get(Korvo.AppService).getConfig().toolbar.codeDigest = '';
  // As many home taps as open the drawer in the test above.
  for (let taps = 0; taps < 7; taps += 1) await events.trigger(TabClickedEvent, { tabName: 'home' });
  expect(toolbar.state.isToolbarCodeDrawerOpen).toBe(false);
  await toolbar.checkToolbarCode('2468');
  expect([toolbar.isActive, toolbar.checkHash('')]).toEqual([false, false]);
});

it('records requests from the start on, and tells what came of them', async () => {
  const { container, api } = await startToolbar();
  const { state } = container.get(Toolbar.ToolbarApiMonitorService);
  // The test has asked for nothing yet, so these entries come from the start of the shop.
  expect(state.entries.length).toBeGreaterThan(0);

  const filters = container.get(Toolbar.ToolbarApiFiltersService);
  await api.get('/categories/tree');
  await api.put('/carts/items', { offer_id: 1, quantity: 1 });
  const [tree, cart] = state.entries.slice(-2);
  // An answer from the cache gets an entry too, with a status code like one from the server.
  expect(tree).toMatchObject({ method: 'GET', isCacheHit: true, statusCode: 200, status: 'DONE' });
  // The put resolves although the answer is 400; if it rejected, the await above would end the
  // test.
  expect(cart).toMatchObject({ isCacheHit: false, statusCode: 400 });
  await vi.waitFor(() => expect(cart.requestPayload).toBe('{"offer_id":1,"quantity":1}'));
  expect(filters.generateUrl(cart.url, cart.baseUrl)).toBe('/api/carts/items');

  filters.addFilter('methodSelected', { label: 'PUT', value: 'PUT' });
  expect(filters.getFilteredEntries()).toEqual([cart]);
  filters.addFilter('codeSelected', { label: '200', value: '200' });
  // Filters of different kinds must all match: the only PUT was answered with 400, so PUT together
  // with 200 leaves nothing. The 2 counts the chosen values of both kinds.
  expect([filters.getFilteredEntries(), filters.filterAmount(['methodSelected', 'codeSelected'])]).toEqual([[], 2]);
  filters.clearAll();
  filters.handleSort(ApiSortField.SIZE);
  // The second call for the same field settles the direction: the largest sizes come first.
  filters.handleSort(ApiSortField.SIZE);
  const sizes = filters.getFilteredEntries().map(({ size }) => size);
  // Sorts a copy, because sort() changes its array and would make the comparison pass for any
  // order.
  expect(sizes).toEqual([...sizes].sort((one, other) => other - one));
});

it('records no password, no token and no code that logs in', async () => {
  const { container, api } = await startToolbar({ chunks: ['Toolbar', 'Login'] });
  const { state } = container.get(Toolbar.ToolbarApiMonitorService);
  const login = container.get(Login.LoginService);
  Object.assign(login.state.form, { email: 'anna@example.test', password: 'Haslo123' });
  await login.login();
  const [code] = await api.requestBiometricAuthorizationCode();
  // maskData masks a member named code only beside this grant type, so the body has to carry both.
  await api.post('/customers/login', { grant_type: 'authorization_code', code });
  await vi.waitFor(() => expect(state.entries.at(-1)!.responseBody).not.toBeNull());

  const recorded = JSON.stringify(state.entries);
  // The payload is a JSON text inside an entry, so stringifying the entries escapes its quotes.
  // Finding the masked password also proves that the login was recorded; without that, the search
  // for secrets below could pass on an empty record.
  expect(recorded).toContain('"password\\":\\"***');
  const { accessToken, refreshToken } = container.get(Ondrel.OndrelRequestStorage);
  // Filtering for the secrets that were found makes a failure show which one got through.
  expect(['Haslo123', accessToken!, refreshToken!, code].filter((secret) => recorded.includes(secret))).toEqual([]);
});

it('keeps the latest requests only, with a limited amount of bodies', async () => {
  const { container, events } = await startToolbar();
  const { state } = container.get(Toolbar.ToolbarApiMonitorService);
  // Plays one request by its two events, without a network. The shared requestId ties the answer
  // to its request, and size is merely claimed, as the body is four characters long.
  const ask = (requestId: string, size: number) => {
    const headers = new Headers();
    const requestData = { headers, method: 'GET', url: 'https://shop.test/api/x' };
    void events.trigger(BeforeRequestEvent, { requestId, context: {}, requestData });
    // The error is created here, so its stack names this file, which the check of the callstack
    // looks for.
    const responseData = { headers, url: '', status: 200, body: 'text', size, responseError: new Error() };
    return events.trigger(AfterRequestEvent, { requestId, responseData });
  };
  const seeLast = () => vi.waitFor(() => expect(state.entries.at(-1)!.responseBody).not.toBeNull());
  await ask('large', 512_000);
  // One character over the limit: 512,000 is kept, 512,001 is replaced by TRUNCATED.
  await ask('too-large', 512_001);
  await seeLast();
  expect(state.entries.slice(-2).map(({ responseBody }) => responseBody)).toEqual(['text', TRUNCATED]);
  await ask('other', 400_000);
  await ask('last', 100_000);
  await seeLast();
  // The bodies of 400,000 and 100,000 fit together, but not along with the first 512,000. The
  // oldest body gives way, while its entry stays in the list.
  expect(state.entries.slice(-4).map(({ responseBody }) => responseBody)).toEqual([
    TRUNCATED,
    TRUNCATED,
    'text',
    'text',
  ]);
  // As text: the error itself would keep the screen that asked.
  expect(state.entries.at(-1)!.debugCallstack).toContain('toolbar.test');
  // A hundred more requests push out all earlier entries, those from the start of the shop
  // included.
  for (let index = 0; index < 100; index += 1) await ask(String(index), 1);
  expect(state.entries).toHaveLength(100);
  // Its request is no longer kept.
  await expect(events.trigger(AfterRequestEvent, { requestId: 'large' })).resolves.toBeDefined();
});

it('forgets the requests of a customer who leaves, but for a developer', async () => {
  const { container, events, toolbar } = await startToolbar({ customer: 'anna@example.test' });
  const { state } = container.get(Toolbar.ToolbarApiMonitorService);
  toolbar.setDeveloperMode(true);
  await events.trigger(CustomerLeftEvent, {});
  expect(state.entries).not.toEqual([]);
  toolbar.setDeveloperMode(false);
  await events.trigger(CustomerLeftEvent, {});
  // Looks at finished entries alone, so one with another status does not fail the test.
  expect(state.entries.filter(({ status }) => status === 'DONE')).toEqual([]);
});

// The unit changes at 1024: 1023 is still written in b, 2048 / 1024 gives 2.00 kb, and 1024 * 1024
// gives 1.00 mb. A negative size stays in b.
it.each([
  [1023, '1023 b'],
  [2048, '2.00 kb'],
  [1_048_576, '1.00 mb'],
  [-1, '-1 b'],
])('writes %i characters as %s', async (size, text) => {
  const { ToolbarApiFiltersService } = await import('./api/ToolbarApiFiltersService');
  // Created without a container, so formatBytes must not come to need an injected service.
  expect(new ToolbarApiFiltersService().formatBytes(size)).toBe(text);
});

// Below 1000 the time stays in ms. 120,000 / 60,000 gives 2.00 min, and 259,200,000 / 86,400,000
// gives 3.00 d.
it.each([
  [999, '999 ms'],
  [1500, '1.50 s'],
  [120_000, '2.00 min'],
  [259_200_000, '3.00 d'],
])('writes %i milliseconds as %s', async (time, text) => {
  const { ToolbarApiFiltersService } = await import('./api/ToolbarApiFiltersService');
  expect(new ToolbarApiFiltersService().formatTime(time)).toBe(text);
});

it('finds log entries by tag, message and level', async () => {
  const { container } = await startToolbar();
  const storage = container.get(Korvo.LoggerStorage);
  const filters = container.get(Toolbar.ToolbarLogFiltersService);
  storage.isLoggingEnabled = true;
  const log = (level: 'warn' | 'info', tag: string, ...message: unknown[]) =>
    storage.addLog({ level, tag, message, type: 'application', timestamp: new Date(), additionalData: {} });
  log('info', 'Cart:CartService.loadCart()', 'Loaded', { lines: 3 });
  // An undefined part of a message must not break the search.
  log('warn', 'Search', undefined, 'No answer');
  const found = (text: string) => {
    filters.setSearchValue(text);
    return filters.filteredEntries.map(({ tag }) => tag);
  };
  expect(found('CART')).toEqual(['Cart:CartService.loadCart()']);
  // One search text may span tag and message: they are joined by spaces, objects are written as
  // JSON, and case does not count.
  expect(found('loadcart() loaded {"lines":3}')).toHaveLength(1);
  expect(found('')).toHaveLength(2);
  filters.addFilter('typeSelected', { label: 'warn', value: 'warn' });
  expect(found('')).toEqual(['Search']);
});
