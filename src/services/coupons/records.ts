/** A code that the shop offers to every customer, as the platform sends it. */
export interface CustomerPromoCode {
  id: number;
  coupon: string;
  /** The title. */
  customer_message: string;
  /** Of the promotion's page; may be empty. */
  url?: string | null;
  valid_date?: string | null;
}

/** A code that only this customer has. */
export interface AssignedCoupon {
  action_name: string;
  coupon_code: string;
  coupon_date_to?: string | null;
  campaign_address?: string | null;
  campaign_terms_url?: string | null;
  campaign_terms_pdf?: string | null;
}

/** How the account shows what is the customer's own; scripts fill their zone with the same. */
export interface IndividualVoucher {
  title: string;
  voucherCode: string;
  /** Markup */
  date: string;
  lplink: string;
}

/** A minus begins with the latest. */
export const PromoCodesSort = {
  VALID_DATE_ASC: 'valid_date',
  VALID_DATE_DESC: '-valid_date',
  START_DATE_ASC: 'start_date',
  START_DATE_DESC: '-start_date',
} as const;
export type PromoCodesSort = (typeof PromoCodesSort)[keyof typeof PromoCodesSort];

export interface PromoCodesSortOption {
  label: string;
  value: PromoCodesSort;
  isDefault?: boolean;
}

export interface PromoCodesQuery {
  sort?: PromoCodesSort;
}
