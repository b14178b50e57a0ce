import type { OrderChannel, ReturnsFaqLocation } from './records';

/** The customer wants to leave the first step: its parts say what is missing. */
export class ValidateReturnsFirstStepEvent {}

/** Asks the drawer at the place to explain the statuses, of one channel or of both. */
export class OpenReturnsFaqEvent {
  location!: ReturnsFaqLocation;
  origin?: OrderChannel;
}

export class MarketplaceReturnsSellerContactOpenEvent {}
