/*
 * Decides whether the buyer on the main address may be a person or a company, from the
 * restrictions of the cart, its summary and its payment. A tap goes to processAddressTypeClick,
 * which asks refusalOf for a reason and then either writes the type to the main address or shows
 * the popup that belongs to the reason. canBeCompany relies on the same refusalOf, so both follow
 * one set of conditions. Once the addresses are ready, a cart that excludes persons forces the
 * type without a tap.
 */
import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { EAddressType, EClientType } from '@/services/payment/contract/checkoutEnums';
import { paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { PaymentNameCode } from '@/services/payment/contract/paymentCodes';
import type { MarketplacePayment, PaymentMethod } from '@/services/payment/contract/records';
import { MarketplaceAddressesReadyEvent } from './events';
import { Address } from './identifiers';
import type { MarketplaceAddressManagerService } from './MarketplaceAddressManagerService';
import type { MarketplaceAddressService } from './MarketplaceAddressService';
import type { CartAddressData } from './contract/records';
import type { CartAddressService } from '@/services/address/CartAddressService';

/** Whether a person or a company buys, and why the customer may not have the choice. */
export class MarketplaceClientTypeService {
  @inject(Address.CartAddressService) readonly gCartAddressService!: CartAddressService;
  @inject(Address.MarketplaceAddressManagerService) readonly gAddressManagerService!: MarketplaceAddressManagerService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;

  /** The payment is for companies only. */
  readonly leasingClientTypeVisibilityState = FirstShowVisibility.immediate();
  /** A company would have to use the split payment, and this payment can't. */
  readonly splitPaymentClientTypeVisibilityState = FirstShowVisibility.immediate();
  /** These two payments are for persons only. */
  readonly payPoClientTypeVisibilityState = FirstShowVisibility.immediate();
  readonly installmentClientTypeVisibilityState = FirstShowVisibility.immediate();

  /**
   * A getter rather than a field, because an address service kept from before a reload of the cart
   * would be stale.
   */
  get mainAddress(): MarketplaceAddressService {
    return this.gAddressManagerService.getAddressByType(EAddressType.MAIN);
  }

  /**
   * A missing type counts as a person, so isCompany is false for it.
   */
  get clientType(): CartAddressData['client_type'] {
    return this.mainAddress.state.address.client_type ?? EClientType.PERSON;
  }

  get isCompany(): boolean {
    return this.clientType === EClientType.COMPANY;
  }

  get isOnlyPrivateOrder(): boolean {
    return this.gCartService.isOnlyPrivateOrder;
  }

  get isOnlyPersonOrder(): boolean {
    return this.gCartAddressService.isOnlyForPerson;
  }

  get isOnlyCompaniesOrder(): boolean {
    return this.gCartAddressService.isOnlyForCompanies;
  }

  /**
   * True only while a split payment is possible and its status is still falsy. Without a summary
   * it is false, and refusalOf goes on to the next condition.
   */
  get shouldOpenSplitPayment(): boolean {
    const splitPayment = this.gCartService.state.summary?._embedded?.splitPayment;
    return Boolean(splitPayment?.potential_split_payment && !splitPayment.status);
  }

  get payment(): PaymentMethod | null {
    return this.gMarketPlaceCartService.legacyCart?._embedded?.payment ?? null;
  }

  get paymentMP(): MarketplacePayment | null {
    return this.gMarketPlaceCartService.state.payment;
  }

  /**
   * The legacy cart's payment goes first, and the other one is read only when that is null. The
   * result is in lower case, so a code searched for in it has to be in lower case too.
   */
  get paymentType(): string {
    return (this.payment ? this.payment.type.code : paymentTypeOf(this.paymentMP)).toLowerCase();
  }

  /** A choice that is refused has its tap's default prevented, and the customer is told why. */
  processAddressTypeClick(type: EClientType, event: Pick<Event, 'preventDefault'>): void {
    const refusal = this.refusalOf(type);
    // fillAddress leaves the held copy alone, so a type that differs from it turns up in the
    // address's draft as the customer's own change.
    if (!refusal) return this.mainAddress.fillAddress({ client_type: type });
    event.preventDefault();
    refusal.show();
  }

  /** Why the buyer can't be of this type. */
  refusalOf(type: CartAddressData['client_type']): FirstShowVisibility | null {
    if (type === EClientType.PERSON) return this.isOnlyCompaniesOrder ? this.leasingClientTypeVisibilityState : null;
    // The order decides which popup is seen: with a split payment to open and an order for persons
    // only, a company gets the split payment's one. Without the former, a payment type that
    // contains the PAYPO code gets its own popup, and the rest fall to the instalment one.
    if (this.shouldOpenSplitPayment) return this.splitPaymentClientTypeVisibilityState;
    if (!this.isOnlyPersonOrder) return null;
    const isPayPo = this.paymentType.includes(PaymentNameCode.PAYPO);
    return isPayPo ? this.payPoClientTypeVisibilityState : this.installmentClientTypeVisibilityState;
  }

  /** Without another payment or another cart. */
  get canBeCompany(): boolean {
    // An order for private buyers has no popup in refusalOf, so it is tested here separately.
    return !this.isOnlyPrivateOrder && !this.refusalOf(EClientType.COMPANY);
  }

  @OnEvent(MarketplaceAddressesReadyEvent)
  onMarketplaceAddressesReady(): void {
    const blocksPersons = this.gCartService.state.summary?._embedded?.excludes?.block_purchase_by_private;
    // forceClientType changes the held copy as well, so the forced type isn't mistaken for a
    // choice of the customer's, and fillDraft won't carry it over to a newly made address.
    if (this.isOnlyCompaniesOrder || blocksPersons) this.mainAddress.forceClientType(EClientType.COMPANY);
  }
}
