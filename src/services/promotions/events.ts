import type { GratisCollection, PromotionPriorityType } from './contract/records';

/** A chosen promotion met one of another priority. */
export class PromotionPriorityConflictEvent {
  promotionId!: number;
  priorityConflictType!: PromotionPriorityType;
}

export class PromotionChangedEvent {
  /** True when a promotion has come into force, false when a conflict was closed. */
  addOrOverride = false;
  actionId?: number;
}

/** Opens the choice of this gift; null closes it. */
export class ChangeGratisEvent {
  gratis: GratisCollection | null = null;
}

export class GratisChosenEvent {}

/** The customer takes back the resignation from the gift of this line. */
export class GratisRestoreEvent {
  hash?: string;
}

export class ShowPromotionDetailsEvent {
  productId!: number;
}
