import { markRaw } from 'vue';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive, Serializable } from '@/framework/state/stateProperties';
import { Busy } from '@/framework/utils/requests/Busy';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartAddressData } from '@/services/address/contract/records';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import type { StepErrorService } from '@/services/checkout/StepErrorService';
import { locationOfView } from '@/services/checkout/contract/steps';
import type { CmsPage } from '@/services/content/records';
import type { MarketplacePayment } from '@/services/payment/contract/records';
import type { Offer } from '@/services/product/records';
import type { AlertService } from '@/services/ui/AlertService';
import { UIAlertType } from '@/services/ui/enums';
import { UI } from '@/services/ui/identifiers';
import { withWholeLines } from './contract/cartLines';
import { CartAlertType, CartLocation, type CartReloadReason, MarketplaceCartErrorCode } from './contract/constants';
import * as events from './contract/events';
import { Cart } from './identifiers';
import type { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import type {
  CartAlert,
  CartSummaryData,
  MarketplaceCartStep,
  MarketplaceStepSummary,
  SellerCart,
  StepErrorData,
} from './contract/records';
import { bodyOf } from './refusals/refusals';

const ALERT_TYPES: Record<string, UIAlertType | undefined> = {
  [CartAlertType.SUCCESS]: UIAlertType.SUCCESS,
  [CartAlertType.ERROR]: UIAlertType.ERROR,
  [CartAlertType.CORE_ERROR]: UIAlertType.ERROR,
  [CartAlertType.WARNING]: UIAlertType.WARNING,
  [CartAlertType.MODAL_INFO]: UIAlertType.INFO_MODAL,
  [CartAlertType.INFO_BLUE]: UIAlertType.INFO_BLUE,
};

const emptyStep = () => ({
  carts: [] as SellerCart[],
  /** The retailer's own cart. It is replaced whole, never changed. */
  legacy_cart: null as CartSummaryData | null,
  summary: null as MarketplaceStepSummary | null,
  checksum: null as string | null,
  payment: null as MarketplacePayment | null,
  marketplacePayment: null as MarketplacePayment | null,
  addresses: [] as CartAddressData[],
});

const initialState = () => ({
  ...emptyStep(),
  /** Also while the customer is being sent back to another step. */
  isLoading: true,
  isBusy: false,
  isError: false,
  isStepValidationError: false,
  alerts: [] as CartAlert[],
  /** By product. */
  offers: {} as Record<number, Offer | undefined>,
  /** Products whose offers are here or on their way. */
  offers_que: [] as number[],
  /** A seller's line is shown without its name and picture. */
  isOffersError: false,
  postCodeDrawerOpen: false,
  redirectToConfirmation: true,
  isShipmentDateRequired: false,
  isShipmentDateInvalid: false,
  isDeliveryDayConflict: false,
  parameters: null as Record<string, unknown> | null,
  cms: [] as CmsPage[],
});

export interface RefreshOptions {
  withAlerts?: boolean;
  /** Without it nobody hears that the cart was read again: for a look at it that follows no change. */
  isTold?: boolean;
  reason?: CartReloadReason;
  /** No screen shows that the cart is being read. */
  isQuiet?: boolean;
}

/**
 * The cart as the platform has it for the step that the customer is at. Both cart services show it and nobody else
 * writes it: whoever has changed the cart asks for `refresh`, and so does each step when it is shown.
 */
export class CurrentCart {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.MarketPlaceCartRepository) readonly gMarketPlaceCartRepository!: MarketPlaceCartRepository;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Checkout.StepErrorService) readonly gStepErrorService!: StepErrorService;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;

  @Serializable('Cart:MarketPlaceCartService.state') readonly state = initialState();
  /** While it is set no line is added, changed or removed. */
  @Reactive() isBusy = false;

  private readonly fBusy = new Busy((isBusy) => (this.isBusy = isBusy));
  private readonly fLoads = new Latest();
  private readonly fAlertLoads = new Latest();
  private fNewestLoad = Promise.resolve();
  /** What the loads since the last answer asked for: the one that answers does it for all. */
  private fWanted: RefreshOptions = {};
  /** A reload of which those who follow it haven't been told. */
  private fNews: events.CartReloadedEvent | null = null;

  /** The retailer's pieces, and the sellers' lines. */
  get itemsCount(): number {
    const lines = this.state.carts.flatMap(({ items }) => items);
    return (this.state.legacy_cart?.items_quantity ?? 0) + lines.length;
  }

  /** False until the cart has been read, and after a first reading that failed. */
  get isKnown(): boolean {
    return this.state.summary !== null || (!this.state.isLoading && !this.state.isError);
  }

  get location(): CartLocation {
    const { comingView, currentView } = this.gCartStepperService;
    return locationOfView(comingView ?? currentView);
  }

  /**
   * Never fails: `state.isError` tells. When it ends, the cart is that of the newest load, whoever started that, and
   * those who follow reloads have finished. Their failures are in the log, and none of the customer's business.
   */
  refresh({ withAlerts = true, isTold = true, reason, isQuiet }: RefreshOptions = {}): Promise<void> {
    if (this.location === CartLocation.LOGIN) return Promise.resolve();
    const wanted = this.fWanted;
    this.fWanted = {
      withAlerts: wanted.withAlerts || withAlerts,
      isTold: wanted.isTold || isTold,
      reason: reason ?? wanted.reason,
    };
    return (this.fNewestLoad = this.load(this.fLoads.begin(), isQuiet));
  }

  /** The cart is busy until the work has ended, whatever begins and ends inside it. Only then is a reload told. */
  async whileBusy<T>(work: () => Promise<T>): Promise<T> {
    try {
      return await this.fBusy.during(work);
    } finally {
      await this.tell();
    }
  }

  holdBusy(isBusy: boolean): void {
    this.fBusy.hold(isBusy);
  }

  /** For an answer that brought the retailer's cart alone. */
  takeOwnCart(cart: CartSummaryData | null, isTold = true): void {
    // Lines are many and are only ever replaced, so they aren't watched inside.
    this.state.legacy_cart = cart && markRaw(withWholeLines(cart));
    if (isTold) this.fNews ??= {};
  }

  /** Ends when the alerts that were asked for last are there. */
  get alertsLoaded(): Promise<void> {
    return this.fAlertLoads.newest;
  }

  /** Never fails. */
  loadAlerts(): Promise<void> {
    return this.fAlertLoads.untilNewest((isLatest) => this.askAlerts(isLatest));
  }

  /** Leads to the step that a refusal names, with its reason. */
  async handleRefusal(error: unknown): Promise<void> {
    const refusal = bodyOf(error) as StepErrorData;
    const isEmpty = refusal.error_code === MarketplaceCartErrorCode.CART_EMPTY && this.location === CartLocation.LIST;
    if (!isEmpty) return this.gStepErrorService.route(refusal);
    this.empty();
    this.gEvents.publish(events.MarketplaceCartsLoadedEvent);
  }

  /** By an order, or because the platform says so. */
  empty(): void {
    this.dropLoads();
    Object.assign(this.state, emptyStep(), { isLoading: false, isError: false, isStepValidationError: false });
    void this.loadAlerts();
  }

  /** Leaves nothing of a customer who has gone. */
  forget(): void {
    this.dropLoads();
    this.fAlertLoads.cancel();
    const { offers, offers_que } = this.state;
    Object.assign(this.state, initialState(), { offers, offers_que });
  }

  private async askAlerts(isLatest: () => boolean): Promise<void> {
    const location = this.location === CartLocation.SUMMARY ? CartLocation.SUMMATION : this.location;
    try {
      const alerts = await this.gMarketPlaceCartRepository.getAlerts(location);
      if (!isLatest()) return;
      this.state.alerts = alerts;
      for (const { cart_alert_type_enum: type, alert, headline, extended_message: more } of alerts) {
        void this.gAlertService.announce(alert, ALERT_TYPES[type] ?? UIAlertType.INFO, headline, more);
      }
      await this.gEvents.trigger(events.CartAlertsLoadedEvent);
    } catch (error) {
      this.gLogger.warn('MarketPlaceCartService:loadAlerts', 'Cannot load alerts.', error);
    }
  }

  private async load(isLatest: () => boolean, isQuiet = false): Promise<void> {
    // Whoever only comes back from another application may have gone there for what is said of an empty cart. Any other
    // reason makes way, since what is in the cart may cost more by now.
    if (!isQuiet || this.itemsCount > 0) this.gStepErrorService.ageError();
    // After a failure there may be nothing to show meanwhile.
    this.state.isLoading ||= !isQuiet || this.state.isError;
    Object.assign(this.state, { isError: false, isStepValidationError: false });
    try {
      const step = await this.gMarketPlaceCartRepository.loadCarts(this.location);
      if (isLatest()) this.take(step);
    } catch (error) {
      if (isLatest()) await this.takeRefusal(error);
    }
    if (!isLatest()) return this.fNewestLoad;
    this.state.isLoading = this.state.summary !== null && this.state.isStepValidationError;
    await this.tell();
  }

  private take({ carts, legacy_cart, payment, summary, addresses, parameters, checksum }: MarketplaceCartStep): void {
    this.takeOwnCart(legacy_cart ?? null, false);
    Object.assign(this.state, { carts: markRaw(carts ?? []), summary, parameters, checksum });
    Object.assign(this.state, { addresses: addresses ?? [], payment, marketplacePayment: payment });

    const { withAlerts, isTold, reason } = this.fWanted;
    this.fWanted = {};
    if (isTold) this.fNews = { type: reason };
    this.gEvents.publish(events.MarketplaceCartsLoadedEvent);
    if (withAlerts) void this.loadAlerts();
  }

  private async takeRefusal(error: unknown): Promise<void> {
    const { to_step: step, error_code: code } = bodyOf(error) as StepErrorData;
    if (code !== MarketplaceCartErrorCode.CART_EMPTY) {
      this.gLogger.warn('MarketPlaceCartService:loadCarts', 'Cannot load carts content.', error);
    }
    const isStepValidationError = Boolean(step) && step !== this.location;
    Object.assign(this.state, { isError: true, isStepValidationError });
    this.gEvents.publish(events.CartLoadFailedEvent);
    await this.handleRefusal(error);
  }

  /** Nobody who follows a reload keeps a button from the customer. */
  private async tell(): Promise<void> {
    const news = this.fNews;
    if (!news || this.isBusy) return;
    this.fNews = null;
    await this.gEvents.trigger(events.CartReloadedEvent, news).catch(() => undefined);
    this.gEvents.publish(events.CartReloadFinishedEvent);
  }

  private dropLoads(): void {
    this.fLoads.cancel();
    this.fNewestLoad = Promise.resolve();
    this.fWanted = {};
    this.fNews = null;
  }
}
