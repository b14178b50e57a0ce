/*
 * Keeps the sales document type and the pro-forma wish in one reactive state and sends both to the
 * checkout in a single call. The type comes from the repository when the step loads; the wish
 * comes from the customer or from a reloaded cart. Loading and sending both return at once without
 * a legacy cart, and both catch a rejected request, so a caller that awaits them goes on to its
 * next step. An order made or a customer leaving brings the defaults back.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CustomerAddressRepository } from '@/services/account/CustomerAddressRepository';
import { Account } from '@/services/account/identifiers';
import { InvoiceConstants, InvoiceDocumentType } from '@/services/cart/contract/constants';
import { CartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { FrontParameterKeys, hasFrontFlag } from '@/services/payment/contract/frontParameters';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { CheckoutAddressRepository } from './CheckoutAddressRepository';
import { Address } from './identifiers';
import type { MarketplaceClientTypeService } from './MarketplaceClientTypeService';

/**
 * A function, so that a reset copies from a fresh object and not from the one that the reactive
 * state has been changing.
 */
const initialState = () => ({ isProforma: false, type: InvoiceDocumentType.ELECTRONIC as InvoiceDocumentType });

/** The sales document of the retailer's own cart, and the wish for a pro-forma invoice. No failure stops the step. */
export class MarketplaceInvoiceService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Account.CustomerAddressRepository) readonly gCustomerAddressRepository!: CustomerAddressRepository;
  @inject(Address.CheckoutAddressRepository) readonly gCheckoutAddressRepository!: CheckoutAddressRepository;
  @inject(Address.MarketplaceClientTypeService) readonly gClientTypeService!: MarketplaceClientTypeService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() readonly state = initialState();

  get hasLegacyCart(): boolean {
    return Boolean(this.gMarketPlaceCartService.legacyCart);
  }

  get isMarketplaceCart(): boolean {
    return !this.gMarketPlaceCartService.isMarketPlaceCartEmpty;
  }

  /**
   * Depends on the payment chosen in the legacy cart, so the answer can change while the
   * customer's tick stays in the state.
   */
  get isProformaVisible(): boolean {
    return hasFrontFlag(this.gMarketPlaceCartService.legacyCart?._embedded?.payment, FrontParameterKeys.SEND_PROFORMA);
  }

  /** A text key. */
  get invoiceTypeLabel(): string {
    // Comes before the look at the type: with marketplace items the label is the same even if the
    // state says PHYSICAL.
    if (this.isMarketplaceCart) return 'Marketplace.Address.Form.SalesDocument.Info';
    return this.state.type === InvoiceDocumentType.PHYSICAL
      ? 'Marketplace.Address.Form.SalesDocument.Paper'
      : 'Marketplace.Address.Form.SalesDocument.Electronic';
  }

  setProforma(isProforma: boolean): void {
    this.state.isProforma = isProforma;
  }

  /** The platform's first choice holds. */
  async loadInvoiceTypes(): Promise<void> {
    if (!this.hasLegacyCart) return;
    try {
      // Just the first entry counts. An empty list leaves it undefined, which is not paper, so the
      // type becomes ELECTRONIC; a failed request keeps the type as it was.
      const [first] = await this.gCustomerAddressRepository.getInvoiceTypes<string[]>(true);
      const isPaper = first === InvoiceConstants.TypeIdentifier.PHYSICAL;
      this.state.type = isPaper ? InvoiceDocumentType.PHYSICAL : InvoiceDocumentType.ELECTRONIC;
    } catch (error) {
      this.gLogger.warn('MarketplaceInvoiceService.loadInvoiceTypes', 'Cannot load invoice types', error);
    }
  }

  async setInvoiceType(): Promise<void> {
    if (!this.hasLegacyCart) return;
    // All three must hold. A tick made as a company stays in the state after a change to a person
    // or to another payment, but is then sent as false.
    const isProforma = this.gClientTypeService.isCompany && this.state.isProforma && this.isProformaVisible;
    try {
      await this.gCheckoutAddressRepository.setInvoiceType(String(this.state.type), isProforma);
    } catch (error) {
      this.gLogger.warn('MarketplaceInvoiceService.setInvoiceType', 'Cannot set invoice type', error);
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Marketplace.Address.InvoiceFailed') });
    }
  }

  @OnEvent(CartReloadedEvent)
  onCartReloaded(): void {
    // Raises the flag and never lowers it, so a reload doesn't undo a tick that has not been sent
    // yet.
    if (this.gMarketPlaceCartService.legacyCart?.is_proforma) this.setProforma(true);
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    // Copies into the existing object, since the field is readonly and observers hold on to that
    // object.
    Object.assign(this.state, initialState());
  }
}
