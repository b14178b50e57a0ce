import { BUILD } from '@/framework/app/build';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Latest } from '@/framework/utils/requests/Latest';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { within } from '@/framework/utils/time/within';

const DEFAULT_LIFETIME = 5 * 60_000;
const VALUES_PER_PAGE = 20;
/** Milliseconds. Some web views have a database that opens and never answers. */
const LONGEST_WAIT = 2000;

export interface CacheParams {
  /** How long the value is good for, in milliseconds. */
  time?: number;
  /** False for answers that only the platform may keep: the application asks each time. */
  front?: boolean;
  /** True for small answers that a tap waits for: the store gives them only after the page that is being drawn. */
  isAtHand?: boolean;
}

export interface CacheEntry {
  value: unknown;
  /** Milliseconds since the epoch. */
  validUntil: number;
  /** The build that has stored it: another may expect the value in another shape. */
  build?: string;
}

export interface CacheKeyPage {
  /** How many keys fit, on all pages. */
  count: number;
  data: string[];
}

/**
 * Keeps answers for a while, also between runs. A store that can't be used is an empty one: callers
 * never fail because of it.
 */
export abstract class CacheDriver {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private readonly fCalls = new SharedRequests<unknown>();
  private readonly fContents = new Latest();
  private readonly fAtHand = new Map<string, CacheEntry>();
  private fIsClosed = false;
  /** An operation has taken too long, and none has ended since: nobody waits for the store. */
  private fIsSilent = false;

  protected abstract read(key: string): Promise<CacheEntry | null>;
  protected abstract write(key: string, entry: CacheEntry): Promise<void>;
  protected abstract delete(key: string): Promise<void>;
  protected abstract deleteAll(): Promise<void>;
  protected abstract keys(): Promise<string[]>;

  /**
   * The kept value, or null when there is none, its time is over or another build has kept it. Any script of the page
   * can write here: what claims to be good for longer than `time` counts as none.
   */
  async get<T = unknown>(key: string, { time = DEFAULT_LIFETIME, isAtHand }: CacheParams = {}): Promise<T | null> {
    const entry = this.fAtHand.get(key) ?? (await this.attempt(() => this.read(key)));
    if (!entry) return null;
    const timeLeft = entry.validUntil - Date.now();
    if (timeLeft < 0 || entry.build !== BUILD) {
      await this.remove(key);
      return null;
    }
    if (timeLeft > time) return null;
    if (!isAtHand) return entry.value as T;
    this.fAtHand.set(key, entry);
    return structuredClone(entry.value) as T;
  }

  async has(key: string, params?: CacheParams): Promise<boolean> {
    return (await this.get(key, params)) !== null;
  }

  /** A page, from 1, of the keys that hold the text. */
  async getAll(page: number, filter = ''): Promise<CacheKeyPage> {
    const keys = ((await this.attempt(() => this.keys())) ?? []).filter((key) => key.includes(filter));
    return { count: keys.length, data: keys.slice((page - 1) * VALUES_PER_PAGE, page * VALUES_PER_PAGE) };
  }

  async set(key: string, value: unknown, { time = DEFAULT_LIFETIME, isAtHand }: CacheParams = {}): Promise<void> {
    if (this.fIsClosed) return;
    const entry = { value, validUntil: Date.now() + time, build: BUILD };
    if (isAtHand) this.fAtHand.set(key, structuredClone(entry));
    await this.attempt(() => this.write(key, entry));
  }

  async remove(key: string): Promise<void> {
    this.fAtHand.delete(key);
    await this.attempt(() => this.delete(key));
  }

  /** Forgets everything, also the answers that are still on their way. */
  async clear(): Promise<void> {
    this.fCalls.clear();
    this.fContents.cancel();
    this.fAtHand.clear();
    await this.attempt(() => this.deleteAll());
  }

  /** Forgets everything, and keeps nothing more until the application starts again. */
  async close(): Promise<void> {
    this.fIsClosed = true;
    await this.clear();
  }

  /** Removes what has expired: an entry that nobody asks for again would stay for ever. */
  async sweep(): Promise<void> {
    for (const key of (await this.attempt(() => this.keys())) ?? []) await this.get(key);
  }

  @OnEvent(FrontReadyEvent)
  onFrontReady(): void {
    void whenIdle().then(() => this.sweep());
  }

  /**
   * The kept value, else the producer's, which is kept unless it is empty. Whoever asks while the
   * producer works gets a copy of the same result. A failure reaches the callers and isn't kept.
   */
  async remember<T>(key: string, params: CacheParams, producer: () => Promise<T>): Promise<T> {
    if (params.front === false) return producer();
    const isShared = this.fCalls.has(key);
    const value = (await this.fCalls.run(key, () => this.getOrProduce(key, params, producer))) as T;
    return isShared ? structuredClone(value) : value;
  }

  private async getOrProduce<T>(key: string, params: CacheParams, producer: () => Promise<T>): Promise<T> {
    const isWanted = this.fContents.current();
    const kept = await this.get<T>(key, params);
    if (kept !== null) return kept;
    const value = await producer();
    if (value !== null && value !== undefined && isWanted()) void this.set(key, value, params);
    return value;
  }

  private attempt<T>(operation: () => Promise<T>): Promise<T | null> {
    const work = this.run(operation);
    if (this.fIsSilent) return Promise.resolve(null);
    return within(LONGEST_WAIT, work, () => {
      this.fIsSilent = true;
      this.gLogger.warn('CacheDriver', 'The store does not answer');
      return null;
    });
  }

  private async run<T>(operation: () => Promise<T>): Promise<T | null> {
    try {
      return await operation();
    } catch (error) {
      this.gLogger.debug('CacheDriver', error);
      return null;
    } finally {
      this.fIsSilent = false;
    }
  }
}
