import type { FilterBlockKind } from './filterFields';
import type { NestedOfferBlocks, OfferBlocks } from './ProductGQLCollectionGenerator';
import type { Offer } from '../records';

/** Which page of a listing, in which order, under which filters. */
export interface ListingQueryParams {
  itemsPerPage: number;
  /** From 1. */
  page: number;
  /** A value of `SortOption`. */
  sort?: string | null;
  categoryId?: number;
  productListId?: number | string;
  sellerId?: number | string;
  producerId?: number | null;
  phrase?: string;
  outlet?: boolean;
  /** A store's. */
  posId?: number | string;
  /** The chosen filters, a `ListingFilterState` as JSON, encoded for an address. */
  parsedFilters?: string;
}

export interface ListingFilterState {
  /** The chosen values by filter, each encoded for an address. */
  parameters?: Record<string, (string | number)[]>;
  /** In złoty. */
  price?: { min?: number; max?: number; only_discounted?: boolean };
  /** A store's. */
  pos_id?: number | string;
}

/** What to ask of a listing. */
export interface ListingScope {
  offerBlock: OfferBlocks;
  nestedOfferBlocks?: Partial<NestedOfferBlocks>;
  filterBlocks?: readonly FilterBlockKind[];
}

export interface ListingPageResult {
  pages: number;
  offers_count: number;
  offers: Offer[];
  /** When the scope asked for them and the listing is a category's. */
  filters?: ListingFilters;
}

export interface CustomListResult extends ListingPageResult {
  /** The list is shown as its editor arranged it. */
  static_display: boolean;
}

export interface SearchResult extends ListingPageResult {
  /** Where the phrase leads instead of to results. */
  redirect: { url: string } | null;
  attributionToken: string | null;
  strategy: string | null;
}

export interface ListingFilters {
  edges: {
    price_range?: { data: string; min: number; max: number; only_discounted: boolean; discounts: number };
    filters?: ListingFilter[];
    filters_active?: { filter_group_id: string; filter_value_id: string[] }[];
  };
}

export interface ListingFilter {
  id: number;
  type: string;
  code: string;
  name: string;
  slug: string;
  group: string;
  hint_icon: string | null;
  description: string | null;
  order: number;
  /** Where the filter is shown: "LEFT" or "TOP". */
  position: string;
  slug_order: number;
  /** Stands first in an address, and without its own slug. */
  filter_const?: boolean;
  filter_value: ListingFilterValue[];
  value_count_on_front: number;
  show_product_count: boolean;
  quick_filter: boolean;
  hidden: boolean;
  optional: boolean;
  /** "IMAGE", "IMAGE_AND_COLOR", "TEXT" or "PRICE". */
  value_display_type: string;
}

export interface ListingFilterValue {
  id: string;
  code: string;
  name: string;
  order: number;
  image: string | null;
  color: string | null;
  product_count: number;
  hint: string | null;
  is_group: boolean;
  filter_children_ids: string[];
  slug: string;
  delta_url: string | null;
  filter_value?: ListingFilterValue[];
}
