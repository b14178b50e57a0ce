/*
 * Keeps what the customer has chosen on the list of orders and turns it into calls that load
 * orders. The state is split: phrase, sort option and page live here, while the active status
 * groups, the orders and their count belong to gCustomerOrdersService and are read through
 * getters. A search, a sort or a tapped status group goes through loadFirstPage, and paging goes
 * through handleChangePagination; both end in load. The choices can also be stored, and taking
 * them up again loads the orders as well.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { afterPaintOrIdle } from '@/framework/utils/time/afterPaint';
import { UAInteractionEvent } from '@/services/analytics/events';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { OrdersStorageKey } from '@/services/customer/OrderListConstants';
import { ALL_STATUSES, type CustomerOrdersService } from './CustomerOrdersService';
import { CustomerOrders } from './identifiers';
import type { OrdersFilter, OrderStatusGroupFilter } from './records';

/** As the platform sorts by; "-" turns the order around. */
export const OrderSortOption = {
  PURCHASE_DATE_ASC: 'created_at',
  PURCHASE_DATE_DESC: '-created_at',
  AMOUNT_ASC: 'total',
  AMOUNT_DESC: '-total',
} as const;

export interface SortOption {
  label: string;
  value: string;
  isDefault?: boolean;
}

interface StoredChoices {
  search?: string;
  sort?: string | null;
  filters?: number[];
  pagination?: { page: number; limit: number };
}

/**
 * The order counts: it is the order of the options, and the first one is the fallback where no
 * other option fits.
 */
const LABELS = [
  ['Customer.orders.sort.selectOptions.purchaseDateAsc', OrderSortOption.PURCHASE_DATE_ASC],
  ['Customer.orders.sort.selectOptions.purchaseDateDesc', OrderSortOption.PURCHASE_DATE_DESC],
  ['Customer.orders.sort.selectOptions.amountAsc', OrderSortOption.AMOUNT_ASC],
  ['Customer.orders.sort.selectOptions.amountDesc', OrderSortOption.AMOUNT_DESC],
] as const;

/**
 * A function, so that each reset starts from an object of its own.
 */
const initialState = () => ({
  search: '',
  lastSearchedValue: '',
  /** The last page that has come. */
  currentPage: 1,
  selectedSortOption: null as SortOption | null,
  perPage: 10,
  isBusy: false,
});

/** What the customer has chosen on the list of orders: phrase, status group, order and page. */
export class CustomerOrdersFiltersService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(CustomerOrders.CustomerOrdersService) readonly gCustomerOrdersService!: CustomerOrdersService;

  readonly maxSearchInputLength = 512;

  @OfCustomer() @Serializable('Customer:CustomerOrdersFiltersService.state') private fState = initialState();

  get form(): typeof this.fState {
    return this.fState;
  }

  /**
   * Builds new objects with fresh translations on each call, so options have to be compared by
   * value, not by identity.
   */
  get selectOptions(): SortOption[] {
    return LABELS.map(([key, value]) => ({
      label: this.gTranslationService.translate(key),
      value,
      ...(value === OrderSortOption.PURCHASE_DATE_ASC && { isDefault: true }),
    }));
  }

  /** Without a choice the platform lists the newest first. */
  get appliedSort(): string {
    return this.fState.selectedSortOption?.value ?? OrderSortOption.PURCHASE_DATE_DESC;
  }

  get filters(): OrdersFilter {
    // A phone's keyboard puts a space behind a word that it suggests.
    const phrase = this.fState.lastSearchedValue.trim();
    // Spreading an empty phrase or false adds nothing, so a filter that isn't set leaves no key
    // behind. The phrase is the one last searched for; text that is typed but not yet submitted
    // has no effect on paging or sorting.
    return {
      ...(phrase && { phrase: this.replaceUnsafeCharacters(phrase) }),
      ...(this.isActiveFilter && { orders_status_groups: this.activeFilters }),
    };
  }

  get isActiveFilter(): boolean {
    return this.activeFilters.length > 0;
  }

  get activeFilters(): number[] {
    return this.gCustomerOrdersService.state.activeFilters;
  }

  get availableFilters(): OrderStatusGroupFilter[] {
    return this.gCustomerOrdersService.state.availableFilters;
  }

  get orders() {
    return this.gCustomerOrdersService.state.orders;
  }

  get ordersCount(): number {
    return this.gCustomerOrdersService.state.ordersCount;
  }

  /**
   * A page that is only partly full counts: 21 orders at 10 a page make 3 pages. No orders make 0.
   */
  get totalPages(): number {
    return Math.ceil(this.ordersCount / this.fState.perPage);
  }

  get isBusy(): boolean {
    return this.fState.isBusy;
  }

  changeState(part: Partial<typeof this.fState>): void {
    Object.assign(this.fState, part);
  }

  /**
   * Only selects the default option; loading is left to the caller.
   */
  setSelectedSortOption(): void {
    const options = this.selectOptions;
    this.fState.selectedSortOption = options.find(({ isDefault }) => isDefault) ?? options[0];
  }

  /**
   * A value that no option has clears the selection, and the list is loaded without a sort.
   */
  async setSelectedSortOptionOnChange({ value }: Pick<SortOption, 'value'>): Promise<void> {
    this.fState.selectedSortOption = this.selectOptions.find((option) => option.value === value) ?? null;
    await this.handleSort();
  }

  /**
   * Called without an argument, it loads again with the present option; an explicit null clears
   * the option first.
   */
  async handleSort(option = this.fState.selectedSortOption): Promise<void> {
    this.fState.selectedSortOption = option;
    await this.loadFirstPage();
  }

  async handleChipClick({ id, name }: Pick<OrderStatusGroupFilter, 'id' | 'name'>): Promise<void> {
    // Toggled before the wait, so that the chip can change with the next paint and the load below
    // already sees the new groups.
    this.gCustomerOrdersService.toggleFilter(id);
    // The tap is answered first: a long list takes a while to make way.
    await afterPaintOrIdle();
    if (id !== ALL_STATUSES) this.handleGTMEvent(`Filtr: ${name}`);
    await this.loadFirstPage();
  }

  /** A page that fails is asked for again by the next call. */
  async handleChangePagination(page: number, withLoading = false): Promise<void> {
    // Keeps the page within the list: of 3 pages, 7 becomes 3 and 0 becomes 1. With no orders the
    // upper limit is 0, and the outer max lifts it back to 1.
    const wanted = Math.max(Math.min(page, this.totalPages), 1);
    if (await this.load(wanted, withLoading)) this.fState.currentPage = wanted;
  }

  /** All pages that are there once more. */
  renewPages(): Promise<boolean> {
    const { currentPage, perPage: limit, selectedSortOption: sort } = this.fState;
    // Asks for a number of pages, not for one page: with currentPage 3 and limit 10, for three
    // pages of 10.
    const pagination = { limit, pages: currentPage };
    return this.gCustomerOrdersService.loadOrdersWithReviews(this.filters, pagination, false, sort?.value);
  }

  async handleSearch(): Promise<void> {
    const { search } = this.fState;
    this.fState.isBusy = true;
    // Has to come before the load, because filters reads the phrase from here. It also marks this
    // search as the newest one, which is checked after the wait.
    this.fState.lastSearchedValue = search;
    await this.loadFirstPage();
    // A newer search tells for itself.
    if (this.fState.lastSearchedValue !== search) return;
    const result = this.orders.length > 0 ? 'Wyszukane zamówienie' : 'Brak zamówienia';
    this.handleGTMEvent(`${search} | ${result}`, true);
    // Reached only by the newest search; one that was overtaken returns earlier and leaves the
    // flag to its successor.
    this.fState.isBusy = false;
  }

  handleGTMEvent(label: string, isSearch = false): void {
    this.gEvents.publish(UAInteractionEvent, {
      eventcategory: 'MojeKonto',
      eventaction: `Twoje zamówienia${isSearch ? ' | wyszukaj zamówienie' : ''}`,
      eventlabel: label,
    });
  }

  /**
   * Clears the status groups in the other service too, as they are not part of this state. Nothing
   * is loaded here.
   */
  resetState(keepSort = false): void {
    const { selectedSortOption } = this.fState;
    this.gCustomerOrdersService.clearFilters();
    this.fState = { ...initialState(), selectedSortOption: keepSort ? selectedSortOption : null };
  }

  /** Remembers the choices on the phone, for a screen that takes them up again. */
  handleStoreFilterSortOptions(): void {
    const { lastSearchedValue: search, selectedSortOption, currentPage: page, perPage: limit } = this.fState;
    const choices = {
      search,
      sort: selectedSortOption?.value,
      filters: this.activeFilters,
      pagination: { page, limit },
    };
    this.gUserStorage.set(OrdersStorageKey.FILTERS, choices, { ofCustomer: true });
  }

  async setFiltersFromStorage(): Promise<void> {
    const stored = this.gUserStorage.get<StoredChoices>(OrdersStorageKey.FILTERS);
    if (!stored) return;
    const { search, sort, filters, pagination } = stored;
    if (pagination) this.fState.currentPage = pagination.page;
    const options = this.selectOptions;
    // Only the value was stored, so the option is looked up anew, with its label in the present
    // language; an unknown value falls back to the first option.
    if (sort) this.fState.selectedSortOption = options.find(({ value }) => value === sort) ?? options[0];
    if (filters?.length) this.gCustomerOrdersService.setActiveFilters(filters);
    // Both are needed: search is the form's text, lastSearchedValue is what filters sends.
    if (search) Object.assign(this.fState, { search, lastSearchedValue: search });
    // Comes last, since filters and the sort option are read from what the lines above have
    // restored.
    await this.gCustomerOrdersService.loadOrders(this.filters, pagination, true, this.fState.selectedSortOption?.value);
  }

  replaceUnsafeCharacters(text: string): string {
    // Only these two characters are replaced: 'A#1&2' becomes 'A%231%262', while a '%' in the text
    // stays as it is.
    return text.replaceAll('#', '%23').replaceAll('&', '%26');
  }

  private async loadFirstPage(): Promise<void> {
    // A changed phrase, sort or group makes another list, in which the old page number means
    // nothing.
    this.fState.currentPage = 1;
    await this.load(1, true);
  }

  /**
   * Answers whether the page has come, which decides if handleChangePagination moves currentPage.
   */
  private load(page: number, withLoading: boolean): Promise<boolean> {
    const { perPage: limit, selectedSortOption: sort } = this.fState;
    return this.gCustomerOrdersService.loadOrdersWithReviews(this.filters, { page, limit }, withLoading, sort?.value);
  }
}
