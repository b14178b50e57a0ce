import { nextTick } from 'vue';
import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { PROVIDED } from '@/framework/components/Factory';
import { startSummary } from '@/services/order/testing/startSummary';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../../../sandbox/seed/giftCards';
import { firstComponents } from '../../UI/firstComponents';
import { laterComponents } from '../../UI/laterComponents';
import PayPoProvider from '../../OrderPayment/Tiles/PayPoProvider.vue';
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

it('lets nobody wait for a first payment that may be made already', async () => {
  const { buy, container, manager } = await startSummary({
    payment: PaymentId.PAYPO,
    forSellers: PaymentId.BLIK_P24,
    isMixed: true,
  });
  await buy();
  const shown = [OrderPaymentAlert, PayPoProvider].map((component) =>
    mountComponent(component, {
      container,
      install: (app) => {
        app.provide(`${PROVIDED}provider`, () => manager.payments[1].provider);
        for (const [name, part] of Object.entries({ ...firstComponents, ...laterComponents }))
          app.component(name, part);
      },
    }),
  );
  const isToldToWait = () => shown.map(({ element }) => /PaymentAlert\.|PayPo\.Alert/.test(element.textContent));
  expect(isToldToWait()).toEqual([true, true]);
  manager.firstPayment!.provider.isInDoubt = true;
  await nextTick();
  expect(isToldToWait()).toEqual([false, false]);
});
