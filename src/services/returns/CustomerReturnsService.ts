import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { Latest } from '@/framework/utils/requests/Latest';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { type RequestFlags, Requests } from '@/framework/utils/requests/Requests';
import { FOREIGN_RULES, STREET_RULES } from '@/services/address/addressRules';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { MobileFileService } from '@/services/device/files/MobileFileService';
import { Uploads } from '@/services/device/files/Uploads';
import { Device } from '@/services/device/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import type { CustomerReturnsRepository } from './CustomerReturnsRepository';
import { ValidateReturnsFirstStepEvent } from './events';
import { Returns } from './identifiers';
import {
  CustomerListKind,
  type RefundDetails,
  type RefundItem,
  type RefundStatus,
  type ReturnableOrder,
  type ReturnListEntry,
  type ReturnOrderData,
  type ReturnTransport,
  type ReturnTransportGroup,
} from './records';
import type { ReturnDrafts } from './ReturnDrafts';
import { findNewReturn, payloadOf, renewRun, renewTransports, startRun, type ReturnRun } from './returnRun';

const atRest = (): RequestFlags => ({ isLoading: false, isError: false });

const initialState = () => ({
  /** What the customer has filed; null until it is known, like the other lists. */
  orders: null as { active: ReturnListEntry[]; history: ReturnListEntry[]; length: number } | null,
  /** What something can be sent back from. */
  returnOrders: null as ReturnableOrder[] | null,
  availableStatuses: [] as RefundStatus[],
  returnDetails: null as RefundDetails | null,
  /** Of the return that was sent last. */
  confirmedReturnHash: null as string | null,
  /** The return that the customer is filling in. */
  run: null as ReturnRun | null,
  loads: { orders: atRest(), returnOrders: atRest(), order: atRest(), details: atRest(), statuses: atRest() },
  isLoadingPdf: false,
  /** The ways back are being loaded, or the return is being sent. */
  isBusy: false,
});

/** The customer's returns: the lists, one that was filed, and the one that is being filled in. */
export class CustomerReturnsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Device.MobileFileService) readonly gFileService!: MobileFileService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Returns.CustomerReturnsRepository) readonly gCustomerReturnsRepository!: CustomerReturnsRepository;
  @inject(Returns.ReturnDrafts) readonly gReturnDrafts!: ReturnDrafts;

  @OfCustomer() @Reactive() private fState = initialState();

  /** From the control panel, and from the developers' toolbar. */
  @Reactive() private readonly fSwitches = {
    isReturnsForMarketplaceEnabled: false,
    isReturnsForMarketplaceEnabledByTools: false,
    isReturnsTmpContactForMarketplaceEnabled: false,
    isReturnsTmpContactForMarketplaceEnabledByTools: false,
  };

  @Reactive() private readonly fValidationRules = {
    firstName: 'required|max:65|illegal_chars',
    lastName: 'required|max:65|illegal_chars',
    email: 'required|email',
    phoneNumber: 'required|phone:pl',
    phoneNonPl: FOREIGN_RULES.phone_non_pl,
    phonePrefix: 'required',
    street: 'required|max:65|illegal_street_chars',
    houseNumber: STREET_RULES.house_number,
    apartmentNumber: STREET_RULES.apartment_number,
    postcode: STREET_RULES.postcode,
    postcodeNonPl: FOREIGN_RULES.postcode_non_pl,
    city: STREET_RULES.city,
    cityNonPl: FOREIGN_RULES.city_non_pl,
    bankAccountNumber: 'required|account_number',
    returnNumber: 'required|numeric',
    orderNumber: 'required|numeric',
  };

  private readonly fOrders = this.requestsOf('orders');
  private readonly fReturnOrders = this.requestsOf('returnOrders');
  private readonly fOrder = this.requestsOf('order');
  private readonly fDetails = this.requestsOf('details');
  private readonly fStatuses = this.requestsOf('statuses');
  private readonly fPdf = new Requests(this, ({ isLoading }) => (this.fState.isLoadingPdf = isLoading));
  private readonly fWrites = new Requests(this, ({ isLoading }) => (this.fState.isBusy = isLoading));
  private readonly fLookUps = new Requests(this);
  private readonly fUploads = new Uploads();
  /** What is uploaded for a customer who has left isn't wanted any more. */
  private readonly fAttaching = new Latest();

  get validationRules(): Readonly<typeof this.fValidationRules> {
    return this.fValidationRules;
  }

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get switches(): Readonly<typeof this.fSwitches> {
    return this.fSwitches;
  }

  /** Returns of sellers' orders are shown with their seller. */
  get isReturnsForMarketplaceEnabled(): boolean {
    const { isReturnsForMarketplaceEnabled, isReturnsForMarketplaceEnabledByTools } = this.fSwitches;
    return isReturnsForMarketplaceEnabled || isReturnsForMarketplaceEnabledByTools;
  }

  /** A seller's order isn't sent back here: the customer is told how to reach the seller. */
  get isReturnsTmpContactForMarketplaceEnabled(): boolean {
    const switches = this.fSwitches;
    return (
      switches.isReturnsTmpContactForMarketplaceEnabled || switches.isReturnsTmpContactForMarketplaceEnabledByTools
    );
  }

  get isMarketplaceOrder(): boolean {
    return this.fState.run?.orderData.order.seller?.is_marketplace ?? false;
  }

  /** A copy. */
  get orderData(): ReturnOrderData | null {
    return deepCopy(this.fState.run?.orderData ?? null);
  }

  get selectedProducts(): RefundItem[] {
    return this.fState.run?.refundItems.filter(({ checked }) => checked) ?? [];
  }

  get selectedProductsWithReasons(): RefundItem[] {
    return this.selectedProducts.filter(({ reason }) => reason);
  }

  setIsReturnsForMarketplaceEnabled(isEnabled: boolean): void {
    this.fSwitches.isReturnsForMarketplaceEnabled = isEnabled;
  }

  setIsReturnsForMarketplaceEnabledByTools(isEnabled: boolean): void {
    this.fSwitches.isReturnsForMarketplaceEnabledByTools = isEnabled;
  }

  setIsReturnsTmpContactForMarketplaceEnabled(isEnabled: boolean): void {
    this.fSwitches.isReturnsTmpContactForMarketplaceEnabled = isEnabled;
  }

  setIsReturnsTmpContactForMarketplaceEnabledByTools(isEnabled: boolean): void {
    this.fSwitches.isReturnsTmpContactForMarketplaceEnabledByTools = isEnabled;
  }

  /** Read by whoever needs them, since a question that failed counts as "off" only until the next. */
  @OnEvent(FrontReadyEvent)
  async untilSwitchesAreKnown(): Promise<void> {
    const [isEnabled, isContactEnabled] = await Promise.all([
      this.gControlPanelService.getBooleanValue(ControlPanelKeys.MARKETPLACE_IN_RETURNS_ENABLED),
      this.gControlPanelService.getBooleanValue(ControlPanelKeys.MARKETPLACE_IN_RETURNS_SELLER_CONTACT_ENABLED),
    ]);
    this.setIsReturnsForMarketplaceEnabled(isEnabled);
    this.setIsReturnsTmpContactForMarketplaceEnabled(isContactEnabled);
  }

  /** The rule for numbers of the sender's prefix. */
  changePhoneNumberRule(rule: string): void {
    this.fValidationRules.phoneNumber = `required|${rule}`;
  }

  /** The hash of a guest's order; null when there is none with that number and address. Fails when nobody knows. */
  getOrderHash(orderNumber: string, email: string): Promise<string | null> {
    const ask = async () => {
      const { refund_order_list: orders } = await this.gCustomerReturnsRepository.getOrders(orderNumber, email);
      return orders[0]?.unique_hash ?? null;
    };
    return this.fLookUps.attempt('CustomerReturnsService:getOrderHash', ask, { message: 'Cannot get order hash' });
  }

  /** False after a failure. */
  loadReturnOrders({ isQuiet = false } = {}): Promise<boolean> {
    return this.fReturnOrders.tryLoad(
      'CustomerReturnsService:loadReturnOrders',
      () => this.gCustomerReturnsRepository.getOrders(),
      ({ refund_order_list }) => (this.fState.returnOrders = refund_order_list),
      { message: 'Cannot get orders', isQuiet },
    );
  }

  /** With the switches, by which the list shows the sellers. False after a failure. */
  loadOrders({ isQuiet = false } = {}): Promise<boolean> {
    const { ACTIVE, HISTORY } = CustomerListKind;
    const ask = async () => {
      const switches = this.untilSwitchesAreKnown();
      const lists = [ACTIVE, HISTORY].map((kind) => this.gCustomerReturnsRepository.getReturns(kind));
      const returns = await Promise.all(lists);
      await switches;
      return returns;
    };
    return this.fOrders.tryLoad(
      'CustomerReturnsService:loadOrders',
      ask,
      ([active, history]) => (this.fState.orders = { active, history, length: active.length + history.length }),
      { message: 'Cannot get orders', isQuiet },
    );
  }

  /** False after a failure. */
  loadAvailableStatuses(): Promise<boolean> {
    return this.fStatuses.tryLoad(
      'CustomerReturnsService:loadAvailableStatuses',
      () => this.gCustomerReturnsRepository.getAvailableStatuses(),
      (statuses) => (this.fState.availableStatuses = statuses),
      { message: 'Cannot load returns available statuses' },
    );
  }

  /** Until it is there, no other return is shown for it. False after a failure. */
  loadDetailsData(hash: string): Promise<boolean> {
    if (this.fState.returnDetails?.hash !== hash) this.clearDetailsData();
    return this.fDetails.tryLoad(
      'CustomerReturnsService:loadDetailsData',
      () => this.gCustomerReturnsRepository.getDetails(hash),
      (details) => (this.fState.returnDetails = details),
      { message: 'Cannot get details data' },
    );
  }

  clearDetailsData(): void {
    this.fState.returnDetails = null;
  }

  /** False when the form can't be had or saved. */
  downloadSummaryPdf(hash: string): Promise<boolean> {
    const save = async () => {
      const file = await this.gCustomerReturnsRepository.getSummaryPdf(hash);
      if (!file) throw new Error('There is no document');
      await this.gFileService.downloadFile(file.blob, file.filename);
    };
    return this.fPdf.write('CustomerReturnsService:downloadSummaryPdf', save, { message: 'Cannot download pdf' });
  }

  /** Begins a return of the order, or goes on with the one that the customer has left. No other one is shown for it. */
  loadOrderData(hash: string): Promise<void> {
    const { run } = this.fState;
    if (run?.hash !== hash || run.isSent) this.clearFormState();
    return this.fOrder.load(
      'CustomerReturnsService:loadOrderData',
      () => Promise.all([this.gCustomerReturnsRepository.getOrderData(hash), this.gReturnDrafts.find(hash)]),
      ([data, draft]) => this.openRun(hash, data, this.fState.run ?? draft),
      { message: 'Cannot get order details' },
    );
  }

  /** Whoever has lost the session and logs in again finds the form as it was. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  resumeRun({ profile }: CustomerAfterLoadUserProfileEvent): void {
    const lost = profile && this.gReturnDrafts.takeBack();
    if (lost && !this.fState.run) this.showRun(lost);
  }

  /** Asks for the order anew, and keeps what the customer has chosen and typed. */
  renewOrderData(): Promise<void> {
    return this.renew('renewOrderData', undefined, renewRun);
  }

  /** Asks for the ways back that suit the chosen products. */
  updateTransports(): Promise<void> {
    const ids = this.selectedProducts.map(({ orderItemId }) => orderItemId);
    return this.renew('updateTransports', ids.length > 0 ? ids : undefined, renewTransports);
  }

  selectTransport(transport: ReturnTransport, group: ReturnTransportGroup): void {
    const { run } = this.fState;
    if (run) Object.assign(run, { selectedTransport: transport, selectedTransportGroup: group });
  }

  updateProductDetails(change: Partial<RefundItem>, hash: string): void {
    const { run } = this.fState;
    const item = run?.refundItems.find((candidate) => candidate.hash === hash);
    if (!run || !item) return;
    run.refundItems = [...run.refundItems.filter((other) => other !== item), { ...item, ...change }];
  }

  /** The photos of one product, with what is on its way. False when that wasn't taken, which the customer sees. */
  attachPhotos(files: MobileFileService, hash: string): Promise<boolean> {
    const { run } = this.fState;
    const isWanted = this.fAttaching.current();
    const attach = async () => {
      const areUploaded = await files.untilUploaded();
      if (run && isWanted()) this.updateProductDetails({ attachmentsExtended: [...files.state.photos] }, hash);
      return areUploaded;
    };
    return this.fUploads.add(attach());
  }

  /** Goes on when nothing is missing; else the parts of the step say what is. */
  async handleFirstStepSubmit(): Promise<void> {
    const isOwnOrder = !this.isMarketplaceOrder;
    // A product that was chosen last may not fit the way back.
    if (isOwnOrder && this.selectedProducts.length > 0) await this.updateTransports();
    await this.gEvents.trigger(ValidateReturnsFirstStepEvent);
    const chosen = this.selectedProducts.length;
    if (chosen === 0 || chosen > this.selectedProductsWithReasons.length) return;
    if (isOwnOrder && !this.fState.run?.selectedTransport) return;
    await this.gMainTabsService
      .getViewStackForActiveTab()
      ?.push(isOwnOrder ? ViewName.ACCOUNT_RETURNS_SECOND_STEP : ViewName.ACCOUNT_RETURNS_THIRD_STEP);
  }

  /**
   * Sends what was filled in, once, unless a photo wasn't taken that was still on its way. Fails when the platform has no
   * such return afterwards.
   */
  async sendReturn(): Promise<void> {
    const { run } = this.fState;
    if (!run || run.isSent || this.fState.isBusy) return;
    const send = async () => ((await this.fUploads.untilDone()) && this.fState.run === run ? this.sendOnce(run) : null);
    const hash = await this.fWrites.attempt('CustomerReturnsService:sendReturn', send, {
      message: 'Cannot send return',
    });
    if (!hash) return;
    this.gReturnDrafts.drop(run);
    // Whoever has logged out meanwhile leaves nothing behind.
    if (this.fState.run !== run) return;
    run.isSent = true;
    this.fState.confirmedReturnHash = hash;
  }

  /** Nothing is being filled in. What was begun and not sent is kept. */
  clearFormState(): void {
    this.fState.run = null;
  }

  private openRun(hash: string, data: ReturnOrderData, begun: ReturnRun | null): void {
    if (begun) renewRun(begun, data);
    this.showRun(begun ?? startRun(hash, this.gCustomerService.userId, data));
  }

  private showRun(run: ReturnRun): void {
    this.fState.run = run;
    this.gReturnDrafts.follow(this.fState.run);
  }

  private async sendOnce(run: ReturnRun): Promise<string> {
    const filed = run.isOutcomeUnknown ? await this.findFiled(run) : null;
    if (filed) return filed;
    if (run.arePhotosLost) await this.uploadPhotosAgain(run);
    try {
      return (await this.gCustomerReturnsRepository.sendReturn(payloadOf(run))).hash;
    } catch (error) {
      // The answer may be all that was lost.
      run.isOutcomeUnknown = !isNotDone(error);
      const hash = await this.findFiled(run).catch(() => null);
      if (hash) return hash;
      throw error;
    }
  }

  private async uploadPhotosAgain(run: ReturnRun): Promise<void> {
    const photos = run.refundItems.flatMap(({ attachmentsExtended }) => attachmentsExtended);
    await Promise.all(photos.map(async (photo) => (photo.resource = await this.gFileService.uploadPhoto(photo))));
    run.arePhotosLost = false;
  }

  private async findFiled(run: ReturnRun): Promise<string | null> {
    return findNewReturn(run, await this.gCustomerReturnsRepository.getOrderData(run.hash));
  }

  private async renew(
    name: string,
    items: number[] | undefined,
    take: (run: ReturnRun, data: ReturnOrderData) => void,
  ): Promise<void> {
    const { run } = this.fState;
    if (!run) return;
    await this.fWrites.load(
      `CustomerReturnsService:${name}`,
      () => this.gCustomerReturnsRepository.getOrderData(run.hash, items),
      (data) => take(run, data),
      { message: 'Cannot update transport data' },
    );
  }

  private requestsOf(name: keyof ReturnType<typeof initialState>['loads']): Requests {
    return new Requests(this, (flags) => Object.assign(this.fState.loads[name], flags));
  }
}
