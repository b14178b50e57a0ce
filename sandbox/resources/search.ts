/*
 * Answers the search box and the category trees beside the results. Both tree routes differ only
 * in what they start from, a phrase or a seller; a shared function reads the filters, lists the
 * offers and counts them by category.
 */
import type { Call, Routes } from '../http';
import { listOffers } from '../model/listing';
import type { ListingQuery } from '../model/listing';
import { suggest } from '../model/search';
import { list, mapOf, number, object, optional, text } from '../shapes';
import { countedCategories } from '../views/category';

/** Suggestions while somebody types, and the categories in which a phrase or a seller has offers. */
export function search({ get }: Routes): void {
  get('search/suggests/:phrase', ({ world, params }) => suggest(world, params.phrase));

  get('search/:phrase/categories-tree', (call) => categoriesOf(call, { phrase: call.params.phrase }));
  get('categories/seller/:id/categories-trees', (call) => categoriesOf(call, { sellerId: call.params.id }));
}

function categoriesOf(call: Call, source: Partial<ListingQuery>) {
  const { parameters = {}, price } = call.filter({
    parameters: optional(mapOf(list(text))),
    price: optional(object({ min: optional(number), max: optional(number) })),
  });
  // The map {"5": ["a", "b"]} becomes [{ id: "5", values: ["a", "b"] }], the form that
  // `listOffers` takes.
  const filter = { parameters: Object.entries(parameters).map(([id, values]) => ({ id, values })), price };
  // The limit is infinite because the counts must cover all matching offers, not one page of them.
  const { offers } = listOffers(call.world, { ...source, filter, page: 1, limit: Infinity }, call.viewer);
  return countedCategories(call.world, offers);
}
