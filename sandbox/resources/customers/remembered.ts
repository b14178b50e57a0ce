/*
 * Keeps two lists of product ids in the session: those to compare, in the order they were added,
 * and the last viewed, newest first. Adding to a comparison is checked against products of the
 * same category, and a refusal goes through `refuse`. `comparisonGroups` sorts ids into
 * categories, be they the session's or sent with the request.
 */
import { fail, found } from '../../http';
import type { Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { list, number, optional } from '../../shapes';
import { offerRecord } from '../../views/offer';
import type { World } from '../../world';

const MOST_COMPARED = 4;
const MOST_VIEWED = 20;

/** What a visitor's session remembers of products: those to compare, and the last viewed. */
export function remembered({ get, post, put, delete: remove }: Routes): void {
  put('product-offers/:id{\\d+}/comparisons', ({ world, session, params }) => {
    const product = found(world.products, params.id);
    // Adding a product twice succeeds without a change. As this comes before the checks, it holds
    // even when its group is full.
    if (session.comparison.includes(product.product_id)) return;
    // Only products of the same category count, so four of one category leave room for four of
    // another.
    const group = session.comparison.map((id) => world.products[id]).filter((it) => it.category === product.category);
    if (product.traits?.electronic) refuse('product_wrong_template');
    // The negations make a missing trait and a false one equal. Compared directly, undefined and
    // false would count as a mismatch.
    if (group.some(({ traits }) => !traits?.outlet !== !product.traits?.outlet)) refuse('outlet_mismatch');
    if (group.length === MOST_COMPARED) refuse('too_many_offers_to_compare');
    session.comparison.push(product.product_id);
  });
  remove('product-offers/:id{\\d+}/comparisons', ({ session, params }) => {
    session.comparison = session.comparison.filter((id) => id !== Number(params.id));
  });
  /** One group, or everything. */
  remove('product-offers/comparisons', (call) => {
    const { template_id } = call.body({ template_id: optional(number) });
    // With a template given, products of other categories stay. Without one the condition is false
    // for each id, so the list is emptied.
    call.session.comparison = call.session.comparison.filter(
      (id) => template_id !== undefined && call.world.products[id].category !== template_id,
    );
  });

  // Relies on each compared product having a main offer.
  get('product-offers/comparisons', ({ world, session, viewer }) =>
    session.comparison.map((id) => offerRecord(world, catalogueOf(world).mainOffer(id)!, viewer)),
  );
  get('product-offers/comparisons/groups', ({ world, session }) => comparisonGroups(world, session.comparison));
  get('product-offers/comparisons/by-product-id', (call) =>
    comparisonGroups(call.world, call.filter({ product_id: list(number) }).product_id),
  );

  post('product-offers/last-viewed/:id{\\d+}', ({ world, session, params }) => {
    const { product_id } = found(world.products, params.id);
    // Viewing 5 when the list is 3, 5, 8 gives 5, 3, 8: the old place is dropped, so no id is
    // there twice. Beyond 20 the oldest falls off.
    session.last_viewed = [product_id, ...session.last_viewed.filter((id) => id !== product_id)].slice(0, MOST_VIEWED);
  });
  get('product-offers/last-viewed', ({ session }) =>
    session.last_viewed.length > 0 ? [{ products: { product_ids: session.last_viewed } }] : [],
  );
}

/** Products of a category have the same template, so their specifications can stand side by side. */
function comparisonGroups(world: World, productIds: number[]) {
  // Ids may come straight from the request, so unknown ones are dropped instead of breaking the
  // groups.
  const products = productIds.map((id) => world.products[id]).filter((product) => product !== undefined);
  // A set keeps the order of first appearance: products of categories 7, 9, 7 give group 7 with
  // two items, then group 9 with one.
  return {
    groups: [...new Set(products.map(({ category }) => category))].map((category) => {
      const members = products.filter((product) => product.category === category);
      return {
        template_id: category,
        items_quantity: members.length,
        items: members.map(({ product_id }) => ({
          product_id,
          offer_id: catalogueOf(world).mainOffer(product_id)!.id,
          category: world.categories[category].name,
        })),
      };
    }),
  };
}

/**
 * Returns `never`, as `fail` throws, so a refused product isn't added. The client gets a key such
 * as "tkz.compare.outlet_mismatch".
 */
function refuse(reason: string): never {
  fail(400, `tkz.compare.${reason}`);
}
