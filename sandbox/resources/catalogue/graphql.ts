/*
 * Reads a GraphQL query, checks the arguments of each top-level field and answers it from the same
 * catalogue and listing code that the REST resources use. A field named byId looks offers up by
 * identifiers; the others are listings with filters and pages. The selection of fields is passed
 * down to the views, so that records hold what was asked for. GET and POST differ only in where
 * the query text comes from.
 */
import { pickSelected, readQuery, snakeCase } from '../../gql';
import type { Selection } from '../../gql';
import type { Call, Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { listOffers } from '../../model/catalogue/listing';
import { isCensored } from '../../model/catalogue/search';
import { flag, list, number, object, oneOf, optional, text, whole } from '../../shapes';
import { offerRecord, parentOf } from '../../views/offer';
import type { Offer, Product, World } from '../../world';

const BY_ID = object({
  identifierName: oneOf('id', 'productId', 'erp_id', 'pre_index', 'parentId', 'hash'),
  identifierValues: list(text),
});

const BY_PAGE = object({
  categoryId: optional(number),
  productListId: optional(number),
  sellerId: optional(text),
  phrase: optional(text),
  producerId: optional(number),
  posId: optional(number),
  erpIds: optional(list(text)),
  outlet: optional(flag),
  filter: optional(
    object({
      parameters: optional(list(object({ id: text, values: list(text) }))),
      price: optional(object({ min: optional(number), max: optional(number), onlyDiscounted: optional(flag) })),
    }),
  ),
  sort: optional(text),
  page: optional(whole(1)),
  limit: optional(whole(1)),
});

/** The product queries. Offers have the form of the REST answers, as the app asks for them. */
export function graphql({ get, post }: Routes): void {
  get('graphql/product-offer/query/:cacheKey?', (call) => answer(call, call.query('query') ?? ''));
  post('graphql/product-offer/query', (call) => answer(call, call.body({ query: text }).query));
}

function answer(call: Call, query: string) {
  const data: Record<string, unknown> = {};
  // Each top-level field gets its answer under its own key. One censored phrase ends the loop and
  // replaces everything, including the fields answered before it, with an error and null data.
  for (const [key, { args, fields }] of Object.entries(readQuery(query))) {
    if (isCensored(String(args.phrase ?? ''))) return { errors: [{ message: 'Querystring censored' }], data: null };
    data[key] = key === 'byId' ? offersById(call, args, fields) : offersByPage(call, args, fields);
  }
  return { data };
}

function offersById({ world, viewer }: Call, args: unknown, fields: Selection) {
  const { identifierName, identifierValues } = BY_ID(args, 'byId');
  // The order of the values asked for is kept, and those without an offer fall out, so the answer
  // can be shorter than the question.
  return identifierValues
    .map((value) => findOffer(world, identifierName, value))
    .filter((offer) => offer !== undefined)
    .map((offer) => offerRecord(world, offer, viewer, fields));
}

/** A page of offers stands under `offers`, beside the filters, where the query asks for it there. */
function offersByPage({ world, viewer }: Call, args: unknown, fields: Selection) {
  const { page = 1, limit = 30, ...query } = BY_PAGE(args, 'query');
  // Beside another source, -1 and 0 say that no category is meant.
  const hasSource = query.productListId || query.phrase || query.sellerId;
  // With a phrase and categoryId -1 the search runs over no particular category. Without another
  // source the id stays as it was sent, even if it is 0.
  if (hasSource && (query.categoryId ?? 0) < 1) delete query.categoryId;
  const found = listOffers(world, { ...query, page, limit }, viewer);
  const edges = (selection: Selection) => found.offers.map((offer) => offerRecord(world, offer, viewer, selection));
  // Both forms of the page info draw on these four names. The value is looked up by the name in
  // the query and only the key in the answer is rewritten, so totalEdges comes out as total_edges
  // inside `offers`.
  const info: Record<string, number> = { page, limit, totalEdges: found.total, pagesCount: found.pages };
  const pageInfo = (selection: Selection, nameOf = (name: string) => name) =>
    Object.fromEntries(Object.keys(selection).map((name) => [nameOf(name), info[name]]));

  // These are functions so that only the selected parts are worked out; the filters, for one, are
  // not built for a query that leaves them out. A further field needs its entry here before a
  // query can select it.
  const answers: Record<string, (selection: Selection) => unknown> = {
    edges,
    pageInfo: (selection) => pageInfo(selection),
    offers: (selection) => ({
      pageInfo: selection.pageInfo && pageInfo(selection.pageInfo.fields, snakeCase),
      edges: selection.edges && edges(selection.edges.fields),
    }),
    filters: (selection) => pickSelected({ edges: found.filters() }, selection),
    additionalSettings: () => ({ staticDisplay: false }),
    redirect: () => redirectOf(world, query.phrase),
    strategy: () => 'default',
    // A phrase of five letters with 12 hits gives "search-5-12"; a listing without a phrase has no
    // token.
    attributionToken: () => (query.phrase ? `search-${query.phrase.length}-${found.total}` : null),
  };
  return Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, answers[name](field.fields)]));
}

/** Products have no hashes here, by which they could be found as well. A parent is the first of its variants. */
const FINDERS: Record<string, (world: World, value: string) => Product | undefined> = {
  productId: (world, value) => world.products[Number(value)],
  parentId: (world, value) => {
    const product = world.products[Number(value)];
    // A variant that isn't the parent gives nothing, rather than leading to its parent.
    return product && parentOf(world, product) === product.product_id ? product : undefined;
  },
  erp_id: (world, value) => catalogueOf(world).productByErp(value),
  // Goes through all products one by one and takes the first with this index.
  pre_index: (world, value) => Object.values(world.products).find(({ pre_index }) => pre_index === value),
};

function findOffer(world: World, identifier: string, value: string): Offer | undefined {
  // Only "id" names an offer directly. The other identifiers lead to a product first, and from
  // there to its main offer; one without a finder, such as "hash", finds nothing.
  if (identifier === 'id') return world.offers[Number(value)];
  const product = FINDERS[identifier]?.(world, value);
  return product && catalogueOf(world).mainOffer(product.product_id);
}

/** A search for exactly the name of a seller or of a page leads there. */
function redirectOf(world: World, phrase = '') {
  // Case and outer blanks don't matter. An entry without a link counts as "/" and is passed over,
  // as there would be nowhere to go. Sellers are looked through before contents, so a seller wins
  // if both bear the name.
  const target = [...Object.values(world.sellers), ...Object.values(world.contents)].find(
    ({ name, link = '/' }) => link !== '/' && name.toLowerCase() === phrase.trim().toLowerCase(),
  );
  return target ? { url: target.link } : null;
}
