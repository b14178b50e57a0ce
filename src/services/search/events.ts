/**
 * An event without data: a subscriber learns that it happened, not which phrase.
 */
export class RecentSearchSelectedEvent {}
