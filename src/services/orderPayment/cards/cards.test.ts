import { createHash } from 'node:crypto';
import { describe, expect, it, vi } from 'vitest';
import { CustomerLeftEvent } from '@/services/customer/events';
import { startSummary } from '@/services/order/testing/startSummary';
import { EOrderView } from '@/services/payment/checkoutEnums';
import { PaymentIntegration } from '@/services/payment/paymentCodes';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import type { World } from '../../../../sandbox/world';
import { OrderPayment } from '../identifiers';
import { md5 } from './md5';
import { isOperatorOrigin } from './p24Scripts';

const savedCards = ({ paymentCards, customers }: World) =>
  Object.values(paymentCards).filter(({ customer }) => customer && customers[customer].email === 'anna@example.test');

const VISA = { cardNumber: '4111 1111 1111 1111', period: '12/39', cvv: '737' };

async function start() {
  const checkout = await startSummary({ payment: PaymentId.CARD });
  await checkout.buy();
  const { provider } = checkout.manager.firstPayment!;
  const tpay = checkout.container.get(OrderPayment.TPayService);
  await tpay.loadCustomerCardsData(provider.uniqueHash!);
  const cards = checkout.container.get(OrderPayment.MarketplaceCardPaymentService);
  const saved = () => savedCards(checkout.sandbox.world);
  return { ...checkout, provider, tpay, cards, saved };
}

describe('a card through TPay', () => {
  it.each([true, false])('pays once for two presses, encrypted, and is kept only on request: %s', async (save) => {
    const { cards, provider, confirmation, charged, saved, sandbox, count } = await start();
    const sent: string[] = [];
    const { fetch } = sandbox;
    vi.spyOn(sandbox, 'fetch').mockImplementation(async (request) => {
      sent.push(await (request as Request).clone().text());
      return fetch(request);
    });
    await Promise.all([cards.payWithNewCard(VISA, save), cards.payWithNewCard(VISA, save)]);
    expect([provider.isPaid, charged(), count('card-payments')]).toEqual([true, provider.toPayAmount, 1]);
    expect(confirmation.state.viewType).toBe(EOrderView.CONFIRMATION);
    expect(saved()).toHaveLength(save ? 1 : 0);
    expect(JSON.stringify([sent, { ...localStorage }])).not.toMatch(/4111 ?1111|12\/39/);
  });

  it('pays nothing with the card before when a new one can’t be registered', async () => {
    const { cards, tpay, sandbox, count } = await start();
    cards.setCardToPay(await tpay.registerCard(VISA, true));
    sandbox.fault({ kind: 'status', path: '/api/payments/tpay/cards', method: 'POST' });
    await cards.payWithNewCard({ ...VISA, cardNumber: '5555 5555 5555 4444' }, false);
    expect([count('card-payments'), cards.state.errorCounter]).toEqual([0, 1]);
  });

  it.each([{ cardNumber: '4000 0000 0000 0002' }, { period: '01/20' }])('counts %j as a failure', async (values) => {
    const { cards, provider, charged } = await start();
    await cards.payWithNewCard({ ...VISA, ...values }, false);
    expect([provider.isPaid, charged(), cards.state.errorCounter]).toEqual([false, 0, 1]);
  });

  it('stays in the list when its removal fails, and goes with the customer', async () => {
    const { cards, tpay, provider, sandbox, events } = await start();
    const hash = (await tpay.registerCard(VISA, true))!;
    await tpay.loadCustomerCardsData(provider.uniqueHash!);
    sandbox.fault({ kind: 'status', method: 'DELETE' });
    cards.confirmRemoveCard(hash);
    expect([await cards.removeCard(PaymentIntegration.TPAY), tpay.state.userCards.length]).toEqual([false, 1]);

    await events.trigger(CustomerLeftEvent);
    expect([tpay.state.userCards, tpay.state.savedCard, cards.state.cardToRemove]).toEqual([[], null, null]);
  });
});

describe('Przelewy24', () => {
  it.each(['', 'żółć', 'a'.repeat(55), 'a'.repeat(56), 'b'.repeat(200)])('gets the MD5 of "%s"', (text) => {
    expect(md5(text)).toBe(createHash('md5').update(text).digest('hex'));
  });

  it.each([
    ['https://secure.operator.test', 'operator.test', true],
    ['https://operator.test', 'operator.test', true],
    ['http://localhost:5173', 'localhost', true],
    ['http://operator.test', 'operator.test', false],
    ['https://evil-operator.test', 'operator.test', false],
    ['https://operator.test.evil.test', 'operator.test', false],
    ['null', 'operator.test', false],
  ])('listens to %s for %s: %s', (origin, domain, isHeard) => {
    expect(isOperatorOrigin(origin, domain)).toBe(isHeard);
  });
});
