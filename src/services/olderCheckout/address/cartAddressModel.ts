/*
 * Supplies the starting state of the older cart's address step and the validation rules for its
 * form. `CartAddressStateDefaults` puts a new form model into the state on each call, which is
 * what makes it fit for resetting. `cartAddressRules` is a pure function of client type, country
 * and the phone rules in force, so its result has to be computed again when one of these changes.
 */
import { InvoiceDocumentType } from '@/services/cart/contract/constants';
import {
  EMAIL_RULES,
  FOREIGN_RULES,
  NAME_RULES,
  NIP_RULES,
  STREET_RULES,
  withoutDoubleChars,
} from '@/services/address/addressRules';
import {
  type AddressForm,
  type CartConsent,
  DEFAULT_COUNTRY,
  DEFAULT_PHONE_PREFIX,
} from '@/services/address/contract/records';
import { blank, COMPANY_FIELDS, formOf, NAME_FIELDS } from './addressForms';

export type CartAddressFormModel = ReturnType<typeof initialModel>;

function initialModel() {
  // Spread into four groups below, so each gets its own copy and a change in one doesn't reach the
  // others.
  const phone = { phone: '', phone_prefix: DEFAULT_PHONE_PREFIX };
  // The form holds upper-case codes, as `EditedCartAddress.setCountry` passes them on; that class
  // lowers them again for reading.
  const country = DEFAULT_COUNTRY.toUpperCase();
  // The delivery and installation groups start without a country, and `EditedCartAddress` reads
  // the default for them.
  return {
    isCompany: false,
    /** Null until the buyer has answered. */
    otherAirConditionerDeliveryAddress: null as boolean | null,
    otherDeliveryAddress: false,
    otherInvoiceAddress: false,
    otherInvoiceRecipientAddress: false,
    /** Of the address book's entry that is in `address`. */
    selectedAddressId: null as number | null,
    selectedConsents: [] as number[],
    invoiceType: InvoiceDocumentType.ELECTRONIC as number,
    isProforma: false,
    address: {
      ...formOf({}, 'email', 'full_name', ...COMPANY_FIELDS, ...NAME_FIELDS),
      ...phone,
      country,
    } as AddressForm,
    delivery: { ...formOf({}, 'company', ...NAME_FIELDS), ...phone } as AddressForm,
    invoice: {
      ...formOf({}, ...COMPANY_FIELDS, ...NAME_FIELDS),
      ...phone,
      country,
      overwrite_default_address: false,
    } as AddressForm,
    invoiceRecipient: { ...formOf({}, ...COMPANY_FIELDS), ...phone, country } as AddressForm,
    airConditionerAddress: formOf({}),
  };
}

export function CartAddressStateDefaults() {
  return {
    isLoading: false,
    isBusy: false,
    isValid: false,
    isError: false,
    invoiceTypes: [] as { id: number; name: string }[],
    consents: [] as CartConsent[],
    /** These four tell what the cart had when the step was loaded. */
    hadOtherAirConditionerAddress: false,
    hadOtherInvoiceAddress: false,
    hadOtherDeliveryAddress: false,
    hadOtherInvoiceRecipientAddress: false,
    hasInvoiceRecipientNip: false,
    model: initialModel(),
  };
}

export function cartAddressRules(
  isCompany: boolean,
  isInPoland: boolean,
  phones: Record<'address' | 'delivery' | 'recipient', string>,
) {
  // Both branches set the same four keys, so the rules keep their shape when the client type
  // changes. A company abroad gets empty name rules, a required company and the foreign tax number
  // rule; a person gets name rules and empty ones for company and number.
  const party = isCompany
    ? { ...blank(NAME_FIELDS), company: 'required', nip: isInPoland ? NIP_RULES : FOREIGN_RULES.nip_non_pl }
    : { ...NAME_RULES, ...blank(COMPANY_FIELDS) };
  // The phone rules are completed here: 'phone' for the main address becomes 'required|phone'. The
  // recipient's is passed on without `required`. Delivery uses the name rules for companies too,
  // since it doesn't take `party`.
  return {
    address: {
      address_name: 'required|min:2',
      ...party,
      ...STREET_RULES,
      phone: `required|${phones.address}`,
      email: EMAIL_RULES,
      phone_prefix: 'required',
      country: 'required',
    },
    delivery: {
      ...NAME_RULES,
      ...STREET_RULES,
      phone: `required|${phones.delivery}`,
      phone_non_pl: FOREIGN_RULES.phone_non_pl,
    },
    recipient: { phone: phones.recipient },
    otherAirConditionerDeliveryAddress: 'required',
    airConditionerAddress: {
      ...STREET_RULES,
      city_double_chars: `${withoutDoubleChars(STREET_RULES.city)}|min:2|max:65`,
    },
  };
}
