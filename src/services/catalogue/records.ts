import type { ListingFilter, ListingFilters, ListingFilterValue } from '@/services/product/queries/listingRecords';

/** What a listing is of: a category by its address, which may name filters, or a custom list. */
export interface ListingCategory {
  id?: number;
  name?: string;
  url?: string;
  productListId?: number | string;
  /** Narrows the listing to this product. */
  selectedVariant?: number | string;
}

export interface ListingSeller {
  /** The seller's name, under either member. */
  value?: string;
  name?: string;
  link: string;
}

export type ListingViewParams = {
  /** For a search, the one to search in. */
  category?: ListingCategory;
  searchQuery?: string | null;
  producerId?: number;
  /** Chosen from the start. */
  activeFilters?: ActiveFilter[] | null;
  shouldShowVariants?: boolean;
};

/** What a listing is asked to show; the working selection of its filters comes on top. */
export interface ListingLoadRequest {
  categoryUrl?: string;
  productListId?: number | string;
  searchQuery?: string | null;
  selectedVariant?: number | string;
  producerId?: number;
}

/** The category of a listing that has none. */
export const NO_CATEGORY = -1;

export interface SortingOption {
  /** A text's key. */
  label: string;
  /** A value of `SortOption`. */
  value: string;
}

/** A filter with the values chosen in it. */
export interface ActiveFilter {
  parent: ListingFilter;
  values: readonly ListingFilterValue[];
}

/** In złoty; 0 is no bound. */
export interface PriceFilter {
  min: number;
  max: number;
  only_discounted?: boolean;
  discounts?: number;
}

/** The filters of a listing, and those of them that its query has chosen. */
export type FilterAnswer = ListingFilters['edges'];

export interface ParsedFilters {
  /** The chosen values' identifiers by filter. */
  parameters: Record<string, (string | number)[]>;
  price: PriceFilter;
}

export interface QuickFilter {
  /** The listing that it stands for. */
  url: string;
  name: string;
  /** A picture's path. */
  icon?: string | null;
  order: number;
}

export const FilterPosition = { LEFT: 'LEFT', TOP: 'TOP' } as const;
export const FilterDisplayType = {
  IMAGE: 'IMAGE',
  IMAGE_AND_COLOR: 'IMAGE_AND_COLOR',
  TEXT: 'TEXT',
  PRICE: 'PRICE',
} as const;
export const FilterSpecialCode = { OPINIONS_AVG_STARS: 'OPINIONS_AVG_STARS', VARIANT: '_id' } as const;
