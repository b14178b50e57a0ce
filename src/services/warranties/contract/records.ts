import type { CartServiceRow } from '@/services/cart/contract/records';

type ValueOf<T> = T[keyof T];

export const WarrantyPaymentType = { ONE_TIME: 'one_time', INSTALLMENT: 'installment' } as const;
export type WarrantyPaymentType = ValueOf<typeof WarrantyPaymentType>;

export const WarrantyClientType = { PERSON: 'person', COMPANY: 'company' } as const;
export type WarrantyClientType = ValueOf<typeof WarrantyClientType>;

export interface WarrantyTerms {
  payment_type: WarrantyPaymentType;
  client_type: WarrantyClientType;
  warranty_duration_in_month: number;
  /** What analytics know the warranty by. */
  external_code?: string;
}

/** One warranty that can be bought. */
export interface WarrantyOptionV2 {
  /** The `serviceId` for the cart. */
  id: number;
  /** Whole grosze. */
  price: number;
  /** The offer that it protects. */
  relation?: number;
  erp_index?: string;
  type?: string;
  data: { warranty: WarrantyTerms };
}

export interface WarrantyAdvantage {
  name: string;
  /** One of `WarrantyAdvantageValue`. */
  value?: string;
}

/** A kind of protection, with its options for both kinds of payment and of customer. */
export interface WarrantyGroupV2 {
  id: number;
  name: string;
  icon?: string;
  advantages: WarrantyAdvantage[];
  services: WarrantyOptionV2[];
  /** The path of the policy's terms. */
  warranty_owu?: string | null;
}

export interface WarrantyParametersV2 {
  warranty_background?: string | null;
}

/** A product, or one item of a set, as the warranties name it. `id` is the offer's. */
export interface WarrantyProductOffer {
  id: number;
  code?: string;
  name?: string;
  image?: string;
}

export interface ProductWarrantiesV2 {
  structure: WarrantyGroupV2[];
  parameters: WarrantyParametersV2 | null;
}

export interface ProductOfferWarrantiesV2 extends ProductWarrantiesV2 {
  product_offer: WarrantyProductOffer;
}

/** What can be bought for one offer, and what the customer has chosen of it. */
export interface WarrantyChoice {
  warrantiesStructure: WarrantyGroupV2[] | null;
  warrantiesParams: WarrantyParametersV2 | null;
  selectedPaymentType: WarrantyPaymentType;
  oneTimeWarrantiesLength: number | null;
  installmentWarrantiesLength: number | null;
  /** Months. */
  warrantyDuration: number | null;
  selectedWarranty: WarrantyOptionV2 | null;
  selectedGroupId: number | null;
  /** The analytics list in which it was chosen. */
  selectedWarrantySource: string | null;
}

export interface WarrantyOfferEntry extends WarrantyChoice {
  productOffer: WarrantyProductOffer | null;
}

/** A warranty in the cart, with the product or the item of a set that it protects. */
export type LineWarranty = CartServiceRow & { offer_id: number; product_name: string };

// The first generation.

export const WarrantyPeriodCode = { NO_CODE: 'no_code' } as const;
export const WarrantyAdvantageValue = {
  YES: 'Tak',
  YES_MOBILE: 'TAK mobile',
  YES_DESKTOP: 'TAK desktop',
  NO: 'Nie',
} as const;
export const WarrantyGroupName = { NO_ADDITIONAL_PROTECTION: 'Bez dodatkowej ochrony' } as const;
export const WarrantyConstants = { WarrantyPeriodCode, WarrantyAdvantageValue, WarrantyGroupName };

export const ClientType = { PRIVATE: 'Osoba prywatna', COMPANY: 'Firma' } as const;

export interface WarrantiesGroupsV1Response {
  warranty_structure: WarrantyGroupV1[];
  warranty_additional_params?: { additional_param_code: string; additional_param_value: string }[];
}

export interface WarrantyGroupV1 {
  group_id: number;
  group_name: string;
  group_icon?: string;
  /** The path of the policy's terms. */
  warranty_owu?: string | null;
  advantages: WarrantyAdvantage[];
  period_groups: WarrantyPeriodGroupV1[];
}

export interface WarrantyPeriodGroupV1 {
  period_code: string;
  period_name: string;
  period_points?: number;
  /** The producers' warranties that the period goes with. */
  periodic_group_codes: string[];
  variant_group_name?: string;
  warranty: WarrantyOfferV1[];
}

export interface WarrantyOfferV1 {
  offer_id: number;
  installment: boolean;
  is_company: boolean;
  price: { amount: number };
}

/** A warranty with what its group and period say. */
export interface WarrantyOptionV1 extends WarrantyOfferV1 {
  groupId: number;
  groupName: string;
  points?: number;
  periodName: string;
  periodCode: string;
}

export interface WarrantyPeriodOption {
  code: string;
  name: string;
  groupCodes: string[];
  isCompany: boolean;
  isSelected: boolean;
  warranty: WarrantyOptionV1[];
}

export interface WarrantyPeriodOptionsGroup {
  groupId: number;
  periodOptions: WarrantyPeriodOption[];
}

export interface WarrantyPaymentMethodOption {
  isInstallment: boolean;
  /** In how many groups it can be chosen. */
  availabilityGroupCounter: number;
}

export interface WarrantyClientTypeOption {
  label: string;
  value: string;
  isCompany: boolean;
}
