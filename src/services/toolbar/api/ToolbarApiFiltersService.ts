/*
 * Narrows and sorts the requests that the monitor has recorded, and turns their sizes, times and
 * addresses into short text. The choices offered are derived from the recorded entries on each
 * read, while the chosen items and the sort order live in the reactive `state`, which the base
 * class changes. `getFilteredEntries` brings both together and leaves the monitor's own list as it
 * is.
 */
import type { ValueOf } from '@/framework/config/FrameworkEnums';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Toolbar } from '../identifiers';
import { type FilterItem, itemsOf, ToolbarFilters } from '../ToolbarFilters';
import type { ApiMonitorEntry } from './records';
import type { ToolbarApiMonitorService } from './ToolbarApiMonitorService';

/**
 * METHODS is 0, so an open tab has to be told by comparing with EMPTY, not by truthiness.
 */
export enum ApiFilterTab {
  METHODS,
  HTTP_CODES,
  VARNISH,
  EMPTY,
  ORIGIN,
}

export const ApiSortField = { TIME: 'time', SIZE: 'size' } as const;
export type ApiSortField = ValueOf<typeof ApiSortField>;

export const SortDirection = { ASC: 'asc', DESC: 'desc' } as const;
export type SortDirection = ValueOf<typeof SortDirection>;

interface ApiFilterState {
  varnishSelected: FilterItem[];
  methodSelected: FilterItem[];
  codeSelected: FilterItem[];
  originSelected: FilterItem[];
  sort: { filed: ApiSortField; value: SortDirection } | null;
}

const SIZES = ['b', 'kb', 'mb', 'gb'];
/**
 * Longest first, because `formatTime` takes the first unit that fits.
 */
const TIMES: [unit: string, milliseconds: number][] = [
  ['d', 86_400_000],
  ['h', 3_600_000],
  ['min', 60_000],
  ['s', 1000],
];

/**
 * A function, since `addFilter` pushes into these arrays: shared ones would carry old choices over
 * into a cleared state.
 */
const defaults = (): ApiFilterState => ({
  varnishSelected: [],
  methodSelected: [],
  codeSelected: [],
  originSelected: [],
  sort: null,
});

/** Which of the recorded requests are listed, in which order, and how their figures are written. */
export class ToolbarApiFiltersService extends ToolbarFilters<ApiFilterState, ApiFilterTab> {
  @inject(Toolbar.ToolbarApiMonitorService) readonly gToolbarApiMonitorService!: ToolbarApiMonitorService;

  @Reactive() state = defaults();
  @Reactive() actualFilterTab = ApiFilterTab.EMPTY;
  protected override readonly fEmptyTab = ApiFilterTab.EMPTY;

  /**
   * The values are text because the filter compares them with `String(isCacheHit)`.
   */
  readonly varnishOptions: FilterItem[] = [
    { label: 'Hit', value: 'true' },
    { label: 'Miss', value: 'false' },
  ];

  get entries(): ApiMonitorEntry[] {
    return this.gToolbarApiMonitorService.state.entries;
  }

  get methods(): FilterItem[] {
    return itemsOf(this.entries.map(({ method }) => method));
  }

  get httpCodes(): FilterItem[] {
    // A request without an answer yet has the code -1, which is offered as "-1".
    return itemsOf(this.entries.map(({ statusCode }) => String(statusCode)));
  }

  get origins(): FilterItem[] {
    return itemsOf(this.entries.map(({ origin }) => origin));
  }

  getFilteredEntries(): ApiMonitorEntry[] {
    const { varnishSelected, codeSelected, methodSelected, originSelected, sort } = this.state;
    // Items of one group are alternatives, while the groups must all agree: GET and POST with code
    // 200 lists the requests of either method that gave 200. An empty group lets everything
    // through.
    const passes = (chosen: FilterItem[], field: unknown) =>
      chosen.length === 0 || chosen.some(({ value }) => value === String(field));
    const listed = this.entries.filter(
      ({ isCacheHit, statusCode, method, origin }) =>
        passes(varnishSelected, isCacheHit) &&
        passes(codeSelected, statusCode) &&
        passes(methodSelected, method) &&
        passes(originSelected, origin),
    );
    if (!sort) return listed;
    const direction = sort.value === SortDirection.ASC ? 1 : -1;
    // `filter` has made a new array, so sorting in place doesn't disturb the monitor's order, on
    // which its dropping of the oldest entry relies. Pending requests have -1 for time and size,
    // and come first when ascending.
    return listed.sort((one, other) => (one[sort.filed] - other[sort.filed]) * direction);
  }

  /** Up first, then the other way with each tap. */
  handleSort(field: ApiSortField): void {
    // Another field starts ascending again, whatever the direction of the last one.
    const isUp = this.getIsSortDirectionExist(field, SortDirection.ASC);
    this.state.sort = { filed: field, value: isUp ? SortDirection.DESC : SortDirection.ASC };
  }

  getActiveSort(field: ApiSortField): boolean {
    return this.state.sort?.filed === field;
  }

  getIsSortDirectionExist(field: ApiSortField, direction: SortDirection): boolean {
    return this.getActiveSort(field) && this.state.sort?.value === direction;
  }

  /** "1023 b", "2.00 kb" */
  formatBytes(size: number): string {
    let step = 0;
    let value = size;
    // Stops at the last unit, so larger sizes stay in gb. 1536 is divided once and gives "1.50
    // kb".
    for (; value >= 1024 && step < SIZES.length - 1; step += 1) value /= 1024;
    return `${value.toFixed(step ? 2 : 0)} ${SIZES[step]}`;
  }

  /** "123 ms", "1.50 s" */
  formatTime(time: number): string {
    // 90,000 is below a day and an hour but not a minute, hence "1.50 min". Under a second nothing
    // is found, and the empty array leaves both names undefined.
    const [unit, length] = TIMES.find(([, milliseconds]) => time >= milliseconds) ?? [];
    return unit && length ? `${(time / length).toFixed(2)} ${unit}` : `${time.toFixed(0)} ms`;
  }

  /** The address without its host. */
  generateUrl(url: string, baseUrl: string): string {
    return url.replace(baseUrl.slice(0, Math.max(baseUrl.lastIndexOf('/'), 0)), '');
  }

  generateShortUrl(url: string): string {
    // Without "/api" the index is -1, which `slice` would take for the last character; 0 keeps the
    // address whole.
    return url.slice(Math.max(url.indexOf('/api'), 0));
  }

  protected override defaults(): ApiFilterState {
    return defaults();
  }
}
