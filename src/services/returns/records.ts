import type { PickedPhoto } from '@/services/device/files/MobileFileService';
import type { Offer } from '@/services/product/records';
import type { SellerReference } from '@/services/sellers/records';

/** Who takes the products back: the retailer or a seller. */
export const OrderChannel = { ECOMMERCE: 'ecommerce', MARKETPLACE: 'marketplace' } as const;
export type OrderChannel = (typeof OrderChannel)[keyof typeof OrderChannel];

/** Where a drawer with the statuses' meanings sits. */
export const ReturnsFaqLocation = {
  RETURN_DETAILS: 'returns_details',
  ADDED_RETURNS: 'added_returns',
  RETURN_CONFIRMED: 'return_confirmed',
} as const;
export type ReturnsFaqLocation = (typeof ReturnsFaqLocation)[keyof typeof ReturnsFaqLocation];

/** The kinds of a way back, and the retailer's own courier and the till among the methods. */
export const ReturnTransportType = { COURIER: 'kurier', PARCEL_LOCKER: 'paczkomat', STORE: 'pos' } as const;
export const ReturnTransportCode = { OWN_COURIER: 'zwrot', AT_A_TILL: 'ZWR' } as const;

/** The types of status that each of the two lists holds. */
export const CustomerListKind = { ACTIVE: [1, 2], HISTORY: [3] } as const;
export type CustomerListKind = (typeof CustomerListKind)[keyof typeof CustomerListKind];

export type ReturnSeller = SellerReference & { readonly name?: string; readonly is_marketplace?: boolean };

interface ListedStatus {
  readonly name?: string;
  readonly color_hash?: string;
}

interface ListedProduct {
  readonly product_name: string;
  readonly thumbnail?: string | null;
}

/** An order that something can be sent back from. */
export interface ReturnableOrder {
  readonly hash: string;
  readonly unique_hash: string;
  readonly number: string;
  readonly created_at: string;
  readonly total: number;
  readonly frontend_status?: ListedStatus | null;
  readonly seller?: ReturnSeller | null;
  readonly items?: readonly ListedProduct[];
}

/** A return that was filed, as the list shows it. */
export interface ReturnListEntry {
  readonly hash: string;
  readonly number: string;
  readonly created_at: string;
  readonly frontend_status?: ListedStatus | null;
  readonly seller?: ReturnSeller | null;
  readonly items: readonly ListedProduct[];
}

export interface RefundStatus {
  readonly status_name: string;
  readonly status_color: string;
  /** HTML */
  readonly status_description: string;
  readonly status_origin: string;
}

export interface ReturnedProduct {
  readonly product_id: number;
  readonly product_name?: string;
  readonly price: number;
  readonly reason: string;
  readonly info?: string | null;
  readonly attachments?: readonly { hash: string; filename: string }[] | null;
  readonly _embedded?: { offer?: { internal_code?: string } | null };
  readonly product_offer_d_t_o?: Offer | null;
}

/** One return with all that was filed. */
export interface RefundDetails {
  readonly hash: string;
  readonly refund_number: string;
  readonly created_at: string;
  readonly status?: { status_name?: string; status_color?: string } | null;
  readonly seller?: ReturnSeller | null;
  readonly order?: { number: string } | null;
  readonly transport_d_t_o?: { code?: string; name?: string; type?: { code?: string } } | null;
  readonly client_address?: {
    first_name?: string;
    last_name?: string;
    email?: string;
    phone_prefix?: string | null;
    phone_number?: string | null;
  } | null;
  readonly bank_account_number?: string | null;
  readonly refund_items: readonly ReturnedProduct[];
}

export interface ReturnTransport {
  readonly id: number;
  readonly name: string;
  /** The name is the platform's word for the kind, none to show. */
  readonly type: { code: string; name?: string };
  readonly front_parameters?: { calendar_for_refund?: unknown } | null;
  readonly payments?: unknown;
}

export interface ReturnTransportGroup {
  readonly default_group?: boolean;
  /** HTML */
  readonly description?: string | null;
  readonly transport: readonly ReturnTransport[];
}

/** One piece of an order. */
export interface ReturnOrderItem {
  readonly id?: number;
  readonly product_id?: number;
  readonly name?: string;
  readonly price: number;
  readonly refund_allowed: boolean;
  readonly refund_group?: string;
  /** The newest last. */
  readonly refunds?: readonly { hash: string; number: string }[];
  readonly _embedded?: { offer?: Offer | null };
}

export type AccountAddress = Record<string, string | null | undefined>;

/** What the platform asks and offers for a return of an order. */
export interface ReturnOrderData {
  readonly order: {
    readonly number: string;
    readonly return_allowed?: boolean;
    readonly seller?: ReturnSeller | null;
    readonly account_address?: AccountAddress | null;
    readonly items: { readonly elements: readonly ReturnOrderItem[] };
  };
  readonly refund_reason?: { entries?: readonly ReturnReason[] } | null;
  readonly transport_groups?: readonly ReturnTransportGroup[];
}

export interface ReturnReason {
  readonly value: string;
  readonly text: string;
}

/** The hash is the application's own: a product and what the customer says of it share one. */
export type ReturnWizardProduct = ReturnOrderItem & { readonly hash: string };

/** What the customer says of one product. */
export interface RefundItem {
  readonly hash: string;
  readonly orderItemId: number;
  readonly productId: number;
  readonly name: string;
  /** What was paid. */
  readonly price: number;
  offer?: Offer | null;
  readonly refund_group: string;
  checked: boolean;
  /** The text of a `ReturnReason`. */
  reason: string;
  info: string;
  attachmentsExtended: PickedPhoto[];
}

export interface ReturnContact {
  firstName: string;
  lastName: string;
  email: string;
  phonePrefix: string;
  phoneNumber: string;
  street: string;
  houseNumber: string;
  apartmentNumber: string;
  postcode: string;
  city: string;
}

export interface ReturnForm {
  /** The sender. */
  clientAddress: ReturnContact & { country: string };
  /** Only its phone is asked for, by parcel lockers. */
  pickupAddress: ReturnContact;
  /** As it is typed, without the country's code. */
  bankAccountNumber: string;
  noBankAccount: boolean;
}

export interface ReturnPayload {
  orderUniqueHash: string;
  refundItems: {
    orderItemId: number;
    reason: string;
    info: string;
    attachments: { resource: string; filename: string }[];
  }[];
  clientAddress: ReturnForm['clientAddress'];
  bankAccountNumber: string;
  transport?: { transportId: number };
  pickupAddress?: { firstName: string; phone_number?: string };
}
