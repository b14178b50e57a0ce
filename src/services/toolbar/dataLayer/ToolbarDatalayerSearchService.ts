/*
 * Finds entries whose text holds all words of a query. Each list has an index under a key, with
 * one document of normalized text per entry; a search brings that index up to date, then maps the
 * places it finds back to the list's entries. A document is reused while the same entry stands at
 * the same place with the same signature, and built anew otherwise.
 */
import { isObject } from './entries';
import type { DataLayerEntry } from './records';

/**
 * These limits bound the work for one entry: characters of text kept, primitive fields gathered,
 * items read of an array and levels of nesting, then, for the signature, fields per object and
 * characters per value.
 */
const LONGEST_TEXT = 2000;
const MOST_FIELDS = 4000;
const MOST_ITEMS = 50;
const MOST_LEVELS = 6;
const SIGNED_FIELDS = 20;
const LONGEST_SIGNED = 100;

interface Doc {
  text: string;
  name: string;
  entry: DataLayerEntry;
  signature: string;
}

/** What is searched of a list, place by place. */
export interface SearchIndex {
  docs: Doc[];
  count: number;
}

const isPrimitive = (value: unknown) => ['string', 'number', 'boolean', 'bigint'].includes(typeof value);

/** Finds entries of the data layer by any words in them. */
export class ToolbarDatalayerSearchService {
  private readonly fIndexes = new Map<string, SearchIndex>();

  filterCurrent(query: string, list: DataLayerEntry[]): DataLayerEntry[] {
    return this.filterStored('current', query, list);
  }

  /**
   * Sharing a key between different lists gives no wrong results, as documents are compared with
   * the entries, but it costs rebuilding.
   */
  filterStored(key: string, query: string, list: DataLayerEntry[]): DataLayerEntry[] {
    return this.searchInIndex(this.ensureIndexUpToDate(key, list), query).map((place) => list[place]);
  }

  /** Neither capitals nor accents count. */
  normalize(text: string): string {
    return text
      .toLowerCase()
      .normalize('NFD')
      .replace(/\p{Diacritic}/gu, '');
  }

  getEventName(entry: DataLayerEntry): string {
    if (!isObject(entry)) return '(message)';
    const { payload, event } = entry;
    if (isObject(payload) && typeof payload.event === 'string') return payload.event;
    if (typeof event === 'string') return event;
    return Array.isArray(entry) && entry.length >= 2 ? entry.slice(0, 2).map(String).join(' -> ') : '(message)';
  }

  /**
   * The text starts with the name, so that cutting it to length drops later fields first. `{
   * event: 'login', user: { id: 7 } }` becomes "login event=login user.id=7". An entry that is no
   * object is represented by its name alone.
   */
  buildDoc(entry: DataLayerEntry): Pick<Doc, 'text' | 'name'> {
    const name = this.getEventName(entry);
    const tokens = [name];
    const visited = new Set<unknown>();
    let fields = 0;
    const walk = (value: unknown, path: string, depth: number): void => {
      if (fields >= MOST_FIELDS || value === null || value === undefined) return;
      if (isPrimitive(value)) {
        tokens.push(`${path}=${String(value)}`);
        fields += 1;
      }
      // A primitive at level 6 is still taken above, but an object there isn't opened. `visited`
      // ends cycles; an object that is referred to twice is listed under its first path only.
      if (!isObject(value) || depth >= MOST_LEVELS || visited.has(value)) return;
      visited.add(value);
      const members: [string, unknown][] = Array.isArray(value)
        ? value.slice(0, MOST_ITEMS).map((item, index) => [`${path}[${index}]`, item])
        : Object.entries(value).map(([key, member]) => [path ? `${path}.${key}` : key, member]);
      for (const [place, member] of members) walk(member, place, depth + 1);
    };
    if (isObject(entry)) walk(entry, '', 0);
    return { text: this.normalize(tokens.join(' ')).slice(0, LONGEST_TEXT), name: this.normalize(name) };
  }

  /** Changes with what a glance would show of the entry. */
  signatureOf(entry: DataLayerEntry): string {
    if (!isObject(entry)) return String(entry);
    const fieldsOf = (value: unknown) =>
      isObject(value)
        ? Object.entries(value)
            .filter(([, field]) => isPrimitive(field))
            .slice(0, SIGNED_FIELDS)
            .map(([key, field]) => `${key}=${String(field).slice(0, LONGEST_SIGNED)}`)
            .join('|')
        : '';
    const text = [this.getEventName(entry), fieldsOf(entry), fieldsOf(entry.payload)].join('||');
    let hash = 0;
    // `Math.imul` brings the product back to 32 bits at each step, so that the number stays exact
    // however long the text is. For "ab" it goes from 97 to 97 * 31 + 98 = 3105.
    for (let index = 0; index < text.length; index += 1) hash = Math.imul(hash, 31) + text.charCodeAt(index);
    return `${text.length}:${hash}`;
  }

  buildOrSyncIndex(index: SearchIndex | undefined, list: DataLayerEntry[]): SearchIndex {
    // A list that is shorter than the indexed one starts from nothing.
    const known = index && index.count <= list.length ? index.docs : [];
    const docs = list.map((entry, place) => {
      const doc = known[place];
      const signature = this.signatureOf(entry);
      // Identity alone isn't enough, because an entry can be changed in place after it was
      // indexed; the signature shows that.
      return doc?.entry === entry && doc.signature === signature ? doc : { ...this.buildDoc(entry), entry, signature };
    });
    return { docs, count: list.length };
  }

  ensureIndexUpToDate(key: string, list: DataLayerEntry[]): SearchIndex {
    const index = this.buildOrSyncIndex(this.fIndexes.get(key), list);
    this.fIndexes.set(key, index);
    return index;
  }

  /** The places of the entries that hold every word. */
  searchInIndex({ docs }: SearchIndex, query: string): number[] {
    const words = query
      .split(/\s+/)
      .map((word) => this.normalize(word))
      .filter(Boolean);
    // Words match as parts of the text, in any order. A query without words leaves `every` nothing
    // to refuse, so the whole list is returned.
    return docs.flatMap(({ text }, place) => (words.every((word) => text.includes(word)) ? place : []));
  }
}
