/*
 * Reads the cart's summary into the shared state, shows alerts, and turns errors into events,
 * stored messages and a route. Work passed to `routed` runs in `whileBusy`, and its failure goes
 * to `handleError`; work passed to `logged` only leaves a warning. `isSummaryOutdated` goes up
 * before a read and down only after it has succeeded, so a failed read leaves it up. What
 * `keepForNextPage` stores before a redirect is shown by `getAlertsFromStorage` on a later load in
 * the checkout.
 */
import type { ApiError } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { Offer } from '@/services/product/records';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import type { CartRepository } from '../CartRepository';
import { CartAlertType, CartErrorCode as Code, CartType } from '../contract/constants';
import {
  CartAlertsLoadedEvent,
  CartLoadedEvent,
  CartLoadFailedEvent,
  OpenDeliveryCalendarEvent,
  QXBoxModalOpenEvent,
} from '../contract/events';
import { Cart } from '../identifiers';
import { shopOnlyRecordOf } from '../lines/shopOnlyRecordOf';
import type { CartSummaryData } from '../contract/records';
import { routeOfError } from './errorRoutes';
import { AccountPlusStillActiveEvent, CartConflictEvent, CartServiceErrorEvent } from './events';
import { WebCartState } from './WebCartState';
import { CART_ROUTE } from './WebRouter';

type AlertKind = 'success' | 'error' | 'warning' | 'info' | 'infoBlue' | 'infoModal';

/**
 * A type without an entry gives undefined, and both readers of this table then fall back to
 * 'info'.
 */
const ALERT_KINDS: Record<string, AlertKind | undefined> = {
  [CartAlertType.SUCCESS]: 'success',
  [CartAlertType.ERROR]: 'error',
  [CartAlertType.CORE_ERROR]: 'error',
  [CartAlertType.WARNING]: 'warning',
  [CartAlertType.INFO_BLUE]: 'infoBlue',
  [CartAlertType.MODAL_INFO]: 'infoModal',
};

/** What one page leaves in the storage for the next to show. */
const MULTI_SELLER_ALERTS: Record<string, AlertKind> = {
  SelectedPosUnavailable: 'error',
  CartStepValidationAlert: 'error',
  CartStepValidationInfo: 'info',
  ErrorValidate: 'error',
};
/**
 * Shown with one seller or several, whereas the table above counts only with several.
 * `CartLimitationsErrors` is filled by `keepForNextPage`.
 */
const STORED_ALERTS: Record<string, AlertKind> = {
  CartLimitationsErrors: 'error',
  ShareCartAlert: 'info',
  CartAddedProductsMessage: 'success',
  ShareCartError: 'error',
  DeliveryTodayUnavailable: 'error',
  PaymentErrorAlert: 'error',
};
/**
 * Without the `g` flag, `test` keeps no position between calls and `replace` drops one match only:
 * "KorvoError: Broken flow: Too many" becomes "Too many".
 */
const MESSAGE_PREFIX = /Cart Limitation: |(KorvoError: )?Broken flow: /;

/** Reads the web shop's cart, shows its alerts, and decides where an error leads. */
export abstract class WebCartLoading extends WebCartState {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;

  /**
   * Raised by `hideAlertOneTime` and used up by the next `getAlerts` that gets as far as checking
   * it. Calls with several sellers, or outside the checkout, return earlier and leave it raised.
   */
  private fHidesNextAlerts = false;

  get isMultiSeller(): boolean {
    return this.gMarketPlaceCartService.isMarketPlaceActive;
  }

  /**
   * `||` lets an empty string fall through to the next source, and at last to null, which `??`
   * would not.
   */
  get postcode(): string | null {
    return this.gMarketPlaceCartService.postcode || this.fWeb.postcode || null;
  }

  protected get isOnCart(): boolean {
    return this.gWebRouter.currentRoute.name === CART_ROUTE;
  }

  private get isInCheckout(): boolean {
    return this.gWebRouter.currentRoute.name.includes('Checkout');
  }

  async loadCart(skipAlerts = false): Promise<void> {
    Object.assign(this.fWeb, { isSummaryOutdated: true, isLoading: true });
    try {
      // Comes before the request, so stored messages are shown even if the read fails. It also
      // closes the open alert, which is why `getAlerts(false)` below must not close again: that
      // would take away what was just shown.
      this.getAlertsFromStorage();
      this.gCurrentCart.takeOwnCart(await this.gCartRepository.getSummary(this.getLocation()), false);
      if (!skipAlerts) await this.getAlerts(false);
      this.fWeb.isSummaryOutdated = false;
      this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MAIN_CART });
    } catch (error) {
      this.gLogger.warn('ExtCartService:loadCart', 'Cannot load cart content.', error);
      this.gEvents.publish(CartLoadFailedEvent);
      // May throw the error on, so `loadCart` can reject. `isLoading` is lowered in either case.
      this.handleError(error);
    } finally {
      this.fWeb.isLoading = false;
    }
  }

  /** With several sellers their service reads the carts, unless this one is forced to. */
  reloadCart(fetchAlerts = true, skipAlerts = false, force = false): Promise<void> {
    // On this path the alert arguments have no effect, and a failure is only logged. The path
    // below sends a failure through `handleError` and can reject.
    if (this.isMultiSeller && !force) return this.cartChange();
    return this.replaceSummary(this.gCartRepository.getSummary(this.getLocation()), skipAlerts ? null : fetchAlerts);
  }

  /**
   * Spares a second read when an answer already holds the summary. The alerts are still fetched.
   */
  reloadCartFromResponse(summary: CartSummaryData): Promise<void> {
    return this.replaceSummary(Promise.resolve(summary), true);
  }

  /**
   * The answer is dropped: no state is changed here, and a failure is only logged.
   */
  async cartSimpleReload(): Promise<void> {
    await this.logged('Cannot reload cart content.', () => this.gCartRepository.getSummary(this.getLocation()));
  }

  async cartChange(): Promise<void> {
    await this.logged('Cannot refresh cart content.', () => this.gCartRepository.cartChange());
  }

  /** Each is shown once. */
  getAlertsFromStorage(): void {
    // Outside the checkout nothing is read or removed, so the messages wait for a checkout page.
    if (!this.isInCheckout) return;
    this.gAlertService.closeAlert();
    for (const [key, kind] of Object.entries({
      ...(this.isMultiSeller && MULTI_SELLER_ALERTS),
      ...STORED_ALERTS,
    })) {
      const message = this.gUserStorage.get<string>(key);
      if (message) this.gAlertService[kind](message);
      this.gUserStorage.remove(key);
    }
  }

  /**
   * `fetch` set to false shows the alerts already held in `fWeb.alerts` again, without a request.
   * With several sellers both arguments are ignored.
   */
  async getAlerts(closeFirst = true, fetch = true): Promise<void> {
    if (this.isMultiSeller) return this.gMarketPlaceCartService.loadAlerts();
    if (!this.isInCheckout) return;
    if (this.fHidesNextAlerts) {
      this.fHidesNextAlerts = false;
      return;
    }
    if (closeFirst) this.gAlertService.closeAlert();
    if (fetch) this.fWeb.alerts = await this.gCartRepository.getAlerts(this.getLocation());
    for (const { cart_alert_type_enum: type, alert, headline, extended_message: more } of this.fWeb.alerts) {
      this.gAlertService[ALERT_KINDS[type] ?? 'info'](alert, null, headline, more || null);
    }
    // Triggered also when the list is empty, and awaited, so a caller's load ends only after it.
    await this.gEvents.trigger(CartAlertsLoadedEvent);
  }

  hideAlertOneTime(): void {
    this.fHidesNextAlerts = true;
  }

  clearAlerts(): void {
    this.fWeb.alerts = [];
  }

  /**
   * Takes the messages from the summary already loaded. Kinds other than success and error are
   * shown as info, so a warning becomes an info here, unlike in `getAlerts`.
   */
  flashCartMessages(): void {
    if (!this.isInCheckout) return;
    for (const { type, text } of this.fState.summary?._embedded?.flash_messages?.elements ?? []) {
      const kind = ALERT_KINDS[type];
      this.gAlertService[kind === 'success' || kind === 'error' ? kind : 'info'](text);
    }
  }

  /**
   * Gives its answer as an event, not as a return value. Without a summary or the flag in it,
   * nothing happens.
   */
  isQXBoxModalNecessary(): void {
    const { excludes } = this.fState.summary?._embedded ?? {};
    if (excludes?.block_purchase_with_unfulfilled_qx_box) this.gEvents.publish(QXBoxModalOpenEvent);
  }

  /** Leads to the step that can mend the error; throws one that no step can. */
  handleError(error: unknown, offer?: Partial<Offer>): void {
    const { type, code, message = '' } = error as Partial<ApiError>;
    this.gLogger.warn('ExtCartService:handleError', `Cart error type: ${type}, code = ${code}`);
    this.fWeb.isError = true;
    // Published before the route is known, so listeners also hear of errors that are then thrown
    // to the caller.
    this.gEvents.publish(CartServiceErrorEvent, { error, customMessage: innerMessageOf(message) });
    // Must come before the redirect below, so that the next page finds the text.
    this.keepForNextPage(code, message);
    if (code === Code.AVAILABILITY_CHANGED_TO_PRODUCT_ONLY_IN_STORE) {
      this.gEvents.publish(UAInteractionEvent, shopOnlyRecordOf(error));
    }

    // Null means that nothing more is done and the error ends here. An error without a code gives
    // null on a single seller's cart page, but 'caller' on its other pages.
    const route = routeOfError(code, this.isOnCart, this.isMultiSeller);
    if (route === 'calendar') {
      this.gMarketPlaceCartService.setIsShipmentDateInvalid(true);
      this.gEvents.publish(OpenDeliveryCalendarEvent);
    } else if (route === 'caller') {
      if (code === Code.ACCOUNT_PLUS_STILL_ACTIVE) this.gEvents.publish(AccountPlusStillActiveEvent);
      if (code === Code.DISALLOW_OTHER_AVAIL_IN_CART || code === Code.DISALLOW_OFFERS_WITH_OZG_TRANSPORT_CONFLICT) {
        this.gEvents.publish(CartConflictEvent, { offer, code });
      }
      // Leaves through the `catch` of `routed` too, so the caller gets a rejection instead of
      // null.
      throw error;
    } else if (route) this.gWebRouter.redirect(route);
  }

  /** Null after a failure that `handleError` has dealt with. */
  protected async routed<T>(failure: string, work: () => Promise<T>, offer?: Partial<Offer>): Promise<T | null> {
    // Lowered first, so that afterwards the flag tells of this call and not of an earlier one.
    this.fWeb.isError = false;
    try {
      return await this.whileBusy(work);
    } catch (error) {
      this.gLogger.warn('WebCartService', failure, error);
      this.handleError(error, offer);
      return null;
    }
  }

  /**
   * Unlike `routed`, it doesn't touch `isError`, publishes nothing and never redirects. Null can
   * mean a failure or an empty answer.
   */
  protected async logged<T>(failure: string, work: () => Promise<T>): Promise<T | null> {
    try {
      return await work();
    } catch (error) {
      this.gLogger.warn('WebCartService', failure, error);
      return null;
    }
  }

  /**
   * `fetchAlerts` has three values: true closes the open alert and fetches new ones, false shows
   * the held ones again, null leaves alerts alone.
   */
  private async replaceSummary(summary: Promise<CartSummaryData>, fetchAlerts: boolean | null): Promise<void> {
    this.fWeb.isSummaryOutdated = true;
    await this.routed('Cannot reload cart', async () => {
      // The request was started by the caller. Awaiting it in here is what brings its failure to
      // `handleError`.
      this.gCurrentCart.takeOwnCart(await summary);
      if (fetchAlerts !== null) await this.getAlerts(fetchAlerts, fetchAlerts);
      this.fWeb.isSummaryOutdated = false;
    });
  }

  private keepForNextPage(code: unknown, message: string): void {
    if (code === Code.AVAILABILITY_CHANGED_TO_PRODUCT_ONLY_IN_STORE) {
      // Kept whole, with any prefix, and for one seller as well as several.
      this.gUserStorage.set('CartLimitationsErrors', message);
      this.gUserStorage.set('hideMap', true);
    }
    // From here on only messages with a known prefix count, and only with several sellers.
    // `ERROR_VALIDATE` with "Broken flow: No slot" stores "No slot".
    if (!this.isMultiSeller || !MESSAGE_PREFIX.test(message)) return;
    const text = message.replace(MESSAGE_PREFIX, '');
    if (code === Code.SELECTED_POS_UNAVAILABLE) this.gUserStorage.set('SelectedPosUnavailable', text);
    if (code === Code.ERROR_VALIDATE) this.gUserStorage.set('ErrorValidate', text);
  }
}

/** The platform's own words, where an error's message is its whole answer. */
export function innerMessageOf(message: string): string | null {
  // The message '{"message":"Sold out"}' gives "Sold out"; JSON without that field gives null.
  return safeJsonParse<{ message?: string }>(message)?.message ?? null;
}
