import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { PROVIDED } from '@/framework/components/Factory';
import { startSummary } from '@/services/order/testing/startSummary';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { loadToolkit } from '../../../start/toolkit';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import GooglePayProvider from './GooglePayProvider.vue';

it('takes no tap, and so tells of no failure, while the wallet is paying for a tile that was left', async () => {
  const { buy, manager, container } = await startSummary({ payment: PaymentId.GOOGLE_PAY, isMixed: true });
  await buy();
  const googlePay = container.get(OrderPayment.GooglePayService);
  vi.spyOn(googlePay, 'isPending', 'get').mockReturnValue(true);
  const pay = vi.spyOn(googlePay, 'payOrder');
  const installToolkit = await loadToolkit();
  const { find } = mountComponent(GooglePayProvider, {
    container,
    install(app) {
      installToolkit(app);
      installGlobalComponents(app);
      app.provide(`${PROVIDED}provider`, () => manager.firstPayment!.provider);
    },
  });
  find('button').click();
  expect(pay).not.toHaveBeenCalled();
});
