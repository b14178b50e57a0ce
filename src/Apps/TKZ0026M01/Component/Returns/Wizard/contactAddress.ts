import type { EditedAddress } from '@/services/address/EditedAddress';
import type { ReturnContact } from '@/services/returns/records';
import { type AddressFieldNames, mappedAddress } from '../../Address/mappedAddress';

/** The address fields' names, and those of a return's form. */
const FIELDS: AddressFieldNames<keyof ReturnContact> = [
  ['first_name', 'firstName'],
  ['last_name', 'lastName'],
  ['email', 'email'],
  ['phone_prefix', 'phonePrefix'],
  ['phone', 'phoneNumber'],
  ['street', 'street'],
  ['house_number', 'houseNumber'],
  ['apartment_number', 'apartmentNumber'],
  ['postcode', 'postcode'],
  ['city', 'city'],
];

interface Edited {
  /** Tells the contacts of one form apart. */
  place: string;
  contact: () => ReturnContact;
  rules: () => Partial<Record<keyof ReturnContact, string>>;
  /** The customer has been in the field of the postcode. */
  touched: { isPostCodeTouched: boolean };
}

/** Lets the fields of an address edit a contact of a return's form in place. It is always a Polish one. */
export function contactAddress({ place, contact, rules, touched }: Edited): EditedAddress {
  const address = mappedAddress(FIELDS, contact, { address_type: place, country: 'pl', company_name: '', nip: '' });
  return {
    state: {
      address,
      get isPostCodeTouched() {
        return touched.isPostCodeTouched;
      },
    },
    get rules() {
      const named = FIELDS.map(([field, own]) => [field, rules()[own] ?? '']);
      return { nip: '', company: '', ...Object.fromEntries(named) } as EditedAddress['rules'];
    },
    messages: { nip: {} },
    isDefaultCountry: true,
    isMainType: true,
    fillAddress: (change) => void Object.assign(address, change),
    setCountry: () => undefined,
    setPostCodeTouched: (isTouched) => (touched.isPostCodeTouched = isTouched),
  };
}
