/*
 * Names the IndexedDB database, its version and the table for the snapshots, which are told apart
 * by their `id`.
 */
import { IndexedDbService } from '@/framework/storage/IndexedDbService';
import type { DataLayerSnapshot } from './records';

/** Keeps the snapshots of the data layer. */
export class ToolbarDataLayerIndexDBService extends IndexedDbService<DataLayerSnapshot> {
  protected override readonly dbName = 'dbDataLayer';
  protected override readonly dbVersion = 1;
  protected override readonly tableName = 'datalayer';
  protected override readonly indexKey = 'id';
}
