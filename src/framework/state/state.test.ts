import { effect } from 'vue';
import { expect, it } from 'vitest';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container, createServiceIdentifier } from '@/framework/ioc';
import { Reactive, Serializable } from './stateProperties';
import { StateRestoreService } from './StateRestoreService';
import { StateUtils } from './StateUtils';

class Basket {
  @Serializable('Test:Basket.state') state = { lines: 0 };
  @Reactive() note = '';
}
class GiftBasket extends Basket {
  @Serializable('Test:GiftBasket.ribbon') ribbon = 'red';
}

function restoringContainer(): Container {
  const container = new Container();
  container.bindMock(Korvo.Logger, {});
  container.bind(Korvo.Events, Events);
  container.bind(Korvo.StateUtils, StateUtils);
  container.bind(StateRestoreService);
  container.flushQueue();
  return container;
}

it('brings what has changed from one run to the next, also to services that arrive later', async () => {
  const before = new GiftBasket();
  const saved = {};
  new StateUtils().serializeObject(new Basket(), saved);
  expect(saved).toEqual({});
  before.state.lines = 2;
  new StateUtils().serializeObject(before, saved);
  expect(() => new StateUtils().serializeObject(before, saved)).toThrow('duplicate');

  const container = restoringContainer();
  container.bind(Basket);
  await expect(container.get(StateRestoreService).restoreState()).rejects.toThrow('No <meta');
  document.head.innerHTML = '<meta name="ssr-state-strategy" content="HTML">';
  document.body.innerHTML = `<div id="state">${encodeURIComponent(JSON.stringify(saved))}</div>`;
  await container.get(StateRestoreService).restoreState();
  container.expand((later) => later.bind(GiftBasket));
  expect([container.get(Basket).state, container.get(GiftBasket).state]).toEqual([{ lines: 2 }, { lines: 2 }]);
});

it('tells whoever shows a state property that it has changed, for each object alone', () => {
  const [one, other] = [new Basket(), new Basket()];
  const shown: unknown[] = [];
  effect(() => shown.push([one.state.lines, one.note]));
  other.state.lines = 9;
  one.state.lines = 1;
  one.note = 'gift';
  one.state = { lines: 2 };
  expect(shown).toEqual([
    [0, ''],
    [1, ''],
    [1, 'gift'],
    [2, 'gift'],
  ]);
});

it('collects the state of all services under its keys, also that of base classes', () => {
  const Gifts = createServiceIdentifier<GiftBasket>('Test:Gifts');
  const container = restoringContainer();
  container.bind(Gifts, GiftBasket);
  const service = container.get(StateRestoreService);
  expect(service.getRestoredState()).toEqual({});
  container.get(Gifts).state.lines = 3;
  const state = { 'Events:events': [], 'Test:GiftBasket.ribbon': 'red', 'Test:Basket.state': { lines: 3 } };
  expect(service.getState()).toEqual(state);
  expect(service.getRestoredState()).toEqual(state);
});
