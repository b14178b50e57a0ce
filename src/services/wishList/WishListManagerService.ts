import { markRaw } from 'vue';
import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { FrontStartupEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { Container, inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { Reactive, Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { WishListReadyEvent } from './events';
import { WishList } from './identifiers';
import { ETypes, isSameId, matchesParams, PLACEHOLDER_ID, WishListKind, WishListStorageKeys } from './records';
import type { WishListId, WishListParams, WishListRecord, WishListRepository, WishListType } from './records';
import type { WishListService } from './WishListService';

const MICRO_APP_CHUNKS = new Map<string | null, string>([
  [WishListKind.MICROAPP, 'WishListMicroApp'],
  [WishListKind.MICROAPP_MERCURE, 'WishListMicroAppMercure'],
]);

/** Finds out where the wish lists are kept, loads them, and holds a service for each. */
export class WishListManagerService {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.AsyncContainerLoader) readonly gAsyncContainerLoader!: AsyncContainerLoader;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  @injectOptional(WishList.WishListRepository) readonly gWishListRepository!: WishListRepository | null;

  /** A load that is asked for on one of these waits until the customer moves on. */
  readonly disabledRoutes = ['Customer:Login', 'Checkout:Cart'];

  @Serializable('WishList:WishListManagerService:state')
  private readonly fSerializableState = {
    isInitialized: false,
    isLoading: true,
    /** The last load failed. */
    isError: false,
    controlPanelConfig: null as string | null,
  };

  @Reactive() private readonly fState = {
    wishListServices: [] as { instance: WishListService }[],
    initializationPromise: null as Promise<void> | null,
  };

  private readonly fLoads = new Latest();
  private readonly fOwner = new Latest();
  private fProfileLoad?: Promise<void>;
  private fLastLoad?: Promise<void>;
  private fIsLoadPostponed = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get serializableState(): Readonly<typeof this.fSerializableState> {
    return this.fSerializableState;
  }

  get defaultWishListProducts(): WishListId[] {
    return this.getDefaultWishListForProducts()?.state.wishList.items ?? [];
  }

  get dependenciesChunk(): string {
    return MICRO_APP_CHUNKS.get(this.fSerializableState.controlPanelConfig) ?? 'WishListLegacy';
  }

  getWishListById(id: WishListId): WishListService | null {
    return this.instances.find((list) => isSameId(list.wishListId, id)) ?? null;
  }

  getDefaultWishListByType(type: WishListType): WishListService | null {
    return this.getWishListForParams({ default: true, type });
  }

  /** The list behind every heart; null until it is loaded. */
  getDefaultWishListForProducts(): WishListService | null {
    return this.getDefaultWishListByType(ETypes.PRODUCT);
  }

  /**
   * For whoever is about to change the list: joins the load under way, and asks for a list that is still
   * missing then, on any screen. Null when it can't be had.
   */
  async waitForDefaultWishList(): Promise<WishListService | null> {
    await this.fProfileLoad;
    await this.waitForLoads();
    if (!this.getDefaultWishListForProducts()) await this.startLoad();
    return this.getDefaultWishListForProducts();
  }

  getWishListForParams(params: Partial<WishListRecord>): WishListService | null {
    return this.instances.find(({ state }) => matchesParams(state.wishList, params)) ?? null;
  }

  @OnEvent(FrontStartupEvent)
  async onFrontStartupEvent(): Promise<void> {
    await this.initialize();
  }

  /** A login doesn't wait for the lists. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onProfileLoaded(): void {
    this.fProfileLoad = this.loadForProfile();
  }

  /** The guest's lists are asked for only now, when nothing of the customer's can go along. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fOwner.cancel();
    this.fLoads.cancel();
    for (const list of this.instances) list.clearAfterLogout();
    void this.loadList();
  }

  @OnEvent(ResumeApplicationEvent)
  onResumeApplicationEvent(): void {
    const { isInitialized, isLoading } = this.fSerializableState;
    if (isInitialized && !isLoading) void this.loadList();
  }

  @OnEvent(ViewStackNavigatedEvent)
  @OnEvent(RootViewTabChangedEvent)
  onRouteChanged(): void {
    if (this.fIsLoadPostponed) void this.loadList();
  }

  /**
   * One list, or all of them; a load that a later one has overtaken ends with that one.
   * Never fails: the lists stay as they were, and `isError` is set.
   */
  async loadList(params?: WishListParams): Promise<void> {
    this.fIsLoadPostponed = this.disabledRoutes.includes(this.gRouter.currentRoute.name);
    if (!this.fIsLoadPostponed) return this.startLoad(params);
    this.fLoads.cancel();
    Object.assign(this.fSerializableState, { isLoading: false, isError: false });
  }

  resetAllWishListsToDefaultState(): void {
    for (const list of this.instances) list.resetState();
  }

  updateAllWishListInstances(lists: WishListRecord[]): void {
    this.fState.wishListServices = this.fState.wishListServices.filter(({ instance }) =>
      lists.some((list) => isSameId(list.id, instance.wishListId) || isStoredAs(instance, list)),
    );
    for (const list of lists) this.updateWishListInstance(list);
  }

  updateWishListInstance(list: WishListRecord): void {
    const known = this.getWishListById(list.id) ?? this.instances.find((instance) => isStoredAs(instance, list));
    if (known) return known.setWishList(list);
    const instance = markRaw(this.gContainer.get(WishList.WishListService));
    instance.setWishList(list);
    instance.setUpdateStrategy(this.gContainer.get(WishList.WishListUpdateStrategy));
    this.fState.wishListServices.push({ instance });
  }

  /**
   * Asked once more after a failure, as when the customer's session ended with it. A second one leaves it open: lists
   * that are kept elsewhere would look empty, and take what the customer adds.
   */
  async loadControlPanelConfig(): Promise<void> {
    const ask = () => this.gControlPanelService.precache(ControlPanelKeys.WISH_LIST_CONFIG);
    const record = (await ask()) ?? (await ask());
    if (!record) return;
    const controlPanelConfig = record.value ?? WishListKind.LEGACY;
    Object.assign(this.fSerializableState, { controlPanelConfig, isInitialized: true });
  }

  async bindDependencies(): Promise<void> {
    await this.gAsyncContainerLoader.loadChunk(this.dependenciesChunk);
  }

  /** Once on a phone: the token with which the wish-list app takes over the list that the platform has kept. */
  async loadLegacyToken(): Promise<void> {
    if (this.gUserStorage.get(WishListStorageKeys.DID_SET_LEGACY_TOKEN)) return;
    const isOwnerHere = this.fOwner.current();
    try {
      const { token } = await (await this.getRepository()).getLegacyToken();
      if (!isOwnerHere()) return;
      if (token) this.gUserStorage.setAsPlain(WishListStorageKeys.LEGACY_TOKEN, token);
      this.gUserStorage.set(WishListStorageKeys.DID_SET_LEGACY_TOKEN, true);
    } catch (error) {
      // With a session that has ended, its token is gone too.
      if (isOwnerHere())
        this.gLogger.error('WishListManagerService:loadLegacyToken', 'Could not get legacy token', error);
    }
  }

  private get instances(): WishListService[] {
    return this.fState.wishListServices.map(({ instance }) => instance as WishListService);
  }

  private startLoad(params?: WishListParams): Promise<void> {
    this.fLastLoad = this.load(params);
    return this.waitForLoads();
  }

  private async waitForLoads(): Promise<void> {
    let awaited;
    while (awaited !== this.fLastLoad) await (awaited = this.fLastLoad);
  }

  private async load(params?: WishListParams): Promise<void> {
    const isLatest = this.fLoads.begin();
    const state = this.fSerializableState;
    Object.assign(state, { isLoading: true, isError: false });
    try {
      const repository = await this.getRepository();
      const known = this.instances.map((list) => ({ list, record: list.state.wishList }));
      const answer = await (params && !isSameId(params.id, PLACEHOLDER_ID)
        ? repository.getWishList(params)
        : repository.getWishLists());
      if (!isLatest()) return;
      // A heart was tapped meanwhile, or the hub has spoken, and the answer may be older than that.
      if (known.some(({ list, record }) => list.state.wishList !== record)) return await this.load();
      if ('wishLists' in answer) this.updateAllWishListInstances(answer.wishLists.flatMap(({ list }) => list));
      else this.updateWishListInstance(answer);
      this.gEvents.publish(WishListReadyEvent);
    } catch (error) {
      this.gLogger.warn('WishListManagerService:loadList', 'Could not load list', error);
      if (isLatest()) state.isError = true;
    }
    if (isLatest()) state.isLoading = false;
  }

  private async loadForProfile(): Promise<void> {
    const isOwnerHere = this.fOwner.current();
    await this.initialize();
    // With a session that ended meanwhile, the guest's lists are on their way.
    if (!isOwnerHere()) return;
    const kind = this.fSerializableState.controlPanelConfig;
    if (!kind) {
      Object.assign(this.fSerializableState, { isLoading: false, isError: true });
      return this.gLogger.error('WishListManagerService:onProfileLoaded', 'Could not find control panel config value');
    }
    if (MICRO_APP_CHUNKS.has(kind)) await this.loadLegacyToken();
    // So that a later switch to the wish-list app takes this list over.
    else this.gUserStorage.remove(WishListStorageKeys.DID_SET_LEGACY_TOKEN);
    await this.loadList();
  }

  private async getRepository(): Promise<WishListRepository> {
    await this.initialize();
    if (!this.gWishListRepository) throw new Error('Nobody knows yet where the lists are kept');
    return this.gWishListRepository;
  }

  /** The kind holds for the run; a kind or a chunk that couldn't be had is asked for again. */
  private initialize(): Promise<void> {
    const bindKind = async () => {
      if (!this.fSerializableState.isInitialized) await this.loadControlPanelConfig();
      if (this.fSerializableState.isInitialized) await this.bindDependencies();
    };
    return (this.fState.initializationPromise ??= bindKind().finally(() => {
      this.fState.initializationPromise = null;
    }));
  }
}

/** The service of a placeholder goes on with the list that takes its place, since a write may be waiting on it. */
function isStoredAs({ state: { wishList } }: WishListService, list: WishListRecord): boolean {
  return isSameId(wishList.id, PLACEHOLDER_ID) && list.default && list.type === wishList.type;
}
