import type { Offer } from '@/services/product/records';
import type { AnyPoint } from './contract/records';

/** A page script asks in which stores an offer can be had. */
export class OpenAvailabilityModalEvent {
  offer!: Offer;
  checkboxStatus = false;
  postalCode?: string;
}

export class MapReadyEvent {}

/** A pin was tapped on a map whose owner shows the details itself. */
export class MapShowCustomPopupEvent {
  point!: AnyPoint;
}

export class MapViewDataEvent {
  zoom!: number;
}

export class MapCloseMobilePopupEvent {}
