import { ApiError, NO_ANSWER } from '@/api/ApiError';
import { MethodWrapper, type Method } from '@/framework/events/MethodWrapper';
import { Korvo } from '@/framework/identifiers';
import { createClassDecorator, inject } from '@/framework/ioc';
import type { CacheDriver, CacheParams } from '@/framework/storage/CacheDriver';

const DAY = 24 * 60 * 60_000;
/** For what the editors write, scripts too: none of it outlives its campaign by long. */
export const MARKUP: CacheParams = { time: 3 * DAY };
const DATA: CacheParams = { time: 30 * DAY };

class LastAnswer extends MethodWrapper<{ key: string; params: CacheParams }> {
  @inject(Korvo.CacheDriver) readonly gCacheDriver!: CacheDriver;

  protected override async call(method: Method, args: unknown[]): Promise<unknown> {
    const { params } = this.options;
    const key = `${this.options.key}.last-${JSON.stringify(args)}`;
    // The request would wait for the network.
    const known = navigator.onLine ? null : await this.gCacheDriver.get(key, params);
    if (known !== null) return known;
    try {
      const answer = await method(...args);
      void this.gCacheDriver.set(key, answer, params);
      return answer;
    } catch (error) {
      const isOffline = error instanceof ApiError && error.code === NO_ANSWER;
      const kept = isOffline ? await this.gCacheDriver.get(key, params) : null;
      if (kept === null) throw error;
      return kept;
    }
  }
}

/**
 * With the network gone the method answers what it answered last for equal arguments, also in an
 * earlier run. Written above `@Cached`, whose entries only save requests and soon end.
 */
export const KeptForOffline = (key: string, params = DATA) => createClassDecorator(LastAnswer, { key, params });
