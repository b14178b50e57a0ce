/*
 * Runs the payment step against a started shop and checks what the held cart ends up with, not
 * only the service's own state. Each test opens its own step, then picks groups through `choose`,
 * which follows the screen's order: mark first, save second.
 */
import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { olderCheckoutLoader } from '@/services/olderCheckout/loader';
import { expect, test } from 'vitest';
import { startCheckout } from '@/Apps/TKZ0026M01/start/testing/startCheckout';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { BankNotSelectedEvent } from './contract/events';
import { Payment } from './identifiers';

/**
 * Without a customer the shop is started with none given, as the first two tests do.
 */
async function openStep(customer?: string) {
  const shop = await startCheckout({ products: [9050], customer });
  shop.container.expand(olderCheckoutLoader);
  const step = shop.container.get(OlderCheckout.CartPaymentService);
  const service = shop.container.get(Payment.PaymentService);
  await step.loadData();
  const choose = async (id: number) => {
    const group = service.state.paymentGroups.find((other) => other.id === id)!;
    // Must come before `setPaymentGroup`, which looks up the remembered bank under the marked
    // group. An id that isn't among the loaded groups would already fail here.
    service.preselectPaymentGroup(group);
    await service.setPaymentGroup(group);
    return group;
  };
  return { ...shop, step, service, choose };
}

test("a cart without a payment gets the default group, and isn't offered what the phone lacks", async () => {
  const { service, heldCart } = await openStep();

  expect(heldCart().payment?.id).toBe(PaymentId.BLIK);
  expect(service.availablePaymentGroups.map(({ display_name }) => display_name).join()).not.toMatch(
    /Apple|Google|Visa/,
  );
});

test('a group asks for its bank, and gets it again when the customer comes back to it', async () => {
  const { step, service, choose, events, heldCart } = await openStep();
  await choose(PaymentId.FAST_TRANSFER);
  // Starts waiting before `setPayment`, or an event published during that call could be missed.
  const asked = events.waitFor(BankNotSelectedEvent);
  await step.setPayment();
  await asked;

  await service.setPaymentBank(104);
  await choose(PaymentId.CARD);
  // Choosing the card group cleared the current bank but not the remembered one, so returning here
  // sends 104 again.
  await choose(PaymentId.FAST_TRANSFER);
  expect(heldCart().payment?.bank).toBe(104);
});

test('a customer is suggested the bank that they paid with last', async () => {
  const { service, choose, heldCart } = await openStep('anna@example.test');
  // Passes the group just chosen, because a suggestion is skipped for a group that isn't the
  // marked one.
  await service.checkSuggestedBank(await choose(PaymentId.FAST_TRANSFER));

  expect(service.currentBank?.name).toBe('Bank Karpacki');
  expect(heldCart().payment?.bank).toBe(102);
});
