import type { Offer } from '@/services/product/records';
import type { WishListContext, WishListRecord } from './records';

// `wishList` is the list after the change.

export class WishListAddEvent {
  offer!: Offer;
  context?: WishListContext;
  wishList?: WishListRecord;
}

export class WishListRemoveEvent {
  offer!: Offer;
  wishList!: WishListRecord;
}

/** Without a list when its customer has left. */
export class WishListClearEvent {
  wishList?: WishListRecord;
}

/** After each load that succeeded. */
export class WishListReadyEvent {}

/** The wish-list app has said where its changes can be followed. */
export class WishListMercureAuthenticatedEvent {
  token!: string;
  topic!: string;
}

/** A list was changed here, and the hub has yet to confirm it. */
export class WishListDesyncEvent {}
