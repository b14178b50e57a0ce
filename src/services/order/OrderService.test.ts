import { expect, it } from 'vitest';
import { CartErrorMessageEvent } from '@/services/cart/contract/events';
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
