import type { PointOfSale } from '@/services/points/contract/records';

export class TransportGroupChangedEvent {}

export class DeliveryCalendarSavedEvent {}

/** The customer left the calendar without saving. */
export class DeliveryCalendarDrawerClosedEvent {}

export class OpenPostcodeModalEvent {}

/** The cart has a new postcode. */
export class PostcodeSetEvent {}

/** The customer takes the offer to pick up from the chosen store's QXBox. */
export class ChangeToQXBoxPointEvent {
  point!: PointOfSale;
  changeFromEncouragement = false;
}
