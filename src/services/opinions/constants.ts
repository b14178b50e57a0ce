/**
 * Fixed strings for opinions: the flags, sources, template types and sort orders that go to the
 * opinion app, the zones of the editors' texts, and the states of a review's verification. The
 * objects are `as const`, so their values keep their literal types and can serve as types
 * elsewhere. Changing a value changes what is sent, not just a name.
 */
export const OpinionConstants = {
  FlagType: { CONFIRMED_BY_PURCHASE: 'confirmed_by_purchase', NOT_CONFIRMED_BY_PURCHASE: 'not_confirmed_by_purchase' },
  VoteParentType: { OPINION: 'opinion', ENTRY: 'entry' },
  VoteType: { LIKE: 'vote_yes', DISLIKE: 'vote_no' },
  Source: { HTTP: 'http', MOBILE: 'mobile' },
  TemplateType: { TEMPLATE_ID: 'template_id', EXTERNAL_ID: 'external_id' },
} as const;

/** Zones of the editors' texts about opinions. */
export enum OpinionCmsZone {
  OPINION_CONFIRMATION_TOOLTIP = 'opinion_confirmation_tooltip',
  OPINIONS_CONFIRMED_CHECKBOX = 'opinions_confirmed_checkbox',
  ALL_OPINIONS_AVERAGE_GRADE_TOOLTIP = 'all_opinions_average_grade_tooltip',
  CONFIRMED_BY_PURCHASE_OPINIONS_AVERAGE_GRADE_TOOLTIP = 'confirmed_by_purchase_opinions_average_grade_tooltip',
  /**
   * The contest has four zones: with and without `outlet`, each of them with and without `_web`.
   */
  OPINION_CONTEST_WEB = 'opinion_contest_web',
  OPINION_CONTEST_OUTLET_WEB = 'opinion_contest_outlet_web',
  OPINION_CONTEST = 'opinion_contest',
  OPINION_CONTEST_OUTLET = 'opinion_contest_outlet',
}

/** What the opinion app sorts by, under the last part of each option's text key. */
export const OPINION_SORTS = {
  dateDescending: '-created_at',
  dateAscending: 'created_at',
  ratingDescending: '-rating',
  ratingAscending: 'rating',
  mostUseful: 'most_valuable',
  leastUseful: 'least_valuable',
} as const;

export const ReviewVerificationStatus = {
  PENDING: 'verify_pending',
  ACCEPTED: 'accepted',
  DISAPPROVED: 'disapproved',
} as const;
/**
 * Has the same name as the object, so one import gives both the values and the union
 * `'verify_pending' | 'accepted' | 'disapproved'`. A status added to the object joins the type by
 * itself.
 */
export type ReviewVerificationStatus = (typeof ReviewVerificationStatus)[keyof typeof ReviewVerificationStatus];
