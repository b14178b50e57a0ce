/*
 * Describes the checkout's address form: its empty model, how a cart fills it, and the rules for
 * its fields. `GROUP_FIELDS` is the common source for empty and filled groups, so both have the
 * same keys and a field added there appears in both. `fillModel` changes the model it is given but
 * replaces whole address groups, so references to the former group objects go stale.
 */
import { InvoiceConstants } from '@/services/cart/contract/constants';
import type { CartResources } from '@/services/cart/contract/records';
import { PaymentStrategy } from '@/services/payment/contract/paymentCodes';
import {
  FOREIGN_RULES,
  NAME_RULES,
  NIP_RULES,
  PHONE_RULES,
  STREET_RULES,
  withoutDoubleChars,
} from '@/services/address/addressRules';
import {
  type AddressForm,
  type CartSummaryAddress,
  DEFAULT_PHONE_PREFIX,
  type StreetAddress,
} from '@/services/address/contract/records';
import { COMPANY_FIELDS, formOf, NAME_FIELDS } from './addressForms';

/**
 * These come on top of the street fields, which `formOf` adds by itself.
 * `overwrite_default_address` isn't listed, because `formOf` would start it as an empty string
 * where a boolean is needed.
 */
export const GROUP_FIELDS = {
  address: [
    'email',
    ...COMPANY_FIELDS,
    ...NAME_FIELDS,
    'full_name',
    'city_non_pl',
    'phone',
    'operatorCallSessionId',
    'phone_prefix',
    'country',
  ],
  delivery: ['company', ...NAME_FIELDS, 'phone', 'phone_prefix'],
  invoice: [...NAME_FIELDS, ...COMPANY_FIELDS, 'phone', 'phone_prefix', 'country'],
  invoiceRecipient: [...COMPANY_FIELDS, 'phone', 'phone_prefix', 'country'],
} as const;

export type CheckoutAddressGroup = keyof typeof GROUP_FIELDS;
export type CheckoutAddressModel = ReturnType<typeof initialCheckoutAddressModel>;

export function emptyGroup(group: CheckoutAddressGroup): AddressForm {
  const form = formOf({}, ...GROUP_FIELDS[group]);
  return group === 'address' || group === 'invoice' ? { ...form, overwrite_default_address: false } : form;
}

export function initialCheckoutAddressModel() {
  return {
    isCompany: false,
    invoiceType: InvoiceConstants.TypeCode.ELECTRONIC as string,
    isProforma: false,
    address: emptyGroup('address'),
    airConditionerAddress: null as StreetAddress | null,
    otherDeliveryAddress: false,
    /** Null while it isn't asked. */
    otherAirConditionerDeliveryAddress: null as boolean | null,
    delivery: emptyGroup('delivery'),
    isInvoice: false,
    otherInvoiceAddress: false,
    invoiceCompanySelect: false,
    otherInvoiceAddressCompany: false,
    invoice: emptyGroup('invoice'),
    otherInvoiceRecipientAddress: false,
    invoiceRecipient: emptyGroup('invoiceRecipient'),
    remarks: '',
    consents: {} as Record<string, boolean>,
    password: '',
  };
}

/** Takes the cart's addresses over. It switches parts of the form on, never off. */
export function fillModel(model: CheckoutAddressModel, cart: CartResources, wasInstallationAsked: boolean): void {
  const { accountAddress, transportAddress, billingAddress, billingRecipientAddress, installationSiteAddress } = cart;
  if (!accountAddress) return;
  // Either sign is enough: the cart's own flag or a payment strategy for private buyers. Missing
  // payment data counts as no restriction.
  const isPrivate = cart.only_private_order || cart.payment?.strategies?.includes(PaymentStrategy.ONLY_PRIVATE);
  // A tax number makes the buyer a company unless the cart is for private buyers. With `||=`, a
  // switch that is already true stays true whatever the cart says.
  model.isCompany ||= Boolean(accountAddress.nip && !isPrivate);
  model.otherDeliveryAddress ||= Boolean(
    transportAddress && !cart.sameTransportAddress && cart.transport?.show_transport_address,
  );
  model.otherInvoiceAddress ||= Boolean(billingAddress && !cart.sameBillingAddress);
  model.otherInvoiceRecipientAddress ||= Boolean(billingRecipientAddress);

  // The city is put under both names, so the field for foreign cities starts with the same value
  // as the Polish one.
  model.address = { ...groupFrom('address', accountAddress), city_non_pl: accountAddress.city ?? '' };
  // A group is replaced only if the cart has its address; otherwise what the model holds remains.
  // The switches above don't matter here, so an address equal to the account address is copied
  // too.
  if (transportAddress) model.delivery = groupFrom('delivery', transportAddress);
  if (billingAddress) model.invoice = groupFrom('invoice', billingAddress);
  if (billingRecipientAddress) model.invoiceRecipient = groupFrom('invoiceRecipient', billingRecipientAddress);
  if (!cart.displayInstallationAddress) return;
  // Assigned outright, unlike the switches above. Before the question was asked it is null;
  // afterwards an address in the cart means yes and a missing one means no.
  model.otherAirConditionerDeliveryAddress = wasInstallationAsked ? Boolean(installationSiteAddress) : null;
  if (installationSiteAddress) model.airConditionerAddress = formOf(installationSiteAddress);
}

function groupFrom(group: CheckoutAddressGroup, address: CartSummaryAddress): AddressForm {
  // Starting from the empty group brings in the overwrite flag where the group has one; `formOf`
  // then fills the listed fields, with empty strings for what the cart lacks.
  const form = { ...emptyGroup(group), ...formOf(address, ...GROUP_FIELDS[group]) };
  if ('overwrite_default_address' in form) form.overwrite_default_address = Boolean(address.overwrite_default_address);
  // An empty prefix is replaced by the default as well, not just a missing one.
  return { ...form, phone_prefix: address.phone_prefix || DEFAULT_PHONE_PREFIX };
}

/**
 * Rules for foreign values have keys of their own beside the Polish ones, so both sets can stand
 * in one constant object.
 */
const { postcode_non_pl, city_non_pl, phone_non_pl, nip_non_pl } = FOREIGN_RULES;
/**
 * Shared by the invoice and its recipient, the two groups that name a company.
 */
const COMPANY_RULES = {
  company: 'required',
  nip: NIP_RULES,
  nip_non_pl,
  ...STREET_RULES,
  postcode_non_pl,
  city_non_pl,
};
const city_double_chars = withoutDoubleChars(STREET_RULES.city);

/**
 * The order of the spreads matters where keys meet, as the last one wins. The recipient's phone
 * rules carry no `required`, and the entries with an empty object set no rules.
 */
export const CHECKOUT_ADDRESS_RULES = {
  address: {
    ...NAME_RULES,
    first_name_double_chars: withoutDoubleChars(NAME_RULES.first_name),
    last_name_double_chars: withoutDoubleChars(NAME_RULES.last_name),
    ...STREET_RULES,
    postcode_non_pl,
    city_double_chars,
    city_non_pl: withoutDoubleChars(city_non_pl),
    phone: PHONE_RULES,
    phone_non_pl,
    operator_call_session_id: 'required',
  },
  delivery: { ...NAME_RULES, ...STREET_RULES, phone: PHONE_RULES, phone_non_pl },
  invoice: { ...NAME_RULES, ...COMPANY_RULES, city_double_chars, phone: PHONE_RULES },
  invoiceRecipient: { ...COMPANY_RULES, phone: 'phone', phone_non_pl: 'min:3|max:13' },
  password: 'password',
  isCompany: {},
  invoiceType: {},
  remarks: {},
};
