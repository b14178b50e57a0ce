/*
 * Runs the payment step against the sandbox platform and compares two views of the choice, the one
 * in PaymentService and the one in the held cart. Both tests start from a loaded step with one
 * product. One covers taps that overlap, the other a save that the platform refuses.
 */
import { expect, test } from 'vitest';
import { startCheckout } from '@/Apps/TKZ0026M01/start/testing/startCheckout';
import { Korvo } from '@/framework/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Payment } from '@/services/payment/identifiers';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { OlderCheckout } from '../identifiers';
import { olderCheckoutLoader } from '../loader';

const AIR_CONDITIONER = 9050;

async function openStep() {
  const shop = await startCheckout({ products: [AIR_CONDITIONER] });
  const { container, heldCart } = shop;
  // The older services aren't in the started checkout's container, so they must be added before
  // the step is asked for.
  container.expand(olderCheckoutLoader);
  const step = container.get(OlderCheckout.CartPaymentService);
  const payments = container.get(Payment.PaymentService);
  // Needed before choose, which looks the group up in the loaded list and assumes that it is
  // there.
  await step.loadData();
  return {
    ...shop,
    step,
    choose: (id: number) => step.choosePayment(payments.state.paymentGroups.find((group) => group.id === id)!),
    /** On the screen, and at the platform. */
    chosen: () => [payments.currentPaymentGroupId, heldCart().payment?.id],
  };
}

test('of two quick taps the first counts, on the screen too', async () => {
  const { choose, chosen } = await openStep();
  // Both calls start in the same tick: the first sets isBusy before it awaits anything, so the
  // second returns false without a request.
  const taps = await Promise.all([choose(PaymentId.CARD), choose(PaymentId.PAYPO)]);
  expect(taps).toEqual([true, false]);
  expect(chosen()).toEqual([PaymentId.CARD, PaymentId.CARD]);
});

test('a refused payment leaves the one of before, with which the step can be left', async () => {
  const { choose, chosen, sandbox, step, container } = await openStep();
  // One failing answer is enough, as choosePayment doesn't try again.
  sandbox.fault({ kind: 'status', method: 'POST', path: '/api/carts/payment-groups*', times: 1 });
  expect(await choose(PaymentId.CARD)).toBe(false);
  // BLIK was selected after loading, so the rollback must bring it back on both sides.
  expect(chosen()).toEqual([PaymentId.BLIK, PaymentId.BLIK]);
  await step.setPayment();
  const { viewName } = container.get(Korvo.ViewStackController).get('cart').getCurrentViewParams();
  expect(viewName).toBe(ViewName.CART_ADDRESS_FORM);
});
