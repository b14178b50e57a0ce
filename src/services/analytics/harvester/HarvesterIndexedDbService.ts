import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { IndexedDbService } from '@/framework/storage/IndexedDbService';
import type { HarvesterEntry } from './records';

/** The table of the events that are still to be sent. */
export class HarvesterIndexedDbService extends IndexedDbService<HarvesterEntry> {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly dbName = 'harvester_v2';
  protected override readonly dbVersion = 1;
  protected override readonly tableName = 'events';
  protected override readonly indexKey = 'localId';

  /** Keeps what an older version has stored. */
  protected override manageMigration(_database: IDBDatabase, oldVersion: number): void {
    this.gLogger.warn('HarvesterIndexedDbService', `Not found migration for ${oldVersion}`);
  }
}
