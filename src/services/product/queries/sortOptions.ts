/** The orders of a listing: the names under which a query asks for them, and their values in addresses. */
export const SortOption = {
  default: 'default',
  name_asc: 'name',
  name_desc: '-name',
  producer_asc: 'producer',
  producer_desc: '-producer',
  gspremia_asc: 'gspremia',
  gspremia_desc: '-gspremia',
  price_asc: 'price',
  price_desc: '-price',
  opinion_score_desc: '-opinion_score',
  created_desc: '-created',
  ec_default: 'ec_default',
  ec_gspremia_asc: 'ec_gspremia',
  ec_gspremia_desc: '-ec_gspremia',
  ec_opinion_score_asc: 'ec_opinion_score',
  ec_opinion_score_desc: '-ec_opinion_score',
  ec_producer_asc: 'ec_producer',
  ec_producer_desc: '-ec_producer',
  ec_price_asc: 'ec_price',
  ec_price_desc: '-ec_price',
  b2b_price_asc: 'b2b_price',
  b2b_price_desc: '-b2b_price',
  discount_desc: '-discount',
} as const;

/** The name for a sort value; an unknown value stands for the shop's own order. */
export function sortNameOf(value?: string | null): string {
  return Object.entries(SortOption).find(([, known]) => known === value)?.[0] ?? 'default';
}
