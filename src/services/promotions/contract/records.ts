export const PromotionPriorityType = { LOWER: 'lower', HIGHER: 'higher' } as const;
export type PromotionPriorityType = (typeof PromotionPriorityType)[keyof typeof PromotionPriorityType];

export const PromotionBusyState = { SET_PROMOTION: 'SET_PROMOTION', UNSET_PROMOTION: 'UNSET_PROMOTION' } as const;
export type PromotionBusyState = keyof typeof PromotionBusyState;

/** How a promotion came into the cart. */
export const PromotionActionType = {
  CLIENT_CHOOSE: 'action.type.client_chose',
  CHOOSE_WITH_CODE: 'action.type.client_choose_with_code',
  BY_CODE: 'action.type.manual.by.code',
} as const;

export interface AppliedPromoCode {
  code: string;
  promo_action_id?: number;
  promo_action_name?: string;
  has_fulfilled_conditions: boolean;
}

/** A promotion that the customer may switch on, by its code. */
export interface PromotionToChoose {
  action_id: number;
  code: string;
  display_name: string;
}

export interface PromotionProposal {
  action_id: number;
  proposed_action_name?: string;
  /** Its keys are the offers that it is proposed for. */
  product_ids: Record<string, unknown>;
}

/** A promotion of another priority stands in the way of this one. */
export interface PriorityConflict {
  action_id: number;
  action_type: string;
}

export interface PromotionRow {
  id: number;
  name: string;
  description: string;
  front_description: string;
  disabled: boolean;
  page_details: { displayName: string; headline: string; imageUrl: string; url: string };
}

export interface PromotionChoices {
  available?: PromotionRow[];
  chosen?: number[];
}

export interface SuggestedPromotion {
  /** A proposal's `action_id`. */
  id: number;
  proposed_action_name: string;
  img?: string | null;
  /** HTML, like the steps. */
  description?: string | null;
  steps?: { description: string | null }[];
  code?: string | null;
  link?: string | null;
}

export interface PromoCodeChangeResult {
  code: string;
  isValid: boolean;
  hasFulfilledConditions: boolean;
  /** The codes in force that rule the new one out. */
  conflictedWith: { code: string; promotionId: number }[];
}

/** One choice of a gift of the first generation; the entry without an offer is the choice of none. */
export interface GratisEntry {
  offer_id?: number | null;
  offer_name?: string | null;
  image_url?: string | null;
  price_gross?: number;
  defined_price?: { amount: number } | null;
  is_item_in_price?: boolean;
  product_id: number | null;
  benefit_id: number;
  /** The line that earns the gift. */
  parent_hash: string;
  campaign_id?: number;
  action_date_from?: string | null;
  action_date_to?: string | null;
}

/** What one promotion lets the buyer of a line choose. */
export interface GratisCollection {
  main_item_hash: string;
  action_id: number;
  benefit_id: number;
  promo_action_name?: string;
  action_date_from?: string | null;
  action_date_to?: string | null;
  /** False for one that comes by itself with the product. */
  is_manual_action: boolean;
  number_of_gratis_to_choose: number;
  /** Each offer may be taken once. */
  enforce_uniqueness?: boolean;
  /** True for a gift, false for a product at a lower price. */
  subtract_from_main_product: boolean;
  available_offers: GratisOffer[];
  decision?: { selected_offers?: GratisSelection[] } | null;
  selectedItems?: GratisSelection[];
}

export interface GratisOffer {
  index: number;
  product_id: number;
  price?: { amount: number } | null;
  /** How many can be had; null for any number. */
  availability?: number | null;
}

export interface GratisSelection {
  index: number;
  quantity: number;
  product_id: number;
}
