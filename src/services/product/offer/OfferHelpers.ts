import { deepMerge } from '@/framework/utils/objects/deepMerge';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { MediaType, OfferServiceType } from './offerValues';
import type { Offer, OfferAttribute, OfferCategory, OfferSeller, OpinionsAverages } from '../records';

export type OfferGalleryItem =
  | { type: typeof MediaType.PICTURE; url: string; zoom: string; offer: Offer }
  | { type: typeof MediaType.VIDEO; videoId: string; offer: Offer }
  | { type: typeof MediaType.PICTURE_360; src: unknown; offer: Offer };

type MaybeOffer = Offer | null | undefined;

/** Services with this code are a group of their own. */
export const TPSP = 'TPSP';

const NO_360_VIEW = '[]';

const PRICES = [
  'price_gross',
  'price_net',
  'discount',
  'promotionPricesSalesChannel',
  'app_prices',
  'omnibus_price_app',
  'omnibus_price_web',
  'producer_price',
  'upcoming_price',
] as const;

/** The first value of the system attribute, or all of them in one text. */
export function getOfferAttribute(offer: MaybeOffer, code: string, all = false): string | null {
  return valueOf(findAttribute(offer?.system_attributes, code), all);
}

/** The short name that some products have, else the whole one. */
export function getOfferDisplayName(offer: Offer): string {
  return (getOfferAttribute(offer, 'display_name') ?? offer.name).replace(/\s+/g, ' ').trim();
}

/** What tells the product from its variants, which the short name leaves out. */
export function getOfferDisplayDetails(offer: Offer): string | null {
  return getOfferAttribute(offer, 'display_name') && getOfferAttribute(offer, 'additional_text');
}

export function getUnassignedAttribute(offer: MaybeOffer, code: string, all = false): string | null {
  return valueOf(findAttribute(offer?.unassigned_attributes, code), all);
}

export function getUnassignedAttributeValues(offer: MaybeOffer, code: string): string[] | null {
  return findAttribute(offer?.unassigned_attributes, code)?.values ?? null;
}

export function findSystemAttribute(offer: MaybeOffer, code: string): OfferAttribute | null {
  return findAttribute(offer?.system_attributes, code);
}

/** What the cart, the comparison, the lowest-price service and marketing events know the offer by. */
export function getOfferItemId(offer: MaybeOffer): string {
  const erpId = offer?.grouped_identifiers
    ? offer.grouped_identifiers.erp_id?.join(', ')
    : getOfferAttribute(offer, 'erp_id');
  return erpId || getOfferAttribute(offer, 'pre_index') || String(offer?.product_id || offer?.id || '');
}

export function getMainCategory(offer: MaybeOffer): OfferCategory | null {
  const categories = offer?.categories ?? [];
  return categories.find((category) => category.main_category) ?? categories[0] ?? null;
}

export function getServiceGroupName(service: Offer): string | null {
  return service.internal_code === TPSP ? TPSP : getOfferAttribute(service, 'group_service');
}

export function getServiceGroupValue<T>(groupName: string, values?: ReadonlyMap<string, T> | null): T | null {
  return values?.get(groupName) ?? null;
}

export function getOfferLink(offer: Offer): string | undefined {
  return offer.link;
}

export function isOutletOffer(offer: Offer): boolean {
  return offer.type === OfferServiceType.OUTLET || getOfferAttribute(offer, 'product_group') === 'OUTLET';
}

export function getOfferEan(offer: Offer): string | null {
  return getOfferEans(offer)[0] ?? null;
}

export function getOfferEans(offer: Offer): string[] {
  return findSystemAttribute(offer, offer.is_product_set ? 'product_set_ean' : 'ean')?.values ?? [];
}

export function getOpinionsAverages(offer: Offer): OpinionsAverages | undefined {
  return offer._embedded?.opinionsAvegares ?? offer._embedded?.opinionsAverages;
}

export function roundRatingToHalf(rating: number): number {
  return Math.round(rating * 2) / 2;
}

/** The mean rating to one decimal, and the number of opinions. */
export function getOfferRating(offer: Offer): { average: number; count: number } {
  const { average = 0, count = 0 } = getOpinionsAverages(offer) ?? {};
  return { average: Math.round(average * 10) / 10, count };
}

/** Null for what the retailer sells itself. */
export function getOfferSeller(offer: MaybeOffer): OfferSeller | null {
  return (offer?.switches?.marketplace && offer.marketplace_sellers?.[0]) || null;
}

/** The offer with what was loaded for it later; where both have a member, the offer's own holds. */
export function mergeOffers(offer: Offer, additionals: MaybeOffer): Offer {
  if (!additionals) return offer;
  const merged = deepMerge({ ...additionals }, offer);
  // Not a copy: that would pass for newly loaded days, which are read by today's clock.
  const pickupDate = offer._embedded?.pickupDate;
  if (pickupDate) merged._embedded!.pickupDate = pickupDate;
  return merged;
}

/** For a merge with newer prices, which lack the promotions that have ended. */
export function withoutPrices(offer: Offer): Offer {
  const others = { ...offer, _embedded: { ...offer._embedded } };
  for (const price of PRICES) delete others[price];
  delete others._embedded.promoPrice;
  return others;
}

/** The text under which the group of variants shows this offer. */
export function getVariantOfferKey(offer: Offer, groupLabel: string): string {
  const group = offer.variants?.find(({ label }) => label === groupLabel);
  const variant = Object.entries(group?.offers ?? {}).find(([, { product_id }]) => product_id === offer.product_id);
  return variant?.[0] ?? '';
}

/** Pictures, films and views from all sides, in the order in which they are shown. */
export function getOfferGalleryItems(
  offer: Offer,
  { videoAttributeName = 'movie_link_json' } = {},
): OfferGalleryItem[] {
  const picture = (url: string): OfferGalleryItem => ({ type: MediaType.PICTURE, url, zoom: url, offer });
  const video = (videoId: string): OfferGalleryItem => ({ type: MediaType.VIDEO, videoId, offer });
  const view360 = (src: unknown): OfferGalleryItem => ({ type: MediaType.PICTURE_360, src, offer });

  if (offer.multimedia_order?.length) {
    return offer.multimedia_order
      .filter(({ attribute_value: value }) => value && value !== NO_360_VIEW)
      .map(({ attribute_code: code, attribute_value: value }) => {
        if (code === 'gallery_360_json') return view360(value.startsWith('[') ? safeJsonParse(value) : value);
        return code === 'movie_link_json' ? video(value) : picture(value);
      });
  }
  return [
    ...(offer.gallery ?? []).map(picture),
    ...videoIdsOf(getOfferAttribute(offer, videoAttributeName)).map(video),
    ...views360Of(getOfferAttribute(offer, 'gallery_360_json')).map(view360),
  ];
}

function findAttribute(attributes: OfferAttribute[] | undefined, code: string): OfferAttribute | null {
  return attributes?.find((attribute) => attribute.original_name === code) ?? null;
}

function valueOf(attribute: OfferAttribute | null, all: boolean): string | null {
  const values = attribute?.values ?? [];
  return (all ? values.join(', ') : values[0]) || null;
}

/** One film's identifier, or a list of them as JSON. */
function videoIdsOf(value: string | null): string[] {
  if (!value) return [];
  if (!value.startsWith('[') && !value.endsWith(']')) return [value];
  const ids = safeJsonParse(value);
  return Array.isArray(ids) ? (ids as string[]) : [];
}

function views360Of(value: string | null): unknown[] {
  if (!value) return [];
  try {
    const views = JSON.parse(value) as unknown;
    return Array.isArray(views) ? views.slice(0, 1) : [];
  } catch (error) {
    console.warn('getProduct360 - could not parse JSON', error);
    return [];
  }
}
