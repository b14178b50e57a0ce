import { fail } from '../../http';
import type { CartAddress, CartAddressType, Customer } from '../../world';
import { type Basket, linesOf, RETAILER } from './basket';
import { paymentsOf } from './cartPayments';
import { COUNTRIES } from '../dictionaries';
import { placesOf } from '../delivery/postcodes';

/** The platform refuses these, so that a refusal under a field can be seen. */
const THROWAWAY_DOMAIN = '@tymczasowy.test';
const REQUIRED = 'To pole jest wymagane.';

export const CART_CONSENTS = [
  {
    id: 7101,
    type: 1,
    content: 'Chcę dostawać e-mailem informacje o promocjach i nowościach w Quendrix.',
  },
  {
    id: 7102,
    type: 1,
    isRequired: true,
    content: 'Znam i akceptuję <a href="/regulamin">regulamin sklepu</a>.',
  },
  {
    id: 7103,
    type: 4,
    short: 'Zgadzam się na kontakt w sprawie ofert.',
    content: '<p>Zgoda obejmuje:</p><ul><li>wiadomości SMS,</li><li>rozmowy telefoniczne.</li></ul>',
  },
  { id: 7104, type: 2, content: 'Chcę po zakupie dostać prośbę o opinię.' },
  {
    id: 7105,
    type: 3,
    content:
      'Administratorem Twoich danych jest Quendrix S.A. Użyjemy ich, aby zrealizować zamówienie, i przekażemy je przewoźnikowi oraz sprzedawcy.',
  },
];

/** The addresses that were saved; before that a customer's default one is proposed. */
export function addressesOf({ cart, viewer }: Basket): Partial<Record<CartAddressType, CartAddress>> {
  if (cart.addresses) return cart.addresses;
  const { postcode } = cart;
  const main = viewer.customer && defaultAddressOf(viewer.customer);
  if (!postcode || postcode === main?.postcode) return main ? { main } : {};
  // Of an address elsewhere only the postcode is known.
  const person = { address_type: 'main', client_type: 'person', phone_prefix: '+48', country: 'pl' } as const;
  const { first_name, last_name, email, phone } = main ?? {};
  return { main: { ...person, first_name, last_name, email, phone, postcode } };
}

export function needsInstallation(basket: Basket): boolean {
  return linesOf(basket, RETAILER).some(({ product }) => product.traits?.needs_installation);
}

export function hasRequiredConsents({ cart }: Basket): boolean {
  return CART_CONSENTS.every(({ id, isRequired }) => !isRequired || cart.consents?.includes(id));
}

/** The list replaces all addresses of the cart. A refusal names its fields: `{ "main.email": [...] }`. */
export function saveAddresses(basket: Basket, addresses: (CartAddress & { save_as_default?: boolean })[]): void {
  const errors = Object.fromEntries(
    addresses.flatMap((address) =>
      Object.entries(faultsOf(address)).map(([field, message]) => [`${address.address_type}.${field}`, [message]]),
    ),
  );
  if (Object.keys(errors).length > 0) fail(400, errors);

  const byType = Object.fromEntries(
    addresses.map(({ save_as_default: _, ...address }) => [address.address_type, address]),
  );
  const main = byType.main ?? fail(400, 'The main address is missing');
  const unfit = main.client_type === 'company' ? 'ONLY_PRIVATE' : 'ONLY_FOR_COMPANIES';
  if (paymentsOf(basket).own?.method.strategies?.includes(unfit))
    fail(400, 'The payment is not for this type of client');
  basket.cart.addresses = byType;

  const { customer } = basket.viewer;
  for (const address of addresses) if (customer && address.save_as_default) makeDefault(basket, customer, address);
}

/** What is wrong with an address, by field. */
export function faultsOf(address: CartAddress): Record<string, string> {
  const { address_type: type, client_type, country, postcode, email, nip } = address;
  const isParty = type === 'main' || type === 'billing';
  const isCompany = type === 'billing_recipient' || (isParty && client_type === 'company');
  const required = [
    'street',
    'house_number',
    'postcode',
    'city',
    ...(isCompany
      ? ['company_name', ...(isParty ? ['nip'] : [])]
      : type === 'installation_site'
        ? []
        : ['first_name', 'last_name']),
    ...(type === 'main' ? ['email', 'phone'] : type === 'shipping' ? ['phone'] : []),
  ] as (keyof CartAddress)[];
  const missing = required
    .filter((field) => !address[field])
    .map((field) => (field === 'company_name' ? 'company' : field));
  const faults = Object.fromEntries(missing.map((field) => [field, REQUIRED]));

  const known = COUNTRIES.find(({ iso_name }) => iso_name.toLowerCase() === country);
  if (!known || (type === 'shipping' && country !== 'pl')) faults.country = 'Nie obsługujemy tego kraju.';
  if (country === 'pl' && postcode && placesOf(postcode).length === 0)
    faults.postcode = 'Nie znamy tego kodu pocztowego.';
  if (email?.endsWith(THROWAWAY_DOMAIN))
    faults.email = 'Nie wysyłamy wiadomości na skrzynki tymczasowe. Podaj inny adres.';
  if (nip && known && !new RegExp(known.tax_validation[0]).test(nip.replace(/[\s-]/g, '')))
    faults.nip = 'Ten NIP jest nieprawidłowy.';
  return faults;
}

function defaultAddressOf({ addresses, email, firstname, lastname, phone }: Customer): CartAddress {
  const home = addresses.find((address) => address.type === 'shipment' && address.default);
  return {
    address_type: 'main',
    client_type: 'person',
    first_name: home?.firstname ?? firstname,
    last_name: home?.lastname ?? lastname,
    email,
    street: home?.street,
    house_number: home?.house,
    apartment_number: home?.flat,
    postcode: home?.postcode,
    city: home?.city,
    phone: home?.phone ?? phone,
    phone_prefix: home?.phone_prefix ?? '+48',
    country: 'pl',
  };
}

function makeDefault({ world }: Basket, customer: Customer, address: CartAddress): void {
  const type = address.address_type === 'billing' ? 'invoice' : 'shipment';
  for (const entry of customer.addresses) if (entry.type === type) entry.default = false;
  customer.addresses.push({
    id: (world.lastId += 1),
    type,
    default: true,
    firstname: address.first_name ?? '',
    lastname: address.last_name ?? '',
    phone: address.phone ?? '',
    street: address.street!,
    house: address.house_number!,
    flat: address.apartment_number,
    postcode: address.postcode!,
    city: address.city!,
    company: address.company_name ? { name: address.company_name, nip: address.nip ?? '' } : undefined,
  });
}
