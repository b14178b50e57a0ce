import type { ListingFilter, ListingFilterValue } from '@/services/product/queries/listingRecords';

/** The product's own value of a filter; of a group of values, the first. */
export function firstValueOf({ filter_value: [value] }: ListingFilter): ListingFilterValue {
  return (value.is_group && value.filter_value?.[0]) || value;
}
