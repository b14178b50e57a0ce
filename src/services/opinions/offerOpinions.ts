import {
  getOfferAttribute,
  getOfferEans,
  getOfferLink,
  getOpinionsAverages,
} from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import type { Opinion } from './records';

/** The identifiers under which the product itself is known; a new opinion takes the first. */
export function ownObjectIds(offer: Offer): string[] {
  return ['erp_id', 'pre_index'].flatMap((code) => getOfferAttribute(offer, code) || []);
}

/** Whose opinions the offer's page shows: its own, its components' and variants', and for an outlet piece the new product's. */
export function objectIdsOf(offer: Offer): string[] {
  const { componentsOfSet, variants } = getOpinionsAverages(offer) ?? {};
  const original = offer.flags?.outlet_flag && getOfferAttribute(offer, 'primary_index');
  const related = [...(componentsOfSet ?? []), ...(variants ?? [])].map(({ id }) => String(id));
  return [ownObjectIds(offer).join(','), ...related, ...(original ? [original] : [])];
}

/** Tells which variant or component an opinion is about; null when it is about the offer itself, or nothing is known. */
export function reviewedItemOf({ object_id }: Opinion, offer: Offer) {
  if (ownObjectIds(offer).includes(object_id)) return null;
  const { componentsOfSet, variants } = getOpinionsAverages(offer) ?? {};
  const [variant, component] = [variants, componentsOfSet].map(
    (items) => items?.find(({ id }) => String(id) === object_id)?.attributes ?? [],
  );
  if (variant.length > 0) return { isVariant: true, attributes: variant };
  return component.length > 0 ? { isVariant: false, attributes: component } : null;
}

/** What the opinion app learns of a product with its first opinion. */
export function productMetadataOf(offer: Offer, shopUrl: string) {
  return {
    manufacturer: { name: getOfferAttribute(offer, 'producer') ?? '' },
    name: offer.name,
    url: new URL(getOfferLink(offer) ?? '', shopUrl).href,
    identifiers: { ean: getOfferEans(offer) },
  };
}
