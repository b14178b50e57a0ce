/*
 * Starts and settles payments for orders already placed and keeps the cards they are paid with. A
 * route finds the payment by an order's hash, or by a group's hash and a method, and usually
 * passes it to begin, which picks the way to pay from the fields that were sent. Beyond that point
 * a transaction carries the payment: either it is decided at once, or the customer is sent to a
 * page that decides it. Cards of both operators share one store and are told apart by their
 * operator.
 */
import { fail, found, type Call, type Routes } from '../../http';
import { payByBlik } from '../../model/payment/blik';
import { LESSOR } from '../../model/payment/instalments';
import { methodOf, orderByHash, paymentOfOrder } from '../../model/orders/orders';
import {
  addCard,
  canPay,
  cardToPayWith,
  decryptCard,
  keepCard,
  operatorPublicKey,
  P24_MERCHANT,
  savedCards,
} from '../../model/payment/paymentCards';
import { askForVoucher, redeemVoucher } from '../../model/payment/teacherVouchers';
import { decide, openTransaction, pageOf, resultPageOf } from '../../model/payment/transactions';
import { flag, number, object, optional, text, whole } from '../../shapes';
import { instalmentsRecord } from '../../views/instalments';
import { zloty } from '../../views/paymentPages';
import type { Grosze, OrderPayment, PaymentCard } from '../../world';
import { paymentAt } from '../orders/orders';

/**
 * Every field is optional, because it is their presence that tells begin which way of paying is
 * meant.
 */
const TRANSACTION = {
  base_url: optional(text),
  blik_payment_data: optional(object({ blikToken: text })),
  card_hash: optional(text),
  apple_pay_payment_data: optional(text),
  mobileLib: optional(number),
  bank_offer: optional(object({ installment_id: number, first_payment: whole(0), installment_price: whole(0) })),
};

const CARD = { save: flag, number: text, card_cipher: text, type: optional(text) };
/**
 * The keys are outcomes of a card, so the outcome itself looks up the message.
 */
const CARD_ERRORS = {
  refused: 'tkz_payment_api.tpay.payment.error.invalid_card_data',
  outdated: 'tkz_payment_api.tpay.payment.error.card_outdated',
};

/** What the platform offers for paying a placed order. */
export function orderPayments({ get, post, delete: remove }: Routes): void {
  // Here the hash is the group's, and the method picks one of its payments. The route below takes
  // an order's own hash, which needs no method.
  post('payments/transaction/order/hash/:hash/payment/:id', (call) => {
    const { payments } = found(call.world.orderGroups, call.params.hash);
    return begin(
      call,
      payments.find(({ method }) => method === Number(call.params.id)) ?? fail(404, 'No such payment'),
    );
  });
  post('payments/transaction/order/hash/:hash', (call) => begin(call, paymentAt(call)));

  post('payment/teacher/laptop/voucher/pay/:hash', (call) => {
    const { voucher_code } = call.body({ voucher_code: text });
    askForVoucher(call.sandbox, orderByHash(call.world, call.params.hash), voucher_code);
  });
  post('payment/teacher/laptop/voucher/confirm/:hash', (call) => {
    const { voucher_code, sms_code } = call.body({ voucher_code: text, sms_code: text });
    redeemVoucher(call.sandbox, orderByHash(call.world, call.params.hash), voucher_code, sms_code);
  });

  // This mark is what begin looks for before it lets the phone's library pay.
  post('payments/payment_data/white-label-token', (call) => {
    const { hash } = call.body({ token: text, hash: text });
    paymentOfOrder(call.world, orderByHash(call.world, hash)).has_wallet_token = true;
  });

  post('payments/tpay/blik/pay/:hash', (call) =>
    payByBlik(call, paymentAt(call), call.body({ blikToken: text }).blikToken),
  );

  get('payments/tpay/cards/:hash', (call) => ({
    cards: savedCards(call, 'tpay').map(cardRecord),
    rsa_key: operatorPublicKey(),
  }));
  post('payments/tpay/cards', (call) => {
    const { save, number: shown, card_cipher } = call.body(CARD);
    // Twelve asterisks and four digits, and nothing else: a full number in this field is refused.
    // The real one comes out of the cipher.
    if (!/^\*{12}\d{4}$/.test(shown)) fail(400, 'The number must be masked');
    const card = addCard(call, 'tpay', decryptCard(card_cipher));
    // The card is added either way, so it can pay this once; it is kept for later only if that was
    // asked for and it can pay.
    if (save && canPay(card)) keepCard(call, card);
    return cardRecord(card);
  });
  post('payments/tpay/card-payments/:hash', (call) => {
    const { hash, outcome } = cardToPayWith(call, call.body({ card_hash: text }).card_hash, 'tpay');
    // A card that can't pay is answered before openTransaction, so it leaves no transaction
    // behind. A card that asks leads to the page, and any other outcome is paid at once.
    if (outcome === 'refused' || outcome === 'outdated') return { error: CARD_ERRORS[outcome] };
    const transaction = openTransaction(call, paymentAt(call), { card: hash });
    if (outcome === 'asks') return { url: pageOf(call.viewer.origin, transaction) };
    decide(call.sandbox, transaction, true);
    return { url: resultPageOf(transaction) };
  });

  get('payments/:id{\\d+}/configurations', () => [
    { config_name: 'P24MerchantId', config_value: String(P24_MERCHANT.id) },
    { config_name: 'P24CrcKey', config_value: P24_MERCHANT.crc },
  ]);
  get('payments/przelewy24/cards', (call) => savedCards(call, 'przelewy24').map(cardRecord));
  post('payments/przelewy24/cards', (call) => {
    const { save, card_cipher } = call.body(CARD);
    // For this operator the field is handed over as the key of a card already added, where the
    // tpay route above decrypts it.
    const card = cardToPayWith(call, card_cipher, 'przelewy24');
    if (save && canPay(card)) keepCard(call, card);
    return cardRecord(card);
  });

  /** Of both operators. */
  get('customers/payment-cards', ({ world, owner }) =>
    Object.values(world.paymentCards)
      .filter(({ customer }) => customer === owner.id)
      .map((card) => ({ ...cardRecord(card), integration: card.operator })),
  );
  remove('payments/:operator{tpay|przelewy24}/cards/:hash', ({ world, owner, params }) => {
    const card = found(world.paymentCards, params.hash);
    // A card of another customer, or one asked for under the wrong operator, gets a 404 and is not
    // removed.
    if (card.customer !== owner.id || card.operator !== params.operator) fail(404, 'There is no such card');
    delete world.paymentCards[card.hash];
  });

  const offers = 'payments/bankoffers/product-offers/:hash';
  get(`${offers}/installment-form/orders`, (call) => instalmentsRecord(call.world, paymentAt(call).amount));
  // The same amount as above, but with the lessor as the only one to make an offer.
  get(`${offers}/leasing-form/orders`, (call) => instalmentsRecord(call.world, paymentAt(call).amount, [LESSOR]));
}

/**
 * Picks the fields that may be shown, so anything else on the card stays out of every answer built
 * from it.
 */
function cardRecord({ hash, type, masked_number }: PaymentCard) {
  return { hash, type, masked_number };
}

/**
 * The order of the branches is the rule: BLIK goes first and never reaches the checks below, then
 * come the refusals, and only after them is a transaction opened. From there a card, the phone's
 * library and Apple Pay each answer in their own form, and a page is what remains.
 */
function begin(call: Call, payment: OrderPayment) {
  const { sandbox, viewer } = call;
  const { base_url, blik_payment_data: blik, card_hash, bank_offer: offer, ...wallet } = call.body(TRANSACTION);
  if (blik) {
    const { status, error_code } = payByBlik(call, payment, blik.blikToken);
    return { error_code, data: { status } };
  }
  if (methodOf(payment).isOffline) fail(409, { errors: ['PAYMENT_METHOD_UNSUPPORTED'] });
  // The white-label-token route must have been called for this payment first. A mobileLib of 0
  // counts as not sent.
  if (wallet.mobileLib && !payment.has_wallet_token) fail(409, 'The wallet has given no token');

  // Without a hash no card is looked up, and the transaction goes on to the other branches.
  const card = card_hash && cardToPayWith(call, card_hash, 'przelewy24').hash;
  const transaction = openTransaction(call, payment, { base_url, card, note: offer && describeOffer(offer) });
  const { token } = transaction;
  if (card) return { transaction_id: token, data: { token } };
  // The operator's library on the phone completes it.
  if (wallet.mobileLib) return { transaction_id: token, data: { p24_url: `${viewer.origin}/payment/mobile/${token}` } };
  if (wallet.apple_pay_payment_data) {
    // The wallet's sheet was the customer's yes. The token "refused" stands for a card that the bank turns down.
    const walletToken = atob(wallet.apple_pay_payment_data);
    // The transaction stays open and undecided, and the payment is left as it is.
    if (walletToken === 'pending') return { transaction_id: token, data: { status: 'pending' } };
    // The answer follows what decide returns and not the token, so success is reported only when
    // the payment went through.
    const isPaid = decide(sandbox, transaction, walletToken !== 'refused');
    return { transaction_id: token, data: isPaid ? { status: 'success' } : { status: 'error', errors: ['refused'] } };
  }
  const page = pageOf(viewer.origin, transaction);
  // Only the method with this code gets the page a second time, with the token beside it; for the
  // others data is empty.
  const data = methodOf(payment).code === 'mps' ? { application_url: page, application_access_token: token } : {};
  return { transaction_id: token, _embedded: { payment: page }, data };
}

/**
 * Shared with the instalment application among the operators, so that an offer reads the same
 * whichever way the transaction was opened.
 */
export function describeOffer(offer: { first_payment: Grosze; installment_price: Grosze }): string {
  return `Pierwsza wpłata: ${zloty(offer.first_payment)}. Rata miesięczna: ${zloty(offer.installment_price)}.`;
}
