/** Something the customer did, or was shown, for the data layer. */
export class UAInteractionEvent {
  event = 'UAEvent';
  eventaction!: string;
  eventcategory?: string;
  eventlabel?: string;
}

export class UserTimingMeasuredEvent {
  tag!: string;
  /** Whole milliseconds. */
  duration!: number;
  payload!: Record<string, unknown>;
}

/** A banner, for the data layer. */
class Promotion {
  id!: number;
  name!: string;
  position?: string;
  /** Which of how many: "2/5". */
  creative?: string;
}

/** Collected until `PromotionImpressionsFlushEvent`. */
export class PromotionImpressionEvent extends Promotion {}

export class PromotionImpressionsFlushEvent {}

export class PromotionClickEvent extends Promotion {}
