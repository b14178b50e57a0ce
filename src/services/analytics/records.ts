import type { Offer } from '@/services/product/records';

/** One entry of the data layer; the sender drops one without an event name. */
export interface DataLayerEntry {
  event?: string;
  data?: Record<string, unknown>;
  ecommerce?: Record<string, unknown> | null;
  /** The page that it tells of, where that isn't the one in front. */
  properPagePath?: string;
  /** The name of that page's view. */
  name?: string;
  /** The advertising slot of its first item. */
  creative_slot?: string;
}

/** Where the customer was when something happened. */
export interface TrackedMoment {
  time: string;
  /** Known once the page is there and described. */
  page: Promise<{ path: string; tagParams: Record<string, unknown> }>;
  /** A link was leading through views that nobody sees. */
  isUnseen: boolean;
  /** The customer had agreed to statistics. */
  isMeasured: boolean;
}

/** What a screen with services of its own tells analytics while it is in front, as getters of its class. */
export interface TrackedView {
  /** The offer of a product page. */
  readonly offer?: Offer | null;
  /** The offers of a listing, as far as they are loaded. */
  readonly loadedOffers?: readonly Offer[];
  /** By which the search knows what came of its answer. */
  readonly attributionToken?: string | null;
  /** The names of the producers that a listing is narrowed to. */
  readonly selectedProducers?: string[];
}
