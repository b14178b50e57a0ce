import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { PROVIDED } from '@/framework/components/Factory';
import { startSummary } from '@/services/order/testing/startSummary';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { EPaymentStatus } from '@/services/payment/contract/checkoutEnums';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { loadToolkit } from '../../../start/toolkit';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import ApplePayProvider from './ApplePayProvider.vue';

it('takes no tap while the wallet is paying for a tile that was left, and offers another payment after a refusal', async () => {
  const { buy, manager, container } = await startSummary({ payment: PaymentId.APPLE_PAY });
  await buy();
  const { provider } = manager.firstPayment!;
  const { state: wallet } = container.get(OrderPayment.ApplePayService);
  Object.assign(wallet, { isPending: true });
  const installToolkit = await loadToolkit();
  const { element, find } = mountComponent(ApplePayProvider, {
    container,
    install(app) {
      installToolkit(app);
      installGlobalComponents(app);
      app.provide(`${PROVIDED}provider`, () => provider);
    },
  });
  find('button').click();
  await nextTick();
  expect(provider.isPaid).toBe(false);

  const isChangeOffered = () => element.textContent.includes('Marketplace.Confirmation.Status.PaymentChange');
  Object.assign(wallet, { isPending: false });
  await nextTick();
  expect(isChangeOffered()).toBe(false);
  provider.setStatus(EPaymentStatus.FAILURE);
  await expect.poll(isChangeOffered).toBe(true);
});
