import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { watch } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Product } from '@/services/product/identifiers';
import { Returns } from '@/services/returns/identifiers';
import { startShop } from '../start/testing/startShop';
import ShipmentDateDetails from './Delivery/Details/ShipmentDateDetails.vue';
import Accessory from './Precart/Accessories/Accessory.vue';
import AddedReturns from './Returns/List/AddedReturns.vue';
import AddReturns from './Returns/List/AddReturns.vue';
import { installGlobalComponents } from './UI/installGlobalComponents';

vi.mock('@/framework/utils/time/sleep', () => ({ sleep: () => Promise.resolve() }));
vi.mock('./Returns/ReturnsHelpTiles.vue', () => ({ default: { render: () => null } }));

beforeEach(() => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(readonly tell: (entries: object[], watcher: object) => void) {}
      observe = (target: Element) => this.tell([{ isIntersecting: true, intersectionRatio: 1, target }], this);
      unobserve() {}
      disconnect() {}
    },
  );
  return () => vi.unstubAllGlobals();
});

it("shows an accessory's price without the code that has ended since", async () => {
  const { container, events, sandbox } = await startShop({ chunks: ['Product', 'Precart'] });
  const accessory = await container.get(Product.ProductService).loadProductById([9075]);
  const { element } = mountComponent(Accessory, { container, props: { accessory }, install: installGlobalComponents });
  expect(element.textContent).toContain('PriceWithCode');

  sandbox.world.promotions[501].end = sandbox.clock.now();
  sandbox.fault({ kind: 'status', path: '/api/graphql*', times: 1 });
  await events.trigger(LongAbsenceEvent);
  await vi.waitFor(() => expect(element.textContent).not.toContain('PriceWithCode'));
});

it('says "jutro" the next morning of a delivery that was "pojutrze"', async () => {
  const { container, events } = await startShop();
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 16, 20) });
  onTestFinished(() => void vi.useRealTimers());
  const props = { shipmentDate: '2026-03-18' };
  const { element } = mountComponent(ShipmentDateDetails, { container, props, install: installGlobalComponents });
  expect(element.textContent).toContain('postscript.dayAfterTomorrow');

  vi.setSystemTime(new Date(2026, 2, 17, 8));
  await events.trigger(LongAbsenceEvent);
  await vi.waitFor(() => expect(element.textContent).toContain('postscript.tomorrow'));
});

it.each([
  ['returns', AddedReturns, 'orders'],
  ['orders that can be returned', AddReturns, 'returnOrders'],
] as const)('keeps the %s as they are when they can’t be renewed at once, and tries again', async (_, list, name) => {
  const { container, events, sandbox, requests } = await startShop({
    chunks: ['Returns'],
    customer: 'stala@example.test',
  });
  mountComponent(list, { container, install: installGlobalComponents });
  const { state } = container.get(Returns.CustomerReturnsService);
  await vi.waitFor(() => expect(state[name]).not.toBeNull());
  const onFailure = vi.fn();
  watch(() => state.loads[name].isError, onFailure, { flush: 'sync' });
  const asked = () => requests.filter((request) => request.includes('/api/refund')).length;

  const before = asked();
  sandbox.fault({ kind: 'status', path: '/api/refund*', times: 3 });
  await events.trigger(LongAbsenceEvent);
  await vi.waitFor(() => expect(asked()).toBe(before + 6));
  expect(onFailure).not.toHaveBeenCalled();
});
