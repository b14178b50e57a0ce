import { expect, it } from 'vitest';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { Order } from '../identifiers';
import { startSummary } from '../testing/startSummary';

it('offers another payment also when the first question about it has failed', async () => {
  const { buy, container, confirmation, sandbox } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
  await buy();
  const changes = container.get(Order.PaymentChangeAvailabilityService);
  const hash = confirmation.state.orders[0].unique_hash;
  sandbox.fault({ kind: 'status', method: 'GET', path: '/api/*', times: 1 });
  await changes.checkPaymentChangeByStrategyOnly(hash);
  expect(changes.state).toMatchObject({ isPaymentChangeAvailableByStrategyOnly: true, isError: false });
});
