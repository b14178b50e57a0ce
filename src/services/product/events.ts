import type { Offer } from './records';

/** The customer has confirmed being of age. */
export class AdultLayerHiddenEvent {}

/** For scripts of the page: an offer of a listing has all its data. */
export class LoadedOfferAdditionalEvent {
  offer!: Offer;
}
