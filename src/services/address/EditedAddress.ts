import type { GusCompany } from '@/services/common/lookups/GusRepository';
import type { Rules } from '@/services/forms/rules/parseRules';
import type { CartAddressData } from './contract/records';

type Field = Exclude<keyof CartAddressData, 'address_type' | 'client_type' | 'save_as_default'>;
type FieldKey = Exclude<Field, 'company_name' | 'country'> | 'company';

/**
 * An address as the fields of `Component/Address/Partial` edit it. A form provides it to them as "addressService".
 * `MarketplaceAddressService` is one for any form: its identifier gives a new one each time.
 */
export interface EditedAddress {
  readonly state: {
    /** The type tells the addresses of one form apart. */
    readonly address: Pick<CartAddressData, Field> & { readonly address_type: string };
    readonly isPostCodeTouched: boolean;
    /** By field, what the customer has typed last, where the fields may be drawn anew. */
    readonly typed?: Record<string, string>;
  };
  readonly rules: Readonly<Record<FieldKey, Rules>>;
  /** By field and rule, in place of the general ones. */
  readonly messages: { readonly [Name in FieldKey]?: Record<string, string> };
  readonly isDefaultCountry: boolean;
  /** Of the one who buys, or whom the form is about. */
  readonly isMainType: boolean;
  fillAddress(change: { [Name in Field]?: CartAddressData[Name] | null }): void;
  setCountry(country: string, keepFields?: boolean): void;
  setPostCodeTouched(isTouched: boolean): void;
  /** What the public register says of the typed tax number, if anything. Without this, it fills the fields. */
  takeCompany?(company: GusCompany | null): void;
}

/** What an order's payment and transport ask of its addresses, provided as "addressLimits". Other forms have none. */
export interface AddressLimits {
  /** The country can't be chosen. */
  readonly hasFixedCountry?: boolean;
  /** Only a Polish number will do. */
  readonly hasFixedPrefix?: boolean;
  explainPrefix?(): void;
  /** The rule for numbers of the chosen prefix. */
  setPhoneRule?(rule: string): void;
}
