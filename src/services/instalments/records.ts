/** What the partner banks offer for one amount. Amounts are whole grosze. */
export interface BankOffers {
  order_total?: number;
  elements: InstalmentBank[];
}

export interface InstalmentBank {
  provider_id: number;
  provider_name: string;
  provider_code: string;
  options: InstalmentOption[];
}

/** A plan. Options of different banks with one name, whatever its case, are the same plan. */
export interface InstalmentOption {
  /** A text in the instalment form of an order. */
  option_id: number | string;
  option_name: string;
  installments: InstalmentItem[];
  minimal_first_payment_percent: number;
  /** The first payment is the minimal one. */
  disable_change_first_payment?: boolean;
  /** The banks' identifiers, the preferred one first. */
  providers_sort_order?: number[];
  /** HTML: about buying online. */
  additional_information1?: string;
  /** HTML: about buying in a store. */
  additional_information2?: string;
  /** HTML. */
  installment_calculator_information?: string;
}

/** One number of instalments of a plan. */
export interface InstalmentItem {
  installment_id: number;
  installments_number: number;
  installments_number_name: string;
  /** A year, in percent. */
  interest_on_loan: number;
  /** Without it the item is never offered. */
  display_by_scope?: boolean;
  display_on_calculator?: boolean;
  is_default?: boolean;
  is_default_on_mini_form?: boolean;
}

export interface LeasingInformation {
  /** The partner's application for the offer; its query has `tax` and `isNet`. */
  link: string;
  /** The page with more information. */
  settings: string;
  /** HTML. */
  lease_link_additional_info?: string;
}

/** The partner's example of an operational lease. */
export interface LeaseLinkOffer {
  NumberOfRates: number;
  /** In złoty. */
  MonthlyRateNetValue: number;
  /** Of the net price. */
  EntryPaymentPct: number;
  ClosingPaymentPct: number;
}

export interface LeaseLinkQuestion {
  /** The VAT rate in percent. */
  tax: number;
  /** In złoty. */
  value: number;
  isNet: boolean;
  name: string;
  url: string;
  categoryLevel: string | null;
}

/** A line of the cart, or a service under one. */
export type PkoLeasingItem = {
  id: number | string;
  name: string;
  quantity: number;
  netPrice: number;
  /** In percent; empty where the product has none. */
  vatRate: string;
} & ({ productId: number | string } | { category: 'Service' });

/** Amounts are złoty. */
export interface PkoLeasingSimulation {
  numberOfInstallments: number;
  downPaymentPercentage: number;
  downPaymentAmount: number;
  purchasePaymentPartPercentage: number;
  purchasePaymentPart: number;
  paymentAmount: number;
}

export interface PkoLeasingAnswer {
  simulation?: PkoLeasingSimulation | null;
  /** Has errors when some of the items can't be leased. */
  notAvailableLeasingProducts: { errors: unknown[] };
}
