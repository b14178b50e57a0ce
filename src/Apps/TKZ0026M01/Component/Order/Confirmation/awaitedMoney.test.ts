import { expect, it } from 'vitest';
import type { Component } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Common } from '@/services/common/identifiers';
import { startSummary } from '@/services/order/testing/startSummary';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { baseComponents } from '../../UI/baseComponents';
import { firstComponents } from '../../UI/firstComponents';
import { laterComponents } from '../../UI/laterComponents';
import ConfirmationInfo from './ConfirmationInfo.vue';
import PaymentStatusState from './PaymentStatusState.vue';

async function showAfterBuying(component: Component, payment: number, isCancelled = false) {
  const { buy, confirmation, manager, container, sandbox } = await startSummary({ payment });
  await buy();
  if (isCancelled) {
    sandbox.clock.advance('4d');
    await confirmation.refresh();
  }
  const { find } = mountComponent(component, {
    container,
    install(app) {
      const shared = { ...baseComponents, ...firstComponents, ...laterComponents, i18n: () => null };
      for (const [name, each] of Object.entries(shared)) app.component(name, each);
      Object.assign(app.config.globalProperties, {
        $escapeHtml: (text: string) => text,
        $t: (key: string, values = {}) => [key, ...Object.values(values)].join(' '),
      });
    },
  });
  return { find, container, provider: manager.payments[0].provider };
}

it("doesn't show an order as paid whose transfer is still to come", async () => {
  const { find } = await showAfterBuying(ConfirmationInfo, PaymentId.WIRE_TRANSFER);
  expect(find('.status-mark').className).toContain('is-waiting');
});

it('thanks nobody whose payment was cancelled', async () => {
  const { find } = await showAfterBuying(ConfirmationInfo, PaymentId.WIRE_TRANSFER, true);
  expect(find('h2').textContent).toContain('Cancelled');
});

it('says which order waits for how much', async () => {
  const { find, container, provider } = await showAfterBuying(PaymentStatusState, PaymentId.FAST_TRANSFER);
  const amount = container.get(Common.PriceService).priceToString(provider.toPayAmount).replace(/\s?zł/, '');
  expect(find('.order').textContent).toMatch(/\d{11}/);
  expect(find('.order').textContent).toContain(amount);
});
