/*
 * Turns a request to show a listing into the part of its query that stays the same from page to
 * page.
 */
import type { ResolvedRoute } from '@/services/links/records';
import type { ListingQueryParams } from '@/services/product/queries/listingRecords';
import { getReplacedPhrase } from '@/services/search/phrases';
import type { ListingLoadRequest } from '../records';

/** What all pages of a listing have in common. */
export type ListingQuery = Omit<ListingQueryParams, 'page' | 'itemsPerPage'> & { categoryId: number };

/** The `parsedFilters` of a listing in which none was chosen. */
export const NO_FILTERS = encodeURIComponent(JSON.stringify({ parameters: {}, price: { min: 0, max: 0 } }));

export function listingQueryOf(
  { productListId, searchQuery, producerId }: ListingLoadRequest,
  categoryId: number,
  parsedFilters: string,
): ListingQuery {
  // A list id may come as text: '703' becomes 703, while '', 0 and 'abc' become undefined. An
  // empty or null search phrase is never looked up for a replacement.
  return {
    categoryId,
    productListId: Number(productListId) || undefined,
    phrase: searchQuery ? getReplacedPhrase(searchQuery) : undefined,
    producerId,
    parsedFilters,
  };
}

/**
 * A missing, non-numeric or zero `source_id` gives undefined.
 */
export function categoryIdOf(route: ResolvedRoute): number | undefined {
  return Number(route.source_id) || undefined;
}
