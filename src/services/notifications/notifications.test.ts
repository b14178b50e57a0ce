import { Capacitor } from '@capacitor/core';
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import {
  LocalNotifications,
  NativeSettings,
  PushNotifications,
  TkzPushNotifications,
} from '@/framework/device/plugins';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { Customer } from '@/services/customer/identifiers';
import { Links } from '@/services/links/identifiers';
import { Login } from '@/services/login/identifiers';
import type { LoginService } from '@/services/login/LoginService';
import { PushNotificationActionPerformedEvent, PushNotificationTokenEvent } from './events';
import { Notifications } from './identifiers';

const STALA = 'stala@example.test';

vi.mock('@/framework/device/plugins', async (original) => {
  const plugin = (...methods: string[]) => Object.fromEntries(methods.map((name) => [name, vi.fn(async () => ({}))]));
  return {
    ...(await original<object>()),
    LocalNotifications: plugin('checkPermissions', 'requestPermissions'),
    NativeSettings: plugin('open'),
    PushNotifications: plugin('register', 'unregister', 'addListener'),
    TkzPushNotifications: plugin('getNotifications', 'clearNotifications', 'markAsRead', 'addListener'),
  };
});

vi.mock('@capacitor/app', () => ({
  App: { addListener: vi.fn(), getInfo: async () => ({ version: '3.15.0', build: '31500042' }) },
}));

/** The application on a phone that permits notifications, or not. */
async function startPhone(display: PermissionState | 'prompt', customer = STALA) {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  const permit = (answer: string) => {
    for (const method of ['checkPermissions', 'requestPermissions'] as const)
      vi.mocked(LocalNotifications[method]).mockResolvedValue({ display: answer as PermissionState });
  };
  permit(display);
  vi.mocked(TkzPushNotifications.getNotifications).mockResolvedValue({ notifications: [] });
  const shop = await startShop({ chunks: ['Notifications', 'Login'], customer });
  const push = shop.container.get(Notifications.PushNotificationsService);
  const consent = () => shop.sandbox.world.customers[5007].consents[14];
  return { ...shop, push, consent, permit, history: shop.container.get(Notifications.PushNotificationHistoryService) };
}

async function logIn(login: LoginService, email: string) {
  Object.assign(login.state.form, { email, password: 'Haslo123' });
  await login.login(false);
}

it('asks each customer once, and forgets with them that notifications were on', async () => {
  const { container, push, consent } = await startPhone('granted');
  const login = container.get(Login.LoginService);
  await expect.poll(() => push.state.requestPermissions).toBe(true);
  await push.acceptNotifications();
  expect(push.state).toMatchObject({ requestPermissions: false, allowNotifications: true });
  expect(consent()).toBe(true);

  await login.customerLogout();
  expect(push.state.allowNotifications).toBe(false);
  await logIn(login, 'anna@example.test');
  await expect.poll(() => push.state.requestPermissions).toBe(true);
  await push.declineNotifications();

  await login.customerLogout();
  await logIn(login, STALA);
  await expect.poll(() => push.state.allowNotifications).toBe(true);
  await login.customerLogout();
  vi.mocked(PushNotifications.unregister).mockClear();
  await logIn(login, 'anna@example.test');
  await expect.poll(() => vi.mocked(PushNotifications.unregister).mock.calls.length).toBe(1);
  expect(push.state).toMatchObject({ requestPermissions: false, allowNotifications: false });
});

it('stops what is sent to whoever has left, until they are back', async () => {
  vi.clearAllMocks();
  const { register, unregister, addListener } = vi.mocked(PushNotifications);
  const calls = () => [register.mock.calls.length, unregister.mock.calls.length];
  const { container, push, consent } = await startPhone('granted');
  const login = container.get(Login.LoginService);
  await expect.poll(() => push.state.requestPermissions).toBe(true);
  await push.acceptNotifications();
  const [, tellToken] = addListener.mock.calls.find(([event]) => String(event) === 'registration')!;
  (tellToken as (token: object) => void)({ value: 'phone' });
  expect([push.state.token, calls()]).toEqual(['phone', [1, 0]]);

  await login.customerLogout();
  expect([push.state.token, calls(), consent()]).toEqual([null, [1, 1], true]);
  await logIn(login, STALA);
  await expect.poll(calls).toEqual([2, 1]);
});

it('counts what the customer has chosen in the settings of the phone, and follows when they choose otherwise', async () => {
  const { push, events, permit, consent } = await startPhone('denied');
  await expect.poll(() => push.state.requestPermissions).toBe(true);
  const accepting = push.acceptNotifications();
  await expect.poll(() => vi.mocked(NativeSettings.open).mock.calls.length).toBe(1);
  expect(push.state).toMatchObject({ requestPermissions: false, allowNotifications: false });
  permit('granted');
  await events.trigger(ResumeApplicationEvent);
  await accepting;
  expect([push.state.allowNotifications, consent()]).toEqual([true, true]);

  permit('denied');
  await events.trigger(ResumeApplicationEvent);
  expect([push.state.allowNotifications, consent()]).toEqual([false, false]);
});

it.each([
  ['OPEN_URL', 'https://film.example/1', 'https://film.example/1', undefined],
  ['OPEN_URL', ' java\nscript:alert(1)', undefined, undefined],
  ['OPEN_URL', '', undefined, undefined],
  ['DEEP_LINKING', '/agd', undefined, '/agd'],
  ['DEEP_LINKING', '', undefined, undefined],
  ['NEWS', '/agd', undefined, '/'],
  [undefined, '/agd', undefined, undefined],
])(
  'a tapped notification of the kind %s with %j opens what it should',
  async (actionType, actionPayload, url, link) => {
    const { container, events } = await startPhone('granted');
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    const handle = vi.spyOn(container.get(Links.DeepLinkingService), 'handleUrlWithLoading').mockResolvedValue(true);
    await events.trigger(PushNotificationActionPerformedEvent, {
      action: { notification: { id: '1', data: { actionType, actionPayload } } },
    });
    expect([open.mock.calls[0]?.[0], handle.mock.calls[0]?.[0]]).toEqual([url, link]);
  },
);

it('reads the inbox page by page, and asks for a page that has failed again', async () => {
  const { history, sandbox, requests } = await startPhone('granted');
  await history.checkNewNotification();
  expect(history.state.newNotificationCount).toBe(12);
  await history.loadNotifications();
  await history.loadMore();
  expect(history.canLoadMore).toBe(true);
  sandbox.fault({ kind: 'status', status: 500, path: '/api/customers/push-notifications*', times: 1 });
  await history.loadMore();
  expect(history.state).toMatchObject({ isMoreError: true, isError: false, pagination: { page: 2 } });
  await history.loadMore();
  expect(history.state).toMatchObject({ isMoreError: false, pagination: { page: 3, total: 45 } });
  expect([history.canLoadMore, history.state.notifications.length]).toEqual([false, 45]);
  expect(history.notificationsWithoutOrders.length).toBeLessThan(45);

  const ids = () => history.state.notifications.map(({ id }) => id);
  const before = ids();
  expect([await history.renewNotifications(), ids(), history.canLoadMore]).toEqual([true, before, false]);

  for (const entry of history.notificationsWithoutOrders) history.addToQueueMarkAsRead(entry);
  await history.markOrdersAsRead();
  expect(requests.filter((request) => request.startsWith('PUT') && request.endsWith('/viewed'))).toHaveLength(1);
  expect([history.state.newNotificationCount, history.state.markAsReadQueue.size]).toEqual([0, 0]);
});

it("hands the platform what the phone has received from others, under the customer's name", async () => {
  const { history, events, container, logged } = await startPhone('granted');
  await container.get(Customer.CustomerService).waitUntilReady();
  const own = { id: 'a', title: 'Własne' };
  const external = { id: 'b', title: 'Obce', isExternal: true, createdAt: '2026-03-16T10:00:00Z' };
  vi.mocked(TkzPushNotifications.getNotifications).mockResolvedValue({ notifications: [own] });
  await history.syncLocalNotificationWithOndrel();
  expect(logged.warn).toHaveBeenCalledWith(expect.anything(), 'No external notifications found to sync with Ondrel');
  expect(TkzPushNotifications.clearNotifications).not.toHaveBeenCalled();

  vi.mocked(TkzPushNotifications.getNotifications).mockResolvedValue({ notifications: [own, external] });
  void events.trigger(PushNotificationTokenEvent, { token: 'phone' });
  await expect.poll(() => vi.mocked(TkzPushNotifications.clearNotifications).mock.calls.length).toBe(1);
  await history.loadNotifications();
  expect(history.state.notifications[0].title).toBe('Obce');
});
