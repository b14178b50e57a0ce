/*
 * Offers the payment methods of a cart, stores the chosen one, and manages the gift cards and the
 * teacher voucher that go with it. Changes run through one helper that applies the edit, drops the
 * retailer's payment if the cart turns out to be covered, and touches the basket last. The
 * validators change nothing: two of them answer 409 on a conflict, and the one for advance payment
 * returns an alert text.
 */
import { type Call, fail, type Routes } from '../../http';
import { type Basket, basketOf, RETAILER } from '../../model/cart/basket';
import { firstDateFor } from '../../model/delivery/calendar';
import { touch } from '../../model/cart/cart';
import { choosePayment, isCovered, offeredPayments, paymentsOf } from '../../model/cart/cartPayments';
import { dropServices, type PricedService, servicesInCart } from '../../model/cart/cartServices';
import { totalsOf } from '../../model/cart/cartTotals';
import { giftCardsOf, registerGiftCard, setGiftCardActive } from '../../model/payment/giftCards';
import { bestInstalment } from '../../model/payment/instalments';
import { nameIn } from '../../model/hostileText';
import { KEY_PAYMENTS, PAYMENT_BANKS, paymentBankOf, paymentMethodOf } from '../../model/payment/paymentMethods';
import { isoTime } from '../../model/time';
import { flag, number, optional, text } from '../../shapes';
import { bankRecord, marketplacePayment, paymentGroup, paymentIconPath } from '../../views/payment';

const CHOICE = { payment_id: number, bank_id: optional(number) };
/**
 * Used both as the address behind the button of the conflict below and as the route that answers
 * it, so the two can't drift apart. Being sent to the client, it holds the full path with `/api`,
 * which the other routes here leave out.
 */
const REMOVE_MONTHLY_WARRANTIES = '/api/carts/services/monthly-warranties/removal';
const WARRANTY_CONFLICT = {
  title: 'Gwarancja płatna co miesiąc',
  body: '<p>Gwarancji, za którą płacisz co miesiąc, nie można połączyć z zakupem na raty.</p>',
  actions: [
    { name: 'Usuń gwarancję', modal_action_type: 'url_api', endpoint_url: REMOVE_MONTHLY_WARRANTIES, method: 'POST' },
    { name: 'Zmień płatność', modal_action_type: 'close' },
  ],
};

/** How a cart is going to be paid. */
export function cartPayments({ get, post, put, delete: remove }: Routes): void {
  get('mp/carts/payments', (call) => {
    const basket = basketOf(call);
    const { payment } = basket.cart;
    // The bank in the cart goes only with the method it was chosen for; the other methods are
    // shown without one.
    return offeredPayments(basket).map((method) =>
      marketplacePayment(basket, { method, bank: payment?.id === method.id ? paymentBankOf(payment.bank) : undefined }),
    );
  });
  // Both routes take the same body and differ in the place they write to: the retailer's own
  // payment, or the one for the sellers.
  for (const [path, place] of [
    ['mp/carts/payments', 'payment'],
    ['mp/carts/payments/surcharges', 'seller_payment'],
  ] as const) {
    put(path, (call) => {
      const { payment_id, bank_id } = call.body(CHOICE);
      change(call, (basket) => choosePayment(basket, place, payment_id, bank_id));
    });
  }
  get('carts/key-payments', () =>
    KEY_PAYMENTS.map(([id, html]) => {
      // Each id in KEY_PAYMENTS must belong to a known method, or reading its name here throws.
      const method = paymentMethodOf(id)!;
      return { id, name: method.name, icon: paymentIconPath(method), text: `<p>${html}</p>` };
    }),
  );

  get('carts/payment-groups', (call) =>
    offeredPayments(basketOf(call)).map((method) => paymentGroup(call, { method })),
  );
  get('carts/payment-groups/statuses', (call) =>
    paymentGroup(call, paymentsOf(basketOf(call)).own ?? fail(404, 'The cart has no payment')),
  );
  // The `payment_group` of the body is passed on as a payment id, without a bank.
  post('carts/payment-groups/statuses', (call) =>
    change(call, (basket) => choosePayment(basket, 'payment', call.body({ payment_group: number }).payment_group)),
  );
  remove('carts/payment', (call) => change(call, ({ cart }) => delete cart.payment));

  const banks = (call: Call) => PAYMENT_BANKS.map((bank) => bankRecord(call, bank));
  get('payments/methods/banks', banks);
  // An unknown method and one without banks both get an empty list, not a 404.
  get('payments/methods/banks/:id', (call) => (paymentMethodOf(Number(call.params.id))?.hasBanks ? banks(call) : []));
  get('payment/tpay/suggested-bank', ({ world, owner }) => {
    const bank = paymentBankOf(owner.last_bank);
    return bank && { bank_id: bank.id, name: nameIn(world, bank.name) };
  });
  post('carts/payment-methods/banks/statuses', (call) =>
    change(call, (basket) => {
      // A bank can't be chosen before a method. The id already in the cart is passed again, so
      // that only the bank changes.
      const { id } = basket.cart.payment ?? fail(400, 'The cart has no payment');
      choosePayment(basket, 'payment', id, call.body({ payment_bank: number }).payment_bank);
    }),
  );

  get('carts/payment/:id/best-bank-offer', (call) => {
    const isInstalments = paymentMethodOf(Number(call.params.id))?.kind === 'instalments';
    // Two cases end in the same 404 below: a method that isn't paid in instalments, and a
    // remaining sum for which there is no offer. The sum is what remains to be paid, not the full
    // total.
    const offer = isInstalments ? bestInstalment(totalsOf(basketOf(call)).remaining) : null;
    const { bank, plan, months, amount } = offer ?? fail(404, 'No bank finances this cart');
    // Polish writes a decimal comma, so an interest of 9.5 is shown as 9,5%.
    const interest = String(plan.interest).replace('.', ',');
    return {
      installment_amount: { amount, currency: 'PLN' },
      installments_number: months,
      installments_title: plan.name,
      installments_description: `(${bank.name}), bez wpłaty własnej.`,
      general_information: `<p>Rzeczywista Roczna Stopa Oprocentowania wynosi ${interest}%. Kredytu udziela ${bank.name} po ocenie zdolności kredytowej.</p>`,
    };
  });

  post('carts/validators/warranty-payment', (call) => {
    const basket = basketOf(call);
    // Without a payment of its own the cart passes, whatever warranties it holds.
    const isLoan = paymentsOf(basket).own?.method.parameters?.blocked_for_installment_warranty;
    if (isLoan && servicesInCart(basket).some(isPaidMonthly)) fail(409, WARRANTY_CONFLICT);
  });
  post(REMOVE_MONTHLY_WARRANTIES, (call) => change(call, (basket) => dropServices(basket, isPaidMonthly)));
  get('carts/validators/advance-payment', (call) => {
    // Amounts are in grosze, so the limit is 10 000 zł. Exactly 1_000_000 gives no alert yet, and
    // goods of other sellers don't count.
    const isNeeded = totalsOf(basketOf(call)).bySeller[RETAILER].total > 1_000_000;
    return { alert: isNeeded ? 'Zamówienie powyżej 10 000 zł wymaga przedpłaty.' : '' };
  });
  get('carts/calendars/day/availability', (call) => {
    const { cart, viewer } = basketOf(call);
    const { paymentId } = call.filter({ paymentId: number });
    // A cart without a chosen day passes, and so does a day equal to the first possible one.
    if (cart.delivery_day && cart.delivery_day < firstDateFor(paymentId, viewer.now)) {
      fail(409, 'The payment would arrive after the chosen day');
    }
  });

  get('carts/gift-cards', (call) => {
    const basket = basketOf(call);
    // The cart holds just the numbers of the active cards, so a registered card whose number is
    // missing there is listed as inactive.
    const cards = giftCardsOf(basket).map((card) => ({
      number: card.number,
      balance: { amount: card.balance },
      is_active: basket.cart.gift_cards.includes(card.number),
      expiration_date: isoTime(card.expires),
    }));
    return { cards };
  });
  post('carts/gift-cards', (call) => {
    const card = call.body({ number: text, pin: text });
    change(call, (basket) => registerGiftCard(basket, card.number, card.pin));
  });
  put('carts/gift-cards/statuses', (call) => {
    const card = call.body({ number: text, is_active: flag });
    change(call, (basket) => setGiftCardActive(basket, card.number, card.is_active));
  });
  // The list is emptied and not deleted, because the reading route calls `includes` on it without
  // a check.
  remove('carts/gift-cards/statuses', (call) => change(call, ({ cart }) => (cart.gift_cards = [])));

  post('carts/payment-codes/voucherForTeacher', (call) =>
    change(call, ({ cart, lines }) => {
      // One laptop among the lines is enough. Failing here leaves the flag unset and skips the
      // rest of `change`.
      if (!lines.some(({ product }) => product.family === 'laptopy')) fail(400, 'The voucher pays for a laptop');
      cart.has_teacher_voucher = true;
    }),
  );
  remove('carts/payment-codes/voucherForTeacher', (call) =>
    change(call, ({ cart }) => delete cart.has_teacher_voucher),
  );
}

/**
 * Shared by the validator and the removal, so that what causes the conflict is exactly what gets
 * dropped. A service without a warranty is never paid monthly.
 */
function isPaidMonthly({ warranty }: PricedService): boolean {
  return warranty?.payment === 'installment';
}

/**
 * Coverage is judged after `work`, since that may just have switched on the gift card that pays
 * for the rest. It also means that a payment chosen for a covered cart is gone again before the
 * request ends.
 */
function change(call: Call, work: (basket: Basket) => unknown): void {
  const basket = basketOf(call);
  work(basket);
  // Its surcharge would be paid for nothing.
  if (isCovered(basket)) delete basket.cart.payment;
  // Comes last so that it works on the cart as it will stay, without a payment that was just
  // dropped.
  touch(basket);
}
