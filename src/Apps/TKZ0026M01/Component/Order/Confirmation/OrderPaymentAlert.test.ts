import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startSummary } from '@/services/order/testing/startSummary';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../../../sandbox/seed/giftCards';
import { laterComponents } from '../../UI/laterComponents';
import OrderPaymentAlert from './OrderPaymentAlert.vue';

it.each([
  [undefined, 'Marketplace.Confirmation.PaymentAlert.CashOnDelivery'],
  [GiftCardNumber.LOOSE_5000, ''],
])('announces a second payment only where something is left to pay (gift card: %s)', async (giftCard, text) => {
  const payments = { payment: PaymentId.CASH_ON_DELIVERY, forSellers: PaymentId.BLIK_P24, isMixed: true };
  const { buy, container, manager } = await startSummary({ ...payments, giftCard });
  await buy();
  expect(manager.isFirstPaymentPending).toBe(true);
  const { element } = mountComponent(OrderPaymentAlert, {
    container,
    install: (app) => void app.component('UIAlert', laterComponents.UIAlert),
  });
  expect(element.textContent.trim()).toBe(text);
});
