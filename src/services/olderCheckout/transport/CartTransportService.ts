/*
 * Loads the transports and gives the cart one, saves another when a tile is tapped, and lets the
 * customer go on to payment once nothing is missing. The selection lives in TransportService, the
 * store in PosService and the carriers' points in the common map modal; this class orders the
 * calls between them and keeps the view's flags. A tap leads to saving the transport, carrying
 * over an earlier point, reloading the cart and, where a point is still missing, opening a map.
 * Picking the point then ends in handlePointSelected. goToPaymentView repeats the checks, as the
 * customer may have closed a map or drawer unanswered.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { DEFAULT_PHONE_PREFIX } from '@/services/address/contract/records';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import type { TransportGroup } from '@/services/delivery/contract/records';
import { isDeliverable, pointKindOf, TransportCode } from '@/services/delivery/contract/transportCodes';
import type { TransportService } from '@/services/delivery/TransportService';
import type { PosInpostService } from '@/services/points/carriers/PosInpostService';
import { Points } from '@/services/points/identifiers';
import type { PosModalService } from '@/services/points/modals/PosModalService';
import type { PosService } from '@/services/points/stores/PosService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { OlderCheckout } from '../identifiers';
import type { PosCommonMapModalService } from '../points/PosCommonMapModalService';

const TAG = 'CartTransportService';
/** Their invoices are printed in the store. */
const WITH_PAPER_INVOICE: unknown[] = [TransportCode.PICK_UP_IN_STORE, TransportCode.PICK_UP_IN_STORE_1H];

/**
 * A function rather than a constant, so that each reset gets a fresh object; a shared one would
 * carry over the changes made during the last visit.
 */
const defaults = () => ({
  isBusy: false,
  /** Until the first load of a visit has ended. */
  isLoading: false,
  /** The last load failed. */
  isError: false,
  isBtnLoading: false,
  /** Another transport is being saved. */
  isChangingTransport: false,
  isOpenPrefixModal: false,
  isInvoiceTypeSnackbarMustBeDisplayed: true,
  showRemovedPosAlert: false,
});

/** The transport step of the retailer's cart alone: from a tapped tile through its point to the payment. */
export class CartTransportService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Delivery.MarketplaceTransportService) readonly gMarketplaceTransportService!: MarketplaceTransportService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(OlderCheckout.PosCommonMapModalService) readonly gPosCommonMapModalService!: PosCommonMapModalService;
  @inject(Points.PosInpostService) readonly gPosInpostService!: PosInpostService;
  @inject(Points.PosModalService) readonly gPosModalService!: PosModalService;
  @inject(Points.PosService) readonly gPosService!: PosService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private fState = defaults();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get selectedTransportId(): number | null {
    return this.gTransportService.selectedTransportGroup?.id ?? null;
  }

  get isOpenPrefixDrawer(): boolean {
    return this.fState.isOpenPrefixModal;
  }

  /** Who has given no number yet has no foreign one. */
  get isPlPrefix(): boolean {
    // A missing summary, address or prefix counts as Polish, so such a customer isn't stopped by
    // the prefix drawer.
    const prefix = this.gCartService.state.summary?._embedded?.accountAddress?.phone_prefix;
    return !prefix || prefix === DEFAULT_PHONE_PREFIX;
  }

  /** The carrier writes to Polish numbers only, and the customer hasn't agreed to give one. */
  get needsPolishNumber(): boolean {
    // Concerns InPost and delivery to a pickup point alone. With a foreign prefix the answer turns
    // false once isInvalidPrefix is set in PosInpostService.
    const { isSelectedInpost, isDeliveryPickupPoint } = this.gTransportService;
    const isBound = isSelectedInpost || isDeliveryPickupPoint;
    return isBound && !this.isPlPrefix && !this.gPosInpostService.state.isInvalidPrefix;
  }

  setLoading(isLoading: boolean): void {
    this.fState.isLoading = isLoading;
  }

  setBtnLoading(isLoading: boolean): void {
    this.fState.isBtnLoading = isLoading;
  }

  setShowRemovedPosAlert(isShown: boolean): void {
    this.fState.showRemovedPosAlert = isShown;
  }

  openPrefixDrawer(): void {
    this.fState.isOpenPrefixModal = true;
  }

  closePrefixDrawer(): void {
    this.fState.isOpenPrefixModal = false;
  }

  /**
   * The group's first transport decides for the whole group.
   */
  isNonDeliverable({ transport }: TransportGroup): boolean {
    return !isDeliverable(transport[0]?.code);
  }

  /** Gives the cart a transport when it has none. `isError` tells how it ended. */
  async loadData(): Promise<void> {
    this.fState.isBusy = true;
    try {
      // Both are needed before preselect, which compares the cart's transport with the one
      // selected among the loaded groups.
      await Promise.all([this.gTransportService.loadTransportGroups(), this.gCartService.refresh()]);
      // A failed load can show in the transport service's state without a throw, so its flag is
      // copied; this also clears the error of an earlier load. Thrown errors set the flag in the
      // catch block.
      this.fState.isError = this.gTransportService.state.isError;
      // An empty cart or a failed load gets no preselected transport.
      if (!this.gCartService.isEmptyCart && !this.fState.isError) await this.preselect();
    } catch (error) {
      this.fState.isError = true;
      this.gLogger.warn(`${TAG}.loadData`, 'Cannot load data for cart transport view', error);
    } finally {
      Object.assign(this.fState, { isBusy: false, isLoading: false });
    }
  }

  /** Also for the transport that the cart has, whose point the customer may want to change. */
  async setTransport(group: TransportGroup): Promise<void> {
    // Taps during a load or another change are dropped, not queued.
    if (this.fState.isBusy) return;
    const measure = 'APP_CART_CHANGE_TRANSPORT';
    const detail = { transport: group.transport[0]?.code, items_quantity: this.gCartService.count };
    this.gUserTimingService.startMeasure(measure, detail);
    this.fState.isBusy = true;
    try {
      // Tapping the current transport saves nothing and goes straight on to the question about its
      // point.
      if (group.id !== this.selectedTransportId) await this.changeTo(group);
      // When a map opens, the invoice message waits for handlePointSelected; otherwise it may be
      // shown now.
      if (!this.askForPoint()) this.showInvoiceTypeSnackbar();
    } catch {
      // The transport service has logged why.
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Marketplace.Transport.saveError') });
      // Reads the cart again, as the save may have failed at any step of changeTo and the held
      // cart may no longer match.
      await this.reload();
    } finally {
      this.gUserStorage.set(CartStorageKey.DELIVERY_NAMES, [group.name], { ofCustomer: true });
      Object.assign(this.fState, { isBusy: false, isChangingTransport: false, showRemovedPosAlert: false });
      this.gUserTimingService.stopMeasure(measure);
    }
  }

  /** The store of before comes along to another way of picking up in stores. */
  async handlePosPointChange(): Promise<void> {
    const store = this.gPosService.selectedPoint;
    // Sends the same store once more, now for the newly saved transport. Without a store nothing
    // is sent, and the map can ask for one.
    if (store) await this.gPosService.setPoint(store);
  }

  /** Opens the map of the chosen transport; without `isChange` only when its point is missing. */
  askForPoint(isChange = false): boolean {
    // Answers whether a map was opened. With a kind and a point already chosen, askForPoint()
    // gives false while askForPoint(true) opens the map; a transport without a kind gives false in
    // both cases.
    const kind = this.pointKind;
    if (!kind || !(isChange || this.gMarketplaceTransportService.isLegacyPointNotSelected())) return false;
    // Stores have a map of their own; the other kinds share the carriers' modal.
    if (kind === 'store') this.gPosModalService.show();
    else this.gPosCommonMapModalService.data.show();
    return true;
  }

  async handlePointSelected(): Promise<void> {
    this.setShowRemovedPosAlert(false);
    // Awaited before the message, so that it appears over a cart that already has the new point.
    await this.reload();
    this.showInvoiceTypeSnackbar();
  }

  /** Stays while something is missing, and asks for it. */
  async goToPaymentView(): Promise<void> {
    try {
      const hasTransport = this.selectedTransportId !== null;
      // Marks the missing transport on the view, and takes the mark away again once one is
      // selected.
      this.gMarketplaceTransportService.setTransportInvalid(!hasTransport);
      // The request about services is made only with a transport chosen. A conflict ends the
      // attempt before the phone number or the point is asked for.
      if (!hasTransport || (await this.checkServicesCompatibility())) return;
      // One question at a time: the prefix drawer comes before the map, and the payment step opens
      // only when neither was needed.
      if (this.needsPolishNumber) this.openPrefixDrawer();
      else if (!this.askForPoint()) await this.gCartStepperService.goToPayment();
    } finally {
      this.setBtnLoading(false);
    }
  }

  /** True when the chosen transport can't bring some services; the drawer for it opens then. */
  async checkServicesCompatibility(): Promise<boolean> {
    const transports = this.gMarketplaceTransportService;
    // Removes the conflict of an earlier transport first, since the early return below would
    // otherwise leave it standing.
    transports.clearCompatibilityError();
    if (!transports.hasServices || !this.selectedTransportId) return false;
    const conflict = await this.gCartService.checkServicesCompatibility(this.selectedTransportId);
    if (conflict) transports.state.compatibilityError = conflict;
    return Boolean(conflict);
  }

  /** Once for each change of transport. */
  showInvoiceTypeSnackbar(): void {
    const code = this.gTransportService.selectedTransportGroup?.transport[0]?.code;
    // The flag starts as true, falls when the message is shown and is raised again by changeTo.
    const isDue = this.fState.isInvoiceTypeSnackbarMustBeDisplayed && WITH_PAPER_INVOICE.includes(code);
    // Without a chosen store the message is put off, not used up: the flag stays true, so
    // handlePointSelected can still show it.
    if (!isDue || !this.gPosService.selectedPoint) return;
    const message = this.gTranslationService.translate('Checkout.Transport.PaperInvoice.Info');
    this.gSnackbarService.info({ message, timeout: 5000 });
    this.fState.isInvoiceTypeSnackbarMustBeDisplayed = false;
  }

  /** The customer will give a Polish number at the address step. */
  async handleChangePrefix(): Promise<void> {
    // Goes through all the checks again. The drawer stays closed only if isInvalidPrefix in
    // PosInpostService is true by then; this method doesn't set it.
    this.closePrefixDrawer();
    await this.goToPaymentView();
  }

  @OnCheckoutEnd()
  resetState(): void {
    // Replaces the whole object, so no flag of the ended checkout reaches the next one.
    this.fState = defaults();
  }

  /** Of the chosen transport; null when it needs no point. */
  private get pointKind() {
    return pointKindOf(this.gTransportService.selectedTransportGroup?.transport[0]?.code);
  }

  private async preselect(): Promise<void> {
    const transports = this.gTransportService;
    // Takes over the cart's own transport first, or null, so that the preselection check starts
    // from what the cart has.
    transports.setSelectedTransportGroupIdInState(this.gCartService.state.summary?._embedded?.transportGroup ?? null);
    await transports.checkTransportPreSelection();
    // The two ids differ when the preselection chose something that the held cart doesn't show
    // yet; a cart that already had this transport saves the extra request.
    if (transports.transportGroupIdFromCart !== this.selectedTransportId) await this.gCartService.refresh();
  }

  /**
   * Errors from saving or from the refresh aren't caught here; they reach setTransport, which
   * shows the message and reloads.
   */
  private async changeTo(group: TransportGroup): Promise<void> {
    this.fState.isChangingTransport = true;
    await this.gTransportService.setTransportGroup(group);
    // loadRememberedHints asks only while none are held, so points of the former transport would
    // keep it from loading those of the new one.
    this.gTransportService.clearRememberedPoints();
    this.fState.isInvoiceTypeSnackbarMustBeDisplayed = true;
    // Comes after the save, because pointKind reads the newly selected transport, and before the
    // refresh, so that the reloaded cart includes the point.
    await this.keepPoint();
    await this.gCartService.refresh();
  }

  /** The point that this kind of transport had before. One that can't take the cart is asked for anew. */
  private async keepPoint(): Promise<void> {
    const kind = this.pointKind;
    if (!kind) return;
    const modal = this.gPosCommonMapModalService.data;
    // A refused point doesn't undo the transport: the error is logged and the selection cleared,
    // in PosService for a store and in the modal data for a carrier.
    try {
      if (kind === 'store') await this.handlePosPointChange();
      else if (modal.selectedPoint) await modal.setPoint(modal.selectedPoint);
    } catch (error) {
      this.gLogger.warn(`${TAG}.setTransport`, 'Cannot keep the point', error);
      if (kind === 'store') this.gPosService.clearSelectedPoint();
      else modal.clearSelectedPoints();
    }
  }

  /**
   * Logs a failed refresh instead of throwing, so callers go on with the cart they hold. In
   * setTransport a throw from here would escape its catch block.
   */
  private async reload(): Promise<void> {
    await this.gCartService
      .refresh()
      .catch((error) => this.gLogger.warn(`${TAG}.reload`, 'Cannot reload the cart', error));
  }
}
