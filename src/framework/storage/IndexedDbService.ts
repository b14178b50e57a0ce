const KEY_PREFIX = '[TKZ0026M01]';

/**
 * One table of records in the web view's indexed database. A store derives from it, names its
 * database and table, and gets them made. Every operation fails when the database can't be opened.
 */
export abstract class IndexedDbService<Entry extends object> {
  protected abstract readonly dbName: string;
  protected abstract readonly dbVersion: number;
  protected abstract readonly tableName: string;
  /** The field that holds a record's key. */
  protected abstract readonly indexKey: keyof Entry & string;

  private fDatabase?: Promise<IDBDatabase>;

  /** Opens the database ahead of its first use. */
  async init(): Promise<void> {
    await this.open();
  }

  async get(key: string): Promise<Entry | null> {
    const record = await this.run('readonly', (table) => table.get(KEY_PREFIX + key) as IDBRequest<Entry | undefined>);
    return record ? this.withPlainKey(record) : null;
  }

  /** In the order of the keys. */
  async getAll(): Promise<Entry[]> {
    const records = await this.run('readonly', (table) => table.getAll() as IDBRequest<Entry[]>);
    return records.map((record) => this.withPlainKey(record));
  }

  async getKeys(): Promise<string[]> {
    const keys = await this.run('readonly', (table) => table.getAllKeys() as IDBRequest<string[]>);
    return keys.filter((key) => key.startsWith(KEY_PREFIX)).map((key) => key.slice(KEY_PREFIX.length));
  }

  /** A page, from 1, of the keys that hold the text, and how many are on it. */
  async search(page: number, filter: string, size = 20): Promise<{ count: number; data: string[] }> {
    const data = (await this.getKeys()).filter((key) => key.includes(filter)).slice((page - 1) * size, page * size);
    return { count: data.length, data };
  }

  /** Writes the record, also over an earlier one of that key. */
  async insert(key: string, record: Partial<Entry>): Promise<void> {
    await this.run('readwrite', (table) => table.put({ ...record, [this.indexKey]: KEY_PREFIX + key }));
  }

  /** Replaces a record whole. */
  update(key: string, record: Partial<Entry>): Promise<void> {
    return this.insert(key, record);
  }

  /** Writes a new record; fails when the key is taken. */
  async add(key: string, record: Partial<Entry>): Promise<void> {
    await this.run('readwrite', (table) => table.add({ ...record, [this.indexKey]: KEY_PREFIX + key }));
  }

  async remove(key: string): Promise<void> {
    await this.run('readwrite', (table) => table.delete(KEY_PREFIX + key));
  }

  async clear(): Promise<void> {
    await this.run('readwrite', (table) => table.clear());
  }

  /** Brings a database of an older version up to date. Unless a store knows better, it starts anew. */
  protected manageMigration(database: IDBDatabase, _oldVersion: number): void {
    for (const name of [...database.objectStoreNames]) database.deleteObjectStore(name);
    this.createTable(database);
  }

  private createTable(database: IDBDatabase): void {
    database.createObjectStore(this.tableName, { keyPath: this.indexKey });
  }

  private withPlainKey(record: Entry): Entry {
    return { ...record, [this.indexKey]: String(record[this.indexKey]).replace(KEY_PREFIX, '') };
  }

  private async run<T>(mode: IDBTransactionMode, operation: (table: IDBObjectStore) => IDBRequest<T>): Promise<T> {
    const transaction = await this.beginTransaction(mode);
    return new Promise((resolve, reject) => {
      const request = operation(transaction.objectStore(this.tableName));
      const answer = () => resolve(request.result);
      // After a commit by hand, web views before 2024 tell of the end before they tell of the result.
      transaction.oncomplete = () => (request.readyState === 'done' ? answer() : (request.onsuccess = answer));
      // Else it ends when the page has time to hear of its result, and whoever reads next waits for that.
      transaction.commit();
      transaction.onabort = () => reject(transaction.error ?? request.error);
    });
  }

  private async beginTransaction(mode: IDBTransactionMode): Promise<IDBTransaction> {
    const database = await this.open();
    try {
      return database.transaction(this.tableName, mode);
    } catch {
      // The web view closes databases while the application is in the background.
      this.fDatabase = undefined;
      return (await this.open()).transaction(this.tableName, mode);
    }
  }

  /** Tried once: a database that can't be opened stays so for the run. */
  private open(): Promise<IDBDatabase> {
    this.fDatabase ??= new Promise((resolve, reject) => {
      if (!globalThis.indexedDB) throw new Error('This browser doesnt support IndexedDB');
      const request = indexedDB.open(this.dbName, this.dbVersion);
      request.onupgradeneeded = ({ oldVersion }) => {
        if (oldVersion === 0) this.createTable(request.result);
        else this.manageMigration(request.result, oldVersion);
      };
      request.onsuccess = () => {
        // Another window that brings a newer version must not wait for this one.
        request.result.onversionchange = () => request.result.close();
        resolve(request.result);
      };
      request.onerror = () => reject(new Error(`Open database error "${request.error?.message}"`));
      request.onblocked = () => reject(new Error('Open database error "An older version is still in use"'));
    });
    return this.fDatabase;
  }
}
