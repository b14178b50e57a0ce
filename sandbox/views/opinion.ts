/*
 * Turns stored opinions into the records that the opinion app reads. The full record filters the
 * opinions by flag, takes its averages from what remains, then sorts and cuts out one page, with
 * each opinion mapped on its own. Sorting and paging are also exported for callers that have a
 * list of their own; sort before paging, since a page is cut from the list in the order given.
 */
import { featuresOf, OPINION_CONSENTS, reviewedWith, starsOf } from '../model/catalogue/opinions';
import { isoTime } from '../model/time';
import type { Opinion, Product, World } from '../world';

const CONFIRMED = 'confirmed_by_purchase';

/** The variants and components whose opinions an offer shows too, with what tells each of them apart. */
export function reviewedItems(world: World, product: Product) {
  const { variants, components } = reviewedWith(world, product);
  // A product outside any variant group has no axes, so its variants would carry no attributes.
  // The id given to an attribute is its axis's position in the group.
  const axes = product.group ? world.variantGroups[product.group].axes : [];
  return {
    variants: variants.map(({ erp_id, attributes }) => ({
      id: erp_id,
      attributes: axes.flatMap(({ attribute, label }, id) =>
        attributes[attribute] ? { id, attribute_name: label, attribute_value: attributes[attribute].join(', ') } : [],
      ),
    })),
    components_of_set: components.map(({ erp_id, name }) => ({
      id: erp_id,
      attributes: [{ id: 0, attribute_name: 'Produkt', attribute_value: name }],
    })),
  };
}

/** What the opinion app tells of a product: its rating over all opinions, and a page of the wanted ones. */
export function opinionsRecord(
  world: World,
  erpId: string,
  opinions: Opinion[],
  { flag, sort, ...paging }: { flag?: string; sort?: string } & Paging,
) {
  // Any flag but this one is ignored and leaves the whole list.
  const shown = flag === CONFIRMED ? opinions.filter(({ purchased }) => purchased) : opinions;
  const features = featuresOf(world, erpId);
  // The figures are those of what the filter leaves, unless that is nothing.
  const counted = shown.length > 0 ? shown : opinions;
  // When the filter leaves nothing, the figures describe the unfiltered opinions while the page
  // stays empty. The flag count is taken before filtering, so it doesn't change with the chosen
  // flag.
  return {
    average_rating: meanOf(counted.map(starsOf)),
    features_averages: features.flatMap(({ id, display_name }) => {
      // A feature that nobody rated averages 0 and is dropped from the list.
      const average_rating = meanOf(counted.flatMap(({ ratings }) => ratings[id] ?? []));
      return average_rating ? { id, display_name, average_rating } : [];
    }),
    product_recommendations: counted.filter(({ recommends }) => recommends).length,
    flag_counts: { [CONFIRMED]: opinions.filter(({ purchased }) => purchased).length },
    required_data: { features, consents: OPINION_CONSENTS },
    opinions: opinionPage(world, sortOpinions(shown, sort), paging),
  };
}

/**
 * Rounds to two decimals, so 5, 4 and 4 give 4.33. The length check also guards reduce, which
 * throws on an empty array when it has no starting value.
 */
function meanOf(stars: number[]): number {
  return stars.length > 0 ? Math.round((stars.reduce((sum, rating) => sum + rating) / stars.length) * 100) / 100 : 0;
}

interface Paging {
  page: number;
  perPage: number;
}

/**
 * Pages count from 1: page 2 of 10 takes the elements 10 to 19. An empty list reports 0 pages, and
 * a page past the end has no elements.
 */
export function opinionPage(world: World, opinions: Opinion[], { page, perPage }: Paging) {
  return {
    paginator: { page, perPage, pages: Math.ceil(opinions.length / perPage), total: opinions.length },
    elements: opinions.slice((page - 1) * perPage, page * perPage).map((opinion) => opinionRecord(world, opinion)),
  };
}

/**
 * Features that this opinion didn't rate are left out, so no rating is undefined for want of a
 * key.
 */
export function opinionRecord(world: World, opinion: Opinion) {
  const { id, object_id, title, content, created, nick, votes, purchased, reply, status } = opinion;
  return {
    id,
    object_id,
    title,
    content,
    average_rating: starsOf(opinion),
    created_at: isoTime(created),
    author: { nick },
    votes: { vote_yes: votes.yes, vote_no: votes.no },
    flags: purchased ? [{ name: CONFIRMED }] : [],
    features_ratings: featuresOf(world, object_id)
      .filter((feature) => feature.id in opinion.ratings)
      .map((feature) => ({
        name: String(feature.id),
        display_name: feature.display_name,
        rating: opinion.ratings[feature.id],
      })),
    operator_entries: reply ? [{ id, content: reply }] : [],
    contest: opinion.contest ?? null,
    verification_status: status,
  };
}

/** The sort values of the opinion app; a "-" in front turns the order round. */
const SORT_KEYS: Record<string, (opinion: Opinion) => number> = {
  created_at: ({ created }) => created,
  rating: starsOf,
  // Ascending order puts the lowest balance of votes first; the next key swaps the sign so that
  // its ascending order starts with the highest.
  least_valuable: ({ votes }) => votes.yes - votes.no,
  most_valuable: ({ votes }) => votes.no - votes.yes,
};

/**
 * An unlisted key falls back to the creation time but keeps its direction. The list is copied
 * because sort works in place and would reorder the caller's opinions.
 */
export function sortOpinions(opinions: Opinion[], sort = '-created_at'): Opinion[] {
  const key = SORT_KEYS[sort.replace('-', '')] ?? SORT_KEYS.created_at!;
  const direction = sort.startsWith('-') ? -1 : 1;
  return [...opinions].sort((a, b) => direction * (key(a) - key(b)));
}
