// What screens tell of the customer's doings, by `gEvents.publish`. Positions in lists count from 1.
// What belongs to one area, such as a change of the cart, stands in that area's `events.ts`.
// Those that the first screen sends are kept, since analytics arrives after it.
import type { Offer } from '@/services/product/records';
import type { HarvesterEvent } from './harvester/records';
import type { DataLayerEntry } from './records';

/** Something the customer did, or was shown, for the data layer. */
export class UAInteractionEvent {
  static readonly isKept = true;
  event = 'UAEvent';
  eventaction!: string;
  /** Without one, the kind of page that is shown. */
  eventcategory?: string;
  eventlabel?: string;
  eventPosition?: string | number;
}

export class LoginSourceTrackingEvent {
  /** The kind of login, or "register". */
  sourceType!: string;
  sourceView!: string;
}

export class UserTimingMeasuredEvent {
  static readonly isKept = true;
  tag!: string;
  /** Whole milliseconds. */
  duration!: number;
  payload!: Record<string, unknown>;
}

/** A technical event is on its way to the queue. */
export class HarvesterEventCreatedEvent {
  event!: HarvesterEvent;
}

/** It waits on the phone to be sent. */
export class HarvesterEventQueuedEvent {
  harvesterEvent!: HarvesterEvent;
}

/** An entry is on its way to the data layer. */
export class FirebaseEventTriggerEvent {
  body!: DataLayerEntry;
}

/** Something for those who placed the advertisements. */
export class AppsFlyerLogEvent {
  data!: { eventName: string; eventValue: Record<string, unknown> };
}

/** Firebase was told something. */
export class FirebaseAnalyticsLogEvent {
  data!: Record<string, unknown>;
}

/** A banner, for the data layer. */
class Promotion {
  static readonly isKept = true;
  id?: number | string;
  name!: string;
  position?: string;
  /** Which of how many: "2/5". */
  creative?: string;
}

/** Collected until `PromotionImpressionsFlushEvent`. */
export class PromotionImpressionEvent extends Promotion {}

export class PromotionImpressionsFlushEvent {
  static readonly isKept = true;
}

export class PromotionClickEvent extends Promotion {}

export class PromoCodeCopiedEvent {
  promoInfo!: { code?: string | null; date_to?: string | null };
  actionName!: string;
  label!: string;
}

/** A screen or drawer that counts as a page of its own, under the web shop's path for it. */
export class CustomPageViewEvent {
  pagePath!: string;
  name?: string;
}

/** An offer that the customer is shown or chooses. */
class InList {
  offer!: Offer;
  index!: number;
  list!: string;
}

class OfferInList extends InList {
  static readonly isKept = true;
  /** The advertising slot that showed it. */
  creative_slot?: string;
}

export class OfferImpressionEvent extends OfferInList {}

export class OfferClickEvent extends OfferInList {}

export class SearchSuggestionImpressionEvent extends InList {}

export class SearchSuggestionClickEvent extends InList {
  /** What was typed; it names the list that has no name of its own. */
  term?: string;
}

export class ProductViewTrackingEvent {
  offer!: Offer;
}
