import { Reactive } from '@/framework/state/stateProperties';
import type { Offer } from '@/services/product/records';

/** The offer of the wish list whose actions are shown. */
export class WishListActionDrawerService {
  @Reactive() private fState = { offer: null as Offer | null, isOpen: false };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  openDrawer(offer: Offer): void {
    this.fState = { offer, isOpen: true };
  }

  closeDrawer(): void {
    this.fState = { offer: null, isOpen: false };
  }
}
