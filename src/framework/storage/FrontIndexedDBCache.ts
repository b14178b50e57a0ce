import { OnInit } from '@/framework/events/OnInit';
import { afterPaintOrIdle } from '@/framework/utils/time/afterPaint';
import { CacheDriver, type CacheEntry } from './CacheDriver';
import { IndexedDbService } from './IndexedDbService';

class CacheTable extends IndexedDbService<CacheEntry & { key: string }> {
  protected override readonly dbName = 'korvo';
  protected override readonly dbVersion = 4;
  protected override readonly tableName = 'cache';
  protected override readonly indexKey = 'key';
}

/** The application's cache: large answers don't crowd out the small local storage. */
export class FrontIndexedDBCache extends CacheDriver {
  private readonly fTable = new CacheTable();

  @OnInit()
  async open(): Promise<void> {
    // Nothing is read from it before the first frame.
    await afterPaintOrIdle();
    await this.fTable.init();
  }

  protected override read(key: string): Promise<CacheEntry | null> {
    return this.fTable.get(key);
  }

  protected override write(key: string, entry: CacheEntry): Promise<void> {
    return this.fTable.insert(key, entry);
  }

  protected override delete(key: string): Promise<void> {
    return this.fTable.remove(key);
  }

  protected override deleteAll(): Promise<void> {
    return this.fTable.clear();
  }

  protected override keys(): Promise<string[]> {
    return this.fTable.getKeys();
  }
}
