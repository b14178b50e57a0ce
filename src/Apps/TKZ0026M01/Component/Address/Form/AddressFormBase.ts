/*
 * Binds a form component to one of the checkout's edited addresses and hands that address, with
 * its limits, to the fields inside it. A subclass settles which one through `addressType`, and the
 * address manager looks it up. AddressPartial injects the same two keys, `addressService` and
 * `addressLimits`, so a key renamed here has to be renamed there too. Whether the form is expanded
 * is kept in the address service, not in the component.
 */
import { BaseComponent, InjectProvided, Provide } from '@/framework/components';
import { inject } from '@/framework/ioc';
import type { AddressLimits } from '@/services/address/EditedAddress';
import { Address } from '@/services/address/identifiers';
import type { MarketplaceAddressManagerService } from '@/services/address/MarketplaceAddressManagerService';
import type { MarketplacePhoneService } from '@/services/address/MarketplacePhoneService';
import type { CartAddressService } from '@/services/address/CartAddressService';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { EAddressType } from '@/services/payment/contract/checkoutEnums';

/** The form of one address of the checkout, which it provides to its fields. */
export abstract class AddressFormBase extends BaseComponent {
  /** The step is being sent */
  @InjectProvided('isDisabled', { default: false }) readonly isDisabled!: boolean;

  @inject(Address.MarketplaceAddressManagerService) readonly gAddressManagerService!: MarketplaceAddressManagerService;

  @inject(Address.CartAddressService) readonly gCartAddressService!: CartAddressService;
  @inject(Address.MarketplacePhoneService) readonly gMarketplacePhoneService!: MarketplacePhoneService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;

  protected abstract readonly addressType: EAddressType;

  @Provide('addressService') get addressService() {
    return this.gAddressManagerService.getAddressByType(this.addressType);
  }

  /** A leasing company pays in Poland, and some carriers send their codes to Polish numbers only. */
  @Provide('addressLimits') get addressLimits(): AddressLimits {
    // The two flags are read whenever this getter runs, while `explainPrefix` is a function, so
    // the notice about the locked prefix appears only once a field calls it.
    return {
      hasFixedCountry: this.gMarketPlaceCartService.isLeasingPayment,
      hasFixedPrefix: this.gMarketplacePhoneService.isPrefixDisabled,
      explainPrefix: () => this.gMarketplacePhoneService.phonePrefixDisabledVisibilityState.show(),
    };
  }

  /**
   * Independent of `addressType`: a form for another address can still read the main one here.
   */
  get mainAddress() {
    return this.gAddressManagerService.getAddressByType(EAddressType.MAIN);
  }

  /** Only then is the address sent. */
  get isExpanded() {
    return this.addressService.isVisible;
  }

  handleExpanded(isExpanded: boolean) {
    this.addressService.setVisible(isExpanded);
  }
}
