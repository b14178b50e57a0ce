/*
 * Serves listings over REST: their filters, their pages of offers, similar products, quick filters
 * and the hints on attributes. Most of it goes through listingOf, which joins a source from the
 * path, such as a category or a phrase, with the filters and sorting in the request and returns
 * the complete list. The callers then cut out the page they need, and recordsOf turns the offers
 * into records for the viewer. Similar products take another way, from the categories of the given
 * products straight to the catalogue.
 */
import { type Call, fail, found, type Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { filterLink } from '../../model/catalogue/filterLinks';
import { type ListingQuery, listOffers } from '../../model/catalogue/listing';
import { isCensored } from '../../model/catalogue/search';
import { availabilityOf } from '../../model/catalogue/stock';
import { ATTRIBUTE_HINTS, VALUE_HINTS } from '../../seed/attributeNotes';
import { list, mapOf, number, object, optional, text } from '../../shapes';
import { picturePath } from '../../views/description';
import { offerRecord } from '../../views/offer';
import type { Offer } from '../../world';

const QUICK_FILTERS = 5;

/** What listings need beside their GraphQL queries: filters by themselves, hints, notices, and their REST forms. */
export function listings({ get, post }: Routes): void {
  // This and the next two turn the path into the source of a listing, so that an address for
  // filters and one for offers share the same check.
  const category = ({ world, params }: Call) => ({ categoryId: found(world.categories, params.id).id });
  const productList = ({ world, params }: Call) => ({ productListId: found(world.productLists, params.id).id });
  const phrase = ({ params }: Call) =>
    isCensored(params.phrase) ? fail(451, 'Querystring censored') : { phrase: params.phrase };

  get('categories/:id{\\d+}/filters', (call) => listingOf(call, category(call)).filters());
  get('product-lists/:id{\\d+}/filters', (call) => listingOf(call, productList(call)).filters());
  get('search/:phrase/filters', (call) => listingOf(call, phrase(call)).filters());

  get('categories/:id{\\d+}/product-offers', (call) => pageOf(call, category(call)));
  get('product-lists/:id{\\d+}/offers-with-filters', (call) => pageOf(call, productList(call)));
  get('search/:phrase', (call) => pageOf(call, phrase(call)));
  post('search-google', (call) => {
    const asked = call.body({ phrase: text, page: number, results_per_page: number, visitor_id: text });
    // Decoded before the check, because a word in percent encoding would not be recognised as
    // censored.
    const wanted = decodeURIComponent(asked.phrase);
    if (isCensored(wanted)) fail(451, 'Querystring censored');
    const { offers, total } = listingOf(call, { phrase: wanted });
    // The page comes from the body here, not from the headers as elsewhere. Page 2 with 10 results
    // takes the offers from index 10 up to, but not including, 20.
    const shown = offers.slice((asked.page - 1) * asked.results_per_page, asked.page * asked.results_per_page);
    return { pages: Math.ceil(total / asked.results_per_page), offers_count: total, offers: recordsOf(call, shown) };
  });

  const SIMILAR = 'product-offers/similar-products';
  get(`${SIMILAR}/:id{\\d+}`, (call) => {
    const { limit } = call.filter({ limit: optional(number) });
    const offers = similarTo(call, [found(call.world.products, call.params.id).product_id]);
    // Without a limit, slice runs to the end and gives all of them.
    return offers.slice(0, limit).map(({ product_id }) => product_id);
  });
  get(`${SIMILAR}-for-unavailable-products`, (call) =>
    recordsOf(call, call.page(similarTo(call, call.filter({ product_ids: list(number) }).product_ids))),
  );
  get(`${SIMILAR}-for-unavailable-products/product-list/:id{\\d+}`, (call) => {
    // Starts from the offers in the list that can't be bought now, and looks for substitutes for
    // just those.
    const gone = listingOf(call, productList(call)).offers.filter((offer) => !isAvailable(call, offer));
    const productIds = gone.map(({ product_id }) => product_id);
    return recordsOf(call, call.page(similarTo(call, productIds)));
  });

  /** The values of the category's first attribute that its most popular products have. */
  get('categories/:id{\\d+}/quick-filters', ({ world, params }) => {
    const shown = found(world.categories, params.id);
    // Without such an attribute the loop below gets no products, and the answer is an empty list.
    const code = shown.filters.find((filter) => filter !== 'producent' && filter !== 'kolor');
    const examples = new Map<string, string>();
    for (const product of code ? catalogueOf(world).productsOf(shown.id) : []) {
      const [value] = product.attributes[code!] ?? [];
      // The first product with a value lends it its picture; later ones with the same value change
      // nothing, and products without pictures are passed over.
      if (value && product.pictures && !examples.has(value)) examples.set(value, picturePath(product, 1));
      // Stops at five different values. "Tak" and "Nie" count here but are removed afterwards, so
      // fewer than five can be left.
      if (examples.size === QUICK_FILTERS) break;
    }
    // The numeric order puts "8 kg" before "10 kg", which a plain comparison of text would turn
    // round.
    const { compare } = new Intl.Collator('pl', { numeric: true });
    const choices = [...examples]
      .filter(([name]) => name !== 'Tak' && name !== 'Nie')
      .sort(([a], [b]) => compare(a, b));
    // A single value leaves nothing to choose between, so it counts as none.
    return choices.length < 2
      ? []
      : choices.map(([name, icon], order) => ({ name, icon, order, url: filterLink(shown, code!, name) }));
  });

  get('pim/attributes/:id{\\d+}', (call) => {
    const { id, code, name } = attributeOf(call);
    return [{ id, name, hint: ATTRIBUTE_HINTS[code] ?? null, filter_link: null }];
  });

  get('pim/attributes/:id{\\d+}/values/:value{\\d+}', (call) => {
    const { code, values } = attributeOf(call);
    // Values are kept as name to id, so the one asked for has to be found by going through the
    // entries.
    return Object.entries(values)
      .filter(([, id]) => id === Number(call.params.value))
      .map(([name, id]) => ({ id, name, hint: VALUE_HINTS[code]?.[name] ?? null, filter_link: null }));
  });

  post('products/:id{\\d+}/availability-notifications', (call) => {
    const { world, params } = call;
    const { email, consents } = call.body({ email: text, consents: list(number) });
    const { product_id: id } = found(world.products, params.id);
    if (!/^[^@\s]+@[^@\s]+\.[^@\s]+$/.test(email)) fail(400, 'This value is not a valid email address.');
    if (!consents.length) fail(400, 'The notification needs its consent.');
    return { email, product_id: id };
  });
}

/** The listing's filters as the REST resources take them. */
export function listingOf(call: Call, source: Partial<ListingQuery>) {
  const {
    parameters = {},
    price,
    category_id: inFilter,
  } = call.filter({
    parameters: optional(mapOf(list(text))),
    price: optional(object({ min: optional(number), max: optional(number) })),
    category_id: optional(number),
  });
  // The request's { "7": ["x", "y"] } becomes [{ id: "7", values: ["x", "y"] }], the form that
  // listOffers takes.
  const filter = { parameters: Object.entries(parameters).map(([id, values]) => ({ id, values })), price };
  // The address's own category_id goes before the one in the filter; a value that is missing, 0 or
  // no number gives way to the next.
  const categoryId = Number(call.query('category_id')) || inFilter || undefined;
  // "-price" is "price_desc".
  const sort = call.query('sort')?.replace(/^(-?)(.+)$/, (_, minus, name) => `${name}_${minus ? 'desc' : 'asc'}`);
  // The source is spread after categoryId, so a category in the path wins over one in the query.
  // The huge limit puts the whole result on page 1, because the callers need it all for cutting
  // pages or looking for unavailable offers.
  return listOffers(
    call.world,
    { categoryId, ...source, filter, sort, page: 1, limit: Number.MAX_SAFE_INTEGER },
    call.viewer,
  );
}

function pageOf(call: Call, source: Partial<ListingQuery>) {
  const { offers, total } = listingOf(call, source);
  // With 45 offers a limit of 20 gives 3 pages. Without the header everything is one page, and the
  // final 1 keeps an empty listing from dividing 0 by 0: it has 0 pages.
  const limit = Number(call.header('Pagination-Limit')) || total || 1;
  return { pages: Math.ceil(total / limit), offers_count: total, offers: recordsOf(call, call.page(offers)) };
}

function recordsOf({ world, viewer }: Call, offers: Offer[]) {
  return offers.map((offer) => offerRecord(world, offer, viewer));
}

/** What else can be bought in the categories of these products. */
function similarTo(call: Call, productIds: number[]): Offer[] {
  // Both functions are taken off the catalogue and called by themselves, so they must not depend
  // on `this`.
  const { productsOf, mainOffer } = catalogueOf(call.world);
  // The set keeps a category from being gone through twice when several of the products share it.
  // Ids of unknown products yield an empty list and vanish.
  return [...new Set(productIds.flatMap((id) => call.world.products[id]?.category ?? []))]
    .flatMap((category) => productsOf(category))
    .flatMap(({ product_id: id }) => (productIds.includes(id) ? [] : (mainOffer(id) ?? [])))
    .filter((offer) => isAvailable(call, offer));
}

function isAvailable({ world, viewer }: Call, offer: Offer): boolean {
  return availabilityOf(world, offer, viewer.now).type === 'available';
}

function attributeOf({ world, params }: Call) {
  // Compares the id inside each attribute, as the keys of world.attributes are not what the
  // address carries.
  return Object.values(world.attributes).find(({ id }) => id === Number(params.id)) ?? fail(404, 'No such attribute');
}
