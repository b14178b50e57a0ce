import { effect } from 'vue';
import { expect, it } from 'vitest';
import { Container, createServiceIdentifier } from '@/framework/ioc';
import { Reactive, Serializable } from './stateProperties';
import { StateRestoreService } from './StateRestoreService';

class Basket {
  @Serializable('Test:Basket.state') state = { lines: 0 };
  @Reactive() note = '';
}
class GiftBasket extends Basket {
  @Serializable('Test:GiftBasket.ribbon') ribbon = 'red';
}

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
  const container = new Container();
  container.bind(StateRestoreService);
  container.bind(Gifts, GiftBasket);
  const service = container.get(StateRestoreService);
  expect(service.getRestoredState()).toEqual({});
  container.get(Gifts).state.lines = 3;
  const state = { 'Test:GiftBasket.ribbon': 'red', 'Test:Basket.state': { lines: 3 } };
  expect(service.getState()).toEqual(state);
  expect(service.getRestoredState()).toEqual(state);
});
