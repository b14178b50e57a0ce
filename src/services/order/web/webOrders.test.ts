/*
 * Runs the order service and the order payment service against a sandbox that stands in for the
 * platform. open() starts a shop at the checkout summary, puts mocks in place of the router and
 * the TPay strategy, and binds both services. The tests then compare the services' state, the
 * orders in the sandbox and the calls to the mocks. Refusals are faults set on the sandbox, and
 * have to be set before the call that is to meet them.
 */
import { expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { WebRouter } from '@/services/cart/web/WebRouter';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { OrderStorageKey } from '../contract/storageKeys';
import { startSummary } from '../testing/startSummary';
import { OrderStrategies, strategyFor } from './orderStrategies';
import { SharedOrderPaymentService } from './SharedOrderPaymentService';
import { SharedOrderService } from './SharedOrderService';

async function open(payment: number = PaymentId.CARD) {
  const shop = await startSummary({ payment });
  const { container, sandbox } = shop;
  const router = {
    currentRoute: { name: 'Checkout:Summary', params: {}, query: {} },
    redirect: vi.fn(),
    push: vi.fn(),
  };
  const postOrder = vi.fn(() => Promise.resolve());
  container.bindInstance(WebRouter, router);
  // Only the TPay strategy is bound, and the first test relies on the default payment leading to
  // it.
  container.bindInstance(OrderStrategies.TPay, { getName: () => 'TPay', postOrder });
  container.bind(SharedOrderService);
  container.bind(SharedOrderPaymentService);
  const service = container.get(SharedOrderService);
  // A function, since orders are placed only later: each call reads the sandbox anew.
  return { ...shop, router, postOrder, service, placed: () => Object.values(sandbox.world.orders) };
}

it('places one order of two presses, keeps it, and goes on to its payment', async () => {
  const { service, postOrder, placed, api } = await open();
  // The second call begins before the first is awaited, as with a quick double press.
  await Promise.all([service.makeOrder(), service.makeOrder()]);
  const [{ number }] = placed();
  expect([placed().length, postOrder.mock.calls.length]).toEqual([1, 1]);
  expect((await api('GET /api/carts/items')).data.elements).toEqual([]);

  await service.loadFinishedOrder();
  expect(service.state).toMatchObject({ isLoading: false, isError: false, orderNumbers: [number], order: { number } });
});

it("doesn't call an order refused whose payment can't be gone on to, nor places it again", async () => {
  const { service, postOrder, placed } = await open();
  // The order is already placed when the strategy fails, so the failure stays out of isError and
  // the second press leaves the count at 1.
  postOrder.mockRejectedValue(new Error('The operator is away'));
  await service.makeOrder();
  expect(service.state.isError).toBe(false);
  await service.makeOrder();
  expect(placed().length).toBe(1);
});

it('leads back to the cart that has changed, and hands other refusals to the caller', async () => {
  const { service, router, sandbox, placed } = await open();
  sandbox.fault({ kind: 'status', status: 409, method: 'PUT', path: '/api/carts/orders', times: 1 });
  await service.makeOrder();
  expect(router.redirect).toHaveBeenCalledWith({ name: 'Checkout:Cart' });

  // The 409 was set for one request and is used up by now, so this call needs a fault of its own.
  sandbox.fault({ kind: 'status', status: 500, method: 'PUT', path: '/api/carts/orders', times: 1 });
  await expect(service.makeOrder()).rejects.toThrow('Cannot make order');
  expect([service.state.isError, placed().length]).toEqual([true, 0]);
});

it.each([
  ['tpay', OrderStrategies.TPay],
  ['PayPo_3.09', OrderStrategies.PayPo],
  ['pekao_instalment', OrderStrategies.Instalments],
  ['pobranie', OrderStrategies.Simple],
  ['TPAY', undefined],
])('pays "%s" by its strategy', (code, strategy) => {
  expect(strategyFor(code)).toBe(strategy);
});

it('begins payments of a placed order, and keeps one for when the customer comes back', async () => {
  const { container, service, sandbox, placed } = await open(PaymentId.FAST_TRANSFER);
  await service.makeOrder();
  const [{ unique_hash: hash, id }] = placed();
  const payments = container.get(SharedOrderPaymentService);
  const stored = (key: OrderStorageKey) => container.get(Korvo.UserStorage).get(key);

  await payments.generatePaymentForOrderHash(hash);
  payments.setPaymentStatus('pending');
  expect(stored(OrderStorageKey.PAYMENT)).toMatchObject({ data: { status: 'pending' } });

  await payments.generatePaymentForReturnOrderHash(hash, 'Przelew');
  // Moves the link from the storage into the state, which is why the key holds null afterwards.
  payments.retrieveReturnPaymentLink();
  expect(payments.state).toMatchObject({ returnPaymentLink: expect.any(String), returnPaymentName: 'Przelew' });
  expect(stored(OrderStorageKey.RETURN_PAYMENT_LINK)).toBeNull();

  await payments.getPaymentLink(id);
  expect(payments.state.paymentLink).toMatch(/^http/);

  // Without a number of times the fault lasts for both calls below. The first turns it into state,
  // while the third argument of the other has it thrown to the caller.
  sandbox.fault({ kind: 'status', status: 500, path: '/api/payments/*' });
  await payments.generatePaymentForPaymentHash(hash);
  expect(payments.state).toMatchObject({ payment: null, isError: true, isLoading: false });
  await expect(payments.generatePaymentForOrderHash(hash, {}, true)).rejects.toThrow(Error);
});
