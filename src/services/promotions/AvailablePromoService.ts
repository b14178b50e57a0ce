/*
 * Lets the customer either take a new promotion or stay with the old one when the two exclude each
 * other. The conflict is read through getters from the promo code service and the cart, so it
 * changes as those do. `setNewPromo` and `stayInLastPromo` are the two answers, and both refresh
 * the cart after settling a conflict by its id. Requests to the repository go through `attempt`,
 * which keeps the loading flag and turns failures into messages.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { CheckoutPromoCodesService } from './CheckoutPromoCodesService';
import { PromotionChangedEvent } from './events';
import { Promotions } from './identifiers';
import type { PromotionsToChooseRepository } from './PromotionsToChooseRepository';
import { PromotionActionType, type PromotionChoices } from './contract/records';

const ERROR_MESSAGES = {
  FETCH_FAILED: 'Common.Promotions.Fetch.Failed',
  SET_FAILED: 'Common.Promotions.Set.Failed',
  UNSET_FAILED: 'Common.Promotions.Unset.Failed',
};

/**
 * Settles a conflict between a new promotion and those in force. It comes either with the answer to a code,
 * which then isn't in the cart, or with the cart itself, in which the new promotion then waits.
 */
export class AvailablePromoService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Promotions.CheckoutPromoCodesService) readonly gPromoCodesService!: CheckoutPromoCodesService;
  @inject(Promotions.PromotionsToChooseRepository) readonly gRepository!: PromotionsToChooseRepository;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private fState = { isLoading: false, promotion: null as PromotionChoices | null };

  /**
   * The flag in the state follows this counter alone, so it should be changed through `fLoading`
   * and not directly.
   */
  private readonly fLoading = new Busy((isLoading) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get priorityConflict() {
    return this.gCartService.state.summary?._embedded?.priority_conflict ?? null;
  }

  get changedPromoCode() {
    return this.gPromoCodesService.state.changedPromoCode;
  }

  get conflictedPromoCodes(): string[] {
    return (this.changedPromoCode?.conflictedWith ?? []).map(({ code }) => code);
  }

  get hasConflicts(): boolean {
    return this.conflictedPromoCodes.length > 0;
  }

  /**
   * A conflict reported with a code goes before the cart's own. Of several promotions in conflict
   * with the code, the first one's id is taken.
   */
  get conflictPromoId(): number | null {
    return this.changedPromoCode?.conflictedWith[0]?.promotionId ?? this.priorityConflict?.action_id ?? null;
  }

  /**
   * The second test matters when the cart reports a conflict without an action id.
   */
  get isOpenConflictModal(): boolean {
    return this.conflictPromoId !== null || this.priorityConflict !== null;
  }

  setLoading(isLoading: boolean): void {
    this.fLoading.hold(isLoading);
  }

  /**
   * A code in conflict is added again, together with the codes it may replace. Otherwise the
   * cart's waiting promotion is put in force by its id. With neither, only the event goes out.
   */
  async setNewPromo(): Promise<void> {
    this.gEvents.publish(PromotionChangedEvent, { addOrOverride: false });
    const code = this.changedPromoCode?.code;
    if (this.hasConflicts && code) {
      await this.gPromoCodesService.addCode(code, this.conflictedPromoCodes);
      this.gPromoCodesService.notifyOfAdding();
    } else if (this.conflictPromoId !== null) {
      // Resolves also when the override has failed, so the refresh below still runs and shows what
      // the cart really holds.
      await this.overridePromotion(this.conflictPromoId);
      await this.gCartService.refresh();
    }
  }

  async stayInLastPromo(): Promise<void> {
    if (this.hasConflicts) this.gPromoCodesService.clearPriorityConflict();
    this.gEvents.publish(PromotionChangedEvent, { addOrOverride: false });
    // Read afresh after the clearing above: when no conflict is left by then, there is nothing to
    // remove and no refresh either.
    if (this.conflictPromoId === null) return;
    await this.removeConflictingPromotion();
    await this.gCartService.refresh();
  }

  async removeConflictingPromotion(): Promise<void> {
    // Kept in a constant, because the getter may give another answer once a request has changed
    // the codes or the cart.
    const actionId = this.conflictPromoId;
    const code = this.gPromoCodesService.activeCodes.find((it) => it.promo_action_id === actionId)?.code;
    // Removal by code needs both an active code for this action and a conflict of that type. In
    // all other cases the promotion is unset by its id.
    if (code && this.priorityConflict?.action_type === PromotionActionType.BY_CODE) {
      if (!(await this.gPromoCodesService.removeCode(code, false))) this.tell(ERROR_MESSAGES.UNSET_FAILED);
    } else if (actionId !== null) await this.unsetPromotion(actionId);
  }

  overridePromotion(actionId: number): Promise<void> {
    return this.attempt('Override promotion failed', ERROR_MESSAGES.SET_FAILED, async () => {
      await this.gRepository.overwritePrimotions(actionId);
      // Reached only when the request has succeeded, so listeners never hear of an override that
      // was refused.
      this.gEvents.publish(PromotionChangedEvent, { addOrOverride: true, actionId });
    });
  }

  unsetPromotion(actionId: number): Promise<void> {
    return this.attempt('Unset promotion failed', ERROR_MESSAGES.UNSET_FAILED, async () => {
      await this.gRepository.unsetPromotion(actionId);
      // Handles its own failure, so a list that can't be loaded is reported as such and not as a
      // failed unset.
      await this.fetchPromotions();
    });
  }

  fetchPromotions(): Promise<void> {
    return this.attempt('Fetch promotion failed', ERROR_MESSAGES.FETCH_FAILED, async () => {
      // After a failure the earlier choices stay in place.
      this.fState.promotion = await this.gRepository.getPromotionToChoose();
    });
  }

  handleError(text: string, error: unknown, messageKey: string): void {
    this.gLogger.error('AvailablePromoService', text, error);
    this.tell(messageKey);
  }

  private tell(messageKey: string): void {
    this.gSnackbarService.error({ message: this.gTranslationService.translate(messageKey) });
  }

  /** After a lost answer the cart tells whether the conflict is settled. */
  private attempt(failure: string, messageKey: string, work: () => Promise<void>): Promise<void> {
    // Failures of the work end here, so callers can't tell them from success by the promise. If
    // the request surely wasn't carried out, the customer is told at once.
    return this.fLoading.during(work).catch(async (error: unknown) => {
      if (isNotDone(error)) return this.handleError(failure, error, messageKey);
      await this.gCartService.refresh();
      // Read after the refresh on purpose. If the conflict has gone, the request did its work and
      // there is nothing to report.
      if (this.priorityConflict) this.handleError(failure, error, 'Common.Promotions.Unanswered');
    });
  }
}
