import { createApp, h, type Component } from 'vue';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BaseComponent, CONTAINER, Factory } from '@/framework/components';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { OnLongAbsence } from './OnLongAbsence';

const renew = vi.fn();

class Prices extends BaseComponent {
  @OnLongAbsence() renew() {
    return renew();
  }
  $render() {
    return h('p');
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(readonly tell: (entries: object[], watcher: object) => void) {}
      observe = () => this.tell([{ isIntersecting: true }], this);
      disconnect() {}
    },
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('renews also what stands in a drawer outside the pages, and tries again after a failure', async () => {
  const container = new Container();
  container.bind(Korvo.Events, Events);
  container.bindMock(Korvo.Logger, { warn: () => undefined });
  const app = createApp(Factory(Prices) as Component).provide(CONTAINER, container);
  app.mount(document.createElement('div'));
  renew.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(false);
  await container.get(Korvo.Events).trigger(LongAbsenceEvent);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(renew).toHaveBeenCalledTimes(3);
  app.unmount();
});
