import { BaseComponent, InjectProvided } from '@/framework/components';
import type { MarketplaceAddressService } from '@/services/address/MarketplaceAddressService';

/** What the customer's saved addresses bring to a form of the checkout. */
export abstract class AddressBookPart extends BaseComponent {
  @InjectProvided('addressService') readonly addressService!: MarketplaceAddressService;
}
