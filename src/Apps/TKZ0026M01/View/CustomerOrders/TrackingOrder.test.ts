import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { LoginSuccessfulEvent, UserLoggedOutEvent } from '@/services/customer/events';
import { Login } from '@/services/login/identifiers';
import { createSandbox } from '../../../../../sandbox';
import { pastOrder } from '../../../../../sandbox/model/orders/past';
import { visit } from '../../../../../sandbox/visit';
import { installGlobalComponents } from '../../Component/UI/installGlobalComponents';
import { startShop } from '../../start/testing/startShop';
import TrackingOrder from './TrackingOrder.vue';

it('shows the order of a link again after a login, and the way to its details, until that customer has left', async () => {
  const sandbox = createSandbox({ now: 'live' });
  await (
    await visit(sandbox, 'stala@example.test')
  )('GET /api/customers/summaries');
  const { container, requests } = await startShop({ chunks: ['CustomerOrders', 'Login'], sandbox });
  const { number, unique_hash: hash } = pastOrder(sandbox.world, 5007, 'in-progress');
  const { element } = mountComponent(TrackingOrder, { props: { hash }, container, install: installGlobalComponents });
  await vi.waitFor(() => expect(element.textContent).toContain(number), 5_000);
  expect(element.textContent).not.toContain('Order.Tracking.Details');

  const asked = requests.length;
  const { state } = container.get(Login.LoginService);
  Object.assign(state.form, { email: 'anna@example.test', password: 'Haslo123' });
  const place = { isCheckout: false, onSuccess: vi.fn(), onError: vi.fn() };
  await container.get(Login.LoginFormService).loginWithEmail(place);
  expect(place.onSuccess).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(requests.slice(asked).join()).toContain('orders/trackings/emails'), 5_000);
  await vi.waitFor(() => expect(element.textContent).toContain(number), 5_000);
  expect(element.textContent).toContain('Order.Tracking.Details');

  // Whoever logs in next is somebody else.
  const events = container.get(Korvo.Events);
  await events.trigger(UserLoggedOutEvent);
  const left = requests.length;
  await events.trigger(LoginSuccessfulEvent);
  expect(requests.slice(left).join()).not.toContain('orders/trackings');
  await vi.waitFor(() => expect(element.textContent).not.toContain(number));
});

it('expects nothing more of an order that is being cancelled', async () => {
  const sandbox = createSandbox({ now: 'live' });
  const api = await visit(sandbox, 'stala@example.test');
  await api('GET /api/customers/summaries');
  const { container } = await startShop({ chunks: ['CustomerOrders'], sandbox });
  const { unique_hash: hash } = pastOrder(sandbox.world, 5007, 'in-progress');
  await api(`PUT /api/orders/${hash}/cancel`);
  const { element } = mountComponent(TrackingOrder, { props: { hash }, container, install: installGlobalComponents });
  await vi.waitFor(() => expect(element.textContent).toContain('Order.Cancel.InProgress'), 5_000);
  expect(element.textContent).not.toMatch(/EstimatedDate|Zrealizowane/);
});
