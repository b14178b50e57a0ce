/** The customer's membership of the loyalty plus programme, running or ended. */
export interface LoyaltyCardDetails {
  active: boolean;
  active_from?: string;
  active_until?: string;
  package_type?: string;
  /** In grosze. */
  savings?: { amount: number };
}

/** The customer who is logged in, as far as the application reads the platform's record. */
export interface CustomerProfile {
  id: number;
  email: string;
  first_name?: string;
  last_name?: string;
  phone_prefix?: string;
  phone_number?: string;
  roles?: string[];
  operator?: boolean;
  b2b_consultant?: boolean;
  club_member?: boolean | null;
  hash?: string;
  card_details?: LoyaltyCardDetails | null;
  /** The code of the customer card. */
  barcode_identifier?: string | null;
  /** For the gateway's apps. */
  jwt_token?: string;
  /** For the hubs of live updates. */
  mercure_token?: string;
  mercure_topics?: { order_statuses?: string; loyalty_program_updates?: string };
}

/** What a customer changes of the profile; the platform may want the password with it. */
export type ProfileFields = Partial<
  Pick<CustomerProfile, 'email' | 'first_name' | 'last_name' | 'phone_prefix' | 'phone_number'>
> & { current_password?: string };

export enum AddressRelationType {
  ACCOUNT = 'account',
  BILLING = 'billing',
  TRANSPORT = 'transport',
  SHIPPING = 'shipping',
  BILLING_RECIPIENT = 'billing_recipient',
}

export enum AddressPersonType {
  PERSON = 'person',
  COMPANY = 'company',
}

/** An address as forms send it. */
export interface CustomerAddressFields {
  relation_type?: AddressRelationType;
  type?: AddressPersonType;
  /** The default one among the addresses of its relation type. */
  default?: boolean;
  enabled?: boolean;
  first_name?: string;
  last_name?: string;
  company?: string;
  nip?: string;
  street?: string;
  house_number?: string;
  apartment_number?: string;
  postcode?: string;
  city?: string;
  /** By name. */
  country?: string;
  country_iso_name?: string;
  phone_prefix?: string;
  phone?: string;
  /** What some forms call `phone`. */
  phone_number?: string;
  email?: string;
  /** The customer's own label. */
  address_name?: string;
}

/** An address of the customer's address book. */
export interface CustomerAddress extends CustomerAddressFields {
  id: number;
  relation_type: AddressRelationType;
}
