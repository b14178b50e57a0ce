import type { Consent } from '@/services/consents/records';
import type { Offer } from '@/services/product/records';
import type { ReviewVerificationStatus } from './constants';

/** Title, text and nick are what anybody has typed. */
export interface Opinion {
  id: number;
  /** The ERP identifier of the product that it was written for. */
  object_id: string;
  title: string;
  /** May hold the markers of `convertOpinionMarkup`. */
  content: string;
  average_rating: number;
  created_at: string;
  author: { nick: string };
  votes?: { vote_yes?: number; vote_no?: number };
  flags?: { name: string }[];
  features_ratings?: { name: string; display_name: string; rating: number }[];
  operator_entries?: OpinionReply[];
  contest?: { title?: string; description?: string } | null;
  verification_status?: ReviewVerificationStatus;
}

/** The shop's answer to an opinion, as HTML. */
export interface OpinionReply {
  id: number;
  content: string;
}

/** What an author has to rate. */
export interface OpinionFeature {
  id: number;
  display_name: string;
  scale: number;
}

export interface OpinionConsent extends Consent {
  default_checked: boolean;
}

/** What the opinion app knows of a product, with one page of its opinions. */
export interface OpinionsData {
  average_rating: number;
  product_recommendations: number;
  features_averages?: { id: number; display_name: string; average_rating: number }[];
  flag_counts?: Record<string, number>;
  required_data: { features: OpinionFeature[]; consents?: OpinionConsent[] };
  opinions: OpinionPage;
}

export interface OpinionPage {
  paginator: { page: number; perPage: number; pages: number; total: number };
  elements: Opinion[];
}

export interface OpinionPaging {
  page: number;
  perPage?: number;
}

export interface ReviewsPaging {
  page: number;
  limit: number;
}

/** Something bought that has no review yet. */
export interface ReviewToAdd {
  product_id: number;
  /** Of the purchase. */
  order_date: string;
}

export interface ReviewsToAddPage {
  pages: number;
  /** Of all pages. */
  total_count: number;
  /** How many reviews the customer has written. */
  valid_opinion_count: number;
  items: ReviewToAdd[];
}

export interface ReviewsToAdd {
  pages: number;
  count: number;
  /** Of all pages so far. What the shop doesn't know any more has no offer. */
  products: (ReviewToAdd & { offer?: Offer })[];
}

export interface OpinionsParams {
  page: number;
  perPage: number;
  sort: string;
  flag: string;
}

/** An opinion while it is written. */
export interface OpinionForm {
  /** By feature; 0 is not rated. */
  ratings: Record<number, number>;
  author_nick: string;
  author_email: string | null;
  title: string;
  content: string;
  /** A consent that isn't accepted has no key. */
  accepted_consents: Record<string, true>;
}

export interface OpinionPayload extends Omit<OpinionForm, 'accepted_consents'> {
  accepted_consents: number[];
  author_id: string | null;
  object_id: string;
  object_type: 'product';
  website_id: string;
  source: string;
  template: { type: string; id: string };
  metadata: Record<string, unknown>;
}

export interface OpinionCaptchaAnswer {
  captchaId: string;
  captchaPhrase: string;
}

export interface OpinionVote {
  vote: 'vote_yes' | 'vote_no';
  parent_type: 'opinion' | 'entry';
  author_id: string | null;
}
