import type { Call, Routes } from '../../http';
import type { ListingQuery } from '../../model/catalogue/listing';
import { suggest } from '../../model/catalogue/search';
import { countedCategories } from '../../views/category';
import { listingOf } from './listings';

/** Suggestions while somebody types, and the categories in which a phrase or a seller has offers. */
export function search({ get }: Routes): void {
  const suggestions = ({ world, params }: Call) => suggest(world, params.phrase);
  get('search/suggests/:phrase', suggestions);
  get('/_app/search/api/v2/products/:kind{suggest|suggestAi}/:phrase', suggestions);
  get('search/suggests/:phrase/:type{category|producer|seller}', (call) =>
    Object.values(suggestions(call)[call.params.type as 'category' | 'producer' | 'seller']),
  );

  get('search/:phrase/categories-tree', (call) => categoriesOf(call, { phrase: call.params.phrase }));
  get('categories/seller/:id/categories-trees', (call) => categoriesOf(call, { sellerId: call.params.id }));
}

function categoriesOf(call: Call, source: Partial<ListingQuery>) {
  return countedCategories(call.world, listingOf(call, source).offers);
}
