/*
 * Runs the payment step of the checkout against the sandbox platform, from the choice of a payment
 * through banks, sellers' payments and gift cards to the answers to conflicts. Each case opens its
 * own shop with openStep, acts through the services or the tiles, and compares their state with
 * heldCart, the cart as the sandbox holds it. Faults are set just before the request they are
 * meant for, because many of them count down and would otherwise hit an earlier one.
 */
import { describe, expect, test, vi } from 'vitest';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { startCheckout } from '@/Apps/TKZ0026M01/start/testing/startCheckout';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { GIFT_CARD_PIN, GiftCardNumber } from '../../../sandbox/seed/giftCards';
import { AdditionalPaymentDrawerOpenEvent, OpenDeliveryCalendarEvent } from '@/services/cart/contract/events';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Delivery } from '@/services/delivery/identifiers';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import { ApplePayAvailabilityEvent } from '@/services/orderPayment/events';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { UI } from '@/services/ui/identifiers';
import { Payment } from './identifiers';

/**
 * The products decide which payments a cart gets: the grill is a seller's item, the other two
 * aren't, and the kettle is cheap enough for one gift card to cover.
 */
const AIR_CONDITIONER = 9050;
const SELLERS_GRILL = 9008;
const KETTLE = 9016;
const ANNA = 'anna@example.test';

/**
 * The options are spread last, so products given by a case replace the air conditioner rather than
 * join it. Only loadStep has run when this returns; a case that needs choice.start calls it
 * itself.
 */
async function openStep(options: Partial<Parameters<typeof startCheckout>[0]> = {}) {
  const shop = await startCheckout({ products: [AIR_CONDITIONER], ...options });
  const choice = shop.container.get(Payment.PaymentChoiceService);
  expect(await choice.loadStep()).toBe(true);
  return {
    ...shop,
    choice,
    payments: shop.container.get(Payment.MarketplacePaymentService),
    cards: shop.container.get(Payment.CartGiftCardService),
    snackbars: shop.container.get(UI.SnackbarService).state,
    // Looks the tile up at the time of the tap, since the tiles change with the cart and the
    // phone. The id must have a tile: a payment without one has to be set through
    // payments.setPayment.
    tap: (id: number) => choice.select(choice.tiles.find((tile) => tile.id === id)!),
  };
}

describe('the payments', () => {
  test('that the phone or the application lacks have no tile, and the key ones are explained', async () => {
    const { choice, payments, events } = await openStep();
    // Both are functions because the lists are read again after the event.
    const names = () => choice.tiles.map(({ name }) => name);
    const explained = () => payments.keyPaymentsToShow.map(({ name }) => name);

    expect(names()).toEqual(expect.arrayContaining(['BLIK', 'Raty', 'Leasing']));
    expect(names().join()).not.toMatch(/Apple|Google|Visa Mobile|podarunkowa|nauczyciela/);
    expect(explained()).toEqual(['Apple Pay', 'Płatność w sklepie']);
    await events.trigger(ApplePayAvailabilityEvent, { isAvailable: true });
    // Once the phone reports Apple Pay, there is nothing left to explain about it.
    expect(explained()).toEqual(['Płatność w sklepie']);
  });

  test('count as not chosen where the phone lacks the one that was chosen on another', async () => {
    const { container, payments } = await openStep();
    const validator = container.get(Order.MarketplaceStepperValidator);
    // Set without a tap, because Apple Pay has no tile here; this is how a choice made on another
    // phone looks to this one.
    await payments.setPayment(payments.findPaymentById(PaymentId.APPLE_PAY));
    // The array is evaluated from left to right, so the error is read after the verdict it belongs
    // to.
    expect([validator.validatePaymentStep, validator.state.error]).toEqual([false, 'payment_not_selected']);
    // The payment isn't chosen again: the verdict has to follow the availability alone.
    Object.assign(container.get(OrderPayment.ApplePayService).state, { isAvailable: true });
    expect(validator.validatePaymentStep).toBe(true);
  });

  test("of a cart with sellers' items only are those that the sellers take", async () => {
    const { choice, payments, tap, carts } = await openStep({ products: [SELLERS_GRILL] });

    // Compares the whole list, so an extra tile or another order fails too.
    expect(choice.tiles.map(({ id }) => id)).toEqual([PaymentId.BLIK_P24, PaymentId.FAST_TRANSFER, PaymentId.CARD_P24]);
    expect(payments.keyPaymentsToShow.map(({ name }) => name)).not.toContain('BLIK');
    await tap(PaymentId.BLIK_P24);
    expect(carts.state.payment?.name).toBe('BLIK');
  });

  test('keep the earlier choice and say so when the platform refuses a new one', async () => {
    const { choice, tap, sandbox, snackbars } = await openStep();
    await tap(PaymentId.BLIK);
    // Limited to one PUT, so that reading the payments still works after the refusal.
    sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/mp/carts/payments', times: 1 });

    expect(await tap(PaymentId.CARD)).toBe(false);
    expect(choice.selectedPaymentId).toBe(PaymentId.BLIK);
    expect(snackbars.snackbars).toMatchObject([{ theme: 'error' }]);
  });

  test('are chosen at once while the step applies the earlier one anew, about which nothing is asked then', async () => {
    const { choice, payments, tap, heldCart } = await openStep();
    // The cart needs a payment before start has one to apply anew. Fast transfer is taken because
    // choosing it normally opens the list of banks, which must stay shut here.
    await payments.setPayment(payments.findPaymentById(PaymentId.FAST_TRANSFER));
    await choice.loadStep();

    // Not awaited, so that the tap below falls into the running start.
    const start = choice.start();
    expect(choice.isBusy).toBe(false);
    const choosing = tap(PaymentId.BLIK);
    // Read before anything is awaited: the new choice has to show at once, not when the platform
    // answers.
    expect([choice.selectedPaymentId, choice.isBusy]).toEqual([PaymentId.BLIK, true]);
    await start;
    expect(await choosing).toBe(true);
    expect(heldCart().payment?.id).toBe(PaymentId.BLIK);
    expect(payments.state.banksModalVisible).toBe(false);
  });

  test('are saved one after the other, and the last tap counts', async () => {
    const { choice, payments, tap, heldCart, snackbars, sandbox } = await openStep();
    // The spy still calls the real method; it only counts the writes.
    const setPayment = vi.spyOn(payments, 'setPayment');
    const firstWrite = { method: 'PUT', path: '/api/mp/carts/payments', times: 1 };
    // Both faults meet the first write, which is held up for a second and then refused. The write
    // of the last tap goes through, as the cart shows at the end.
    sandbox.fault({ kind: 'slow', seconds: 1, ...firstWrite });
    sandbox.fault({ kind: 'status', ...firstWrite });
    const first = tap(PaymentId.FAST_TRANSFER);
    // Waits until the first write is under way; otherwise the next taps could replace it before it
    // was sent.
    await expect.poll(() => setPayment.mock.calls.length).toBe(1);
    // Replaced by the next tap while it waits its turn, so three taps make two writes.
    void tap(PaymentId.CARD);
    void tap(PaymentId.BLIK);
    expect([choice.selectedPaymentId, choice.isBusy]).toEqual([PaymentId.BLIK, true]);
    // The first tap's promise is true although its own write was refused: it settles with the last
    // choice, and by then nothing is busy any more.
    expect(await first).toBe(true);
    expect([choice.selectedPaymentId, choice.isBusy]).toEqual([PaymentId.BLIK, false]);
    expect(heldCart().payment?.id).toBe(PaymentId.BLIK);
    expect(setPayment).toHaveBeenCalledTimes(2);
    // Nothing is asked or told about the first.
    expect([payments.state.banksModalVisible, snackbars.snackbars]).toEqual([false, []]);
  });

  test('are applied anew by one start at a time, and by none while another is being chosen', async () => {
    const { choice, payments, tap, heldCart } = await openStep();
    await tap(PaymentId.FAST_TRANSFER);
    const setPayment = vi.spyOn(payments, 'setPayment');
    await Promise.all([choice.start(), choice.start()]);
    // Two starts at once share one write.
    expect(setPayment).toHaveBeenCalledTimes(1);

    expect(await Promise.all([tap(PaymentId.BLIK), choice.start()])).toEqual([true, undefined]);
    // The spy goes on counting from the starts above, so the tap adds one write and the start
    // beside it none.
    expect(setPayment).toHaveBeenCalledTimes(2);
    expect(heldCart().payment?.id).toBe(PaymentId.BLIK);
  });

  test('are chosen, with their bank, also when only the answer was lost', async () => {
    const { choice, payments, tap, sandbox, snackbars } = await openStep();
    // The platform carries out the write but its answer never arrives, so success has to be found
    // out from the cart. Each call covers one PUT and is repeated before the next.
    const loseAnswer = () =>
      sandbox.fault({ kind: 'lose-answer', path: '/api/mp/carts/payments', method: 'PUT', times: 1 });
    loseAnswer();
    expect(await tap(PaymentId.FAST_TRANSFER)).toBe(true);
    loseAnswer();
    // Null for the payment leaves the chosen one and sets only its bank.
    expect(await payments.setPayment(null, 105)).toBe(true);

    // With a bank chosen, the tile's displayName is the bank's name.
    expect(choice.tiles.find(({ isSelected }) => isSelected)?.displayName).toBe('Kasa Mazurska');
    expect(snackbars.snackbars).toEqual([]);
  });

  test("that can't be loaded are no empty list", async () => {
    const { choice, sandbox } = await openStep();
    // Hits the second load, as openStep has already made a successful one. The false lets the
    // caller tell a failure from a cart without payments.
    sandbox.fault({ kind: 'status', path: '/api/mp/carts/payments', times: 1 });
    expect(await choice.loadStep()).toBe(false);
  });

  // Each row gives the end of the title, the payment's type in the question, its id, and how often
  // the calendar has to open afterwards.
  test.each([
    ['open the calendar', 'wire_transfer', PaymentId.WIRE_TRANSFER, 1],
    ['go without a day where none can be chosen', 'leasing', PaymentId.LEASING, 0],
  ])('that arrive too late for the chosen day ask first, and then %s', async (_, type, id, calendars) => {
    const { choice, tap, container, events, heldCart } = await openStep();
    // Switched on for both rows, so the different number of calendars is due to the payment alone.
    await container.get(Delivery.DeliveryCalendarService).setCalendarAvailability(true);
    const calendarOpened = vi.fn();
    events.on(OpenDeliveryCalendarEvent, calendarOpened);

    await tap(id);
    const question = choice.state.removeDeliveryDataDrawer!;
    expect(question.paymentType).toBe(type);
    // The tap has only raised the question; the payment isn't saved until it is answered.
    expect(heldCart().payment).toBeUndefined();

    // The question carries the payment along, so that the answer can remove the day and save the
    // payment in one go.
    await choice.removeDeliveryDate(question.payment);
    expect(heldCart().payment?.id).toBe(id);
    expect(calendarOpened).toHaveBeenCalledTimes(calendars);
  });
});

describe('the bank', () => {
  test('is asked of a guest, is kept over a new load, and the list is fetched once', async () => {
    const { choice, payments, tap, countOf, heldCart } = await openStep();
    await tap(PaymentId.FAST_TRANSFER);
    expect(payments.state.banksModalVisible).toBe(true);

    await payments.setPayment(null, 105);
    // Closed by hand, so that a list opened again by the load or the start would show below.
    payments.state.banksModalVisible = false;
    await choice.loadStep();
    // Held as a promise first, because isStarting is true only while it runs.
    const renewal = choice.start();
    expect(choice.state.isStarting).toBe(true);
    await renewal;
    expect(choice.state.isStarting).toBe(false);

    expect(choice.tiles.find(({ isSelected }) => isSelected)?.displayName).toBe('Kasa Mazurska');
    expect(payments.state.banksModalVisible).toBe(false);
    expect(heldCart().payment).toEqual({ id: PaymentId.FAST_TRANSFER, bank: 105 });
    // One request in spite of the second load and the start; the digit in the pattern counts only
    // requests for the list of one payment.
    expect(countOf(/methods\/banks\/\d/)).toBe(1);
    expect(countOf(/suggested-bank/)).toBe(0);
  });

  test('is none of those of the payment before, though their list comes last', async () => {
    const { payments, sandbox } = await openStep();
    // Slows only the first list, so its answer comes after that of the card, which has no banks.
    // If the late answer were taken, the card would show the banks of the transfer.
    sandbox.fault({ kind: 'slow', path: `/api/payments/methods/banks/${PaymentId.FAST_TRANSFER}`, seconds: 0.1 });
    const before = payments.loadPaymentBanks(PaymentId.FAST_TRANSFER, true);
    await payments.loadPaymentBanks(PaymentId.CARD, true);
    await before;
    expect(payments.state).toMatchObject({ banks: [], isBanksLoading: false });
  });

  // The columns after the title are the bank last paid with, whether the cart refuses the bank,
  // and the bank that must end up both on the screen and in the cart.
  test.each([
    ['is the one paid with last', 102, false, 102],
    ['is left open when that one may not be suggested', 109, false, undefined],
    ["isn't shown when the cart didn't take it", 102, true, undefined],
  ])('of a customer %s', async (_, lastBank, isRefused, expected) => {
    const { payments, tap, sandbox, heldCart } = await openStep({ customer: ANNA });
    // Changed before the tap, because choosing the transfer is what brings up the suggestion.
    sandbox.world.customers[5001].last_bank = lastBank;
    if (isRefused) sandbox.fault({ kind: 'status', path: '/api/carts/payment-methods/banks/statuses' });

    await tap(PaymentId.FAST_TRANSFER);
    expect(payments.state.selectedBank?.id).toBe(expected);
    expect(heldCart().payment?.bank).toBe(expected);
  });
});

describe("the sellers' own payment", () => {
  // Leaves a mixed cart with cash on delivery for the platform's item and a fast transfer with
  // bank 103 for the seller's. The cases below start from there.
  async function chooseBoth() {
    const step = await openStep({ products: [AIR_CONDITIONER, SELLERS_GRILL] });
    const { payments, events, tap } = step;
    // Listens before the tap, since an event triggered during it would otherwise be missed.
    const asked = events.waitFor(AdditionalPaymentDrawerOpenEvent);
    await tap(PaymentId.CASH_ON_DELIVERY);
    await asked;
    await payments.loadPaymentBanks(PaymentId.FAST_TRANSFER, true);
    payments.chooseBank(payments.state.banks[2]);
    expect(await payments.setAdditionalPayment(PaymentId.FAST_TRANSFER, 103)).toBe(true);
    return step;
  }

  test('is taken over from the cart after a restart, and keeps its bank when it is saved again', async () => {
    const { payments, choice, heldCart } = await chooseBoth();
    // Stands for the restart: the state is emptied while the cart keeps both payments, so bank 103
    // can only come back from there.
    payments.resetState();
    await choice.loadStep();
    await payments.restoreAdditionalPayment();

    // If the bank hadn't been restored, undefined would be passed here and the cart would lose it.
    await payments.setAdditionalPayment(PaymentId.FAST_TRANSFER, payments.sellersBank?.id);
    expect(payments.state.additionalBank?.id).toBe(103);
    expect(heldCart().seller_payment).toEqual({ id: PaymentId.FAST_TRANSFER, bank: 103 });
  });

  test('is the one that was chosen last, also on another phone', async () => {
    const { api, choice, payments } = await chooseBoth();
    // Goes straight to the platform, as another phone would, so the services here still hold the
    // transfer and its bank until they load again.
    await api('PUT /api/mp/carts/payments/surcharges', { payment_id: PaymentId.CARD_P24 });
    await choice.loadStep();
    await payments.restoreAdditionalPayment();
    // The old bank has to go with the old payment, for the card was saved without one.
    expect(payments.state).toMatchObject({ additionalPaymentId: PaymentId.CARD_P24, additionalBank: null });
  });

  test("doesn't pass its bank on to a payment that lacks it", async () => {
    const { payments } = await chooseBoth();
    expect(payments.sellersBankFor(PaymentId.CARD_P24)).toBeNull();

    // The loaded list now belongs to the card, yet bank 103 must stay with the transfer it was
    // saved for.
    await payments.loadPaymentBanks(PaymentId.CARD_P24, true);
    expect(payments.sellersBankFor(PaymentId.CARD_P24)).toBeNull();
    expect(payments.sellersBankFor(PaymentId.FAST_TRANSFER)?.id).toBe(103);

    await payments.loadPaymentBanks(PaymentId.FAST_TRANSFER, true);
    payments.chooseBank(payments.state.banks[0]);
    // A bank picked from the list comes before the saved 103, even though it hasn't been saved
    // yet.
    expect(payments.sellersBankFor(PaymentId.FAST_TRANSFER)).toEqual(payments.state.banks[0]);
  });

  // Each row brings its own action on the opened step. The last one taps a payment that is valid
  // for the seller's item as well, so a second payment has no purpose any more.
  test.each([
    ['an order', (step: Step) => step.events.trigger(OrderMadeEvent)],
    ['a logout', (step: Step) => step.events.trigger(CustomerLeftEvent)],
    ['a payment that the sellers take too', (step: Step) => step.tap(PaymentId.BLIK_P24)],
  ])('is gone after %s', async (_, happen) => {
    const step = await chooseBoth();
    await happen(step);
    // bankToSet is checked too, or a bank picked earlier could turn up with the next choice.
    expect(step.payments.state).toMatchObject({ additionalPaymentId: null, additionalBank: null, bankToSet: null });
  });
});

describe('gift cards', () => {
  test('are activated together with one reload, and leave the rest to pay', async () => {
    const { cards, carts, choice, countOf } = await openStep({ customer: ANNA });
    // Taken before the activation, as the summary changes with it.
    const { total } = carts.cartTotalSummary;
    // Opening the step has loaded the cart already, so only the difference counts.
    const loads = countOf(/carts\/step/);
    // This only marks the cards; they are sent together by the activation.
    for (const { number } of cards.state.giftCards) cards.addSelectedGiftCard(number);

    expect(await cards.activateSelectedGiftCards()).toBe(true);
    expect(countOf(/carts\/step/) - loads).toBe(1);
    expect(carts.cartTotalSummary).toMatchObject({ giftCardsTotal: 15_000, total: total - 15_000 });
    expect(choice.isFullyCovered).toBe(false);
  });

  test('that cover everything are the payment, without the surcharge of the earlier one', async () => {
    const { container, carts, choice, payments, tap } = await openStep({ products: [KETTLE] });
    // Chosen for its surcharge: the payment total of 0 below then proves that the surcharge left
    // with it.
    await tap(PaymentId.CASH_ON_DELIVERY);

    await container.get(Payment.GiftCardService).addGiftCard({ number: GiftCardNumber.LOOSE_5000, pin: GIFT_CARD_PIN });
    expect(choice.isFullyCovered).toBe(true);
    // Nobody tapped this payment; it follows from the card covering the whole cart.
    expect(payments.selectedPayment?.payment_id).toBe(PaymentId.GIFT_CARD);
    expect(carts.cartTotalSummary).toMatchObject({ total: 0, payment: 0 });
    expect(container.get(Order.MarketplaceStepperValidator).validatePaymentStep).toBe(true);
  });

  test("never pay for sellers' items", async () => {
    const { container, cards, carts, choice } = await openStep({ products: [KETTLE, SELLERS_GRILL] });
    await container.get(Payment.GiftCardService).addGiftCard({ number: GiftCardNumber.LOOSE_5000, pin: GIFT_CARD_PIN });

    // The card could cover the kettle, and what remains is exactly the seller's part.
    expect(cards.restAfterSelectedCards).toBe(carts.state.summary?.marketplace_total);
    expect(choice.isFullyCovered).toBe(false);
  });

  // The first row has a wrong PIN, the second the right one for an expired card, so the two
  // refusals need different words.
  test.each([
    [GiftCardNumber.LOOSE_200, '0000', /nieprawidłowy/],
    [GiftCardNumber.EXPIRED, GIFT_CARD_PIN, /ważność/],
  ])('that are refused leave the form open and say why', async (number, pin, message) => {
    const { container, snackbars } = await openStep();
    const service = container.get(Payment.GiftCardService);
    // The drawer starts closed and has to be open first, or its staying open would prove nothing.
    service.toggleAddGiftCardDrawer();

    expect(await service.addGiftCard({ number, pin })).toBe(false);
    expect(service.modalState.isOpenAddGiftCardDrawer).toBe(true);
    expect(snackbars.snackbars[0].props.message).toMatch(message);
  });

  test('are never refused in the words of a programmer', async () => {
    const { container, snackbars } = await openStep();
    // The code is below 500, so GiftCardService doesn't hold the message back for its code; a bare
    // key like this one must still not reach the customer.
    const refusal = new ApiError({ type: ApiErrorType.GIFT_CARD, code: '400', message: 'tkz.cart.info.card_used' });
    // Replaces the method on the instance that the container hands out, which is the one the
    // service uses as well.
    container.get(Payment.CartGiftCardRepository).addGiftCard = () => Promise.reject(refusal);
    await container.get(Payment.GiftCardService).addGiftCard({ number: '', pin: '' });
    expect(snackbars.snackbars[0].props.message).toMatch(/^Nie udało się/);
  });

  test("that can't be activated report it, and show what the cart has then", async () => {
    const { cards, sandbox } = await openStep({ customer: ANNA });
    // One card is active before the attempt, so the last check shows that the state follows the
    // cart and not what was there earlier.
    await cards.setActivityGiftCard({ number: GiftCardNumber.ANNA_50, is_active: true });
    cards.addSelectedGiftCard(GiftCardNumber.ANNA_100);
    sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/carts/gift-cards/statuses' });

    expect(await cards.activateSelectedGiftCards()).toBe(false);
    expect(cards.state).toMatchObject({ isError: true, isBusy: false });
    expect(cards.isAnyCardActive).toBe(false);
  });
});

describe('the answer to a conflict', () => {
  test('about the split counts only when the platform took it', async () => {
    const { container, sandbox, heldCart } = await openStep({ products: [AIR_CONDITIONER, KETTLE] });
    const conflicts = container.get(Payment.PaymentConflictService);
    // Answers at once, as nobody is there to close the alert.
    container.get(UI.NotificationService).alert = async () => undefined;
    // Fails the first answer only; the same call then succeeds on the second try.
    sandbox.fault({ kind: 'status', path: '/api/carts/split-approve/status', times: 1 });

    expect(await conflicts.answerSplit(true)).toBe(false);
    // The answer may be remembered in the browser only after the platform has accepted it.
    expect(localStorage.getItem('CartOrderSplited')).toBeNull();
    expect(await conflicts.answerSplit(true)).toBe(true);
    expect(await conflicts.answerSplit(false)).toBe(true);
    // Taking the split back removes the mark from the cart instead of setting it to false.
    expect(heldCart().is_split).toBeUndefined();
  });

  test("about leasing isn't reported as done while a warranty is still there", async () => {
    const { container, api, carts, sandbox, heldCart } = await openStep();
    const conflicts = container.get(Payment.PaymentConflictService);
    container.get(UI.NotificationService).alert = async () => undefined;
    await api('PUT /api/carts/services/multiple', [
      { serviceId: 41_120, parentHash: carts.legacyCartElements[0].cart_item.hash },
    ]);
    // The warranty was added past the services, so they learn of it only by this refresh.
    await carts.refresh();
    // One failed DELETE leaves the warranty in the cart, so the first call must say false and the
    // second can finish the work.
    sandbox.fault({ kind: 'status', method: 'DELETE', path: '/api/carts/services/*', times: 1 });

    expect(await conflicts.removeWarranties()).toBe(false);
    expect(await conflicts.removeWarranties()).toBe(true);
    expect(heldCart().services).toEqual([]);
  });

  test('about a monthly warranty runs the action that the platform names', async () => {
    const { container, api, carts, payments, heldCart } = await openStep();
    await api('PUT /api/carts/services/multiple', [
      { serviceId: 41_121, parentHash: carts.legacyCartElements[0].cart_item.hash },
    ]);
    // The conflict arises between the warranty and this payment, so the payment has to be in place
    // before the check.
    await payments.setPayment(payments.findPaymentById(PaymentId.INSTALMENTS));

    const conflict = await payments.checkPaymentCompatibility();
    // The action is taken from the platform's answer, not picked by the test; that it was the
    // right one shows in the emptied services.
    expect(await container.get(Payment.PaymentConflictService).runAction(conflict!.actions[0])).toBe(true);
    expect(heldCart().services).toEqual([]);
  });
});

/**
 * Derived from openStep, so it follows what that returns. A type may be used above its
 * declaration, as the table of the sellers' payment does.
 */
type Step = Awaited<ReturnType<typeof openStep>>;
