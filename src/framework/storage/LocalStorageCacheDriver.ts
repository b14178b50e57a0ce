import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { CacheDriver, type CacheEntry } from './CacheDriver';

const PREFIX = '__cache_';

/** For a host without an indexed database. */
export class LocalStorageCacheDriver extends CacheDriver {
  protected override async read(key: string): Promise<CacheEntry | null> {
    return safeJsonParse<CacheEntry>(localStorage.getItem(PREFIX + key) ?? 'null');
  }

  protected override async write(key: string, entry: CacheEntry): Promise<void> {
    localStorage.setItem(PREFIX + key, JSON.stringify(entry));
  }

  protected override async delete(key: string): Promise<void> {
    localStorage.removeItem(PREFIX + key);
  }

  protected override async deleteAll(): Promise<void> {
    for (const key of await this.keys()) await this.delete(key);
  }

  protected override async keys(): Promise<string[]> {
    return Object.keys(localStorage)
      .filter((key) => key.startsWith(PREFIX))
      .map((key) => key.slice(PREFIX.length));
  }
}
