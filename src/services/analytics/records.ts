import type { Offer } from '@/services/product/records';

/** One entry of the data layer; the sender drops one without an event name. */
export interface DataLayerEntry {
  event?: string;
  data?: Record<string, unknown>;
  ecommerce?: Record<string, unknown> | null;
}

/** What a screen with services of its own tells analytics while it is in front, as getters of its class. */
export interface TrackedView {
  /** The offer of a product page. */
  readonly offer?: Offer | null;
  /** The offers of a listing, as far as they are loaded. */
  readonly loadedOffers?: readonly Offer[];
  /** The names of the producers that a listing is narrowed to. */
  readonly selectedProducers?: string[];
}
