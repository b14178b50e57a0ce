/*
 * Loads the promotions that can be chosen, sets, unsets or overwrites them, and keeps the
 * platform's proposals. Changes pass through one private method that records their kind and runs
 * them as tracked requests. Afterwards the promotions and the cart are reloaded together, except
 * when setting a promotion meets a priority conflict; then an event is published and the
 * customer's decision is awaited. Proposals are loaded separately and kept until a wanted one is
 * missing.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive, Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { PromotionPriorityConflictEvent } from './events';
import { Promotions } from './identifiers';
import type { PromotionsToChooseRepository } from './PromotionsToChooseRepository';
import {
  PromotionBusyState,
  PromotionPriorityType,
  type PromotionRow,
  type SuggestedPromotion,
} from './contract/records';

/**
 * Used as the id of the free shipping row and as its mark among the active promotions.
 */
const FREE_SHIPPING = 0;

const initialState = () => ({
  isLoading: false,
  isBusy: false,
  busyState: PromotionBusyState.SET_PROMOTION as PromotionBusyState,
  promotions: [] as PromotionRow[],
  promotionsActive: [] as number[],
  /** The last choice met a promotion of another priority, and isn't in force. */
  isPriorityConflict: false,
});

/** The promotions that the customer may choose, and those that the platform proposes. */
export class PromotionsToChooseService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Promotions.PromotionsToChooseRepository) readonly gRepository!: PromotionsToChooseRepository;

  @OfCustomer() @Reactive() promoCartState = { promotions: [] as SuggestedPromotion[] };

  @OfCustomer() @Serializable('Checkout.PromotionService.State') private fState = initialState();

  /**
   * Lets only the newest of several overlapping loads fill the lists and end the loading state.
   */
  private readonly fLoads = new Latest();
  private readonly fChanges = new Requests(this, ({ isLoading }) => (this.fState.isBusy = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * Replaces both lists, so a free shipping row added earlier is gone unless it is asked for
   * again. Errors go on to the caller.
   */
  async loadPromotions(withFreeShipping = false): Promise<void> {
    const isLatest = this.fLoads.begin();
    this.fState.isLoading = true;
    try {
      const { available, chosen } = await this.gRepository.getPromotionToChoose();
      // An outdated answer is dropped whole, before it can touch either list.
      if (!isLatest()) return;
      Object.assign(this.fState, { promotions: available ?? [], promotionsActive: chosen ?? [] });
      if (withFreeShipping) this.addFreeShipping();
    } finally {
      // Reached also after the early return above. An older load must not end the loading state
      // while a newer one is still running.
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  /** A cart that is delivered free has that as a promotion, which can't be switched off. */
  get freeShippingRow(): PromotionRow | null {
    // Null when the summary is absent or doesn't ask for free transport to be shown; no row is
    // added then.
    if (!this.gCartService.state.summary?._embedded?.display_free_transport) return null;
    return {
      id: FREE_SHIPPING,
      name: '',
      description: this.gTranslationService.translate('Checkout.shoppingCart.promotionsToChoose.freeShipping'),
      front_description: '',
      disabled: true,
      page_details: { displayName: '', headline: '', imageUrl: '', url: '' },
    };
  }

  /** It is the first of the promotions. */
  addFreeShipping(): void {
    const row = this.freeShippingRow;
    // The check of the active ids makes a second call harmless: the row is added once for each
    // loaded list.
    if (!row || this.fState.promotionsActive.includes(FREE_SHIPPING)) return;
    this.fState.promotionsActive.unshift(FREE_SHIPPING);
    this.fState.promotions.unshift(row);
  }

  setPromotion(actionId: number): Promise<void> {
    return this.change(PromotionBusyState.SET_PROMOTION, 'setPromotion', 'Cannot set promotion.', async () => {
      // The reload comes before the error is thrown again, so the lists and the cart already show
      // the real state when the failure is reported.
      const answer = await this.gRepository.setPromotion(actionId).catch(async (error: unknown) => {
        // The platform may have taken it all the same.
        await this.reload();
        throw error;
      });
      const type = answer?.priority_type;
      // An answer without a priority type, null included, means that the promotion is in force.
      const isConflict = type === PromotionPriorityType.LOWER || type === PromotionPriorityType.HIGHER;
      this.fState.isPriorityConflict = isConflict;
      // With a conflict nothing is reloaded, as the choice hasn't taken effect; the event hands
      // over the promotion's id and the kind of conflict.
      if (!isConflict) return this.reload();
      this.gEvents.publish(PromotionPriorityConflictEvent, { promotionId: actionId, priorityConflictType: type });
    });
  }

  async unsetPromotion(actionId: number): Promise<void> {
    await this.change(PromotionBusyState.UNSET_PROMOTION, 'unsetPromotion', 'Cannot unset promotion.', () =>
      this.gRepository.unsetPromotion(actionId).finally(() => this.reload()),
    );
    this.resetPriorityConflict();
  }

  overwritePromotions(actionId: number): Promise<void> {
    return this.change(PromotionBusyState.SET_PROMOTION, 'overwritePromotions', 'Cannot overwrite promotions.', () =>
      this.gRepository.overwritePrimotions(actionId).finally(() => this.reload()),
    );
  }

  resetPriorityConflict(): void {
    this.fState.isPriorityConflict = false;
  }

  /** Asks until an answer holds the wanted one, or any. Never fails. */
  async loadCartSuggestedPromotions(wantedId?: number): Promise<void> {
    // Without a wanted id, any loaded proposal is enough. If the list holds just id 5, asking for
    // 5 or for none sends nothing, while asking for 7 sends one request.
    if (this.promoCartState.promotions.some(({ id }) => wantedId === undefined || id === wantedId)) return;
    try {
      // A null answer empties the list, but a failed request leaves the earlier one in place.
      this.promoCartState.promotions = (await this.gRepository.getCartPromotionsToChoose()) ?? [];
    } catch (error) {
      const tag = 'ExtPromotionsToChooseService:loadCartSuggestedPromotions';
      this.gLogger.warn(tag, 'Cannot load cart suggested promotions', error);
    }
  }

  private async reload(): Promise<void> {
    // Both run at once and the caller waits for both; a failure of either one fails the reload.
    await Promise.all([this.loadPromotions(), this.gCartService.refresh()]);
  }

  private async change(busyState: PromotionBusyState, operation: string, message: string, work: () => Promise<void>) {
    // Not reset afterwards, so it names the kind of change in progress only while `isBusy` is
    // true.
    this.fState.busyState = busyState;
    await this.fChanges.write(`PromotionsToChooseService.${operation}()`, work, { message });
  }
}
