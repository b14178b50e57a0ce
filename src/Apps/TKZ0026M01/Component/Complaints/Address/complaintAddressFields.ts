import type { DraftAddress } from '@/services/complaints/addresses/addressRecords';
import type { AddressFieldNames } from '../../Address/mappedAddress';

/** The address fields' names, and those of a complaint's addresses. */
export const COMPLAINT_ADDRESS_FIELDS: AddressFieldNames<keyof DraftAddress> = [
  ['first_name', 'firstName'],
  ['last_name', 'lastName'],
  ['company_name', 'company'],
  ['nip', 'nip'],
  ['email', 'email'],
  ['phone_prefix', 'phonePrefix'],
  ['phone', 'phoneNumber'],
  ['street', 'street'],
  ['house_number', 'houseNumber'],
  ['apartment_number', 'apartmentNumber'],
  ['postcode', 'postCode'],
  ['city', 'city'],
  ['country', 'country'],
];
