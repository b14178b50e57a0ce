import type { Moment, Offer, World } from '../../world';
import { catalogueOf } from './catalogue';
import { type Facet, facetsOf, filterGroup } from './facets';
import { ratingOf } from './opinions';
import { grossPriceOf, priceOf, shownPriceOf } from './price';
import { searchProducts } from './search';
import { piecesAt } from './stock';
import type { Viewer } from '../customers/viewer';

/** A phrase, a list, a seller, indexes or a category, narrowed by all the rest. */
export interface ListingQuery {
  categoryId?: number;
  productListId?: number;
  phrase?: string;
  sellerId?: string;
  erpIds?: string[];
  /** Id of a value of the attribute "producent". */
  producerId?: number;
  /** Only what this store has. */
  posId?: number;
  outlet?: boolean;
  filter?: {
    /** Value ids by attribute id or code; "_id" names products, each of which stands for all its variants. */
    parameters?: { id: string; values: string[] }[];
    /** In złoty; 0 is no bound. */
    price?: { min?: number; max?: number; onlyDiscounted?: boolean };
  };
  /** A name like "price_asc"; the most popular first without it. */
  sort?: string;
  page: number;
  limit: number;
}

export interface Listing {
  offers: Offer[];
  total: number;
  pages: number;
  /** Counted only when somebody asks. */
  filters(): FilterAnswer;
}

export type FilterAnswer = ReturnType<typeof countFilters>;

/** A filter and the values that were chosen in it, if any. */
interface Choice {
  facet: Facet;
  wanted: Set<number> | null;
}

export function listOffers(world: World, query: ListingQuery, viewer: Viewer): Listing {
  const { page, limit, filter = {} } = query;
  const parameters = new Map((filter.parameters ?? []).map(({ id, values }) => [id, new Set(values.map(Number))]));
  const choices = facetsOf(world, query.categoryId, [...parameters.keys()], viewer).map((facet): Choice => {
    const wanted = parameters.get(facet.key);
    return { facet, wanted: wanted?.size ? wanted : null };
  });
  const chosen = choices.filter(({ wanted }) => wanted);

  const candidates = findCandidates(world, query, parameters.get('_id'));
  const inPrice = candidates.filter((offer) => isInPrice(world, offer, filter.price, viewer));
  const matching = inPrice.filter((offer) => chosen.every((choice) => fits(offer, choice)));
  const offers = sortOffers(world, matching, query.sort, viewer).slice((page - 1) * limit, page * limit);

  return {
    offers,
    total: matching.length,
    pages: Math.ceil(matching.length / limit),
    filters: () => countFilters(world, { choices, candidates, inPrice, matching }, filter, viewer.now),
  };
}

function fits(offer: Offer, { facet, wanted }: Choice): boolean {
  return facet.valuesOf(offer).some((value) => wanted!.has(value));
}

function findCandidates(world: World, query: ListingQuery, variants?: Set<number>): Offer[] {
  const { categoryId, productListId, phrase, sellerId, erpIds, producerId, posId, outlet } = query;
  const { root, pathTo, productsOf, productByErp, mainOffer } = catalogueOf(world);

  let products = productsOf(categoryId ?? root.id);
  if (phrase !== undefined) products = searchProducts(world, phrase);
  else if (productListId) products = world.productLists[productListId]?.products.map((id) => world.products[id]!) ?? [];
  else if (erpIds) products = erpIds.flatMap((erpId) => productByErp(erpId) ?? []);

  if (categoryId && products !== productsOf(categoryId)) {
    const { id, parent, stands_for_parent } = world.categories[categoryId] ?? {};
    const wanted = stands_for_parent ? parent : id;
    products = products.filter(({ category }) => pathTo(category).some((step) => step.id === wanted));
  }
  if (variants) {
    const groups = new Set([...variants].map((id) => world.products[id]?.group ?? id));
    products = products.filter(({ product_id, group }) => groups.has(group ?? product_id));
  }
  if (producerId) {
    const producers = world.attributes.producent!.values;
    products = products.filter(({ producer }) => producers[producer] === producerId);
  }
  if (outlet) products = products.filter(({ traits }) => traits?.outlet);

  // A tile leads to its product's page, which must show the offer that was tapped.
  const offers = products.flatMap(({ product_id }) => mainOffer(product_id) ?? []);
  return offers.filter(
    (offer) => (!sellerId || offer.seller === sellerId) && (!posId || piecesAt(world, offer, posId) > 0),
  );
}

function isInPrice(
  world: World,
  offer: Offer,
  { min = 0, max = 0, onlyDiscounted = false }: NonNullable<NonNullable<ListingQuery['filter']>['price']> = {},
  viewer: Viewer,
): boolean {
  if (onlyDiscounted && grossPriceOf(world, offer, viewer.now).regular === undefined) return false;
  if (!min && !max) return true;
  const price = listedPrice(world, offer, viewer);
  return price >= min * 100 && (max === 0 || price <= max * 100);
}

/** Listings are narrowed and sorted by the price that the customer sees. */
function listedPrice(world: World, offer: Offer, viewer: Viewer): number {
  return offer.promotions.length
    ? shownPriceOf(priceOf(world, offer, viewer))
    : grossPriceOf(world, offer, viewer.now).gross;
}

const SORTS: Record<string, (world: World, offer: Offer, viewer: Viewer) => number | string> = {
  price: listedPrice,
  name: (world, offer) => world.products[offer.product_id]!.name,
  producer: (world, offer) => world.products[offer.product_id]!.producer,
  created: (world, offer) => world.products[offer.product_id]!.first_shown,
  discount(world, offer, { now }) {
    const { gross, regular = gross } = grossPriceOf(world, offer, now);
    return 1 - gross / regular;
  },
  // A single enthusiastic opinion doesn't beat dozens of good ones.
  opinion_score(world, offer) {
    const { average, count } = ratingOf(world, world.products[offer.product_id]!.erp_id);
    return (average * count + 3.5 * 3) / (count + 3);
  },
};

function sortOffers(world: World, offers: Offer[], sort = 'default', viewer: Viewer): Offer[] {
  const [, name = '', direction] = /^(\w+)_(asc|desc)$/.exec(sort) ?? [];
  if (!Object.hasOwn(SORTS, name)) return offers;
  const keyOf = SORTS[name]!;
  const sign = direction === 'asc' ? 1 : -1;
  const { compare } = new Intl.Collator('pl', { numeric: true });
  return offers
    .map((offer) => ({ offer, key: keyOf(world, offer, viewer) }))
    .sort((a, b) => sign * (typeof a.key === 'string' ? compare(a.key, b.key as string) : a.key - (b.key as number)))
    .map(({ offer }) => offer);
}

/** A value's count says what choosing it, too, would bring, so the choices in its own filter don't narrow it. */
function countFilters(
  world: World,
  {
    choices,
    candidates,
    inPrice,
    matching,
  }: { choices: Choice[] } & Record<'candidates' | 'inPrice' | 'matching', Offer[]>,
  { parameters = [], price }: NonNullable<ListingQuery['filter']>,
  now: Moment,
) {
  const counts = new Map(choices.map(({ facet }) => [facet, new Map<number, number>()]));
  const chosen = choices.filter(({ wanted }) => wanted);
  // What the choices leave nothing of stays on the list, with a count of 0.
  for (const offer of matching.length < candidates.length ? candidates : []) {
    for (const { facet } of choices) for (const value of facet.valuesOf(offer)) counts.get(facet)!.set(value, 0);
  }
  for (const offer of inPrice) {
    const missed = chosen.filter((choice) => !fits(offer, choice));
    if (missed.length > 1) continue;
    for (const { facet } of missed.length === 1 ? missed : choices) {
      const count = counts.get(facet)!;
      for (const value of facet.valuesOf(offer)) count.set(value, (count.get(value) ?? 0) + 1);
    }
  }

  const keys = new Set(choices.map(({ facet }) => facet.key));
  const prices = matching.map((offer) => grossPriceOf(world, offer, now));
  const amounts = prices.map(({ gross }) => gross);
  return {
    filters: choices
      // What all have leaves nothing to choose, unless it is chosen and may be taken back.
      .filter(({ facet, wanted }) => wanted || [...counts.get(facet)!.values()].some((it) => it < matching.length))
      .map(({ facet }, order) => filterGroup(facet, counts.get(facet)!, order)),
    filters_active: parameters
      .filter(({ id }) => keys.has(id))
      .map(({ id, values }) => ({ filter_group_id: id, filter_value_id: values })),
    price_range: {
      data: '',
      min: Math.floor(amounts.reduce((a, b) => Math.min(a, b), amounts[0] ?? 0) / 100),
      max: Math.ceil(amounts.reduce((a, b) => Math.max(a, b), 0) / 100),
      only_discounted: price?.onlyDiscounted ?? false,
      discounts: prices.filter(({ regular }) => regular !== undefined).length,
    },
  };
}
