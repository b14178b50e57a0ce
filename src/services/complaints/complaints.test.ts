import { expect, it, onTestFinished, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../sandbox';
import { writeComplaint } from '../../../sandbox/complaintSteps';
import { pastComplaint } from '../../../sandbox/model/complaints/pastComplaints';
import { billingDocumentsOf } from '../../../sandbox/model/orders/billingDocuments';
import { guestOrder, pastOrder } from '../../../sandbox/model/orders/past';
import { visit } from '../../../sandbox/visit';
import { Ondrel } from '@/api/identifiers';
import { Deferred } from '@/framework/events/Deferred';
import { ChildContainer } from '@/framework/ioc/ChildContainer';
import { Common } from '@/services/common/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { ComplaintUtilsService } from './ComplaintUtilsService';
import { filedComplaintScope } from './filed/filedComplaintScope';
import { Complaints } from './identifiers';
import { OrderType } from './lists/ComplaintListConstants';

async function shopOf(customer?: string) {
  const sandbox = createSandbox({ now: 'live' });
  if (customer) {
    const api = await visit(sandbox, customer);
    await api('GET /api/customers/summaries');
  }
  const shop = await startShop({ chunks: ['Complaints'], customer, sandbox });
  const get = shop.container.get.bind(shop.container);
  const tabs = get(Navigation.MainTabsService);
  const screen = () => [tabs.state.activeTab, tabs.getViewStackForActiveTab()?.currentViewName];
  return { ...shop, get, tabs, screen, utils: get(Complaints.ComplaintUtilsService) };
}

it('opens the first step in the account for what the customer has bought, and stays where it is refused', async () => {
  const { get, sandbox, screen, utils, tabs } = await shopOf('stala@example.test');
  const { number, addresses } = pastOrder(sandbox.world, 5007, 'one');
  expect(await utils.openReportView({ number, email: 'inny@example.test' }, OrderType.ONLINE)).toBe(false);
  expect([screen()[0], utils.reasonOfFailure]).toEqual([TabNames.TAB_HOME, null]);
  expect(utils.state.isLoading.openReportView).toBe(false);

  const order = { number, email: addresses!.main!.email };
  const numbers = get(Complaints.ComplaintOrderNumberService);
  numbers.resetOrderData();
  vi.spyOn(utils.gMarketplaceComplaintTimeExceededService, 'get').mockRejectedValueOnce(new Error('No connection'));
  expect(await utils.openReportView(order, OrderType.ONLINE)).toBe(false);
  expect([numbers.state.isError, utils.reasonOfFailure]).toEqual([true, expect.any(String)]);

  sandbox.fault({ kind: 'lose-answer', path: '/api/refund-complaint/order-email', times: 1 });
  expect(await utils.openReportView(order, OrderType.ONLINE)).toBe(true);
  expect(screen()).toEqual([TabNames.TAB_ACCOUNT, ViewName.COMPLAINT_CATEGORIES]);
  // A refused one has taken the answers of the former, whose steps go with them.
  const stack = tabs.getViewStackForTab(TabNames.TAB_ACCOUNT)!;
  await stack.push(ViewName.ACCOUNT_COMPLAINTS_PREVIEW);
  expect(await utils.openReportView({ number, email: 'inny@example.test' }, OrderType.ONLINE)).toBe(false);
  expect(stack.viewsParams.map(({ viewName }) => viewName)).not.toContain(ViewName.COMPLAINT_CATEGORIES);
  const purchase = sandbox.world.shopPurchases.find(({ lines }) => lines.length > 2)!;
  expect(await utils.openReportView(purchase, OrderType.INSHOP)).toBe(true);
  expect(stack.viewsParams.filter(({ viewName }) => viewName === ViewName.COMPLAINT_CATEGORIES)).toHaveLength(1);

  // Each attempt has a draft of its own, and the latest is the one that is written.
  expect(Object.values(sandbox.world.complaintDrafts)).toHaveLength(3);
  const fields = get(Complaints.ComplaintFieldsService);
  expect(await fields.fieldConfigs()).toBe(true);
  await fields.setField('description', 'Nie działa');
  const draft = Object.values(sandbox.world.complaintDrafts).find((it) => it.purchase === purchase.number);
  expect(draft!.fields).toEqual({ description: 'Nie działa' });
  const [token] = Object.entries(sandbox.world.complaintDrafts).find(([, it]) => it === draft)!;
  await writeComplaint(await visit(sandbox, 'stala@example.test'), token);
  const service = get(Complaints.ComplaintService);
  await service.saveComplaint();
  expect(sandbox.world.complaints[service.state.complaintInfo.hash].purchase).toBe(purchase.number);
});

it('takes complaints also after a start at which nobody could say whether it does', async () => {
  const sandbox = createSandbox({ now: 'live' });
  sandbox.fault({ kind: 'status', path: '/api/control-panel/mobile_app_new_complaints', times: 2 });
  const { container } = await startShop({ chunks: ['Complaints'], sandbox });
  const utils = container.get(Complaints.ComplaintUtilsService);
  expect(utils.complaintsView).toBe(ViewName.ACCOUNT_COMPLAINTS_TMP);
  await utils.untilViewsAreKnown();
  expect(utils.complaintsView).toBe(ViewName.ACCOUNT_COMPLAINTS);
});

it('waits for the first answer, however late, to say whether the shop takes them, and for none after a yes', async () => {
  const { container } = await startShop({ chunks: ['Complaints'] });
  const answer = new Deferred<boolean>();
  const ask = vi.spyOn(container.get(Common.ControlPanelService), 'getBooleanValue').mockReturnValue(answer.promise);
  const started = new ChildContainer(container);
  started.bind(Complaints.ComplaintUtilsService, ComplaintUtilsService);
  started.flushQueue();
  const utils = started.get(Complaints.ComplaintUtilsService);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const areKnown = vi.fn();
  const waiting = utils.untilViewsAreKnown().then(areKnown);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(areKnown).not.toHaveBeenCalled();
  answer.resolve(true);
  await waiting;
  expect(utils.complaintsView).toBe(ViewName.ACCOUNT_COMPLAINTS);

  ask.mockReturnValue(new Promise(() => undefined));
  void utils.untilViewsAreKnown().then(areKnown);
  await vi.advanceTimersByTimeAsync(0);
  expect(areKnown).toHaveBeenCalledTimes(2);
});

it('opens nothing for whoever has gone on meanwhile, and lets them begin another', async () => {
  const { sandbox, screen, utils, tabs } = await shopOf('stala@example.test');
  const [first, second] = sandbox.world.shopPurchases.filter(({ lines }) => lines.length > 2);
  const left = utils.openReportView(first, OrderType.INSHOP);
  await tabs.setActiveTab(TabNames.TAB_CATEGORIES);
  const begun = utils.openReportView(second ?? first, OrderType.INSHOP);
  expect(await left).toBe(true);
  expect(screen()[0]).toBe(TabNames.TAB_CATEGORIES);
  expect(await begun).toBe(true);
  expect(screen()).toEqual([TabNames.TAB_ACCOUNT, ViewName.COMPLAINT_CATEGORIES]);
});

it('takes a guest’s number with what proves the purchase, and nothing less', async () => {
  const { get, sandbox } = await shopOf();
  const { number, addresses } = guestOrder(sandbox);
  const service = get(Complaints.ComplaintOrderNumberService);
  await service.loadOrderRegexes();
  const { form } = service.state;
  form.orderNumber = number;
  expect(service.orderNumberType).toBe('online');
  await expect(service.setOrderNumber()).rejects.toThrow('Nothing proves');
  expect(service.state.isError).toBe(true);
  form.email = addresses!.main!.email!;
  await service.setOrderNumber();
  expect(service.state.isError).toBe(false);

  const receipt = sandbox.world.shopPurchases.at(-1)!;
  Object.assign(form, { orderNumber: receipt.number.toLowerCase(), sum: '0' });
  expect(service.orderNumberType).toBe('offline');
  await expect(service.setOrderNumber()).rejects.toThrow('Nothing proves');
  form.sum = String(receipt.total / 100);
  await service.setOrderNumber();
});

it.each([
  [{ kind: 'status', status: 500 }, 'Nie możemy tego teraz sprawdzić. Spróbuj ponownie za chwilę.'],
  [{ kind: 'drop' }, 'Nie możemy tego teraz sprawdzić. Spróbuj ponownie za chwilę.'],
  [{ kind: 'status', status: 404 }, null],
] as const)(
  'says nothing against a guest’s number unless the platform knows no such purchase: %j',
  async (fault, why) => {
    const { get, sandbox } = await shopOf();
    sandbox.fault({ ...fault, path: '/api/refund-complaint/*' });
    const service = get(Complaints.ComplaintOrderNumberService);
    await service.setOrderNumberByNumberAndSum('S104/000026020016', 150);
    expect(service.state).toMatchObject({ isError: true, errorMessage: why });
  },
);

it('takes every receipt and invoice that stands in the account', async () => {
  const { get, sandbox } = await shopOf('stala@example.test');
  const { number, customer, total } = sandbox.world.shopPurchases[0];
  const documents = billingDocumentsOf(sandbox.world, sandbox.world.customers[customer!]);
  expect(documents).toContainEqual(expect.objectContaining({ number, amount: total }));
  const service = get(Complaints.ComplaintOrderNumberService);
  for (const document of documents) {
    await service.setOrderNumberByNumberAndSum(document.number, document.amount, false);
    expect(service.state.isError, document.number).toBe(false);
  }
});

it('tells an order from a document by its look where the shop has set no patterns', async () => {
  const { get, sandbox } = await shopOf();
  for (const key of ['invoice_regex', 'receipt_regex', 'online_order_regex']) delete sandbox.world.controlValues[key];
  const service = get(Complaints.ComplaintOrderNumberService);
  await service.loadOrderRegexes();
  const typeOf = (number: string) => {
    service.state.form.orderNumber = number;
    return service.orderNumberType;
  };
  expect(['26000000001', 'S101/000026020011', 'FS/2026/1', 'x'].map(typeOf)).toEqual([
    'online',
    'offline',
    'offline',
    '',
  ]);
});

it('shows the orders of the last search alone', async () => {
  const { get, requests, sandbox } = await shopOf('stala@example.test');
  const lists = get(Complaints.CustomerComplaintListService);
  const search = get(Complaints.OrdersSearchFormService);
  await lists.loadOnlineOrders();
  expect(lists.state.onlineOrders!.elements).toHaveLength(10);
  const { number } = pastOrder(sandbox.world, 5007, 'washer');
  const nextPage = lists.loadOnlineOrders({ loadIncremental: true });
  search.setSearchValue(number);
  await Promise.all([nextPage, search.handleSubmit()]);
  expect(lists.state.onlineOrders!.elements.map((order) => order.number)).toEqual([number]);
  const renewal = async () => {
    const sent = requests.length;
    return [await lists.renewOrders(), requests.length - sent];
  };
  expect(await renewal()).toEqual([true, 0]);
  await search.handleClear();
  expect(await renewal()).toEqual([true, 2]);
  await lists.loadOnlineOrders({ loadIncremental: true });
  expect(lists.state.onlineOrders!.elements).toHaveLength(14);
  expect(await renewal()).toEqual([true, 0]);

  // Those would pass for what was looked for.
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/orders*', times: 1 });
  search.setSearchValue(number);
  await search.handleSubmit();
  expect([lists.state.isErrorOnlineOrders, lists.state.onlineOrders]).toEqual([true, null]);
  await search.handleSubmit();
  expect(lists.state.onlineOrders!.elements).toHaveLength(1);

  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/list*', times: 1 });
  await lists.loadInProgressList();
  expect([lists.state.isErrorInProgressList, lists.state.itemsInProgress]).toEqual([true, null]);
});

it('renews what was filed with all pages that are there', async () => {
  const { get, sandbox } = await shopOf('stala@example.test');
  const lists = get(Complaints.CustomerComplaintListService);
  await Promise.all([lists.loadInProgressList(), lists.loadCompletedList()]);
  await lists.loadInProgressList({ loadIncremental: true });
  const numbers = () => lists.state.itemsInProgress!.elements.map(({ number }) => number);
  const before = numbers();
  expect(before.length).toBeGreaterThan(5);
  const [ended] = Object.values(sandbox.world.complaints).filter(({ number }) => number === before.at(-2));
  await (
    await visit(sandbox, 'stala@example.test')
  )('PUT /api/refund-complaint/finish', {
    hash: ended.hash,
    complaintFinishReason: 'Inny',
    complaintFinishReasonDetails: 'Już działa',
  });

  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/list*', times: 1 });
  expect([await lists.renewFiledLists(), numbers()]).toEqual([false, before]);
  expect([await lists.renewFiledLists(), numbers()]).toEqual([
    true,
    before.filter((number) => number !== ended.number),
  ]);
  expect(lists.state.itemsCompleted!.elements.map(({ number }) => number)).toContain(ended.number);
});

it('shows one complaint, saves it, and withdraws it', async () => {
  const { container, sandbox } = await shopOf('stala@example.test');
  const scope = new ChildContainer(container);
  scope.expand(filedComplaintScope);
  const filed = scope.get(Complaints.FiledComplaintService);
  const { hash, number } = pastComplaint(sandbox.world, 'photos');
  await filed.load(hash);
  const { complaintData } = filed.state;
  expect(complaintData).toMatchObject({ refundNumber: number, barcode: '', orderType: 'online' });
  expect(complaintData!.clientAddress).toMatchObject({ postCode: expect.any(String), phoneNumber: expect.any(String) });
  expect(complaintData!.clientAddress).not.toHaveProperty('isoCity');
  expect(filed.getFieldByCode('claim_type')!.name).toBe('Rodzaj roszczenia');
  const picture = await sandbox.fetch(
    container.get(Ondrel.OndrelApiService).resolveURL(complaintData!.attachments![0].link),
  );
  expect(picture.headers.get('content-type')).toContain('image');

  const close = scope.get(Complaints.ComplaintCloseService);
  close.reasonDetails = 'Już działa';
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/finish', times: 1 });
  await close.closeComplaint(hash);
  expect(close.state).toMatchObject({ isError: true, isOutcomeUnknown: false });
  sandbox.fault({ kind: 'lose-answer', path: '/api/refund-complaint/finish', times: 1 });
  await close.closeComplaint(hash);
  expect(close.state.isError).toBe(false);
  await filed.load(hash);
  expect(filed.isInProgress).toBe(false);
});

it('finds a complaint by its number, and all of it by the e-mail address too', async () => {
  const { get, sandbox, screen, utils } = await shopOf();
  await (
    await visit(sandbox, 'stala@example.test')
  )('GET /api/customers/summaries');
  const { number, email, hash } = pastComplaint(sandbox.world, 'home');
  const service = get(Complaints.ComplaintDetailsService);
  await service.loadComplaintStatusData(number);
  expect(service.state.status.data!.name).toBe('Sprawdzamy reklamację');
  await expect(service.loadComplaintDetailsData(number, 'x@example.test')).rejects.toThrow('COMPLAINT_NOT_FOUND');
  expect(service.state.details).toEqual({ data: null, isError: true });
  await service.loadComplaintDetailsData(number, email);
  expect(service.state.details.data).toEqual({ hash });
  await utils.openComplaintDetailsView(hash);
  expect(screen()).toEqual([TabNames.TAB_ACCOUNT, ViewName.COMPLAINT_DETAILS]);
});
