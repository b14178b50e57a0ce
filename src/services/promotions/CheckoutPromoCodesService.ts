/*
 * Adds and removes the cart's promo codes and turns each outcome into flags, snackbars and
 * tracking events. The applied codes are read from the cart's summary, while the state holds just
 * the flags, the drawers and the last change. Both changes run through one private method that
 * clears the flags, marks the service busy and, after an error, consults the reloaded cart. The
 * notifying methods read those flags, so they must follow the change that they report on and come
 * before the next one.
 */
import { isRefusal } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { CartLoadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { PromotionChangedEvent } from './events';
import { Promotions } from './identifiers';
import type { PromoCodeRepository } from './PromoCodeRepository';
import type { AppliedPromoCode, PromoCodeChangeResult, PromotionToChoose } from './contract/records';

/**
 * Event actions for tracking: the first for codes handled as promotions, the second for those
 * switched beside a product.
 */
const OF_PROMOTION = 'Kod rabatowy | promocja';
const OF_PRODUCT = 'Kod rabatowy | produkt';

/**
 * Builds a new object at each call, because `clearState` needs a fresh one and not the object that
 * earlier changes have written to.
 */
const initialState = () => ({
  isBusy: false,
  /** The last change failed, or its code is none. */
  isError: false,
  /** The platform hasn't looked at the code. */
  isUnchecked: false,
  /** The code is good, but the cart doesn't meet its conditions. */
  isNotInPromo: false,
  activeCode: null as string | null,
  isDrawerAddOpen: false,
  isDrawerDeleteOpen: false,
  changedPromoCode: null as PromoCodeChangeResult | null,
});

/** The cart's promo codes. No change fails: it answers whether it was made, and the state says why not. */
export class CheckoutPromoCodesService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Promotions.PromoCodeRepository) readonly gPromoCodeRepository!: PromoCodeRepository;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private fState = initialState();

  /**
   * The callback looks up the state when it is called, so a request that outlives `clearState`
   * still resets the flag on the new object.
   */
  private readonly fBusy = new Busy((isBusy) => (this.fState.isBusy = isBusy));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get activeCodes(): AppliedPromoCode[] {
    return this.gCartService.state.summary?.promo_codes ?? [];
  }

  get promotionsToChoose(): PromotionToChoose[] {
    return this.gCartService.state.summary?._embedded?.actions_to_choose?.elements ?? [];
  }

  /** The cart's codes that no offered promotion stands for. */
  get typedCodes(): AppliedPromoCode[] {
    // A code whose promotion is also offered for choosing is left out. With codes of actions 7 and
    // 9 and an offered action 9, only the code of action 7 remains.
    return this.activeCodes.filter(
      (code) => !this.promotionsToChoose.some((it) => it.action_id === code.promo_action_id),
    );
  }

  get isOpenConflictModal(): boolean {
    // Open while the last accepted code has at least one conflict; no result, or an empty list,
    // gives false.
    return Boolean(this.fState.changedPromoCode?.conflictedWith.length);
  }

  /** Capitals don't matter. */
  findCode(code: string): AppliedPromoCode | undefined {
    // Only the given code is trimmed, so " lato10 " finds an applied "LATO10".
    return this.activeCodes.find((applied) => applied.code.toUpperCase() === code.trim().toUpperCase());
  }

  /** False also for a code that waits for its conflict to be settled. */
  addCode(code: string, codesToRemove: string[] = [], reload = true): Promise<boolean> {
    const isMade = () => this.findCode(code) !== undefined;
    return this.change('addCode', 'Cannot add promo code', isMade, async () => {
      // One code is added, so the first result is the one that belongs to it.
      const [result] = await this.gPromoCodeRepository.changePromoCodes([code], codesToRemove);
      // A missing result counts as an error, like an invalid code.
      this.fState.isError = !result?.isValid;
      this.fState.isNotInPromo = Boolean(result?.isValid && !result.hasFulfilledConditions);
      // A code that can't be used ends here, before the refresh and the event, and leaves the
      // active code as it was.
      if (this.fState.isError || this.fState.isNotInPromo) return false;

      // Stored before the conflict check below, which reads it. A conflict therefore returns false
      // with no error flag set, and the open modal tells the two cases apart.
      Object.assign(this.fState, { changedPromoCode: result, activeCode: code });
      if (reload) await this.gCartService.refresh();
      if (this.isOpenConflictModal) return false;
      // `CartGratisV3Service` listens for this and opens a gift of the given action. If no action
      // id is found, it considers the gifts of all promotions.
      this.gEvents.publish(PromotionChangedEvent, {
        addOrOverride: true,
        // The cart that knows its code may not have been read yet.
        actionId:
          this.findCode(code)?.promo_action_id ?? this.promotionsToChoose.find((it) => it.code === code)?.action_id,
      });
      return true;
    });
  }

  removeCode(code: string, reload = true): Promise<boolean> {
    const isMade = () => this.findCode(code) === undefined;
    return this.change('removeCode', 'Cannot remove promo code', isMade, async () => {
      await this.gPromoCodeRepository.changePromoCodes([], [code]);
      this.fState.activeCode = '';
      if (reload) await this.gCartService.refresh();
      return true;
    });
  }

  /** Removes a code that the customer picked, and tells them how that ended. */
  async removeAndNotify(code: string, eventaction = OF_PROMOTION): Promise<boolean> {
    this.track(eventaction, `${code} | Usuń`);
    const isRemoved = await this.removeCode(code);
    // The text follows from the result alone, since a failed request comes back as false and not
    // as an exception.
    this.notifyOfRemoval(isRemoved);
    return isRemoved;
  }

  notifyOfRemoval(isRemoved: boolean): void {
    if (isRemoved) this.tell('success', 'Checkout.PromoCode.Delete.Success');
    else this.tell('info', 'Checkout.PromoCode.Delete.Error');
  }

  /** The one tap on a code that is offered beside a product. */
  async switchOfferedCode(code: string, isOn: boolean): Promise<void> {
    this.gUserTimingService.startMeasure('APP_CART_PROMO_CODE_IN_PRODUCT', { items_quantity: this.gCartService.count });
    if (isOn) {
      this.track(OF_PRODUCT, `${code} | Dodaj`);
      await this.addCode(code);
      // The result of the add isn't used, because the flags it left say more: they separate a
      // wrong code from unmet conditions and from a request that wasn't answered.
      this.notifyOfAdding('error');
    } else await this.removeAndNotify(code, OF_PRODUCT);
    this.gUserTimingService.stopMeasure('APP_CART_PROMO_CODE_IN_PRODUCT');
  }

  /** Reports how the last add of a typed code ended. */
  validateAndNotifyPromoCode(code: string): void {
    if (this.fState.isError) this.track('kod rabatowy | niepoprawny', code);
    else if (this.fState.isNotInPromo) this.track('kod rabatowy', code);
    else this.track(OF_PROMOTION, `${code} | Dodaj`);
    this.notifyOfAdding();
  }

  /** Of a conflict its drawer tells. */
  notifyOfAdding(errorTheme: 'info' | 'error' = 'info'): void {
    // Success isn't announced while a conflict is open, whether it came with the last change or
    // stands in the cart's summary.
    const isContested = this.isOpenConflictModal || this.gCartService.state.summary?._embedded?.priority_conflict;
    // Must be tested before the error flag, since an unchecked code has both set and would
    // otherwise be reported as wrong.
    if (this.fState.isUnchecked) this.tell(errorTheme, 'Checkout.PromoCode.Add.Failed');
    else if (this.fState.isError) this.tell(errorTheme, 'Checkout.PromoCode.Add.Error');
    else if (this.fState.isNotInPromo) this.tell('info', 'Checkout.PromoCode.Add.Warning');
    else if (!isContested) this.tell('success', 'Checkout.PromoCode.Add.Success');
  }

  /** Finds the code of an earlier visit again. */
  @OnEvent(CartLoadedEvent)
  updateActiveCodeState(): void {
    // While a change runs or the delete drawer is open, the active code belongs to them. Replacing
    // it here could make the drawer ask about a different code.
    if (this.fState.isBusy || this.fState.isDrawerDeleteOpen) return;
    this.fState.activeCode = this.activeCodes.find((it) => it.has_fulfilled_conditions)?.code ?? null;
    // Conditions that are met without any discount also count as not in the promotion. The flag is
    // only ever raised here; the next change lowers it.
    if (this.fState.activeCode && !this.gCartService.state.summary?.discount_total) this.fState.isNotInPromo = true;
  }

  setDrawerAddState(isOpen: boolean): void {
    this.fState.isDrawerAddOpen = isOpen;
  }

  /** The drawer asks about the active code, or about the one named here. */
  setDrawerDeleteState(isOpen: boolean, code = this.fState.activeCode): void {
    // Leaving out the code keeps the active one, whereas passing null clears it. Closing the
    // drawer doesn't forget the code.
    Object.assign(this.fState, { isDrawerDeleteOpen: isOpen, activeCode: code });
  }

  clearPriorityConflict(): void {
    // The conflict modal depends on this result, so dropping it closes the modal too.
    this.fState.changedPromoCode = null;
  }

  @OnEvent(CustomerLeftEvent)
  clearState(): void {
    this.fState = initialState();
  }

  /** After a failure the reloaded cart tells: it may be the answer that was lost, not the request. */
  private change(operation: string, failure: string, isMade: () => boolean, work: () => Promise<boolean>) {
    // Cleared before the work starts, so that the flags afterwards describe this change alone.
    Object.assign(this.fState, { isError: false, isUnchecked: false, isNotInPromo: false });
    return this.fBusy.during(async () => {
      try {
        return await work();
      } catch (error) {
        this.gLogger.warn(`CheckoutPromoCodesService::${operation}`, failure, error);
        // Must finish before `isMade` is asked, because that reads the codes of the loaded cart.
        await this.gCartService.loadCart();
        this.fState.isError = !isMade();
        // Set only together with the error flag. If an added code is missing from the cart, a
        // refusal sets the error alone, and any other failure sets both. If the code is there,
        // neither is set and the change counts as made.
        this.fState.isUnchecked = !isMade() && !isRefusal(error);
        if (isMade()) this.clearPriorityConflict();
        return isMade();
      }
    });
  }

  private track(eventaction: string, eventlabel: string): void {
    this.gEvents.publish(UAInteractionEvent, { eventcategory: 'Koszyk', eventaction, eventlabel });
  }

  private tell(theme: 'success' | 'info' | 'error', key: string): void {
    // The theme is also the name of the snackbar method to call.
    this.gSnackbarService[theme]({ message: this.gTranslationService.translate(key) });
  }
}
