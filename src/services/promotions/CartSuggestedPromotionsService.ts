/*
 * Keeps which offer's proposed promotion is being explained and whether that explanation is
 * visible. The two are set separately, while the proposals themselves are read from the cart's
 * summary on each lookup.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { PromotionProposal } from './contract/records';

/** Which line's proposed promotion is being explained. */
export class CartSuggestedPromotionsService {
  @inject(Cart.CartService) readonly gCartService!: CartService;

  @Reactive() private fState = { isVisible: false, offerId: 0 };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isVisible(): boolean {
    return this.fState.isVisible;
  }

  proposalFor(offerId: number): PromotionProposal | null {
    const proposals = this.gCartService.state.summary?._embedded?.actions_to_propose?.elements ?? [];
    // The offer ids are the keys of `product_ids`, not its values: offer 12 matches a proposal
    // that has its own key 12. The first match wins.
    return proposals.find(({ product_ids: offers }) => Object.hasOwn(offers, offerId)) ?? null;
  }

  setOfferId(offerId?: number | null): void {
    // Zero stands for no offer; visibility is left as it was.
    this.fState.offerId = offerId ?? 0;
  }

  show(): void {
    this.fState.isVisible = true;
  }

  hide(): void {
    this.fState.isVisible = false;
  }
}
