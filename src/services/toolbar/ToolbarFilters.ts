import { isEqual } from '@/framework/utils/objects/isEqual';

export interface FilterItem {
  label: string;
  value: string;
}

/** The names of the members that hold chosen items. */
export type SelectionOf<State> = {
  [Key in keyof State]: State[Key] extends FilterItem[] ? Key : never;
}[keyof State] &
  string;

export const itemsOf = (values: readonly string[]): FilterItem[] =>
  [...new Set(values)].map((value) => ({ label: value, value }));

/** What a panel's list is narrowed to. It outlasts the panel. */
export abstract class ToolbarFilters<State extends object, Tab> {
  abstract state: State;
  /** Of the choices only one list is open. */
  abstract actualFilterTab: Tab;
  protected abstract readonly fEmptyTab: Tab;

  protected abstract defaults(): State;

  /** Opens the tab's choices, or closes them when they are open. */
  setFilterTab(tab: Tab): void {
    this.actualFilterTab = this.actualFilterTab === tab ? this.fEmptyTab : tab;
  }

  addFilter(key: SelectionOf<State>, item: FilterItem): void {
    this.selections[key].push(item);
  }

  removeFilter(key: SelectionOf<State>, item: FilterItem): void {
    this.selections[key] = this.selections[key].filter((chosen) => !isEqual(chosen, item));
  }

  clearFilter(key: SelectionOf<State>): void {
    this.selections[key] = [];
  }

  filterAmount(keys: string | string[]): number {
    return [keys].flat().reduce((sum, key) => sum + (this.selections[key]?.length ?? 0), 0);
  }

  clearAll(): void {
    this.state = this.defaults();
  }

  private get selections(): Record<string, FilterItem[]> {
    return this.state as Record<string, FilterItem[]>;
  }
}
