import { expect, it } from 'vitest';
import type { FunctionalComponent } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Common } from '@/services/common/identifiers';
import { startSummary } from '@/services/order/testing/startSummary';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../../../sandbox/seed/giftCards';
import { firstComponents } from '../../UI/firstComponents';
import { laterComponents } from '../../UI/laterComponents';
import ConfirmationOrdersDetails from './ConfirmationOrdersDetails.vue';

const UIDrawer: FunctionalComponent = (_, { slots }) => slots.default?.();

it('ends with what is due, after what a gift card has paid', async () => {
  const { buy, manager, container } = await startSummary({
    payment: PaymentId.FAST_TRANSFER,
    giftCard: GiftCardNumber.ANNA_100,
  });
  await buy();
  const [{ provider }] = manager.payments;
  const { find } = mountComponent(ConfirmationOrdersDetails, {
    container,
    props: { isOpen: true, provider },
    install(app) {
      for (const [name, component] of Object.entries({ ...firstComponents, ...laterComponents, UIDrawer }))
        app.component(name, component);
      app.config.globalProperties.$escapeHtml = (text) => text;
    },
  });
  const amountsIn = (selector: string) => find(selector).textContent!.match(/.\d[\d\s]*,\d\d/g);
  const due = container.get(Common.PriceService).priceToString(provider.toPayAmount).replace(/\s?zł/, '');
  expect(amountsIn('.due')).toEqual(['−100,00', expect.stringContaining(due)]);
});
