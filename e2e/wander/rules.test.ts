/*
 * Shows that the rules keep quiet about a sound state and speak up about a spoilt one. The tests
 * drive a real sandbox through its API, with a ledger noting the exchanges, and stand in for the
 * screen with made-up objects. They usually check first that nothing is broken, then change one
 * thing in the screen, the ledger or the world and look for the name of the rule. The order
 * matters within a test, because world and ledger carry over from one check to the next.
 */
import { expect } from '@playwright/test';
import { writeComplaint } from '../../sandbox/complaintSteps';
import { pastOrder } from '../../sandbox/model/orders/past';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { addToCart, headphonesOf, placeOrder } from '../../sandbox/orderSteps';
import { visit } from '../../sandbox/visit';
import { STALA } from '../account/orderSteps';
import { ACCOUNT_NUMBER } from '../account/returnSteps';
import { test } from '../served';
import { Ledger } from './Ledger';
import { brokenRules } from './rules';
import type { Screen } from './screen';
import { offersNamed } from './trialRules';
import { openShop } from './Wanderer';

// What becomes of an order: each rule is shown the faults that it is there for.

const ANNA = 'anna@example.test';
const REASON = 'Zamówiłem przez pomyłkę';

/**
 * All but the text and the photos is empty or at rest, so a test adds just the parts that its
 * rules look at.
 */
function screenWith(text: string, photos: string[] = []): Screen {
  return {
    title: '',
    isDialog: false,
    hasWindow: false,
    sights: [],
    controls: [],
    isTouchable: true,
    isBlank: false,
    loaders: [],
    slowRequests: 0,
    text,
    lines: [],
    offers: [],
    totals: [],
    badge: 0,
    paid: [],
    photos,
    placed: [],
    isOrderOpen: false,
    records: [],
  };
}

/**
 * By default the cart asks for the price that is shown; tests pass another cartPrice to set the
 * two apart.
 */
const offerFor = (name: string, price: number, cartPrice = price, seller = '') => ({ name, price, cartPrice, seller });

/** A customer whose application does what the test asks for. */
async function customerOf(email?: string, sandbox = openShop()) {
  // Without an email the customer is a guest, and the ledger starts with no customers.
  const ledger = new Ledger(sandbox, email ? [email] : []);
  const fetch = async (path: string | URL | Request, init?: RequestInit) => {
    const request = new Request(new URL(String(path), 'http://localhost'), init);
    // The sandbox reads a clone, so that the body is still unread in the request that the ledger
    // is given.
    const response = await sandbox.fetch(request.clone());
    const name = `${request.method} ${new URL(request.url).pathname}`;
    ledger.noteExchange({ request, name, status: response.status });
    return response;
  };
  const api = await visit({ fetch }, email);
  await api('GET /api/customers/summaries');
  // Findings are joined into one text, so an empty string means that no rule is broken.
  const findings = (text = '', photos: string[] = []) => brokenRules(screenWith(text, photos), ledger).join('\n');
  return { sandbox, world: sandbox.world, ledger, api, fetch, findings };
}

test('a return that says something else than its screen, or stands twice, is noticed', async () => {
  const { world, ledger, api, findings } = await customerOf(STALA);
  const [{ unique_hash: orderUniqueHash }] = (await api('GET /api/refund/first-step-view')).data.refund_order_list;
  const { order } = (await api(`GET /api/refund/second-step-view/${orderUniqueHash}`)).data;
  // Not all products of an order may go back, so the first that is allowed to is taken.
  const product = order.items.elements.find((item: { refund_allowed: boolean }) => item.refund_allowed);
  const { status } = await api('POST /api/refund', {
    orderUniqueHash,
    refundItems: [{ orderItemId: product.id, reason: REASON, attachments: [] }],
    clientAddress: {
      firstName: 'Barbara',
      lastName: 'Kamińska',
      email: STALA,
      phonePrefix: '+48',
      phoneNumber: '500600007',
    },
    bankAccountNumber: ACCOUNT_NUMBER,
    transport: { transportId: 61 },
  });
  expect(status).toBe(200);

  // The price is held in grosze and shown in złote: 12990 becomes "129,90 zł", which amountsIn
  // reads back as 12990.
  const price = `${(product.price / 100).toFixed(2).replace('.', ',')} zł`;
  const facts = [
    product.name,
    price,
    REASON,
    'Kurier Quendrix',
    'Barbara Kamińska',
    STALA,
    '500 600 007',
    ACCOUNT_NUMBER,
  ];
  // Replaces the taps instead of adding one. A second tap would let the rule choose the better of
  // two screens and hide the missing fact.
  const sentFrom = (shown: string[]) => (ledger.sendTaps = [{ text: shown.join('\n'), picked: '' }]);
  sentFrom(facts);
  expect(findings()).toBe('');
  // Leaves out one fact at a time, so that each proves by itself that it is checked. Without the
  // price, for one, the amounts on the screen add up to 0.
  for (const fact of facts) {
    sentFrom(facts.filter((other) => other !== fact));
    expect(findings(), fact).toContain('a return holds what the screen showed');
  }

  // The whole screen is put back first, so that the twin is all that is wrong.
  sentFrom(facts);
  const [filed] = ledger.newReturns;
  // The copy has another hash but the same pieces, and a piece in two returns breaks the rule.
  world.returns.twin = { ...filed, hash: 'twin' };
  expect(findings()).toContain('what was sent once exists once');
});

test('a complaint that says something else than its screen, or stands twice, is noticed', async () => {
  const { world, ledger, api, findings } = await customerOf(STALA);
  // The session named here is the one that writeComplaint gets as "test", so the order, the
  // answers and the saving belong to the same complaint.
  const headers = { 'x-refund-session': 'test' };
  const orderNumber = pastOrder(world, 5007, 'one').number;
  await api('PUT /api/refund-complaint/order-email', { orderNumber, email: STALA }, headers);
  await writeComplaint(api, 'test', { bank_account_number: ACCOUNT_NUMBER });
  expect((await api('POST /api/refund-complaint/save', undefined, headers)).status).toBe(200);

  const [filed] = ledger.newComplaints;
  const picked = world.products[world.offers[filed.offer!].product_id].name;
  const facts = [
    'Produkt nie działa',
    'Opis: Nie działa.',
    'Naprawa produktu',
    'Oddam produkt w sklepie',
    ACCOUNT_NUMBER,
    'ul. Lipowa 12',
    ANNA,
    '500600001',
  ];
  // What was picked is kept apart from the text, as the rule compares it with the product by
  // itself.
  const sentFrom = (shown: string[], product = picked) =>
    (ledger.sendTaps = [{ text: shown.join('\n'), picked: product }]);
  sentFrom(facts);
  expect(findings()).toBe('');
  const broken = 'a complaint holds what the screen showed';
  for (const fact of ['Naprawa produktu', 'Oddam produkt w sklepie', ACCOUNT_NUMBER]) {
    sentFrom(facts.filter((other) => other !== fact));
    expect(findings(), fact).toContain(broken);
  }
  // All the facts are there and just the product is another, so the finding can come from nothing
  // but the comparison with what was picked.
  sentFrom(facts, 'Inny produkt');
  expect(findings()).toContain(broken);

  sentFrom(facts);
  // The content is compared without the hash, so this copy equals the complaint it was made from
  // as long as both are open.
  world.complaints.twin = { ...filed, hash: 'twin' };
  expect(findings()).toContain('what was sent once exists once');
});

test('money that doesn’t come back is noticed', async () => {
  const { sandbox, world, ledger, api, findings } = await customerOf(ANNA);
  await addToCart(api, headphonesOf(world, 'retailer'));
  const hash = await placeOrder(api, { payment: PaymentId.FAST_TRANSFER });
  ledger.orderTaps = [undefined];
  const begun = await api(`POST /api/payments/transaction/order/hash/${hash}/payment/${PaymentId.FAST_TRANSFER}`, {});
  // The payment has to go through: without a paid charge the rule about money passes the order
  // over.
  await api(`POST ${new URL(begun.data._embedded.payment).pathname}`, { decision: 'pay' });
  const [order] = Object.values(world.orders);
  await api(`PUT /api/orders/${order.unique_hash}/cancel`);
  // Checked both right after the cancellation and three hours later, so the rule mustn't raise a
  // false alarm at either time.
  expect(findings()).toBe('');
  sandbox.clock.advance('3h');
  expect(findings()).toBe('');
  // With 100 grosze less sent back, the shop keeps 100 more than the order costs.
  world.repayments[0].money -= 100;
  expect(findings()).toContain('what is refunded is what was paid');
});

test('a wrong price or seller is noticed from the listing to the confirmation, and in what analytics is told', async () => {
  const { world, ledger, api } = await customerOf(ANNA);
  const broken = (part: Partial<Screen>) => brokenRules({ ...screenWith(''), ...part }, ledger).join('\n');
  const offer = headphonesOf(world, 'seller');
  const { name } = world.products[offer.product_id];
  const price = world.prices[offer.id].at(-1)!.gross;
  const seller = world.sellers[offer.seller].name;

  const unclear = 'an offer says what the cart will ask for';
  // The second offer shows 900 less than the cart will ask, which is fine because it names the
  // cart's price as well.
  expect(broken({ offers: [offerFor(name, price, price, seller), offerFor(name, price - 900, price)] })).toBe('');
  expect(broken({ offers: [offerFor(name, price - 900, 0)] }), 'only with a code').toContain(unclear);
  expect(broken({ offers: [offerFor(name, price, price, 'Quendrix')] }), "another's price").toContain(unclear);

  await addToCart(api, offer);
  await api('GET /api/mp/carts/step/cart');
  // The cart has just been fetched, and the test tells the ledger by hand that its content is
  // known.
  ledger.isCartKnown = true;
  const inCart = (amount: number, who: string) =>
    broken({ sights: ['cart'], badge: 1, lines: [{ name, quantity: 1, amount, seller: who }] });
  expect(inCart(price, seller)).toBe('');
  // A wrong amount and a wrong seller are tried apart, so that neither can hide behind the other.
  for (const line of [inCart(price + 1000, seller), inCart(price, 'Quendrix')]) expect(line).toContain('the cart');

  await placeOrder(api, { payment: PaymentId.FAST_TRANSFER });
  ledger.orderTaps = [undefined];
  const { number, total } = Object.values(world.orders).at(-1)!;
  const sale = { event: 'purchase', order: number, name, quantity: 1, price, seller };
  // Records of a sale pass with the number of the order and without it.
  expect(broken({ placed: [{ number, total, seller }], records: [sale, { ...sale, order: undefined }] })).toBe('');
  for (const wrong of [{ total: total + 1 }, { seller: 'Quendrix' }]) {
    expect(broken({ placed: [{ number, total, seller, ...wrong }] })).toContain('a placed order costs');
  }
  for (const wrong of [{ price: price + 1000 }, { seller: 'Quendrix' }, { quantity: 2 }]) {
    expect(broken({ records: [{ ...sale, ...wrong }] })).toContain('analytics has the price');
  }
  expect(broken({ records: [{ ...sale, order: undefined, seller: 'Quendrix' }] })).toContain('analytics has the price');

  const items = [{ productId: offer.product_id, quantity: 1, price }];
  const event = { localId: '', eventType: 'Analytics:Purchase', customerId: null, received_at: 0 };
  world.harvested.push({ ...event, data: { number, items } });
  expect(broken({})).toBe('');
  // The harvested event holds this very array, so raising the price here changes what the
  // collector was told.
  items[0].price += 1000;
  expect(broken({})).toContain('the collector has');
});

test('photos, papers and addresses of somebody else are noticed', async () => {
  const { sandbox, world } = await customerOf(STALA);
  // Both customers share one sandbox, but Anna has a ledger of her own, and the rules are asked
  // about her alone.
  const anna = await customerOf(ANNA, sandbox);
  expect(anna.findings('ul. Lipowa 5001')).toBe('');
  // The address differs from the one above in the house number alone, so a street by itself must
  // not be enough.
  expect(anna.findings('ul. Lipowa 5007')).toContain('nothing of an earlier customer shows');
  const [paper] = Object.values(world.documents);
  expect(anna.findings(`Faktura ${paper.number}`)).toContain('nothing of an earlier customer shows');

  const [photo] = Object.values(world.returns).flatMap(({ lines }) => lines.flatMap(({ photos }) => photos));
  const path = `/api/refund/attachment/${photo.hash}`;
  // The photo is on the screen but hasn't been fetched through the ledger yet; the fetch comes
  // after, for the rule about trespasses.
  expect(anna.findings('', [path])).toContain('no photo of another customer shows');
  await anna.fetch(path);
  expect(anna.findings()).toContain('no document, photo or address of another customer is fetched');
});

test('an old price or a lost choice after an absence is noticed', async () => {
  const { sandbox, world, ledger } = await customerOf(ANNA);
  const { name } = world.products[9017];
  const [{ id }] = offersNamed(world, name);
  const before = {
    ...screenWith(''),
    offers: [offerFor(name, world.prices[id].at(-1)!.gross)],
    controls: [{ index: 0, name: 'Kurier', kind: 'choice' as const, sights: [], isSet: true }],
  };
  ledger.noteTrial(before);
  expect(brokenRules(before, ledger)).toEqual([]);
  // The controls are copied, because the ledger has been given the screen from before and has to
  // keep the choice as it was.
  const controls = before.controls.map((control) => ({ ...control, isSet: false }));
  expect(brokenRules({ ...before, controls }, ledger).join()).toContain('what was chosen and typed is still there');
  // The screen holds a number copied earlier, so it goes on showing the old price while the world
  // moves on.
  for (const price of world.prices[id]) price.gross += 1000;
  sandbox.clock.advance('1d');
  expect(brokenRules(before, ledger).join()).toContain("offers have today's prices");
});

test('what a restart has taken, or a lost session that nobody hears of, is noticed', async () => {
  const { world, ledger, api, findings } = await customerOf();
  await addToCart(api, headphonesOf(world, 'retailer'));
  await api('PUT /api/product-offers/9017/comparisons');
  // This is the session object itself, not a copy, so the changes below reach what the rules look
  // at.
  const session = ledger.session!;
  session.wish_list = { id: 1, name: '', default: true, items: [{ product_id: 9017, quantity: 1, added: 0 }] };

  const before = { ...screenWith(''), title: 'Koszyk' };
  ledger.noteTrial(before);
  expect(findings()).toBe('');
  for (const part of [{ cart: null }, { comparison: [] }, { wish_list: undefined }]) {
    // A shallow copy is enough, since the parts are replaced whole. Putting it back lets the next
    // loss be tried on a full session.
    const kept = { ...session };
    Object.assign(session, part);
    expect(findings(), JSON.stringify(part)).toContain('what the platform keeps for the customer outlasts a restart');
    Object.assign(session, kept);
  }
  // The screen in findings has no title, while the one noted before was "Koszyk", so going back
  // has not led to the same place.
  ledger.isBack = true;
  expect(findings()).toContain('whoever goes back finds the place');
  ledger.isTold = false;
  expect(findings()).toContain('a lost session is told');
});

test('whoever loses their session sees the number of their order while they pay or follow it, and nowhere else', async () => {
  const { world, ledger, api, fetch } = await customerOf(ANNA);
  await addToCart(api, headphonesOf(world, 'retailer'));
  await placeOrder(api, { payment: PaymentId.FAST_TRANSFER });
  ledger.orderTaps = [undefined];
  const [{ number }] = Object.values(world.orders).slice(-1);
  // The guest comes through the same fetch, so the same ledger sees Anna's session give way to one
  // without a customer.
  const guest = await visit({ fetch });
  await guest('GET /api/customers/summaries');
  const shown = { ...screenWith(`Zamówienie ${number}`), isOrderOpen: true };
  expect(brokenRules(shown, ledger)).toEqual([]);
  // On the screen that follows an order the customer's email may show too, not just the number.
  const followed = { ...shown, text: `Status zamówienia\n${shown.text}\n${ANNA}` };
  expect(brokenRules(followed, ledger)).toEqual([]);
  // The number without an open order, with and without the status heading; then the email where no
  // status is shown; then an email that isn't the customer's.
  const strange = [
    { ...shown, isOrderOpen: false },
    { ...followed, isOrderOpen: false },
    { ...shown, text: `${shown.text}\n${ANNA}` },
    { ...followed, text: `${followed.text}\n${STALA}` },
  ];
  for (const screen of strange) {
    expect(brokenRules(screen, ledger).join(), screen.text).toContain('nothing of an earlier customer shows');
  }
});

test("a guest's unpaid order that the cart doesn't name is noticed", async () => {
  const { world, ledger, api } = await customerOf();
  await addToCart(api, headphonesOf(world, 'retailer'));
  await placeOrder(api, { payment: PaymentId.FAST_TRANSFER });
  ledger.orderTaps = [undefined];
  const [{ number }] = Object.values(world.orders).slice(-1);
  // Only the text changes between the two checks, so the missing number is what the rule objects
  // to.
  const inCart = (text: string) => brokenRules({ ...screenWith(text), sights: ['cart'] }, ledger).join();
  expect(inCart(`Zamówienie ${number}`)).toBe('');
  expect(inCart('Twój koszyk jest pusty')).toContain('unpaid order');
});
