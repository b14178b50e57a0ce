/*
 * Builds the GraphQL selection by which a listing also asks for its category's filters. Chosen
 * block names pick field texts, which are joined into one text and handed to `select` as the
 * content of `edges`.
 */
import { type GQLSelection, select } from '@/api/graphql/selection';

const VALUE = 'id code name order image color productCount hint isGroup filterChildrenIds slug deltaUrl';

/**
 * FILTERS inserts VALUE at two depths, so a value's children are asked for, but not their
 * children.
 */
const FILTER_FIELDS = {
  PRICE_RANGE: 'priceRange { data min max onlyDiscounted discounts }',
  FILTERS: `filters {
    id type code name slug group hintIcon description order position slugOrder
    filterValue { ${VALUE} filterValue { ${VALUE} } }
    valueCountOnFront showProductCount quickFilter hidden optional valueDisplayType displayingFilterAsType
  }`,
  FILTERS_ACTIVE: 'filtersActive { filterGroupId filterValueId }',
};
export type FilterBlockKind = keyof typeof FILTER_FIELDS;

/** What the listings ask for. */
export const ListingFilterBlocks: readonly FilterBlockKind[] = ['PRICE_RANGE', 'FILTERS', 'FILTERS_ACTIVE'];

/** Asks a listing also for the filters of its category. */
export function filterCollection(categoryId: number | string, blocks: readonly FilterBlockKind[]): GQLSelection {
  // The first member of the pair holds the arguments of `filters`, the second its fields.
  return { filters: [{ categoryId }, { edges: select(blocks.map((block) => FILTER_FIELDS[block]).join(' ')) }] };
}
