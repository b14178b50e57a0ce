import type { ListingFilter, ListingFilterValue } from '@/services/product/queries/listingRecords';
import type { ActiveFilter } from '../records';

// A selection is never changed: each of these gives a new one, so the applied and the working one may share it.

export type FilterSelection = readonly ActiveFilter[];

/** The platform's own filters all have the identifier 0, and go by their codes. */
export function keyOfFilter({ id, code }: ListingFilter): string {
  return id ? String(id) : code;
}

export function getParentActiveFilter(selection: FilterSelection, filter: ListingFilter): ActiveFilter | undefined {
  return selection.find(({ parent }) => keyOfFilter(parent) === keyOfFilter(filter));
}

export function isChildSelected(selection: FilterSelection, filter: ListingFilter, value: ListingFilterValue): boolean {
  return getParentActiveFilter(selection, filter)?.values.some((other) => isSameValue(other, value)) ?? false;
}

export function addFilter(
  selection: FilterSelection,
  filter: ListingFilter,
  value: ListingFilterValue,
): FilterSelection {
  const entry = getParentActiveFilter(selection, filter);
  if (!entry) return [...selection, { parent: filter, values: [value] }];
  if (isChildSelected(selection, filter, value)) return selection;
  return selection.map((other) => (other === entry ? { ...entry, values: [...entry.values, value] } : other));
}

export function removeFilter(
  selection: FilterSelection,
  filter: ListingFilter,
  value: ListingFilterValue,
): FilterSelection {
  const entry = getParentActiveFilter(selection, filter);
  return selection
    .map((other) =>
      other === entry ? { ...entry, values: entry.values.filter((it) => !isSameValue(it, value)) } : other,
    )
    .filter(({ values }) => values.length);
}

/** A value that groups others is "mixed" while only some of them are chosen. */
export function tickOf(
  selection: FilterSelection,
  filter: ListingFilter,
  value: ListingFilterValue,
): boolean | 'mixed' {
  if (isChildSelected(selection, filter, value)) return true;
  const nested = value.filter_value ?? [];
  const chosen = nested.filter((child) => isChildSelected(selection, filter, child));
  return chosen.length > 0 && (chosen.length === nested.length || 'mixed');
}

/** A group takes its values with it, and a value that goes takes its group, which is no longer whole. */
export function withTick(
  selection: FilterSelection,
  filter: ListingFilter,
  value: ListingFilterValue,
  isTicked: boolean,
): FilterSelection {
  const values = [value, ...(value.filter_value ?? [])];
  if (isTicked) return values.reduce((result, it) => addFilter(result, filter, it), selection);
  const group = filter.filter_value.find((other) => other.filter_value?.some((child) => isSameValue(child, value)));
  // A group that was chosen by itself stood for the others too.
  const isWhole = group && isChildSelected(selection, filter, group);
  const spelledOut = isWhole ? withTick(selection, filter, group, true) : selection;
  return [...values, ...(group ? [group] : [])].reduce((result, it) => removeFilter(result, filter, it), spelledOut);
}

/** What is chosen in the filter, in its own order; a whole group stands for its values. */
export function chosenValuesOf(selection: FilterSelection, filter: ListingFilter): ListingFilterValue[] {
  return filter.filter_value.flatMap((value) => {
    if (tickOf(selection, filter, value) === true) return [value];
    return (value.filter_value ?? []).filter((child) => isChildSelected(selection, filter, child));
  });
}

/** Without the values that a chosen group stands for. */
export function excludeChildFromParentGroup(selection: FilterSelection): ActiveFilter[] {
  return selection.map(({ parent, values }) => {
    const nested = values.flatMap((value) => value.filter_value ?? []);
    return { parent, values: values.filter((value) => !nested.some((child) => isSameValue(child, value))) };
  });
}

/** Identifiers come as numbers and as texts. */
function isSameValue(one: ListingFilterValue, other: ListingFilterValue): boolean {
  return String(one.id) === String(other.id);
}
