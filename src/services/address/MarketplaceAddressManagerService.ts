import { ref, shallowReactive, watch } from 'vue';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartResources } from '@/services/cart/contract/records';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { OnCheckoutEnd } from '@/services/delivery/contract/OnCheckoutEnd';
import { EAddressType, EClientType } from '@/services/payment/contract/checkoutEnums';
import {
  frontParameter,
  isFrontParameterTrue,
  MarketplaceFrontParameterKeys,
  paymentTypeOf,
} from '@/services/payment/contract/frontParameters';
import { MarketplacePaymentTypes } from '@/services/payment/contract/paymentCodes';
import type { CheckoutAddressRepository } from './CheckoutAddressRepository';
import { MarketplaceAddressesReadyEvent } from './events';
import { Address } from './identifiers';
import type { MarketplaceAddressService } from './MarketplaceAddressService';
import type { AddressDraft, CartAddressData } from './contract/records';

const DRAFTS_KEY = 'Address:drafts';
/** When the customer last changed one of them. */
const CHANGED_KEY = 'Address:changed';
const TYPED_KEY = 'Address:typed';
/** Two days. An address that was typed for a present must not stand in the purchase of next week. */
const KEPT_FOR = 48 * 3_600_000;

/** The addresses of the checkout: which there are, which the customer sees, and their way to the cart. */
export class MarketplaceAddressManagerService {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(Address.CheckoutAddressRepository) readonly gCheckoutAddressRepository!: CheckoutAddressRepository;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;

  /** Shallow, since an address that is asked for while a screen is drawn must not draw it again. */
  readonly state = shallowReactive({ isLoading: true, addresses: [] as MarketplaceAddressService[] });

  /** How many were made, for whoever keeps what is typed into them: no screen hears of it. */
  private readonly fCreated = ref(0);

  /** The customer, or the guest after them, has given a cart its addresses, and may have ordered it. */
  @OfCustomer() private fIsSent = false;

  get embeddedData(): CartResources | null {
    return this.gMarketPlaceCartService.legacyCart?._embedded ?? null;
  }

  get isShippingAddressBlocked(): boolean {
    const { legacyCart, carts } = this.gMarketPlaceCartService;
    const { transport, payment } = this.embeddedData ?? {};
    const transports = [transport, ...carts.map((cart) => cart.transport)];
    if (transports.some((one) => isFrontParameterTrue(one, MarketplaceFrontParameterKeys.BLOCK_DIFFERENT_ADDRESSES)))
      return true;
    if (!legacyCart) return false;
    return !transport?.show_transport_address || paymentTypeOf(payment) === MarketplacePaymentTypes.LEASING;
  }

  get isBillingAddressBlocked(): boolean {
    return frontParameter(this.embeddedData?.payment, MarketplaceFrontParameterKeys.HIDE_INVOICE) !== '';
  }

  /** Where the order goes. */
  get deliveryAddress(): MarketplaceAddressService {
    const shipping = this.getAddressByType(EAddressType.SHIPPING);
    return shipping.isVisible ? shipping : this.getAddressByType(EAddressType.MAIN);
  }

  private get drafts(): AddressDraft[] {
    return this.state.addresses.flatMap(({ draft }) => draft ?? []);
  }

  /** Those of a former version have no time, and count as new until they are stored again. */
  private get areDraftsOld(): boolean {
    return this.changedAt !== null && Date.now() - this.changedAt >= KEPT_FOR;
  }

  private get changedAt(): number | null {
    return this.gUserStorage.get<number>(CHANGED_KEY);
  }

  /** Also of what was sent, since a tax number that is typed later replaces none of it. */
  private get typed(): Record<string, MarketplaceAddressService['state']['typed']> {
    const typed = this.state.addresses.map(({ state }) => [state.address.address_type, state.typed] as const);
    return Object.fromEntries(typed.filter(([, texts]) => Object.keys(texts).length > 0));
  }

  getAddressByType(type: CartAddressData['address_type']): MarketplaceAddressService {
    return this.getOrCreateAddressInstance(type);
  }

  findAddressByType(type: CartAddressData['address_type']): MarketplaceAddressService | null {
    return this.state.addresses.find(({ state }) => state.address.address_type === type) ?? null;
  }

  /** A new one is empty and hidden. */
  getOrCreateAddressInstance(type: CartAddressData['address_type']): MarketplaceAddressService {
    const known = this.findAddressByType(type);
    if (known) return known;
    const created = this.gContainer.get(Address.MarketplaceAddressService);
    created.fillAddress({ address_type: type });
    created.markHeld();
    this.state.addresses.push(created);
    this.fCreated.value++;
    return created;
  }

  /** Phones end applications that are put aside. */
  @OnEvent(FrontReadyEvent)
  storeDrafts(): void {
    const watched = [() => this.drafts, () => this.typed, this.fCreated] as const;
    // A cart that is read anew makes all addresses anew, and nobody has changed them.
    watch(watched, ([, , created], [, , before]) => this.store(created === before), { deep: true });
  }

  /** What was typed and not sent stays. */
  @OnEvent(CartReloadedEvent)
  onCartRealoadEvent(): void {
    try {
      const drafts = this.state.isLoading ? this.gUserStorage.get<AddressDraft[]>(DRAFTS_KEY) : this.drafts;
      const areOld = this.areDraftsOld;
      const typed = this.state.isLoading ? this.gUserStorage.get<typeof this.typed>(TYPED_KEY) : this.typed;
      this.state.addresses = [];
      for (const record of this.gMarketPlaceCartService.state.addresses ?? []) {
        this.getAddressByType(record.address_type).fillAddress(record);
      }
      this.setAddressesVisibility();
      for (const address of this.state.addresses) address.markHeld();
      if (drafts && !areOld) this.putBack(drafts);
      for (const { state } of this.state.addresses) state.typed = typed?.[state.address.address_type] ?? {};
      this.gEvents.publish(MarketplaceAddressesReadyEvent);
    } catch (error) {
      this.gLogger.warn('MarketplaceAddressManagerService:onCartRealoadEvent', 'Cannot read the addresses', error);
    } finally {
      this.state.isLoading = false;
    }
  }

  /**
   * What a lost session has interrupted is on the phone again. It can't wait for the next cart, or would replace what is
   * typed until then. What has been typed or sent since counts, also after a restart.
   */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  bringBackDrafts(): void {
    if (this.state.isLoading) return;
    if (this.fIsSent || this.drafts.length > 0) return this.store();
    if (this.areDraftsOld) return;
    for (const draft of this.gUserStorage.get<AddressDraft[]>(DRAFTS_KEY) ?? []) {
      const address = this.getAddressByType(draft.address.address_type);
      // The cart that was read last may be a guest's, and the draft is a change of the customer's own.
      address.fillAddress(draft.held.address);
      address.setVisible(draft.held.isVisible);
      address.markHeld();
      address.fillDraft(draft);
    }
    const typed = this.gUserStorage.get<typeof this.typed>(TYPED_KEY);
    for (const { state } of this.state.addresses) state.typed = typed?.[state.address.address_type] ?? {};
  }

  setAddressesVisibility(): void {
    const { parameters } = this.gMarketPlaceCartService.state;
    this.getAddressByType(EAddressType.MAIN).setForceVisible(true);
    const shipping = this.getAddressByType(EAddressType.SHIPPING);
    const billing = this.getAddressByType(EAddressType.BILLING);
    shipping.setBlocked(this.isShippingAddressBlocked);
    billing.setBlocked(this.isBillingAddressBlocked);
    if (parameters?.same_shipping_address === false) shipping.setVisible(true);
    if (parameters?.same_billing_address === false) billing.setVisible(true);
    this.findAddressByType(EAddressType.BILLING_RECIPIENT)?.setVisible(true);
    if (this.embeddedData?.displayInstallationAddress)
      this.findAddressByType(EAddressType.INSTALLATION_SITE)?.setVisible(true);
  }

  /** Sends the visible ones, all for the main address's type of client. Fails when the platform refuses. */
  async saveAddresses(): Promise<void> {
    const clientType = this.getAddressByType(EAddressType.MAIN).state.address.client_type ?? EClientType.PERSON;
    const visible = this.state.addresses.filter(({ isVisible }) => isVisible);
    const blocked = this.state.addresses.filter(({ isVisible, state }) => state.isVisible && !isVisible);
    for (const address of visible) {
      address.fillAddress({ client_type: clientType });
      address.clearCompanyAndPersonFields();
    }
    await this.gCheckoutAddressRepository.setCartAddressesMP(visible.map(({ state }) => ({ ...state.address })));
    this.fIsSent = true;
    for (const address of visible) address.markHeld();
    for (const address of blocked) address.markDropped();
  }

  @OnCheckoutEnd()
  forgetAddresses(): void {
    this.state.addresses = [];
    for (const key of [DRAFTS_KEY, CHANGED_KEY, TYPED_KEY]) this.gUserStorage.remove(key);
  }

  /** What an earlier run has kept stays until the cart has come. The customer of another window would find it. */
  private store(isChanged = false): void {
    if (this.state.isLoading || this.gOndrelRequestStorage.isOtherCustomerStored) return;
    const { drafts, typed } = this;
    const changedAt = (!isChanged && this.changedAt) || Date.now();
    this.gUserStorage.set(DRAFTS_KEY, drafts.length > 0 ? drafts : undefined, { isBegun: true });
    this.gUserStorage.set(CHANGED_KEY, drafts.length > 0 ? changedAt : undefined, { isBegun: true });
    this.gUserStorage.set(TYPED_KEY, Object.keys(typed).length > 0 ? typed : undefined, { isBegun: true });
  }

  /** A postcode that the delivery step has given the cart since then counts, with its town. */
  private putBack(drafts: AddressDraft[]): void {
    const { address_type, postcode, city, street } = { ...this.deliveryAddress.state.address };
    const former = drafts.find(({ address }) => address.address_type === address_type)?.held.address;
    // With another street it is another address, as that of a guest who has logged in.
    const isMoved = former && postcode && postcode !== former.postcode && (!street || street === former.street);

    for (const draft of drafts) {
      const type = draft.address.address_type;
      const isNeeded = type !== EAddressType.INSTALLATION_SITE || this.embeddedData?.displayInstallationAddress;
      if (isNeeded) this.getAddressByType(type).fillDraft(draft);
    }
    if (isMoved) this.deliveryAddress.fillAddress({ postcode, city });
  }
}
