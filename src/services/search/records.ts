import type { Offer } from '@/services/product/records';

/** A category, a producer or a seller. */
export interface SearchLink {
  /** The name. */
  value: string;
  /** The path in the shop. */
  link: string;
}

export interface SuggestionAnswer {
  products?: {
    product_ids?: number[];
    /** The names with the matched part marked up, by product. */
    highlights?: Record<string, string>;
    recommendation?: number | null;
  };
  /** By identifier. */
  category?: Record<string, SearchLink>;
  producer?: Record<string, SearchLink>;
  seller?: SearchLink[];
}

export interface SuggestedOffer extends Offer {
  highlight: { name?: string };
  recommendation: 0 | 1;
}

export interface Suggestions extends SuggestionAnswer {
  /** What they were made for. */
  phrase: string;
  offers: SuggestedOffer[];
}

/** Where a search ends when it doesn't end on a listing. */
export enum SearchRedirectType {
  CENSORED,
  PRODUCT_CARD,
  EMPTY,
  MARKETPLACE_LIST,
}

export const SearchErrorCode = { CENSORED: 'censored', BLACKLIST: 'blacklist' } as const;
