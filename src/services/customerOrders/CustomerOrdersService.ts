import { format, parseISO } from 'date-fns';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive, Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { sleep } from '@/framework/utils/time/sleep';
import type { AdServerService } from '@/services/content/AdServerService';
import type { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import type { AdServerEntry, CmsPage } from '@/services/content/records';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { OrdersOwner } from '@/services/customer/OrderListConstants';
import { Opinions } from '@/services/opinions/identifiers';
import type { CustomerReviewsService } from '@/services/opinions/customer/CustomerReviewsService';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { AvailabilityKind, AvailabilityName } from '@/services/product/offer/offerValues';
import type { Offer } from '@/services/product/records';
import type { CustomerOrdersRepository } from './CustomerOrdersRepository';
import { OrderCancellationFinishedEvent, OrderCancellationStartedEvent } from './events';
import { CustomerOrders } from './identifiers';
import { readOrder } from './readOrder';
import {
  type CancellationAnswer,
  type CustomerOrder,
  type CustomerOrderListEntry,
  type OrderDocumentFile,
  OrderFrontendStatus,
  type OrderHistoryEntry,
  type OrdersFilter,
  type OrdersPage,
  type OrderStatusGroupFilter,
} from './records';

/** Of the chip for orders of every status. */
export const ALL_STATUSES = 0;

/** After a cancellation of which nobody knows how it ended, in milliseconds. */
const SECOND_LOOK = 10_000;

type DocumentKind = 'proforma' | 'vat' | 'receipt' | 'airConditionerStatement';

const E_CODES: (string | undefined)[] = [
  AvailabilityName.E_CODE,
  AvailabilityName.E_CODE_VAT,
  AvailabilityName.E_CODE_VAT_0,
  AvailabilityName.E_CODE_MARKETPLACE,
];
const DIGITAL: (string | undefined)[] = [AvailabilityKind.ELECTRONIC_PRODUCT, AvailabilityKind.GIFT_CARD];
const DAYS = ['niedziela', 'poniedziałek', 'wtorek', 'środa', 'czwartek', 'piątek', 'sobota'];

const noFile = (): OrderDocumentFile => ({ filename: '', blob: null });

const initialState = () => ({
  orders: [] as readonly CustomerOrderListEntry[],
  ordersConnected: [] as readonly CustomerOrderListEntry[],
  newestOrders: [] as readonly CustomerOrderListEntry[],
  ordersCount: 0,
  newestOrdersCount: 3,
  ordersPerPage: 10,
  order: null as CustomerOrder | null,
  availableFilters: [] as OrderStatusGroupFilter[],
  activeFilters: [] as number[],
  isLoading: true,
  isOrderLoading: true,
  isOrderConnectedLoading: false,
  isHistoryOrderStatusTraceLoading: false,
  /** The last operation failed. */
  isError: false,
  /** The list that was asked for last, or its next page, couldn't be had. What is shown stays. */
  hasListFailed: false,
  /** The list is from before: a newer one is on its way, or couldn't be had. */
  isListOutdated: false,
  /** The order couldn't be loaded; one that doesn't exist leaves `order` null without this. */
  hasOrderFailed: false,
  errorMessage: null as string | null,
  historyOrderStatusTrace: [] as OrderHistoryEntry[],
  orderInfo: { message: '', orderNumber: '' } as CancellationAnswer,
  proforma: noFile(),
  vat: noFile(),
  receipt: noFile(),
  airConditionerStatement: noFile(),
  ordersMoreInfoContent: null as CmsPage | null,
  adServer: null as AdServerEntry[] | null,
});

/**
 * A customer's orders: the list, one whole order with its documents and history, and cancelling.
 * A screen of one order binds an instance of its own (`orderScope`), so that no two show each other's.
 */
export class CustomerOrdersService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Content.AdServerService) readonly gAdServerService!: AdServerService;
  @inject(Content.CMSService) readonly gCMSService!: CMSService;
  @inject(CustomerOrders.CustomerOrdersRepository) readonly gCustomerOrdersRepository!: CustomerOrdersRepository;
  @injectLater('Opinions', Opinions.CustomerReviewsService)
  readonly gCustomerReviewsService!: Later<CustomerReviewsService>;

  readonly defaultAllStatusesFilterId = ALL_STATUSES;
  readonly maxSearchInputLength = 512;
  readonly isMobileApp = true;

  @OfCustomer() @Serializable('Customer:CustomerOrdersService.state') private fState = initialState();
  /** The note on products that come by e-mail. */
  @OfCustomer() @Reactive() private fExtState = { hasECodeProduct: false, additionalDelivery: null as string | null };
  /** What the orders in the list answer. */
  @OfCustomer() private fQuestion: unknown = null;
  /** Which order is in front, or on its way. */
  @OfCustomer() private fWanted: unknown = null;
  /** Which order or invoice each held document belongs to. */
  @OfCustomer() private fOwners: Partial<Record<DocumentKind, number | string>> = {};

  private readonly fLists = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));
  private readonly fOrders = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { isOrderLoading: isLoading, hasOrderFailed: isError }),
  );
  private readonly fConnected = new Requests(
    this,
    ({ isLoading }) => (this.fState.isOrderConnectedLoading = isLoading),
  );
  private readonly fHistory = new Requests(
    this,
    ({ isLoading }) => (this.fState.isHistoryOrderStatusTraceLoading = isLoading),
  );
  private readonly fOthers = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get extState(): Readonly<typeof this.fExtState> {
    return this.fExtState;
  }

  get orderNumbers(): string[] {
    return this.fState.orders.map(({ number }) => number);
  }

  get isOrderHasQXBoxTransport(): boolean {
    const { transport, transport_address: address } = this.fState.order ?? {};
    const isShown = Boolean(Number(transport?.front_parameters?.show_qx_box)) && Boolean(address?.first_name);
    return isShown || transport?.code === 'qx_box';
  }

  get isDigitalProduct(): boolean {
    return this.offers.some((offer) => DIGITAL.includes(offer.availability?.type));
  }

  get isProduct(): boolean {
    return this.offers.some((offer) => !DIGITAL.includes(offer.availability?.type));
  }

  private get offers(): Offer[] {
    const items = this.fState.order?.items?.elements ?? [];
    return items.flatMap((item) => item.order_item?._embedded?.offer ?? []);
  }

  // ── The list ───────────────────────────────────────────────────────────────────────────────────────────

  /**
   * One page or several; the first one replaces the list, others join it. True when it has come: after a failure the list
   * stays as it was, unless it would answer another question than the one asked.
   */
  async loadOrders(
    filter: OrdersFilter = {},
    { page = 1, limit = this.fState.ordersPerPage, pages = 1 }: OrdersPage = {},
    withLoading = true,
    sort?: string,
  ): Promise<boolean> {
    const question = { filter, sort };
    // One by one, since the platform may limit what a page holds.
    const numbers = Array.from({ length: pages }, (_, index) => page + index);
    const ask = (number: number) =>
      this.gCustomerOrdersRepository.searchOrdersWithPagination(filter, { page: number, limit }, sort);
    let isDone = false;
    const isFirst = page === 1;
    this.fState.hasListFailed = false;
    this.fState.isListOutdated ||= isFirst && this.fState.orders.length > 0;
    // Joining keeps a page from being asked for twice, and from landing under a newer list.
    const request = (isFirst ? this.fLists.load : this.fLists.share).bind(this.fLists);
    await request(
      'loadOrders',
      () => Promise.all(numbers.map((number) => ask(number))),
      (answers) => {
        const { total_count: total = 0, orders_filters: groups } = answers[0];
        this.fQuestion = question;
        answers.forEach(({ elements }, index) => this.setOrdersToState(elements, numbers[index]));
        this.setAvailableFilters(groups ?? [], total);
        this.setOrdersCount(total);
        Object.assign(this.fState, { isError: false, hasListFailed: false, isListOutdated: false });
        isDone = true;
      },
      {
        isQuiet: !withLoading,
        onError: () => {
          if (isFirst && !isEqual(question, this.fQuestion)) this.fState.orders = [];
          Object.assign(this.fState, { isError: true, hasListFailed: true });
        },
      },
    );
    return isDone;
  }

  /** Loads the orders, and in the background which of their products wait for a review. */
  async loadOrdersWithReviews(
    filter: OrdersFilter = {},
    pagination: OrdersPage = {},
    withLoading = true,
    sort?: string,
  ): Promise<boolean> {
    const isMore = (pagination.page ?? 1) > 1;
    const known = new Set(isMore ? this.orderNumbers : []);
    const isDone = await this.loadOrders(filter, pagination, withLoading, sort);
    if (isDone)
      void this.loadReviewsToAdd(
        this.orderNumbers.filter((number) => !known.has(number)),
        isMore,
      );
    return isDone;
  }

  /** Of all orders of the list, or only of those that have joined it. */
  async loadReviewsToAdd(orderNumbers = this.orderNumbers, isMore = false): Promise<void> {
    if (orderNumbers.length === 0) return;
    await this.fOthers.write('loadReviewsToAdd', async () => {
      const reviews = await this.gCustomerReviewsService.get();
      await reviews.loadReviewsOfOrders(orderNumbers, isMore);
    });
  }

  /** The first so many, whatever the list shows. */
  loadNewestOrders(limit = this.fState.newestOrdersCount): Promise<void> {
    return this.fOthers.load(
      'loadNewestOrders',
      () => this.gCustomerOrdersRepository.getOrdersWithPagination({}, { page: 1, limit }),
      ({ elements }) => (this.fState.newestOrders = Object.freeze(elements)),
      {
        tag: 'CustomerOrdersService:loadNewestOrders',
        message: 'Failed to load newest orders',
        level: 'error',
        onError: () => Object.assign(this.fState, { newestOrders: [], isError: true }),
      },
    );
  }

  async loadConnectedOrderByNumber(number: string, scope = OrdersOwner.DEFAULT): Promise<void> {
    this.fState.ordersConnected = [];
    await this.fConnected.load(
      'loadConnectedOrderByNumber',
      () => this.gCustomerOrdersRepository.getOrders({ orders_numbers: [number] }, scope),
      ({ elements }) => (this.fState.ordersConnected = elements.filter((order) => order.number === number)),
      {
        tag: 'Load connected order by hash error',
        level: 'error',
        onError: () => (this.fState.isError = true),
      },
    );
  }

  setOrdersToState(entries: CustomerOrderListEntry[], page = 1): void {
    // An order placed meanwhile moves others onto the next page, where they come again.
    const held = page === 1 ? [] : this.fState.orders;
    const isNew = ({ id }: CustomerOrderListEntry) => !held.some((order) => order.id === id);
    this.fState.orders = Object.freeze([...held, ...entries.filter(isNew)]);
  }

  prepareExtendedAvailableFilters(groups: OrderStatusGroupFilter[], total: number): OrderStatusGroupFilter[] {
    return [{ id: ALL_STATUSES, name: 'Wszystkie', order_count: total }, ...groups];
  }

  setAvailableFilters(groups: OrderStatusGroupFilter[], total: number): void {
    this.fState.availableFilters = this.prepareExtendedAvailableFilters(groups, total);
  }

  setActiveFilters(ids: number[]): void {
    this.fState.activeFilters = ids;
  }

  /** One status group at a time; that of all orders clears the choice, and a second tap changes nothing. */
  toggleFilter(id: number): void {
    this.fState.activeFilters = id === ALL_STATUSES ? [] : [id];
  }

  clearFilters(): void {
    this.fState.activeFilters = [];
  }

  /** The platform's total counts all status groups, so a chosen one has its own. */
  setOrdersCount(total: number): void {
    const { orders, activeFilters, availableFilters } = this.fState;
    const chosen = availableFilters.filter(({ id }) => activeFilters.includes(id));
    const count = activeFilters.length > 0 ? chosen.reduce((sum, group) => sum + group.order_count, 0) : total;
    this.fState.ordersCount = orders.length > 0 ? count : 0;
  }

  // ── One order ──────────────────────────────────────────────────────────────────────────────────────────

  /** Leaves `order` null without an error when the customer has no such order. */
  loadOrderByNumber(number: string): Promise<void> {
    const load = () => this.gCustomerOrdersRepository.getOrderByNumber(number);
    const tag = 'CustomerOrderService:loadOrderByNumber';
    return this.loadOrder({ number }, load, { tag, message: 'Load order by number error', level: 'error' });
  }

  loadOrderByNumberAndSubNumber(number: string, subNumber: string): Promise<void> {
    const load = () => this.gCustomerOrdersRepository.getOrderByNumberAndSubNumber(number, subNumber);
    const tag = 'CustomerOrderService:loadOrderByNumberAndSubNumber';
    return this.loadOrder({ number, subNumber }, load, { tag, message: 'Cannot load order' });
  }

  loadOrderByUniqueHash(hash: string, scope = OrdersOwner.DEFAULT): Promise<void> {
    const load = async () => {
      const { elements } = await this.gCustomerOrdersRepository.getOrders({}, scope);
      const entry = elements.find((order) => order.unique_hash === hash);
      return entry ? this.gCustomerOrdersRepository.getOrderById(entry.id, scope) : null;
    };
    const tag = 'CustomerOrdersService:loadOrderByUniqueHash';
    return this.loadOrder({ hash, scope }, load, { tag, message: 'Cannot load order', level: 'error' });
  }

  loadOrderById(id: number, scope = OrdersOwner.DEFAULT): Promise<void> {
    const load = () => this.gCustomerOrdersRepository.getOrderById(id, scope);
    const tag = 'CustomerOrdersService:loadOrderById';
    return this.loadOrder({ id, scope }, load, { tag, message: 'Load order by id error', level: 'error' });
  }

  /** Finds products that come by e-mail beside a parcel. */
  checkHasECodeProduct(): void {
    const { order } = this.fState;
    if (!order) return;
    const code = order.transport?.code;
    if (!code || code === 'ekod') {
      this.fExtState.additionalDelivery = null;
      return;
    }
    const hasECodeProduct = this.offers.some((offer) => E_CODES.includes(offer.availability?.name));
    const note = () => this.gTranslationService.translate('Customer.order.digitalDistribution');
    Object.assign(this.fExtState, { hasECodeProduct, additionalDelivery: hasECodeProduct ? note() : null });
  }

  async loadOrderHistory(uniqueHash: string): Promise<void> {
    this.fState.historyOrderStatusTrace = [];
    await this.fHistory.load(
      'loadOrderHistory',
      () => this.gCustomerOrdersRepository.loadOrderHistoryOfStatuses(uniqueHash),
      (history) => (this.fState.historyOrderStatusTrace = history),
      { tag: 'CustomerOrderService:loadOrderHistory', message: 'Cannot load order history status trace' },
    );
  }

  /** "(poniedziałek 16.03.2026)"; empty when the order has no day. */
  formatDeliveryDate(date: string): string {
    if (!this.fState.order?._embedded?.delivery_date) return '';
    const day = parseISO(date);
    return `(${DAYS[day.getDay()]} ${format(day, 'dd.MM.yyyy')})`;
  }

  // ── Changing an order ──────────────────────────────────────────────────────────────────────────────────

  async cancelOrder({ unique_hash: hash }: Partial<Pick<CustomerOrderListEntry, 'unique_hash'>>): Promise<boolean> {
    return (await this.cancelOrderByHash(hash ?? '')) === Outcome.DONE;
  }

  /** It is done when the platform has taken the request. */
  async cancelOrderByHash(hash: string): Promise<Outcome> {
    if (!hash) return Outcome.NOT_DONE;
    const cancel = () => this.gCustomerOrdersRepository.cancelOrder(hash);
    const outcome = await this.fOthers.settle('cancelOrderByHash', cancel, {
      take: (answer) => (this.fState.orderInfo = answer),
      isDone: () => this.isCancelled(hash),
      tag: 'CustomerOrderService:cancelOrderByHash',
      message: 'Cannot cancel order',
    });
    if (outcome === Outcome.DONE) {
      this.gEvents.publish(OrderCancellationStartedEvent, { orderHash: hash });
      this.gEvents.publish(OrderCancellationFinishedEvent);
    } else if (outcome === Outcome.UNKNOWN) void this.followCancellation(hash);
    return outcome;
  }

  /** The order may be in the list, in front, or both; each instance marks its own. */
  @OnEvent(OrderCancellationStartedEvent)
  onOrderCancellationStarted({ orderHash }: OrderCancellationStartedEvent): void {
    this.setIsDuringCancellation(orderHash);
  }

  setIsDuringCancellation(uniqueHash: string): void {
    const mark = <T extends CustomerOrder | CustomerOrderListEntry>(order: T): T =>
      order.unique_hash === uniqueHash
        ? { ...order, _embedded: { ...order._embedded, is_during_cancellation: true } }
        : order;
    this.fState.orders = Object.freeze(this.fState.orders.map(mark));
    this.fState.order &&= mark(this.fState.order);
  }

  /** False when it failed, or when nothing was added. */
  async addItemToOrder(orderId: number, item: { offer_id: number; quantity: number }): Promise<boolean> {
    let isAdded = false;
    await this.fOthers.write('addItemToOrder', () => this.gCustomerOrdersRepository.addItemToOrder(orderId, item), {
      take: (answer) => (isAdded = answer),
      message: 'Cannot add product to order',
    });
    return isAdded;
  }

  async getBuyAgainLink(order: number | string): Promise<string | null> {
    let link: string | null = null;
    await this.fOthers.write('getBuyAgainLink', () => this.gCustomerOrdersRepository.getBuyAgainLink(order), {
      take: ({ url }) => (link = url),
      message: 'Cannot get buy again link',
    });
    return link;
  }

  /** For the screens that pay one order at a time. */
  handleStoreOrderData({ id, number, total, unique_hash }: CustomerOrder | CustomerOrderListEntry): void {
    const orders = [{ id, total, unique_hash, avoid_validation: true }];
    this.gUserStorage.set(OrderStorageKey.ORDERS, orders, { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.ORDER_NUMBERS, [number], { ofCustomer: true });
  }

  // ── Documents ──────────────────────────────────────────────────────────────────────────────────────────
  // Each gives the file, or null when it can't be had; one that is held already isn't asked for again.

  downloadProforma(orderId: number, uniqueHash = '', scope = OrdersOwner.DEFAULT): Promise<OrderDocumentFile | null> {
    const isOperator = scope === OrdersOwner.OPERATOR;
    // It changes with the order, so it is never held for the next time.
    this.fState.proforma = noFile();
    return this.download('proforma', orderId, 'downloadProforma', 'Download invoice error', () =>
      isOperator
        ? this.gCustomerOrdersRepository.getProformaForOperator(uniqueHash)
        : this.gCustomerOrdersRepository.getProforma(orderId),
    );
  }

  downloadVat(invoiceHash: string): Promise<OrderDocumentFile | null> {
    return this.download('vat', invoiceHash, 'downloadVat', 'Cannot download invoice', () =>
      this.gCustomerOrdersRepository.getVat(invoiceHash),
    );
  }

  async downloadReceipt(orderId: number): Promise<OrderDocumentFile | null> {
    const file = await this.download('receipt', orderId, 'downloadReceipt', 'Cannot download receipt', () =>
      this.gCustomerOrdersRepository.getReceipt(orderId),
    );
    if (!file) this.setErrorMessage(this.gTranslationService.translate('Customer.order.error.getReceipt'));
    return file;
  }

  async downloadAirConditionerStatement(uniqueHash: string): Promise<OrderDocumentFile | null> {
    const kind = 'airConditionerStatement';
    const file = await this.download(kind, uniqueHash, 'downloadAirConditionerStatement', 'Cannot download file', () =>
      this.gCustomerOrdersRepository.getAdditionalFile(uniqueHash, 'air_conditioner_installment_statement'),
    );
    if (file) this.clearErrors();
    else this.setErrorMessage(this.gTranslationService.translate('Customer.order.error.airConditionerStatement'));
    return file;
  }

  clearBlobs(): void {
    const { proforma, vat, receipt, airConditionerStatement } = this.fState;
    for (const file of [proforma, vat, receipt, airConditionerStatement]) file.blob = null;
  }

  setErrorMessage(text: string): void {
    Object.assign(this.fState, { errorMessage: text, isError: true });
  }

  clearErrors(): void {
    Object.assign(this.fState, { errorMessage: null, isError: false });
  }

  resetState(): void {
    for (const requests of [this.fLists, this.fOrders, this.fConnected, this.fHistory, this.fOthers]) requests.cancel();
    this.fState = initialState();
  }

  // ── What the shop's editors add to the list ────────────────────────────────────────────────────────────

  loadCms(): Promise<void> {
    return this.fOthers.load(
      'loadCms',
      () => this.gCMSService.getCmsContent({ place: 'account', zone: 'ordersMoreInfo' }),
      (page) => (this.fState.ordersMoreInfoContent = page),
      { tag: 'ExtCustomerOrderService.loadCMS', message: 'Cannot load CMS' },
    );
  }

  loadAdserver(): Promise<void> {
    return this.fOthers.load(
      'loadAdserver',
      () => this.gAdServerService.getAdserver('account', 'accountOrdersBanner', false, 'very_simple'),
      (entries) => (this.fState.adServer = entries),
      { tag: 'ExtCustomerOrderService.loadAdserver', message: 'Cannot load adserver' },
    );
  }

  /** Asks once more a little later, so that nobody is offered to pay for an order that is cancelled after all. */
  private async followCancellation(hash: string): Promise<void> {
    await sleep(SECOND_LOOK);
    const isCancelled = await this.isCancelled(hash).catch(() => false);
    if (isCancelled) this.gEvents.publish(OrderCancellationStartedEvent, { orderHash: hash });
  }

  /** Asks the platform. */
  private async isCancelled(hash: string): Promise<boolean> {
    const held = [this.fState.order, ...this.fState.orders].find((order) => order?.unique_hash === hash);
    const order = held && (await this.gCustomerOrdersRepository.getOrderByNumber(held.number));
    if (!order) throw new Error(`Nothing is known of the order ${hash}`);
    const { isBeingCancelled, status } = readOrder(order);
    return isBeingCancelled || status.status_code === OrderFrontendStatus.CANCELED;
  }

  /** Another order's screen never shows the one before; the same one stays while it is loaded again. */
  private async loadOrder(
    wanted: object,
    ask: () => Promise<CustomerOrder | null>,
    words: { tag: string; message: string; level?: 'error' },
  ): Promise<void> {
    if (!isEqual(wanted, this.fWanted)) this.fState.order = null;
    this.fWanted = wanted;
    await this.fOrders.load('loadOrder', ask, (order) => Object.assign(this.fState, { order, isError: false }), {
      ...words,
      onError: () => (this.fState.isError = true),
    });
  }

  private async download(
    kind: DocumentKind,
    owner: number | string,
    method: string,
    message: string,
    ask: () => Promise<OrderDocumentFile | null>,
  ): Promise<OrderDocumentFile | null> {
    if (this.fOwners[kind] === owner && this.fState[kind].blob) return this.fState[kind];
    let file: OrderDocumentFile | null = null;
    await this.fOthers.write(method, ask, { take: (answer) => (file = answer), message });
    this.fOwners[kind] = owner;
    this.fState[kind] = file ?? noFile();
    this.fState.isError = !file;
    return file;
  }
}
