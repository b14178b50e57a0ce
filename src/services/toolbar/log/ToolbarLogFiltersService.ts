/*
 * Narrows the entries of the logger's storage to those that match the chosen levels and the typed
 * text. The entries stay in that storage; the list is worked out from them and from the filter
 * state at each read.
 */
import type { ValueOf } from '@/framework/config/FrameworkEnums';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { LoggerStorage } from '@/framework/logging/LoggerStorage';
import type { LogEntry } from '@/framework/logging/records';
import { Reactive } from '@/framework/state/stateProperties';
import { type FilterItem, itemsOf, ToolbarFilters } from '../ToolbarFilters';
import { logText } from './logText';

export const LogFilterTab = { TYPE: 'Type', ORIGIN: 'Origin', EMPTY: '' } as const;
export type LogFilterTab = ValueOf<typeof LogFilterTab>;

/**
 * A function, so that each reset gets a new array and not one that an earlier selection has
 * filled.
 */
const defaults = () => ({ typeSelected: [] as FilterItem[], searchValue: '' });

/** Which lines of the log are listed. */
export class ToolbarLogFiltersService extends ToolbarFilters<ReturnType<typeof defaults>, LogFilterTab> {
  @inject(Korvo.LoggerStorage) readonly gLoggerStorage!: LoggerStorage;

  @Reactive() state = defaults();
  @Reactive() actualFilterTab: LogFilterTab = LogFilterTab.EMPTY;
  protected override readonly fEmptyTab = LogFilterTab.EMPTY;

  readonly types = itemsOf(['info', 'debug', 'warn', 'error']);

  get logs(): LogEntry[] {
    return this.gLoggerStorage.state.logs;
  }

  get filteredEntries(): LogEntry[] {
    const { typeSelected, searchValue } = this.state;
    const searched = searchValue.toLowerCase();
    // Both conditions must hold, and an empty one lets everything pass. An entry with the tag
    // "Cart" and the message "Added" is searched as "cart added", so "CART add" finds it.
    return this.logs.filter(
      (log) =>
        (!searched || `${log.tag ?? ''} ${logText(log)}`.trim().toLowerCase().includes(searched)) &&
        (typeSelected.length === 0 || typeSelected.some(({ value }) => value === log.level)),
    );
  }

  setSearchValue(text: string): void {
    this.state.searchValue = text;
  }

  protected override defaults() {
    return defaults();
  }
}
