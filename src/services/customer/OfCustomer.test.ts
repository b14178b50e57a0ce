/*
 * Checks that a marked object and a marked Map get their first values back when a customer leaves,
 * and that an answer arriving afterwards changes neither.
 */
import { expect, it, vi } from 'vitest';
import { Deferred } from '@/framework/events/Deferred';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { CustomerLeftEvent } from './events';
import { OfCustomer } from './OfCustomer';

class Addresses {
  readonly gLogger = { warn: vi.fn(), error: vi.fn() };
  @OfCustomer() @Reactive() state = { addresses: ['none'], isLoading: true };
  @OfCustomer() byId = new Map<number, string>();
  readonly requests = new Requests(this, ({ isLoading }) => (this.state.isLoading = isLoading));
}

function start() {
  const container = new Container();
  container.bindMock(Korvo.Logger, {});
  container.bind(Korvo.Events, Events);
  container.bind(Addresses);
  container.flushQueue();
  const service = container.get(Addresses);
  const fill = () => {
    service.state.addresses.push('Lipowa 1');
    service.byId.set(1, 'Lipowa 1');
  };
  return { container, service, fill, events: container.get(Korvo.Events) };
}

it('brings the first values back for each customer who leaves, and drops what is on its way', async () => {
  const { container, service, fill, events } = start();
  fill();
  // Binding anew makes the marks again, while the service is full.
  container.expand((later) => later.bind(Addresses));
  // The second round shows that the stored first value is never handed out itself: fill() pushes
  // into the restored array, and with a shared one 'Lipowa 1' would come back after the next
  // event.
  for (let customer = 0; customer < 2; customer += 1) {
    fill();
    const answer = new Deferred<string[]>();
    const loading = service.requests.load(
      'load',
      () => answer.promise,
      (addresses) => (service.state.addresses = addresses),
    );
    // The event comes before the answer, so the load is cancelled while it is still waiting; an
    // answer that was still applied would leave ['Lipowa 1'] in addresses.
    await events.trigger(CustomerLeftEvent);
    answer.resolve(['Lipowa 1']);
    await loading;
    expect(service).toMatchObject({ state: { addresses: ['none'], isLoading: true }, byId: new Map() });
  }
});
