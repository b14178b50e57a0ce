// @vitest-environment node
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container, InjectMethod } from '@/framework/ioc';
import { MercureSubscriberService } from './MercureSubscriberService';

let hub: Server;
let baseUrl: string;
/**
 * The responses are kept so that a test can write to an open stream or break it.
 */
let requests: { request: IncomingMessage; response: ServerResponse }[];
/** What the next subscriptions are answered with; 200 after these. */
let refusals: number[];
let subscriber: MercureSubscriberService;
const warn = vi.fn();

beforeEach(async () => {
  requests = [];
  refusals = [];
  warn.mockReset();
  // An accepted stream stays open, and its `retry` field cuts the wait before a new attempt to 10
  // ms. A refusal ends at once.
  hub = createServer((request, response) => {
    requests.push({ request, response });
    const status = refusals.shift() ?? 200;
    response.writeHead(status, { 'Content-Type': 'text/event-stream' });
    if (status === 200) response.write('retry: 10\n\n');
    else response.end();
  });
  await new Promise<void>((resolve) => hub.listen(0, resolve));
  // The address already has a query, which must survive when the topic is appended.
  baseUrl = `http://localhost:${(hub.address() as AddressInfo).port}/.well-known/mercure?v=2`;

  const container = new Container();
  container.bindMock(Korvo.Logger, { warn, info: vi.fn() });
  subscriber = container.resolve(MercureSubscriberService, InjectMethod.STATIC);
});

// The subscriber closes first, or it would try to reach the hub again. The open streams are then
// cut, since `close` alone waits for them to end.
afterEach(() => {
  if (subscriber.isConnected) subscriber.closeConnection();
  hub.closeAllConnections();
  hub.close();
});

it('subscribes with the token and reads the messages', async () => {
  const onMessage = vi.fn();
  await subscriber.initConnection({ config: { baseUrl, token: 'jwt' }, topic: '/orders/łódź 1', onMessage });
  const [{ request, response }] = requests;
  expect(request.url).toBe('/.well-known/mercure?v=2&topic=%2Forders%2F%C5%82%C3%B3d%C5%BA+1');
  expect(request.headers).toMatchObject({ authorization: 'Bearer jwt', '31337': '1' });

  response.write('data: {"status":"frontend_ready"}\n\ndata: no json\n\n');
  // The second message can't be parsed, yet it still reaches the handler, as null.
  await vi.waitFor(() => expect(onMessage.mock.calls).toEqual([[{ status: 'frontend_ready' }], [null]]));

  // While a source is held, another subscription only logs a warning and returns, so the hub still
  // counts one request at the end.
  await subscriber.initConnection({ config: { baseUrl }, topic: 'second', onMessage });
  expect(warn.mock.lastCall?.[1]).toBe('Cannot create new instance mercure event source');
  subscriber.closeConnection();
  subscriber.closeConnection();
  expect(warn.mock.lastCall?.[1]).toBe('No connection to mercure established');
  expect(requests).toHaveLength(1);
});

it('subscribes again after a lost connection, also while the hub restarts', async () => {
  const onOpen = vi.fn();
  const onError = vi.fn();
  const onMessage = vi.fn();
  await subscriber.initConnection({ config: { baseUrl }, topic: 'orders', onMessage, onOpen, onError });
  requests[0].response.write('id: 41\ndata: 1\n\n');
  await vi.waitFor(() => expect(onMessage).toHaveBeenCalledWith(1));

  // A 502 makes the service's fetch throw, which the event source takes for a network failure and
  // tries again. Passed on as an answer, it would end the source for good.
  refusals = [502];
  requests[0].response.destroy();
  await vi.waitFor(() => expect(onOpen).toHaveBeenCalledTimes(2));
  // One error comes from the broken stream and one from the 502. The third request succeeds and
  // names the last id received, 41, so the hub can tell where to resume.
  expect(onError).toHaveBeenCalledTimes(2);
  expect(subscriber.isConnected).toBe(true);
  expect(requests[2].request.headers).toMatchObject({ 'last-event-id': '41' });
});

it('fails when the hub refuses, and can then subscribe anew', async () => {
  // A 401 is passed on to the event source, which closes. The service then lets go of it, so the
  // second call isn't turned away as a duplicate.
  refusals = [401];
  const subscription = { config: { baseUrl }, topic: 'orders', onMessage: vi.fn() };
  await expect(subscriber.initConnection(subscription)).rejects.toThrow('Error occurred while connecting');
  expect(subscriber.isConnected).toBe(false);
  await subscriber.initConnection(subscription);
  expect(subscriber.isConnected).toBe(true);
});

it('needs a configuration', async () => {
  // A missing configuration is logged, and the promise completes instead of failing.
  await subscriber.initConnection({ config: null, topic: 'orders', onMessage: vi.fn() });
  expect(warn.mock.lastCall?.[1]).toBe('Cannot init connection - no mercure config passed');
});
