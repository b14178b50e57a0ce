import type { Offer } from '@/services/product/records';
import type { ParsedFilters } from './records';

/** A listing has more offers, or others. */
export class ProductListLoadedEvent {}

/** A variant was chosen in an offer's box. */
export class ListingVariantSelectedEvent {
  url!: string;
  offerId!: number | string;
}

export class FilterAddedEvent {
  filterId!: number;
}

export class FilterRemovedEvent {
  /** Absent when all were removed. */
  filterId?: number;
}

export class RouteFiltersDecodedEvent {
  routeFilters!: ParsedFilters;
}

/** An offer of a listing that the marketing scripts are to know of. */
export class SyneriseOfferEvent {
  offer!: Offer;
}
