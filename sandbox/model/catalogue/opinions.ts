import type { Moment, Opinion, Product, World } from '../../world';
import { catalogueOf } from './catalogue';

/** What an author rates of any product, each from 1 to 5 stars. */
export const FEATURES = [
  { id: 1, display_name: 'Jakość wykonania', scale: 5 },
  { id: 2, display_name: 'Łatwość obsługi', scale: 5 },
  { id: 3, display_name: 'Stosunek jakości do ceny', scale: 5 },
];

/** Some families have a feature of their own. */
const OWN_FEATURES: Record<string, string> = {
  'ekspresy-do-kawy': 'Smak kawy',
  pralki: 'Cicha praca',
  sluchawki: 'Jakość dźwięku',
  smartfony: 'Czas pracy baterii',
  telewizory: 'Jakość obrazu',
};

export function featuresOfFamily(family = '') {
  return Object.hasOwn(OWN_FEATURES, family)
    ? [...FEATURES, { id: 4, display_name: OWN_FEATURES[family], scale: 5 }]
    : FEATURES;
}

export function featuresOf(world: World, erpId: string) {
  return featuresOfFamily(catalogueOf(world).productByErp(erpId)?.family);
}

/** The opinion app sends the tags of its HTML as character references. */
export const OPINION_CONSENTS = [
  { id: 21, required: true, default_checked: false, html: 'Akceptuję <a href="/regulamin">regulamin opinii</a>.' },
  { id: 22, required: false, default_checked: false, html: 'Powiadomcie mnie e-mailem, gdy opinia się ukaże.' },
  { id: 23, required: false, default_checked: true, html: 'Administratorem Twoich danych jest <b>Quendrix S.A.</b>' },
].map(({ html, ...consent }) => ({
  ...consent,
  display_type: 1,
  content: html.replace(/<[^>]*>/g, ''),
  html_content: html.replaceAll('<', '&lt;').replaceAll('>', '&gt;'),
  html_short_content: '',
}));

/** Whose opinions count for a product beside its own. */
export function reviewedWith(world: World, { group, set_items = [], product_id }: Product) {
  const variants = group ? world.variantGroups[group].products.filter((id) => id !== product_id) : [];
  return {
    variants: variants.map((id) => world.products[id]),
    components: set_items.map((item) => world.products[item.product_id]),
  };
}

/** The stars of one opinion: the mean of its features. */
export function starsOf({ ratings }: Opinion): number {
  const stars = Object.values(ratings);
  return stars.reduce((sum, rating) => sum + rating, 0) / stars.length;
}

/** What is shown of a product: the shop's staff has read it. */
export function publishedOpinions(world: World, erpId: string): Opinion[] {
  return catalogueOf(world)
    .opinionsOf(erpId)
    .filter(({ status }) => status === 'accepted');
}

/** The mean on the scale of 5, with two decimals, over all that the product's page shows; 0 without opinions. */
export function ratingOf(world: World, erpId: string): { average: number; count: number } {
  const product = catalogueOf(world).productByErp(erpId);
  const others = product ? Object.values(reviewedWith(world, product)).flat() : [];
  const stars = [erpId, ...others.map(({ erp_id }) => erp_id)]
    .flatMap((id) => publishedOpinions(world, id))
    .map(starsOf);
  const sum = stars.reduce((total, rating) => total + rating, 0);
  return { average: stars.length > 0 ? Math.round((sum / stars.length) * 100) / 100 : 0, count: stars.length };
}

/** Waits for the staff, who accept it after a while: see `acceptOpinion`. */
export function addOpinion(
  world: World,
  now: Moment,
  opinion: Pick<Opinion, 'object_id' | 'customer' | 'nick' | 'title' | 'content' | 'ratings'>,
): Opinion {
  const added: Opinion = {
    ...opinion,
    id: (world.lastId += 1),
    created: now,
    recommends: Math.min(...Object.values(opinion.ratings)) >= 4,
    purchased: Object.values(world.orders).some(
      ({ customer, lines }) =>
        customer !== null &&
        customer === opinion.customer &&
        lines.some(({ offer }) => world.products[world.offers[offer]!.product_id]!.erp_id === opinion.object_id),
    ),
    votes: { yes: 0, no: 0 },
    voters: {},
    status: 'verify_pending',
  };
  world.opinions[added.id] = added;
  catalogueOf(world).opinionsOf(added.object_id).push(added);
  return added;
}

export function acceptOpinion(world: World, id: number): void {
  world.opinions[id]!.status = 'accepted';
}

/** One vote each; whoever votes again changes his mind. Only of strangers nobody knows who they are. */
export function voteOn(opinion: Opinion, voter: string | undefined, vote: 'vote_yes' | 'vote_no'): void {
  const count = { vote_yes: 'yes', vote_no: 'no' } as const;
  opinion.votes[count[vote]] += 1;
  if (voter === undefined) return;
  const earlier = opinion.voters[voter];
  if (earlier) opinion.votes[count[earlier]] -= 1;
  opinion.voters[voter] = vote;
}
