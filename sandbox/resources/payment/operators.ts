/*
 * Plays the other side of a payment: it serves the bank's pages and the operators' scripts, stores
 * cards typed in the card frame and orders baskets bound to InPost. A transaction in the world
 * ties the steps together, as its token opens the page and the answer given there goes to decide.
 * For InPost the tie is a key made of the customer and the cart, given out on binding and taken
 * apart again when the order comes.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fail, found, html, type Routes } from '../../http';
import { basketOf, priceCart, type Basket } from '../../model/cart/basket';
import { hasSellers } from '../../model/cart/cartPayments';
import { BANKS } from '../../model/payment/instalments';
import { methodOf, orderByHash, paymentOfOrder, placeOrders } from '../../model/orders/orders';
import { addCard, canPay, isSigned } from '../../model/payment/paymentCards';
import { PaymentId } from '../../model/payment/paymentMethods';
import { decide, openTransaction, resultPageOf } from '../../model/payment/transactions';
import { number, object, oneOf, text, whole } from '../../shapes';
import { bankPage, resultPage, zloty } from '../../views/paymentPages';
import { describeOffer } from './orderPayments';

/**
 * The file is read anew for each request, so an edited page shows without a restart.
 */
const read = (name: string) => readFileSync(join(import.meta.dirname, '../../pages', name), 'utf8');
const script = (source: string) =>
  new Response(source, { headers: { 'content-type': 'text/javascript; charset=utf-8' } });

/**
 * Called like a function on the decoded JSON below, so an application with a missing field or an
 * unknown provider stops before any order is looked up.
 */
const APPLICATION = object({
  hash: text,
  provider: oneOf(...BANKS.map(({ code }) => code)),
  data: object({
    base_url: text,
    bank_offer: object({ installment_id: number, first_payment: whole(0), installment_price: whole(0) }),
  }),
});

/** Whoever takes part in a payment beside the platform: banks, lenders, the card operator, wallets and InPost. */
export function operators({ get, post }: Routes): void {
  get('/_sandbox/bank_mobile/:token', ({ world, params }) =>
    html(bankPage(world, found(world.transactions, params.token))),
  );

  post('/_sandbox/bank_mobile/:token', (call) => {
    const transaction = found(call.world.transactions, call.params.token);
    const card = call.world.paymentCards[transaction.card ?? ''];
    const { decision } = call.body({ decision: oneOf('pay', 'refuse') });
    // Paid needs "pay" and, if the transaction names a card, a card that still exists and can pay.
    // A card removed in the meantime therefore counts as a refusal.
    const is_paid = decide(
      call.sandbox,
      transaction,
      decision === 'pay' && (!transaction.card || (card && canPay(card))),
    );
    return { is_paid, url: resultPageOf(transaction) };
  });

  get('/payment/:result{success|error}/hash/:hash', ({ params }) => html(resultPage(params.result === 'success')));

  // The path carries the application as JSON in base64. Its hash leads to the order and on to the
  // payment, and showing the page opens the transaction that the page then decides.
  get('/_mobile/order/instalment/submit/:application', (call) => {
    const { world } = call;
    const { hash, data } = APPLICATION(
      JSON.parse(String(Buffer.from(call.params.application, 'base64'))),
      'application',
    );
    const details = { base_url: data.base_url, note: describeOffer(data.bank_offer) };
    return html(bankPage(world, openTransaction(call, paymentOfOrder(world, orderByHash(world, hash)), details)));
  });

  get('/payment/card/tokenization.js', () => script(read('cardTokenization.js')));
  get('/payment/card/frame', () => html(read('cardFrame.html')));
  post('/payment/card/tokens', (call) => {
    const { session, signature, ...typed } = call.body({ session: text, signature: text, number: text, expiry: text });
    // Tested before addCard, so a session with a wrong signature leaves no card behind.
    if (!isSigned(session, signature)) fail(403, "The session's signature is wrong");
    const { hash, masked_number, type } = addCard(call, 'przelewy24', typed);
    return { refId: hash, mask: masked_number, cardType: type };
  });
  get('/payment/card/verify.js/:token', ({ world, params }) => {
    const { token, card = '', amount } = found(world.transactions, params.token);
    const facts = { token, amount: zloty(amount), asks: found(world.paymentCards, card).outcome === 'asks' };
    // The braces give the constant a scope of its own, so loading the script twice on one page
    // doesn't declare it twice. The file's code has to stay inside them to see it.
    return script(`{const transaction = ${JSON.stringify(facts)};\n${read('cardVerification.js')}}`);
  });

  get('/_sandbox/phone/:platform{ios|android}', () => html(read('phone.html')));
  get('/_sandbox/phone.js', () => script(read('phone.js')));

  get('/payment/inpost/widget.js', () => script(read('inpostPayWidget.js')));
  // For a guest the answer is false at once and the basket isn't read.
  get('inpost/v1/summary', (call) => ({ enabled: Boolean(call.customer) && isForInpost(basketOf(call)) }));
  post('inpost/v1/binding', (call) => {
    const { cart } = basketOf(call);
    // The order route splits this key at dashes and takes two parts, so neither id may contain
    // one: customer 12 with cart 34 gives "12-34".
    const binding_api_key = `${call.owner.id}-${cart.id}`;
    cart.is_bound = true;
    return { binding_api_key };
  });

  /** The customer orders and pays the bound basket in InPost's own application. */
  post('/payment/inpost/baskets/:key/order', (call) => {
    const { world, sandbox } = call;
    const [customer, cart] = call.params.key.split('-');
    // The request comes from another application, so the basket is priced for the customer in the
    // key and not for whoever is calling.
    const basket = priceCart(world, found(world.carts, cart), {
      ...call.viewer,
      customer: found(world.customers, customer),
    });
    // Asked again because the basket may have changed since it was bound.
    if (!isForInpost(basket)) fail(409, "InPost can't take this basket");
    const [payment] = placeOrders(sandbox, basket, { own: { method: methodOf({ method: PaymentId.BLIK }) } }).payments;
    // A payment that is already paid once the order is placed needs no transaction, so none is
    // opened.
    if (payment.status !== 'paid') decide(sandbox, openTransaction(call, payment), true);
  });
}

function isForInpost(basket: Basket): boolean {
  // The length is tested because every() is true of an empty list. A product without traits counts
  // as not bulky.
  return basket.lines.length > 0 && !hasSellers(basket) && basket.lines.every(({ product }) => !product.traits?.bulky);
}
