import type { Offer } from '@/services/product/records';
import type { Zone } from './records';

class ZoneEvent {
  zone!: Zone;
}

/** A script is about to fill the zone, which still holds its old content. */
export class SDKBeforeZoneReadyEvent extends ZoneEvent {}

/** A script has filled the zone. */
export class SDKAfterZoneReadyEvent extends ZoneEvent {}

/** The screens may show what the zone holds now. */
export class ZoneReadyEvent extends ZoneEvent {}

/** Nobody need wait for zones any longer. */
export class InitialFlushEvent {}

/** `window.Korvo` is there. */
export class SDKObjectPublishedEvent {}

/** A script of the editors has drawn its products into the element. */
export class EditorProductsLoadedEvent {
  element!: Element;
}

export class EditorApiModalOpenEvent {
  modalType!: 'complaint_login' | 'energy_label';
  offer?: Offer;
}

export class EditorApiDrawerOpenEvent {
  drawerType!: string;
}
