import { createHash } from 'node:crypto';
import { describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { startSummary } from '@/services/order/testing/startSummary';
import { EOrderView, EPaymentStatus } from '@/services/payment/contract/checkoutEnums';
import { PaymentIntegration } from '@/services/payment/contract/paymentCodes';
import { UI } from '@/services/ui/identifiers';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import type { World } from '../../../../sandbox/world';
import { P24CardPaymentFailedEvent } from '../events';
import { OrderPayment } from '../identifiers';
import { md5 } from './md5';
import { isOperatorOrigin, P24_HANDLER_READY } from './p24Scripts';

const savedCards = ({ paymentCards, customers }: World) =>
  Object.values(paymentCards).filter(({ customer }) => customer && customers[customer].email === 'anna@example.test');

const ANNA = 5001;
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

  it.each([
    ['4111 1111 1111 1111', true],
    ['5555 5555 5555 4444', false],
  ])('%s whose answer was lost is paid or in doubt, and hasn’t failed', async (cardNumber, isPaid) => {
    const { cards, provider, charged, count, sandbox, confirmation } = await start();
    sandbox.fault({ kind: 'lose-answer', path: '/api/payments/tpay/card-payments/*', times: 1 });
    await cards.payWithNewCard({ ...VISA, cardNumber }, false);
    expect([cards.state.errorCounter, count('card-payments')]).toEqual([0, 1]);
    expect([provider.isPaid, charged()]).toEqual([isPaid, isPaid ? provider.toPayAmount : 0]);
    expect(confirmation.state.viewType).toBe(isPaid ? EOrderView.CONFIRMATION : EOrderView.PAYMENT);
    expect([provider.isInDoubt, provider.isBeingChecked]).toEqual([true, !isPaid]);
  });

  it('shows as paid when it is refused since it is paid already', async () => {
    const { cards, provider, sandbox, confirmation } = await start();
    await cards.payWithNewCard(VISA, false);
    provider.status = EPaymentStatus.PENDING;
    provider.setPayment({ ...provider.configuration, payment_status_code: 'waiting_for_payment', to_pay: 1 });
    expect(provider.isPaid).toBe(false);
    await cards.payWithNewCard(VISA, false);
    expect([provider.isPaid, cards.state.errorCounter, confirmation.state.viewType]).toEqual([true, 0, 'confirmation']);
    expect(Object.values(sandbox.world.transactions).filter(({ status }) => status === 'paid')).toHaveLength(1);
  });

  it.each([
    { status: 400, failures: 1 },
    { status: 503, failures: 0 },
  ])('pays nothing with the card before when a new one can’t be registered: %j', async ({ status, failures }) => {
    const { cards, tpay, sandbox, count } = await start();
    cards.setCardToPay(await tpay.registerCard(VISA, true));
    sandbox.fault({ kind: 'status', status, path: '/api/payments/tpay/cards', method: 'POST' });
    await cards.payWithNewCard({ ...VISA, cardNumber: '5555 5555 5555 4444' }, false);
    expect([count('card-payments'), cards.state.errorCounter]).toEqual([0, failures]);
  });

  it.each([{ cardNumber: '4000 0000 0000 0002' }, { period: '01/20' }])('counts %j as a failure', async (values) => {
    const { cards, provider, charged } = await start();
    await cards.payWithNewCard({ ...VISA, ...values }, false);
    expect([provider.isPaid, charged(), cards.state.errorCounter]).toEqual([false, 0, 1]);
  });

  it.each(['/api/payments/tpay/cards', '/api/payments/tpay/card-payments/*'])(
    'isn’t blamed when there is no network for %s',
    async (path) => {
      const { cards, charged, provider, sandbox } = await start();
      vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
      sandbox.fault({ kind: 'drop', method: 'POST', path, times: 1 });
      await cards.payWithNewCard(VISA, false);
      expect([cards.state.errorCounter, charged()]).toEqual([0, 0]);
      await cards.payWithNewCard(VISA, false);
      expect(charged()).toBe(provider.toPayAmount);
    },
  );

  it('stays in the list while it isn’t removed, and nothing of it with the customer', async () => {
    const { cards, tpay, provider, sandbox, events } = await start();
    const hash = (await tpay.registerCard(VISA, true))!;
    await tpay.loadCustomerCardsData(provider.uniqueHash!);
    sandbox.fault({ kind: 'status', method: 'DELETE', times: 1 });
    cards.confirmRemoveCard(hash);
    expect([await cards.removeCard(PaymentIntegration.TPAY), tpay.state.userCards.length]).toEqual([false, 1]);
    sandbox.fault({ kind: 'lose-answer', method: 'DELETE', times: 1 });
    expect([await cards.removeCard(PaymentIntegration.TPAY), tpay.state.userCards.length]).toEqual([true, 0]);

    await events.trigger(CustomerLeftEvent);
    expect([tpay.state.userCards, tpay.state.savedCard, cards.state.cardToRemove]).toEqual([[], null, null]);
  });
});

describe('Przelewy24', () => {
  async function startP24() {
    const checkout = await startSummary({ payment: PaymentId.CARD_P24, isMixed: true });
    await checkout.buy();
    const { provider } = checkout.manager.firstPayment!;
    const p24 = checkout.container.get(OrderPayment.P24CardPaymentService);
    vi.stubGlobal('Przelewy24CardTokenization', class {});
    p24.createSessionId({ number: provider.order!.order_number, hash: provider.uniqueHash! });
    await p24.initialize(provider.id, checkout.confirmation.orderHash!);
    const { paymentCards } = checkout.sandbox.world;
    const card = Object.values(paymentCards).find(({ operator }) => operator === 'przelewy24')!;
    card.customer = ANNA;
    const cards = checkout.container.get(OrderPayment.MarketplaceCardPaymentService);
    cards.setCardToPay(card.hash);
    return { ...checkout, provider, p24, cards };
  }

  it.each([false, true])('blames no card whose verification is kept away, and finds it paid: %s', async (isPaid) => {
    const { cards, provider, api, confirmation, container } = await startP24();
    const told = vi.spyOn(container.get(UI.SnackbarService), 'error');
    vi.spyOn(document.head, 'append').mockImplementation(async (script) => {
      if (isPaid) await api(`POST /_sandbox/orders/${confirmation.orderHash}/pay`);
      (script as Element).dispatchEvent(new Event('error'));
    });
    await cards.pay(PaymentIntegration.P24);
    expect([provider.isPaid, cards.state.errorCounter]).toEqual([isPaid, 0]);
    expect([cards.state.isUnreachable, told.mock.calls.length]).toEqual(isPaid ? [false, 0] : [true, 1]);
  });

  it('charges no card by a verification that comes after it was given up', async () => {
    const { cards } = await startP24();
    const append = vi.spyOn(document.head, 'append').mockReturnValue();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const paying = cards.pay(PaymentIntegration.P24);
    await vi.waitUntil(() => append.mock.calls.length > 0);
    vi.advanceTimersByTime(15_000);
    vi.useRealTimers();
    await paying;
    const main = vi.fn();
    vi.stubGlobal('Przelewy24CardWhileLabelHandler', { config: vi.fn(), main });
    document.dispatchEvent(new Event(P24_HANDLER_READY));
    expect([cards.state.isUnreachable, main.mock.calls.length]).toEqual([true, 0]);
  });

  it('counts as refused no more once a new card is on its way to the bank', async () => {
    const { cards, p24, provider, container } = await startP24();
    container.get(Korvo.Events).publish(P24CardPaymentFailedEvent, { isNotSent: false, isUnreachable: false });
    await vi.waitFor(() => expect(provider.isRefused).toBe(true));
    const verification = vi.spyOn(document.head, 'append').mockReturnValue();
    void p24.generateAndVerifyPayment(cards.state.cardToPay!).catch(() => undefined);
    await vi.waitFor(() => expect(verification).toHaveBeenCalled());
    expect(provider.isRefused).toBe(false);
  });

  it('leaves a payment in doubt whose answer was lost', async () => {
    const { cards, p24, provider, sandbox } = await startP24();
    sandbox.fault({ kind: 'status', status: 504, path: '/api/payments/transaction/*', times: 1 });
    await cards.pay(PaymentIntegration.P24);
    expect([provider.isInDoubt, cards.state.errorCounter, p24.state.isLoading]).toEqual([true, 0, false]);
  });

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
