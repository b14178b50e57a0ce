import { expect, it } from 'vitest';
import type { Component } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import type { Container } from '@/framework/ioc';
import { Common } from '@/services/common/identifiers';
import { Order } from '@/services/order/identifiers';
import { startSummary } from '@/services/order/testing/startSummary';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../../../sandbox/seed/giftCards';
import { baseComponents } from '../../UI/baseComponents';
import { firstComponents } from '../../UI/firstComponents';
import { laterComponents } from '../../UI/laterComponents';
import PaymentTiles from '../../OrderPayment/Tiles/PaymentTiles.vue';
import PurchaseCard from '../PurchaseCard.vue';
import ConfirmationInfo from './ConfirmationInfo.vue';
import PaymentStatusState from './PaymentStatusState.vue';

async function showAfterBuying(component: Component, choices: Parameters<typeof startSummary>[0]) {
  const shop = await startSummary(choices);
  const { buy, manager, container, confirmation } = shop;
  await buy();
  const carts = container.get(Order.MarketplaceSummaryService).cartsDataFor(confirmation.orderHash);
  return { ...shop, ...show(component, container, { carts }), carts: carts!, provider: manager.payments[0].provider };
}

function show(component: Component, container: Container, props: Record<string, unknown>) {
  return mountComponent(component, {
    container,
    props,
    install(app) {
      const shared = { ...baseComponents, ...firstComponents, ...laterComponents, i18n: () => null };
      for (const [name, each] of Object.entries(shared)) app.component(name, each);
      Object.assign(app.config.globalProperties, {
        $escapeHtml: (text: string) => text,
        $t: (key: string, values = {}) => [key, ...Object.values(values)].join(' '),
      });
    },
  });
}

it("doesn't show an order as paid whose transfer is still to come", async () => {
  const { find } = await showAfterBuying(ConfirmationInfo, { payment: PaymentId.WIRE_TRANSFER });
  expect(find('.status-mark').className).toContain('is-waiting');
});

it('thanks nobody whose payment was cancelled', async () => {
  const { find, sandbox, confirmation } = await showAfterBuying(ConfirmationInfo, { payment: PaymentId.WIRE_TRANSFER });
  sandbox.clock.advance('4d');
  await confirmation.refresh();
  await expect.poll(() => find('h2').textContent).toContain('Cancelled');
});

it.each([
  ['on delivery', { payment: PaymentId.CASH_ON_DELIVERY }, 1],
  ['after a voucher', { payment: PaymentId.WIRE_TRANSFER, hasVoucher: true }, 2],
])('says which order waits for how much, without what is paid %s', async (_, own, count) => {
  const choices = { ...own, forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
  const { find, container, provider } = await showAfterBuying(PaymentStatusState, choices);
  const amount = container.get(Common.PriceService).priceToString(provider.toPayAmount).replace(/\s?zł/, '');
  expect(find('.order').textContent.match(/\d{11}/g)).toHaveLength(count);
  expect(find('.order').textContent).toContain(amount);
});

it('says of a part that gift cards have paid only that nothing is to be paid', async () => {
  const payments = { payment: PaymentId.CASH_ON_DELIVERY, forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
  const { element } = await showAfterBuying(PaymentTiles, { ...payments, giftCard: GiftCardNumber.LOOSE_5000 });
  const tiles = [...element.querySelectorAll('.payment-tile')].map(({ textContent }) => textContent.trim());
  expect(tiles[1]).toBe('Marketplace.Confirmation.Payment.Nothing');
});

it('names the store, and no day once a transfer is awaited that the day was not chosen for', async () => {
  const choices = { payment: PaymentId.FAST_TRANSFER, transport: { code: 'Odbior' } };
  const { api, carts, confirmation, element, find } = await showAfterBuying(PurchaseCard, choices);
  expect(element.textContent).toContain(carts.legacy_cart!._embedded!.deliveryPos!.postcode);
  expect(find('.arrival-day')).not.toBeNull();

  const { unique_hash: hash } = confirmation.singleOrderData!;
  await api(`POST /api/orders/${hash}/payment-change`, { paymentId: PaymentId.WIRE_TRANSFER });
  await confirmation.loadFinishedOrders();
  await expect.poll(() => find('.arrival-day')).toBeNull();
});

it('says that the bank decides on an application, and an adviser on the rest of a lease', async () => {
  const { confirmation, container, element, manager } = await showAfterBuying(PaymentStatusState, {
    payment: PaymentId.INSTALMENTS,
  });
  expect(element.textContent).toContain('Marketplace.Confirmation.Status.Application');
  // It may have been made.
  manager.payments[0].provider.isInDoubt = true;
  const { element: doubted } = show(PaymentTiles, container, {});
  expect(doubted.textContent).toContain('Marketplace.Confirmation.Status.Application');
  expect(doubted.textContent).not.toContain('Marketplace.Confirmation.Payment.Doubt');
  const known = manager.payments[0].provider.configuration;
  const front_parameters = { payment_type: 'leasing', offline_payment: '1' };
  manager.preparePayments([{ ...known, payment_id: PaymentId.LEASING_OFFLINE, front_parameters }]);
  expect(confirmation.getConfirmationPageType()).toBe('confirmation');
  const tiles = show(PaymentTiles, container, { isPayable: false });
  expect(tiles.element.textContent).toContain('Marketplace.Confirmation.Payment.Adviser');
});

it('offers another payment too, once nobody asks any more whether the first was made', async () => {
  const { element, provider } = await showAfterBuying(PaymentTiles, { payment: PaymentId.FAST_TRANSFER });
  Object.assign(provider, { isInDoubt: true, isBeingChecked: true });
  await expect.poll(() => element.textContent).toContain('Payment.Doubt.Checking');
  expect(element.textContent).not.toContain('Status.PaymentChange');
  provider.isBeingChecked = false;
  await expect.poll(() => element.textContent).toContain('Status.PaymentChange');
});
