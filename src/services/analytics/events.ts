// What screens tell of the customer's doings, by `gEvents.publish`. Positions in lists count from 1.
// Those about offers stand in offerEvents.ts, those about the cart in ecommerceEvents.ts; all are imported from here.
// Those that the first screen sends are kept, since analytics arrives after it.
import type { DataLayerEntry } from './records';

export * from './ecommerceEvents';
export * from './offerEvents';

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
  tag!: string;
  /** Whole milliseconds. */
  duration!: number;
  payload!: Record<string, unknown>;
}

/** An entry is on its way to the data layer. */
export class FirebaseEventTriggerEvent {
  body!: DataLayerEntry;
}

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
