/*
 * Checks the order services against a sandbox platform, from the paged list through single orders
 * and cancellations to the wording of dates. A test usually takes its services from shopOf, picks
 * past orders by key and injects a fault right before the call that should meet it.
 * CustomerOrdersFiltersService drives the list that CustomerOrdersService holds, so the two are
 * checked together. The last part needs little or no platform and works with fixed times and
 * handmade records.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { RefundKind } from '@/services/customer/OrderListConstants';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { pastOrder } from '../../../sandbox/model/orders/past';
import { createSandbox } from '../../../sandbox';
import { visit } from '../../../sandbox/visit';
import { arrivalInWords } from './arrivalInWords';
import { OrderSortOption } from './CustomerOrdersFiltersService';
import { CustomerOrders } from './identifiers';
import { orderActions } from './orderActions';
import { orderScope } from './orderScope';
import { pickupDeadline, pickupInWords } from './pickupInWords';
import { type AnyOrder, isComplainable, readOrder } from './readOrder';
import type { CustomerOrderItem } from './records';

const STALA = 'stala@example.test';
const SEARCH = '/api/customers/orders/search*';

async function shopOf() {
  const sandbox = createSandbox({ now: 'live' });
  // This request goes to the same sandbox that startShop gets afterwards, so the visit and the app
  // share one world.
  await (
    await visit(sandbox, STALA)
  )('GET /api/customers/summaries');
  const shop = await startShop({ chunks: ['CustomerOrders'], customer: STALA, sandbox });
  const orders = shop.container.get(CustomerOrders.CustomerOrdersService);
  const filters = shop.container.get(CustomerOrders.CustomerOrdersFiltersService);
  // Looks the order up in the sandbox's world, so tests can take its number, id or hash from there
  // instead of fixing them.
  const past = (key: string) => pastOrder(sandbox.world, 5007, key);
  return { ...shop, orders, filters, past };
}

it('scrolls through all orders, each once, also past a page that fails', async () => {
  const { orders, filters, sandbox } = await shopOf();
  await orders.loadOrders();
  expect([orders.state.orders.length, filters.totalPages]).toEqual([10, 3]);

  // When page 2 fails, the ten orders already shown stay and the current page remains 1, so the
  // same page can be asked for again.
  sandbox.fault({ kind: 'status', path: SEARCH, times: 1 });
  await filters.handleChangePagination(2);
  expect([orders.state.orders.length, filters.form.currentPage, orders.state.hasListFailed]).toEqual([10, 1, true]);

  // Two calls for the same page at once must add its orders only once. Pages of 10, 10 and 5 then
  // make 25, and the set of numbers is as large as the list.
  await Promise.all([filters.handleChangePagination(2), filters.handleChangePagination(2)]);
  await filters.handleChangePagination(3);
  expect([new Set(orders.orderNumbers).size, orders.state.orders.length]).toEqual([25, 25]);
  expect(orders.state.hasListFailed).toBe(false);

  const before = orders.orderNumbers;
  // The spy comes after the scrolling, so it records the renewal alone: pages 1, 2 and 3 again
  // with 10 orders each, not one request for 30.
  const search = vi.spyOn(orders.gCustomerOrdersRepository, 'searchOrdersWithPagination');
  expect(await filters.renewPages()).toBe(true);
  expect(orders.orderNumbers).toEqual(before);
  expect(search.mock.calls.map(([, page]) => page)).toEqual([1, 2, 3].map((page) => ({ page, limit: 10 })));
});

it('searches, filters and sorts, and puts no late page under a newer list', async () => {
  const { orders, filters, sandbox, past } = await shopOf();
  await orders.loadOrders();
  // Holds the answer for page 2 back, so that the filtered list is asked for while it is still on
  // its way. Awaiting late afterwards makes sure that the old answer had its chance to do harm
  // before the list is checked.
  sandbox.fault({ kind: 'slow', seconds: 0.05, path: SEARCH, times: 1 });
  const late = filters.handleChangePagination(2);
  const cancelled = orders.state.availableFilters.find(({ name }) => name === 'Anulowane')!;
  await filters.handleChipClick(cancelled);
  await late;
  expect(orders.orderNumbers).toEqual([past('cancelled').number]);
  // The count of the list follows the filter and falls to 1, while the first filter keeps counting
  // all 25 orders.
  expect([orders.state.ordersCount, orders.state.availableFilters[0].order_count]).toEqual([1, 25]);

  filters.resetState();
  expect(filters.appliedSort).toBe(OrderSortOption.PURCHASE_DATE_DESC);
  await filters.setSelectedSortOptionOnChange({ value: OrderSortOption.AMOUNT_ASC });
  const totals = orders.state.orders.map(({ total }) => total!);
  // Sorts a copy, because sort works in place and would otherwise compare the array with itself.
  expect(totals).toEqual([...totals].sort((a, b) => a - b));

  // The characters #, & and % have a meaning of their own in a URL, so the phrase must reach the
  // platform encoded. Finding nothing is an answer and sets no failure flag.
  filters.changeState({ search: 'nie ma #1 & 100%' });
  await filters.handleSearch();
  expect([orders.state.orders.length, orders.state.ordersCount, orders.state.hasListFailed]).toEqual([0, 0, false]);

  // A list that answers another question is worse than none.
  filters.changeState({ search: '' });
  await filters.handleSearch();
  // Unlike a further page that fails, a failed change of filter empties the list, as the orders
  // shown would not belong to the chosen filter.
  sandbox.fault({ kind: 'status', path: SEARCH, times: 1 });
  await filters.handleChipClick(cancelled);
  expect([orders.state.orders.length, orders.state.hasListFailed]).toEqual([0, true]);
});

it('tells an order that is missing from one that could not be loaded, and leaves the list alone', async () => {
  const { orders, sandbox, past } = await shopOf();
  await orders.loadOrders();
  // No order has this number, so the order is null without a failure. The fault further down gives
  // null as well, and hasOrderFailed alone tells the two apart.
  await orders.loadOrderByNumber('1');
  expect([orders.state.order, orders.state.hasOrderFailed]).toEqual([null, false]);

  const { number } = past('one');
  sandbox.fault({ kind: 'status', path: '/api/orders/customer/*', times: 1 });
  await orders.loadOrderByNumber(number);
  expect([orders.state.order, orders.state.hasOrderFailed]).toEqual([null, true]);
  await orders.loadOrderByNumber(number);
  expect([orders.state.order?.number, orders.state.orders.length]).toEqual([number, 10]);
});

it('keeps the orders of two screens and their documents apart, and marks a cancelled one in both', async () => {
  const { container, orders, past } = await shopOf();
  const { ChildContainer } = await import('@/framework/ioc/ChildContainer');
  // Each child container binds its own CustomerOrdersService through orderScope, so first, second
  // and orders are three services with separate states, and loading an order in one leaves the
  // others as they are.
  const [first, second] = [1, 2].map(() => {
    const own = new ChildContainer(container);
    own.expand(orderScope);
    return own.get(CustomerOrders.CustomerOrdersService);
  });
  const [washer, cancellable] = [past('washer'), past('in-progress')];
  await Promise.all([first.loadOrderByNumber(washer.number), second.loadOrderByNumber(cancellable.number)]);
  expect([first, second].map(({ state }) => state.order?.number)).toEqual([washer.number, cancellable.number]);

  const file = await first.downloadVat(first.state.order!.invoice_hashes![0]);
  expect(file?.filename).toContain(String(washer.id));
  // A hash that belongs to no document gives null and leaves no blob behind in the state.
  expect(await first.downloadVat('unknown')).toBeNull();
  expect(first.state.vat.blob).toBeNull();

  await orders.loadOrders();
  // The cancellation runs in second, yet the list held by orders has to mark its entry too. The
  // marks may follow a little after the call has returned, hence the polling.
  await second.cancelOrderByHash(cancellable.unique_hash);
  const isMarked = () => {
    const listed = orders.state.orders.find(({ id }) => id === cancellable.id);
    return [listed, second.state.order].map((order) => order?._embedded?.is_during_cancellation);
  };
  await expect.poll(isMarked).toEqual([true, true]);
  expect(await second.cancelOrderByHash(cancellable.unique_hash)).toBe(Outcome.NOT_DONE);
});

it('asks the platform about a cancelled order whose answer was lost, also at the second try', async () => {
  const { orders, sandbox, past } = await shopOf();
  await orders.loadOrders();
  const cancel = '/api/orders/*/cancel';
  const [order, other] = [past('in-progress'), past('unpaid')];
  // Finds the entry in the list anew at each call, since an entry kept from earlier might no
  // longer be the one in the state.
  const isPayable = ({ id }: typeof order) =>
    readOrder(orders.state.orders.find((entry) => entry.id === id)!).isPayable;

  // The platform has cancelled the order but its answer is lost; asking for the order settles it,
  // so the outcome is DONE. With an error status the order proves not to be cancelled, which gives
  // NOT_DONE.
  sandbox.fault({ kind: 'lose-answer', path: cancel, times: 1 });
  expect(await orders.cancelOrderByHash(order.unique_hash)).toBe(Outcome.DONE);
  sandbox.fault({ kind: 'status', path: cancel, times: 1 });
  expect(await orders.cancelOrderByHash(other.unique_hash)).toBe(Outcome.NOT_DONE);

  // Both the answer and the question after it get lost, so the outcome is UNKNOWN and the entry
  // stays payable for now. The second try finds the order cancelled already and reports DONE.
  sandbox.fault({ kind: 'lose-answer', path: cancel, times: 1 });
  sandbox.fault({ kind: 'drop', path: '/api/orders/customer/*', times: 1 });
  expect(await orders.cancelOrderByHash(other.unique_hash)).toBe(Outcome.UNKNOWN);
  expect(isPayable(other)).toBe(true);
  expect(await orders.cancelOrderByHash(other.unique_hash)).toBe(Outcome.DONE);
  await expect.poll(() => isPayable(other)).toBe(false);
});

it('offers nobody to pay for an order that turns out to be cancelled a little later', async () => {
  const { orders, sandbox, past } = await shopOf();
  await orders.loadOrders();
  const { id, unique_hash: hash } = past('unpaid');
  const isPayable = () => readOrder(orders.state.orders.find((entry) => entry.id === id)!).isPayable;
  sandbox.fault({ kind: 'lose-answer', path: '/api/orders/*/cancel', times: 1 });
  sandbox.fault({ kind: 'drop', path: '/api/orders/customer/*', times: 1 });
  // Faked before the cancellation, so that a timer set by the service is one the test can move on.
  // Ten seconds then pass at once, and without another call the order stops being payable.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  expect(await orders.cancelOrderByHash(hash)).toBe(Outcome.UNKNOWN);
  expect(isPayable()).toBe(true);
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  await expect.poll(isPayable).toBe(false);
});

// The columns are the order's key, its actions in the list, those on its own screen, and what else
// is possible; an empty text means nothing. For "transfer" the proforma shows up only on the
// order's screen, because readOrder reports it for whole orders alone. For "being-cancelled" both
// pay and cancel go, as each needs an order that nobody is cancelling.
it.each([
  ['unpaid', 'pay details cancel', 'pay cancel', ''],
  ['transfer', 'pay details cancel', 'pay proforma cancel', ''],
  ['being-cancelled', 'details', '', ''],
  ['on-the-way', 'details track', '', 'follow, see its day'],
  ['in-qx-box', 'details track qxBoxCode', '', 'follow'],
  ['within-an-hour', 'details shopCode', '', 'follow'],
  ['washer', 'details history invoice', 'history invoice', 'follow, complain'],
  ['vacuum', 'details history proofs', 'history proofs', 'follow, complain'],
  ['cancelled', 'details history', 'history', ''],
])('offers for the order "%s" what can be done with it: %s', async (key, inList, onItsScreen, besides) => {
  const { container, orders, past } = await shopOf();
  const { number } = past(key);
  // Searching for the number leaves the wanted order first in the list, so the same order is at
  // hand in both shapes, as a list entry and as a whole order.
  await Promise.all([orders.loadOrders({ phrase: number }), orders.loadOrderByNumber(number)]);
  const namesFor = (order: AnyOrder, isList: boolean) =>
    orderActions(readOrder(order), { isList, isNew: true, canBuyAgain: false, canRate: false }).map(({ name }) => name);
  expect(namesFor(orders.state.orders[0], true).join(' ')).toBe(inList);
  const { order } = orders.state;
  expect(namesFor(order!, false).join(' ')).toBe(onItsScreen);

  const arrivals = container.get(CustomerOrders.OrderArrivalsService);
  await arrivals.load(orders.state.orders[0]);
  // The order of these keys is the order of the words in the table's last column.
  const offered = {
    follow: readOrder(order!).isFollowable,
    complain: isComplainable(order!.status, order!.created_at),
    'see its day': arrivals.dayOf(orders.state.orders[0]) !== '',
  };
  const names = Object.entries(offered).flatMap(([name, isOffered]) => (isOffered ? name : []));
  expect(names.join(', ')).toBe(besides);
});

it('reads an order all the same when the platform leaves something of it out', async () => {
  const { orders, past } = await shopOf();
  const { number } = past('washer');
  await Promise.all([orders.loadOrders({ phrase: number }), orders.loadOrderByNumber(number)]);
  for (const order of [orders.state.orders[0], orders.state.order!]) {
    // Sets one field at a time to null, in both shapes of the order. The field's name goes along
    // as the message, so a failure tells which one broke the reading.
    for (const field of Object.keys(order)) expect(() => readOrder({ ...order, [field]: null }), field).not.toThrow();
  }
});

it('does without the day of an order while nobody can tell it', async () => {
  const { container, orders, past, sandbox } = await shopOf();
  await orders.loadOrders({ phrase: past('on-the-way').number });
  const [order] = orders.state.orders;
  const arrivals = container.get(CustomerOrders.OrderArrivalsService);
  // Only the first request fails. The failure must not be remembered as an answer, so loading the
  // same order again brings its day.
  sandbox.fault({ kind: 'status', path: '/api/orders/customer/*', times: 1 });
  await arrivals.load(order);
  expect(arrivals.dayOf(order)).toBe('');
  await arrivals.load(order);
  expect(arrivals.dayOf(order)).not.toBe('');
});

it("names a locker's weekend as a whole, until the shop's Sunday is over", async () => {
  const { container } = await shopOf();
  // Registered before the clock is changed, so the real time comes back even if an expectation
  // fails.
  onTestFinished(() => void vi.useRealTimers());
  const at = (time: string, transport: string) => {
    // The offset makes these times of the shop's clock. Monday 00:30 there is still Sunday 23:30
    // in UTC, so the empty text at the end shows that the shop's day counts. 21 March 2026 is a
    // Saturday; the locker's text lasts through Sunday, while the courier's ends with Saturday.
    vi.setSystemTime(new Date(`${time}+01:00`));
    return arrivalInWords(container.get(Korvo.TranslationService), '2026-03-21', transport);
  };
  expect([at('2026-03-20T10:00', 'inpost'), at('2026-03-20T10:00', 'kurier')]).toEqual([
    'w weekend 21–22 marca',
    'jutro, 21 marca',
  ]);
  expect([at('2026-03-22T23:30', 'inpost'), at('2026-03-22T00:30', 'kurier')]).toEqual(['w weekend 21–22 marca', '']);
  expect(at('2026-03-23T00:30', 'inpost')).toBe('');
});

it('says until when an order waits to be picked up', async () => {
  const { container, orders, past } = await shopOf();
  await orders.loadOrders({ phrase: past('in-qx-box').number });
  const [order] = orders.state.orders;
  const arrivals = container.get(CustomerOrders.OrderArrivalsService);
  await arrivals.load(order);
  const texts = container.get(Korvo.TranslationService);
  // The deadline is 48 hours after 2 March 10:00, so 4 March 10:00. At 23:00 on 3 March only
  // eleven hours are left, but the text says tomorrow because calendar days are counted. An hour
  // past the deadline nothing is said.
  const at = (time: string) =>
    pickupInWords(texts, pickupDeadline('2026-03-02T10:00:00+01:00'), new Date(`${time}+01:00`));
  expect(arrivals.readySince(order)).not.toBe('');
  expect(['2026-03-02T11:00', '2026-03-03T23:00', '2026-03-04T09:00', '2026-03-04T11:00'].map(at)).toEqual([
    'odbierz do 4 marca',
    'odbierz do jutra, 4 marca',
    'odbierz dziś do 10:00',
    '',
  ]);
});

it('takes a complaint about an order that should have come', () => {
  const onTheWay = { status_code: 'frontend_on_the_way', status_type: 2 };
  // Fourteen days from 2 March 10:00 end on 16 March 10:00, so on the 15th the order may still be
  // coming and on the 17th it is overdue.
  const at = (time: string) => isComplainable(onTheWay, '2026-03-02T10:00:00+01:00', new Date(time).getTime());
  expect([at('2026-03-15'), at('2026-03-17')]).toEqual([false, true]);
});

it('sums up the returns and complaints of a line and its parts', async () => {
  const { container } = await shopOf();
  const context = container.get(CustomerOrders.OrderRefundsContextService);
  const part = { id: 7, refunds: [{ type: 'refund', hash: 'a' }], refund_data: { refund: ['Zwrot'] } };
  // The line shares the refund with hash 'a' with its part, while its complaint has no hash: it
  // counts as a complaint but has no details to open. The part's status 'Zwrot' stays out of the
  // line's own statuses and comes from getSubItemsData.
  const item = { refunds: [...part.refunds, { type: 'complaint' }], refund_data: { refund: ['Z'], complaint: ['R'] } };
  context.setState({ order_item: item, sub_items: [part] } as CustomerOrderItem);
  expect(context.allStatuses).toEqual(['R', 'Z']);
  expect([context.isRefundDetails, context.isComplaintDetails, context.hasComplaints]).toEqual([true, false, true]);
  expect(context.sameSubItemsRefundDetails).toBe(true);
  expect(context.getSubItemsData(7)).toMatchObject({ allStatuses: ['Zwrot'], refundDetailsHash: 'a' });
  // The service is bound as transient, so this get makes a new one that knows nothing of the state
  // set above.
  expect(container.get(CustomerOrders.OrderRefundsContextService).hasRefunds).toBe(false);
  // Two complaints lead to the tab of filed complaints, with no single hash among the parameters.
  await context.redirectToComplaint(['a', 'b'].map((hash) => ({ type: RefundKind.COMPLAINT, hash })));
  const { viewsParams } = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  expect(viewsParams.at(-1)).toEqual({ viewName: ViewName.ACCOUNT_COMPLAINTS_PREVIEW, openTab: 'FiledComplaints' });
});
