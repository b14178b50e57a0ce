import { ViewName } from '@/services/navigation/viewNames';
import { AvailabilityName, COMPANY_PRODUCTION_SUFFIX } from './offerValues';
import type { Offer } from '../records';

/** Accessories and lines of the cart show their energy class on these views. */
export const ENERGY_CLASS_IN_CART_ENABLED = true;
export const ENERGY_CLASS_IN_CART_VIEWS: readonly string[] = [ViewName.CART];

const E_CODES: string[] = [
  AvailabilityName.E_CODE,
  AvailabilityName.E_CODE_VAT,
  AvailabilityName.E_CODE_VAT_0,
  AvailabilityName.E_CODE_MARKETPLACE,
];

const OFFER_BOXES: Record<string, string[]> = {
  OfferAvailable: [AvailabilityName.AVAILABLE],
  OfferOnlyInShop: [AvailabilityName.SHOP_ONLY],
  OfferUnavailable: [
    AvailabilityName.UNAVAILABLE,
    AvailabilityName.UNAVAILABLE_PREORDER,
    AvailabilityName.OUTLET_UNAVAILABLE,
    AvailabilityName.MARKETPLACE_UNAVAILABLE,
  ],
  OfferPreorder: [AvailabilityName.PREORDER],
  OfferECode: E_CODES,
  OfferGiftCard: [
    AvailabilityName.GIFT_ECARD_NEW,
    AvailabilityName.GIFT_CARD,
    AvailabilityName.GIFT_CARD_ECARD_OLD,
    AvailabilityName.GIFT_CARD_NEW,
  ],
};

export function isECodeAvailability(availabilityName: string): boolean {
  return E_CODES.includes(availabilityName);
}

/** The name to compare with `AvailabilityName`; empty for an offer without one. */
export function getAvailabilityName(offer: Pick<Offer, 'availability'> | null | undefined): string {
  return offer?.availability?.name?.replace(COMPANY_PRODUCTION_SUFFIX, '') ?? '';
}

export function hasAvailability(offer: Offer | null | undefined, ...names: AvailabilityName[]): boolean {
  return (names as string[]).includes(getAvailabilityName(offer));
}

/** Recommendations leave out what can't be ordered. */
export function isHiddenInCarousel(offer: Offer | null | undefined): boolean {
  const { UNAVAILABLE, UNAVAILABLE_PREORDER, ARCHIVAL, SHOP_ONLY } = AvailabilityName;
  return hasAvailability(offer, UNAVAILABLE, UNAVAILABLE_PREORDER, ARCHIVAL, SHOP_ONLY);
}

/** The component that shows an offer with this availability. */
export function getOfferBoxComponentName(availabilityName: string): string {
  const box = Object.entries(OFFER_BOXES).find(([, names]) => names.includes(availabilityName));
  return box?.[0] ?? 'OfferOtherAvailable';
}

export function getTransportImagePath(transportCode: string, extension = 'png'): string {
  return `/korvo-assets/images/transports-${transportCode}.${extension}`;
}

export function getEnergyClassImagePath(energyClass: string, isVector: boolean): string {
  return `/korvo-assets/images/energy-class/energy_class_${energyClass}.${isVector ? 'svg' : 'png'}`;
}

export function getFalsyKeys(record: object): string[] {
  return Object.entries(record).flatMap(([key, value]) => (value ? [] : key));
}

/** The markup of the first paragraph with the label after it; empty without a paragraph. Show it with `v-safe-html`. */
export function appendLabelToFirstParagraph(label: string, html: string): string {
  const paragraph = parseInertly(html).querySelector('p');
  paragraph?.append(` ${label}`);
  return paragraph?.innerHTML ?? '';
}

/** Null when there is nothing to choose from. */
export function getLowestPriceIfDiffering(prices: readonly number[]): number | null {
  return new Set(prices).size > 1 ? Math.min(...prices) : null;
}

/** The platform's markup names its pictures by their paths in the shop, which the application isn't served from. */
export function withAbsoluteImages(html: string, baseUrl: string): string {
  if (!html.includes('<img')) return html;
  const body = parseInertly(html);
  for (const image of body.querySelectorAll('img[src]')) {
    const source = image.getAttribute('src')!;
    if (/^([a-z]+:|\/\/)/i.test(source)) continue;
    image.setAttribute('src', `${baseUrl.replace(/\/$/, '')}/${source.replace(/^\//, '')}`);
  }
  return body.innerHTML;
}

export function withoutFirstImage(html: string): string {
  if (!html.includes('<img')) return html;
  const body = parseInertly(html);
  body.querySelector('img')?.remove();
  return body.innerHTML;
}

/** A parsed document fetches nothing and runs nothing. */
function parseInertly(html: string): HTMLElement {
  return new DOMParser().parseFromString(html, 'text/html').body;
}
