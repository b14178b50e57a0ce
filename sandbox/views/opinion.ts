import { FEATURES, starsOf } from '../model/opinions';
import { isoTime } from '../model/time';
import type { Opinion } from '../world';

const CONFIRMED = 'confirmed_by_purchase';

/** What the opinion app tells of a product: its rating over all opinions, and a page of the wanted ones. */
export function opinionsRecord(
  opinions: Opinion[],
  { flag, sort, ...paging }: { flag?: string; sort?: string } & Paging,
) {
  const shown = flag === CONFIRMED ? opinions.filter(({ purchased }) => purchased) : opinions;
  const stars = opinions.reduce((sum, opinion) => sum + starsOf(opinion), 0);
  return {
    average_rating: opinions.length > 0 ? Math.round((stars / opinions.length) * 100) / 100 : 0,
    product_recommendations: opinions.filter(({ recommends }) => recommends).length,
    flag_counts: { [CONFIRMED]: opinions.filter(({ purchased }) => purchased).length },
    required_data: { features: FEATURES, consents: [] },
    opinions: opinionPage(sortOpinions(shown, sort), paging),
  };
}

interface Paging {
  page: number;
  perPage: number;
}

export function opinionPage(opinions: Opinion[], { page, perPage }: Paging) {
  return {
    paginator: { page, perPage, pages: Math.ceil(opinions.length / perPage), total: opinions.length },
    elements: opinions.slice((page - 1) * perPage, page * perPage).map(opinionRecord),
  };
}

export function opinionRecord(opinion: Opinion) {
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
    features_ratings: FEATURES.map((feature) => ({
      name: String(feature.id),
      display_name: feature.display_name,
      rating: opinion.ratings[feature.id],
    })),
    operator_entries: reply ? [{ id, content: reply }] : [],
    verification_status: status,
  };
}

/** The sort values of the opinion app; a "-" in front turns the order round. */
const SORT_KEYS: Record<string, (opinion: Opinion) => number> = {
  created_at: ({ created }) => created,
  rating: starsOf,
  least_valuable: ({ votes }) => votes.yes - votes.no,
  most_valuable: ({ votes }) => votes.no - votes.yes,
};

function sortOpinions(opinions: Opinion[], sort = '-created_at'): Opinion[] {
  const key = SORT_KEYS[sort.replace('-', '')] ?? SORT_KEYS.created_at!;
  const direction = sort.startsWith('-') ? -1 : 1;
  return [...opinions].sort((a, b) => direction * (key(a) - key(b)));
}
