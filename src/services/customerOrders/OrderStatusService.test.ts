import { expect, it, vi } from 'vitest';
import { Api } from '@/api/identifiers';
import type { MercureSubscription } from '@/api/live/MercureSubscriberService';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { AppStateChangeEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { OrderStatusMessageEvent } from '@/services/order/contract/events';

const subscriptions: MercureSubscription[] = [];
const log: string[] = [];

class FakeSubscriber {
  async initConnection(subscription: MercureSubscription) {
    // Others listen for the membership.
    if (!subscription.topic.endsWith('/orders')) return;
    subscriptions.push(subscription);
    log.push('open');
  }

  closeConnection() {
    log.push('close');
  }
}

it('follows the orders on the home tab, and for a moment after it was left', async () => {
  const { container, events } = await startShop({
    customer: 'anna@example.test',
    bind: (own) => own.bindTransient(Api.MercureSubscriberService, FakeSubscriber as never),
  });
  const tabs = container.get(Navigation.MainTabsService);
  const become = (state: string[]) => vi.waitFor(() => expect(log).toEqual(state));
  await become(['open']);

  const heard = vi.fn();
  events.on(OrderStatusMessageEvent, ({ payload }) => heard(payload));
  subscriptions[0].onMessage({ status: 'sent' });
  expect(heard).toHaveBeenCalledWith({ status: 'sent' });

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await tabs.setActiveTab(TabNames.TAB_CART);
  vi.advanceTimersByTime(1000);
  await tabs.setActiveTab(TabNames.TAB_HOME);
  vi.advanceTimersByTime(5000);
  expect(log).toEqual(['open']);
  await tabs.setActiveTab(TabNames.TAB_CART);
  vi.advanceTimersByTime(3000);
  vi.useRealTimers();
  expect(log).toEqual(['open', 'close']);

  await tabs.setActiveTab(TabNames.TAB_HOME);
  await become(['open', 'close', 'open']);
  await events.trigger(AppStateChangeEvent, { isActive: false });
  await events.trigger(ResumeApplicationEvent);
  await become(['open', 'close', 'open', 'close', 'open']);
  await events.trigger(CustomerLeftEvent, { isSessionLost: true });
  expect(log.at(-1)).toBe('close');
});
