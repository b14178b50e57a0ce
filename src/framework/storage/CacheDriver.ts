import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';

const DEFAULT_LIFETIME = 5 * 60_000;

export interface CacheParams {
  /** How long the value is good for, in milliseconds. */
  time?: number;
  /** False for answers that only the platform may keep: the application asks each time. */
  front?: boolean;
}

export interface CacheEntry {
  value: unknown;
  /** Milliseconds since the epoch. */
  validUntil: number;
}

/**
 * Keeps answers for a while, also between runs. A store that can't be used is an empty one: callers
 * never fail because of it.
 */
export abstract class CacheDriver {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private readonly fCalls = new Map<string, Promise<unknown>>();

  protected abstract read(key: string): Promise<CacheEntry | null>;
  protected abstract write(key: string, entry: CacheEntry): Promise<void>;
  protected abstract delete(key: string): Promise<void>;

  /** The kept value, or null when there is none or its time is over. */
  async get<T = unknown>(key: string): Promise<T | null> {
    const entry = await this.attempt(() => this.read(key));
    if (!entry) return null;
    if (entry.validUntil >= Date.now()) return entry.value as T;
    await this.remove(key);
    return null;
  }

  async set(key: string, value: unknown, { time = DEFAULT_LIFETIME }: CacheParams = {}): Promise<void> {
    await this.attempt(() => this.write(key, { value, validUntil: Date.now() + time }));
  }

  async remove(key: string): Promise<void> {
    await this.attempt(() => this.delete(key));
  }

  /**
   * The kept value, else the producer's, which is kept unless it is empty. Whoever asks while the
   * producer works gets a copy of the same result. A failure reaches the callers and isn't kept.
   */
  async remember<T>(key: string, params: CacheParams, producer: () => Promise<T>): Promise<T> {
    if (params.front === false) return producer();
    const running = this.fCalls.get(key);
    if (running) return structuredClone((await running) as T);

    const call = this.getOrProduce(key, params, producer);
    this.fCalls.set(key, call);
    try {
      return await call;
    } finally {
      this.fCalls.delete(key);
    }
  }

  private async getOrProduce<T>(key: string, params: CacheParams, producer: () => Promise<T>): Promise<T> {
    const kept = await this.get<T>(key);
    if (kept !== null) return kept;
    const value = await producer();
    if (value !== null && value !== undefined) await this.set(key, value, params);
    return value;
  }

  private async attempt<T>(operation: () => Promise<T>): Promise<T | null> {
    try {
      return await operation();
    } catch (error) {
      this.gLogger.debug(this.constructor.name, error);
      return null;
    }
  }
}
