import { expect, it, vi } from 'vitest';
import { CartErrorMessageEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { UI } from '@/services/ui/identifiers';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { Order } from './identifiers';
import { ERROR_REDIRECT } from './OrderRepository';
import { startSummary } from './testing/startSummary';

it('tells of a refused order in the one place that is seen everywhere', async () => {
  const { container, events, sandbox } = await startSummary({ payment: PaymentId.WIRE_TRANSFER });
  const told: string[] = [];
  events.on(CartErrorMessageEvent, ({ message }) => void told.push(message));
  sandbox.fault({ kind: 'status', status: 409, method: 'PUT', path: '/api/carts/orders', times: 1 });
  await expect(container.get(Order.OrderService).makeOrder()).rejects.toMatchObject({ code: ERROR_REDIRECT });
  expect(told).toEqual([expect.stringContaining('Nie udało się złożyć zamówienia')]);
  expect(container.get(UI.SnackbarService).state.snackbars).toEqual([]);
});

it('tells of an order whose request the phone has repeated by itself', async () => {
  const { container, events, api } = await startSummary({ payment: PaymentId.WIRE_TRANSFER });
  const told: string[] = [];
  events.on(CartErrorMessageEvent, ({ message }) => void told.push(message));
  vi.spyOn(container.get(Cart.CartService), 'confirmUserSummary').mockImplementation(async () => {
    await api('PUT /api/carts/orders');
    return undefined;
  });
  await expect(container.get(Order.OrderService).makeOrder()).rejects.toMatchObject({ code: ERROR_REDIRECT });
  expect(told).toEqual([expect.stringContaining('najprawdopodobniej zostało już złożone')]);
});
