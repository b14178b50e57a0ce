import type { ConsentItemType } from '@/services/content/enums';
import type { EAddressType, EClientType } from '@/services/payment/contract/checkoutEnums';

export const PhonePrefixCode = { PL: '+48' } as const;
export const DEFAULT_PHONE_PREFIX = PhonePrefixCode.PL;
export const DEFAULT_COUNTRY = 'pl';

/** One address of the multi-seller cart. Further fields that the platform sends go back to it unchanged. */
export interface CartAddressData {
  address_type: `${EAddressType}`;
  client_type: `${EClientType}`;
  first_name: string | null;
  last_name: string | null;
  company_name: string | null;
  email: string | null;
  street: string | null;
  house_number: string | null;
  apartment_number: string | null;
  city: string | null;
  postcode: string | null;
  nip: string | null;
  /** Without its prefix. */
  phone: string | null;
  phone_prefix: string;
  /** In lower case. */
  country: string;
  /** It also becomes the customer's default address. */
  save_as_default: boolean;
}

/** An address that the customer has changed and not sent. */
export interface AddressDraft {
  address: CartAddressData;
  isVisible: boolean;
  isOfCompany: boolean;
  /** As the cart had it for them. */
  held: { address: CartAddressData; isVisible: boolean };
}

/** An address as the summary of the retailer's own cart embeds it. */
export interface CartSummaryAddress {
  /** A value of `EClientType`. */
  readonly address_type?: string;
  readonly email?: string;
  readonly first_name?: string;
  readonly last_name?: string;
  readonly company?: string;
  readonly nip?: string;
  readonly street?: string;
  readonly house_number?: string;
  readonly apartment_number?: string;
  readonly postcode?: string;
  readonly city?: string;
  readonly phone_number?: string;
  readonly phone_prefix?: string;
  readonly country?: string;
  readonly operator_call_session_id?: string;
  readonly overwrite_default_address?: boolean;
}

export interface StreetAddress {
  street: string;
  house_number: string;
  apartment_number: string;
  postcode: string;
  city: string;
}

/** An address as the forms of the retailer's own cart hold and send it. */
export interface AddressForm extends StreetAddress {
  email?: string;
  first_name?: string;
  last_name?: string;
  full_name?: string;
  company?: string;
  nip?: string;
  city_non_pl?: string;
  phone?: string;
  phone_prefix?: string;
  country?: string;
  country_iso_name?: string;
  operatorCallSessionId?: string;
  overwrite_default_address?: boolean;
}

type PayloadAddress =
  | `${EClientType}_${'account' | 'transport' | 'billing'}_address`
  | 'company_billing_recipient_address'
  | 'person_installation_site_address';

/** All addresses of the retailer's own cart in one request. */
export type CartAddressesPayload = { address_type: `${EClientType}` } & Partial<Record<PayloadAddress, AddressForm>>;

export interface PostcodeParams {
  postcode?: string | null;
  /** The transport group that must be able to deliver there. */
  transportMethod?: number | null;
  hideChangeTransportAlert?: boolean;
  useV2Version?: boolean;
}

/** What the platform has against a form, by field: "main.email". */
export type FieldErrors = Record<string, string | string[]>;

/** A consent that the cart asks for, or a text that it shows among them. */
export interface CartConsent {
  readonly required?: boolean;
  /** Of one that is given already; the first element stands for it in the selection. */
  readonly value?: readonly number[];
  readonly html_options: {
    readonly consent_id: number;
    readonly consent_display_type: ConsentItemType;
    /** HTML, like the short one. */
    readonly content: string;
    readonly shortContent?: string;
  };
}

/** The consents are the fields of its first group. */
export interface CartConsentsForm {
  readonly fields?: readonly { readonly fields?: CartConsent[] }[];
}
