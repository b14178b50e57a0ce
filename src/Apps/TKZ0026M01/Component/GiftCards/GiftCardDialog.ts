/*
 * Opens and closes a dialog by events alone: an open event carries a card and a type, and each
 * subclass answers to its own modalType.
 */
import { BaseComponent } from '@/framework/components';
import { OnEvent } from '@/framework/events/OnEvent';
import { CustomerLeftEvent } from '@/services/customer/events';
import { GiftCardModalOpenEvent, type GiftCardModalType } from '@/services/giftCards/events';
import type { CustomerGiftCard } from '@/services/giftCards/records';

/** One of the dialogs about a card. Whichever is asked for closes the others. */
export abstract class GiftCardDialog extends BaseComponent {
  isModalOpen = false;
  giftCard: CustomerGiftCard | null = null;

  protected abstract readonly modalType: GiftCardModalType;

  @OnEvent(GiftCardModalOpenEvent)
  onModalOpen({ giftCard, modalType }: GiftCardModalOpenEvent) {
    if (modalType !== this.modalType) {
      // Skipped when already closed, so an overriding handleCloseModal does not run for nothing.
      if (this.isModalOpen) this.handleCloseModal();
      return;
    }
    this.giftCard = giftCard;
    this.isModalOpen = true;
    // Comes last, so that an override finds the card and the flag set.
    this.handleOpened();
  }

  handleCloseModal() {
    this.isModalOpen = false;
  }

  @OnEvent(CustomerLeftEvent)
  handleCustomerLeft() {
    this.handleCloseModal();
    // Closing alone keeps the card.
    this.giftCard = null;
  }

  protected handleOpened(): void {}
}
