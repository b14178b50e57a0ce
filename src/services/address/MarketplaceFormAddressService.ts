import { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import { Common } from '@/services/common/identifiers';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { CustomerAddressManagementService } from './CustomerAddressManagementService';
import { fieldErrorsOf } from './fieldErrorsOf';
import { Address } from './identifiers';
import type { MarketplaceAddressManagerService } from './MarketplaceAddressManagerService';
import type { MarketplaceDeliveryPostcodeService } from './MarketplaceDeliveryPostcodeService';
import type { MarketplaceInvoiceService } from './MarketplaceInvoiceService';
import type { FieldErrors } from './contract/records';
import type { CartAddressService } from '@/services/address/CartAddressService';

/** The address step as a whole: what it needs loaded, and how it is sent. */
export class MarketplaceFormAddressService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Address.CartAddressService) readonly gCartAddressService!: CartAddressService;
  @inject(Address.CustomerAddressManagementService)
  readonly gAddressManagementService!: CustomerAddressManagementService;
  @inject(Address.MarketplaceAddressManagerService) readonly gAddressManagerService!: MarketplaceAddressManagerService;
  @inject(Address.MarketplaceDeliveryPostcodeService)
  readonly gMarketplaceDeliveryPostcodeService!: MarketplaceDeliveryPostcodeService;
  @inject(Address.MarketplaceInvoiceService) readonly gInvoiceService!: MarketplaceInvoiceService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;

  @Reactive() readonly state = {
    isBusy: false,
    /** The last submission failed, and what the platform had against the fields. */
    isError: false,
    errors: {} as FieldErrors,
  };

  /** What no earlier step changes, asked for while the one before was read. The next load takes it. */
  private fAhead: Promise<boolean> | null = null;

  /** For the step before this one, once it has all that it needs itself. Never fails. */
  async loadAhead(): Promise<void> {
    const isWhole = async () => (await this.loadContent()) && !this.gAddressManagementService.state.isError;
    this.fAhead = isWhole();
    await this.fAhead;
  }

  /**
   * Tells whether the form can be shown, which takes the cart and its consents; it does without the rest.
   * With `keepsTicked` the consents stay as the customer has ticked them.
   */
  async load(keepsTicked = false): Promise<boolean> {
    const cart = this.gMarketPlaceCartService;
    const [hasConsents] = await Promise.all([this.takeContent(keepsTicked), cart.refresh()]);
    return hasConsents && !cart.state.isError;
  }

  /** One write after another, since all change the same cart, up to the first refusal. The state tells how it ended. */
  async submit(): Promise<void> {
    if (this.state.isBusy) return;
    Object.assign(this.state, { isBusy: true, isError: false });
    try {
      await this.gMarketplaceDeliveryPostcodeService.submit();
      await this.gCartAddressService.pushConsents();
      await this.gInvoiceService.setInvoiceType();
      await this.gAddressManagerService.saveAddresses();
    } catch (error) {
      Object.assign(this.state, { isError: true, errors: this.tryExtractValidationErrors(error) ?? {} });
      // Only the names of the fields: the platform's messages may quote what was typed.
      const what = error instanceof ApiError ? [error.code, Object.keys(this.state.errors)] : [error];
      this.gLogger.warn('MarketplaceFormAddressService:submit', 'Cannot submit addresses', ...what);
    } finally {
      this.state.isBusy = false;
    }
  }

  tryExtractValidationErrors(error: unknown): FieldErrors | null {
    return fieldErrorsOf(error);
  }

  @OnEvent(CustomerLeftEvent)
  forgetContent(): void {
    this.fAhead = null;
  }

  private async takeContent(keepsTicked: boolean): Promise<boolean> {
    const ahead = this.fAhead;
    this.fAhead = null;
    return (await ahead) || this.loadContent(keepsTicked);
  }

  /** Tells whether the consents are there. */
  private async loadContent(keepsTicked = false): Promise<boolean> {
    const [hasConsents] = await Promise.all([
      this.succeeds(this.gCartAddressService.loadConsents(keepsTicked), 'consents'),
      this.succeeds(this.gPhoneService.phonePrefixesValidators(), 'phone prefixes'),
      this.gCountriesService.loadCountriesData(),
      this.gMarketPlaceCartService.loadAdditionalsCMS(),
      this.gAddressManagementService.loadAddresses(),
      this.gInvoiceService.loadInvoiceTypes(),
    ]);
    return hasConsents;
  }

  private async succeeds(request: Promise<unknown>, what: string): Promise<boolean> {
    try {
      await request;
      return true;
    } catch (error) {
      this.gLogger.warn('MarketplaceFormAddressService:load', `Cannot load ${what}`, error);
      return false;
    }
  }
}
