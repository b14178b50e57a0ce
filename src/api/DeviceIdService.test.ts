import { describe, expect, it, vi } from 'vitest';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { SecureStorage } from '@/framework/storage/SecureStorage';
import { encodeBase64Unicode } from '@/framework/utils/text/base64';
import { DeviceIdService } from './DeviceIdService';
import { AuthenticatedEvent, BeforeRequestEvent } from './events';
import { Api } from './identifiers';

function start() {
  const container = new Container();
  container.bindMock(Korvo.Logger, { error: vi.fn() });
  container.bind(Korvo.Events, Events);
  container.bind(Korvo.SecureStorage, SecureStorage);
  container.bind(Api.DeviceIdService, DeviceIdService);
  container.flushQueue();
  return { container, device: container.get(Api.DeviceIdService), events: container.get(Korvo.Events) };
}

async function headerOf(events: Events, context = {}) {
  const headers = new Headers({ 'x-remembered-device': 'from the caller' });
  await events.trigger(BeforeRequestEvent, { context, requestData: { headers, method: 'get', url: '' } });
  return headers.get('x-remembered-device');
}

describe('DeviceIdService', () => {
  it('keeps the first token for good and sends it to the platform only', async () => {
    const token = `a.${encodeBase64Unicode('{"device_id":"phone"}')}.c`;
    const { events, device } = start();
    expect(await headerOf(events)).toBeNull();
    await events.trigger(AuthenticatedEvent, { deviceCookie: token });
    await events.trigger(AuthenticatedEvent, { deviceCookie: 'other' });
    expect(device.id).toBe('phone');
    expect(await headerOf(events)).toBe(token);
    expect(await headerOf(events, { isRestClient: true })).toBeNull();

    const next = start();
    await next.device.initialize();
    expect(next.device.token).toBe(token);
  });

  it('goes on without the token when the store cannot be read', async () => {
    const { device, container } = start();
    vi.spyOn(container.get(Korvo.SecureStorage), 'get').mockRejectedValue(new Error('locked'));
    await device.initialize();
    expect(device.id).toBeNull();
  });
});
