import { MethodWrapper, type Method } from '@/framework/events/MethodWrapper';
import { Korvo } from '@/framework/identifiers';
import { createClassDecorator, inject } from '@/framework/ioc';
import type { CacheDriver, CacheParams } from './CacheDriver';

class CachedMethod extends MethodWrapper<{ key: string; params: CacheParams }> {
  @inject(Korvo.CacheDriver) readonly gCacheDriver!: CacheDriver;

  protected override call(method: Method, args: unknown[]): Promise<unknown> {
    const { key, params } = this.options;
    return this.gCacheDriver.remember(`${key}-${JSON.stringify(args)}`, params, async () => method(...args));
  }
}

/**
 * Answers a call from the cache while it holds a result for equal arguments. The key names the
 * method: "Content:MenuRepository.getCategoryTree".
 */
export const Cached = (key: string, params: CacheParams = {}) => createClassDecorator(CachedMethod, { key, params });
