import { BaseComponent, InjectProvided } from '@/framework/components';
import type { AddressLimits, EditedAddress } from '@/services/address/EditedAddress';
import { FIELD_LOOK } from '../fieldLook';

/** A field of any address form. It never knows which address it edits: the form around it provides that. */
export abstract class AddressPartial extends BaseComponent {
  @InjectProvided('addressService') readonly addressService!: EditedAddress;
  @InjectProvided('addressLimits', { default: {} }) readonly addressLimits!: AddressLimits;

  get address() {
    return this.addressService.state.address;
  }

  get rules() {
    return this.addressService.rules;
  }

  /** The settings of a form element. The platform's refusals find it by its id, "main.email". */
  fieldOf(name: string) {
    const vid = `${this.address.address_type}.${name}`;
    const messages = this.addressService.messages[name as keyof EditedAddress['messages']];
    const { typed } = this.addressService.state;
    const onTyped = (text: string) => typed && (typed[name] = text);
    return { name, vid, messages, onTyped, ...FIELD_LOOK };
  }
}
