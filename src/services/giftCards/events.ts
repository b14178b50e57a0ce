import type { CustomerGiftCard } from './records';

export enum GiftCardModalType {
  MENU_MODAL = 'MENU_MODAL',
  BAR_CODE = 'BAR_CODE',
  CHANGE_PIN = 'CHANGE_PIN',
  SHOW_HISTORY = 'SHOW_HISTORY',
}

/** Opens one of a card's dialogs, and closes the others. */
export class GiftCardModalOpenEvent {
  giftCard!: CustomerGiftCard;
  modalType!: GiftCardModalType;
}
