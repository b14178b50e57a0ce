import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { EStorageKey } from '../constants';
import { Complaints } from '../identifiers';
import type { ComplaintListEntry, ComplaintListPage, ComplaintOrderEntry, Pagination } from '../records';
import { OrderType, StatusType } from './ComplaintListConstants';
import type { ComplaintListRepository } from './ComplaintListRepository';
import { type ListOptions, PagedList } from './PagedList';

const atRest = () => ({
  itemsInProgress: null as ComplaintListPage<ComplaintListEntry> | null,
  itemsCompleted: null as ComplaintListPage<ComplaintListEntry> | null,
  onlineOrders: null as ComplaintListPage<ComplaintOrderEntry> | null,
  inShopOrders: null as ComplaintListPage<ComplaintOrderEntry> | null,
  isLoading: false,
  isLoadingInProgressList: false,
  isErrorInProgressList: false,
  isLoadingCompletedList: false,
  isErrorCompletedList: false,
  isLoadingOnlineOrders: false,
  isErrorOnlineOrders: false,
  isLoadingInShopOrders: false,
  isErrorInShopOrders: false,
  selectedOrderType: OrderType.ONLINE as OrderType,
  /** What the online orders are searched for. */
  searchValue: '',
  /** What they were last searched for; null until there was a search. */
  lastSearchValue: null as string | null,
});

/** What the customer has filed, in progress and completed, and what they have bought, online and in stores. */
export class CustomerComplaintListService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Complaints.ComplaintListRepository) readonly gComplaintListRepository!: ComplaintListRepository;

  @OfCustomer() @Reactive() private fState = atRest();

  private readonly fInProgress = new PagedList<ComplaintListEntry>(
    this,
    ({ isLoading, isError }) =>
      Object.assign(this.fState, { isLoadingInProgressList: isLoading, isErrorInProgressList: isError }),
    {
      tag: 'CustomerComplaintListService:loadInProgressList',
      message: 'Cannot load complaints "in progress"',
      ask: (page) => this.gComplaintListRepository.loadList([StatusType.NEW, StatusType.IN_PROGRESS], page),
      read: () => this.fState.itemsInProgress,
      keep: (list) => (this.fState.itemsInProgress = list),
    },
  );
  private readonly fCompleted = new PagedList<ComplaintListEntry>(
    this,
    ({ isLoading, isError }) =>
      Object.assign(this.fState, { isLoadingCompletedList: isLoading, isErrorCompletedList: isError }),
    {
      tag: 'CustomerComplaintListService:loadCompletedList',
      message: 'Cannot load complaints "completed"',
      ask: (page) => this.gComplaintListRepository.loadList([StatusType.COMPLETED], page),
      read: () => this.fState.itemsCompleted,
      keep: (list) => (this.fState.itemsCompleted = list),
    },
  );
  private readonly fOnlineOrders = new PagedList<ComplaintOrderEntry>(
    this,
    ({ isLoading, isError }) =>
      Object.assign(this.fState, { isLoadingOnlineOrders: isLoading, isErrorOnlineOrders: isError }),
    {
      tag: 'CustomerComplaintListService:loadOnlineOrders',
      message: 'Cannot load online orders',
      ask: (page) => this.gComplaintListRepository.loadOnlineOrdersList(this.fState.searchValue, page),
      read: () => this.fState.onlineOrders,
      keep: (list) => (this.fState.onlineOrders = list),
    },
  );
  private readonly fInShopOrders = new PagedList<ComplaintOrderEntry>(
    this,
    ({ isLoading, isError }) =>
      Object.assign(this.fState, { isLoadingInShopOrders: isLoading, isErrorInShopOrders: isError }),
    {
      tag: 'CustomerComplaintListService:loadInShopOrders',
      message: 'Cannot load in shop orders',
      ask: (page) => this.gComplaintListRepository.loadInShopOrdersList(page),
      read: () => this.fState.inShopOrders,
      keep: (list) => (this.fState.inShopOrders = list),
    },
  );

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isAllInProgressComplaintsLoaded(): boolean {
    return this.fInProgress.isWhole;
  }

  get isAllCompletedComplaintsLoaded(): boolean {
    return this.fCompleted.isWhole;
  }

  get isAllOnlineOrdersLoaded(): boolean {
    return this.fOnlineOrders.isWhole;
  }

  get isAllInShopOrdersLoaded(): boolean {
    return this.fInShopOrders.isWhole;
  }

  get isLastSearchValueEmpty(): boolean {
    return !this.fState.lastSearchValue;
  }

  /** Whether the orders would be searched for something else than last time. */
  get isNewSearchValue(): boolean {
    return this.fState.searchValue !== (this.fState.lastSearchValue ?? '');
  }

  // Loads never fail: the flags of each list tell.

  loadInProgressList(options?: ListOptions): Promise<void> {
    return this.fInProgress.loadPage(options);
  }

  loadCompletedList(options?: ListOptions): Promise<void> {
    return this.fCompleted.loadPage(options);
  }

  /** Both lists of what was filed, with all their pages, behind what is shown. False when that fails. */
  async renewFiledLists(): Promise<boolean> {
    const lists = await Promise.all([this.fInProgress.renewPages(), this.fCompleted.renewPages()]);
    return lists.every(Boolean);
  }

  /**
   * Both lists of what was bought, behind what is shown, unless they are searched or go on below their first page. False
   * when that fails.
   */
  async renewOrders(): Promise<boolean> {
    const lists = [this.fOnlineOrders, this.fInShopOrders];
    if (this.fState.searchValue || !lists.every(({ isFirstPage }) => isFirstPage)) return true;
    return (await Promise.all(lists.map((list) => list.renewPages()))).every(Boolean);
  }

  async loadOnlineOrders(options?: ListOptions): Promise<void> {
    const isNewSearch = this.isNewSearchValue;
    await this.fOnlineOrders.loadPage(options);
    // What was there would pass for what was looked for, and its next page would come from another list.
    if (isNewSearch && this.fState.isErrorOnlineOrders) this.fState.onlineOrders = null;
    const { searchValue } = this.fState;
    if (searchValue || this.fState.lastSearchValue !== null) this.fState.lastSearchValue = searchValue;
  }

  loadInShopOrders(options?: ListOptions): Promise<void> {
    return this.fInShopOrders.loadPage(options);
  }

  /** All four, with the search that was left for this load. */
  async loadList(pagination?: Pagination): Promise<void> {
    const state = this.fState;
    state.isLoading = true;
    state.searchValue = this.gUserStorage.get<string>(EStorageKey.COMPLAINT_ORDERS_SEARCH) ?? '';
    await Promise.all([
      this.loadInProgressList({ pagination }),
      this.loadCompletedList({ pagination }),
      this.loadOnlineOrders(),
      this.loadInShopOrders(),
    ]);
    state.isLoading = false;
    this.gUserStorage.remove(EStorageKey.COMPLAINT_ORDERS_SEARCH);
  }

  setSelectedOrderType(type: OrderType): void {
    this.fState.selectedOrderType = type;
  }

  setSearchValue(text: string): void {
    this.fState.searchValue = text;
  }

  setSearchValueInStorage(): void {
    this.gUserStorage.set(EStorageKey.COMPLAINT_ORDERS_SEARCH, this.fState.searchValue, { ofCustomer: true });
  }

  /** Whether the path is one of a product's gallery, which has pictures of many sizes. */
  checkIsGalleryPath(path?: string | null): boolean {
    return /^images\/\d{2}\/\d+\/.+/.test(path ?? '');
  }
}
