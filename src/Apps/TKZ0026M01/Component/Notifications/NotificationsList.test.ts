import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Notifications } from '@/services/notifications/identifiers';
import { createSandbox } from '../../../../../sandbox';
import { startShop } from '../../start/testing/startShop';
import { installGlobalComponents } from '../UI/installGlobalComponents';
import NotificationsList from './NotificationsList.vue';

it('leads past pages of notifications about orders to older news, and lets the bell rest', async () => {
  // Whatever is looked for is in view.
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(readonly notify: (entries: object[]) => void) {}
      observe = (target: Element) => void setTimeout(() => this.notify([{ target, isIntersecting: true }]));
      unobserve() {}
      disconnect() {}
    },
  );
  const sandbox = createSandbox({ now: 'live' });
  const { inbox } = Object.values(sandbox.world.customers).find(({ email }) => email === 'stala@example.test')!;
  inbox!.forEach((entry, index) => Object.assign(entry, { of_order: index < 44, viewed: index === 44 }));
  Object.assign(inbox![44], { title: 'Stara nowina' });

  const { container } = await startShop({ chunks: ['Notifications'], customer: 'stala@example.test', sandbox });
  const history = container.get(Notifications.PushNotificationHistoryService);
  await history.loadNotifications();
  await history.markOrdersAsRead();
  expect(inbox!.filter(({ viewed }) => !viewed)).toEqual([]);
  mountComponent(NotificationsList, { container, install: installGlobalComponents });
  await vi.waitFor(() => expect(document.body.textContent).toContain('Stara nowina'));
});
