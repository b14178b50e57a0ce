import type { CustomerAddressFields } from '@/services/customer/records';
import type { AddressForm, CartSummaryAddress } from '@/services/address/contract/records';

export const STREET_FIELDS = ['street', 'house_number', 'apartment_number', 'postcode', 'city'] as const;
export const NAME_FIELDS = ['first_name', 'last_name'] as const;
export const COMPANY_FIELDS = ['company', 'nip'] as const;

type Field = keyof AddressForm;

/** The form's key, and the cart's where it differs. */
export const addressCopyMap: readonly [formKey: Field, cartKey?: keyof CartSummaryAddress][] = [
  ['email'],
  ...[...NAME_FIELDS, ...STREET_FIELDS].map((field): [Field] => [field]),
  ['phone', 'phone_number'],
  ['company'],
  ['nip'],
  ['operatorCallSessionId', 'operator_call_session_id'],
  ['phone_prefix'],
  ['country'],
  ['overwrite_default_address'],
];

export const AddressHelpers = {
  /** Variant 1 leaves the tax number out. */
  getAddressCopyMap(variant: number): typeof addressCopyMap {
    if (variant === 0) return addressCopyMap;
    if (variant === 1) return addressCopyMap.filter(([field]) => field !== 'nip');
    throw new Error('AddressHelpers.getAddressCopyMap model not found');
  },
};

/** What the cart lacks stays in the form as it is. */
export function copyCartAddressToForm(cartAddress: CartSummaryAddress, form: AddressForm, variant = 0): void {
  const source = cartAddress as Record<string, unknown>;
  for (const [formKey, cartKey] of AddressHelpers.getAddressCopyMap(variant)) {
    const value = source[formKey] || (cartKey && source[cartKey]);
    if (value) Object.assign(form, { [formKey]: value });
  }
}

export function blank<Name extends string>(fields: readonly Name[]): Record<Name, string> {
  return Object.fromEntries(fields.map((field) => [field, ''])) as Record<Name, string>;
}

/** A form of the street address and these fields, from an address of the cart or the book; what it lacks is empty. */
export function formOf(source: CartSummaryAddress | CustomerAddressFields, ...fields: Field[]): AddressForm {
  const given = source as Record<string, unknown>;
  const valueOf = (field: Field) =>
    given[field] ?? given[addressCopyMap.find(([key]) => key === field)?.[1] ?? field] ?? '';
  return {
    ...blank(STREET_FIELDS),
    ...Object.fromEntries([...STREET_FIELDS, ...fields].map((field) => [field, valueOf(field)])),
  };
}
