// @vitest-environment node
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server, type Socket as ServerSocket } from 'socket.io';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { ConnectSocketEvent, SocketConnectedEvent } from '../events';
import { Api } from '../identifiers';
import { WebSocketService } from './WebSocketService';

let server: Server;
let url: string;
let clients: ServerSocket[];
let events: Events;
let service: WebSocketService;

beforeEach(async () => {
  // The tests run in Node, so the browser's online flag has to be supplied.
  vi.stubGlobal('navigator', { onLine: true });
  const http = createServer();
  server = new Server(http);
  clients = [];
  // Kept in the order of connecting: after a second `connect`, index 0 is the former client and
  // index 1 the current one.
  server.on('connection', (client) => clients.push(client));
  await new Promise<void>((resolve) => http.listen(0, resolve));
  url = `http://localhost:${(http.address() as AddressInfo).port}`;

  const container = new Container();
  container.bind(Korvo.Events, Events);
  container.bind(Api.WebSocketService, WebSocketService);
  container.flushQueue();
  events = container.get(Korvo.Events);
  service = container.get(Api.WebSocketService);
});

afterEach(async () => {
  // Disconnecting on purpose also stops the client from opening the connection again while the
  // server closes.
  service.disconnect();
  await server.close();
});

async function connect() {
  // The wait starts before the trigger, so the event can't pass unnoticed.
  const connected = events.waitFor(SocketConnectedEvent);
  await events.trigger(ConnectSocketEvent, { url });
  await connected;
}

it('does nothing without a connection', () => {
  // With no socket yet, both calls find null once their promise completes and do nothing.
  service.on('data-response', vi.fn());
  service.emit('waiting-for-data');
  service.disconnect();
  expect(service.state).toEqual({ socket: null, status: 'pending', isConnected: false });
});

it('exchanges messages, also those sent before the connection stands', async () => {
  server.on('connection', (client) => client.on('waiting-for-data', (key) => client.emit('data-response', { key })));
  const answer = vi.fn();
  const connecting = connect();
  // The handler and the message are queued behind the loading of the client. Socket.IO then holds
  // the message until the connection stands.
  service.on('data-response', answer);
  service.emit('waiting-for-data', '00000000001');
  await connecting;
  expect(service.state.isConnected).toBe(true);
  await vi.waitFor(() => expect(answer).toHaveBeenCalledWith({ key: '00000000001' }));
});

it('ends the former connection before the new one, so that its answers reach nobody', async () => {
  await connect();
  const late = vi.fn();
  const wasConnectedAtTimeout: boolean[] = [];
  service.on('data-response', late);
  // The server never acknowledges `timeout`, so the callback runs when the connection ends, long
  // before the 5000 ms are over. By then the state must already say unconnected.
  service.state.socket?.timeout(5000).emit('timeout', () => wasConnectedAtTimeout.push(service.state.isConnected));
  await connect();

  await vi.waitFor(() => expect(clients[0].connected).toBe(false));
  clients[0].emit('data-response', { data: { status: 'error' } });
  const current = vi.fn();
  service.on('data-response', current);
  clients[1].emit('data-response', {});
  // The arrival on the new socket gives the late answer time to show up before its absence is
  // checked.
  await vi.waitFor(() => expect(current).toHaveBeenCalled());
  expect(late).not.toHaveBeenCalled();
  expect(wasConnectedAtTimeout).toEqual([false]);
});

it('opens a lost connection again and says so', async () => {
  await connect();
  const again = events.waitFor(SocketConnectedEvent);
  // Closing the transport looks like a lost network, after which the client connects again. A
  // `disconnect()` called by the server would not be followed by that.
  clients[0].conn.close();
  await vi.waitFor(() => expect(service.state.isConnected).toBe(false));
  await again;
  expect(service.state.isConnected).toBe(true);
});
