import { BaseComponent, InjectProvided, Provide } from '@/framework/components';
import { inject } from '@/framework/ioc';
import { Address } from '@/services/address/identifiers';
import type { MarketplaceAddressManagerService } from '@/services/address/MarketplaceAddressManagerService';
import { EAddressType } from '@/services/payment/checkoutEnums';

/** The form of one address of the checkout, which it provides to its fields. */
export abstract class AddressFormBase extends BaseComponent {
  /** The step is being sent */
  @InjectProvided('isDisabled', { default: false }) readonly isDisabled!: boolean;

  @inject(Address.MarketplaceAddressManagerService) readonly gAddressManagerService!: MarketplaceAddressManagerService;

  protected abstract readonly addressType: EAddressType;

  @Provide('addressService') get addressService() {
    return this.gAddressManagerService.getAddressByType(this.addressType);
  }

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
