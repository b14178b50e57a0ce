import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import type { CustomerRepository } from '@/services/customer/CustomerRepository';
import { CustomerRole } from '@/services/customer/CustomerRole';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

const initialState = () => ({
  customerCardVisible: false,
  /** Assigned in this run; the next profile brings it along. */
  generatedBarcode: '',
  isLoading: false,
  isReady: false,
});

/** The barcode that a customer shows at the till. */
export class CustomerCardService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Customer.CustomerRepository) readonly gCustomerRepository!: CustomerRepository;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @OfCustomer() @Reactive() private fState = initialState();
  private readonly fDecisions = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get profileBarcodeIdentifier(): string | null {
    return this.gCustomerService.state.profile?.barcode_identifier || null;
  }

  get clientCard(): string {
    return this.profileBarcodeIdentifier ?? this.fState.generatedBarcode;
  }

  get isCustomerCardEnabled(): boolean {
    return this.gCustomerService.isLoggedIn && this.clientCard !== '';
  }

  /** A code that couldn't be had so far is asked for again: the customer may be standing at the till. */
  setCustomerCardVisible(isVisible: boolean): void {
    this.fState.customerCardVisible = isVisible;
    if (isVisible && !this.isCustomerCardEnabled && !this.fState.isLoading) void this.retry();
  }

  /** Has a code assigned to a customer who may have a card and has none. Never fails. */
  async initialize(): Promise<void> {
    if (!this.gCustomerService.isLoggedIn) return;
    const isLatest = this.fDecisions.begin();
    const state = this.fState;
    state.isLoading = true;
    try {
      const value = await this.gControlPanelService.getValue(ControlPanelKeys.CUSTOMER_BARCODE_ENABLE);
      if (!isLatest()) return;
      if (value === null) {
        const key = ControlPanelKeys.CUSTOMER_BARCODE_ENABLE;
        return this.gLogger.warn('CustomerCardService:initialize', 'Failed to load control panel value', key);
      }
      const isAllowed =
        Boolean(Number(value)) || this.gCustomerService.hasRole(CustomerRole.ROLE_ALLOW_BARCODE_IDENTIFIER_SCAN);
      if (isAllowed && !this.profileBarcodeIdentifier) await this.assignCustomerBarcode();
      if (!isLatest()) return;
      this.sendAvailabilityEvent(isAllowed && this.isCustomerCardEnabled);
      state.isReady = true;
    } finally {
      state.isLoading = false;
    }
  }

  async assignCustomerBarcode(): Promise<void> {
    // The state of the customer who asks: the next one gets another.
    const state = this.fState;
    try {
      state.generatedBarcode = (await this.gCustomerRepository.assignBarcodeIdentifier()).barcode_identifier;
    } catch (error) {
      this.gLogger.warn(
        'CustomerCardService:assignCustomerBarcode',
        'Cannot assing customer barcode identifier.',
        error,
      );
    }
  }

  sendAvailabilityEvent(isAvailable: boolean): void {
    this.gHarvesterService.sendEvent({ eventType: 'Customer:CardAvailability', location: '', data: { isAvailable } });
  }

  /** The card was seen in the account's menu, or opened from there. */
  sendShowEvent(place: 'account' | 'account-menu'): void {
    this.gHarvesterService.sendEvent({ eventType: 'Customer:CardShow', location: '', data: { place } });
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  handleCustomerAfterLoadUserProfileEvent(): void {
    void this.initialize();
  }

  private async retry(): Promise<void> {
    await this.initialize();
    if (!this.fState.customerCardVisible || this.isCustomerCardEnabled) return;
    this.fState.customerCardVisible = false;
    this.gSnackbarService.error({ message: this.gTranslationService.translate('Common.UnknownError') });
  }
}
