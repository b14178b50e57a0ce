import { COUNTRIES } from '../model/dictionaries';
import type { Customer, CustomerAddress } from '../world';

/** An address of the customer's address book. */
export function addressRecord(address: CustomerAddress, owner: Customer) {
  const { id, type, company, firstname, lastname, street, house, flat = '', postcode, city, phone } = address;
  return {
    id,
    relation_type: type === 'shipment' ? 'transport' : 'billing',
    type: company ? 'company' : 'person',
    default: address.default,
    enabled: true,
    first_name: firstname,
    last_name: lastname,
    company: company?.name ?? '',
    nip: company?.nip ?? '',
    street,
    house_number: house,
    apartment_number: flat,
    postcode,
    city,
    country: address.country ?? 'Polska',
    country_iso_name: COUNTRIES.find(({ name }) => name === (address.country ?? 'Polska'))?.iso_name ?? address.country,
    phone_prefix: address.phone_prefix ?? '+48',
    phone,
    phone_number: phone,
    email: address.email ?? owner.email,
    address_name: address.label ?? '',
  };
}
