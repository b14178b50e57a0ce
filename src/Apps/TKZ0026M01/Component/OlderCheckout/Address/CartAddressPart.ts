import { BaseComponent, inject, InjectProvided, Provide } from '@/framework/components';
import type { AddressLimits, EditedAddress } from '@/services/address/EditedAddress';
import type { AddressGroup } from '@/services/olderCheckout/address/EditedCartAddress';
import type { OlderCartAddressService } from '@/services/olderCheckout/address/OlderCartAddressService';
import { OlderCheckout } from '@/services/olderCheckout/identifiers';

/** A part of the retailer's own address step. */
export abstract class CartAddressPart extends BaseComponent {
  /** The step is being sent */
  @InjectProvided('isDisabled', { default: false }) readonly isDisabled!: boolean;

  @inject(OlderCheckout.OlderCartAddressService) readonly gCartAddressService!: OlderCartAddressService;

  get form() {
    return this.gCartAddressService.form;
  }

  get isCompany() {
    return this.gCartAddressService.isCompany;
  }
}

/** The form of one of its addresses, which it provides to the fields. */
export abstract class CartAddressFields extends CartAddressPart {
  protected abstract readonly group: AddressGroup;

  @Provide('addressService') get addressService(): EditedAddress {
    return this.gCartAddressService.edited[this.group];
  }

  @Provide('addressLimits') get addressLimits(): AddressLimits {
    return { setPhoneRule: (rule) => this.gCartAddressService.edited[this.group].setPhoneRule(rule) };
  }
}
