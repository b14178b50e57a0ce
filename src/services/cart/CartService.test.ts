/*
 * Runs the cart's services against a sandbox server that startCart sets up, and checks what the
 * customer ends up with: the count, the lines, the refusal text and the snackbar. Most tests start
 * a cart with given offers, plant a fault for a path, act through a service and compare the
 * result. A fault with times is used up after that many requests, so the order of the calls in a
 * test decides which of them fails. The fault kinds matter too: after 'lose-answer' the write has
 * taken effect on the server, while 'status' and 'drop' leave the cart as it was.
 */
import { describe, expect, it, vi } from 'vitest';
import { ApiError, ApiErrorType, NO_ANSWER } from '@/api/ApiError';
import { offerById, startCart } from '@/Apps/TKZ0026M01/start/testing/startCart';
import { LongAbsenceEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import { Checkout } from '@/services/checkout/identifiers';
import { Links } from '@/services/links/identifiers';
import { Login } from '@/services/login/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import type { PageChoices } from './AddToCartService';
import type { CartService } from './CartService';
import { CartErrorCode } from './contract/constants';
import { AddToCartTrackingEvent, CartReloadedEvent, ProductRemoveRequestEvent } from './contract/events';
import type { CartElement } from './contract/records';
import { Cart } from './identifiers';

/**
 * The retailer's own offer, whose line is found under the cart index 'legacy'. SELLERS_SPEAKER
 * goes to the cart with index '1002', so tests that use both cover both ways of writing.
 */
const SPEAKER = 90_170;
const SELLERS_SPEAKER = 90_172;
const LAST_KETTLE = 90_160;
/**
 * Matches the read of the whole cart, so counting it counts reloads.
 */
const STEP = /^GET \/api\/mp\/carts\/step/;

describe('adding', () => {
  it("counts the retailer's pieces and the sellers' lines, and keeps a set's products", async () => {
    const { cart, carts } = await startCart();
    await cart.addToCart({ offer: offerById(SELLERS_SPEAKER), quantity: 3 });
    await cart.addToCart({ offer: offerById(SPEAKER), quantity: 2 });
    await cart.addToCart({ offer: offerById(90_040) });

    // Three pieces from a seller count as one line, the retailer's two speakers as two and the set
    // as one: 1 + 2 + 1 = 4.
    expect(cart.count).toBe(4);
    expect(carts.carts).toMatchObject([{ cart_index: '1002', items: [{ quantity: 3 }] }]);
    // Three adds were made, yet only the last one's hash is kept.
    expect(cart.state.itemHash).toEqual([cart.getItemHashByProductId(9004)]);
    expect(cart.state.separatedItems).toHaveLength(2);
  });

  it.each([
    [90_020, CartErrorCode.DISALLOW_OTHER_AVAIL_IN_CART, 'osobne zamówienie'],
    [90_010, CartErrorCode.ERROR_WITH_MESSAGE, 'niedostępny'],
    [70, CartErrorCode.ERROR_WITH_MESSAGE, 'nieaktualna'],
  ])('says why offer %i is refused', async (id, code, words) => {
    // The speaker must be there first, because offer 90_020 is refused for not going with what the
    // cart holds.
    const { cart, refusal } = await startCart([SPEAKER]);
    await expect(cart.addToCart({ offer: offerById(id) })).rejects.toMatchObject({ code });
    expect(refusal()).toContain(words);
  });

  // Only the sold-out offer may trigger the renewal. The first two rows plant no fault and rely on
  // the sandbox's own refusal; the last two fail for reasons that say nothing about the offer.
  it.each([
    ['is sold out', 90_010, undefined, 1],
    ["doesn't go with what is in the cart", 90_020, undefined, 0],
    ['nobody could ask for', SPEAKER, 'status', 0],
    ['came with a lost session', SPEAKER, 'session-lost', 0],
  ] as const)('lets the screen renew only for an offer that %s', async (_, id, kind, times) => {
    const { container, events, sandbox } = await startCart([SPEAKER], { customer: 'anna@example.test' });
    const renew = vi.fn();
    events.on(LongAbsenceEvent, renew);
    if (kind) sandbox.fault({ kind, path: '/api/carts/items' });
    const adding = { data: { offer: offerById(id) }, page: null, showPreCart: false, tracking: { productIndex: 0 } };
    await container.get(Cart.AddToCartService).addToCart(adding);
    expect(renew).toHaveBeenCalledTimes(times);
  });

  // The pattern below covers the write paths of both carts. The write has arrived, so the add must
  // end as a success with no message, and with the hash taken from the cart that was read.
  it.each([SPEAKER, SELLERS_SPEAKER])('asks the cart when the answer is lost: %i is in it', async (id) => {
    const { cart, sandbox, refusal, snackbar } = await startCart();
    sandbox.fault({ kind: 'lose-answer', path: '/api/*carts/*items', times: 1 });
    expect(await cart.addToCart({ offer: offerById(id) })).toBe(true);
    expect([cart.count, refusal(), snackbar()]).toEqual([1, '', undefined]);
    expect(cart.state.itemHash).toEqual(cart.items.map((line) => line.cart_item.hash));
  });

  it('takes a subscription that has arrived twice for added, and refuses one that was there before', async () => {
    const { cart, refusal } = await startCart();
    const offer = offerById(90_290);
    const send = cart.requestAddToCart.bind(cart);
    // The first request adds the subscription and the second finds it there, and only the second
    // answer reaches the service. It still has to report success, because the subscription wasn't
    // in the cart before this add began.
    vi.spyOn(cart, 'requestAddToCart').mockImplementationOnce((request) => send(request).then(() => send(request)));
    expect([await cart.addToCart({ offer }), cart.count, refusal()]).toEqual([true, 1, '']);
    // Now the subscription was there before the add, so the same refusal is a real one.
    await expect(cart.addToCart({ offer })).rejects.toMatchObject({ code: CartErrorCode.IGNORE_CART_ERROR });
    await expect(cart.addToCart({ offer: offerById(90_300) })).rejects.toMatchObject({ code: 'account_plus' });
  });

  // Both rows reject with the same code, and only the words differ. After 'status' the cart can be
  // read and the offer is missing, so the text says that adding failed. After a lost answer with
  // an unreadable cart neither outcome is known, and the text has to admit it.
  it.each([
    ["isn't", 'status', 0, 'Nie udało się dodać'],
    ['may be, which nobody can find out,', 'lose-answer', 1, 'Nie wiemy jeszcze'],
  ] as const)('says so when the offer %s in the cart', async (_, kind, unreadable, words) => {
    const { cart, sandbox, refusal } = await startCart();
    sandbox.fault({ kind, path: '/api/carts/items', times: 1 });
    if (unreadable) sandbox.fault({ kind: 'status', path: '/api/mp/carts/step/*', times: unreadable });
    await expect(cart.addToCart({ offer: offerById(SPEAKER) })).rejects.toMatchObject({ code: 'UNKNOWN_ERROR' });
    expect(refusal()).toContain(words);
  });

  it.each([SPEAKER, SELLERS_SPEAKER])('says the number when a request for %i has arrived twice', async (id) => {
    const { cart, snackbar } = await startCart([id]);
    await cart.addToCart({ offer: offerById(id) });
    // An ordinary add takes the line from 1 to 2 and needs no notice.
    expect(snackbar()).toBeUndefined();

    const send = cart.requestAddToCart.bind(cart);
    vi.spyOn(cart, 'requestAddToCart').mockImplementationOnce((request) => send(request).then(() => send(request)));
    // The doubled request takes the line from 2 to 4 where the customer expected 3. The reload is
    // left out here and done by hand next, and by then the notice must name the 4 pieces.
    await cart.addToCart({ offer: offerById(id) }, { reloadCart: false });
    await cart.refresh();
    expect(snackbar()?.props.message).toContain('4 sztuki');
  });

  it('is read behind what is shown when the customer comes back, unless it failed before', async () => {
    const { cart, carts, sandbox } = await startCart([SPEAKER]);
    sandbox.fault({ kind: 'status', path: '/api/mp/carts/step/*', times: 1 });
    // The first pass reads without showing it and uses up the single fault, so it ends in an
    // error. The second follows that failure, so it shows its loading and then succeeds.
    for (const isShown of [false, true]) {
      const reading = cart.loadCartForEvent();
      // Checked before the reading is awaited, so the flag must already be set when
      // loadCartForEvent hands back its promise.
      expect(carts.state.isLoading).toBe(isShown);
      await reading;
      expect(carts.state.isError).toBe(!isShown);
    }
  });

  it('is called no dearer than it was left when the customer has added something since', async () => {
    const { cart, container, events, sandbox } = await startCart([SPEAKER]);
    const { state } = container.get(Order.MarketplaceStepperValidator);
    // The read started by the resume event is lost, so the next one that succeeds already includes
    // the kettle. The higher total comes from the customer's own add and must not be reported as a
    // price rise.
    sandbox.fault({ kind: 'drop', path: '/api/mp/carts/step/*', times: 1 });
    await events.trigger(ResumeApplicationEvent);
    await cart.addToCart({ offer: offerById(LAST_KETTLE) }, { reloadCart: false });
    await cart.loadCart();
    expect([cart.count, state.commonError]).toEqual([2, null]);
  });

  it('keeps what a failing server says about itself from the customer', async () => {
    const { cart, sandbox, refusal } = await startCart([SPEAKER]);
    // No times is given, so the fault isn't limited to one request and also meets a repeated one.
    sandbox.fault({ kind: 'status', status: 502, path: '/api/carts*' });
    await cart.checkPaymentCompatibility();
    expect(refusal()).toContain('Nie wiemy, czy się udało');
  });

  it('stays busy through the reload inside it, and takes no second add meanwhile unless a link brings it', async () => {
    const { cart } = await startCart();
    await cart.whileBusy(async () => {
      // The refresh starts and ends inside the busy section. If its end cleared the flag, the
      // plain add on the next line would be accepted.
      await cart.refresh();
      expect(await cart.addToCart({ offer: offerById(SPEAKER) })).toBe(false);
      expect(await cart.addToCart({ offer: offerById(SPEAKER) }, { isFromLink: true })).toBe(true);
    });
    // Of the two adds only the one from a link got in, hence a count of 1.
    expect([cart.count, cart.state.isBusy]).toEqual([1, false]);
  });

  // A missing choice and an amount of 0 both fall back to the offer's price of 10_000, while a
  // chosen 15_000 wins over it.
  it.each([
    [null, 10_000],
    [{ oldGiftCard: { amount: 0, state: { giftCard: {} } } }, 10_000],
    [{ oldGiftCard: { amount: 15_000, state: { giftCard: {} } } }, 15_000],
  ])('gives a gift card the chosen amount or its price, never 0: %j', async (page, amount) => {
    const { cart, container } = await startCart();
    const offer = { ...offerById(90_050), price_gross: 10_000, availability: { type: 'gift_card' } } as Offer;
    const adding = { data: { offer }, page: page as PageChoices | null, showPreCart: false, tracking: {} };
    await container.get(Cart.AddToCartService).addToCart(adding);
    expect(cart.items[0].cart_item.price_gross).toBe(amount);
  });
});

describe('a line', () => {
  it('is changed by one write and one reload, and its rise is tracked once', async () => {
    const { cart, container, events, countOf } = await startCart([SPEAKER]);
    const tracked: number[] = [];
    // The event's amount is the rise and not the new quantity: going from 1 to 3 is tracked as 2.
    events.on(AddToCartTrackingEvent, ({ product }) => tracked.push(product.amount));
    await container.get(Cart.CartLineService).changeQuantity(cart.items[0], 3);

    expect([cart.items[0].quantity, countOf(/^POST \/api\/carts\/items/), countOf(STEP)]).toEqual([3, 1, 1]);
    expect(tracked).toEqual([2]);
  });

  it.each([
    [LAST_KETTLE, 'legacy'],
    [SELLERS_SPEAKER, '1002'],
  ])('keeps its quantity and says why when %i has too few pieces', async (id, index) => {
    const { carts, container, refusal } = await startCart([id]);
    // Looked up again on each call, because the reload may put new objects in place of the old
    // lines.
    const line = () => carts.getCartElementsByIndex(index)[0];
    await container.get(Cart.CartLineService).changeQuantity(line(), 500);
    expect([line().quantity, refusal()]).toEqual([1, 'Nie mamy tylu sztuk tego produktu.']);
  });

  // The change to 2 has arrived although its answer was lost. Asking again must leave 2 and show
  // no refusal, in the retailer's cart as well as in a seller's.
  it.each([
    [SPEAKER, 'legacy'],
    [SELLERS_SPEAKER, '1002'],
  ])('of %i has its new quantity also when the first answer was lost', async (id, index) => {
    const { carts, container, sandbox, refusal } = await startCart([id]);
    const line = () => carts.getCartElementsByIndex(index)[0];
    sandbox.fault({ kind: 'lose-answer', path: '/api/*quantity', times: 1 });
    await container.get(Cart.CartLineService).changeQuantity(line(), 2);
    expect([line().quantity, refusal()]).toEqual([2, '']);
  });

  it('is reported removed only when it is', async () => {
    const { cart, carts, sandbox } = await startCart([SPEAKER, SELLERS_SPEAKER]);
    const own = cart.items[0].cart_item.hash;
    const sellers = carts.cartItems[0].item_key;
    // The two faults are spent on the seller's line and on clearCart. The third removal is turned
    // down because the cart is busy, so it needs no fault, and none is left to spoil the removals
    // further down.
    sandbox.fault({ kind: 'status', method: 'DELETE', times: 2 });
    expect(await cart.removeFromCart(sellers, '1002')).toBe(false);
    expect(await cart.clearCart()).toBe(false);
    expect(await cart.whileBusy(() => cart.removeFromCart(own))).toBe(false);
    expect(cart.count).toBe(2);

    // Here the line is gone and only the answer is missing, so the removal must be reported as
    // done.
    sandbox.fault({ kind: 'lose-answer', path: '/api/carts/items/*', times: 1 });
    expect([await cart.removeFromCart(own), await cart.removeFromCart(sellers, '1002')]).toEqual([true, true]);
    expect([cart.isEmptyCart, carts.state.isError]).toEqual([true, false]);
  });

  it('is removed in its turn where several removals wait for a busy cart', async () => {
    const { cart, container } = await startCart([SPEAKER, LAST_KETTLE]);
    // Goes through CartLineService, whose remove waits for its turn, whereas removeFromCart on a
    // busy cart gives false at once.
    const remove = (cartElement: CartElement) => {
      const line = { hash: cartElement.cart_item.hash, cartElement };
      return container.get(Cart.CartLineService).remove(Object.assign(new ProductRemoveRequestEvent(), line));
    };
    let removals: Promise<boolean>[] = [];
    // The removals are only collected here. Awaiting them inside the busy section would block for
    // good, since they wait for that section to end.
    await cart.whileBusy(async () => void (removals = cart.items.map(remove)));
    expect([await Promise.all(removals), cart.isEmptyCart]).toEqual([[true, true], true]);
  });
});

describe('a cart from elsewhere', () => {
  // The refusal comes in a resolved answer and not as an error, so the status has to be looked at.
  // Readable text is shown as it is; a bare translation key gives way to a general sentence.
  it.each([
    ['SHARE_FAIL', 'Brak w magazynie.', 'Brak w magazynie.'],
    ['tkz.cart.share_fail', 'tkz.cart.share_fail', expect.stringContaining('Nie udało się dodać')],
  ])('that a link names is told refused when it is: %s', async (status, message, words) => {
    const { container, snackbar } = await startCart([], { chunks: ['Cart', 'Order'] });
    vi.spyOn(container.get(Cart.ShareCartRepository), 'addItemsByUrlShare').mockResolvedValue({ status, message });
    await container.get(Links.LandingPageLinks).handleUrl('/cart/add-items?product_id=9001');
    expect(snackbar()?.props.message).toEqual(words);
  });

  it('that a link names with several products is told of those that were left out', async () => {
    const { container, cart, snackbar } = await startCart([]);
    // Product 9001 gets in and 9010 doesn't, so the count is 1 and the message speaks of a part of
    // the products.
    await container.get(Links.CartLinks).handleUrl('/cart/add/variant/9001,9010');
    expect([cart.count, snackbar()?.props.message]).toEqual([1, 'Część produktów jest niedostępna.']);
  });

  it('is announced as shared only when something of it got in', async () => {
    const { cart, sandbox, snackbar } = await startCart([LAST_KETTLE]);
    const hash = (await cart.shareCart())!.split('/').at(-1)!;
    // The kettle is still in the cart and no second piece can be had, so nothing of the shared
    // cart gets in and it must not count as shared.
    await cart.addSharedCartByHash(hash);
    expect([cart.state.shared, snackbar()?.theme]).toEqual([false, 'error']);

    await cart.clearCart();
    // Compare the next two faults: the dropped request never reaches the cart and leaves it empty,
    // while the one with the lost answer has put the kettle in and counts as shared.
    sandbox.fault({ kind: 'drop', path: '/api/carts/sharing/*', times: 1 });
    await cart.addSharedCartByHash(hash);
    expect([cart.state.shared, snackbar()?.theme, cart.count]).toEqual([false, 'error', 0]);
    sandbox.fault({ kind: 'lose-answer', path: '/api/carts/sharing/*', times: 1 });
    await cart.addSharedCartByHash(hash);
    expect([cart.state.shared, cart.count]).toEqual([true, 1]);
  });

  it('goes with its customer, and is back after the next login', async () => {
    const customer = 'firma@example.test';
    const first = await startCart([SPEAKER], { customer, chunks: ['Cart', 'Login'] });
    await first.container.get(Login.LoginService).logout();
    // The count means something only once the reload after the logout has ended.
    await vi.waitFor(() => expect(first.carts.state.isLoading).toBe(false));
    expect(first.cart.count).toBe(0);

    // The second start uses the first one's sandbox, because the remembered cart lives on that
    // server. With a new sandbox there would be nothing to bring back.
    const { cart, container, requests, sandbox } = await startCart([], { customer, sandbox: first.sandbox });
    // One failure is planted in the check and one in the merge. Both must be overcome without
    // opening the merge dialog.
    sandbox.fault({ kind: 'status', path: '/api/remembered-carts/exists', times: 1 });
    sandbox.fault({ kind: 'drop', path: '/api/remembered-carts/merge-carts', times: 1 });
    await container.get(Cart.CartMergeService).mergeAfterLogin();
    expect([cart.count, container.get(Cart.CartMergeService).state.isOpened]).toEqual([1, false]);
    // With what the cart shows beside its lines.
    await vi.waitFor(() => expect(requests).toContainEqual(expect.stringContaining('GET /api/carts/services')));
  });
});

describe('a failure', () => {
  // No answer, a programming error and an untranslated key: none has words fit for a customer, so
  // each must end in the same general advice.
  it.each([
    new ApiError({ type: ApiErrorType.CART, code: NO_ANSWER, message: 'Failed to fetch' }),
    new TypeError('x is undefined'),
    new ApiError({ type: ApiErrorType.CART, code: 'QUANTITY_UPDATE_ERROR', message: 'tkz.cart.info.brand_new' }),
  ])('is told in general words when it has only technical ones: %s', async (error) => {
    const { container, refusal } = await startCart();
    await container.get(Cart.CartErrorService).route(error);
    await vi.waitFor(() => expect(refusal()).toContain('Sprawdź koszyk'));
  });

  it.each<[string, (cart: CartService) => Promise<unknown>]>([
    ['adding', (cart) => cart.addToCart({ offer: offerById(SPEAKER) })],
    ['a quantity', (cart) => cart.updateQuantity(cart.items[0], 2)],
    ['services', (cart) => cart.addServicesToCart(SPEAKER, [1])],
  ])('that is a lost session is told by the login alone: %s', async (_, ask) => {
    const { cart, container, sandbox, refusal } = await startCart([SPEAKER], { customer: 'anna@example.test' });
    const alert = vi.spyOn(container.get(UI.NotificationService), 'alert');
    sandbox.fault({ kind: 'session-lost', path: '/api/carts/*', times: 1 });
    // Whether the call rejects isn't the point here, so a rejection is swallowed. What counts is
    // that neither a refusal nor an alert stands beside the login.
    await ask(cart).catch(() => undefined);
    expect([refusal(), alert.mock.calls]).toEqual(['', []]);
  });

  it("by a limit is left to the cart's page only while that is in front", async () => {
    const { container, refusal } = await startCart();
    const errors = container.get(Cart.CartErrorService);
    const limit = new ApiError({ type: ApiErrorType.CART, code: 'x', message: 'Cart Limitation: za dużo' });
    // True means that the error has been dealt with. After the switch to the home tab the same
    // error must show its text, without the 'Cart Limitation: ' prefix.
    expect(await errors.route(limit)).toBe(true);
    await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_HOME);
    await errors.route(limit);
    await vi.waitFor(() => expect(refusal()).toBe('za dużo'));
  });

  it('of those who hear of a reload keeps nobody from the cart, and has no word', async () => {
    const { cart, events, refusal } = await startCart([SPEAKER]);
    const heard = new Promise<() => void>((resolve) => {
      // The listener's promise stays open until the test calls the function it hands out, which
      // freezes the reload at the moment when the listeners are being awaited.
      events.on(CartReloadedEvent, () => new Promise((_, fail) => resolve(() => fail(new Error('broken')))));
    });
    let hasEnded = false;
    const reloading = cart.refresh().then(() => (hasEnded = true));
    const fail = await heard;
    // The cart is already free for the customer while refresh itself still waits for the listener.
    expect([cart.state.isBusy, cart.state.isReloadCartLoading, hasEnded]).toEqual([false, false, false]);

    fail();
    // This await also proves that the listener's failure doesn't make refresh reject.
    await reloading;
    expect(refusal()).toBe('');
  });
});

describe('an error at the summary', () => {
  // Each row gives an error, the step it must lead to and the text shown. An empty text means that
  // nothing is said, even where the error has a message, as with the missing consents. Prefixes
  // and tags are removed: 'Broken flow: <b>Brak</b>' is shown as 'Brak'. In the last row the code
  // inside data decides, not the outer '409'.
  it.each([
    [{ code: CartErrorCode.BLACKLIST }, ViewName.CART, ''],
    [{ code: CartErrorCode.CALENDAR_HAS_BEEN_CHANGED }, ViewName.CART_SUMMARY, ''],
    [{ code: CartErrorCode.MISSING_CONSENTS, message: 'x' }, ViewName.CART_SUMMARY, ''],
    [{ code: 'x', message: 'Cart Limitation: za dużo' }, ViewName.CART_SUMMARY, 'za dużo'],
    [{ code: CartErrorCode.SELECTED_POS_UNAVAILABLE, message: 'Zamknięte' }, ViewName.CART_TRANSPORT, 'Zamknięte'],
    [{ code: CartErrorCode.CART_ITEM_NO_STOCK, message: 'Broken flow: <b>Brak</b>' }, ViewName.CART, 'Brak'],
    [
      { code: '409', data: { error_code: CartErrorCode.INVALID_CART_VERSION } },
      ViewName.CART,
      expect.stringContaining('się zmieniła'),
    ],
  ])('%j leads to %s', async (error, view, message) => {
    const { container, refusal } = await startCart([SPEAKER]);
    const stepper = container.get(Checkout.CartStepperService);
    // The steps are walked in order up to the summary, so that a row leading back to the cart or
    // the transport shows a real move.
    await stepper.goToTransport();
    await stepper.goToSummation();
    await vi.waitFor(() => expect(stepper.currentView).toBe(ViewName.CART_SUMMARY));

    // The empty message stands before the spread, so a row's own message replaces it.
    await container.get(Cart.CartErrorService).route(new ApiError({ type: ApiErrorType.CART, message: '', ...error }));
    await vi.waitFor(() => expect([stepper.currentView, refusal()]).toEqual([view, message]));
  });
});
