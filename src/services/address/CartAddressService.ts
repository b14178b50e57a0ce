/*
 * Keeps the consents of the cart and answers, from the cart's summary, who may buy and whether
 * leasing is closed. Consents pass through the state: `loadConsents` fills the list and presets
 * the ticks, a screen can change them through `form`, and `pushConsents` sends what is ticked at
 * that moment. The answers are computed from the summary that `CartService` holds, which
 * `setPostcode` has read again once the postcode is accepted. When the customer leaves, list and
 * ticks are emptied.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartResources } from '@/services/cart/contract/records';
import { CustomerLeftEvent } from '@/services/customer/events';
import { PaymentStrategy } from '@/services/payment/contract/paymentCodes';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import type { CartConsentsRepository } from './CartConsentsRepository';
import type { CheckoutAddressRepository } from './CheckoutAddressRepository';
import { presetSelection } from './consentSelection';
import { Address } from './identifiers';
import { type CartConsent, DEFAULT_COUNTRY, type PostcodeParams } from './contract/records';

const initialState = () => ({ consents: [] as CartConsent[], model: { selectedConsents: [] as number[] } });

/** What every checkout needs beside its addresses: the consents, who may buy, and the postcode of the cart. */
export class CartAddressService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Address.CartConsentsRepository) readonly gCartConsentsRepository!: CartConsentsRepository;
  @inject(Address.CheckoutAddressRepository) readonly gCheckoutAddressRepository!: CheckoutAddressRepository;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;

  @Reactive() readonly state = initialState();

  private readonly fConsentLoads = new Latest();

  get form(): (typeof this.state)['model'] {
    return this.state.model;
  }

  get isOnlyForPerson(): boolean {
    return this.embedded?.payment?.strategies?.includes(PaymentStrategy.ONLY_PRIVATE) ?? false;
  }

  get isOnlyForCompanies(): boolean {
    return this.embedded?.payment?.strategies?.includes(PaymentStrategy.ONLY_FOR_COMPANIES) ?? false;
  }

  /** Leasing goes to a Polish company's own address only. */
  get isLeasingDisabled(): boolean {
    const { accountAddress, sameTransportAddress, sameBillingAddress, billingRecipientAddress } = this.embedded ?? {};
    if (!this.gCartService.isCompany) return false;
    // An undefined flag, as before the summary has come, does not count as another address; only
    // an explicit false does.
    const hasOther = sameTransportAddress === false || sameBillingAddress === false || Boolean(billingRecipientAddress);
    // A company without an account address yields undefined here, so leasing is disabled for it.
    // Only the cart's side is lowered, so the constant has to stay in lower case.
    return hasOther || accountAddress?.country?.toLowerCase() !== DEFAULT_COUNTRY;
  }

  protected get embedded(): CartResources | undefined {
    return this.gCartService.state.summary?._embedded;
  }

  /** Fails when they can't be had. With `keepsTicked` they stay as the customer has ticked them. */
  async loadConsents(keepsTicked = false): Promise<void> {
    const isLatest = this.fConsentLoads.begin();
    const { fields } = await this.gCartConsentsRepository.getCartConsentsForm();
    // An answer that a later load has overtaken is dropped whole, before it can replace the list
    // or the ticks.
    if (!isLatest()) return;
    this.state.consents = fields?.[0]?.fields ?? [];
    if (!keepsTicked) this.form.selectedConsents = presetSelection(this.state.consents);
  }

  pushConsents(): Promise<void> {
    return this.gCartConsentsRepository.setCartConsents(this.form.selectedConsents);
  }

  /** Fails with the platform's refusal, whose `error_code` says why. */
  async setPostcode(params: PostcodeParams): Promise<void> {
    try {
      await this.gCheckoutAddressRepository.setPostcode(params);
      // Both reloads wait until the cart has the postcode. If either fails, the whole call fails,
      // although the postcode is set by then.
      await Promise.all([this.gCartService.setSummary(), this.gServicesService.loadCartServices()]);
    } catch (error) {
      this.gLogger.warn('CartAddressService.setPostCode()', 'Cannot set postcode.', error);
      throw error;
    }
  }

  resetState(): void {
    this.fConsentLoads.cancel();
    // The state object stays and gets new contents, so whoever reads `state` sees the reset. A
    // `form` that was kept from before is the old model and no longer what `pushConsents` sends.
    Object.assign(this.state, initialState());
  }

  @OnEvent(CustomerLeftEvent)
  resetCheckoutAddress(): void {
    this.resetState();
  }
}
