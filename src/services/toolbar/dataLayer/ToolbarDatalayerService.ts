/*
 * Records what is pushed into the global `dataLayer` and keeps it across pages. `reload` lists the
 * entries after `lastSeenIndex`, and `clear` moves that mark to the end and empties the lists and
 * the store. When the page changes or is hidden, `tryPersist` queues a save, which reloads the
 * list and writes a masked copy to IndexedDB under the page that was left. Saves must run in turn,
 * because each derives its key from the snapshots already stored.
 */
import { format, isValid } from 'date-fns';
import { markRaw } from 'vue';
import type { AppService } from '@/framework/app/AppService';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { Reactive } from '@/framework/state/stateProperties';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { CustomPageViewEvent } from '@/services/analytics/events';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import type { FakeRouterEmulator } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { Toolbar } from '../identifiers';
import type { ToolbarService } from '../ToolbarService';
import { copyEntries, isObject, isOfTagManager } from './entries';
import type { DataLayerEntry, DataLayerSnapshot } from './records';
import type { ToolbarDataLayerIndexDBService } from './ToolbarDataLayerIndexDBService';

const HOUR = 3_600_000;
const KEY = 'datalayer_';

/**
 * `time` is the moment of expiry, not of saving. A snapshot without a numeric one never expires.
 */
const isUnexpired = ({ time }: DataLayerSnapshot) => typeof time !== 'number' || time >= Date.now();
/**
 * The global is looked up on each call, so that an array put in its place later is found too.
 */
const dataLayer = () => (window as { dataLayer?: DataLayerEntry[] }).dataLayer;

/** What was pushed into the page's data layer, whoever did it, and what it held on the pages before. */
export class ToolbarDatalayerService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Navigation.RouterEmulator) readonly gRouterEmulator!: FakeRouterEmulator;
  @inject(Toolbar.ToolbarService) readonly gToolbarService!: ToolbarService;
  @injectOptional(Toolbar.ToolbarDatalayerIndexDBService)
  readonly gToolbarDatalayerIndexDBService!: ToolbarDataLayerIndexDBService | null;

  @Reactive() private readonly fState = {
    /** Since the last clearing, the newest first. */
    currentDataLayer: [] as DataLayerEntry[],
    storedDatalayer: [] as DataLayerSnapshot[],
    /** The place of the last entry that was there at the last clearing. */
    lastSeenIndex: -1,
    /** The page in front. */
    pageIdentifier: '',
  };
  /**
   * Weak keys let an entry be collected once nothing else refers to it.
   */
  private readonly fIds = new WeakMap<object, string>();
  /** One after the other: each counts the snapshots before it. */
  private fSaves: Promise<void> = Promise.resolve();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get pageUrl(): string {
    return this.gMainTabsService.getViewStackForActiveTab()?.currentViewName ?? '';
  }

  get measurementId(): string {
    return this.gAppService.getConfig().analytics.firebase.measurementId;
  }

  @OnInit()
  init(): void {
    // An array that is already there is kept, with whatever was pushed before this service
    // started.
    (window as { dataLayer?: DataLayerEntry[] }).dataLayer ??= [];
    this.fState.pageIdentifier = this.pageUrl;
    // Whoever reads from it says that it can't be opened.
    this.gToolbarDatalayerIndexDBService?.init().catch(() => undefined);
    window.addEventListener('pagehide', this.handlePageLeft, { capture: true });
    document.addEventListener('visibilitychange', this.handlePageLeft);
  }

  @OnDispose()
  dispose(): void {
    // The capture flag has to match the one given at registration, or the listener would stay.
    window.removeEventListener('pagehide', this.handlePageLeft, { capture: true });
    document.removeEventListener('visibilitychange', this.handlePageLeft);
  }

  @OnEvent(CustomPageViewEvent)
  onCustomRouteEvents({ pagePath, name }: CustomPageViewEvent): Promise<void> {
    return this.changePage(name || String(pagePath));
  }

  @OnEvent(ViewStackNavigatedEvent)
  onViewStackNavigatedEvent({ viewName, params }: ViewStackNavigatedEvent): Promise<void> {
    // `htmlUrl` is added when there is one, so that two pages shown by the same view get different
    // identifiers.
    const { htmlUrl } = params as { htmlUrl?: string };
    return this.changePage(this.gRouterEmulator.mapViewName(viewName) + (htmlUrl ?? ''));
  }

  @OnEvent(RootViewTabChangedEvent)
  onRootViewTabChanged(): Promise<void> {
    return this.changePage(this.pageUrl);
  }

  reload(): void {
    // `slice` makes a copy, so that reversing doesn't touch the page's own array. With
    // `lastSeenIndex` at 1 and four entries, those at 3 and 2 are listed, in that order; with -1
    // the list goes back to the first entry.
    const entries = (dataLayer() ?? [])
      .slice(this.fState.lastSeenIndex + 1)
      .filter((entry) => !isOfTagManager(entry))
      .reverse();
    for (const entry of entries) if (isObject(entry)) this.identify(entry);
    // Others own the entries, and know them by identity.
    this.fState.currentDataLayer = markRaw(entries);
  }

  async clear(): Promise<void> {
    // The page's array isn't emptied, only passed over: with three entries the mark becomes 2, and
    // the next `reload` starts at 3. An empty or absent array gives -1.
    this.fState.lastSeenIndex = (dataLayer()?.length ?? 0) - 1;
    this.fState.currentDataLayer = [];
    this.fState.storedDatalayer = [];
    await this.gToolbarDatalayerIndexDBService?.clear();
  }

  async loadStoredDatalayer(): Promise<void> {
    // Without a store the list is empty. A failed read is passed to the caller, whereas `persist`
    // logs its failures.
    const stored = (await this.gToolbarDatalayerIndexDBService?.getAll()) ?? [];
    this.fState.storedDatalayer = markRaw(stored.filter(isUnexpired));
  }

  /** Keeps what the data layer holds as that of the page, for an hour. Of earlier pages one stays. */
  tryPersist(pageId: string): Promise<void> {
    if (!this.gToolbarService.isActive) return Promise.resolve();
    // `persist` catches failures of the store and of copying. A rejected promise in this chain
    // would make `then` skip every later save.
    this.fSaves = this.fSaves.then(() => this.persist(pageId));
    return this.fSaves;
  }

  getItemName(entry: DataLayerEntry): string {
    if (!isObject(entry)) return '(message)';
    const { payload } = entry;
    if (isObject(payload) && payload.event) return String(payload.event);
    if ('event' in entry) return String(entry.event);
    // Reading by number names arguments objects as well as arrays: `['event', 'add_to_cart']`
    // gives "event -> add_to_cart". Both parts must be truthy.
    const [command, argument] = [entry[0], entry[1]];
    return entry.length && command && argument ? `${String(command)} -> ${String(argument)}` : '(message)';
  }

  getMobileEventTime(entry: DataLayerEntry): string {
    if (!isObject(entry)) return '';
    // The time is looked for one level down, in the first member that carries it, such as the
    // third item of a pushed list of arguments.
    const timed = Object.values(entry).find((part) => isObject(part) && typeof part.eventTimeIso === 'string');
    const { eventTimeIso: text = '' } = (timed ?? {}) as { eventTimeIso?: string };
    // Text that is a number is taken as milliseconds since the epoch, which `Date` wouldn't do
    // with a string. Empty text gives an invalid date and so an empty result.
    const date = new Date(text.trim() && !Number.isNaN(Number(text)) ? Number(text) : text);
    return isValid(date) ? format(date, 'HH:mm:ss') : '';
  }

  /**
   * An arrow function in a field, so that adding and removing the listener use the same reference.
   * A return to visible saves nothing.
   */
  private readonly handlePageLeft = (event: Event): void => {
    if (event.type === 'pagehide' || document.visibilityState === 'hidden') void this.tryPersist(this.pageUrl);
  };

  private changePage(identifier: string): Promise<void> {
    // The old identifier is read and replaced before anything is awaited. Going from a to b to c
    // in quick succession therefore saves under a, then under b.
    const left = this.fState.pageIdentifier;
    this.fState.pageIdentifier = identifier;
    return this.tryPersist(left);
  }

  private async persist(pageId: string): Promise<void> {
    const store = this.gToolbarDatalayerIndexDBService;
    if (!store) return;
    try {
      const stored = await store.getAll();
      let count = stored.filter(isUnexpired).length;
      // With nothing stored, the count is 0 and the key ends in 000001; with one unexpired
      // snapshot, in 000002. With two, the first is removed, the count falls back to 1 if the last
      // is unexpired, and 000002 is used again.
      if (count >= 1 && stored.length >= 2) {
        for (const { id } of stored.slice(0, -1)) await store.remove(id);
        count = stored.slice(-1).filter(isUnexpired).length;
      }
      // The panel may be closed, and the save before this one has emptied the list.
      this.reload();
      // Padding makes the order of the keys as text that of their numbers.
      await store.insert(KEY + String(count + 1).padStart(6, '0'), {
        events: copyEntries(this.fState.currentDataLayer),
        url: pageId,
        time: Date.now() + HOUR,
        storedTime: format(new Date(), 'HH:mm:ss'),
      });
      // Reached only after the insert, so a failed save keeps the list. `lastSeenIndex` doesn't
      // move, so the next `reload` brings the same entries back and each snapshot holds everything
      // since the last clearing.
      this.fState.currentDataLayer = [];
    } catch (error) {
      const tag = 'ToolbarDatalayerService:persistDatalayerOnUnload';
      this.gLogger.warn(tag, 'can not persist datalayer to index db', error);
    }
  }

  /** The same object always gets the same one, which its copies in snapshots keep. */
  private identify(entry: Record<string, unknown>): void {
    if (this.fIds.has(entry)) return;
    // An entry's own `customId` is used if it is text that isn't empty; otherwise one is
    // generated.
    const own = typeof entry.customId === 'string' && entry.customId;
    const id = own || generateUniqueId();
    this.fIds.set(entry, id);
    // An existing member is never overwritten. The new one is enumerable because JSON would
    // otherwise leave it out of the copies, and `Reflect.defineProperty` returns false where
    // `Object.defineProperty` would throw.
    if (!Object.keys(entry).includes('customId')) {
      // One that is frozen goes without.
      Reflect.defineProperty(entry, 'customId', { value: id, enumerable: true, configurable: true });
    }
  }
}
